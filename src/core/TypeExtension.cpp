/*
 * Converts stored JSON values from one kind to another for the fields that read them. The
 * ConvertTo functions switch on the kind of `from`, write the result to `to` and report trouble as
 * a text of the form "Name: message", which ThrowFailure splits again into an Error. ConvertToList
 * builds on this by running the functions of its element type over the values of a list.
 * Enumerations take another path: ConvertEnum returns the number itself and throws when there is
 * none.
 */
#include "core/TypeExtension.h"

#include <algorithm>
#include <cmath>

#include "core/Numbers.h"

namespace Kd521 {
namespace {

using Kind = JsonValue::Kind;

std::string NumberFailure(const JsonValue& from, std::string_view wanted, Parsed parsed) {
    // At most 64 characters of the value are quoted, so a huge stored text cannot swell the
    // message.
    constexpr std::size_t LONGEST = 64;
    return fmt::format("{}: \"{}\" is no {}", parsed == Parsed::OutOfRange ? "OverflowError" : "FormatError",
                       from.ToText().substr(0, LONGEST), wanted);
}

// None, lists and dictionaries end in the default case as a CastError. For a text that cannot be
// parsed, `to` is left as it was.
template <class T>
std::string ConvertToNumber(const JsonValue& from, JsonValue& to) {
    switch (from.kind()) {
        case Kind::Boolean:
        case Kind::Integer:
            to = static_cast<T>(from.integer());
            return {};
        case Kind::Real:
            to = static_cast<T>(from.real());
            return {};
        case Kind::Single:
            to = static_cast<T>(from.single());
            return {};
        case Kind::Member:
            to = static_cast<T>(from.member());
            return {};
        case Kind::Text: {
            T number = 0;
            const Parsed parsed = ParseReal(from.text(), number);
            if (parsed != Parsed::Ok) return NumberFailure(from, "real number", parsed);
            to = number;
            return {};
        }
        default:
            return CastFailure(from, "a real number");
    }
}

// Only `text` is folded, and only its ASCII letters ('T' + 32 is 't'), so `lower` must already be
// in lower case.
bool EqualsIgnoringCase(std::string_view text, std::string_view lower) {
    return std::ranges::equal(text, lower, {},
                              [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
}

}  // namespace

std::string CastFailure(const JsonValue& from, std::string_view wanted) {
    // Indexed by the number of the kind, so the entries must stay in the order of JsonValue::Kind.
    static constexpr const char* KINDS[] = {"none",   "a boolean", "an integer",
                                            "a real", "a real",    "an enumeration value",
                                            "a text", "a list",    "a record"};
    return fmt::format("CastError: {} cannot be read as {}", KINDS[static_cast<int>(from.kind())], wanted);
}

void ThrowFailure(const std::string& failure) {
    // The first ": " ends the error's name, so one inside the quoted value stays in the message.
    // Every failure text passed in needs this separator.
    const auto colon = failure.find(": ");
    throw Error(failure.substr(0, colon), failure.substr(colon + 2));
}

std::string ConvertToInteger(const JsonValue& from, std::int64_t min, std::int64_t max, JsonValue& to) {
    std::int64_t number = 0;
    switch (from.kind()) {
        case Kind::Boolean:
        case Kind::Integer:
            number = from.integer();
            break;
        case Kind::Member:
            number = from.member();
            break;
        case Kind::Real:
        case Kind::Single: {
            // The range is half open because a double holds 2^63 exactly but not 2^63 - 1.
            constexpr double LIMIT = 9223372036854775808.0;  // 2^63
            // Rounds instead of cutting off; in the default rounding mode ties go to the even
            // neighbour, so 2.5 gives 2 and 3.5 gives 4.
            const double real = std::nearbyint(from.kind() == Kind::Real ? from.real() : from.single());
            // Written as a negation so that NaN, for which both comparisons are false, is turned
            // away too; casting it to an integer would be undefined.
            if (!(real >= -LIMIT && real < LIMIT)) {
                return NumberFailure(from, "integer of this size", Parsed::OutOfRange);
            }
            number = static_cast<std::int64_t>(real);
            break;
        }
        case Kind::Text: {
            const Parsed parsed = ParseInteger(from.text(), number);
            if (parsed != Parsed::Ok) return NumberFailure(from, "integer", parsed);
            break;
        }
        default:
            return CastFailure(from, "an integer");
    }
    // Narrower types are checked only here: for an unsigned 8-bit field the limits are 0 and 255,
    // so 256 becomes an OverflowError instead of wrapping to 0.
    if (number < min || number > max) return NumberFailure(from, "integer of this size", Parsed::OutOfRange);
    to = number;
    return {};
}

std::string ConvertToReal(const JsonValue& from, JsonValue& to) {
    return ConvertToNumber<double>(from, to);
}
std::string ConvertToSingle(const JsonValue& from, JsonValue& to) {
    return ConvertToNumber<float>(from, to);
}

std::string ConvertToBoolean(const JsonValue& from, JsonValue& to) {
    switch (from.kind()) {
        case Kind::Integer:
            to = from.integer() != 0;
            return {};
        case Kind::Real:
            to = from.real() != 0;
            return {};
        case Kind::Single:
            to = from.single() != 0;
            return {};
        case Kind::Member:
            to = from.member() != 0;
            return {};
        case Kind::Text: {
            std::string_view text = from.text();
            // For a blank text the search gives npos, which min turns into the full length, so
            // nothing remains. The next line then adds 1 to npos, which wraps to 0, and the empty
            // rest fails as a FormatError.
            text.remove_prefix(std::min(text.find_first_not_of(" \t\r\n"), text.size()));
            text = text.substr(0, text.find_last_not_of(" \t\r\n") + 1);
            const bool isTrue = EqualsIgnoringCase(text, "true");
            if (!isTrue && !EqualsIgnoringCase(text, "false")) {
                return NumberFailure(from, "boolean", Parsed::NoNumber);
            }
            to = isTrue;
            return {};
        }
        default:
            return CastFailure(from, "a boolean");
    }
}

std::string ConvertToText(const JsonValue& from, JsonValue& to) {
    if (from.kind() == Kind::List || from.kind() == Kind::Dictionary) return CastFailure(from, "a text");
    to = from.ToText();
    return {};
}

// Digits are tried first and need not match a member. Otherwise the numbers of all names are
// joined by OR: with A = 1 and B = 4, "A, B" gives 5. One unknown name fails the whole text.
std::optional<std::int32_t> ParseEnum(std::string_view text, MemberOfName memberOf) {
    std::int32_t number = 0;
    if (ParseInteger(text, number) == Parsed::Ok) return number;
    while (true) {
        const auto comma = text.find(',');
        std::string_view name = text.substr(0, comma);
        // Only spaces around a name are dropped, not tabs or line breaks.
        name.remove_prefix(std::min(name.find_first_not_of(' '), name.size()));
        const auto member = memberOf(name.substr(0, name.find_last_not_of(' ') + 1));
        if (!member) return std::nullopt;
        number |= *member;
        if (comma == std::string_view::npos) return number;
        text.remove_prefix(comma + 1);
    }
}

// None and an empty text count as 0. A case that breaks out of the switch, such as an integer
// beyond 32 bits or an unknown name, reaches the throw at the end.
std::int32_t ConvertEnum(const JsonValue& from, MemberOfName memberOf) {
    switch (from.kind()) {
        case Kind::None:
            return 0;
        case Kind::Boolean:
            return from.boolean() ? 1 : 0;
        case Kind::Member:
            return from.member();
        case Kind::Integer:
            if (std::in_range<std::int32_t>(from.integer())) return static_cast<std::int32_t>(from.integer());
            break;
        case Kind::Text:
            if (from.text().empty()) return 0;
            if (const auto number = ParseEnum(from.text(), memberOf)) return *number;
            break;
        default:
            break;
    }
    throw ArgumentError("not a value of this enumeration: " + from.ToText());
}

// Stricter than ConvertEnum: an integer counts only if the table has a name for it, and a text is
// looked up as a whole, without splitting at commas.
std::optional<std::int32_t> DefinedMember(const JsonValue& value, const EnumTable& members) {
    if (value.kind() == Kind::Text) return members.ValueOf(value.text());
    if (value.kind() != Kind::Integer || !std::in_range<std::int32_t>(value.integer())) return std::nullopt;
    const auto member = static_cast<std::int32_t>(value.integer());
    return members.NameOf(member).empty() ? std::nullopt : std::optional(member);
}

std::string ConvertToList(const JsonValue& from, JsonValue& to, const ListElement& element) {
    if (from.kind() != Kind::List) return CastFailure(from, "a list");
    to = from;
    const std::vector<JsonValue>& source = from.items()->values;
    // An empty list passes this test as well and stays shared. Otherwise a new list is filled, so
    // that the elements of `from` are not changed by the conversion.
    if (!std::ranges::all_of(source, element.holds)) {
        to = JsonValue(new JsonItems);
        to.items()->values.resize(source.size());
        for (std::size_t i = 0; i < source.size(); ++i) {
            JsonValue& converted = to.items()->values[i];
            if (element.holds(source[i]))
                converted = source[i];
            else if (auto failure = element.convert(source[i], converted); !failure.empty())
                return failure;
        }
    }
    // When the elements are shared, this marks the list that `from` holds as well.
    to.items()->element = element.type;
    return {};
}

}  // namespace Kd521
