#include "puzzle/UITrapInfoWindow.h"

#include "engine/FieldReader.h"
#include "puzzle/PuzzleWindows.h"

namespace Kd521 {

REGISTER_COMPONENT(UITrapInfoWindow)
REGISTER_COMPONENT(UITrapInfoWindowButton)

void UITrapInfoWindow::CreateUI(const Callback<>& onClose) {
    const auto onOpen = [onClose](UITrapInfoWindow& window) { window.onClose.AddOnce(onClose); };
    PuzzleWindows::Open<UITrapInfoWindow>(WINDOW_NAME, 0, onOpen, onClose);
}

}  // namespace Kd521
