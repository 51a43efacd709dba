// The items that the player holds, by item id.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkItem : public PjSystem::WorkBase {};

}  // namespace Kd521
