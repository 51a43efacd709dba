/*
 * Tracks how far a player has come along an ordered list of prizes, as an index that the
 * constructor sets and UpdateQuestProgress moves on. The other methods read the current and
 * previous target from that index, or look up what follows a given prize or count.
 */
#include "data/reward/ExchangePrizeOrderedCompleteQuest.h"

#include "data/Work.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "data/reward/WorkExchangePrize.h"

namespace Kd521 {

ExchangePrizeOrderedCompleteQuest::ExchangePrizeOrderedCompleteQuest(
    std::vector<ExchangePrizeDataParam> prizes)
    : prizes_(std::move(prizes)) {
    UpdateQuestProgress(BY_HOLDINGS);
}

// Counts every prize that is reached, also behind one that is not.
void ExchangePrizeOrderedCompleteQuest::UpdateQuestProgress(std::int64_t itemCount) {
    // A prize without a record of the player does not count as received.
    const auto received = std::ranges::count_if(prizes_, [](const auto& prize) {
        const auto record = Work::exchangePrize()->GetUserExchangePrizeParam(prize.prizeID());
        return record && !record.CanExchange();
    });
    // Starts at the old index, so progress never goes back when items are spent.
    for (std::size_t i = curPrizeIdx_; i < prizes_.size(); ++i) {
        const ExchangePrizeDataParam& prize = prizes_[i];
        // `received` is a count, not a position: with 2 received, the prizes at 0 and 1 pass
        // whatever the player holds.
        const bool isReached =
            std::cmp_greater_equal(received, i + 1) ||
            (itemCount == BY_HOLDINGS ? prize.UserHasRequiredItems() : prize.UserHasRequiredItems(itemCount));
        if (isReached) ++curPrizeIdx_;
    }
}

ExchangePrizeDataParam ExchangePrizeOrderedCompleteQuest::CurTargetPrize() const {
    if (prizes_.empty()) return {};
    return IsCompleted() ? prizes_.back() : prizes_[curPrizeIdx_];
}

// Once all are reached this is the last prize, the same as CurTargetPrize, so the minimum and
// maximum counts are then equal.
ExchangePrizeDataParam ExchangePrizeOrderedCompleteQuest::PreTargetPrize() const {
    return curPrizeIdx_ == 0 ? ExchangePrizeDataParam() : prizes_[curPrizeIdx_ - 1];
}

ExchangePrizeDataParam ExchangePrizeOrderedCompleteQuest::GetNextPrize(const std::string& curPrizeID) const {
    // Stops before the last prize, so its id and an unknown id both give an empty record.
    for (std::size_t i = 0; i + 1 < prizes_.size(); ++i) {
        if (prizes_[i].prizeID() == curPrizeID)
            return ExchangePrizeDataManager::GetParam(prizes_[i].nextPrizeID());
    }
    return {};
}

std::int64_t ExchangePrizeOrderedCompleteQuest::GetNextRequireCount(std::int64_t preRequireCount) const {
    // With prizes at 10, 30 and 60 items, 10 gives 30, 60 gives 60, and 20, which matches none,
    // gives 0.
    for (std::size_t i = 0; i + 1 < prizes_.size(); ++i) {
        if (prizes_[i].requiredNum() == preRequireCount) return prizes_[i + 1].requiredNum();
    }
    const bool isLast = !prizes_.empty() && prizes_.back().requiredNum() == preRequireCount;
    return isLast ? preRequireCount : 0;
}

}  // namespace Kd521
