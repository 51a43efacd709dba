#include "slot/reels/hud/ButtonSlot.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(ButtonSlot)

// Other buttons wait for the end of the animation; a spin control has to answer at once.
void ButtonSlot::PlayReleaseAnim() {
    if (IsOutOfReach() || IsProhibited() || !hasClicksLeft()) return;
    PlayAnimation("release");
    FlipSubSprite();
    if (state() != BUTTON_STATE::PUSH) SetStateToRelease();
}

void ButtonSlot::SetStateToRelease() {
    Button::SetStateToRelease();
    ShowSpinState();
}

// A window that closes frees the button again, which must keep the look of its spin state.
void ButtonSlot::SetStateToNormal() {
    Button_Box::SetStateToNormal();
    ShowSpinState();
}

void ButtonSlot::ShowSpinState() {
    const bool isPressed = spinBtuttonState_ == SlotButtonState::ID::PRESSED;
    if (!isPressed && spinBtuttonState_ != SlotButtonState::ID::NORMAL) return;
    const std::string& sprite = isPressed ? textureName().push : textureName().usually;
    if (uiSprite() && !sprite.empty()) uiSprite()->SetSprite(sprite);
}

}  // namespace Kd521
