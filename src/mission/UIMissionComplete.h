// The window that hands out a mission's reward.
#pragma once

#include "data/Work.h"
#include "engine/Task.h"
#include "mission/SlotMissionClearReport.h"
#include "store/WorkChip.h"
#include "store/WorkGem.h"

namespace Kd521 {

class UIMissionComplete {
public:
    static constexpr const char* WINDOW_NAME = "MissionComplete";
    // There is no such window yet: the player has the reward at once.
    static engine::Task<void> CreateUIAsync(const SlotMissionClearReport& report) {
        Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
        Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
        return {};
    }
};

}  // namespace Kd521
