/*
 * Opens the chip and gem stores and supplies the points in which they differ from UIStoreWindow.
 * Each CreateUI opens its window, replaces an Unknown status with what ShopManager reports, and
 * passes the result to Initialize. ShopID turns the sale type into the shop that belongs to it.
 * After a purchase the chip store also works out how many chips were gained.
 */
#include "store/UIChipStoreWindow.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "store/ShopManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIChipStoreWindow)
REGISTER_COMPONENT(UIGemStoreWindow)

// ---- Chips

void UIChipStoreWindow::CreateUI(ShopSaleStatus status, Callback<bool> onClose, bool isLackOfChips) {
    const auto window = Open<UIChipStoreWindow>("LackOfChips", 10, isLackOfChips, onClose);
    if (!window) return;
    // ShopManager is asked only when the caller leaves the status open. Chips then get Sale if a
    // valid sale is found, and Normal otherwise.
    if (status == ShopSaleStatus::Unknown)
        status = ShopManager::GetValidChipSale() ? ShopSaleStatus::Sale : ShopSaleStatus::Normal;
    window->Initialize(status);
    window->warningLabel->SetActive(isLackOfChips);
}

ShopType::ID UIChipStoreWindow::ShopID() const {
    if (ShopSaleType == ShopSaleStatus::Normal) return ShopType::ID::CHIPS;
    // Other statuses have no chip shop and give NULL_, where the gem store throws.
    return ShopSaleType == ShopSaleStatus::Sale ? ShopType::ID::CHIPS_SALE : ShopType::ID::NULL_;
}

const char* UIChipStoreWindow::purchasedMessage() const {
    return StoreMessageID::ChipStorePurchasedGems;
}
const char* UIChipStoreWindow::overMessage() const {
    return StoreMessageID::ChipStoreOverGems;
}

void UIChipStoreWindow::PurchaseCompletedProcess(const PurchaseResult& result) {
    // Has to be read before the base class handles the purchase. With 1,000 chips here and 1,500
    // in OnBalanceChanged, the machine is given 500; read later, the new chips could already be in
    // it.
    beforeChip_ = Work::chip()->Total();
    UIStoreWindow::PurchaseCompletedProcess(result);
}

// Tells the machine, which warns when chips are short, and counts the new ones in during free spins.
void UIChipStoreWindow::OnBalanceChanged() {
    warningLabel->SetActive(false);
    Work::slot()->NotifyChipWarning();
    Work::slot()->AddBufferToFreeSpinningChip(Work::chip()->Total() - beforeChip_);
}

// ---- Gems

void UIGemStoreWindow::CreateUI(ShopSaleStatus status, Callback<bool> onClose, bool isLackOfGems) {
    const auto window = Open<UIGemStoreWindow>("LackOfGems", 100, isLackOfGems, onClose);
    if (!window) return;
    if (status == ShopSaleStatus::Unknown) status = ShopManager::GetValidGemShopStatus();
    // Throws for a status without a title, so Unknown must have been replaced by now.
    window->ShowStatus(status);
    window->Initialize(status);
    window->warningLabel->SetActive(isLackOfGems);
}

void UIGemStoreWindow::ShowStatus(ShopSaleStatus status) {
    const char* title = nullptr;
    if (status == ShopSaleStatus::Normal) title = StoreMessageID::GemNormalStoreTitle;
    if (status == ShopSaleStatus::Sale) title = StoreMessageID::GemSaleStoreTitle;
    if (status == ShopSaleStatus::AnniversarySale) title = StoreMessageID::GemAnniversaryStoreTitle;
    // Thrown before a label or object is touched, so the window is not left half changed by this
    // method.
    if (!title) throw ArgumentError("Unknown ShopSaleStatus Detected");
    TitleLabel->SetText(MsgManager::GetText(title));
    // The effect is on for both kinds of sale, while each kind has a label of its own. Normal
    // hides all three objects.
    SalesEffectObject->SetActive(status != ShopSaleStatus::Normal);
    SalesLabelObject->SetActive(status == ShopSaleStatus::Sale);
    AnniversarySaleLabelObject->SetActive(status == ShopSaleStatus::AnniversarySale);
}

ShopType::ID UIGemStoreWindow::ShopID() const {
    switch (ShopSaleType) {
        case ShopSaleStatus::Normal:
            return ShopType::ID::GEMS;
        case ShopSaleStatus::Sale:
            return ShopType::ID::GEMS_SALE;
        case ShopSaleStatus::AnniversarySale:
            return ShopType::ID::GEMS_3RD_SALE;
        default:
            throw ArgumentError("Unknown ShopSaleStatus Detected!");
    }
}

const char* UIGemStoreWindow::purchasedMessage() const {
    return StoreMessageID::GemStorePurchasedGems;
}
const char* UIGemStoreWindow::overMessage() const {
    return StoreMessageID::GemStoreOverGems;
}

}  // namespace Kd521
