/*
 * Tells the server which attack or collect level the coming spin uses and settles the gems when
 * the answer arrives. curIndex_ is the level chosen and lastIndex_ the one the server was told;
 * nothing is sent while they are equal. A changed attack level holds back the payment until the
 * answer, while a refused collect level is put right afterwards by a refund.
 */
#include "battle/ScaleSelectModels.h"

#include "data/Work.h"
#include "data/battle/ScaleAttackDataManager.h"
#include "data/battle/ScaleCollectDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkGem.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "slot/WorkSlotLog.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {
namespace {

bool IsFree() {
    const auto& stage = Work::slotStageInfo();
    return stage->IsEventTutorialStage() || stage->IsInFreeSpinReel();
}

using Answer = std::function<void(const GameResponseParam&)>;

// When the server refuses a change, it plays on at the old level. It would not count the running spin if the
// player lacks the gems for that level: then the change is asked for once more.
void Ask(const std::function<void(Answer)>& send, std::int64_t oldPrice, Answer receive) {
    // Both functions are copied, as the answer may come after Ask has returned. The second request
    // gets receive itself without this test, so there is one repeat at the most.
    send([=](const GameResponseParam& answer) {
        const bool isRefused = !answer || answer.isError();
        return isRefused && !Work::gem()->CanPay(oldPrice) ? send(receive) : receive(answer);
    });
}

}  // namespace

// ---- Attacking

ScaleAttackSelectModel::ScaleAttackSelectModel(bool isTutorial)
    : ScaleSelectModel(ScaleAttackDataManager::GetDefaultScaleAttackParam(),
                       ScaleAttackDataManager::GetAllScaleAttackParams(), isTutorial, 0) {}

void ScaleAttackSelectModel::SetScaleAttackID(const std::string& scaleAttackID) {
    // An ID that no row has leaves curIndex_ as it was.
    for (std::int32_t i = 0; i <= last(); ++i) {
        if (rows_[static_cast<std::size_t>(i)].scaleAttackID() == scaleAttackID) curIndex_ = i;
    }
}

std::int64_t ScaleAttackSelectModel::GetConsumedGem() const {
    const bool isFighting = Work::slotStageInfo()->IsDestroyBossMission() && Work::slot()->IsInBossBattle();
    return isFighting && !IsFree() ? current().gem() : 0;
}

bool ScaleAttackSelectModel::PostChangeToServer(const std::string& playID) {
    if (curIndex_ == lastIndex_ || !Work::slotStageInfo()->IsDestroyBossMission()) return true;
    // Copied now, since curIndex_ may move before the answer is there.
    const std::string wanted = current().scaleAttackID();
    Work::slot()->RequestPlayUpdate(true, {});
    Ask([=](const Answer& receive) { GameConnectionManager::UpdateScaleAttack(wanted, playID, receive); },
        played().gem(),
        [machine = Work::slot()->slotHandler(), wanted, before = lastIndex_](const auto& answer) {
            // The model is reached through the handler and not through a captured this, so an
            // answer that comes after the machine has gone is dropped.
            if (machine) machine->scaleAttackSelectModel().OnPostChange(answer, wanted, before);
        });
    return false;
}

void ScaleAttackSelectModel::OnPostChange(const GameResponseParam& response, const std::string& wanted,
                                          std::int32_t before) {
    Work::slotLog()->AddChangeAttackScaleLog(response);
    const auto answer = response.result<UpdateScaleAttackResponseParam>();
    if (!answer) {  // the server goes on with the old level, and this spin has to be paid
        // The indexes go back before the payment, because GetConsumedGem takes its price from
        // curIndex_.
        curIndex_ = lastIndex_ = before;
        Work::slot()->UpdateScaleAttack();
        return Work::slot()->ConsumeGemForSpin();
    }
    // Now, or a message that stays open would bring back gems that were spent meanwhile.
    if (const UserBalanceParam balance = answer.balance()) {
        Work::gem()->SetServerGem(balance.freeGem(), balance.purchasedGem());
        Work::gem()->InitClientGemWithServerGem();
    }
    // An error that still names the wanted level needs no message. Otherwise the payment waits
    // until the player closes the window.
    if (answer.isSuccess() || answer.scaleAttackID() == wanted) return OnConnect(answer);
    UISimpleMessageWindow::CreateUIFromMsgID({.text = "MSG_ID_GAME_GEM_SCALE_ATTACK_FAILED",
                                              .btnText = "MSG_ID_GAME_COMMON_BTN_OK",
                                              .onClose = [machine = Work::slot()->slotHandler(), answer] {
                                                  if (machine)
                                                      machine->scaleAttackSelectModel().OnConnect(answer);
                                              }});
}

void ScaleAttackSelectModel::OnConnect(const UpdateScaleAttackResponseParam& answer) {
    // The server's level replaces the chosen one. This comes first, as UpdateLastIndex copies
    // curIndex_.
    SetScaleAttackID(answer.scaleAttackID());
    Work::slot()->UpdateScaleAttack();
    UpdateLastIndex();
    Work::slot()->ConsumeGemForSpin();
}

// ---- Collecting

ScaleCollectSelectModel::ScaleCollectSelectModel(bool isTutorial)
    : ScaleSelectModel(ScaleCollectDataManager::GetDefaultScaleParam(),
                       ScaleCollectDataManager::GetAllScaleParams(), isTutorial, -1) {}

std::int64_t ScaleCollectSelectModel::GetConsumedGem() const {
    return Work::slotStageInfo()->IsItemSymbolCollectMission() && !IsFree() ? current().gem() : 0;
}

void ScaleCollectSelectModel::PostChangeToServer(const std::string& playID) {
    // lastIndex_ starts at -1, which no curIndex_ equals, so level 0 is sent as well.
    if (curIndex_ == lastIndex_ || !Work::slotStageInfo()->IsItemSymbolCollectMission()) return;
    const std::string wanted = current().scaleCollectID();
    Work::slot()->RequestPlayUpdate(true, {});
    Ask([=](const Answer& receive) { GameConnectionManager::UpdateScaleCollect(wanted, playID, receive); },
        played().gem(),
        [machine = Work::slot()->slotHandler(), before = lastIndex_](const auto& answer) {
            // An accepted change needs nothing more here.
            const bool isRefused = !answer || answer.isError();
            if (machine && isRefused) machine->scaleCollectSelectModel().GoBack(before);
        });
}

// The server plays on at the old level, the running spin included: what was paid too much comes back.
void ScaleCollectSelectModel::GoBack(std::int32_t before) {
    // Read before curIndex_ changes, or both prices would be that of the old level.
    const std::int64_t paid = GetConsumedGem();
    // After a refusal before the first spin, before is -1: level 0 is shown, and lastIndex_ stays
    // at -1 so that the next spin asks again.
    curIndex_ = std::max(before, 0);
    lastIndex_ = before;
    // With 30 paid and an old price of 10, 20 come back. With 10 paid and an old price of 30 the
    // result is -20, and 20 more are taken. In a free spin both prices are 0.
    const std::int64_t tooMuch = paid - GetConsumedGem();
    Work::gem()->gemsOfRunningSpin -= tooMuch;
    Work::gem()->Add(tooMuch);
}

}  // namespace Kd521
