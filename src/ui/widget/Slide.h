// Moves an object evenly to a place, in real time. The speed is that at which the whole way would take so
// many seconds: what sets out half-way arrives in half the time.
#pragma once

#include "core/SceneObjects.h"
#include "engine/Routine.h"

namespace Kd521 {

engine::Routine SlideTo(ObjectRef object, engine::Vec3 end, engine::Vec3 wholeWay, float seconds);

}  // namespace Kd521
