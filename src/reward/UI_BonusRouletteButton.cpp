/*
 * Switches the tab between a button to collect and a countdown, as the roulette becomes available.
 * `FrameUpdate` swaps the parts, while a routine started in `OnStart` writes the remaining time
 * once a second. A click lowers the volume until `AfterCloseWindow` restores it.
 */
#include "reward/UI_BonusRouletteButton.h"

#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "reward/UIBonusRouletteWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UI_BonusRouletteButton)

void UI_BonusRouletteButton::OnStart() {
    if (!ControlManager::instance()) return;
    BonusRouletteButtonBase::OnStart();
    collectLabel_ = SafeGetComponentInChildren<Label>(&object(), BTN_COLLECT);
    const auto tick = [this] {
        if (!Work::instance() || IsAvailableNow()) return;
        collectLabel_->object().SetActive(false);
        ShowRemainingTime();
    };
    StartRoutine(TimeUtil::ExecPerSec(tick, 1));
}

void UI_BonusRouletteButton::FrameUpdate() {
    if (!Work::instance() || !uiCollectButton_) return;
    SetupTimeBoostCampaignLabel();
    const bool isFree = IsAvailableNow();
    // The parts are touched only when the state turns, not on every frame.
    if (uiCollectButton_->object().activeSelf() != isFree) {
        uiCollectButton_->object().SetActive(isFree);
        collectLabel_->object().SetActive(isFree);
    }
    // The bonus button must be the opposite of `isFree`. If they differ it is right already; if
    // both are true, it and the timer are hidden.
    if (uiBonusButton_->object().activeSelf() != isFree) return;
    uiBonusButton_->object().SetActive(!isFree);
    timerLabel_->object().SetActive(!isFree);
}

void UI_BonusRouletteButton::OnClickCollect() {
    Work::slot()->ProhibitSlotButton();
    Work::slot()->SetVolume(SMALL_VOL, ZERO_VOL);
    UIBonusRouletteWindow::CreateUI({this, &UI_BonusRouletteButton::AfterCloseWindow});
    StartRoutine(CheckStart());
}

void UI_BonusRouletteButton::AfterCloseWindow() {
    // The slot work may be gone by the time the roulette closes.
    if (Work::slot()) Work::slot()->SetVolume(NOMAL_VOL, NOMAL_VOL);
}

}  // namespace Kd521
