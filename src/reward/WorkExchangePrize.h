// What the player has exchanged in the running events.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkExchangePrize : public PjSystem::WorkBase {};

}  // namespace Kd521
