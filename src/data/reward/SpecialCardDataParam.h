// A card that strengthens its owner in a stage event.
#pragma once

#include "core/EnumUtil.h"
#include "data/reward/ClipDisplayParam.h"

namespace Kd521 {

class SpecialCardObtainType : public EnumHolder<SpecialCardObtainType> {
public:
    MEMBER_ENUM(ID, NULL_, ITEM_COLLECT, EXCHANGE_STORE, PUZZLE_COMPLETE)
};

class SpecialCardDataParam : public ClipDisplayParam {
public:
    using ClipDisplayParam::ClipDisplayParam;

    JSON_FIELD(std::string, specialCardID)
    JSON_FIELD(std::string, eventID)
    JSON_FIELD(std::string, cardID)  // of the card of the collection that it is
    JSON_ENUM(SpecialCardObtainType::ID, obtainType, SpecialCardObtainType::ID::NULL_)
    JSON_FIELD(std::int32_t, num)  // how much it strengthens, in percent

    const std::string& GetKey() const { return specialCardID(); }
    bool IsOwned() const;
};

}  // namespace Kd521
