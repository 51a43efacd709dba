/*
 * Opens a separate overlay for each caller and closes it by the name the board manager gave it.
 */
#include "ui/dialog/UIWaitForOrderAsyncWindow.h"

#include "engine/FieldReader.h"
#include "ui/window/BoardManager.h"

namespace Kd384 {

REGISTER_COMPONENT(UIWaitForOrderAsyncWindow)

Callback<> UIWaitForOrderAsyncWindow::CreateUI() {
    const std::string name =
        BoardManager::CreateBoard_(WINDOW_NAME, {.isUnique = false, .nestingPanelNo = 0});
    if (name.empty()) return {};
    const auto window = BoardManager::GetMessageParam(name)->obj->GetComponent<UIWaitForOrderAsyncWindow>();
    window->registName = name;
    return {window, &UIWaitForOrderAsyncWindow::Close};
}

void UIWaitForOrderAsyncWindow::Close() {
    // A second call finds the routine already stored and starts no other, so the board is closed
    // once.
    if (!closer) closer = StartRoutine(CloseLater());
}

Routine UIWaitForOrderAsyncWindow::CloseLater() {
    co_await NextFrame();
    co_await NextFrame();
    BoardManager::CloseBoard(registName);
}

}  // namespace Kd384
