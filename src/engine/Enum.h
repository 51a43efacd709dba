// Enumerations that know the names of their members:
//
//     ENUM(ReelState, STOPPED, SPINNING = 10, BRAKING)      in a namespace
//     MEMBER_ENUM(ID, NULL_, STRING, INT)                   in a class
//
// Any 32-bit integer can be held, so a value that came from outside need not be a member; its text is then
// its digits. Where the plain name is taken in C++, the member ends in an underscore that is not part of its
// name: NULL_ is "NULL". An explicit value is an integer or "1 << n".
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#define ENUM(Name, ...)                                            \
    enum class Name : std::int32_t { __VA_ARGS__ };                \
    [[maybe_unused]] constexpr std::string_view EnumSource(Name) { \
        return #__VA_ARGS__;                                       \
    }

#define MEMBER_ENUM(Name, ...)                           \
    enum class Name : std::int32_t { __VA_ARGS__ };      \
    friend constexpr std::string_view EnumSource(Name) { \
        return #__VA_ARGS__;                             \
    }

namespace engine {

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires { EnumSource(E{}); };

struct EnumMember {
    std::int32_t value;
    std::string_view name;
};

// What an enumeration's source text says. Read when the program first asks: to let the compiler work it out
// in every file that sees the enumeration took a sixth of each build.
class EnumTable {
public:
    explicit EnumTable(std::string_view source);

    const std::vector<EnumMember>& members() const { return members_; }
    std::string_view NameOf(std::int32_t value) const;
    std::optional<std::int32_t> ValueOf(std::string_view name) const;

    // The table is never freed, so that the last lines of the log can still name members.
    template <NamedEnum E>
    static const EnumTable& Of() {
        static const EnumTable& table = *new EnumTable(EnumSource(E{}));
        return table;
    }

private:
    std::vector<EnumMember> members_;  // as they were declared
    std::vector<EnumMember> byValue_, byName_;
};

// The members in the order in which they were declared.
template <NamedEnum E>
std::span<const EnumMember> EnumMembers() {
    return EnumTable::Of<E>().members();
}

// The member's name; empty for a value that is no member. Of several names for one value the first declared
// one counts.
template <NamedEnum E>
std::string_view EnumName(E value) {
    return EnumTable::Of<E>().NameOf(static_cast<std::int32_t>(value));
}

// The member's name, or the digits of a value that is no member.
template <NamedEnum E>
std::string EnumText(E value) {
    const auto name = EnumName(value);
    return name.empty() ? std::to_string(static_cast<std::int32_t>(value)) : std::string(name);
}

// The member of that name, letter case significant.
template <NamedEnum E>
std::optional<E> EnumFromName(std::string_view name) {
    const auto value = EnumTable::Of<E>().ValueOf(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

}  // namespace engine
