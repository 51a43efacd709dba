/*
 * Answers what can be sold now by checking the terms of shops and banners against the event
 * schedule, and opens the stores. Nothing is cached, so each call sees the schedule as it is at
 * that moment. The two functions that open a store can put the notice about the end of sales in
 * its place.
 */
#include "store/ShopManager.h"

#include "data/event/EventScheduleManager.h"
#include "data/info/UpdateInfoDataManager.h"
#include "data/store/ShopDataManager.h"
#include "store/UIChipStoreWindow.h"
#include "ui/dialog/info/UIUpdateInfoWindow.h"

namespace Kd521 {

ShopParamData ShopManager::GetValidShopData(ShopType::ID shopType) {
    return GetValidShopData(ShopType::ID_TO_NAME(shopType));
}
ShopParamData ShopManager::GetValidShopData(const std::string& shopType) {
    auto shops = ShopDataManager::GetShopList(shopType);
    // Invalid rows go first, so that an expired shop with a high priority cannot hide a valid one.
    std::erase_if(shops,
                  [](const ShopParamData& shop) { return !EventScheduleManager::IsValid(shop.termID()); });
    // Among equals the first in the list wins: with priorities 5, 8 and 8 it is the second row.
    const auto highest = std::ranges::max_element(shops, {}, &ShopParamData::priority);
    return highest == shops.end() ? ShopParamData() : *highest;
}

StoreBannerDataParam ShopManager::GetValidSale(ShopType::ID shopType) {
    // Here the order of the list decides, not a priority: the first banner that names the shop
    // type and whose term is valid is returned.
    for (const auto& banner : LobbyBannerDataManager::GetStoreBannerParams()) {
        if (banner.actParam() == ShopType::ID_TO_NAME(shopType) &&
            EventScheduleManager::IsValid(banner.termID()))
            return banner;
    }
    return nullptr;
}
ShopSaleStatus ShopManager::GetValidGemShopStatus() {
    if (GetValidGemSale()) return ShopSaleStatus::Sale;
    return GetValidSale(ShopType::ID::GEMS_3RD_SALE) ? ShopSaleStatus::AnniversarySale
                                                     : ShopSaleStatus::Normal;
}

// The term works the other way round from those of shops and banners: while it is valid, nothing
// is for sale.
bool ShopManager::IsTerminationOfSale() {
    return EventScheduleManager::IsValid(TERMINATION_TERM);
}

void ShopManager::OpenTerminationOfSales() {
    UIUpdateInfoWindow::CreateUI(
        UpdateInfoDataManager::GetUpdateInfoParam("UPDATE_INFO_TERMINATION_OF_SALES", false), {}, false);
}

void ShopManager::OpenTerminationOrChipStore(ShopSaleStatus status, const Callback<bool>& onClose,
                                             bool canDisplayTermination) {
    // A caller that passes false gets the store's window even after sales have ended, so it has to
    // check for itself if that matters.
    if (canDisplayTermination && IsTerminationOfSale()) return OpenTerminationOfSales();
    UIChipStoreWindow::CreateUI(status, onClose);
}
void ShopManager::OpenTerminationOrGemStore(ShopSaleStatus status, const Callback<bool>& onClose,
                                            bool canDisplayTermination) {
    if (canDisplayTermination && IsTerminationOfSale()) return OpenTerminationOfSales();
    UIGemStoreWindow::CreateUI(status, onClose, false);
}

}  // namespace Kd521
