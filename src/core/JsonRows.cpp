/*
 * Parses a JSON array and hands out its rows by position, as converters or cell by cell. Both
 * classes keep the parsed values in a list; JsonData adds a dictionary from row number to object,
 * which GetData reads. A row that is no object gives an empty result in either class.
 */
#include "core/JsonRows.h"

namespace PjSystem {
namespace {

JsonDictionary ObjectIn(const JsonValue& value) {
    return value.kind() == JsonValue::Kind::Dictionary ? JsonDictionary::Of<JsonDictionary>(value) : nullptr;
}

}  // namespace

JsonListConverter::JsonListConverter(std::string_view json) {
    const auto parsed = ReadJson(json);
    // Any other text leaves the list empty, where JsonData throws.
    if (parsed && parsed->kind() == JsonValue::Kind::List) list.AddRange(parsed->items()->values);
}

JsonConverter JsonListConverter::operator[](std::size_t index) const {
    const JsonDictionary object = ObjectIn(list[index]);
    return object ? JsonConverter(object) : JsonConverter();
}

JsonData::JsonData(std::string_view json) {
    const auto parsed = ReadJson(json);
    if (!parsed || parsed->kind() != JsonValue::Kind::List) throw CastError("this text holds no JSON array");
    jsonList.AddRange(parsed->items()->values);
    // The size is taken before the entry is added, so rows get 0, 1, 2 and so on; a row that is no
    // object still uses up its number.
    for (const JsonValue& row : jsonList) jsonDic[static_cast<std::int32_t>(jsonDic.size())] = ObjectIn(row);
}

ImpOperator JsonData::GetData(std::int32_t row, const JsonKey& key) const {
    const JsonDictionary& object = jsonDic.at(row);
    return object ? object.Get(key) : ImpOperator::Cast(nullptr);
}

}  // namespace PjSystem
