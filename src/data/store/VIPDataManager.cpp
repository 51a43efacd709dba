/*
 * Answers questions about VIP ranks by sorting the table by needed points and taking a row's
 * position as its rank. Points, rank numbers and rank ids are all converted through that sorted
 * list, which is built anew for each such call.
 */
#include "data/store/VIPDataManager.h"

#include "data/MsgManager.h"

namespace Kd521 {

std::vector<VIPRankParamData> VIPDataManager::GetRankParamList() {
    auto ranks = GetRows(&VIPDataManager::dic_);
    // Ranks with equal needExp keep the order in which GetRows gave them.
    std::ranges::stable_sort(ranks, {}, &VIPRankParamData::needExp);
    return ranks;
}

std::string VIPRankParamData::name() const {
    return MsgManager::GetText(nameMsg());
}

std::vector<std::string> VIPDataManager::GetRankIDList() {
    std::vector<std::string> ids;
    for (const auto& rank : GetRankParamList()) ids.push_back(rank.rankID());
    return ids;
}

std::string VIPDataManager::GetHighestRankID() {
    // The largest number is pulled down to the last rank by GetRankParam.
    return RankToRankID(std::numeric_limits<std::int32_t>::max());
}

VIPRankParamData VIPDataManager::GetRankParam(std::int32_t rank) {
    const auto ranks = GetRankParamList();
    // Must come before the clamp, whose upper bound would be -1 for an empty list. With 5 ranks, 9
    // becomes 4 and -2 becomes 0.
    if (ranks.empty()) return {};
    return ranks[static_cast<std::size_t>(std::clamp<std::ptrdiff_t>(rank, 0, std::ssize(ranks) - 1))];
}

// The lowest rank needs no points, whatever the table says.
VIPRankParamData VIPDataManager::GetRankParam(std::int64_t exp) {
    const auto ranks = GetRankParamList();
    const auto higher = std::ranges::upper_bound(ranks, exp, {}, &VIPRankParamData::needExp);
    // With needExp 0, 100 and 500, 100 points find index 2 and so give rank 1. The cast picks the
    // overload for ranks; a 64-bit number would be taken as points again.
    return GetRankParam(static_cast<std::int32_t>(higher - ranks.begin()) - 1);
}

std::int32_t VIPDataManager::RankIDToRank(const std::string& rankID) {
    const auto ids = GetRankIDList();
    const auto found = std::ranges::find(ids, rankID);
    return found == ids.end() ? 0 : static_cast<std::int32_t>(found - ids.begin());
}

}  // namespace Kd521
