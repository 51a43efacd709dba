// Names, values and positions of enumerations.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "core/TypeExtension.h"
#include "engine/Enum.h"

namespace PjSystem {

// Positions count the members by value, negative ones last. A missing name is the empty text.
template <NamedEnum E>
class EnumUtil {
public:
    static std::string_view EnumToName(E value) { return EnumName(value); }
    static std::int32_t EnumToIdx(E value) { return NameToIdx(EnumToName(value)); }
    static std::string_view IdxToName(std::int32_t idx) {
        if (idx < 0 || idx >= std::ssize(Names())) return {};
        return Names()[static_cast<std::size_t>(idx)];
    }
    static E IdxToEnum(std::int32_t idx) { return NameToEnum(IdxToName(idx)); }

    // A name, digits, or several names with commas between them.
    static E NameToEnum(std::string_view name, E otherwise = {}) {
        const auto value = ParseEnum(name, &TypeExtension<E>::MemberOf);
        return value ? static_cast<E>(*value) : otherwise;
    }
    static std::int32_t NameToIdx(std::string_view name) {
        const auto found = std::ranges::find(Names(), name);
        return found == Names().end() ? -1 : static_cast<std::int32_t>(found - Names().begin());
    }

private:
    static const std::vector<std::string_view>& Names() {
        static const std::vector<std::string_view> names = [] {
            auto members = std::vector(EnumMembers<E>().begin(), EnumMembers<E>().end());
            const auto unsignedValue = [](const auto& member) {
                return static_cast<std::uint32_t>(member.value);
            };
            std::ranges::stable_sort(members, {}, unsignedValue);
            std::vector<std::string_view> sorted;
            for (const auto& member : members) sorted.push_back(member.name);
            return sorted;
        }();
        return names;
    }
};

// The conversions that every class around an enumeration `ID` has. Positions are those of its name table,
// which lists the members as they are declared:
//
//     class LangType : public EnumHolder<LangType> {
//     public:
//         MEMBER_ENUM(ID, MSG_LANG_TYPE_NULL, MSG_LANG_TYPE_JPN)
//         static constexpr std::string_view IDX_TO_EXT_TBL[] = {"", "jpn"};
//         ENUM_TABLE(EXT)  // IDX_TO_EXT, ID_TO_EXT, NAME_TO_EXT, EXT_TO_IDX, EXT_TO_ID, EXT_TO_NAME
//     };
//
// Outside the tables a text is empty, a position -1 and an id the member of value 0.
template <class Holder>
class EnumHolder {
public:
    // The name, or the digits of a value that is no member.
    static std::string ID_TO_NAME(auto id) { return EnumText(id); }
    static std::int32_t ID_TO_IDX(auto id) { return NAME_TO_IDX(EnumName(id)); }
    static std::int32_t NAME_TO_IDX(std::string_view name) {
        const auto members = EnumMembers<typename Holder::ID>();
        return PositionOf(name, members, [](const auto& member) { return member.name; });
    }
    static auto NAME_TO_ID(std::string_view name) {
        const auto value = EnumTable::Of<typename Holder::ID>().ValueOf(name);
        return static_cast<typename Holder::ID>(value.value_or(0));
    }
    static std::string_view IDX_TO_NAME(std::int32_t idx) {
        const auto members = EnumMembers<typename Holder::ID>();
        if (idx < 0 || idx >= std::ssize(members)) return {};
        return members[static_cast<std::size_t>(idx)].name;
    }
    static auto IDX_TO_ID(std::int32_t idx) { return NAME_TO_ID(IDX_TO_NAME(idx)); }

protected:
    static std::int32_t PositionOf(std::string_view text, const auto& table, auto textOf) {
        std::int32_t position = 0;
        for (const auto& entry : table) {
            if (textOf(entry) == text) return position;
            ++position;
        }
        return -1;
    }
    static std::string_view TextAt(std::int32_t idx, const auto& table) {
        if (idx < 0 || idx >= std::ssize(table)) return {};
        return table[static_cast<std::size_t>(idx)];
    }
};

}  // namespace PjSystem

#define ENUM_TABLE(TABLE)                                                                            \
    static std::string_view IDX_TO_##TABLE(std::int32_t idx) {                                       \
        return TextAt(idx, IDX_TO_##TABLE##_TBL);                                                    \
    }                                                                                                \
    static std::string_view ID_TO_##TABLE(ID id) {                                                   \
        return IDX_TO_##TABLE(ID_TO_IDX(id));                                                        \
    }                                                                                                \
    static std::string_view NAME_TO_##TABLE(std::string_view name) {                                 \
        return IDX_TO_##TABLE(NAME_TO_IDX(name));                                                    \
    }                                                                                                \
    static std::int32_t TABLE##_TO_IDX(std::string_view text) {                                      \
        return PositionOf(text, IDX_TO_##TABLE##_TBL, [](std::string_view entry) { return entry; }); \
    }                                                                                                \
    static ID TABLE##_TO_ID(std::string_view text) {                                                 \
        return IDX_TO_ID(TABLE##_TO_IDX(text));                                                      \
    }                                                                                                \
    static std::string_view TABLE##_TO_NAME(std::string_view text) {                                 \
        return IDX_TO_NAME(TABLE##_TO_IDX(text));                                                    \
    }
