// How long this frame lasts, in seconds: in real time, which goes on while a window holds the game, or in
// game time.
#pragma once

#include "core/Names.h"
#include "engine/Routine.h"
#include "engine/World.h"

namespace Kd521 {

inline float UnscaledDeltaTime() {
    return static_cast<float>(World::current().clock().unscaledDeltaTime());
}
inline float GetElapsedTime(bool ignoreTimeScale) {
    return ignoreTimeScale ? UnscaledDeltaTime() : static_cast<float>(World::current().clock().deltaTime());
}

// Waits in real time. While the routine is not stepped, the time stands still.
inline Routine WaitUnscaled(float seconds) {
    for (float passed = 0; passed < seconds; passed += UnscaledDeltaTime()) co_await NextFrame();
}

}  // namespace Kd521
