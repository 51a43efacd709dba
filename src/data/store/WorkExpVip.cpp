#include "data/store/WorkExpVip.h"

#include "data/store/VIPDataManager.h"

namespace Kd521 {

bool WorkExpVip::InitByData() {
    if (!VIPDataManager::IsComplete()) return false;
    const auto ranks = std::ssize(VIPDataManager::GetRankParamList());
    SetLimits(std::max(0, static_cast<std::int32_t>(ranks) - 1), std::numeric_limits<std::int64_t>::max());
    return true;
}

std::int32_t WorkExpVip::GetLevel(std::int64_t exp) const {
    const auto ranks = VIPDataManager::GetRankParamList();
    const auto higher =
        std::ranges::find_if(ranks, [&](const VIPRankParamData& rank) { return rank.needExp() > exp; });
    return std::max(0, static_cast<std::int32_t>(higher - ranks.begin()) - 1);
}

std::int64_t WorkExpVip::GetExp(std::int32_t level) const {
    const auto ranks = VIPDataManager::GetRankParamList();
    if (ranks.empty()) return 0;
    return ranks[static_cast<std::size_t>(std::clamp<std::ptrdiff_t>(level, 0, std::ssize(ranks) - 1))]
        .needExp();
}

void WorkExpVip::SetExpForFirstLogin(const UserCoreDataParam& core, const LoginBonusDataParam& daily,
                                     const ConsecutiveLoginBonusParam& consecutive) {
    std::int64_t points = std::max<std::int64_t>(0, core.vip() + core.freeVip());
    if (daily) points -= daily.totalVip();
    if (consecutive) points -= consecutive.totalVip();
    exp_ = firstVipWithOutLoginBonus_ = std::max<std::int64_t>(0, points);
}

void WorkExpVip::ReleaseFirstVipToLevel() {
    BeginAt(GetLevel(firstVipWithOutLoginBonus_ < 0 ? exp_ : firstVipWithOutLoginBonus_));
}

}  // namespace Kd521
