// A text that the player writes. The return key adds a line break and tells the change.
#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/PointerListener.h"

namespace engine {

class TextInput : public Component, public PointerListener {
public:
    const std::string& text() const { return text_; }
    void SetText(std::string text);

    // Shown while the text is empty and the field is not being written in.
    const std::string& hint() const { return hint_; }
    void SetHint(std::string hint);

    // In letters; 0: any number.
    std::int32_t maxLength() const { return maxLength_; }
    void SetMaxLength(std::int32_t length) { maxLength_ = length; }

    bool writing() const { return writing_; }
    void StartWriting();
    void StopWriting();

    // Told of each change, and when the player has finished.
    CallbackList<>& onChange() { return onChange_; }
    CallbackList<>& onEnd() { return onEnd_; }

    void OnPress(bool pressed) override;
    void OnSelect(bool selected) override;
    void OnKey(const std::string& key) override;
    void OnText(const std::string& text) override;

protected:
    void OnStart() override;
    void AfterUpdate() override;
    void OnDeactivate() override;

private:
    std::string text_;
    std::string hint_;
    std::int32_t maxLength_ = 0;
    bool singleLine_ = false;
    Ref<Label> label_;  // the first one on the object or below it when left out
    CallbackList<> onChange_;
    CallbackList<> onEnd_;
    bool writing_ = false;

    TEMPLATE_FIELDS(TextInput, text_, hint_, maxLength_, singleLine_, label_, onChange_, onEnd_)
};

}  // namespace engine
