// The prizes of an event one after another, and how many of them the player has reached. Those that the
// server has given count as reached, whatever the player holds.
#pragma once

#include <vector>

#include "data/reward/ExchangePrizeDataParam.h"

namespace Kd521 {

class ExchangePrizeOrderedCompleteQuest {
public:
    static constexpr std::int64_t BY_HOLDINGS = -1;

    explicit ExchangePrizeOrderedCompleteQuest(std::vector<ExchangePrizeDataParam> prizes);

    void UpdateQuestProgress(std::int64_t itemCount);  // BY_HOLDINGS: the items that the player holds

    bool IsCompleted() const { return curPrizeIdx_ >= prizes_.size(); }

    // Without any prize these are empty, and the counts 0.
    ExchangePrizeDataParam CurTargetPrize() const;  // once all are reached, the last one
    ExchangePrizeDataParam PreTargetPrize() const;
    std::int64_t CurMinItemCount() const { return curPrizeIdx_ == 0 ? 0 : PreTargetPrize().requiredNum(); }
    std::int64_t CurMaxItemCount() const { return CurTargetPrize().requiredNum(); }

    ExchangePrizeDataParam GetNextPrize(const std::string& curPrizeID) const;  // empty after the last one
    std::int64_t GetNextRequireCount(std::int64_t preRequireCount) const;      // after the last one, the same

private:
    std::vector<ExchangePrizeDataParam> prizes_;
    std::size_t curPrizeIdx_ = 0;
};

}  // namespace Kd521
