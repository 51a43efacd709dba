/*
 * Two buttons of the machine: one leaves for the lobby and is locked from the frame update once a
 * completed mission is ending, the other opens the help window and restores the volume when that
 * closes.
 */
#include "slot/reels/hud/UI_HomeButton.h"

#include "data/Work.h"
#include "data/slot/SlotUtil.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "mission/UIHowToPlayWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UI_HomeButton)
REGISTER_COMPONENT(UI_HelpButton)

void UI_HomeButton::FrameUpdate() {
    if (!slotMissionHandler_) return;
    const auto state = Work::slot()->GetMachineState();
    // Free spins count as ending in any state but NULL_.
    const bool isEnding = state == SlotMachineState::ID::MISSIOM_COMPLETE ||
                          (state != SlotMachineState::ID::NULL_ && Work::slot()->IsInFreeSpinReel());
    if (isEnding && slotMissionHandler_->GetMissionState(true) == SlotMissionState::ID::COMPLETED) {
        button()->Disable(true);
    }
}

void UI_HomeButton::OnClickButton() {
    Work::slot()->ToOtherSceneEndPocessing(SlotUtil::GetReturnLobbySceneID());
}

// The reels may still turn when the window closes, and are heard again.
void UI_HelpButton::OnClickButton() {
    UIHowToPlayWindow::CreateUIFromConfig([] {
        // The slot may be gone when the window closes, so it is looked up again then.
        if (Work::slot()) Work::slot()->SetVolume(1, 1);
    });
}

}  // namespace Kd521
