/*
 * Opens the trap explanation as a board under the window's own name and registers both components
 * of its header.
 */
#include "puzzle/UITrapInfoWindow.h"

#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UITrapInfoWindow)
REGISTER_COMPONENT(UITrapInfoWindowButton)

Task<void> UITrapInfoWindow::CreateUI(Callback<> onClose) {
    co_await OpenAsync<UITrapInfoWindow>(WINDOW_NAME, {.nestingPanelNo = 0}, onClose);
}

}  // namespace Kd521
