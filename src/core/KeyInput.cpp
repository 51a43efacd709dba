/*
 * Runs callbacks as named keys go down and up. ContentInput files each callback under its key, in
 * an InputContent component made on first use, and InputUpdate compares these keys with the state
 * of the screen's input. The static methods work on the one current instance and do nothing while
 * there is none.
 */
#include "core/KeyInput.h"

#include "engine/ui/Screen.h"

namespace Kd521 {

using namespace engine;

void KeyInput::ContentInput(const std::string& key, EVENT_TYPE type, Callback<> callback, bool isTemporary) {
    if (!ins_) return;
    auto& content = ins_->keyContent_[key];
    if (!content) {
        content = ins_->object().AddComponent<InputContent>();
        content->inputIns = ins_;
    }
    switch (type) {
        case EVENT_TYPE::TRIGGER:
            return content->triggerEvent.Add(std::move(callback), isTemporary);
        case EVENT_TYPE::RELEASE:
            return content->releaseEvent.Add(std::move(callback), isTemporary);
        case EVENT_TYPE::PUSH:
            return content->pushEvent.Add(std::move(callback), isTemporary);
    }
}

void KeyInput::SetValid(bool isValid) {
    if (ins_) ins_->isValid_ = isValid;
}

void KeyInput::Clear() {
    if (ins_) ins_->Uninit();
}

void KeyInput::Uninit() {
    // The dictionary is emptied first, so the components being destroyed can no longer be found in
    // it.
    for (const auto& [key, content] : std::exchange(keyContent_, {})) {
        content->Uninit();
        content->Destroy();
    }
}

void KeyInput::InputUpdate() {
    const InputState& state = Screen::current().input().state();
    // Loops over a copy, since a callback may register a new key or clear them all.
    for (const auto& [key, content] : Dictionary(keyContent_)) {
        if (isValid_ && state.WentDown(key)) {
            content->KeyTimeCountStart();
            content->triggerEvent.Run();
        }
        // Not tied to isValid_, so that a count also ends while input is switched off.
        if (!state.IsHeld(key)) content->KeyTimeCountEnd();  // also when another window has the keyboard now
        if (isValid_ && state.WentUp(key) && content->releaseType == InputContent::RELEASE_TYPE::SHORT)
            content->releaseEvent.Run();
    }
}

}  // namespace Kd521
