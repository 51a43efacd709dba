// How long this frame lasts, in seconds: in real time, which goes on while a window holds the game, or in
// game time.
#pragma once

#include "core/Names.h"
#include "engine/World.h"

namespace Kd521 {

inline float UnscaledDeltaTime() {
    return static_cast<float>(World::current().clock().unscaledDeltaTime());
}
inline float GetElapsedTime(bool ignoreTimeScale) {
    return ignoreTimeScale ? UnscaledDeltaTime() : static_cast<float>(World::current().clock().deltaTime());
}

}  // namespace Kd521
