// The window that hands out a mission's reward.
#pragma once

#include "core/Names.h"

namespace Kd521 {

class UIMissionComplete {
public:
    static constexpr const char* WINDOW_NAME = "MissionComplete";
};

}  // namespace Kd521
