#include "data/store/VIPDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(VIPDataManager)

std::vector<VIPRankParamData> VIPDataManager::GetRankParamList() {
    std::vector<VIPRankParamData> ranks;
    if (!instance()) return ranks;
    for (const auto& [id, rank] : instance()->dic_) ranks.push_back(rank);
    std::ranges::stable_sort(ranks, {}, &VIPRankParamData::needExp);
    return ranks;
}

}  // namespace Kd521
