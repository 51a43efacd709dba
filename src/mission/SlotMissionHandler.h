// Counts what the player does at a machine toward the mission of the stage.
#pragma once

#include "data/Work.h"
#include "data/mission/SlotMissionType.h"
#include "data/slot/GridRules.h"
#include "data/slot/WinLevel.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521 {

class SlotMissionHandler {
public:
    SlotMissionState::ID GetMissionState(bool checkInFreeSpin) const {
        const auto& stage = Work::slotStageInfo();
        if (stage->isFreePlayMode()) return SlotMissionState::ID::PLAYING;
        if (stage->IsCompletedMission()) return SlotMissionState::ID::COMPLETED;
        return stage->hasSpinsLeft() ? SlotMissionState::ID::PLAYING : SlotMissionState::ID::FAILED;
    }
    // During free spins no mission ends, if asked to look at them.
    bool IsEndMission(bool checkInFreeSpin) const {
        if (checkInFreeSpin && Work::slot()->IsInFreeSpinReel()) return false;
        return GetMissionState(checkInFreeSpin) != SlotMissionState::ID::PLAYING;
    }

    // Each counts once there are missions.
    void AddOneSpinProgress(SlotMissionType::ID type, std::int64_t payout, std::int64_t missionProgress,
                            bool isBonusStart, bool isFreeStart) {}
    void AddSymbolProgress(const SymbolsByCell& collected, bool isFreeSpin) {}
    void AddBonusPayoutProgress(std::int64_t chips) {}
    void AddBonusStartProgress(std::int32_t count, bool isFreeSpin) {}
    void AddFreeSpinStartProgress() {}
    void AddBigWinMissionProgress(WIN_LEVEL level) {}
};

}  // namespace Kd521
