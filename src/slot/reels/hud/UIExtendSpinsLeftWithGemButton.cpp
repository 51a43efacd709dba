/*
 * Sells more spins for gems in a mission, in one of two variants: for players who have run out or
 * for those who still have some. FrameUpdate keeps labels and availability current, while a click
 * checks both again, asks for confirmation and ends in Extend, which sends the request.
 */
#include "slot/reels/hud/UIExtendSpinsLeftWithGemButton.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIExtendSpinsLeftWithGemButton)

SpinsLeftExtensionParam UIExtendSpinsLeftWithGemButton::extensionSetting() const {
    return SpinsLeftExtensionDataManager::GetSpinsLeftExtensionParam(
        Work::slotStageInfo()->curSpinsLeftExtensionCount());
}

std::int64_t UIExtendSpinsLeftWithGemButton::requireGem() const {
    const auto setting = extensionSetting();
    return forNoSpinsLeft_ ? setting.requireGemWhenNoSpinsLeft() : setting.requireGemWhenEnoughSpinsLeft();
}

// A table without a row for the next purchase sells nothing, and a completed mission, which ends with the
// free spins, needs no more.
bool UIExtendSpinsLeftWithGemButton::IsButtonAvailable() const {
    // The comparison with forNoSpinsLeft_ picks the variant: when the flag is true the button
    // needs a player without spins, when it is false one with spins left, so the two variants are
    // not available together.
    return !IsLocked(extendSpinsLeftButton_) && obtainedSpinsLeft() > 0 &&
           Work::slotStageInfo()->hasSpinsLeft() != forNoSpinsLeft_ &&
           !Work::slotStageInfo()->IsCompletedMission() && !WorkStageEvent::IsAfterEvent();
}

void UIExtendSpinsLeftWithGemButton::UpdateLabel() {
    Show(extendedSpinsLeftCountLabel_, obtainedSpinsLeft(), requireGemCountLabel_, requireGem());
}

void UIExtendSpinsLeftWithGemButton::FrameUpdate() {
    UpdateLabel();
    SetAvailable(extendSpinsLeftButton_, IsButtonAvailable());
}

void UIExtendSpinsLeftWithGemButton::OnClick() {
    const std::int64_t gems = requireGem();
    if (!CanPay(gems) || !IsButtonAvailable()) return;
    // Gems and spins are fixed at the click, so Extend requests what was offered then, not what a
    // later row says.
    Confirm(gems, {this, [gems, spins = obtainedSpinsLeft()](auto& self) { self.Extend(gems, spins); }});
}

void UIExtendSpinsLeftWithGemButton::Extend(std::int64_t gems, std::int32_t spins) {
    if (const auto& controller = Work::slot()->slotHandler())
        controller->RequestExtendSpinsLeftWithGem(gems, spins, {});
    // Comes last, since the object should do nothing more once it is destroyed.
    if (isOneTime_) object().Destroy();
}

}  // namespace Kd521
