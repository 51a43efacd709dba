// Enumerations that know the names of their members:
//
//     ENUM(ReelState, STOPPED, SPINNING = 10, BRAKING)      in a namespace
//     MEMBER_ENUM(ID, NULL_, STRING, INT)                   in a class
//
// Any 32-bit integer can be held, so a value that came from outside need not be a member; its text is then
// its digits. Where the plain name is taken in C++, the member ends in an underscore that is not part of its
// name: NULL_ is "NULL". An explicit value is an integer or "1 << n".
#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#define ENUM(Name, ...)                                          \
    enum class Name : std::int32_t { __VA_ARGS__ };              \
    [[maybe_unused]] constexpr std::string_view EnumSource(Name) { return #__VA_ARGS__; }

#define MEMBER_ENUM(Name, ...)                                   \
    enum class Name : std::int32_t { __VA_ARGS__ };              \
    friend constexpr std::string_view EnumSource(Name) { return #__VA_ARGS__; }

namespace engine {

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires { EnumSource(E{}); };

template <class E>
struct EnumMember {
    E value;
    std::string_view name;
};

namespace detail {

constexpr std::string_view Trimmed(std::string_view text) {
    const auto first = text.find_first_not_of(" \n\t");
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(" \n\t") - first + 1);
}

consteval std::int64_t NumberIn(std::string_view text) {
    text = Trimmed(text);
    if (const auto shift = text.find("<<"); shift != std::string_view::npos) {
        return NumberIn(text.substr(0, shift)) << NumberIn(text.substr(shift + 2));
    }
    const bool negative = text.starts_with('-');
    if (negative) text.remove_prefix(1);
    const bool hexadecimal = text.starts_with("0x") || text.starts_with("0X");
    if (hexadecimal) text.remove_prefix(2);
    if (text.empty()) throw "an enumeration value must be an integer";
    std::int64_t number = 0;
    for (const char c : text) {
        if (c == '\'') continue;
        const char lower = c >= 'A' && c <= 'F' ? static_cast<char>(c - 'A' + 'a') : c;
        if (lower >= '0' && lower <= '9') number = number * (hexadecimal ? 16 : 10) + (lower - '0');
        else if (hexadecimal && lower >= 'a' && lower <= 'f') number = number * 16 + (lower - 'a' + 10);
        else throw "an enumeration value must be an integer";
    }
    return negative ? -number : number;
}

consteval std::size_t CountMembers(std::string_view source) {
    source = Trimmed(source);
    if (source.ends_with(',')) source.remove_suffix(1);
    return static_cast<std::size_t>(std::ranges::count(source, ',')) + 1;
}

template <NamedEnum E>
consteval auto ReadMembers() {
    std::array<EnumMember<E>, CountMembers(EnumSource(E{}))> members{};
    std::string_view rest = EnumSource(E{});
    std::int64_t next = 0;
    for (auto& member : members) {
        const auto comma = rest.find(',');
        const auto text = rest.substr(0, comma);
        const auto equals = text.find('=');
        if (equals != std::string_view::npos) next = NumberIn(text.substr(equals + 1));
        member.value = static_cast<E>(next++);
        member.name = Trimmed(text.substr(0, equals));
        if (member.name.ends_with('_')) member.name.remove_suffix(1);
        if (comma != std::string_view::npos) rest.remove_prefix(comma + 1);
    }
    return members;
}

template <NamedEnum E>
inline constexpr auto MEMBERS = ReadMembers<E>();

template <NamedEnum E>
inline constexpr auto MEMBERS_BY_NAME = [] {
    auto members = MEMBERS<E>;
    std::ranges::sort(members, {}, &EnumMember<E>::name);
    return members;
}();

template <NamedEnum E>
inline constexpr bool COUNTS_FROM_ZERO = [] {
    for (std::size_t i = 0; i < MEMBERS<E>.size(); ++i) {
        if (MEMBERS<E>[i].value != static_cast<E>(i)) return false;
    }
    return true;
}();

// Of several names for one value the first declared one counts.
template <NamedEnum E>
inline constexpr auto POSITIONS_BY_VALUE = [] {
    std::array<std::uint16_t, MEMBERS<E>.size()> positions{};
    for (std::size_t i = 0; i < positions.size(); ++i) positions[i] = static_cast<std::uint16_t>(i);
    std::ranges::sort(positions, [](auto a, auto b) {
        const auto &left = MEMBERS<E>[a].value, &right = MEMBERS<E>[b].value;
        return left == right ? a < b : left < right;
    });
    return positions;
}();

}  // namespace detail

// The members in the order in which they were declared.
template <NamedEnum E>
constexpr std::span<const EnumMember<E>> EnumMembers() {
    return detail::MEMBERS<E>;
}

// The member's name; empty for a value that is no member.
template <NamedEnum E>
constexpr std::string_view EnumName(E value) {
    const auto& members = detail::MEMBERS<E>;
    if constexpr (detail::COUNTS_FROM_ZERO<E>) {
        const auto position = static_cast<std::size_t>(value);
        return position < members.size() ? members[position].name : std::string_view();
    } else {
        const auto& positions = detail::POSITIONS_BY_VALUE<E>;
        const auto found = std::ranges::lower_bound(positions, value, {}, [&](auto i) { return members[i].value; });
        if (found == positions.end() || members[*found].value != value) return {};
        return members[*found].name;
    }
}

// The member's name, or the digits of a value that is no member.
template <NamedEnum E>
std::string EnumText(E value) {
    const auto name = EnumName(value);
    return name.empty() ? std::to_string(static_cast<std::int32_t>(value)) : std::string(name);
}

// The member of that name, letter case significant.
template <NamedEnum E>
constexpr std::optional<E> EnumFromName(std::string_view name) {
    const auto& members = detail::MEMBERS_BY_NAME<E>;
    const auto found = std::ranges::lower_bound(members, name, {}, &EnumMember<E>::name);
    if (found == members.end() || found->name != name) return std::nullopt;
    return found->value;
}

}  // namespace engine
