// Records as the server reads and writes them.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

#include "core/JsonValue.h"

namespace server {

using PjSystem::JsonKey;
using PjSystem::JsonValue;

JsonValue Record(std::initializer_list<std::pair<JsonKey, JsonValue>> entries = {});
JsonValue List(std::vector<JsonValue> values = {});

// A record from outside. A missing value reads as 0, false or empty; one of the wrong kind refuses the call.
// Numbers and booleans may be written in every way that clients read in the same tables.
class Fields {
public:
    Fields() = default;
    explicit Fields(JsonValue record);

    explicit operator bool() const { return !record_.IsNone(); }
    bool Has(const JsonKey& key) const { return !Find(key).IsNone(); }
    std::int64_t Int(const JsonKey& key) const;
    bool Bool(const JsonKey& key) const;
    const std::string& Text(const JsonKey& key) const;
    Fields Inner(const JsonKey& key) const { return Fields(Find(key)); }
    const std::vector<JsonValue>& Items(const JsonKey& key) const;

    const JsonValue& record() const { return record_; }

private:
    const JsonValue& Find(const JsonKey& key) const;
    const JsonValue& Find(const JsonKey& key, JsonValue::Kind kind) const;

    JsonValue record_;
};

}  // namespace server
