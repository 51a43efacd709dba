/*
 * Derives the level from the experience: SetLimits and Calc both pass through SetExp, which clamps
 * the value and records a rise.
 */
#include "data/player/WorkExpBase.h"

#include "core/Numbers.h"
#include "net/GameHooks.h"

namespace Kd521 {

void WorkExpBase::Init() {
    exp_ = expMax_ = 0;
    level_ = levelMax_ = 0;
}

void WorkExpBase::SetLimits(std::int32_t levelMax, std::int64_t expMax) {
    // Both limits must be stored before SetExp, which clamps by expMax_ and may need levelMax_ in
    // GetLevel.
    levelMax_ = levelMax;
    expMax_ = expMax;
    SetExp(0);
}

void WorkExpBase::SetExp(std::int64_t exp, bool canNotice) {
    exp_ = std::min(std::max<std::int64_t>(exp, 0), expMax_);
    const std::int32_t before = std::exchange(level_, GetLevel(exp_));
    if (level_ <= before) return;
    prevlevel_ = before;
    isLevelUp_ = true;
    if (canNotice) gameHooks.tellRankUp();
}

bool WorkExpBase::Calc(std::int64_t add) {
    // A gain is not refused: beyond expMax_ it is cut down.
    if (add < 0 && !IsCalc(add)) return false;
    const std::int32_t before = level_;
    SetExp(SaturatedSum(exp_, add));
    return level_ > before;
}

bool WorkExpBase::IsCalc(std::int64_t add) const {
    const std::int64_t sum = SaturatedSum(exp_, add);
    return 0 <= sum && sum <= expMax_;
}

}  // namespace Kd521
