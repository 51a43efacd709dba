/*
 * Makes a collection card pressable according to its data: valid data turns on the button's sound
 * and the collider, and showing the back turns the collider off.
 */
#include "reward/UICardButton.h"

#include "engine/FieldReader.h"
#include "engine/motion/Animator.h"
#include "engine/ui/BoxCollider.h"
#include "ui/window/Button.h"

namespace Kd521 {

REGISTER_COMPONENT(UICardButton)

void UICardButton::OnCreate() {
    UICollectionCardImage::OnCreate();
    IsValidCardData()
        .Subscribe([this](bool isValid) {
            if (button_) button_->SetSoundAvailability(isValid);
            // Invalid data does not switch the collider off; SetBackImage does that.
            if (collider_ && isValid) collider_->SetEnabled(true);
        })
        .EndWith(object());
}

void UICardButton::SetOnClick(Callback<> onClick) {
    if (button_) button_->AddDeleTriggerEvent(std::move(onClick));
}

void UICardButton::SetBackImage() {
    UICollectionCardImage::SetBackImage();
    if (collider_) collider_->SetEnabled(false);
}

void UICardButton::OnHover(bool isHover) {
    // The end of a hover passes even without valid data, so HOVER cannot stay set.
    if (hoverAnime_ && (!isHover || HasValidCardData())) hoverAnime_->SetBool("HOVER", isHover);
}

}  // namespace Kd521
