#include "slot/reels/hud/UISpin.h"

#include "battle/UISummon.h"
#include "core/KeyInput.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/ui/Screen.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UISpin)

void UISpin::OnStart() {
    UISpinBase::OnStart();
    // Keys outlive the scene, so the callback is bound to this control.
    KeyInput::ContentInput("Space", KeyInput::EVENT_TYPE::RELEASE,
                           Callback<>(this, &UISpin::OnKey).BoundTo(*this), false);
    SetTriggerSound();
}

void UISpin::SetSpinButtonState(SlotButtonState::ID state) {
    UISpinBase::SetSpinButtonState(state);
    SetTriggerSound();
}

void UISpin::SetTriggerSound() {
    button()->SetTriggerSoundList({GetButtonState() == SlotButtonState::ID::PRESSED ? SE_STOP : SE_SPIN});
}

// What a spin has won, or an interrupted play has left over, comes before the next spin. The button alone
// does not tell: windows that close meanwhile free it.
bool UISpin::CanTap() {
    const auto state = Work::slot()->GetMachineState();
    if (state == SlotMachineState::ID::FREE_SPIN || state == SlotMachineState::ID::BONUSGAME) return false;
    if (button()->IsProhibited() || BoardManager::IsOpen(UISummonConfirmWindow::WINDOW_NAME)) return false;
    return !(Work::slotStageInfo()->IsInComeBossReel() && Work::slot()->IsSummonBossMode());
}

// Like a finger, the key does not reach what a window or the curtain covers.
void UISpin::OnKey() {
    if (Screen::current().input().FindReach(button()->object()).point) SpinStart();
}

void UISpin::SpinStart() {
    if (!CanTap()) return;
    if (GetButtonState() == SlotButtonState::ID::NORMAL) {
        Work::slot()->Spin();
        SetSpinButtonState(SlotButtonState::ID::PRESSED);
    } else if (GetButtonState() == SlotButtonState::ID::PRESSED) {
        Work::slot()->Stop();
        SetSpinButtonState(SlotButtonState::ID::DONT_PUSH);
    }
}

}  // namespace Kd521
