/*
 * Frees, compares and prints values, and keeps the entries of dictionaries findable. A dictionary
 * is a list in order of insertion; small ones are searched from the front, larger ones through a
 * table of slots that is probed from the hash onwards. A slot holds a position + 1, with 0 for a
 * free one, so whatever changes positions in the list must bring the table in line with it.
 */
#include "core/JsonValue.h"

#include <algorithm>
#include <bit>

#include "core/Numbers.h"

namespace PjSystem {

constexpr std::size_t MOST_ENTRIES_WITHOUT_SLOTS = 16;

JsonValue::JsonValue(JsonItems* items) : JsonValue(Kind::List, items) {}
JsonValue::JsonValue(JsonEntries* entries) : JsonValue(Kind::Dictionary, entries) {}

// Runs when the last handle is gone. The nodes have no virtual destructor, so the kind must select
// the type to delete; only a dictionary is left for the default.
void JsonValue::Free() {
    switch (kind_) {
        case Kind::Text:
            delete static_cast<JsonText*>(content_.node);
            break;
        case Kind::List:
            delete static_cast<JsonItems*>(content_.node);
            break;
        default:
            delete static_cast<JsonEntries*>(content_.node);
            break;
    }
}

const std::string& JsonValue::text() const {
    // The result is a reference, so values of other kinds need an empty text that outlives the
    // call.
    static const std::string EMPTY;
    return kind_ == Kind::Text ? static_cast<const JsonText*>(content_.node)->text : EMPTY;
}

std::string JsonValue::memberText() const {
    const auto name = content_.name(member_);
    // A number without a name is given in digits: 7 becomes "7".
    return name.empty() ? std::to_string(member_) : std::string(name);
}

bool JsonValue::operator==(const JsonValue& other) const {
    // Kinds are not converted, so the integer 1 differs from the real 1.0.
    if (kind_ != other.kind_) return false;
    switch (kind_) {
        case Kind::None:
            return true;
        case Kind::Boolean:
        case Kind::Integer:
            // Booleans are stored in the integer field, so one comparison serves both.
            return integer() == other.integer();
        case Kind::Real:
            return real() == other.real();
        case Kind::Single:
            return single() == other.single();
        case Kind::Member:
            return member_ == other.member_ && content_.name == other.content_.name;
        case Kind::Text:
            return text() == other.text();
        case Kind::List:
            return items() == other.items() || items()->values == other.items()->values;
        case Kind::Dictionary:
            break;
    }
    if (entries() == other.entries()) return true;
    // Keys are unique, so with equal sizes it is enough to find each entry on one side in the
    // other.
    if (entries()->list.size() != other.entries()->list.size()) return false;
    return std::ranges::all_of(entries()->list, [&](const JsonEntries::Entry& entry) {
        const JsonValue* const counterpart = other.entries()->Find({entry.key->text, entry.hash});
        return counterpart && *counterpart == entry.value;
    });
}

std::string JsonValue::ToText() const {
    switch (kind_) {
        case Kind::None:
            return {};
        case Kind::Boolean:
            return boolean() ? "True" : "False";
        case Kind::Integer:
            return std::to_string(integer());
        case Kind::Real:
            return PjSystem::ToText(real());
        case Kind::Single:
            return PjSystem::ToText(single());
        case Kind::Member:
            return memberText();
        case Kind::Text:
            return text();
        case Kind::List:
            return "(list)";
        case Kind::Dictionary:
            return "(record)";
    }
    return {};
}

JsonValue& JsonEntries::Put(const JsonKey& key, JsonValue value) {
    if (JsonValue* const known = Find(key)) return *known = std::move(value);
    return Append(JsonShared(new JsonText(key.text, key.hash)), std::move(value));
}

JsonValue& JsonEntries::Append(JsonShared<JsonText> key, JsonValue value) {
    // Read before the key is moved into the entry. The reference returned below holds only until
    // the list grows or shrinks.
    const std::uint32_t hash = key->hash;
    list.push_back({std::move(key), hash, std::move(value)});
    // At least half of the slots stay free. The 17th entry builds the first table, with 68 rounded
    // up to 128 slots; the 65th makes 130 > 128 and leads to 512.
    if (list.size() * 2 > slots_.size() && list.size() > MOST_ENTRIES_WITHOUT_SLOTS) {
        FillSlots();
    } else if (!slots_.empty()) {
        std::size_t slot = hash & (slots_.size() - 1);
        while (slots_[slot] != 0) slot = (slot + 1) & (slots_.size() - 1);
        slots_[slot] = static_cast<std::uint32_t>(list.size());
    }
    return list.back().value;
}

bool JsonEntries::Remove(const JsonKey& key) {
    const auto removed = std::erase_if(
        list, [&](const Entry& entry) { return entry.hash == key.hash && entry.key->text == key.text; });
    if (removed != 0) {
        // Later entries have moved up, so all stored positions are out of date. With 16 entries or
        // fewer the table stays empty and Find searches the list again.
        slots_.clear();
        if (list.size() > MOST_ENTRIES_WITHOUT_SLOTS) FillSlots();
    }
    return removed != 0;
}

void JsonEntries::Clear() {
    list.clear();
    slots_.clear();
}

void JsonEntries::CopyFrom(const JsonEntries& other) {
    list = other.list;
    // Slots hold positions and not pointers, so they fit the copied list as they are. The count of
    // uses belongs to each node and is not copied.
    slots_ = other.slots_;
}

JsonValue* JsonEntries::FindInSlots(const JsonKey& key) {
    // The number of slots is a power of two, so the mask wraps the probe around. The search ends
    // at the first free slot, which the table must therefore have.
    const std::size_t mask = slots_.size() - 1;
    for (std::size_t slot = key.hash & mask; slots_[slot] != 0; slot = (slot + 1) & mask) {
        Entry& entry = list[slots_[slot] - 1];
        if (entry.hash == key.hash && entry.key->text == key.text) return &entry.value;
    }
    return nullptr;
}

void JsonEntries::FillSlots() {
    slots_.assign(std::bit_ceil(list.size() * 4), 0);
    for (std::size_t i = 0; i < list.size(); ++i) {
        std::size_t slot = list[i].hash & (slots_.size() - 1);
        while (slots_[slot] != 0) slot = (slot + 1) & (slots_.size() - 1);
        slots_[slot] = static_cast<std::uint32_t>(i + 1);
    }
}

}  // namespace PjSystem
