// Spins that are bought with gems, and what happens to a spin that cannot be paid.
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkGem.h"
#include "slot/WorkSlotServerConnector.h"
#include "slot/scene/SlotHandler.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

// The server hears of all spins before the purchase.
void SlotHandler::RequestExtendFreeSpinWithGem(std::int64_t useGem, std::int32_t freeSpinCnt,
                                               Action callback) {
    // Ends silently when no free spins are left or the gems do not suffice: no window, no request,
    // and the callback does not run.
    if (leftFreeSpinCount_ <= 0 || !Work::gem()->CanPay(useGem)) return;
    UIWaitForOrderWindow::CreateUI(false, true);
    RequestPlayUpdate(true, {});
    Work::slotServerConnector()->ExtendFreeSpinWithGem(
        useGem, freeSpinCnt,
        [self = Ref(this), callback](const auto& res) { self->OnExtendFreeSpinWithGem(callback, res); });
}

void SlotHandler::OnExtendFreeSpinWithGem(const Action& callback,
                                          const ExtendFreeSpinWithGemResponseParam& res) {
    // Both outcomes end here. The callback is copied, because on failure this runs when the
    // message is closed, after the reference has gone.
    const auto goOn = [callback] {
        UIWaitForOrderWindow::CloseUI();
        Run(callback);
    };
    // A refusal leaves the counts as they were, and play goes on once the message is closed.
    if (!res.isSuccess()) {
        UISimpleMessageWindow::CreateUIFromMsgID(
            {.text = SlotMessageID::ExtendFreeSpinFailed, .onClose = goOn});
        return;
    }
    // Whoever has left meanwhile gets no new counts, but goOn still runs. With 2 spins left and 5
    // granted, 7 are shown.
    if (alive()) {
        Work::slotStageInfo()->set_curFreeSpinExtensionCount(res.extensionCount());
        leftFreeSpinCount_ += res.extendedFreeSpinCount();
        uiHandler()->SetFreeSpinCount(leftFreeSpinCount_);
    }
    goOn();
}

void SlotHandler::RequestExtendSpinsLeftWithGem(std::int64_t useGem, std::int32_t obtainedSpinsLeft,
                                                Action onSuccess) {
    // Here the gems are paid before the server is asked. A refusal returns before anything has
    // changed.
    if (!Work::gem()->Pay(useGem)) return;
    RequestPlayUpdate(true, {});
    const auto& stage = Work::slotStageInfo();
    // Read before the totals below change, so that the server is told how things stood before this
    // purchase.
    const bool hadSpinsLeft = stage->hasSpinsLeft();
    // Counted without waiting for the answer. Two purchases of 10 spins raise the count by 2 and
    // the total by 20.
    stage->set_curSpinsLeftExtensionCount(stage->curSpinsLeftExtensionCount() + 1);
    stage->set_curTotalExtendedSpinsLeft(stage->curTotalExtendedSpinsLeft() + obtainedSpinsLeft);
    uiHandler()->UpdateUIMissionProgress();
    Work::slotServerConnector()->ExtendSpinsLeftWithGem(useGem, obtainedSpinsLeft, hadSpinsLeft,
                                                        std::move(onSuccess), [self = Ref(this)] {
                                                            // The answer may find the handler or its UI gone.
                                                            if (self && self->uiHandler())
                                                                self->uiHandler()->UpdateUIMissionProgress();
                                                        });
}

// A player who buys nothing goes on with what can be paid.
void SlotHandler::OnCloseLackGemStore(bool isPurchased) {
    if (!alive() || isPurchased) return;
    scaleMissionProgressWithGemEverySpinSwitch_.TurnOff();
    uiHandler()->SetEnableBetWithNoGems();
    scaleAttackSelectModel().SetLowestIndex();
    scaleCollectSelectModel().SetLowestIndex();
    uiHandler()->ForceTurnOffSummonOn();
}

void SlotHandler::OnCloseLackChipStore(bool isPurchased) {
    if (alive() && !isPurchased) uiHandler()->SetEnableBetWithGems();
}

}  // namespace Kd521
