/*
 * Keeps two counts of the player's experience and level, the server's and a local one, and holds a
 * level-up back until it has been presented. Server data comes in either by overwriting, which
 * sets both counts, or with buffers, which hide the gain from ExpNum() and LevelNum() until the
 * two release methods run. Rewards take a similar path under a key of their own: they are
 * registered in the chip, gem and VIP works and later released together.
 */
#include "data/store/WorkPlayerLevel.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/store/PlayerLevelDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkVipPoint.h"

namespace Kd521 {

bool WorkPlayerLevel::IsEnablePlayerLevel() {
    return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_PLAYER_LEVEL);
}

void WorkPlayerLevel::SetServerDataOverwrite(std::int64_t exp, std::int64_t level) {
    if (!IsEnablePlayerLevel()) return;
    localExp_ = serverExp_ = exp;
    localLevel_ = serverLevel_ = level;
}

// With exp 100 and level 5, data of 130 and 6 registers buffers of 30 and 1, so ExpNum() stays at
// 100 and LevelNum() at 5. The differences need the old server values, so they are taken before
// those are overwritten. localLevel_ is left to ReleaseLevelActingBuffer().
void WorkPlayerLevel::SetServerDataResistBuffer(std::int64_t exp, std::int64_t level, bool canRegistBuffer) {
    if (!IsEnablePlayerLevel()) return;
    if (canRegistBuffer && level > serverLevel_) {
        RegistExpActingBuffer(exp - serverExp_);
        RegistLevelActingBuffer(level - serverLevel_);
    }
    serverExp_ = exp;
    serverLevel_ = level;
    // A user's record between two reports sets `localExp_` back by the last spins: here it catches up.
    AddLocalExp(std::max<std::int64_t>(exp - localExp_.value(), 0));
}

std::int64_t WorkPlayerLevel::GetMaxLevel() {
    return GameDataManager::GetParam(GameParamType::ID::PLAYER_LEVEL_MAX, std::int64_t{1});
}

void WorkPlayerLevel::AddLocalExp(std::int64_t exp) {
    if (IsEnablePlayerLevel() && !IsMaxLevel()) localExp_ = SaturatedSum(localExp_, exp);
}

bool WorkPlayerLevel::IsLocalPlayerLevelUp() const {
    if (!IsEnablePlayerLevel() || IsMaxLevel()) return false;
    // At a shown level of 5 this looks up the row of level 6; a level without a row gives no
    // level-up.
    const auto next = PlayerLevelDataManager::GetPlayerLevelDataParam(LevelNum() + 1);
    return !next.IsNull() && localExp_.value() >= next.exp();
}

void WorkPlayerLevel::ReleaseExpActingBuffer() {
    ReleaseActingBuffer("exp");
    localExp_ = serverExp_;
}
void WorkPlayerLevel::ReleaseLevelActingBuffer() {
    ReleaseActingBuffer("level");
    localLevel_ = serverLevel_;
}

// ---- Rewards

// The balance that comes with the rewards holds their chips, but not their gems and VIP points.
void WorkPlayerLevel::RegistRewardBuffers(const JsonList<PlayerLevelUpRewardParam>& rewards) {
    if (rewards.empty() || !IsEnablePlayerLevel()) return;
    std::int64_t chips = 0, gems = 0, vip = 0;
    for (const PlayerLevelUpRewardParam reward : rewards) {
        chips = SaturatedSum(chips, reward.chipValue());
        gems = SaturatedSum(gems, reward.gemValue());
        vip = SaturatedSum(vip, reward.freeVipValue());
    }
    // The buffers go in before gems and points are added: with 100 VIP points, 20 as reward and no
    // other buffer, the total less buffers goes to 80 and back to 100, without passing 120.
    Work::chip()->RegistActingBuffer(GetRewardBufferKey(), chips);
    Work::gem()->RegistActingBuffer(GetRewardBufferKey(), gems);
    Work::vipPoint()->RegistActingBuffer(GetRewardBufferKey(), vip);
    Work::gem()->Add(gems);
    Work::vipPoint()->AddForPlayerLevelUp(vip);
}

void WorkPlayerLevel::ReleaseRewardBuffers() {
    // Read before the release, because the slot's free spin chips still need the amount at the
    // end.
    const std::int64_t chips = Work::chip()->GetActingBuffer(GetRewardBufferKey());
    Work::chip()->ReleaseActingBuffer(GetRewardBufferKey());
    Work::gem()->ReleaseActingBuffer(GetRewardBufferKey());
    if (Work::vipPoint()->ReleaseActingBuffer(GetRewardBufferKey()))
        Work::expVip()->SetExp(Work::vipPoint()->TotalSubtractedBuffer());
    if (!Work::slot()->HasSlotHandler()) return;
    Work::slot()->NotifyChipWarning();
    Work::slot()->AddBufferToFreeSpinningChip(chips);
}

std::vector<std::pair<ItemCategory::ID, std::int64_t>> WorkPlayerLevel::GetRewardBuffers() const {
    std::vector<std::pair<ItemCategory::ID, std::int64_t>> rewards = {
        {ItemCategory::ID::CHIP, Work::chip()->GetActingBuffer(GetRewardBufferKey())},
        {ItemCategory::ID::GEM, Work::gem()->GetActingBuffer(GetRewardBufferKey())},
        {ItemCategory::ID::VIP_EXP, Work::vipPoint()->GetActingBuffer(GetRewardBufferKey())},
    };
    std::erase_if(rewards, [](const auto& reward) { return reward.second <= 0; });
    return rewards;
}

void WorkPlayerLevel::Init() {
    localExp_ = serverExp_ = 0;
    localLevel_ = serverLevel_ = 1;
}

}  // namespace Kd521
