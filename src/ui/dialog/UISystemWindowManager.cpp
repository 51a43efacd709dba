/*
 * Keeps one message window, built from a prefab, and switches it on and off instead of creating it
 * anew. Open fills in the texts and activates it, and its button or a call to CloseWindow
 * deactivates it. The cover goes the other way: it is hidden while the window is up and shown
 * again afterwards.
 */
#include "ui/dialog/UISystemWindowManager.h"

#include "app/ServiceEndConstant.h"
#include "data/MsgManager.h"
#include "engine/Templates.h"
#include "engine/ui/Canvas.h"
#include "net/UIErrorWindow.h"

namespace Kd384 {

void UISystemWindowManager::OnInitialize() {
    systemWindow_ = Templates::current().Create("Prefab/ui/window/SystemWindow.prefab");
    SafeFindPath<CanvasButton>(systemWindow_, "Button")->onClick().Add(&UISystemWindowManager::CloseWindow);
    systemWindow_->SetActive(false);
}

void UISystemWindowManager::Open(const std::string& title, const std::string& text,
                                 const std::string& button) {
    const std::pair<const char*, const std::string&> texts[] = {
        {"Title", title}, {"Text", text}, {"Button/Text", button}};
    for (const auto& [place, words] : texts) SafeFindPath<CanvasText>(systemWindow_, place)->SetText(words);
    // Tested before the window is activated, so a second Open while it is showing only replaces
    // the texts and does not hide the cover again.
    if (!systemWindow_->activeSelf()) cover_.Hide();
    systemWindow_->SetActive(true);
}

void UISystemWindowManager::CloseWindow() {
    if (!instance()) return;
    instance()->cover_.Show();
    instance()->systemWindow_->SetActive(false);
}

void UIEndSupportWindow::CreateUI() {
    UIErrorWindow::CreateUI(
        {.canButtonClose = false,
         .title = MsgManager::SafeGetText("MSG_ID_GAME_SERVICE_END_TITLE", ServiceEndConstant::Title),
         .text = MsgManager::SafeGetText("MSG_ID_GAME_SERVICE_END", ServiceEndConstant::Text)});
}

}  // namespace Kd384
