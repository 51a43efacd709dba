// What the card store sells for gems. The server says what is on offer, and for how long.
#pragma once

#include "data/event/StageEventParam.h"
#include "data/player/UserRecords.h"
#include "data/reward/CardDataParam.h"
#include "data/store/ItemCategory.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

ENUM(ExchangeStoreType, UNKNOWN, ANNIV_3RD)

class ShopProductParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    static constexpr std::int32_t OBTAINED = 1;

    JSON_FIELD(std::string, shopID)
    JSON_FIELD(std::string, name)
    JSON_FIELD(std::int32_t, sortID)
    JSON_FIELD(std::int32_t, limit)
    JSON_FIELD(std::string, itemID)  // a card
    JSON_ENUM(ItemCategory::ID, category, ItemCategory::ID::NULL_)
    JSON_FIELD(std::int32_t, num)
    JSON_FIELD(std::string, desc)     // of a product that belongs to no event
    JSON_FIELD(std::string, eventID)  // with which it is sold; empty for none
    JSON_ENUM(ExchangeStoreType, type, ExchangeStoreType::UNKNOWN)
    JSON_ENUM(ItemCategory::ID, requiredCategory, ItemCategory::ID::NULL_)
    JSON_FIELD(std::string, requiredItemID)
    JSON_FIELD(std::int64_t, requiredNum)  // gems
    JSON_FIELD(std::int64_t, startDate)    // Unix milliseconds, like the others
    JSON_FIELD(std::int64_t, endDate)
    JSON_FIELD(std::int64_t, createDate)
    JSON_FIELD(std::int64_t, updateDate)
    JSON_FIELD(std::int32_t, userLimit)  // how often the player can still buy it
    JSON_FIELD(std::int32_t, obtainCount, "obtained")

    CardDataParam card() const;  // empty unless the product is a card
    StageEventParam eventParam() const;
    bool IsObtained() const { return obtainCount() > 0; }
    bool IsInValidTerm() const;
};

class ShopListResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    std::vector<ShopProductParam> shopList() const;  // by `sortID`
    JSON_FIELD(std::int64_t, end)                    // of the store, in Unix milliseconds
};

class ShopUpdateResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, itemID)
    JSON_FIELD(UserBalanceParam, balance)
    JSON_FIELD(std::int32_t, num)
    JSON_ENUM(ItemCategory::ID, category, ItemCategory::ID::NULL_)
};

class ApiShopListRequest : public ApiRequest<GameRequestCode::ID::SHOP_LIST, ShopListResponseParam> {
public:
    explicit ApiShopListRequest(ExchangeStoreType type, Completion onComplete = {})
        : ApiShopListRequest(std::string(EnumName(type)), std::move(onComplete)) {}
    explicit ApiShopListRequest(const std::string& type, Completion onComplete = {})
        : ApiRequest(std::move(onComplete)) {
        RequestParam.Add("type", type);
    }
};

}  // namespace Kd521
