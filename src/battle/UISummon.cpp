/*
 * Sells bosses for gems in two ways that share one price. The button opens a window, and agreement
 * there goes to the machine's handler, which closes the window when it is done. The switch instead
 * sets the isAutoSummon flag in Work::slot(), but only after its own window has been agreed to; a
 * refusal turns the switch back. Button and switch look at the machine's state in each frame to
 * decide whether they can be pressed. At the start of an event map one of the two is shown and the
 * other hidden.
 */
#include "battle/UISummon.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "slot/WorkSlotServerConnector.h"
#include "store/UIChipStoreWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UISummonConfirmWindow)
REGISTER_COMPONENT(UISummonConfirmWindowButton)
REGISTER_COMPONENT(UISummonOn)
REGISTER_COMPONENT(UIAutoSummonConfirmWindow)
REGISTER_COMPONENT(SummonButtonInitializer)

using Source = ButtonProhibitSource::ID;

namespace {

// Read afresh from the game parameters at each call; the windows keep the amount they were opened
// with.
std::int32_t Price() {
    return GameDataManager::GetParam(GameParamType::ID::REROLL_BOSS_GEMS);
}

// Work::slot() is asked only once Work is known to exist. CanClickButton relies on this test
// having been made, because it uses the handler without one.
bool HasMachine() {
    return Work::instance() && Work::slot()->HasSlotHandler();
}

}  // namespace

// ---- One boss: the window

void UISummonConfirmWindow::CreateUI(std::int64_t beforeGem, std::int64_t requireGem, SE_TYPE seType) {
    const auto window = UICommonWindow::CreateUI<UISummonConfirmWindow>(WINDOW_NAME);
    if (!window) return;
    // Both amounts are stored before UpdateLabel and UpdateView run, so that these find them.
    window->beforeGem_ = beforeGem;
    window->requireGem_ = requireGem;
    window->UpdateLabel();
    window->UpdateView();
    window->SetSEType(seType);
    window->okButton_->SetDeleTriggerEvent({window, &UISummonConfirmWindow::OnClickOKButton});
}

void UISummonConfirmWindow::OnClickOKButton() {
    if (WorkSlotServerConnector::RefuseAfterEvent()) return Close();
    // The window stays open behind the store, so the player can buy gems and press again.
    if (!CanSummon()) return UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, true);
    if (!Work::slot()->HasSlotHandler()) return Close();
    // Set before the request goes out: from here on UpdateStay leaves the window as it is while
    // the gems are taken. The answer may come when the window is already gone, hence the test of
    // self.
    hasAgreed_ = true;
    Work::slot()->slotHandler()->OnSummonConfirm([self = Ref(this)] {
        if (self) self->Close();
    });
}

// ---- One boss: the button

std::int64_t UISummonConfirmWindowButton::requireGem() {
    return Price();
}

void UISummonConfirmWindowButton::OnStart() {
    UICommonButton::OnStart();
    if (requireGemLabel_) requireGemLabel_->SetText(std::to_string(requireGem()));
}

bool UISummonConfirmWindowButton::CanClickButton() {
    const auto& machine = Work::slot()->slotHandler();
    return machine->machineState() == SlotMachineState::ID::IDLE && !machine->IsAutoPlayMode() &&
           !Work::slotStageInfo()->IsCompletedMission();
}

// Opens only its own lock: whoever else has locked the button must open it again.
void UISummonConfirmWindowButton::UpdateButtonState() {
    if (!HasMachine() || !button()) return;
    if (!CanClickButton()) {
        // A button that is already locked is left alone, or this lock would replace the source of
        // the other one and later be opened in its place.
        if (!button()->IsProhibited()) DisableClick(Source::COMPONENT);
    } else if (button()->IsProhibited() && button()->prohibitSource() == Source::COMPONENT) {
        button()->SetStateToNormal();
    }
}

void UISummonConfirmWindowButton::DisableClick(Source source) {
    if (button()) button()->SetStateToProhibit(true, source);
}

// Another finger may have started a spin in this frame. After the event a boss does not count any more.
void UISummonConfirmWindowButton::OnClickButton() {
    if (!HasMachine() || !CanClickButton() || WorkSlotServerConnector::RefuseAfterEvent()) return;
    UISummonConfirmWindow::CreateUI(Work::gem()->displayNum(), requireGem());
}

// ---- With every spin: the switch

void UISummonOn::OnStart() {
    if (!Work::instance()) return;
    SetEvent();
    if (msgSetter_) msgSetter_->SetNumParams({Price()});
    // The flag outlives this switch, so a switch that is built anew takes over the earlier choice
    // without asking again.
    if (Work::slot()->isAutoSummon()) ForceTurnOn();
}

