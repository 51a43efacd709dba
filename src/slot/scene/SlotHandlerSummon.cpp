// How the player calls a boss for gems: once by a button, or with every spin that waits for one. Not open
// yet: what is asked of the server is given up at once.
#include "battle/BossBattleHandler.h"
#include "data/Work.h"
#include "data/battle/BossDataManager.h"
#include "data/slot/WorkSlot.h"
#include "slot/scene/SlotHandler.h"

namespace Kd521 {

// ---- Before each spin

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

// ---- With every spin

void SlotHandler::RerollBossWithFlag(bool enable, Action onComplete) {
    Run(onComplete);
}
void SlotHandler::OnSuccessRerollBossWithFlag(const GameResponseParam& res, const Action& callback) {
    Run(callback);
}
void SlotHandler::DisableAutoSummon(Action onComplete) {
    Run(onComplete);
}

// ---- Once

void SlotHandler::OnSummonConfirm(Action callback) {
    Run(callback);
}
void SlotHandler::OnRerollBoss(const GameResponseParam& res, const Action& callback) {
    Run(callback);
}
void SlotHandler::OnFailureRerollBoss(const Action& callback) {
    Run(callback);
}

}  // namespace Kd521
