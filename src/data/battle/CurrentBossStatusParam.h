// The boss on the screen, as the server counts it.
#pragma once

#include "data/battle/HPDataParam.h"
#include "data/puzzle/PuzzleBattleTargetUserParam.h"

namespace Kd521 {

class CurrentBossStatusResponseParam : public HPDataParam {
public:
    using HPDataParam::HPDataParam;

    JSON_FIELD(std::string, bossID)
    JSON_FIELD(std::int32_t, level)
    JSON_FIELD(std::int32_t, rewardNum)  // items that it leaves behind
    JSON_FIELD(std::int32_t, spinLimit)  // spins that it stays
    JSON_FIELD(std::int32_t, spinCount)  // spins played since it came
    JSON_FIELD(std::string, puzzleGroupID)
    JSON_FIELD(bool, isReroll)  // the player has summoned the boss
    JSON_FIELD(std::int32_t, grade)

    // --- the player whom it stands for, if any ---
    JSON_FIELD(std::string, targetUserfacebookID, "facebookID")
    JSON_FIELD(std::string, targetUserName, "name")
    JSON_FIELD(std::int32_t, puzzleNum)  // pieces that this player has
    JSON_FIELD(std::string, targetUserSearchID, "searchID")
    JSON_FIELD(std::string, dummySpriteName)
    bool IsDummyUser() const { return targetUserfacebookID().empty() && targetUserName().empty(); }
    const PuzzleBattleTargetUserParam& targetUserParam() const;  // made once, then always the same record

private:
    mutable PuzzleBattleTargetUserParam targetUserParam_{nullptr};
};

}  // namespace Kd521
