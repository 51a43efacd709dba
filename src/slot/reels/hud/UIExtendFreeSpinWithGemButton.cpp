/*
 * Sells extra free spins for gems. The labels and the button are refreshed on every FrameUpdate
 * from the table row for the next purchase, and a click checks the same conditions again before it
 * asks for confirmation and sends the request to the controller.
 */
#include "slot/reels/hud/UIExtendFreeSpinWithGemButton.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIExtendFreeSpinWithGemButton)

FreeSpinExtensionParam UIExtendFreeSpinWithGemButton::extensionSetting() const {
    return FreeSpinExtensionDataManager::GetFreeSpinExtensionParam(
        Work::slotStageInfo()->curFreeSpinExtensionCount());
}

void UIExtendFreeSpinWithGemButton::OnStart() {
    SetUp(extendFreeSpinButton_);
    FrameUpdate();
}

void UIExtendFreeSpinWithGemButton::UpdateLabel() {
    Show(extendedFreeSpinCountLabel_, obtainedSpin(), requireGemCountLabel_, requireGem());
}

// A table without a row for the next purchase sells nothing, and nobody plays free spins after the event.
bool UIExtendFreeSpinWithGemButton::HasFreeSpins() const {
    const auto& controller = Work::slot()->slotHandler();
    // The controller is tested first, since the count is read through it.
    return controller && controller->leftFreeSpinCount() >= 1 && obtainedSpin() > 0 &&
           !WorkStageEvent::IsAfterEvent();
}

void UIExtendFreeSpinWithGemButton::FrameUpdate() {
    UpdateLabel();
    SetAvailable(extendFreeSpinButton_, HasFreeSpins() && !IsLocked(extendFreeSpinButton_) &&
                                            !Work::slotStageInfo()->IsInComeBossReel());
}

void UIExtendFreeSpinWithGemButton::OnClick() {
    const std::int64_t gems = requireGem();
    if (!HasFreeSpins() || !CanPay(gems)) return;
    // Price and spins are captured at the click, so the request carries those values even if the
    // row has changed when the callback runs. The controller is fetched again then, as it may be
    // gone.
    Confirm(gems, [gems, spins = obtainedSpin()] {
        const auto& controller = Work::slot()->slotHandler();
        if (controller) controller->RequestExtendFreeSpinWithGem(gems, spins, {});
    });
}

}  // namespace Kd521
