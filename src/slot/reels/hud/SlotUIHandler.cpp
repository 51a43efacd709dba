/*
 * Passes the controller's decisions on to the controls of the slot scene, and answers what the
 * next spin costs. Init looks up the optional controls and sets the starting states, so it comes
 * before the other calls. After that the controller reports steps such as a stop or a switch to
 * automatic play, and these methods turn them into button states. The mission display is
 * different: a request is stored in uiState_ and carried out by FrameUpdate.
 */
#include "slot/reels/hud/SlotUIHandler.h"

#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotUIHandler)

namespace {

// Finds a control that fills its own place beside the reels, and is not there on every machine.
template <class T>
void FindBelow(const SlotUIHandler& controls, Ref<T>& part) {
    // A control that is already assigned is kept. One that is not found stays null, which is why
    // the methods for battles test before use.
    if (!part) part = controls.GetComponentInChildren<T>(true);
}

}  // namespace

void SlotUIHandler::Init(ISlotHandler& handler, const SlotMissionHandler& missionHandler, bool isReturnBonus,
                         bool isAutoSpin, bool isFastSpin) {
    using enum SlotButtonState::ID;
    FindBelow(*this, uiTotalItemSymbol);
    FindBelow(*this, uiScaleAttackSelectBox_);
    FindBelow(*this, uiScaleCollectSelectBox_);
    FindBelow(*this, uISummonConfirmWindowButton_);
    FindBelow(*this, uISummonOn_);
    btnHome_->SetMissionHandler(missionHandler);
    btnAuto_->SetSpinButtonState(isAutoSpin ? PRESSED : NORMAL);
    btnFast_->SetSpinButtonState(isFastSpin ? PRESSED : NORMAL);
    btnBet_->EnableButtons(true);
    // Must follow the lines above, which have just enabled the bet and would undo the lock.
    // Automatic and fast play keep the states they were given.
    if (isReturnBonus) {
        btnBet_->EnableButtons(false);
        uiScaleMissionProgressWithGemEverySpinToggleButton_->DisableClick();
        btnSpin_->SetSpinButtonState(DONT_PUSH);
    }
    // Visibility of the two buttons is decided once here; this class does not renew it when the
    // switch or the mission changes later.
    uiExtendSpinsLeftWithGemBtn_->object().SetActive(CanDisplayExtendSpinsLeftWithGemButton(handler));
    uiExtendFreeSpinWithGemBtn_->object().SetActive(!Work::slotStageInfo()->isFreeMaxBetMission());
    uiScaleMissionProgressWithGemEverySpinToggleButton_->Init(
        handler.scaleMissionProgressWithGemEverySpinSwitch());
}

void SlotUIHandler::FrameUpdate() {
    // Until a slot handler exists the request stays pending, and later frames try again. Going to
    // IDLE afterwards makes one request cause one refresh.
    if (uiState_ != UI_STATE::MISSION_UPDATE || !Work::slot() || !Work::slot()->HasSlotHandler()) return;
    UpdateUIMissionProgress();
    uiState_ = UI_STATE::IDLE;
}

// ---- The bet

std::int64_t SlotUIHandler::GetBetPrice(FreeSpinState::ID state, bool isBonusStage,
                                        bool isComeBossReel) const {
    // Any one of the three conditions makes the spin free; otherwise the price is that of the
    // selected bet.
    return state == FreeSpinState::ID::FREE || isBonusStage || isComeBossReel ? 0 : btnBet_->GetBetPrice();
}

void SlotUIHandler::UpdateBetChange(SlotPanelState::ID spinState) {
    btnBet_->EnableButtons(spinState == SlotPanelState::ID::STOP);
}

// Only the bet depends on spinState. The attack and summon buttons are not given it and update by
// their own rules.
void SlotUIHandler::RepositBetChange(SlotPanelState::ID spinState) {
    UpdateBetChange(spinState);
    UpdateScaleAttackButton();
    UpdateSummonButton();
}

// ---- The spin controls

void SlotUIHandler::SetSpinButtonUse(bool isEnable) {
    for (UISpinBase* const control :
         std::initializer_list<UISpinBase*>{btnSpin_.get(), btnAuto_.get(), btnFast_.get()}) {
        // Enabling does not force a look: each control works out its own state again. Disabling is
        // forced on all three.
        isEnable ? control->UpdateButtonState() : control->ForceDisable();
    }
}

void SlotUIHandler::OnPressAutoSpinButton(bool toAutoSpin) {
    // Blocks the single spin while automatic play runs, but leaves the automatic button itself
    // alone. ResetSpinButtonState sets both: true gives DONT_PUSH and PRESSED, false gives NORMAL
    // twice.
    btnSpin_->SetSpinButtonState(toAutoSpin ? SlotButtonState::ID::DONT_PUSH : SlotButtonState::ID::NORMAL);
}

void SlotUIHandler::ResetSpinButtonState(bool isAutoSpin) {
    OnPressAutoSpinButton(isAutoSpin);
    btnAuto_->SetSpinButtonState(isAutoSpin ? SlotButtonState::ID::PRESSED : SlotButtonState::ID::NORMAL);
}

void SlotUIHandler::OnEnoughChip() {
    // Automatic play is shown as off too, while the fast spin control keeps its state.
    btnSpin_->SetSpinButtonState(SlotButtonState::ID::NORMAL);
    btnAuto_->SetSpinButtonState(SlotButtonState::ID::NORMAL);
}

// ---- Missions and battles

// The button that sells spins stands in the same place as the switch for the mission's progress.
bool SlotUIHandler::CanDisplayExtendSpinsLeftWithGemButton(ISlotHandler& handler) {
    // Both must hold: the mission limits the spins, and the switch cannot be used. A usable switch
    // wins the shared place.
    return !handler.scaleMissionProgressWithGemEverySpinSwitch().CanUse() &&
           Work::slotStageInfo()->isSpinRestrictionMission();
}

void SlotUIHandler::UpdateScaleAttackButton() {
    // The control may be absent on this machine, and then the call does nothing. The same goes for
    // the summon controls below.
    if (uiScaleAttackSelectBox_) uiScaleAttackSelectBox_->UpdateButtonState();
}
void SlotUIHandler::UpdateSummonButton() {
    if (uISummonConfirmWindowButton_) uISummonConfirmWindowButton_->UpdateButtonState();
}
void SlotUIHandler::ForceTurnOffSummonOn() {
    if (uISummonOn_) uISummonOn_->ForceTurnOff();
}
void SlotUIHandler::ForceTurnOnSummonOn() {
    if (uISummonOn_) uISummonOn_->ForceTurnOn();
}

}  // namespace Kd521
