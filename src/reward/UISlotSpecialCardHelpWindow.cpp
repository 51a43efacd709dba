/*
 * Opens the help window for special cards by its name and hands `onClose` on; all else is
 * `UICommonWindow`'s.
 */
#include "reward/UISlotSpecialCardHelpWindow.h"

#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlotSpecialCardHelpWindow)

Task<void> UISlotSpecialCardHelpWindow::CreateUI(Callback<> onClose) {
    co_await OpenAsync<UISlotSpecialCardHelpWindow>(WINDOW_NAME, {.nestingPanelNo = 0}, onClose);
}

}  // namespace Kd521
