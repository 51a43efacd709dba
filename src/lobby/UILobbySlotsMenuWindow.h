// The lobby's list of machines.
#pragma once

#include "core/Names.h"

namespace Kd521 {

class UILobbySlotsMenuWindow {
public:
    static void CreateUI() {}  // opens it, once there is one
};

}  // namespace Kd521
