// A text that the player writes. The return key adds a line break and tells the change.
#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/PointerListener.h"
#include "engine/ui/TextureWidget.h"

namespace engine {

class TextInput : public Component, public PointerListener {
public:
    const std::string& text() const { return text_; }
    // Runs `onChange` if the text is a new one.
    void SetText(std::string text);

    // Shown while the text is empty and nobody writes.
    void SetHint(std::string hint);
    // By LengthOf; 0: any number.
    void SetMaxLength(std::int32_t length) { maxLength_ = length; }
    // As servers count names: characters beyond the basic plane for two.
    static std::int32_t LengthOf(std::string_view text);
    // The return key ends the writing instead of adding a line break.
    void SetSingleLine(bool single) { singleLine_ = single; }

    bool writing() const { return writing_; }
    // What is written next takes the place of the whole text. Ctrl+A does the same.
    void SelectAll() { isAllSelected_ = !text_.empty(); }

    // Told of each change, and when the player has turned to something else.
    CallbackList<>& onChange() { return onChange_; }
    CallbackList<>& onEnd() { return onEnd_; }
    // Told when the return key has ended a single line.
    CallbackList<>& onReturn() { return onReturn_; }

    void OnPress(bool pressed) override;
    void OnSelect(bool selected) override;
    void OnKey(const std::string& key) override;
    void OnText(const std::string& text) override;
    void OnDraft(const std::string& text) override;

protected:
    void OnStart() override;
    void AfterUpdate() override;
    void OnDeactivate() override { EndWriting(); }

private:
    const Ref<Label>& label();
    void EndWriting();
    std::string Fitting(std::string text, std::int32_t taken) const;  // its beginning, beside what is taken
    void Replace(std::size_t from, std::size_t to, const std::string& text);
    void ShowText();
    void ShowCaret();

    std::string text_;
    std::string hint_;
    std::int32_t maxLength_ = 0;
    bool singleLine_ = false;
    Ref<Label> label_;  // unless given, the first label on the object or below it
    CallbackList<> onChange_;
    CallbackList<> onEnd_;
    CallbackList<> onReturn_;

    bool writing_ = false;
    std::size_t caret_ = 0;  // before this byte; within a character when new letters have joined the next
    bool isAllSelected_ = false;
    std::string draft_;               // shown before the caret, and no part of the text yet
    Ref<TextureWidget> caretWidget_;  // the caret, or the area that marks a selected text

    TEMPLATE_FIELDS(TextInput, text_, hint_, maxLength_, singleLine_, label_, onChange_, onEnd_)
};

}  // namespace engine
