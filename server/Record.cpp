/*
 * Builds JSON records and lists, and reads the fields of records that come from outside. The typed
 * readers go through Find, which gives an empty value for a missing key, so absence ends in a
 * default, while a value of an unfit kind ends in a Refusal with InvalidRequest. References that
 * the readers give point into the record or to static empty values.
 */
#include "server/Record.h"

#include "core/TypeExtension.h"
#include "server/Refusal.h"

namespace server {

using PjSystem::JsonEntries;
using PjSystem::JsonItems;
using Kind = JsonValue::Kind;

namespace {

[[noreturn]] void Reject(const JsonKey& key) {
    throw Refusal{.code = ErrorCode::InvalidRequest,
                  .detail = fmt::format(", \"{}\" cannot be read", key.text)};
}

}  // namespace

JsonValue Record(std::initializer_list<std::pair<JsonKey, JsonValue>> entries) {
    // The value takes the pointer first and Put fills the content afterwards, so both must go on
    // naming the same entries.
    auto* const content = new JsonEntries;
    JsonValue record(content);
    for (const auto& [key, value] : entries) content->Put(key, value);
    return record;
}

JsonValue List(std::vector<JsonValue> values) {
    auto* const content = new JsonItems;
    content->values = std::move(values);
    return JsonValue(content);
}

Fields::Fields(JsonValue record) : record_(std::move(record)) {
    // None passes, so Inner on a missing key gives an empty Fields whose own fields read as
    // defaults.
    if (!record_.IsNone() && record_.kind() != Kind::Dictionary) throw Refusal{ErrorCode::InvalidRequest};
}

std::int64_t Fields::Int(const JsonKey& key) const {
    constexpr std::numeric_limits<std::int64_t> LIMITS;
    JsonValue value = Find(key);
    if (value.IsNone() || value.kind() == Kind::Integer) return value.integer();
    // The conversion returns a text that is empty on success, and writes its result over its own
    // input.
    if (!Kd521::ConvertToInteger(value, LIMITS.min(), LIMITS.max(), value).empty()) Reject(key);
    return value.integer();
}
bool Fields::Bool(const JsonKey& key) const {
    JsonValue value = Find(key);
    if (value.IsNone() || value.kind() == Kind::Boolean) return value.boolean();
    if (!Kd521::ConvertToBoolean(value, value).empty()) Reject(key);
    return value.boolean();
}
const std::string& Fields::Text(const JsonKey& key) const {
    return Find(key, Kind::Text).text();
}

const std::vector<JsonValue>& Fields::Items(const JsonKey& key) const {
    static const std::vector<JsonValue> NONE;
    const JsonValue& list = Find(key, Kind::List);
    return list.IsNone() ? NONE : list.items()->values;
}

const JsonValue& Fields::Find(const JsonKey& key) const {
    static const JsonValue NONE;
    const JsonValue* const value = record_.IsNone() ? nullptr : record_.entries()->Find(key);
    return value ? *value : NONE;
}

const JsonValue& Fields::Find(const JsonKey& key, Kind kind) const {
    const JsonValue& value = Find(key);
    if (!value.IsNone() && value.kind() != kind) Reject(key);
    return value;
}

}  // namespace server
