// The stage events of these days.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkStageEvent : public PjSystem::WorkBase {};

}  // namespace Kd521
