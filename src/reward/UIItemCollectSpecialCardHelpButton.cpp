/*
 * Answers a click on its button by asking for the help window, and keeps no state.
 */
#include "reward/UIItemCollectSpecialCardHelpButton.h"

#include "engine/FieldReader.h"
#include "reward/UISlotSpecialCardHelpWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIItemCollectSpecialCardHelpButton)

void UIItemCollectSpecialCardHelpButton::OnClickButton() {
    UISlotSpecialCardHelpWindow::CreateUI();
}

}  // namespace Kd521
