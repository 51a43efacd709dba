// The way to the machine on the screen.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkSlot : public PjSystem::WorkBase {};

}  // namespace Kd521
