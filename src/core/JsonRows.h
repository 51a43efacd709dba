// Not used by the game so far. Lists of objects that are addressed by position.
#pragma once

#include <string_view>
#include <vector>

#include "core/Dictionary.h"
#include "core/EnumUtil.h"
#include "core/JsonConverter.h"

namespace PjSystem {

// Records that come out as copies: changing one that was taken out does not reach the list.
class JsonListConverter {
public:
    JsonListConverter() = default;
    explicit JsonListConverter(std::string_view json);

    std::size_t Count() const { return list.size(); }
    JsonConverter operator[](std::size_t index) const;
    void Set(std::size_t index, const JsonConverter& record) { list.Set(index, ToJsonValue(record)); }
    void Add(const JsonConverter& record) { list.Add(ToJsonValue(record)); }
    void AddRange(const auto& records) {
        for (const JsonConverter& record : records) Add(record);
    }

    template <class T>
    JsonList<T> ToJsonList() const {
        JsonList<T> records;
        for (std::size_t i = 0; i < Count(); ++i) records.Add(T((*this)[i]));
        return records;
    }
    std::string ToJSON() const { return list.ToJSON(); }

    JsonList<JsonValue> list;
};

// A JSON array whose rows are read loosely by number and key.
class JsonData {
public:
    explicit JsonData(std::string_view json);  // throws a CastError for anything but an array

    std::size_t Count() const { return jsonList.size(); }
    ImpOperator GetData(std::int32_t row, const JsonKey& key) const;
    template <NamedEnum E>
    E GetData(std::int32_t row, const JsonKey& key, E otherwise) const {
        return EnumUtil<E>::NameToEnum(static_cast<std::string>(GetData(row, key)), otherwise);
    }

    JsonList<JsonValue> jsonList;
    Dictionary<std::int32_t, JsonDictionary> jsonDic;  // none for a row that is no object
};

class DataPrimitiveType : public EnumHolder<DataPrimitiveType> {
public:
    MEMBER_ENUM(ID, NULL_, STRING, INT, LONG, FLOAT)
};

}  // namespace PjSystem
