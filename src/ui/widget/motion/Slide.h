// Moves an object evenly to a place, in real time. The speed is that at which the whole way would take so
// many seconds: what sets out half-way arrives in half the time.
#pragma once

#include "core/SceneObjects.h"
#include "engine/Routine.h"

namespace Kd521 {

Routine SlideTo(ObjectRef object, Vec3 end, Vec3 wholeWay, float seconds);

}  // namespace Kd521
