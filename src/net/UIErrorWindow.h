// The error dialog: a title, a text and up to two buttons, in front of every other window. One is open at a
// time.
#pragma once

#include "core/EnumUtil.h"
#include "net/SystemWindow.h"

namespace Kd521 {

class UIErrorWindow : public SystemWindow {
public:
    MEMBER_ENUM(BTN_MODE, NONE, ONE, TWO)

    // What a single button does before its action: DEFAULT closes the dialog, OK_SHUTDOWN ends the game.
    MEMBER_ENUM(BTN_ID, DEFAULT, WINDOW_CLOSE, OK, CANCEL, OK_SHUTDOWN)

    struct Content {
        bool canButtonClose = true;
        BTN_MODE mode = BTN_MODE::NONE;
        std::string title = {};
        std::string text = {};
        std::string firstText = {};
        Callback<> firstAction = {};
        std::string secondText = {};
        Callback<> secondAction = {};
        BTN_ID buttonID = BTN_ID::DEFAULT;
    };

    // None while another one is open.
    static Ref<UIErrorWindow> CreateUI(Content content);
    static Ref<UIErrorWindow> CreateUIOneButton(bool canButtonClose, std::string title, std::string text,
                                                std::string buttonText, Callback<> action,
                                                BTN_ID buttonID = BTN_ID::DEFAULT) {
        return CreateUI({canButtonClose,
                         BTN_MODE::ONE,
                         std::move(title),
                         std::move(text),
                         std::move(buttonText),
                         std::move(action),
                         {},
                         {},
                         buttonID});
    }

    // A window that is on its way out is no longer open; it makes room for the next one.
    static bool IsOpen() { return last_ && last_->isOpen_; }

    void Close();

private:
    void Fill(const Content& content);

    inline static Ref<UIErrorWindow> last_;

    Ref<Label> title_;
    Ref<Label> text_;
    Ref<ClickButton> leftButton_;
    Ref<ClickButton> rightButton_;
    Ref<ClickButton> singleButton_;

    HiddenCanvas canvas_;
    bool isOpen_ = true;
    bool isPressed_ = false;

    TEMPLATE_FIELDS(UIErrorWindow, title_, text_, leftButton_, rightButton_, singleButton_)
};

}  // namespace Kd521