void UISummonOn::SetEvent() {
    if (!toggle_) return;
    toggle_->SetTurnOnEvent({this, &UISummonOn::OnTurnOn});
    toggle_->SetTurnOffEvent({this, &UISummonOn::OnTurnOff});
}

void UISummonOn::FrameUpdate() {
    if (!HasMachine()) return;
    if (gemPerSummon_) gemPerSummon_->SetActive(Work::slot()->isAutoSummon());
    if (deleteLine_) deleteLine_->SetActive(Work::slot()->IsInFreeSpinReel());
    if (toggle_) toggle_->EnableClick(CanClick());
}

// Needs toggle_, which FrameUpdate has tested. A lock by ControlManager comes first; then the
// switch can be moved while the machine is idle, starting or spinning, but not in free spins.
bool UISummonOn::CanClick() const {
    using State = SlotMachineState::ID;
    const auto manager = ControlManager::instance();
    if (manager && manager->IsDisabled(toggle_->button())) return false;
    const State state = Work::slot()->GetMachineState();
    return !Work::slot()->IsInFreeSpinReel() &&
           (state == State::IDLE || state == State::SPIN_START || state == State::SPINNING);
}

void UISummonOn::OnTurnOn() {
    // The switch has already moved, but the flag waits for the player's agreement. Refusal, or a
    // window that could not be made, ends in ForceTurnOff.
    UIAutoSummonConfirmWindow::CreateUI([] { Work::slot()->set_isAutoSummon(true); },
                                        Callback<>(this, &UISummonOn::ForceTurnOff).BoundTo(*this));
}
void UISummonOn::OnTurnOff() {
    Work::slot()->set_isAutoSummon(false);
}

void UISummonOn::ForceTurnOn() {
    Work::slot()->set_isAutoSummon(true);
    if (!toggle_) return;
    // Without its event the switch can be turned on without opening the confirmation window.
    // ForceTurnOff needs no such care, since OnTurnOff only clears the same flag.
    toggle_->SetTurnOnEvent({});
    toggle_->TurnOn();
    toggle_->SetTurnOnEvent({this, &UISummonOn::OnTurnOn});
}
void UISummonOn::ForceTurnOff() {
    if (toggle_) toggle_->TurnOff();
    Work::slot()->set_isAutoSummon(false);
}

// ---- With every spin: the window

void UIAutoSummonConfirmWindow::CreateUI(Callback<> onActive, Callback<> onNonActive) {
    const auto window = UICommonWindow::CreateUI<UIAutoSummonConfirmWindow>(WINDOW_NAME);
    if (!window) return onNonActive();  // nobody has agreed
    window->onActive_ = std::move(onActive);
    window->onNonActive_ = std::move(onNonActive);
    window->onButton_->SetDeleTriggerEvent({window, &UIAutoSummonConfirmWindow::OnClickONButton});
    window->requireGem_ = Price();
}

void UIAutoSummonConfirmWindow::UpdateStay() {
    if (!gemLabel_) return;
    gemLabel_->SetText(std::to_string(requireGem_));
    // Exactly the price is enough. The colour is only a hint: the press itself asks CanPay.
    const bool isEnough = Work::gem()->TotalSubtractedBuffer() >= requireGem_;
    gemLabel_->SetColor(isEnough ? WHITE : Color::Rgb(0xFF0000));
}

void UIAutoSummonConfirmWindow::OnClickONButton() {
    if (!Work::gem()->CanPay(requireGem_))
        return UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, true);
    onActive_();
    Close();
}
void UIAutoSummonConfirmWindow::OnClickCustomCloseButton() {
    // Closing counts as a refusal. The callback has to run before Close, because OnRemove empties
    // both.
    onNonActive_();
    Close();
}
void UIAutoSummonConfirmWindow::OnRemove() {
    onActive_ = onNonActive_ = {};
    UICommonWindow::OnRemove();
}

// ---- Which of the two an event offers

void SummonButtonInitializer::OnCreate() {
    constexpr const char* EVENT_WITH_BUTTON = "EVENT_0017";
    if (!Work::instance() || !summonButton_ || !summonOn_) return;
    const auto& stage = Work::slotStageInfo();
    const std::string event = stage->stageParam().eventID();
    // Elsewhere both objects stay as the scene has set them.
    if (!Work::lobby()->isEventMap() || !stage->IsDestroyBossMission() || event.empty()) return;
    summonButton_->SetActive(event == EVENT_WITH_BUTTON);
    summonOn_->SetActive(event != EVENT_WITH_BUTTON);
}

}  // namespace Kd521
