// The stores for chips and gems.
#pragma once

#include "data/store/ShopType.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {

// Not open yet, since nothing is sold: a player who needs more is told so, and goes on without a purchase.
class UIChipStoreWindow {
public:
    static constexpr const char* WINDOW_NAME = "ChipStore";

    static void CreateUI(ShopSaleStatus status, engine::Callback<bool> onClose) {
        TellOfLack("MSG_ID_GAME_LACK_OF_CHIPS", std::move(onClose));
    }

private:
    friend class UIGemStoreWindow;
    static void TellOfLack(const char* message, engine::Callback<bool> onClose) {
        UISimpleMessageWindow::CreateUIFromMsgID({.text = message, .onClose = [onClose] { onClose(false); }});
    }
};

class UIGemStoreWindow {
public:
    static constexpr const char* WINDOW_NAME = "GemStore";

    static void CreateUI(ShopSaleStatus status, engine::Callback<bool> onClose, bool isLackOfGems) {
        UIChipStoreWindow::TellOfLack("MSG_ID_GAME_LACK_OF_GEMS", std::move(onClose));
    }
};

}  // namespace Kd521
