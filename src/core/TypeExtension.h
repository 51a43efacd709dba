// How a stored value becomes the type of the field that reads it. For each type T:
//
//     Holds      the value can be read as it is
//     Read       reads it; none gives T's default
//     Convert    makes a value that holds a T; the text that comes back names the failure, or is empty
//     Default    what is stored when that failed
//
// A broken enumeration value is the caller's matter and throws.
#pragma once

#include <limits>
#include <type_traits>

#include "core/JsonValue.h"

namespace Kd521 {

std::string CastFailure(const JsonValue& from, std::string_view wanted);
[[noreturn]] void ThrowFailure(const std::string& failure);
std::string ConvertToInteger(const JsonValue& from, std::int64_t min, std::int64_t max, JsonValue& to);
std::string ConvertToReal(const JsonValue& from, JsonValue& to);
std::string ConvertToSingle(const JsonValue& from, JsonValue& to);
std::string ConvertToBoolean(const JsonValue& from, JsonValue& to);
std::string ConvertToText(const JsonValue& from, JsonValue& to);

// The number that a value means as an enumeration: an integer, a boolean, a member's name, several names with
// commas between them, or digits.
using MemberOfName = std::optional<std::int32_t> (*)(std::string_view);
std::int32_t ConvertEnum(const JsonValue& from, MemberOfName memberOf);
std::optional<std::int32_t> ParseEnum(std::string_view text, MemberOfName memberOf);
// The member that a name or number stands for, if there is one.
std::optional<std::int32_t> DefinedMember(const JsonValue& value, const EnumTable& members);

// A list is converted as a whole: one element that does not fit fails it. When all of them fit as they are,
// `to` shares the elements of `from`.
struct ListElement {
    const void* type;  // stands for the element type in JsonItems
    bool (*holds)(const JsonValue&);
    std::string (*convert)(const JsonValue& from, JsonValue& to);
};
std::string ConvertToList(const JsonValue& from, JsonValue& to, const ListElement& element);

template <class T>
struct TypeExtension;

template <std::integral T>
    requires(!std::same_as<T, bool>)
struct TypeExtension<T> {
    static bool Holds(const JsonValue& value) {
        return value.kind() == JsonValue::Kind::Integer && std::in_range<T>(value.integer());
    }
    static T Read(const JsonValue& value) { return static_cast<T>(value.integer()); }
    static std::string Convert(const JsonValue& from, JsonValue& to) {
        constexpr auto MOST = std::numeric_limits<std::int64_t>::max();
        constexpr auto max = std::in_range<std::int64_t>(std::numeric_limits<T>::max())
                                 ? static_cast<std::int64_t>(std::numeric_limits<T>::max())
                                 : MOST;
        return ConvertToInteger(from, static_cast<std::int64_t>(std::numeric_limits<T>::min()), max, to);
    }
    static JsonValue Default() { return 0; }
};

template <>
struct TypeExtension<double> {
    static bool Holds(const JsonValue& value) { return value.kind() == JsonValue::Kind::Real; }
    static double Read(const JsonValue& value) { return value.real(); }
    static std::string Convert(const JsonValue& from, JsonValue& to) { return ConvertToReal(from, to); }
    static JsonValue Default() { return 0.0; }
};

template <>
struct TypeExtension<float> {
    static bool Holds(const JsonValue& value) { return value.kind() == JsonValue::Kind::Single; }
    static float Read(const JsonValue& value) { return value.single(); }
    static std::string Convert(const JsonValue& from, JsonValue& to) { return ConvertToSingle(from, to); }
    static JsonValue Default() { return 0.0F; }
};

template <>
struct TypeExtension<bool> {
    static bool Holds(const JsonValue& value) { return value.kind() == JsonValue::Kind::Boolean; }
    static bool Read(const JsonValue& value) { return value.boolean(); }
    static std::string Convert(const JsonValue& from, JsonValue& to) { return ConvertToBoolean(from, to); }
    static JsonValue Default() { return false; }
};

template <>
struct TypeExtension<std::string> {
    static bool Holds(const JsonValue& value) {
        return value.IsNone() || value.kind() == JsonValue::Kind::Text;
    }
    static const std::string& Read(const JsonValue& value) { return value.text(); }
    static std::string Convert(const JsonValue& from, JsonValue& to) { return ConvertToText(from, to); }
    static JsonValue Default() { return nullptr; }
};

template <>
struct TypeExtension<JsonValue> {
    static bool Holds(const JsonValue&) { return true; }
    static JsonValue Read(const JsonValue& value) { return value; }
    static std::string Convert(const JsonValue&, JsonValue&) { return {}; }
    static JsonValue Default() { return nullptr; }
};

template <NamedEnum E>
struct TypeExtension<E> {
    static bool Holds(const JsonValue& value) { return value.IsMemberOf<E>(); }
    static E Read(const JsonValue& value) { return static_cast<E>(value.member()); }
    static std::string Convert(const JsonValue& from, JsonValue& to) {
        to = static_cast<E>(ConvertEnum(from, &MemberOf));
        return {};
    }
    static JsonValue Default() { return E{}; }

    static std::optional<std::int32_t> MemberOf(std::string_view name) {
        return EnumTable::Of<E>().ValueOf(name);
    }
};

}  // namespace Kd521
