// The cards of a machine's bonus game. Each has a score name: "NORMAL01", "NORMAL02" and so on win chips,
// "MULTI01" and so on multiply them, and "WRONG" wins nothing.
#pragma once

#include "core/EnumUtil.h"
#include "core/JsonConverter.h"
#include "data/slot/RateParam.h"

namespace Kd521 {

class PickCardType : public EnumHolder<PickCardType> {
public:
    MEMBER_ENUM(ID, NULL_, NORMAL, MULTI, WRONG)
};

class PickCardDefineParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_ENUM(PickCardType::ID, type, PickCardType::ID::NULL_)
    JSON_FIELD(std::int32_t, value)  // percent of the bet, or by how much the chips are multiplied
};

// By what chance the server draws the cards.
class PickCardRateParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(RateParam, first)
    JSON_LIST(RateParam, afterSecond)
};

// "param" of a MiniGameParam.
class PickCardsParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(TypedJsonDictionary<PickCardDefineParam>, defines)  // by score name
    JSON_FIELD(std::int32_t, setNum)                               // cards on the table
    JSON_FIELD(std::int32_t, pickMax)                              // picks until the game ends, if limited
    JSON_FIELD(std::int32_t, wrongMax)
    JSON_FIELD(PickCardRateParam, probs)
    JSON_FIELD(JsonConverter, stock)
    JSON_FIELD(TypedJsonDictionary<JsonConverter>, groups)
    JSON_FIELD(std::string, memo)
};

// The cards of a game in which the player looks for pairs.
class ConcentrationParam : public PickCardsParam {
public:
    using PickCardsParam::PickCardsParam;

    JSON_FIELD(std::int32_t, pairMax, "pickMax")  // pairs until the game ends
};

}  // namespace Kd521
