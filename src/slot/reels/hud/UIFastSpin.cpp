/*
 * Switches the reels between fast and normal play. A press tells the controller first and then
 * flips the button, so NORMAL leads to FastStart and PRESSED to FastEnd.
 */
#include "slot/reels/hud/UIFastSpin.h"

#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFastSpin)

void UIFastSpin::OnStart() {
    UISpinBase::OnStart();
    button()->SetTriggerSoundList({SEName::BetUp01});
}

void UIFastSpin::FastSpin() {
    const auto& controller = Work::slot()->slotHandler();
    // Without a controller the button keeps its state, so it does not show a speed that nothing
    // has set.
    if (!controller) return;
    if (GetButtonState() == SlotButtonState::ID::NORMAL) {
        controller->FastStart();
        SetSpinButtonState(SlotButtonState::ID::PRESSED);
    } else if (GetButtonState() == SlotButtonState::ID::PRESSED) {
        controller->FastEnd();
        SetSpinButtonState(SlotButtonState::ID::NORMAL);
    }
}

}  // namespace Kd521
