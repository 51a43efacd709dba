/*
 * Opens, queries and closes waiting overlays through the board manager, by board name. OpenBoard
 * and Close also serve derived windows, which bring their own names, whereas IsOpen and
 * CloseAnimTime look only at the shared overlay. The hooks offer that shared overlay through
 * gameHooks.
 */
#include "ui/dialog/UIWaitForOrderWindow.h"

#include "engine/FieldReader.h"
#include "net/GameHooks.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/BoardManager.h"

namespace Kd384 {

REGISTER_COMPONENT(UIWaitForOrderWindow)

ANSWER_HOOKS(WaitForOrder) {
    gameHooks.openWaitForOrder = [] { UIWaitForOrderWindow::CreateUI(); };
    gameHooks.isWaitForOrderOpen = UIWaitForOrderWindow::IsOpen;
    gameHooks.closeWaitForOrder = UIWaitForOrderWindow::CloseUI;
}

ObjectRef UIWaitForOrderWindow::OpenBoard(const std::string& windowName, bool isOnlyMask, bool displayMask) {
    if (!BoardManager::CreateBoard(windowName, {.nestingPanelNo = 0, .isMaskDark = displayMask}))
        return nullptr;
    const ObjectRef board = BoardManager::GetMessageParam(windowName)->obj;
    if (isOnlyMask) board->FindBelow("Waiting")->SetActive(false);
    return board;
}

void UIWaitForOrderWindow::Close(const std::string& windowName, Callback<> onClose, Callback<> onDestroy) {
    if (!BoardManager::IsOpen(windowName)) return;
    const auto window = BoardManager::GetMessageParam(windowName)->obj->GetComponent<UIWaitForOrderWindow>();
    // Both callbacks are handed over before Close starts, so that it cannot finish without them.
    window->onClose.AddOnce(std::move(onClose));
    window->onDestroy.AddOnce(std::move(onDestroy));
    window->Close();
}

bool UIWaitForOrderWindow::IsOpen() {
    // A closing overlay can still be listed by the board manager, so isDestroy has to be asked as
    // well.
    return BoardManager::IsOpen(WINDOW_NAME) && !BoardManager::GetMessageParam(WINDOW_NAME)
                                                     ->obj->GetComponent<UIWaitForOrderWindow>()
                                                     ->isDestroy();
}

float UIWaitForOrderWindow::CloseAnimTime() {
    constexpr float WITHOUT_OVERLAY = 0.5F;
    constexpr float PAUSE = 0.3F;
    // Asks the board manager and not IsOpen above, so a closing overlay still counts. A motion of
    // 0.4 seconds gives 0.7, and no board gives 0.5.
    if (!BoardManager::IsOpen(WINDOW_NAME)) return WITHOUT_OVERLAY;
    const auto animator = GetAnimator(BoardManager::GetMessageParam(WINDOW_NAME)->obj);
    return AnimUtil::GetAnimationMotionLength(animator, "window_00_01_out") + PAUSE;
}

}  // namespace Kd384
