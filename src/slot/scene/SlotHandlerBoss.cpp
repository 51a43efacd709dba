// Bosses: the four states in which they come, are attacked, fall and escape, what the player pays to fight or
// to call them, and where each of it has its place in a spin. So far none comes.
#include "battle/BossBattleHandler.h"
#include "data/Work.h"
#include "data/battle/BossDataManager.h"
#include "data/slot/WorkSlot.h"
#include "slot/scene/SlotHandler.h"

namespace Kd521 {

// ---- After each spin

void SlotHandler::UpdateBossBattleStart() {
    AdvanceMachineState();
}
void SlotHandler::UpdateBossBattleAttack() {
    AdvanceMachineState();
}
void SlotHandler::UpdateBossBattleDestroy() {
    AdvanceMachineState();
}
void SlotHandler::UpdateBossBattleEscape() {
    if (canPlayBonusGame_) bonusGameState_ = BonusGameState::START;
    machineState_ = canPlayBonusGame_ ? State::BONUSGAME : State::FREE_SPIN;
}

// ---- Before each spin: what the player has chosen to pay for

bool SlotHandler::TryUpdateScaleAttack() {
    const bool isPaidAtOnce = scaleAttackSelectModel_.PostChangeToServer(slotResults_->playID());
    scaleAttackSelectModel_.UpdateLastIndex();
    return isPaidAtOnce;
}

void SlotHandler::UpdateScaleCollectIfNeeded() {
    scaleCollectSelectModel_.PostChangeToServer(slotResults_->playID());
    scaleCollectSelectModel_.UpdateLastIndex();
}

// ---- Before each spin: the next boss

// The first one after an interrupted play has been called already.
bool SlotHandler::CanAutoSummon() const {
    const auto& slot = Work::slot();
    return slot->isAutoSummon() && slot->IsInComeBossReel() && !slot->isRestoreFirstAutoSummon();
}

bool SlotHandler::canConsumeAutoSummonGem() const {
    return CanAutoSummon() && !IsInFreeSpinReel();
}

bool SlotHandler::TryAutoSummon() {
    if (!CanAutoSummon()) return false;
    Work::slot()->RequestRerollBossWithFlag({});
    return !IsInFreeSpinReel();
}

void SlotHandler::DisableAutoSummonIfNeeded() {
    const auto& slot = Work::slot();
    if (slot->isAutoSummon() || slot->isRestoreFirstAutoSummon() || !slot->canChangeAutoSummonOff()) return;
    if (slot->IsInComeBossReel()) slot->RequestDisableAutoSummon({});
}

void SlotHandler::LoadBossAtlasIfNeeded() {
    if (!Work::slot()->IsInComeBossReel() || CanAutoSummon()) return;
    if (const auto boss = slotResults_->curBossStatus())
        bossBattleHandler()->LoadBossAtlasAsync(BossDataManager::GetBossCommonParam(boss.bossID()));
}

// ---- Calling one

void SlotHandler::RerollBossWithFlag(bool enable, Action onComplete) {
    Run(onComplete);
}
void SlotHandler::DisableAutoSummon(Action onComplete) {
    Run(onComplete);
}
void SlotHandler::OnRerollBoss(const GameResponseParam& res, const Action& callback) {
    Run(callback);
}

}  // namespace Kd521
