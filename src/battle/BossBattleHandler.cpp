#include "battle/BossBattleHandler.h"

#include "data/slot/SlotPlayParam.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(BossBattleHandler)

// ---- The battle

void BossBattleHandler::OnEndBossBattle() {
    lastBossParam_ = std::exchange(bossParam_, std::nullopt);
    bossAtlas_ = nullptr;
}

const CurrentBossStatusResponseParam& BossBattleHandler::currentData() const {
    static const CurrentBossStatusResponseParam NONE(nullptr);
    return bossParam_ ? bossParam_->currentData : NONE;
}

// ---- The boss

void BossBattleHandler::DamageHP(std::int32_t damage) {
    if (bossParam_) bossParam_->currentData.set_hp(hp() - damage);
}
void BossBattleHandler::DamageDisplayHP(std::int32_t attackSymbolCount) {
    if (bossParam_) bossParam_->currentData.set_displayHP(displayHP() - attackSymbolCount);
}
void BossBattleHandler::DecLeftSpinCount() {
    if (bossParam_) bossParam_->currentData.set_spinCount(spinCount() + 1);
}
void BossBattleHandler::ForceEndBoss() {
    if (bossParam_) bossParam_->currentData.set_spinCount(bossParam_->currentData.spinLimit());
}

// ---- What a play update says of it

void BossBattleHandler::SetCurrentBossHP(const PlayUpdateResponse& response) {
    SetCurrentBossHP(response.bossStatus());
}
void BossBattleHandler::SetCurrentBossHP(const CurrentBossStatusResponseParam& status) {
    if (bossParam_) bossParam_->currentData.set_hp(status.hp());
}
void BossBattleHandler::SetCurrentBossSpinCount(const CurrentBossStatusResponseParam& status) {
    if (bossParam_) bossParam_->currentData.set_spinCount(status.spinCount());
}

// ---- What the player sees

void BossBattleHandler::PlayBossDestroyAnim(const Callback<>& onRewardLastReach) {
    OnEndBossBattle();
    onRewardLastReach();
}
void BossBattleHandler::PlayBossEscapeAnim(const Callback<>& onEscapeAnim) {
    onEscapeAnim();
    OnEndBossBattle();
}

// ---- For developers

void BossBattleHandler::DebugSetHP(std::int64_t hp) {
    if (!bossParam_) return;
    bossParam_->currentData.set_hp(hp);
    bossParam_->currentData.set_displayHP(hp);
}
void BossBattleHandler::DebugAddSpinCount() {
    if (bossParam_) bossParam_->currentData.set_spinCount(bossParam_->currentData.spinLimit() - 1);
}
void BossBattleHandler::DebugDamage() {
    DebugSetHP(1);
}

}  // namespace Kd521
