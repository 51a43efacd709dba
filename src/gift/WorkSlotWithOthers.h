// The room in which the player plays with others.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkSlotWithOthers : public PjSystem::WorkBase {};

}  // namespace Kd521
