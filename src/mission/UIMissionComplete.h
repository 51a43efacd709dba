// The window that hands out a mission's reward.
#pragma once

#include "data/Work.h"
#include "data/mission/SlotMissionClearReport.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "engine/Task.h"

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
