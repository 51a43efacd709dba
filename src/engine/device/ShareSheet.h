// The phone's own way to pass a text on to another app.
#pragma once

#include <string>
#include <vector>

#include "engine/device/ServiceDesk.h"

namespace engine {

struct SharedText {
    std::string subject;
    std::string text;
    std::string title;  // of the sheet
};

class ShareSheet {
public:
    virtual ~ShareSheet() = default;
    virtual void Open(const SharedText& text) = 0;
};

// Shows the text to the player, and remembers it.
class LocalShareSheet : public ShareSheet {
public:
    explicit LocalShareSheet(ServiceDesk& desk) : desk_(desk) { desk_.Open("share", {"Done"}); }

    void Open(const SharedText& text) override {
        opened_.push_back(text);
        desk_.Ask({"share", text.title + "\n" + text.subject + "\n" + text.text, {"Done"}},
                  [](const std::string&) {});
    }

    const std::vector<SharedText>& opened() const { return opened_; }

private:
    ServiceDesk& desk_;
    std::vector<SharedText> opened_;
};

}  // namespace engine
