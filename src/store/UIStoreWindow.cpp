/*
 * Builds the rows of a store and takes a purchase from the click to the message of thanks.
 * Initialize stores the sale status, copies ProductBase once for each row, fills the copies from
 * the shop that ShopID() names, and enables their buttons. A click prohibits that row's button and
 * remembers the row in bought_, from which the completed purchase later reads what to tell the
 * player. Success and failure both end in ResetBuyButton, which makes the rows ready for the next
 * purchase.
 */
#include "store/UIStoreWindow.h"

#include "core/MsgSetterForUILabel.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/ShopDataManager.h"
#include "engine/FieldReader.h"
#include "store/GamePurchaseManager.h"
#include "store/ShopManager.h"
#include "store/UIDisabledPurchase.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIStoreWindow)

bool UIStoreWindow::CanSell() {
    return GamePurchaseManager::IsPurchasablePlatform() && !ShopManager::IsTerminationOfSale();
}

void UIStoreWindow::TellOfEnd(const SceneObject& lackWindow) {
    // On a platform without purchases the window keeps its own text; it is replaced just when
    // sales have ended.
    if (!ShopManager::IsTerminationOfSale()) return;
    if (const auto text = lackWindow.FindBelow("text_label"))
        text->GetComponent<MsgSetterForUILabel>()->SetMessageToUILabel("MSG_ID_GAME_END_OF_SALE_NOTICE_TEXT",
                                                                       MsgType::ID::MSG_TYPE_GAME);
}

// ---- The rows

void UIStoreWindow::Initialize(ShopSaleStatus status) {
    // Must come before the rows are built, because they ask ShopID(), which depends on this
    // status.
    ShopSaleType = status;
    CreateProductList();
    ResetBuyButton();
}

void UIStoreWindow::CreateProductList() {
    ProductList.clear();
    ProductsContainerRoot->SetActive(true);
    for (std::int32_t i = 0; i < ProductListMaxCount; ++i) {
        const ObjectRef copy = AddCopy(ProductBase->object(), ProductsContainerRoot);
        const auto row = copy->GetComponent<ProductItemObject>();
        // Counted from 1, to match setting.index() in SetProductData, which is why it is set
        // before that call.
        row->ItemIndex = i + 1;
        row->SetCurrencyIcon(iconSpriteName());
        // Rows go downwards: with a gap of 93 the first stands at 215, the second at 122 and the
        // sixth at -250.
        row->SetPosition(-200, 215 - static_cast<float>(i) * ProductListYGap, 0);
        row->BuyButton->AddDeleTriggerEvent(
            Callback<>(this, [row](UIStoreWindow& window) { window.OnClickBuyButton(row); }));
        row->BuyButton->AddDeleProhibitEvent({this, &UIStoreWindow::OnClickBuyBtnDisabled});
        ProductList.push_back(row);
        SetProductData(row);
    }
    Decorate();
}

void UIStoreWindow::SetProductData(const Ref<ProductItemObject>& row) {
    const ShopParamData shop = ShopManager::GetValidShopData(ShopID());
    for (const ProductListParamData::Setting setting : shop.productList().settings()) {
        // Settings are matched by their index and not by their order in the list, so a position
        // without a setting leaves its row hidden.
        if (setting.index() != row->ItemIndex) continue;
        const ProductParamData product = ShopDataManager::GetProductParam(setting.productID());
        if (product.IsNull()) break;  // the list still names one that is no longer sold
        row->object().SetActive(true);
        row->Show(product, shop.GetPopType(setting.productID()), setting.isShining());
        row->ButtonLabel->SetText(BuyText(product));
        return;
    }
    row->object().SetActive(false);
}

void UIStoreWindow::Decorate() {
    const auto shop = ShopManager::GetValidShopData(ShopID());
    const auto parts = ShopDataManager::GetDecorationParam(shop.decorationID()).decoDataList();
    // The decoration is optional, and just the first part of the list is placed.
    if (!parts || parts.empty()) return;
    const ShopDecoListParamData::ShopDecoData part = parts[0];
    if (const ObjectRef place = object().FindBelow(part.locName()))
        BoardManager::CreateBoardParts("SaleTag", place, true, part.path());
}

void UIStoreWindow::ResetBuyButton() {
    for (const auto& row : ProductList) {
        row->BuyButton->Enable();
        EnableWithSetTrigger(GetAnimator(&row->BuyButton->object()), "shine");
    }
}

// ---- A purchase

void UIStoreWindow::OnClickBuyButton(const Ref<ProductItemObject>& row) {
    if (!alive() || !row) return;
    if (ShopManager::IsTerminationOfSale()) return ShopManager::OpenTerminationOfSales();
    row->BuyButton->SetStateToProhibit(false, ButtonProhibitSource::ID::OTHER);
    // Kept before the process starts, since the completed purchase reads its points and amount
    // from this row's labels.
    bought_ = row;
    MobilePurchasingProcessStart(row->productID);
}

void UIStoreWindow::OnPurchaseFailed() {
    EndPurchasingProcess();
    ResetBuyButton();
}

void UIStoreWindow::PurchaseCompletedProcess(const PurchaseResult& result) {
    *isPurchased_ = true;
    GlobalValueManager::SetUserData(result.user(), true);
    // Called after the new user data is stored, so an override can already read the new balance.
    OnBalanceChanged();
    std::int64_t points = 0;
    ParseInteger(bought_->ObtainableVipPoint->text(), points);
    TellOfPurchase(purchasedMessage(), bought_->CalculatedPriceLabel->text(), points, SE_TYPE::DEFAULT, {});
    ResetBuyButton();
}

// The server has refused the product: sales have ended, or the player's wallet is full.
void UIStoreWindow::OnClickBuyBtnDisabled() {
    // A prohibited button has two explanations: purchases are disabled altogether, or else the
    // message from overMessage() applies.
    if (GamePurchaseManager::isDisabled())
        return UIDisabledPurchase::CreateUI(UIDisabledPurchase::MSG_TYPE::SHOP);
    UISimpleMessageWindow::CreateUI(
        {.text = MsgManager::GetText(overMessage(), MsgType::ID::MSG_TYPE_SHOP), .seType = SE_TYPE::CAUTION});
}

}  // namespace Kd521
