// The window that hands out a mission's reward.
#pragma once

#include "engine/Task.h"
#include "mission/SlotMissionClearReport.h"

namespace Kd521 {

class UIMissionComplete {
public:
    static constexpr const char* WINDOW_NAME = "MissionComplete";
    // There is no such window yet.
    static engine::Task<void> CreateUIAsync(const SlotMissionClearReport& report) { return {}; }
};

}  // namespace Kd521
