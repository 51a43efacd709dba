// What the stores sell.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its tables; nothing reads them yet.
class ShopDataManager : public ParamDataManagerBase<ShopDataManager> {
    std::vector<std::string> GetURL() const override {
        return {"Json/shop/shopData", "Json/shop/productListData", "Json/shop/decorationListData",
                "Json/product/productData", "Json/product/itemProductData"};
    }
};

}  // namespace Kd521
