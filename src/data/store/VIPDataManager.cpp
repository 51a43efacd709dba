#include "data/store/VIPDataManager.h"

namespace Kd521 {

std::vector<VIPRankParamData> VIPDataManager::GetRankParamList() {
    std::vector<VIPRankParamData> ranks;
    if (!instance()) return ranks;
    for (const auto& [id, rank] : instance()->dic_) ranks.push_back(rank);
    std::ranges::stable_sort(ranks, {}, &VIPRankParamData::needExp);
    return ranks;
}

}  // namespace Kd521
