// How the player calls a boss for gems: once by a button, or with every spin that waits for one.
#include "battle/BossBattleHandler.h"
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/battle/BossDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/store/WorkGem.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "slot/WorkSlotLog.h"
#include "slot/scene/SlotHandler.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

// ---- Before each spin

// The boss for the first spin after an interrupted play has been called already.
bool SlotHandler::CanAutoSummon() const {
    const auto& slot = Work::slot();
    return slot->isAutoSummon() && slot->IsInComeBossReel() && !slot->isRestoreFirstAutoSummon();
}

bool SlotHandler::canConsumeAutoSummonGem() const {
    return CanAutoSummon() && !IsInFreeSpinReel();
}

void SlotHandler::TryAutoSummon() {
    if (CanAutoSummon()) Work::slot()->RequestRerollBossWithFlag({});
}

void SlotHandler::DisableAutoSummonIfNeeded() {
    const auto& slot = Work::slot();
    if (slot->isAutoSummon() || slot->isRestoreFirstAutoSummon() || !slot->canChangeAutoSummonOff()) return;
    if (slot->IsInComeBossReel()) slot->RequestDisableAutoSummon({});
}

void SlotHandler::LoadBossAtlasIfNeeded() {
    if (Work::slot()->IsInComeBossReel() && !CanAutoSummon()) LoadQueuedBossAtlas();
}

void SlotHandler::LoadQueuedBossAtlas() {
    if (const auto boss = slotResults_->bossStatusHead())
        bossBattleHandler()->LoadBossAtlasAsync(BossDataManager::GetBossCommonParam(boss.bossID()));
}

// The new boss, and the spins in which it comes, take the place of those before.
void SlotHandler::ApplySummon(const GameResponseParam& res) {
    slotResults_->ClearBossStatus();
    slotResults_->ClearComeBossSpinResults();
    slotResults_->SetPlayUpdateResponse(res.result<PlayUpdateResponse>());
    isSummonBossMode_ = true;
    Work::slotLog()->AddRerollBossLog(res);
}

// ---- With every spin: the reels turn already, and wait for the answer

void SlotHandler::RerollBossWithFlag(bool enable, Action onComplete) {
    const std::int64_t price = GetSummonGem();
    const Ref<WorkGem> gem = Work::gem();
    gem->Pay(price);
    gem->gemsOnTheirWay += price;
    useDummyComeBossReel_ = true;
    RequestPlayUpdate(true, {});
    const auto onAnswer = [self = Ref(this), gem, price, onComplete](const GameResponseParam& res) {
        gem->gemsOnTheirWay -= price;
        if (!res.result()) gem->Add(price);
        if (self) self->OnSuccessRerollBossWithFlag(res, onComplete);
    };
    GameConnectionManager::RerollBossWithFlag(slotResults_->playID(), enable, onAnswer, {});
}

void SlotHandler::OnSuccessRerollBossWithFlag(const GameResponseParam& res, const Action& callback) {
    useDummyComeBossReel_ = false;
    if (!res.result()) {  // the spin goes on as it would have without a summon
        LoadQueuedBossAtlas();
        return OnFailureRerollBoss({});
    }
    ApplySummon(res);
    const SlotSpinResultParam result = slotResults_->curComeBossSpinResult();
    if (!result) {
        DisplayErrorWindowNoReel();
        machineState_ = State::ERROR;
        return;
    }
    curSlotSpinResultParam_ = result;
    LoadQueuedBossAtlas();
    const auto& analysis = *spinResultHandler();
    spinResultHandler()->CreateResult(freeSpinState_, result, 0);
    slotResults_->ConsumeComeBossSpinResultList();
    const CurrentBossStatusResponseParam boss = slotResults_->bossStatusHead();
    slotPanel()->SetSpinResultInSpining(CurGrid(), analysis.reachStartReelNum(), analysis.reachEndReelNum(),
                                        CanPlaySymbolChange(canPlayFreeSpinSymbolChange_),
                                        analysis.collectedWildList(), slotResults_->curBossTargetFacebookID(),
                                        !boss || boss.IsDummyUser());
    Run(callback);
}

void SlotHandler::DisableAutoSummon(Action onComplete) {
    RequestPlayUpdate(true, {});
    GameConnectionManager::DisableAutoSummon(slotResults_->playID(),
                                             [onComplete](const GameResponseParam& res) {
                                                 // Otherwise the next spin tries again.
                                                 if (res && !res.isError()) Run(onComplete);
                                             });
}

// ---- Once: the boss of before runs away

void SlotHandler::OnSummonConfirm(Action callback) {
    UIWaitForOrderWindow::CreateUI(false, true);
    RequestPlayUpdate(true, {});
    GameConnectionManager::RerollBoss(
        slotResults_->playID(),
        [self = Ref(this), callback](const GameResponseParam& res) { self->OnRerollBoss(res, callback); });
}

void SlotHandler::OnRerollBoss(const GameResponseParam& res, const Action& callback) {
    if (!res || res.isError()) return OnFailureRerollBoss(callback);
    // This happens while the overlay still keeps the player from spinning: a spin that began now would be
    // lost with its bet.
    ApplySummon(res);
    Work::gem()->Pay(GameDataManager::GetParam(GameParamType::ID::REROLL_BOSS_GEMS));
    bossBattleHandler()->ForceEndBoss();
    machineState_ = State::BOSS_BATTLE_ESCAPE;
    GameConnectionManager::CloseWaitForOrder({this, [callback](SlotHandler& self) {
                                                  if (self.alive()) Run(callback);
                                              }});
}

void SlotHandler::OnFailureRerollBoss(const Action& callback) {
    UISimpleMessageWindow::CreateUIFromMsgID({.text = "MSG_ID_GAME_GEM_REROLL_BOSS_FAILED",
                                              .btnText = "MSG_ID_GAME_COMMON_BTN_OK",
                                              .onClose = [callback] {
                                                  UIWaitForOrderWindow::CloseUI();
                                                  Run(callback);
                                              }});
}

}  // namespace Kd521
