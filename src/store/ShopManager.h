// Which shops are open, and the way into them.
#pragma once

#include "data/store/ShopRecords.h"
#include "engine/Callback.h"

namespace Kd521 {

class ShopManager {
public:
    static constexpr const char* TERMINATION_TERM = "TERM_PURCHASE_STOP";

    // Of the valid rows that with the highest priority; an empty one without any.
    static ShopParamData GetValidShopData(ShopType::ID shopType);
    static ShopParamData GetValidShopData(const std::string& shopType);

    static bool IsTerminationOfSale();  // for good
    static void OpenTerminationOfSales();

    // The callback hears whether something was bought. Once sales have ended, a notice can open instead of the store.
    static void OpenTerminationOrChipStore(ShopSaleStatus status, const engine::Callback<bool>& onClose,
                                           bool canDisplayTermination);
    static void OpenTerminationOrGemStore(ShopSaleStatus status, const engine::Callback<bool>& onClose,
                                          bool canDisplayTermination);
};

}  // namespace Kd521
