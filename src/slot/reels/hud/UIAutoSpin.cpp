/*
 * Toggles automatic play. A press flips the button between NORMAL and PRESSED and hands the new
 * choice to the slot, and each state change made here picks the trigger sound again, so it fits
 * what the next press will do.
 */
#include "slot/reels/hud/UIAutoSpin.h"

#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAutoSpin)

void UIAutoSpin::OnStart() {
    UISpinBase::OnStart();
    SetTriggerSound();
}

void UIAutoSpin::SetCallback() {
    if (button()) button()->SetDeleTriggerEvent({this, &UIAutoSpin::AutoSpinStart});
}

// The controller ends automatic play, too.
void UIAutoSpin::SetSpinButtonState(SlotButtonState::ID state) {
    UISpinBase::SetSpinButtonState(state);
    SetTriggerSound();
}

void UIAutoSpin::SetTriggerSound() {
    const bool isOn = GetButtonState() == SlotButtonState::ID::PRESSED;
    button()->SetTriggerSoundList({isOn ? SEName::BetDown01 : SEName::Click01});
}

void UIAutoSpin::AutoSpinStart() {
    using enum SlotButtonState::ID;
    // In DONT_PUSH the press is dropped, so neither the button nor the slot changes.
    if (GetButtonState() == DONT_PUSH) return;
    const bool toAuto = GetButtonState() == NORMAL;
    SetSpinButtonState(toAuto ? PRESSED : NORMAL);
    Work::slot()->AutoSpin(toAuto);
}

}  // namespace Kd521
