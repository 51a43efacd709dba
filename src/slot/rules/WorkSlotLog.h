// What the machine did lately, for reports.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkSlotLog : public PjSystem::WorkBase {};

}  // namespace Kd521
