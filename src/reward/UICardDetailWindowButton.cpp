/*
 * Connects a card button to the details window: a press runs the pre-open action and then opens
 * the details, which get the close action as their final one.
 */
#include "reward/UICardDetailWindowButton.h"

#include "engine/FieldReader.h"
#include "reward/UICardDetailWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UICardDetailWindowButton)

void UICardDetailWindowButton::OnStart() {
    UICardButton::OnStart();
    SetOnClick({this, &UICardDetailWindowButton::Open});
}

void UICardDetailWindowButton::OnRemove() {
    onPreOpen_ = onClose_ = {};
}

void UICardDetailWindowButton::Open() {
    // This check must stay ahead of the pre-open action, since no window would follow to undo its
    // effect.
    if (!card() || card().IsNull()) return;
    onPreOpen_();
    UICardDetailWindow::CreateUI(card(), onClose_, true, false, UICardDetailWindow::NESTING_PANEL,
                                 enableFavoriteCardChangeButton_);
}

}  // namespace Kd521
