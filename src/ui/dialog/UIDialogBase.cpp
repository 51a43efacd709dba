#include "ui/dialog/UIDialogBase.h"

#include "app/resource/ResourceManager.h"
#include "ui/dialog/UIWaitForOrderAsyncWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd384 {

ObjectRef UIDialogBase::OpenBoard(const std::string& name, std::int32_t nestingPanelNo, Callback<> again) {
    if (BoardManager::CreateBoard(name, {.nestingPanelNo = nestingPanelNo}))
        return BoardManager::GetMessageParam(name)->obj;

    const bool isLoaded = ResourceManager::IsExist(BoardManager::GetLoadPath(name, true));
    if (!isLoaded && BoardManager::IsClose(name)) {
        const Callback<> closeOverlay = UIWaitForOrderAsyncWindow::CreateUI();
        BoardManager::LoadStart(name, true, [closeOverlay, again](bool isThere) {
            closeOverlay();
            if (isThere) again();
        });
    }
    return nullptr;
}

void UIDialogBase::UpdateClose() {
    BoardManager::ReplaceMask(&object());
    const auto animator = GetAnimator(&object());
    if (animator && animator->HasParameter("out"))
        EnableWithSetBool(animator, "out", true);
    else
        object().Destroy();
    UIBoardBase::UpdateClose();
}

void UIDialogBase::AddCharactor(const ObjectRef& locator, const ObjectRef& charactor) {
    if (charactor) World::current().Copy(*charactor, locator.get(), World::Placing::UiChild)->SetActive(true);
}

}  // namespace Kd384
