/*
 * Parses the text of an enumeration's member list into a table that is kept in three orders: as
 * declared, by value and by name. The constructor splits and sorts; the look-ups then search by
 * halving. Names are views into the source text, which must therefore outlive the table, as the
 * macros' string literals do.
 */
#include "engine/Enum.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

namespace engine {

namespace {

std::string_view Trimmed(std::string_view text) {
    const auto first = text.find_first_not_of(" \n\t");
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(" \n\t") - first + 1);
}

// Each side of a shift is read by a call of its own, so "1 << 4" gives 16. Base 0 also accepts
// hexadecimal, and digit separators are dropped first. Leftover text, such as another member's
// name, throws.
std::int64_t NumberIn(std::string_view source) {
    if (const auto shift = source.find("<<"); shift != std::string_view::npos) {
        return NumberIn(source.substr(0, shift)) << NumberIn(source.substr(shift + 2));
    }
    std::string digits(Trimmed(source));
    std::erase(digits, '\'');
    char* end = nullptr;
    const std::int64_t number = std::strtoll(digits.c_str(), &end, 0);
    if (digits.empty() || *end) throw std::logic_error("an enumeration value must be an integer: " + digits);
    return number;
}

// The list must be sorted by the same field that is searched. Among equal keys the first is found.
template <class Key>
const EnumMember* FindIn(const std::vector<EnumMember>& sorted, const Key& key, Key EnumMember::* field) {
    const auto found = std::ranges::lower_bound(sorted, key, {}, field);
    return found == sorted.end() || (*found).*field != key ? nullptr : &*found;
}

}  // namespace

EnumTable::EnumTable(std::string_view source) {
    source = Trimmed(source);
    // A trailing comma would otherwise yield a nameless last member.
    if (source.ends_with(',')) source.remove_suffix(1);
    // Counting goes on from an explicit value: "A, B = 10, C" gives 0, 10, 11.
    for (std::int64_t next = 0;; ++next) {
        const auto comma = source.find(',');
        const auto member = source.substr(0, comma);
        const auto equals = member.find('=');
        if (equals != std::string_view::npos) next = NumberIn(member.substr(equals + 1));
        auto name = Trimmed(member.substr(0, equals));
        if (name.ends_with('_')) name.remove_suffix(1);
        members_.push_back({static_cast<std::int32_t>(next), name});
        if (comma == std::string_view::npos) break;
        source.remove_prefix(comma + 1);
    }
    byValue_ = byName_ = members_;
    // Stable, so that of several names for one value the first declared stays in front, where
    // NameOf finds it.
    std::ranges::stable_sort(byValue_, {}, &EnumMember::value);
    std::ranges::sort(byName_, {}, &EnumMember::name);
}

std::string_view EnumTable::NameOf(std::int32_t value) const {
    const EnumMember* member = FindIn(byValue_, value, &EnumMember::value);
    return member ? member->name : std::string_view();
}

std::optional<std::int32_t> EnumTable::ValueOf(std::string_view name) const {
    const EnumMember* member = FindIn(byName_, name, &EnumMember::name);
    return member ? std::optional(member->value) : std::nullopt;
}

}  // namespace engine
