// Tells the player that the time of an event is up.
#pragma once

#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {

class UIRankingTimeupWindow {
public:
    static constexpr bool isNeedOpen = true;

    static bool CreateUI(Callback<> onClose) {
        UISimpleMessageWindow::CreateUIFromMsgID({.text = "MSG_ID_GAME_RANKING_TIMEUP_TXT",
                                                  .btnText = "MSG_ID_GAME_COMMON_BTN_OK",
                                                  .onClose = std::move(onClose)});
        return true;
    }
};

}  // namespace Kd521
