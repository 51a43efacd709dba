// A question that the player answers with its button, or by closing it.
//
//     UISimpleConfirmWindow::CreateUI({.text = "Clear everything?", .onOK = {this, &Settings::Clear}});
#pragma once

#include "net/EventCallType.h"
#include "ui/dialog/UISimpleDialog.h"

namespace Kd521 {

class UISimpleConfirmWindow : public UISimpleDialog {
public:
    static constexpr const char* WINDOW_NAME = "SimpleConfirmWindow";

    struct Content {
        std::string text;
        std::string btnText = {};  // OK without one
        Callback<> onOK = {};
        Callback<> onCancel = {};
        // ON_DESTROY lets the window close first, and `onOK` run after that has begun.
        EventCallType::ID eventCallType = EventCallType::ID::ON_CLOSE;
        ObjectRef charactor = {};
        SE_TYPE seType = SE_TYPE::DEFAULT;
    };
    static Task<void> CreateUI(Content content);

private:
    Ref<Button> closeButton_;

    TEMPLATE_FIELDS(UISimpleConfirmWindow, closeButton_)
};

}  // namespace Kd521
