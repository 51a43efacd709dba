/*
 * Ties a button to a page: showing or hiding the page sets a flag, and the frame update draws the
 * button from it.
 */
#include "ui/widget/lists/UITab.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UITab)

const Ref<Button_Box>& UITab::button() {
    if (!button_) button_ = GetComponentInChildren<Button_Box>(true);
    return button_;
}

void UITab::EnableTabButton() {
    button()->SetStateToNormal();
    button()->object().SetActive(true);
}

void UITab::DisableTabButton(bool displayButton) {
    button()->SetStateToProhibit(true, ButtonProhibitSource::ID::COMPONENT);
    button()->object().SetActive(displayButton);
}

void UITab::EnableView() {
    // A tab without a page leaves before the flag is set, so its button is drawn unpressed.
    if (!view_) return;
    view_->EnableView();
    isEnableView_ = true;
}

void UITab::DisableView() {
    if (!view_) return;
    view_->DisableView();
    isEnableView_ = false;
}

void UITab::FrameUpdate() {
    // A prohibited button is left out, or its look would be overwritten in every frame.
    if (!button() || button()->IsProhibited()) return;
    const auto& names = button()->textureName();
    if (buttonSprite()) buttonSprite()->SetSprite(isEnableView_ ? names.push : names.usually);
    if (icon_) icon_->SetColor(isEnableView_ ? WHITE : DISABLE_COLOR);
}

}  // namespace Kd521
