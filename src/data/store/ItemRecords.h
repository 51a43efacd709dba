// What the player can be given, and how much of it.
#pragma once

#include "core/JsonConverter.h"
#include "core/Numbers.h"
#include "data/store/ItemCategory.h"

namespace Kd521 {

// The ids under which the server gives free chips and gems.
struct ItemCategoryServerName {
    static constexpr const char* Chip = "ITEM_FCHIP";
    static constexpr const char* Gem = "ITEM_FGEM";
};

// An item that the player is given.
class ItemPackageParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, id)
    JSON_ENUM(ItemCategory::ID, category, ItemCategory::ID::NULL_)
    JSON_FIELD(std::int64_t, num)
};

// An amount with its bonus.
struct ItemData {
    ItemCategory::ID cate = ItemCategory::ID::NULL_;
    std::string itemID = {};
    std::int64_t numOrg = 0;
    std::int64_t numBonus = 0;

    std::int64_t num() const { return SaturatedSum(numOrg, numBonus); }
    std::string numToStr() const;  // 1,250 chips, but 1250 of anything else
    bool isNull() const { return cate == ItemCategory::ID::NULL_; }
    bool ContainsCate(ItemCategory::ID category) const { return cate == category; }
    bool ContainsItemID(const std::string& id) const { return itemID == id; }
};

// A line of a reward list in which equal items add up.
struct AggregateItemData {
    ItemData item;
    std::int64_t baseCount = 0;
    std::int64_t bonusCount = 0;

    ItemCategory::ID category() const { return item.cate; }
    const std::string& itemID() const { return item.itemID; }
};

}  // namespace Kd521
