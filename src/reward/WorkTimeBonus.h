// The bonuses that come back after a while, by id.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkTimeBonus : public PjSystem::WorkBase {};

}  // namespace Kd521
