// A message with one button.
//
//     UISimpleMessageWindow::CreateUI({.text = "You win!", .onClose = {this, &Game::GoOn}});
//     UISimpleMessageWindow::CreateUIFromMsgID({.text = "MSG_ID_GAME_NEED_MORE_CHIPS", .charactor = cat_});
#pragma once

#include "core/LangType.h"
#include "net/EventCallType.h"
#include "ui/dialog/UISimpleDialog.h"

namespace Kd384 {

class UISimpleMessageWindow : public UISimpleDialog {
public:
    static constexpr const char* WINDOW_NAME = "SimpleMessageWindow";

    struct Content {
        std::string text;
        std::string btnText = {};  // OK without one
        Callback<> onClose = {};
        EventCallType::ID eventCallType = EventCallType::ID::ON_CLOSE;  // when `onClose` runs
        ObjectRef charactor = {};  // a template or an object, of which a copy is shown
        SE_TYPE seType = SE_TYPE::DEFAULT;
        bool useFullScreenBtn = false;  // a tap anywhere closes it
    };
    static Task<void> CreateUI(Content content);
    // The same with ids of messages in place of the texts.
    static void CreateUIFromMsgID(Content ids, MsgType::ID msgType = MsgType::ID::MSG_TYPE_GAME);

private:
    void UseFullScreenBtn();

    Ref<Button> fullscreenButton_;

    TEMPLATE_FIELDS(UISimpleMessageWindow, fullscreenButton_)
};

}  // namespace Kd384
