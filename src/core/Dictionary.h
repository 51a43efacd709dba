// A dictionary that is walked in the order in which its keys were first added, with the operations of
// std::map.
#pragma once

#include <algorithm>
#include <concepts>
#include <cstddef>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/Names.h"
#include "engine/Log.h"

namespace PjSystem {

// The position of each key in a dictionary. All dictionaries with one type of key share this class, as
// compilers take long over it.
template <class Key>
class KeyPositions {
public:
    // Also tells `Dictionary` that it has no index at present.
    bool empty() const { return positions_.empty(); }
    void clear() { positions_.clear(); }
    void Add(const Key& key, std::size_t position);
    template <class K>
    std::size_t Find(const K& key, std::size_t otherwise) const {
        const auto found = positions_.find(key);
        return found == positions_.end() ? otherwise : found->second;
    }

private:
    struct Hash {
        using is_transparent = void;
        // Hashes a std::string and a string_view alike, so that a text can be looked up without
        // making a std::string of it. Other keys are hashed as `Key`.
        std::size_t operator()(const auto& key) const {
            using Hashed = std::conditional_t<std::convertible_to<decltype(key), std::string_view>,
                                              std::string_view, Key>;
            return std::hash<Hashed>()(key);
        }
    };
    std::unordered_map<Key, std::size_t, Hash, std::equal_to<>> positions_;
};
template <class Key>
void KeyPositions<Key>::Add(const Key& key, std::size_t position) {
    // Keeps the old position of a known key, so the positions have to be cleared before entries
    // that have moved are added again.
    positions_.emplace(key, position);
}

// Keeps the entries in a vector, in order, and beside it an index from key to place once there are
// more than `MOST_WITHOUT_INDEX`. Each change of the vector has to keep the two in step. Unlike in
// std::map, adding or erasing can move other entries, so iterators and references do not outlast
// it. Keys can be written through an iterator but must not be, as the index would still know the
// old ones.
template <class Key, class T>
class Dictionary {
public:
    using key_type = Key;
    using mapped_type = T;
    using value_type = std::pair<Key, T>;
    using iterator = typename std::vector<value_type>::iterator;
    using const_iterator = typename std::vector<value_type>::const_iterator;

    Dictionary() = default;
    Dictionary(std::initializer_list<value_type> entries) {
        // Of entries with the same key the last value wins, at the place of the first.
        for (const auto& [key, value] : entries) insert_or_assign(key, value);
    }

    std::size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    iterator begin() { return entries_.begin(); }
    iterator end() { return entries_.end(); }
    const_iterator begin() const { return entries_.begin(); }
    const_iterator end() const { return entries_.end(); }

    template <class K>
    iterator find(const K& key) {
        // `Position` gives the number of entries for a key that is not there, which makes this
        // `end()`.
        return entries_.begin() + Position(key);
    }
    template <class K>
    const_iterator find(const K& key) const {
        return entries_.begin() + Position(key);
    }
    template <class K>
    bool contains(const K& key) const {
        return find(key) != end();
    }

    T& at(const Key& key) {
        const auto found = find(key);
        if (found == end()) throw ArgumentError("a key that the dictionary lacks");
        return found->second;
    }
    const T& at(const Key& key) const { return const_cast<Dictionary*>(this)->at(key); }
    // Adds an empty value for a key that is not there, so it is no way to ask for one; `find` and
    // `at` add nothing.
    T& operator[](const Key& key) { return try_emplace(key).first->second; }

    template <class... Arguments>
    std::pair<iterator, bool> try_emplace(const Key& key, Arguments&&... arguments) {
        // The value is built only for a new key; for a known one the arguments stay unused.
        if (const auto known = find(key); known != end()) return {known, false};
        entries_.emplace_back(key, T(std::forward<Arguments>(arguments)...));
        // The 17th entry brings the index, for all entries at once; later ones are added to it
        // singly.
        if (entries_.size() == MOST_WITHOUT_INDEX + 1)
            FillIndex();
        else if (!positions_.empty())
            positions_.Add(key, entries_.size() - 1);
        return {entries_.end() - 1, true};
    }
    template <class V>
    std::pair<iterator, bool> insert_or_assign(const Key& key, V&& value) {
        if (const auto known = find(key); known != end()) {
            known->second = std::forward<V>(value);
            return {known, false};
        }
        return try_emplace(key, std::forward<V>(value));
    }

    iterator erase(iterator entry) {
        const auto next = entries_.erase(entry);
        // All entries behind the erased one have moved up by one, so their positions are wrong and
        // the index is built anew. With 16 entries or fewer it stays empty, and the next growth to
        // 17 fills it.
        positions_.clear();
        if (entries_.size() > MOST_WITHOUT_INDEX) FillIndex();
        return next;
    }
    std::size_t erase(const Key& key) {
        const auto found = find(key);
        if (found == end()) return 0;
        erase(found);
        return 1;
    }
    void clear() {
        entries_.clear();
        positions_.clear();
    }

    // The order counts: the same entries added in another order are not equal.
    friend bool operator==(const Dictionary& a, const Dictionary& b) { return a.entries_ == b.entries_; }

private:
    static constexpr std::size_t MOST_WITHOUT_INDEX = 16;

    // Texts of all types are looked for by the same code, as a string_view.
    template <class K>
    std::ptrdiff_t Position(const K& key) const {
        // Calls itself once with a string_view, which then takes the other branch.
        if constexpr (std::is_same_v<Key, std::string> && !std::is_same_v<K, std::string_view>) {
            return Position(std::string_view(key));
        } else {
            if (!positions_.empty())
                return static_cast<std::ptrdiff_t>(positions_.Find(key, entries_.size()));
            std::ptrdiff_t position = 0;
            // Ends at the number of entries when no key fits, the same answer that `Find` is given
            // for a missing key.
            for (const value_type& entry : entries_) {
                if (entry.first == key) break;
                ++position;
            }
            return position;
        }
    }
    void FillIndex() {
        for (std::size_t i = 0; i < entries_.size(); ++i) positions_.Add(entries_[i].first, i);
    }

    std::vector<value_type> entries_;
    // Filled once there are too many entries to look through.
    KeyPositions<Key> positions_;
};

}  // namespace PjSystem
