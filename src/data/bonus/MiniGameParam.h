// A machine's bonus game, and how one that was won ended.
#pragma once

#include "core/EnumUtil.h"
#include "core/JsonConverter.h"

namespace Kd521 {

class MiniGameType : public EnumHolder<MiniGameType> {
public:
    MEMBER_ENUM(ID, NULL_, PICK, CONCENTRATION)
};

class MiniGameParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_ENUM(MiniGameType::ID, type, MiniGameType::ID::NULL_)
    JSON_FIELD(JsonConverter, param)  // what the kind of game needs, such as a PickCardsParam
    JSON_FIELD(std::string, bgm)
    JSON_FIELD(std::string, memo)
};

class PickCardsResultParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    PickCardsResultParam() : JsonConverter(R"({"results": ["NORMAL01"]})") {}

    JSON_LIST(std::string, results)  // score names in the order in which the picks reveal them
};

}  // namespace Kd521
