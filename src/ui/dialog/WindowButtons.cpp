/*
 * Gives three buttons their actions: opening a window by name, opening the store page, and
 * switching full screen.
 */
#include "ui/dialog/WindowButtons.h"

#include "app/link/ExternalLink.h"
#include "engine/FieldReader.h"
#include "engine/art/Display.h"
#include "engine/ui/Screen.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIOpenWindowButton)
REGISTER_COMPONENT(UIGooglePlayButton)
REGISTER_COMPONENT(UIWebGLFullScreenChangeButton)

void UIOpenWindowButton::OnClickButton() {
    if (!windowName_.empty()) UICommonWindow::CreateUI(windowName_, {.parentDirectory = parentDirectory_});
}

void UIGooglePlayButton::OnClickButton() {
    AppLink::OpenAndroidGooglePlayPage();
}

void UIWebGLFullScreenChangeButton::OnClickButton() {
    Display& display = Screen::current().display();
    // Only the display is switched here. The icon follows through the subscription in
    // InitObservable, so it also changes when full screen is left some other way.
    display.SetFullScreen(!display.isFullScreen());
}

void UIWebGLFullScreenChangeButton::InitObservable() {
    Watch(*this, [] {
        return Screen::current().display().isFullScreen();
    }).Subscribe([this](bool isFullScreen) { SetFullScreenButtonIcon(isFullScreen); });
}

}  // namespace Kd521
