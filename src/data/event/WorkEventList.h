// The timed events that are running.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkEventList : public PjSystem::WorkBase {};

}  // namespace Kd521
