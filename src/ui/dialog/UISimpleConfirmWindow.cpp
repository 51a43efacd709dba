/*
 * Opens a question and wires its two buttons, each with a callback and the closing of the window.
 */
#include "ui/dialog/UISimpleConfirmWindow.h"

#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UISimpleConfirmWindow)

Task<void> UISimpleConfirmWindow::CreateUI(Content content) {
    const auto window = co_await OpenAsync<UISimpleConfirmWindow>(WINDOW_NAME, {.nestingPanelNo = 0});
    if (!window) co_return;
    window->Fill(content.text, content.btnText, content.charactor, content.seType);

    const Callback<> close(window, &UISimpleConfirmWindow::Close);
    // ON_DESTROY gives Close, then `onOK`; any other type gives `onOK`, then Close.
    const bool closesFirst = content.eventCallType == EventCallType::ID::ON_DESTROY;
    window->button_->AddDeleTriggerEvent(closesFirst ? close : content.onOK);
    window->button_->AddDeleTriggerEvent(closesFirst ? content.onOK : close);
    // Cancelling ignores the call type: `onCancel` is always added ahead of the closing.
    window->closeButton_->AddDeleTriggerEvent(content.onCancel);
    window->closeButton_->AddDeleTriggerEvent(close);
}

}  // namespace Kd521
