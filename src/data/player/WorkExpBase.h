// Experience, and the level that it makes.
#pragma once

#include <algorithm>

#include "core/Numbers.h"
#include "core/WorkBase.h"

namespace Kd521 {

class WorkExpBase : public WorkBase {
public:
    std::int64_t exp() const { return exp_; }
    std::int64_t expMax() const { return expMax_; }
    std::int32_t level() const { return level_; }
    std::int32_t levelMax() const { return levelMax_; }
    bool isLevelMax() const { return level_ == levelMax_; }

    // Set by each rise, cleared by the screen that announces it.
    bool isLevelUp() const { return isLevelUp_; }
    void set_isLevelUp(bool isLevelUp) { isLevelUp_ = isLevelUp; }
    std::int32_t prevlevel() const { return prevlevel_; }
    void set_prevlevel(std::int32_t level) { prevlevel_ = level; }

    // --- what the table of levels says ---
    virtual std::int32_t GetLevel(std::int64_t exp) const { return 1; }
    virtual std::int64_t GetExp(std::int32_t level) const { return 0; }
    std::int64_t nowLevelNeedExp() const { return GetExp(level_); }
    std::int64_t nextLevelNeedExp() const { return GetExp(isLevelMax() ? level_ : level_ + 1); }
    std::int64_t nextLevelRemainExp() const { return std::max<std::int64_t>(0, nextLevelNeedExp() - exp_); }

    // --- changes; the experience stays between 0 and the most that counts ---
    // With `canNotice` a risen level is announced as a new VIP rank.
    void SetExp(std::int64_t exp, bool canNotice = false);
    void SetLevel(std::int32_t level) { SetExp(GetExp(level)); }
    // Adds, and tells whether the level has risen. Taking more than there is changes nothing.
    bool Calc(std::int64_t add);
    bool IsCalc(std::int64_t add) const;
    std::int32_t GetLevelCalcAfter(std::int64_t add) const { return GetLevel(SaturatedSum(exp_, add)); }
    bool IsLevelUpCalcAfter(std::int64_t add) const { return GetLevelCalcAfter(add) > level_; }

    void Init() override;

protected:
    // Starts at a level that the player has had before, which is not announced.
    void BeginAt(std::int32_t level) {
        level_ = prevlevel_ = level;
        isLevelUp_ = false;
    }
    // To be called once the table of levels is loaded. The experience begins at 0.
    void SetLimits(std::int32_t levelMax, std::int64_t expMax);

    std::int64_t exp_ = 0;

private:
    std::int64_t expMax_ = 0;
    std::int32_t level_ = 0;
    std::int32_t levelMax_ = 0;
    bool isLevelUp_ = false;
    std::int32_t prevlevel_ = 0;
};

}  // namespace Kd521
