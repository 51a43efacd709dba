// Gifts of the game itself.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkSpecialGift : public PjSystem::WorkBase {};

}  // namespace Kd521
