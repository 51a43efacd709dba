// A message with a title and up to two buttons, each of which closes it.
//
//     UIMessageWindow::CreateUI({.btnType = UIMessageWindow::BTN_MODE::ONE,
//                                .title = row.title(),
//                                .text = row.text(),
//                                .callback00 = {this, &News::OnRead}});
#pragma once

#include "core/LangType.h"
#include "engine/ui/Label.h"
#include "ui/dialog/UIDialogBase.h"
#include "ui/window/Button.h"

namespace Kd384 {

class UIMessageWindow : public UIDialogBase {
public:
    static constexpr const char* WINDOW_NAME = "MessageWindow";

    MEMBER_ENUM(BTN_MODE, NONE, ONE, TWO)

    // The window always has a close button, too, which runs no callback.
    struct Content {
        BTN_MODE btnType = BTN_MODE::NONE;
        std::string title = {};
        std::string text = {};
        std::string btn00Text = {};  // without a text it is the common word: OK, or cancel for the second one
        Callback<> callback00 = {};
        std::string btn01Text = {};
        Callback<> callback01 = {};
    };
    static Task<void> CreateUI(Content content);
    // The same with ids of messages in place of the texts.
    static void CreateUIFromMsgID(Content ids, MsgType::ID msgType = MsgType::ID::MSG_TYPE_GAME);

private:
    void SetupBtn(const Ref<Button>& button, const std::string& text, const Callback<>& callback);

    Ref<Label> labelTitle_;
    Ref<Label> labelText_;
    Ref<Button> btnClose_;
    Ref<Button> btnCenter_;
    Ref<Button> btnLeft_;
    Ref<Button> btnRight_;

    TEMPLATE_FIELDS(UIMessageWindow, labelTitle_, labelText_, btnClose_, btnCenter_, btnLeft_, btnRight_)
};

}  // namespace Kd384
