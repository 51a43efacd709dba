/*
 * Gives dialogs their way of leaving the screen, their speaker and their fallback texts.
 */
#include "ui/dialog/UIDialogBase.h"

#include "data/MsgManager.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/BoardManager.h"

namespace Kd384 {

void UIDialogBase::UpdateClose() {
    BoardManager::ReplaceMask(&object());
    const auto animator = GetAnimator(&object());
    // With an `out` parameter the object is not destroyed here, as that would cut the animation
    // off before it is seen.
    if (HasOutParameter(animator))
        EnableWithSetBool(animator, "out", true);
    else
        object().Destroy();
    UIBoardBase::UpdateClose();
}

void UIDialogBase::CreateCharacterIfNeeded(const ObjectRef& locator, const ObjectRef& charactor) {
    if (charactor) ShowCopy(*charactor, locator);
}

// The message is looked up only for an empty text.
std::string UIDialogBase::TextOr(const std::string& text, std::string_view msgID) {
    return text.empty() ? MsgManager::GetText(msgID) : text;
}

}  // namespace Kd384
