/*
 * Keeps a slide toggle in step with a switch object, the model, that lets spins cost a gem and
 * count more for the mission. Taps go from the toggle to the model, and FrameUpdate() carries the
 * model's state back to the toggle, the price and the light, so a change made elsewhere shows as
 * well. The button works on a model of its own until Init() binds another. The guide variant
 * reuses all this but takes a single tap, and the two icons just read the toggle and the kind of
 * mission.
 */
#include "mission/UIScaleMissionProgressWithGemEverySpinToggleButton.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIScaleMissionProgressWithGemEverySpinToggleButton)
REGISTER_COMPONENT(UIScaleMissionProgressWithGemEverySpinToggleGuideButton)
REGISTER_COMPONENT(UIScaleMissionProgressWithGemEverySpinToggleButtonFireIcon)
REGISTER_COMPONENT(UIScaleMissionProgressWithGemEverySpinToggleButtonItemSymbolIcon)

namespace {

std::string GameText(const char* id) {
    return MsgManager::GetText(id);
}

}  // namespace

void UIScaleMissionProgressWithGemEverySpinToggleButton::OnStart() {
    if (!toggleBtn_) return;
    // Both handlers ask for model() when the tap comes, so a model bound by a later Init() is used
    // without wiring them again.
    toggleBtn_->SetTurnOffEvent({this, [](auto& self) { self.model().TurnOff(); }});
    toggleBtn_->SetTurnOnEvent({this, [](auto& self) { self.model().TurnOn(); }});
    if (!ControlManager::instance()) return;
    ControlManager::instance()->AddButton(toggleBtn_->GetButtonBox());
    ControlManager::instance()->AddBoxCollider(toggleBtn_->GetCollider());
}

void UIScaleMissionProgressWithGemEverySpinToggleButton::Init(
    ScaleMissionProgressWithGemEverySpinSwitch& model) {
    model_ = &model;
    object().SetActive(model.CanUse());
    if (!toggleBtn_) return;
    toggleBtn_->InitOnOffState(model.IsOff());
    // This lock lasts for the whole tutorial stage, because UnDisableClick() does nothing there.
    if (Work::slotStageInfo()->IsEventTutorialStage()) SetDisableClick(true);
}

void UIScaleMissionProgressWithGemEverySpinToggleButton::UnDisableClick() {
    if (!Work::slotStageInfo()->IsEventTutorialStage()) SetDisableClick(false);
}

void UIScaleMissionProgressWithGemEverySpinToggleButton::SetDisableClick(bool isDisabled) {
    disableClick_ = isDisabled;
    // The flag is one condition among several, so the toggle gets the result of CanClick() and may
    // stay locked even when false was passed.
    if (toggleBtn_) toggleBtn_->EnableClick(CanClick());
}

bool UIScaleMissionProgressWithGemEverySpinToggleButton::CanClick() const {
    if (disableClick_ || model().IsFreeSpinState() || !model().CanTurnOn()) return false;
    // The tutorial stage does not ask ControlManager for its lock, and without a manager nothing
    // is locked. toggleBtn_ must exist here; the callers check it first.
    return Work::slotStageInfo()->IsEventTutorialStage() || !ControlManager::instance() ||
           !ControlManager::instance()->IsDisabled(toggleBtn_->GetButtonBox());
}

void UIScaleMissionProgressWithGemEverySpinToggleButton::FrameUpdate() {
    if (!toggleBtn_ || !Work::instance()) return;
    ShowPrice();
    // Toggle() flips the state, so it may run only while the two disagree.
    if (model().IsOn() != toggleBtn_->IsOn()) toggleBtn_->Toggle();
    toggleBtn_->EnableClick(CanClick());
    SafeSetActive(lightEffForOn_, toggleBtn_->IsOn() && !toggleBtn_->IsSlidingNow());
}

void UIScaleMissionProgressWithGemEverySpinToggleButton::ShowPrice() {
    const bool isFree = Work::slotStageInfo()->IsEventTutorialStage();
    SafeSetActive(gemPerSpinLabelLoc_, model().IsOn());
    // Free spins strike the price out, except on the tutorial stage, where the label already says
    // that it costs nothing.
    SafeSetActive(deleteLineOnGemPerSpinLabel_, model().IsOn() && model().IsFreeSpinState() && !isFree);
    if (!gemPerSpinLabel_ || !model().IsOn()) return;
    gemPerSpinLabel_->SetText(isFree ? GameText("MSG_ID_GAME_SLOT_FREE")
                                     : "1 / " + GameText("MSG_ID_GAME_BTN_SPIN"));
}

// ---- In a window

void UIScaleMissionProgressWithGemEverySpinToggleGuideButton::OnStart() {
    // The base OnStart() is not called, so taps go to OnClick() alone and nothing is registered
    // with ControlManager. Init() gets the model that is already bound, to set the visibility and
    // the toggle's first state from it.
    if (!toggleBtn()) return;
    Init(model());
    for (const auto& part : withoutSwitch_) part->SetActive(!model().CanUse());
    toggleBtn()->SetTurnOnEvent({this, &UIScaleMissionProgressWithGemEverySpinToggleGuideButton::OnClick});
    toggleBtn()->SetTurnOffEvent({this, &UIScaleMissionProgressWithGemEverySpinToggleGuideButton::OnClick});
}

void UIScaleMissionProgressWithGemEverySpinToggleGuideButton::OnClick() {
    // The exchange sets the flag and returns its old value: false on the first tap, which goes on,
    // and true on later ones, which end here.
    if (std::exchange(firstClicked_, true)) return;
    model().IsOn() ? model().TurnOff() : model().TurnOn();
    SetDisableClick(true);
}

void UIScaleMissionProgressWithGemEverySpinToggleGuideButton::FrameUpdate() {
    UIScaleMissionProgressWithGemEverySpinToggleButton::FrameUpdate();
    if (!progressScaleLabel_ || !Work::instance()) return;
    const bool isItem = Work::slotStageInfo()->IsItemSymbolCollectMission();
    progressScaleLabel_->SetText(fmt::format(
        "{}X {}", ScaleMissionProgressWithGemEverySpinSwitch::GetAppliedScaleIfOn(),
        GameText(isItem ? "MSG_ID_GAME_COMMON_BTN_ACCEPT" : "MSG_ID_GAME_EVENT_LEARDERBOARD_PROGRESS")));
}

// ---- The icons

void UIScaleMissionProgressWithGemEverySpinToggleButtonFireIcon::FrameUpdate() {
    if (!Work::instance() || !toggleBtn_) return;
    // A slider at 0.25 gives 0.75; one that overshoots to 1.1 is clamped to 1 and gives 0.
    if (materialPropEditor_)
        materialPropEditor_->value = 1 - std::clamp(toggleBtn_->GetSliderValue(), 0.F, 1.F);
    for (const auto& part : object().children())
        part->SetActive(!Work::slotStageInfo()->IsItemSymbolCollectMission());
}

void UIScaleMissionProgressWithGemEverySpinToggleButtonItemSymbolIcon::FrameUpdate() {
    if (!Work::instance()) return;
    const bool isItem = Work::slotStageInfo()->IsItemSymbolCollectMission();
    for (const auto& part : object().children()) part->SetActive(isItem);
    // The effect needs both, an item symbol mission and a toggle that is on.
    if (toggleBtn_) SafeSetActive(effForOn_, isItem && toggleBtn_->IsOn());
}

}  // namespace Kd521
