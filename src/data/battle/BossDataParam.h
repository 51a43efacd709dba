// A boss as the tables know it.
#pragma once

#include "core/EnumUtil.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// How strong a boss is, or what follows when it falls: an item, a piece of the puzzle, a fight for the pieces
// of another player, or a trap.
class BossGradeType : public EnumHolder<BossGradeType> {
public:
    MEMBER_ENUM(ID, NULL_, WEAK, MIDDLE, STRONG, RARE, PIECE, TARGET, TRAP)
    static constexpr std::string_view IDX_TO_GRADE_TBL[] = {"0", "1", "2", "3", "4", "5", "6", "7"};
    ENUM_TABLE(GRADE)
};

// The server draws a boss's own numbers from these ranges.
class BossDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, bossID)
    JSON_FIELD(std::string, name)
    JSON_FIELD(std::int32_t, maxLevel)
    JSON_FIELD(std::int64_t, hpMin, "HPMin")
    JSON_FIELD(std::int64_t, hpMax, "HPMax")
    JSON_FIELD(std::string, rewardItemID)
    JSON_FIELD(std::int64_t, rewardNumMin)
    JSON_FIELD(std::int64_t, rewardNumMax)
    JSON_FIELD(std::int32_t, spinCountMin)  // spins that it stays
    JSON_FIELD(std::int32_t, spinCountMax)
    JSON_FIELD(std::int32_t, grade)
    JSON_FIELD(std::string, puzzleGroupID)  // whose pieces it holds
    JSON_FIELD(std::string, spriteName)     // of its picture, and a part of its atlas's name
    bool isAddressable() const { return Get<std::int32_t>("isAddressable") != 0; }  // the atlas is downloaded

    const std::string& GetKey() const { return bossID(); }
    BossGradeType::ID GetGradeType() const { return BossGradeType::IDX_TO_ID(grade()); }
    bool IsItemBoss() const { return GetGradeType() == BossGradeType::ID::RARE; }
    bool IsPuzzleBoss() const { return GetGradeType() == BossGradeType::ID::PIECE; }
    bool IsTargetBoss() const { return GetGradeType() == BossGradeType::ID::TARGET; }
    bool IsTrapBoss() const { return GetGradeType() == BossGradeType::ID::TRAP; }
};

}  // namespace Kd521
