// What a stage event gives for its item, step by step: a prize is reached with a number of items, and given
// once.
#pragma once

#include "core/JsonConverter.h"
#include "data/store/ItemCategory.h"

namespace Kd521 {

class ExchangePrizeDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    static constexpr std::int64_t limit = 1;  // how often the player can get one prize

    JSON_FIELD(std::string, prizeID)
    JSON_FIELD(std::string, eventID)
    JSON_FIELD(std::string, nextPrizeID)
    JSON_FIELD(std::int32_t, sortID)       // among those of its event, from 1
    JSON_FIELD(std::int64_t, requiredNum)  // of the event's item
    JSON_FIELD(std::string, itemID)        // for a card: the card's id
    JSON_ENUM(ItemCategory::ID, category, ItemCategory::ID::NULL_)
    JSON_FIELD(std::int64_t, num)

    const std::string& GetKey() const { return prizeID(); }
    bool IsNull() const { return prizeID().empty(); }
    bool HasExchangeLimit() const { return true; }

    bool UserHasRequiredItems() const;
    bool UserHasRequiredItems(std::int64_t itemCount) const { return itemCount >= requiredNum(); }
};

}  // namespace Kd521
