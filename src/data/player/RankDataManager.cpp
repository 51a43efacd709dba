/*
 * Looks up the rank table and keeps every rank that it asks for between 1 and the table's size.
 */
#include "data/player/RankDataManager.h"

namespace Kd521 {

std::int32_t RankDataManager::GetRankMax() {
    return instance() ? std::max(1, static_cast<std::int32_t>(instance()->dic_.size())) : 1;
}

std::int64_t RankDataManager::GetRankNeedExp(std::int32_t rank) {
    return GetRankParam(std::clamp(rank, 1, GetRankMax())).needExp();
}

std::int32_t RankDataManager::GetRank(std::int64_t exp) {
    const std::int32_t rankMax = GetRankMax();
    // With needs of 0, 100 and 300, 150 first falls short at rank 3, giving 2.
    for (std::int32_t reached = 0; reached < rankMax; ++reached) {
        if (exp < GetRankNeedExp(reached + 1)) return std::max(reached, 1);
    }
    return rankMax;
}

}  // namespace Kd521
