// The phone's keyboard, and single touches, as screens ask for them.
#pragma once

#include <memory>

#include "core/Names.h"
#include "engine/Reactive.h"
#include "engine/device/Keyboard.h"
#include "engine/ui/InputState.h"

namespace Kd521 {

// How the keyboard was closed, told in each frame since, for as long as the owner lives. Most await the
// first:
//
//     co_await FirstOf(OnTouchScreenKeyboardClosed(*this, entry));
inline Stream<Keyboard::Status> OnTouchScreenKeyboardClosed(Object& owner,
                                                            std::shared_ptr<const Keyboard::Entry> keyboard) {
    return Stream<Keyboard::Status>([&owner, keyboard](const auto& next) {
        return WatchEachFrame(owner, [keyboard, next] {
            if (keyboard->status != Keyboard::Status::Visible) next(keyboard->status);
        });
    });
}

// Not used by the game so far.
struct TouchData {
    std::int32_t id = -1;  // of the finger
    Vec2 position{0, 0};
    Vec2 deltaPosition{0, 0};
};

}  // namespace Kd521
