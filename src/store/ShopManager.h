// Which shops are open, whether there is a sale, and the way into the stores.
#pragma once

#include "data/lobby/LobbyBannerDataManager.h"
#include "data/store/ShopRecords.h"
#include "engine/Callback.h"

namespace Kd521 {

// What the stores say: first messages of the game's table, then those of the shop's.
struct StoreMessageID {
    static constexpr const char* StoreBuyButton = "MSG_ID_GAME_BTN_BUY";
    static constexpr const char* StoreBannerPopular = "MSG_ID_GAME_STORE_POPULAR";
    static constexpr const char* StoreBannerBestValue = "MSG_ID_GAME_STORE_BESTVALUE";
    static constexpr const char* StoreBonusPercent = "MSG_ID_GAME_STORE_BONUS_PERCENT";
    static constexpr const char* GemNormalStoreTitle = "MSG_ID_GAME_STORE_GEM_STORE";
    static constexpr const char* GemSaleStoreTitle = "MSG_ID_GAME_STORE_GEM_SALE_STORE";
    static constexpr const char* GemAnniversaryStoreTitle = "MSG_ID_GAME_STORE_GEM_ANNIVERSARY_STORE";
    static constexpr const char* SpecialOfferBonus = "MSG_ID_GAME_SPO_BONUS";

    static constexpr const char* StoreAlreadyPurchased = "MSG_ID_SHOP_ALREADY_PURCHASED";
    static constexpr const char* ChipStoreOverGems = "MSG_ID_SHOP_OVER_CHIPS";
    static constexpr const char* ChipStorePurchasedGems = "MSG_ID_SHOP_PURCHASED_CHIPS";
    static constexpr const char* GemStoreOverGems = "MSG_ID_SHOP_OVER_GEMS";
    static constexpr const char* GemStorePurchasedGems = "MSG_ID_SHOP_PURCHASED_GEMS";
};

class ShopManager {
public:
    static constexpr const char* TERMINATION_TERM = "TERM_PURCHASE_STOP";

    // The valid row with the highest priority; an empty one when none is valid.
    static ShopParamData GetValidShopData(ShopType::ID shopType);
    static ShopParamData GetValidShopData(const std::string& shopType);

    // The banner of a sale that is running; none without one.
    static StoreBannerDataParam GetValidSale(ShopType::ID shopType);
    static StoreBannerDataParam GetValidChipSale() { return GetValidSale(ShopType::ID::CHIPS_SALE); }
    static StoreBannerDataParam GetValidGemSale() { return GetValidSale(ShopType::ID::GEMS_SALE); }
    static ShopSaleStatus GetValidGemShopStatus();  // a sale goes before that of the anniversary

    static bool IsTerminationOfSale();  // all sales have ended for good
    static void OpenTerminationOfSales();

    // The callback hears whether something was bought. Once sales have ended, a notice can open instead of
    // the store; then it hears nothing.
    static void OpenTerminationOrChipStore(ShopSaleStatus status, const Callback<bool>& onClose,
                                           bool canDisplayTermination);
    static void OpenTerminationOrGemStore(ShopSaleStatus status, const Callback<bool>& onClose,
                                          bool canDisplayTermination);
};

}  // namespace Kd521
