// The rows of the shops' tables. Lists, decorations and products take several rows each: those after the
// first have no key and add to it.
#pragma once

#include "core/JsonConverter.h"
#include "data/store/ItemCategory.h"
#include "data/store/ShopType.h"

namespace Kd521 {

struct ItemData;

// What the player gets for a product.
class ProductEntityParamData : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    static constexpr std::int32_t BASE_RATIO = 100;

    JSON_FIELD(std::string, id, "name")
    JSON_ENUM(ItemCategory::ID, itemCate, ItemCategory::ID::NULL_, "itemCategory")
    JSON_FIELD(std::string, itemID)
    JSON_LOOSE(std::int64_t, num, "itemNum")
    JSON_LOOSE(std::int32_t, bonusBase)  // percent more

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }

    std::int32_t bonusRatio() const { return BASE_RATIO + bonusBase(); }
    std::int32_t CalcBonusRatio(std::int32_t extraBonus) const;
    std::int64_t CalcItemNum() const;  // with its bonus
    std::int64_t CalcBonusNum() const { return CalcItemNum() - num(); }
    ItemData GetProductItem() const;
};

class ProductParamData : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, id, "name")  // as the server knows it
    JSON_LOOSE(float, priceUSD, "usd")
    JSON_LOOSE(float, priceJPY, "jpy")
    JSON_LOOSE(std::int32_t, vipExp, "vip")  // VIP points that come with it
    JSON_FIELD(std::string, type)
    JSON_FIELD(std::string, entityID)
    JSON_LIST(std::string, additionEntityIDs)
    JSON_FIELD(std::string, productNameMsg, "displayName")
    JSON_FIELD(std::string, productTextMSg, "text")
    JSON_LOOSE(std::int32_t, limit)
    JSON_FIELD(std::string, term)
    JSON_FIELD(std::string, androidID)  // as the platform's store knows it; without one it is not for sale
    JSON_FIELD(std::string, appleID)
    JSON_FIELD(std::string, facebookID)
    JSON_FIELD(std::string, imageFile)

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }

    ProductEntityParamData entityData() const;
    std::vector<ProductEntityParamData> additionEntityDatas() const;
};

class ProductListParamData : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    class Setting : public JsonConverter {
    public:
        using JsonConverter::JsonConverter;

        JSON_FIELD(std::string, productID)
        JSON_LOOSE(std::int32_t, index)  // its place in the store, from 1
        JSON_ENUM(ShopPopType::ID, popType, ShopPopType::ID::NULL_)
        JSON_LOOSE(bool, isShining)
    };

    JSON_FIELD(std::string, id, "listID")
    JSON_LIST(Setting, settings)  // one for each product

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
    Setting GetSetting(const std::string& productID) const;
};

class ShopDecoListParamData : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    class ShopDecoData : public JsonConverter {
    public:
        using JsonConverter::JsonConverter;

        JSON_FIELD(std::string, path)     // of a template
        JSON_FIELD(std::string, locName)  // the object of the store below which it comes
    };

    JSON_FIELD(std::string, id, "name")
    JSON_FIELD(std::string, type)
    JSON_LIST(ShopDecoData, decoDataList)

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

class ShopParamData : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, id, "name")
    JSON_FIELD(std::string, listID)
    JSON_FIELD(std::string, shopType)        // a name of ShopType
    JSON_FIELD(std::string, termID, "term")  // always valid without one
    JSON_LOOSE(std::int32_t, priority)       // of several valid rows the highest counts
    JSON_FIELD(std::string, decorationID, "decorationListID")
    std::vector<std::string> paramList() const;

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }

    ProductListParamData productList() const;
    ShopPopType::ID GetPopType(const std::string& productID) const;
    std::vector<ProductParamData> products() const;  // in the order of the list
};

}  // namespace Kd521
