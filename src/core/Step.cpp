/*
 * Reads the frame time here, so that Step.h itself need not include World.h.
 */
#include "core/Step.h"

#include "engine/World.h"

namespace PjSystem {

float FrameDeltaTime() {
    return World::exists() ? static_cast<float>(World::current().clock().deltaTime()) : 0;
}

}  // namespace PjSystem
