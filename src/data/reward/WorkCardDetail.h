// Details of cards, by card id.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkCardDetail : public PjSystem::WorkBase {};

}  // namespace Kd521
