/*
 * Shows the gems before and after spending and reports the answer when the window closes. The
 * shorter overloads fill in standard texts and end in the full CreateUI, which stores both
 * callbacks in the window. OK only sets isOK_ and closes, and UpdateClose then picks the callback.
 */
#include "store/UIGemConfirmWindow.h"

#include "core/CommonMessageID.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGemConfirmWindow)

void UIGemConfirmWindow::CreateUI(std::int64_t beforeGem, std::int64_t afterGem, Callback<> onOK,
                                  Callback<> onCancel, SE_TYPE seType) {
    CreateUI(MsgManager::GetText(CommonMessageID::ConfirmUseGem), beforeGem, afterGem, std::move(onOK),
             std::move(onCancel), seType);
}

void UIGemConfirmWindow::CreateUI(std::string text, std::int64_t beforeGem, std::int64_t afterGem,
                                  std::string btnText, Callback<> onOK, Callback<> onCancel, SE_TYPE seType) {
    const auto window = UICommonWindow::CreateUI<UIGemConfirmWindow>(WINDOW_NAME);
    if (!window) return;
    window->SetSEType(seType);
    window->onOK_ = std::move(onOK);
    window->onCancel_ = std::move(onCancel);
    window->textLabel_->SetText(std::move(text));
    window->beforeGemLabel_->SetText(std::to_string(beforeGem));
    window->afterGemLabel_->SetText(std::to_string(afterGem));
    if (btnText.empty()) btnText = MsgManager::GetText(CommonMessageID::ButtonOK);
    // If the lookup gives no text either, the button keeps the one it has.
    if (const auto label = window->okButton_->GetComponentInChildren<Label>(true);
        label && !btnText.empty()) {
        label->SetText(btnText);
    }
    window->okButton_->SetDeleTriggerEvent({window, &UIGemConfirmWindow::OnClickOK});
}

void UIGemConfirmWindow::OnClickOK() {
    isOK_ = true;
    Close();
}

void UIGemConfirmWindow::UpdateClose() {
    UICommonWindow::UpdateClose();
    // Closing in another way than by OK counts as cancelling. The callback is taken out of its
    // field before it runs, so a repeated UpdateClose cannot run it twice.
    std::exchange(isOK_ ? onOK_ : onCancel_, {})();
    onOK_ = onCancel_ = {};
}

}  // namespace Kd521
