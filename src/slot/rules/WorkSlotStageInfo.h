// The slot play that is running, and the mission of its stage.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkSlotStageInfo : public PjSystem::WorkBase {};

}  // namespace Kd521
