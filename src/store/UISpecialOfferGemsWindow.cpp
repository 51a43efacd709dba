/*
 * Offers two products of one gem shop side by side, with a countdown that only informs. Initialize
 * derives the shop, the host and the button colour from the offer type and fills both halves. A
 * tap remembers the product and locks both buttons while the base class runs the purchase; a
 * refusal or failure unlocks them, and success leads through a message to closing the window.
 */
#include "store/UISpecialOfferGemsWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/store/ShopDataManager.h"
#include "engine/FieldReader.h"
#include "store/ShopManager.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UISpecialOfferGemsWindow)

namespace {

// Added to baseTime, so it is in the same ticks as TimeUtil::utcTicks().
constexpr std::int64_t LIMIT_TIME = 15 * TimeUtil::NSEC_MINUITE;

}  // namespace

void UISpecialOfferGemsWindow::CreateUI(SpecialOfferType type) {
    const auto window = UICommonWindow::CreateUI<UISpecialOfferGemsWindow>(
        WINDOW_NAME, {.foregroundParticle = true, .nestingPanelNo = 1});
    // None falls back to the first offer, because the shop, the host and the colour are all
    // derived from a type that counts from 1.
    if (window) window->Initialize(type == SpecialOfferType::None ? SpecialOfferType::GemSPO001 : type);
}

ShopType::ID UISpecialOfferGemsWindow::ShopID() const {
    const auto number = static_cast<std::int32_t>(specialOfferType_);
    if (number < 1 || number > 6) return ShopType::ID::NULL_;
    // Needs the shop ids of the six offers to follow one another: type 3 gives SP_OFFER_GEMS_001 +
    // 2.
    return static_cast<ShopType::ID>(static_cast<std::int32_t>(ShopType::ID::SP_OFFER_GEMS_001) + number - 1);
}

void UISpecialOfferGemsWindow::Initialize(SpecialOfferType type) {
    specialOfferType_ = type;
    baseTime = TimeUtil::utcTicks();
    // Types count from 1 and the list from 0, so the object at index 0 belongs to type 1, and the
    // others are hidden.
    for (std::size_t i = 0; i < DedicatedObjects.size(); ++i)
        DedicatedObjects[i]->SetActive(static_cast<std::int32_t>(i) + 1 == static_cast<std::int32_t>(type));
    const auto products = ShopManager::GetValidShopData(ShopID()).products();
    SetButtonColor();
    // A half without a product gets an empty one, and ShowProduct then hides its button.
    ShowProduct(up_, products.empty() ? ProductParamData() : products[0]);
    ShowProduct(down_, products.size() < 2 ? ProductParamData() : products[1]);
    EnableButtons(true);
}

void UISpecialOfferGemsWindow::ShowProduct(SpecialOfferHalf& half, const ProductParamData& product) {
    half.button->object().SetActive(!product.IsNull());
    const ProductEntityParamData entity = product.entityData();
    half.beforeGem->SetText(MsgManager::ToCommaSeparatedStr(entity.num()));
    // The line is as wide as the printed number, so the text has to be set first.
    half.strike->SetWidth(half.beforeGem->printedSize().x);
    half.afterGem->SetText(MsgManager::ToCommaSeparatedStr(entity.CalcItemNum()));
    half.vip->SetText(std::to_string(product.vipExp()));
    half.price->SetText(BuyText(product));
    const std::string bonus = MsgManager::GetText(StoreMessageID::SpecialOfferBonus);
    // The ratio includes the base amount; only what exceeds BASE_RATIO is shown as bonus.
    half.bonusPercent->SetText(
        MsgManager::ReplaceNum(bonus, entity.bonusRatio() - ProductEntityParamData::BASE_RATIO));
    // The id is copied into the handler, since the product list does not outlive Initialize.
    half.button->AddDeleTriggerEvent(Callback<>(
        this, [id = product.id()](UISpecialOfferGemsWindow& window) { window.OnClickBuyButton(id); }));
}

// The window's own sheet has bright buttons under these names.
void UISpecialOfferGemsWindow::SetButtonColor() {
    constexpr const char* COLORS[] = {"red", "green", "blue"};
    // The colours repeat after three offers: types 1 and 4 are red, 2 and 5 green, 3 and 6 blue.
    const std::string name =
        std::string("button03_") + COLORS[(static_cast<std::size_t>(specialOfferType_) - 1) % 3];
    for (const auto& button : {up_.button, down_.button}) {
        button->set_textureName({name + "Off", name + "On", name + "On", "button03_Off", "", ""});
        button->uiSprite()->SetSprite(name + "Off");
    }
}

// ---- The clock

std::int64_t UISpecialOfferGemsWindow::timeLeft() const {
    // Stays at zero once the time is up, instead of turning negative.
    return std::max<std::int64_t>(0, baseTime + LIMIT_TIME - TimeUtil::utcTicks());
}

void UISpecialOfferGemsWindow::UpdateStay() {
    const std::string text = timeLeft() == 0 ? "00:00" : TimeUtil::ToStrTimeSpanMS(timeLeft());
    // Positions in a text like "14:07", from the last digit to the first: the labels get 7, 0, 4
    // and 1. Position 2 is the colon and is left out.
    constexpr std::size_t PLACES[] = {4, 3, 1, 0};
    for (std::size_t i = 0; i < std::min(TimerDigitLabels.size(), std::size(PLACES)); ++i)
        TimerDigitLabels[i]->SetText(text.substr(PLACES[i], 1));
}

void UISpecialOfferGemsWindow::SECall() {
    SoundManager::Play(SEName::Welcome03);
}

// ---- A purchase

void UISpecialOfferGemsWindow::EnableButtons(bool isEnabled) {
    // Both buttons change together, so no second purchase starts from the other half. The shine is
    // triggered only on enabling.
    for (const auto& button : {up_.button, down_.button}) {
        button->SetEnable(isEnabled);
        if (isEnabled) EnableWithSetTrigger(GetAnimator(&button->object()), "shine");
    }
}

void UISpecialOfferGemsWindow::OnClickBuyButton(const std::string& productID) {
    if (!alive()) return;
    if (ShopManager::IsTerminationOfSale()) return ShopManager::OpenTerminationOfSales();
    // Kept because the message after the purchase needs the amount and the VIP points, and the
    // result arrives much later.
    bought_ = ShopDataManager::GetProductParam(productID);
    EnableButtons(false);
    MobilePurchasingProcessStart(productID);
}

void UISpecialOfferGemsWindow::OnStartRefused() {
    // Failures come here too, so the player can try again. After a success the buttons stay
    // disabled, as the window closes.
    EnableButtons(true);
    EndPurchasingProcess();
}

void UISpecialOfferGemsWindow::PurchaseCompletedProcess(const PurchaseResult& result) {
    // The overlay goes first so that it does not cover the message. The rest of the purchase ends
    // inside TellOfPurchase, after the message has been closed.
    UIWaitForOrderWindow::CloseUI();
    GlobalValueManager::SetUserData(result.user(), true);
    TellOfPurchase(StoreMessageID::GemStorePurchasedGems,
                   MsgManager::ToCommaSeparatedStr(bought_.entityData().CalcItemNum()), bought_.vipExp(),
                   SE_TYPE::SPECIAL, {this, &UISpecialOfferGemsWindow::OnEnd});
}

void UISpecialOfferGemsWindow::OnEnd() {
    // TellOfPurchase holds a reference to the window, so this can run after it has closed.
    if (alive()) Close();
}

}  // namespace Kd521
