#pragma once
#include "core/EnumUtil.h"
#include "engine/Callback.h"
namespace Kd521 {
class UIErrorWindow {
public:
    MEMBER_ENUM(BTN_MODE, NONE, ONE, TWO)
    MEMBER_ENUM(BTN_ID, DEFAULT, WINDOW_CLOSE, OK, CANCEL, OK_SHUTDOWN)
    struct Content {
        bool canButtonClose = true;
        BTN_MODE mode = BTN_MODE::NONE;
        std::string title = {};
        std::string text = {};
        std::string firstText = {};
        engine::Callback<> firstAction = {};
        std::string secondText = {};
        engine::Callback<> secondAction = {};
        BTN_ID buttonID = BTN_ID::DEFAULT;
    };
    static bool IsOpen();
    static bool CreateUI(Content content);
};
}
