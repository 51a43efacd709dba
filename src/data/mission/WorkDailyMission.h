// The missions of the day.
#pragma once

#include "core/EnumUtil.h"
#include "core/JsonConverter.h"
#include "core/WorkBase.h"
#include "data/slot/WinLevel.h"

namespace Kd521 {

ENUM(DailyMissionType, NULL_, PAYOUT_CHIP, PLAY_FREE_SPIN, PLAY_BONUS_ROULETTE, GET_BIG_WIN, GET_MEGA_WIN,
     GET_EPIC_WIN, CLEAR_MISSION, TAME_CAT, GET_PUZZLE_PIECE, GET_FIVE_OF_A_KIND, COMPLETE_DAILY_MISSIONS)

class WorkDailyMission : public PjSystem::WorkBase {
public:
    // There are no daily missions yet.
    void AddProgressNum(DailyMissionType type) {}
    void AddBigWinProgressNum(WIN_LEVEL level) {}
    void AddPayoutProgressNum(std::int64_t payout) {}
    void SetServerMissionList(const PjSystem::JsonConverter& answer) {}
};

}  // namespace Kd521
