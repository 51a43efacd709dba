/*
 * Keeps the numbers of a boss battle up to date between the server's reports. Init begins the
 * battle, spins and blows change the numbers here, and play updates correct them if they concern
 * the same boss. OnEndBossBattle puts the boss aside as the last one and lets its picture go. The
 * panel is optional: without it the closing callbacks run at once. The picture is loaded on its
 * own, and a newer request overrules an older one.
 */
#include "battle/BossBattleHandler.h"

#include "app/remote/AddressUtility.h"
#include "battle/UISlotBoss.h"
#include "data/Work.h"
#include "data/slot/SlotPlayParam.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(BossBattleHandler)

// ---- The battle

void BossBattleHandler::Init(CurrentBossDataParam boss) {
    bossParam_ = std::move(boss);
    if (ui_) ui_->Init(*bossParam_, bossAtlas_);
}

void BossBattleHandler::OnEndBossBattle() {
    // The battle is over before the panel hears of it, so IsInBossBattle is already false then. A
    // second call without a new Init would empty lastBossParam_ as well.
    lastBossParam_ = std::exchange(bossParam_, std::nullopt);
    bossAtlas_ = nullptr;
    loadedAssetsReleaser_.ReleaseAssets();
    if (ui_) ui_->OnEndBossBattle();
}

const CurrentBossStatusResponseParam& BossBattleHandler::currentData() const {
    // Static, so that a reference to it can be returned; hp and its neighbours read it as 0.
    static const CurrentBossStatusResponseParam NONE(nullptr);
    return bossParam_ ? bossParam_->currentData : NONE;
}

// ---- The boss

void BossBattleHandler::DamageHP(std::int32_t damage) {
    // No floor is set here: 30 hit points less 50 are passed on as -20, and IsBossDestroy asks for
    // 0 or less.
    if (bossParam_) bossParam_->currentData.set_hp(hp() - damage);
}
void BossBattleHandler::DamageDisplayHP(std::int32_t attackSymbolCount) {
    if (bossParam_) bossParam_->currentData.set_displayHP(displayHP() - attackSymbolCount);
}
void BossBattleHandler::DecLeftSpinCount() {
    // Spins are counted upwards: with a limit of 10, going from 3 to 4 takes leftSpin from 7 to 6.
    if (bossParam_) bossParam_->currentData.set_spinCount(spinCount() + 1);
}
void BossBattleHandler::ForceEndBoss() {
    if (bossParam_) bossParam_->currentData.set_spinCount(bossParam_->currentData.spinLimit());
}

// ---- What a play update says of the boss

bool BossBattleHandler::IsSameBoss(const CurrentBossStatusResponseParam& status) const {
    // A status with no spins yet does not count as this battle, even if the boss and the reward
    // match.
    return bossParam_ && status && status.spinCount() != 0 && status.bossID() == currentData().bossID() &&
           status.rewardNum() == currentData().rewardNum();
}

void BossBattleHandler::SetCurrentBossHP(const PlayUpdateResponse& response) {
    const PlayUpdateHistoryLogParam history = response.history();
    // An answer in which one boss fell and the next came leaves the hit points alone.
    if (history && history.HasDestroyedBoss() && history.HasNextBoss()) return;
    SetCurrentBossHP(response.bossStatus());
}

void BossBattleHandler::SetCurrentBossHP(const CurrentBossStatusResponseParam& status) {
    const bool hasStruck = Work::slotStageInfo()->addedSpinNumSinceLastPlayUpdate > 0;  // since the report
    // After a further spin the hit points here may already include its damage, which the older
    // report would undo.
    if (!IsSameBoss(status) || status.hp() == hp() || hasStruck) return;
    bossParam_->currentData.set_hp(status.hp());
    bossParam_->currentData.set_displayHP(status.hp());
}

// The server does not know of a spin under way, nor of spins that have ended while its answer was on the way.
void BossBattleHandler::SetCurrentBossSpinCount(const CurrentBossStatusResponseParam& status) {
    using State = SlotMachineState::ID;
    const State state = Work::slot()->GetMachineState();
    // Relies on the order of the states in the enum.
    const bool isUnderWay = state >= State::SPINNING && state <= State::SPIN_FINISH;
    if (!IsSameBoss(status)) return;
    // With 5 spins reported, one under way and two added since, the count becomes 8.
    bossParam_->currentData.set_spinCount(status.spinCount() + (isUnderWay ? 1 : 0) +
                                          Work::slotStageInfo()->addedSpinNumSinceLastPlayUpdate);
}

// ---- The boss's picture

Task<void> BossBattleHandler::LoadBossAtlasAsync(BossDataParam boss) {
    if (!boss || boss.isEmpty()) co_return;
    const std::int32_t request = ++atlasRequest_;
    const std::string address = AddressUtility::GetBossAtlasAddress(boss);
    isLoadingBossAtlas_ = true;
    Ref<Atlas> atlas;
    try {
        if (boss.isAddressable()) {
            atlas = co_await UISpriteUtil::GetAddressableAtlasAsync(address);
            // Counted before the check for a newer request, so that an overtaken atlas is released
            // too.
            if (atlas) loadedAssetsReleaser_.AddOrUpdateAssetCount(address, atlas);
        } else {
            atlas = UISpriteUtil::GetAtlas(address);
        }
    } catch (const Cancelled&) {
        throw;
    } catch (...) {
        // A failed load goes on with no atlas, so the loading flag still falls.
        LogException(std::current_exception(), "BossBattleHandler");
    }
    // The flag and the picture now belong to the newer request.
    if (request != atlasRequest_) co_return;  // another boss comes
    isLoadingBossAtlas_ = false;
    bossAtlas_ = atlas;
}

// ---- What the player sees

void BossBattleHandler::PlayDamageAnim(std::int32_t damage) {
    if (damage >= 1 && ui_) ui_->PlayDamageAnim(damage);
}

// Without a panel the battle ends first and the callback follows.
void BossBattleHandler::PlayBossDestroyAnim(const Callback<>& onRewardLastReach) {
    if (ui_) return ui_->PlayDestroyAnim({this, &BossBattleHandler::OnEndBossBattle}, onRewardLastReach);
    OnEndBossBattle();
    onRewardLastReach();
}

void BossBattleHandler::PlayBossEscapeAnim(const Callback<>& onEscapeAnim) {
    // Here the callback comes first, while the boss can still be read, and then the battle ends.
    const Callback<> finish(this, [onEscapeAnim](BossBattleHandler& self) {
        onEscapeAnim();
        self.OnEndBossBattle();
    });
    if (ui_)
        ui_->PlayEscapeAnim(finish);
    else
        finish();
}

// ---- For developers

void BossBattleHandler::DebugSetHP(std::int64_t hp) {
    if (!bossParam_) return;
    bossParam_->currentData.set_hp(hp);
    bossParam_->currentData.set_displayHP(hp);
}
void BossBattleHandler::DebugAddSpinCount() {
    // The next DecLeftSpinCount reaches the limit and makes IsBossEscape true.
    if (bossParam_) bossParam_->currentData.set_spinCount(bossParam_->currentData.spinLimit() - 1);
}
void BossBattleHandler::DebugDamage() {
    DebugSetHP(1);
}

}  // namespace Kd521
