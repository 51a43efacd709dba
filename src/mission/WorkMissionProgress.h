// The progress of missions, for each stage and machine.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkMissionProgress : public PjSystem::WorkBase {};

}  // namespace Kd521
