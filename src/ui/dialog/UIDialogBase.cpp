#include "ui/dialog/UIDialogBase.h"

#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd384 {

void UIDialogBase::UpdateClose() {
    BoardManager::ReplaceMask(&object());
    const auto animator = GetAnimator(&object());
    if (HasOutParameter(animator))
        EnableWithSetBool(animator, "out", true);
    else
        object().Destroy();
    UIBoardBase::UpdateClose();
}

void UIDialogBase::CreateCharacterIfNeeded(const ObjectRef& locator, const ObjectRef& charactor) {
    if (charactor) ShowCopy(*charactor, locator);
}

}  // namespace Kd384
