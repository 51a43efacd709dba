/*
 * Ties the general experience logic to the VIP table: points give a rank, and the rank gives
 * percents that are added to gifts and timed bonuses. InitByData needs the loaded table to set the
 * limits. At a first login SetExpForFirstLogin stores the points without the day's bonuses, and
 * ReleaseFirstVipToLevel later turns them into the starting rank.
 */
#include "data/store/WorkExpVip.h"

#include "data/Work.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkVipPoint.h"

namespace Kd521 {

namespace {

// Only whole percents count.
std::int64_t Share(std::int64_t val, float percent) {
    // The product is formed in 128 bits so that large amounts cannot overflow. 12.9 percent counts
    // as 12, so 99 gives 1188 / 100 = 11.
    return static_cast<std::int64_t>(static_cast<__int128>(val) * static_cast<std::int64_t>(percent) / 100);
}

}  // namespace

bool WorkExpVip::InitByData() {
    if (!VIPDataManager::IsComplete()) return false;
    const auto ranks = std::ssize(VIPDataManager::GetRankParamList());
    // Levels count from 0, so 5 ranks end at level 4; an empty table gives 0, not -1.
    SetLimits(std::max(0, static_cast<std::int32_t>(ranks) - 1), std::numeric_limits<std::int64_t>::max());
    return true;
}

std::int32_t WorkExpVip::GetLevel(std::int64_t exp) const {
    // Goes through the rank's id because its row does not hold its position.
    return VIPDataManager::RankIDToRank(VIPDataManager::GetRankParam(exp).rankID());
}
std::int64_t WorkExpVip::GetExp(std::int32_t level) const {
    return VIPDataManager::GetRankParam(level).needExp();
}

// ---- What ranks add

std::int32_t WorkExpVip::giftBonus() const {
    return 100 + static_cast<std::int32_t>(VIPDataManager::GetRankParam(level()).giftBonus());
}
std::int32_t WorkExpVip::timeBonus() const {
    return 100 + static_cast<std::int32_t>(VIPDataManager::GetRankParam(level()).timeBonus());
}

std::int64_t WorkExpVip::CalcGiftBonus(ItemCategory::ID category, std::int64_t val) const {
    if (category != ItemCategory::ID::CHIP) return 0;
    // Takes the rank from the current points less their buffers, not from level() as the other
    // bonuses do.
    return Share(val, VIPDataManager::GetRankParam(Work::vipPoint()->TotalSubtractedBuffer()).giftBonus());
}
std::int64_t WorkExpVip::CalcNextRankGiftBonus(ItemCategory::ID category, std::int64_t val) const {
    return category == ItemCategory::ID::CHIP
               ? Share(val, VIPDataManager::GetRankParam(level() + 1).giftBonus())
               : 0;
}
std::int64_t WorkExpVip::CalcTimeBonus(std::int64_t val) const {
    return Share(val, VIPDataManager::GetRankParam(level()).timeBonus());
}

// ---- The first login of a day

void WorkExpVip::SetExpForFirstLogin(const UserCoreDataParam& core, const LoginBonusDataParam& daily,
                                     const ConsecutiveLoginBonusParam& consecutive) {
    std::int64_t points = std::max<std::int64_t>(0, core.vip() + core.freeVip());
    // The server's points already hold the bonuses of the day, so they are taken off: 300 + 50
    // with bonuses of 20 and 30 starts at 300.
    if (daily) points -= daily.totalVip();
    if (consecutive) points -= consecutive.totalVip();
    // Never below 0, since a negative value means that no login has set it.
    exp_ = firstVipWithOutLoginBonus_ = std::max<std::int64_t>(0, points);
}

void WorkExpVip::ReleaseFirstVipToLevel() {
    BeginAt(GetLevel(firstVipWithOutLoginBonus_ < 0 ? exp_ : firstVipWithOutLoginBonus_));
}

}  // namespace Kd521
