#include "engine/ui/InputState.h"

#include "engine/World.h"
#include "engine/art/Display.h"

namespace engine {
namespace {

std::int32_t Frame() {
    return World::current().clock().frameCount();
}

bool IsModifier(std::string_view key) {
    return key.ends_with(" Ctrl") || key.ends_with(" Alt");
}

}  // namespace

bool InputState::Touch::isNew() const {
    return since == Frame();
}

const InputState::Key& InputState::Find(std::string_view name) const {
    static const Key untouched;
    const auto found = keys_.find(name);
    return found == keys_.end() ? untouched : found->second;
}

bool InputState::IsHeld(std::string_view key) const {
    return Find(key).held;
}
bool InputState::WentDown(std::string_view key) const {
    return Find(key).down == Frame();
}
bool InputState::WentUp(std::string_view key) const {
    return Find(key).up == Frame();
}

void InputState::Note(const PlatformEvent& event) {
    using Kind = PlatformEvent::Kind;
    const auto touch = std::ranges::find(touches_, event.pointer, &Touch::pointer);
    switch (event.kind) {
        case Kind::PointerDown:
            if (touch == touches_.end()) touches_.push_back({event.pointer, event.position, Frame()});
            break;
        case Kind::PointerMove:
            if (touch != touches_.end()) touch->position = event.position;
            break;
        case Kind::PointerUp:
            if (touch != touches_.end()) touches_.erase(touch);
            break;
        case Kind::KeyDown: {
            // With Ctrl or Alt a key is a shortcut, such as that of an input method. Its repeats do not count
            // either, even when Ctrl or Alt has been let go.
            const bool isShortcut =
                !IsModifier(event.text) && std::ranges::any_of(keys_, [](const auto& other) {
                    return other.second.held && IsModifier(other.first);
                });
            if (event.on || isShortcut) break;
            Key& key = keys_[event.text];
            if (!std::exchange(key.held, true)) key.down = Frame();
            break;
        }
        case Kind::KeyUp: {
            Key& key = keys_[event.text];
            if (std::exchange(key.held, false)) key.up = Frame();
            break;
        }
        case Kind::Focus:
            if (event.on) break;
            // What the player lets go from now on is told to another window. Just before, the platform tells
            // that all keys were let go, though no player has done so.
            touches_.clear();
            keys_.clear();
            break;
        default:
            break;
    }
}

}  // namespace engine
