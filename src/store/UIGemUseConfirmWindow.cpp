#include "store/UIGemUseConfirmWindow.h"

#include "core/MsgSetterForUILabel.h"
#include "data/Work.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "store/UIChipStoreWindow.h"
#include "store/UIGemConfirmWindow.h"
#include "store/UIGemUseFailureWindow.h"
#include "ui/widget/UIViewHandler.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGemUseConfirmWindow)

void UIGemUseConfirmWindow::CreateUI(std::int64_t requireGem, Callback<> onAllowUseGem, const std::string& messageID,
                                     SE_TYPE seType) {
    const std::int64_t gems = Work::gem()->displayNum();
    if (gems < requireGem) return UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, true);
    const std::string text = MsgText::GetText(messageID.empty() ? COMMON_MESSAGE_ID : messageID, MsgType::ID::MSG_TYPE_GAME);
    UIGemConfirmWindow::CreateUI(text, gems, gems - requireGem, std::move(onAllowUseGem), {}, seType);
}

void UIGemUseConfirmWindow::UpdateStay() {
    beforeGem_ = Work::gem()->displayNum();
    UpdateLabel();
    UpdateView();
}

void UIGemUseConfirmWindow::UpdateLabel() {
    const auto write = [](const Ref<engine::Label>& label, std::int64_t gems) {
        if (label) label->SetText(MsgText::ToCommaSeparatedStrForAllNum(gems));
    };
    write(beforeGemLabel_, beforeGem_);
    write(afterGemLabel_, beforeGem_ - requireGem_);
    write(disableGemLabel_, beforeGem_);
}

void UIGemUseConfirmWindow::UpdateView() {
    if (viewHandler_) viewHandler_->EnableView(CanSummon() ? enableView_ : disableView_);
}

void UIGemUseConfirmWindow::OnClickOKButton(const Callback<>& onAllowUseGem) {
    if (!CanSummon()) return UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, true);
    onAllowUseGem();
    Close();
}

void UIGemUseConfirmWindow::OnClickFailureButton() {
    UIGemUseFailureWindow::CreateUI({this, &UIGemUseConfirmWindow::Close});
}

}  // namespace Kd521
