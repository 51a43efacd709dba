/*
 * Answers questions about the player by asking the chip, VIP and level objects behind Work at each
 * call, so their values are not copied here and cannot go stale.
 */
#include "data/player/WorkPlayer.h"

#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/lobby/LobbyDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkPlayerLevel.h"

namespace Kd521 {

std::int64_t WorkPlayer::playerLevel() const {
    return Work::PlayerLevel()->LevelNum();
}
std::int64_t WorkPlayer::exp() const {
    return Work::PlayerLevel()->ExpNum();
}

std::int64_t WorkPlayer::chip() const {
    return Work::chip()->TotalSubtractedBuffer();
}
std::int64_t WorkPlayer::freeChip() const {
    return Work::chip()->Free();
}
std::int64_t WorkPlayer::purchasedChip() const {
    return Work::chip()->Purchased();
}
// Goes to the same object that the three chip getters read, so there is no second balance to keep
// in step.
void WorkPlayer::SetChip(std::int64_t free, std::int64_t purchased) {
    Work::chip()->SetChip(free, purchased);
}

std::int32_t WorkPlayer::vipLevel() const {
    return Work::expVip()->level();
}
std::int64_t WorkPlayer::vipExp() const {
    return Work::expVip()->exp();
}

std::int64_t WorkPlayer::lastLoginTime() const {
    return TimeUtil::unixTime();
}
// The stored Unix milliseconds are converted to ticks at each call; created_ itself stays in
// milliseconds.
std::int64_t WorkPlayer::accountCreatedTime() const {
    return TimeUtil::ToDateTime100Nano(created_);
}
std::int32_t WorkPlayer::latestLobbyIndex() const {
    return LobbyDataManager::CalcExistStageIdx(static_cast<std::int32_t>(playerLevel()));
}

}  // namespace Kd521
