/*
 * Sells another spin for gems. Init fills the button from the offer; a click leads to the gem
 * store or to a confirmation, and only the confirmation sends the request. The answer first
 * updates the user's data, then registers the win for the roulette window, and last goes to the
 * callback that Init was given. The button stays disabled after a request until Init is called
 * again.
 */
#include "reward/UIBonusRouletteRespinButton.h"

#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkVipPoint.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "reward/UIBonusRouletteWindow.h"
#include "store/UIChipStoreWindow.h"
#include "store/UIGemConfirmWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBonusRouletteRespinButton)

void UIBonusRouletteRespinButton::Init(BonusRouletteRespinParam respinParam, Callback<> beforeRequest,
                                       Callback<BonusRouletteResponse> afterRequest) {
    // An empty offer is replaced by a default one, so the price and the multiplier can be read
    // without a check.
    respinParam_ = respinParam ? std::move(respinParam) : BonusRouletteRespinParam();
    beforeRequest_ = std::move(beforeRequest);
    afterRequest_ = std::move(afterRequest);
    requiredGemLabel_->SetText(std::to_string(respinParam_.requiredGemForRespin()));
    descriptionLabel_->SetNumParams({respinParam_.respinMultiplier()});
    button_->object().SetActive(true);
    button_->Enable();
    button_->SetDeleTriggerEvent({this, &UIBonusRouletteRespinButton::OnClick});
    EnableWithSetTrigger(button_->GetComponent<Animator>(), "shine");
}

// With too few gems nothing is confirmed or sent. Otherwise the confirmation gets the balance
// before and after: 50 gems and a price of 20 give 50 and 30.
void UIBonusRouletteRespinButton::OnClick() {
    const std::int64_t price = respinParam_.requiredGemForRespin();
    if (!Work::gem()->CanPay(price)) return UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, true);
    const std::int64_t before = Work::gem()->TotalSubtractedBuffer();
    UIGemConfirmWindow::CreateUI(before, before - price, {this, &UIBonusRouletteRespinButton::Request});
}

void UIBonusRouletteRespinButton::Request() {
    // Disabled before anything else, so a second click cannot pay twice.
    button_->Disable(true);
    beforeRequest_();
    UIWaitForOrderWindow::CreateUI();
    GameConnectionManager::RespinBonusRouletteWithGem(
        respinParam_, [self = Ref(this)](const GameResponseParam& answer) { self->ReceiveAnswer(answer); });
}

// After an error the player has been told, keeps the gems and can close the window.
void UIBonusRouletteRespinButton::ReceiveAnswer(const GameResponseParam& answer) {
    // Closed before the checks, so an error does not leave the overlay standing.
    UIWaitForOrderWindow::CloseUI();
    if (!answer || answer.isError()) return;
    const auto response = answer.result<BonusRouletteResponse>();
    // Taken over even when the button is gone by now, because the server has already booked the
    // spin.
    if (response) GlobalValueManager::SetUserData(response.user());
    if (!alive()) return;
    if (response && response.HasResult()) {
        // The total depends on the VIP rank, which is read after the user data has been renewed.
        const auto rank = VIPDataManager::GetRankParam(Work::vipPoint()->TotalSubtractedBuffer());
        Work::chip()->RegistActingBuffer(UIBonusRouletteWindow::WINDOW_NAME,
                                         response.rouletteResult().GetTotalReward(rank));
    }
    // Also runs when the response is empty, so the receiver has to check it; after an error it
    // does not run.
    afterRequest_(response);
}

}  // namespace Kd521
