/*
 * Opens the question, fills it in and waits for a click. The click handlers only note the answer;
 * the window is closed here, after the answer has been read.
 */
#include "ui/dialog/UIConfirmWindow.h"

#include "engine/FieldReader.h"
#include "ui/dialog/UIDialogBase.h"

namespace Kd521 {

REGISTER_COMPONENT(UIConfirmWindow)

Task<bool> UIConfirmWindow::CreateUIAsync(std::string text, std::string btnText, ObjectRef character,
                                          SE_TYPE seType) {
    const auto window = UICommonWindow::CreateUI<UIConfirmWindow>(WINDOW_NAME);
    if (!window) co_return false;
    window->SetSEType(seType);
    window->windowTextLabel->SetText(text);
    window->buttonTextLabel->SetText(btnText);
    UIDialogBase::CreateCharacterIfNeeded(window->characterLocator, character);
    window->button->SetDeleTemproaryTriggerEvent({window, &UIConfirmWindow::OnClickOKButton});

    // Waits on `isSelected` rather than `isOK`, since a refusal leaves `isOK` false and could not
    // be told from no answer yet.
    co_await Until([window] { return !window || window->isSelected; });
    const bool isOK = window->isOK;
    window->Close();
    co_return isOK;
}

}  // namespace Kd521
