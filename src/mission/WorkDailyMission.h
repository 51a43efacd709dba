// The missions of the day.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkDailyMission : public PjSystem::WorkBase {};

}  // namespace Kd521
