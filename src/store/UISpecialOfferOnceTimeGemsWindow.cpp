/*
 * Sells a single product, the first of the shop SP_ONCE_GEMS. Initialize keeps it in product_,
 * fills the labels from it and binds the buy button, and a click locks that button and passes the
 * product's id to the purchase process of the base class. A refused or failed purchase frees the
 * button again, while a completed or earlier one leads to OnEnd, which closes the window.
 */
#include "store/UISpecialOfferOnceTimeGemsWindow.h"

#include "app/sound/SoundManager.h"
#include "core/MsgSetterForUILabel.h"
#include "core/SoundNames.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WorkFlag.h"
#include "engine/FieldReader.h"
#include "net/UIErrorWindow.h"
#include "store/ShopManager.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UISpecialOfferOnceTimeGemsWindow)

void UISpecialOfferOnceTimeGemsWindow::CreateUI(const Callback<>& onClose) {
    const auto window = UICommonWindow::CreateUI<UISpecialOfferOnceTimeGemsWindow>(
        WINDOW_NAME, {.foregroundParticle = true, .nestingPanelNo = 10}, onClose);
    if (window) window->Initialize();
}

void UISpecialOfferOnceTimeGemsWindow::Initialize() {
    const auto products = ShopManager::GetValidShopData(ShopType::ID::SP_ONCE_GEMS).products();
    // An empty shop leaves product_ at its default, and the next line then hides the button, so no
    // purchase can start from it.
    if (!products.empty()) product_ = products[0];
    BuyButton->object().SetActive(!product_.IsNull());
    for (const auto& price : {ButtonPriceMsgSetter, AfterPriceMsgSetter})
        price->SetNameParams({PriceText(product_)});
    VipLabel->SetText(std::to_string(product_.vipExp()));
    GemCountLabel->SetText(MsgManager::ToCommaSeparatedStr(product_.entityData().CalcItemNum()));
    BuyButton->AddDeleTriggerEvent({this, &UISpecialOfferOnceTimeGemsWindow::OnClickBuyButton});
    EnableWithSetTrigger(GetAnimator(&BuyButton->object()), "shine");
}

void UISpecialOfferOnceTimeGemsWindow::SECall() {
    SoundManager::Play(SEName::Welcome03);
}

// ---- A purchase

void UISpecialOfferOnceTimeGemsWindow::OnClickBuyButton() {
    if (!alive()) return;
    // Asked again at the click, since sales can end while the window stands open.
    if (ShopManager::IsTerminationOfSale()) return ShopManager::OpenTerminationOfSales();
    // Locked before the process starts: a second click cannot start another purchase, and a
    // refusal that arrives during the call still finds a button to free.
    BuyButton->Disable(true);
    MobilePurchasingProcessStart(product_.id(), true);
}

void UISpecialOfferOnceTimeGemsWindow::OnStartRefused() {
    EndPurchasingProcess();
    BuyButton->Enable();
}

void UISpecialOfferOnceTimeGemsWindow::OnAlreadyPurchased() {
    OnStartRefused();
    const Callback<> end{this, &UISpecialOfferOnceTimeGemsWindow::OnEnd};
    const std::string text =
        MsgManager::GetText(StoreMessageID::StoreAlreadyPurchased, MsgType::ID::MSG_TYPE_SHOP);
    // Without an error window nobody would press its button, so the end is run directly and the
    // offer closes either way.
    if (!UIErrorWindow::CreateUIOneButton(true, "Error", text, "OK", end)) end();
}

// The record that comes with the purchase lacks the flag, so the flag is set after it.
void UISpecialOfferOnceTimeGemsWindow::PurchaseCompletedProcess(const PurchaseResult& result) {
    UIWaitForOrderWindow::CloseUI();
    GlobalValueManager::SetUserData(result.user(), true);
    Work::flag()->SetFlag(UserFlagID::ID::USER_FLAG_SPO_ONCETIME_FOR_BEGINNER, true);
    // The label still holds the gem count as Initialize formatted it, so the message shows the
    // same figure as the offer.
    TellOfPurchase(StoreMessageID::GemStorePurchasedGems, GemCountLabel->text(), product_.vipExp(),
                   SE_TYPE::SPECIAL, {this, &UISpecialOfferOnceTimeGemsWindow::OnEnd});
}

void UISpecialOfferOnceTimeGemsWindow::OnEnd() {
    // Runs as the callback of another window, by which time this one may already be gone.
    if (alive()) Close();
}

}  // namespace Kd521
