/*
 * Asks whether to spend gems and keeps up with the balance while it is open. CreateUI stores
 * balance and price before it draws, because CanSummon compares the two; UpdateStay then reads the
 * balance and draws again. The OK button runs the action and closes, or with too few gems opens
 * the gem store and leaves this window standing, so it can switch over when gems arrive.
 */
#include "store/UIGemUseConfirmWindow.h"

#include "core/CommonMessageID.h"
#include "core/MsgSetterForUILabel.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "store/ShopManager.h"
#include "store/UIChipStoreWindow.h"
#include "store/UIGemUseFailureWindow.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/widget/lists/UIViewHandler.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGemUseConfirmWindow)

Task<void> UIGemUseConfirmWindow::CreateUI(std::int64_t requireGem, Callback<> onAllowUseGem,
                                           std::string messageID, SE_TYPE seType) {
    if (!BoardManager::IsClose(WINDOW_NAME)) co_return;
    const auto window = co_await OpenAsync<UIGemUseConfirmWindow>(WINDOW_NAME, {.nestingPanelNo = 0});
    if (!window) co_return;
    // Read after the wait for the window, so a change of balance during that time is included.
    window->beforeGem_ = Work::gem()->displayNum();
    window->requireGem_ = requireGem;
    window->UpdateLabel();
    window->UpdateView();
    window->explainMsgSetter_->SetMessageToUILabel(messageID.empty() ? COMMON_MESSAGE_ID : messageID,
                                                   MsgType::ID::MSG_TYPE_GAME);
    window->okButton_->SetDeleTriggerEvent(Callback<>(
        window.get(), [onAllowUseGem](UIGemUseConfirmWindow& self) { self.OnClickOKButton(onAllowUseGem); }));
    window->SetSEType(seType);
}

void UIGemUseConfirmWindow::UpdateStay() {
    beforeGem_ = Work::gem()->displayNum();
    UpdateLabel();
    UpdateView();
}

void UIGemUseConfirmWindow::UpdateLabel() {
    const auto write = [](const Ref<Label>& label, std::int64_t gems) {
        // A label may be missing. With 500 gems and a price of 300 the three are given 500, 200
        // and 500.
        if (label) label->SetText(MsgManager::ToCommaSeparatedStrForAllNum(gems));
    };
    write(beforeGemLabel_, beforeGem_);
    write(afterGemLabel_, beforeGem_ - requireGem_);
    write(disableGemLabel_, beforeGem_);
}

void UIGemUseConfirmWindow::UpdateView() {
    // Exactly the price is enough: at a price of 300, 299 gems select disableView_ and the store's
    // title on the button, while 300 select enableView_ and OK.
    if (viewHandler_) viewHandler_->EnableView(CanSummon() ? enableView_ : disableView_);
    if (okButton_) {
        okButton_->Text(MsgManager::GetText(CanSummon() ? std::string(CommonMessageID::ButtonOK)
                                                        : StoreMessageID::GemNormalStoreTitle));
    }
}

void UIGemUseConfirmWindow::OnClickOKButton(const Callback<>& onAllowUseGem) {
    if (!CanSummon()) return UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, true);
    onAllowUseGem();
    Close();
}

void UIGemUseConfirmWindow::OnClickFailureButton() {
    // Close is handed over as the callback, so this window waits until the failure message is
    // closed.
    UIGemUseFailureWindow::CreateUI({this, &UIGemUseConfirmWindow::Close});
}

}  // namespace Kd521
