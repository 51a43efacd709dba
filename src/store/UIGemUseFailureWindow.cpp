/*
 * Shows a simple message that spending gems failed, with or without a reason below it.
 */
#include "store/UIGemUseFailureWindow.h"

#include "data/MsgManager.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {

void UIGemUseFailureWindow::CreateUI(Callback<> onClose, SE_TYPE seType) {
    UISimpleMessageWindow::CreateUIFromMsgID(
        {.text = "MSG_ID_GAME_GEM_USE_FAILED", .onClose = std::move(onClose), .seType = seType});
}

void UIGemUseFailureWindow::CreateUI(const std::string& issue, Callback<> onClose, SE_TYPE seType) {
    // The issue is finished text and not a message ID, so the whole message is put together here,
    // with a blank line before the coloured reason.
    const std::string text = MsgManager::GetText("MSG_ID_GAME_GEM_USE_FAILED");
    UISimpleMessageWindow::CreateUI({.text = text + "\n\n" + MsgManager::AddWarningColor(issue),
                                     .onClose = std::move(onClose),
                                     .seType = seType});
}

}  // namespace Kd521
