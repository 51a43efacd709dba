/*
 * Gives the lobby and machine variants of the roulette button their common parts. OnStart finds
 * the waiting and the collect face, and the variants then use the helpers for the countdown, the
 * campaign label and the holding back of notices. Availability and remaining time are read from
 * the time bonus data on each call, so no copy of them can go stale.
 */
#include "reward/BonusRouletteButtonBase.h"

#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/event/EventDataManager.h"
#include "data/event/EventScheduleManager.h"
#include "data/reward/WorkTimeBonus.h"
#include "reward/UIBonusRouletteWindow.h"
#include "ui/dialog/info/NoticeGameManager.h"
#include "ui/window/BoardManager.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

void BonusRouletteButtonBase::OnStart() {
    const ObjectRef waiting = SafeFindChildren(&object(), BTN_BONUS);
    uiBonusButton_ = SafeGetComponentInChildren<Button>(waiting, true);
    timerLabel_ = SafeGetComponentInChildren<Label>(waiting, true);
    uiCollectButton_ = SafeGetComponentInChildren<Button>(&object(), BTN_COLLECT);
    // The waiting face only shows the time, so its button takes no clicks; the click handler
    // belongs to the collect button.
    uiBonusButton_->Disable(true);
    uiCollectButton_->AddDeleTriggerEvent({this, &BonusRouletteButtonBase::OnClickCollect});
    if (ControlManager::instance()) ControlManager::instance()->AddButton(uiCollectButton_);
}

bool BonusRouletteButtonBase::IsAvailableNow() const {
    return Work::timeBonus()->Get(rouletteID_).IsAvailableNow();
}
std::int64_t BonusRouletteButtonBase::GetRemainingTicks() const {
    return Work::timeBonus()->Get(rouletteID_).GetRemain100NanoTicks();
}

bool BonusRouletteButtonBase::IsTimeBoostCampaingHeld() {
    const auto event =
        EventDataManager::GetRootParam(EventParamNameType::ID::EVT_TBB_ID_BONUS_ROULETTE_FAST_RECOVERY);
    return event && !event.IsNull() && EventScheduleManager::IsValid(event.termID());
}

void BonusRouletteButtonBase::SetupTimeBoostCampaignLabel() {
    // Called often, it looks up the event only when a new second begins.
    if (second_.Begins()) SafeSetActive(SafeFindChildren(&object(), "2x_faster"), IsTimeBoostCampaingHeld());
}

void BonusRouletteButtonBase::ShowRemainingTime() {
    timerLabel_->object().SetActive(true);
    timerLabel_->SetText(TimeUtil::ToStrTimeSpanMS(GetRemainingTicks()));
}

// Polls once a frame until the roulette's board is closed. If the board still counts as closed at
// the first look, notices come back at once, so start this after opening it.
Routine BonusRouletteButtonBase::CheckStart() {
    NoticeGameManager::set_isEnabled(false);
    while (!BoardManager::IsClose(UIBonusRouletteWindow::WINDOW_NAME)) co_await NextFrame();
    NoticeGameManager::set_isEnabled(true);
}

}  // namespace Kd521
