/*
 * Shows a notice with one button and separate texts for SHOP and PIGGY. For another type it
 * returns without a window, and the callback does not run; otherwise the callback goes to the
 * button.
 */
#include "store/UIDisabledPurchase.h"

#include "ui/dialog/UIMessageWindow.h"

namespace Kd521 {

void UIDisabledPurchase::CreateUI(MSG_TYPE type, Callback<> callback) {
    const bool isShop = type == MSG_TYPE::SHOP;
    if (!isShop && type != MSG_TYPE::PIGGY) return;
    UIMessageWindow::CreateUIFromMsgID(
        {.btnType = UIMessageWindow::BTN_MODE::ONE,
         .title = isShop ? "MSG_ID_GAME_END_OF_SALE_NOTICE_TITLE" : "MSG_ID_SYS_END_OF_SALE_NOTICE_TITLE",
         .text = isShop ? "MSG_ID_GAME_END_OF_SALE_NOTICE_TEXT" : "MSG_ID_SYS_END_OF_SALE_NOTICE_TEXT",
         .btn00Text = "MSG_ID_GAME_COMMON_BTN_OK",
         .callback00 = std::move(callback)});
}

}  // namespace Kd521
