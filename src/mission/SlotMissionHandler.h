// How a machine counts the mission that is played on it, and when the mission ends. The server counts for
// itself; this is for the eye, and by the same rules.
#pragma once

#include "data/mission/SlotMissionType.h"
#include "data/slot/WinLevel.h"

namespace Kd521 {

class SlotMissionHandler {
public:
    // --- what adds to the mission ---
    void AddOneSpinProgress(SlotMissionType::ID type, std::int64_t payout, std::int64_t missionProgress,
                            bool isBonusStart, bool isFreeSpin);
    void AddSymbolProgress(std::int32_t symbolCount, bool isFreeSpin);
    void AddBonusStartProgress(bool isBonusGameStart, bool isFreeSpin);
    void AddBonusPayoutProgress(std::int64_t payout);  // when the player is back from the bonus game
    void AddFreeSpinStartProgress();
    void AddBigWinMissionProgress(WIN_LEVEL winLevel);
    void AddDestroyBossMissionProgress();

    // --- whether the mission is over ---
    SlotMissionState::ID GetMissionState(bool checkInFreeSpin) const;
    // With `checkInFreeSpin` no mission ends during free spins.
    bool IsEndMission(bool checkInFreeSpin) const;

private:
    static void Add(SlotMissionType::ID type, std::int64_t base);
    static void PlayItemCollectSE(std::int64_t obtainItemCount);
};

}  // namespace Kd521
