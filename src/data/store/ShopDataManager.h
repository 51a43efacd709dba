// What the stores sell. A look-up that finds nothing gives an empty row or text.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/store/ShopRecords.h"

namespace Kd521 {

// Keeps the five shop tables and joins them for callers. Shops, lists, products and entities refer
// to each other by the keys of these tables.
class ShopDataManager : public ParamDataManagerBase<ShopDataManager> {
public:
    static ShopParamData GetShopParam(const std::string& shopID) {
        return GetRow(&ShopDataManager::shops_, shopID);
    }
    static std::vector<ShopParamData> GetShopList(const std::string& shopType);
    static ProductParamData GetProductParam(const std::string& productID) {
        return GetRow(&ShopDataManager::products_, productID);
    }
    static ProductListParamData GetProductListParam(const std::string& listID) {
        return GetRow(&ShopDataManager::productLists_, listID);
    }
    static ProductEntityParamData GetProductEntityParam(const std::string& entityID) {
        return GetRow(&ShopDataManager::entities_, entityID);
    }
    static ShopDecoListParamData GetDecorationParam(const std::string& decorationID) {
        return GetRow(&ShopDataManager::decorations_, decorationID);
    }

    // --- what the platform's store sells for the game ---
    static std::vector<ProductParamData> GetAllProductParamData();
    static std::vector<std::string> GetAllProductIds();  // as the platform knows them
    // Translates the server's id into the platform's; the text is empty for a product without an
    // androidID.
    static std::string GetPlatformProductID(const std::string& productID) {
        return GetProductParam(productID).androidID();
    }
    // Counts the main entity with its bonus, whatever its category; additional entities are left
    // out.
    static std::int64_t GetObtainedGemCount(const std::string& productID) {
        return GetProductParam(productID).entityData().CalcItemNum();
    }
    // True before the product table is filled, and also when no row in it has an androidID.
    static bool IsMissingLoadProductJson() { return GetAllProductIds().empty(); }
    static Task<void> RecreateDicWithAPIAsync() {  // the products anew, through the game server
        // Without an instance the task ends with nothing loaded. Only the product table is asked
        // for, so new rows must name entities that the entity table already has.
        if (instance()) co_await instance()->RecreateDicAsync(PRODUCT_PARAM);
    }

private:
    // Positions in the list of GetURL. CreateDic tells the files apart by them, so both must keep
    // the same order: a file put in the middle of one needs its entry at the same place in the
    // other.
    enum File { SHOP_PARAM, PRODUCT_LIST_PARAM, DECORATION_PARAM, PRODUCT_PARAM, PRODUCT_ENTITY_PARAM };

    std::vector<std::string> GetURL() const override {
        return {"Json/shop/shopData", "Json/shop/productListData", "Json/shop/decorationListData",
                "Json/product/productData", "Json/product/itemProductData"};
    }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, ShopParamData> shops_;
    // One record per list, with the settings of all its rows gathered in it.
    Dictionary<std::string, ProductListParamData> productLists_;
    Dictionary<std::string, ShopDecoListParamData> decorations_;
    // Keyed by the server's id, not by androidID.
    Dictionary<std::string, ProductParamData> products_;
    // Serves both the main and the additional entities of products.
    Dictionary<std::string, ProductEntityParamData> entities_;
};

}  // namespace Kd521
