// The phone's on-screen keyboard: it takes a text and is gone.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/Enum.h"
#include "engine/device/ServiceDesk.h"

namespace engine {

class Keyboard {
public:
    MEMBER_ENUM(Status, Visible, Done, Cancelled, LostFocus)

    struct Request {
        std::string text = {};
        std::string placeholder = {};  // shown while the text is empty
        std::int32_t limit = 0;        // in characters, 0 for none
    };

    // Changes once, when the keyboard closes.
    struct Entry {
        Status status = Status::Visible;
        std::string text;
    };

    virtual ~Keyboard() = default;
    virtual bool isSupported() const = 0;
    virtual std::shared_ptr<const Entry> Open(const Request& request) = 0;
};

// A text field of the game's own. A script answers "keyboard" with how it closes, and the new text behind it:
// "Done Bob", "Cancelled".
class LocalKeyboard : public Keyboard {
public:
    explicit LocalKeyboard(ServiceDesk& desk);

    bool isSupported() const override { return true; }
    std::shared_ptr<const Entry> Open(const Request& request) override;

private:
    ServiceDesk& desk_;
};

}  // namespace engine
