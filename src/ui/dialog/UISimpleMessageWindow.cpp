#include "ui/dialog/UISimpleMessageWindow.h"

#include "core/WidgetExtension.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd384 {

REGISTER_COMPONENT(UISimpleMessageWindow)

Task<void> UISimpleMessageWindow::CreateUI(Content content) {
    const auto window = co_await OpenAsync<UISimpleMessageWindow>(WINDOW_NAME, {.nestingPanelNo = 0});
    // Only one message is shown at a time. Another one counts as closed, so that its caller goes on.
    if (!window) {
        if (content.eventCallType != EventCallType::ID::NULL_) content.onClose();
        co_return;
    }
    window->Fill(content.text, content.btnText, content.charactor, content.seType);
    window->button_->AddDeleTriggerEvent({window, &UISimpleMessageWindow::Close});
    if (content.useFullScreenBtn) window->UseFullScreenBtn();

    if (content.eventCallType == EventCallType::ID::ON_CLOSE)
        window->onClose.AddOnce(std::move(content.onClose));
    if (content.eventCallType == EventCallType::ID::ON_DESTROY)
        window->onDestroy.AddOnce(std::move(content.onClose));
}

void UISimpleMessageWindow::CreateUIFromMsgID(Content ids, MsgType::ID msgType) {
    ids.text = MsgManager::GetText(ids.text, msgType);
    ids.btnText = MsgManager::GetText(ids.btnText, msgType);
    CreateUI(std::move(ids));
}

// The green button comes to stand in front of the large one.
void UISimpleMessageWindow::UseFullScreenBtn() {
    fullscreenButton_->object().SetActive(true);
    const auto depthOf = [](const Ref<Button>& button) { return button->GetComponent<Widget>()->depth(); };
    AdjustWidgetDepth(&button_->object(), depthOf(fullscreenButton_) - depthOf(button_) + 1);
}

}  // namespace Kd384
