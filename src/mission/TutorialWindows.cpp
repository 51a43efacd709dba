// The windows that explain something new, as the tables name them.
#include "net/GameHooks.h"
#include "puzzle/UITrapInfoWindow.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

ANSWER_HOOKS(TutorialWindows) {
    gameHooks.openTutorialWindow = [](const std::string& tutorial, const std::string& window,
                                      const Callback<>& onClose) {
        if (tutorial == "TUTO_TRAP")
            UITrapInfoWindow::CreateUI(onClose);
        else
            UICommonWindow::CreateUI(window, {.parentDirectory = "Message/Tutorial/"}, onClose);
    };
}

}  // namespace Kd521
