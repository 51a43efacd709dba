// Congratulates the player on a new level.
#pragma once

#include "engine/Task.h"

namespace Kd521 {

// There is no such window yet.
class UIPlayerLevelUpWindow {
public:
    static engine::Task<void> CreateUIAsync() { return {}; }
};

}  // namespace Kd521
