// Congratulates the player on missions of the day, one window after another.
#pragma once

#include "engine/Task.h"

namespace Kd521 {

// There are no daily missions yet.
class UIDailyMissionCompleteWindow {
public:
    static engine::Task<void> CreateUIsIfNeededAsync(bool getServerReward) { return {}; }
};

}  // namespace Kd521
