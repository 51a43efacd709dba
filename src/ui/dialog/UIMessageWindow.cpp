/*
 * Opens a message, loading its template first if needed, and sets up the buttons that its mode
 * asks for. With mode NONE neither branch applies, and only the close button is left.
 */
#include "ui/dialog/UIMessageWindow.h"

#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd384 {

REGISTER_COMPONENT(UIMessageWindow)

Task<void> UIMessageWindow::CreateUI(Content content) {
    constexpr std::int32_t PANELS = 3;
    const auto window = co_await OpenAsync<UIMessageWindow>(WINDOW_NAME, {.nestingPanelNo = PANELS});
    if (!window) co_return;
    window->labelTitle_->SetText(content.title);
    window->labelText_->SetText(content.text);
    window->btnClose_->AddDeleTriggerEvent({window, &UIMessageWindow::Close});

    const std::string first = TextOr(content.btn00Text, "MSG_ID_GAME_COMMON_BTN_OK");
    if (content.btnType == BTN_MODE::ONE) window->SetupBtn(window->btnCenter_, first, content.callback00);
    // With both texts empty, the left button reads as the common OK and the right one as the
    // common cancel.
    if (content.btnType == BTN_MODE::TWO) {
        window->SetupBtn(window->btnLeft_, first, content.callback00);
        window->SetupBtn(window->btnRight_, TextOr(content.btn01Text, "MSG_ID_GAME_COMMON_BTN_CENCEL"),
                         content.callback01);
    }
}

void UIMessageWindow::CreateUIFromMsgID(Content ids, MsgType::ID msgType) {
    // `ids` is this function's own copy, so the ids can be replaced by their texts in place.
    for (std::string* const text : {&ids.title, &ids.text, &ids.btn00Text, &ids.btn01Text}) {
        *text = MsgManager::GetText(*text, msgType);
    }
    CreateUI(std::move(ids));
}

void UIMessageWindow::SetupBtn(const Ref<Button>& button, const std::string& text,
                               const Callback<>& callback) {
    // Only the buttons in use are switched on here; the others stay as the template has them.
    button->object().SetActive(true);
    button->Text(text);
    // The callback is added before the closing, so it is first in line while the window is still
    // open.
    button->AddDeleTriggerEvent(callback);
    button->AddDeleTriggerEvent({this, &UIMessageWindow::Close});
}

}  // namespace Kd384
