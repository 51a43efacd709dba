// One value of a record as 16 bytes: none, boolean, integer, real, member of an enumeration, or a handle on a
// shared text, list or dictionary. Copying a value shares what it holds.
//
// Counts of handles are plain numbers: a record and all it shares with others stay in one thread.
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/Names.h"
#include "engine/Enum.h"
#include "engine/Log.h"

namespace PjSystem {

// A key with its hash, which is worked out by the compiler for keys that are written in the code.
struct JsonKey {
    constexpr JsonKey(std::string_view key) : text(key), hash(2166136261u) {
        for (const char c : key) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    }
    constexpr JsonKey(const char* key) : JsonKey(std::string_view(key)) {}
    JsonKey(const std::string& key) : JsonKey(std::string_view(key)) {}
    constexpr JsonKey(std::string_view key, std::uint32_t knownHash) : text(key), hash(knownHash) {}

    std::string_view text;
    std::uint32_t hash;
};

struct JsonNode {
    std::uint32_t uses = 0;
};

struct JsonText : JsonNode {
    explicit JsonText(std::string_view value, std::uint32_t keyHash = 0) : hash(keyHash), text(value) {}
    explicit JsonText(std::string&& value) : text(std::move(value)) {}

    std::uint32_t hash = 0;  // of keys only
    std::string text;
};

struct JsonItems;
struct JsonEntries;

// A counted handle on a node; may be none.
template <class Node>
class JsonShared {
public:
    JsonShared() = default;
    explicit JsonShared(Node* node) : node_(node) {
        if (node_) ++node_->uses;
    }
    JsonShared(const JsonShared& other) : JsonShared(other.node_) {}
    JsonShared(JsonShared&& other) noexcept : node_(std::exchange(other.node_, nullptr)) {}
    JsonShared& operator=(JsonShared other) noexcept {
        std::swap(node_, other.node_);
        return *this;
    }
    ~JsonShared() {
        if (node_ && --node_->uses == 0) delete node_;
    }

    Node* get() const { return node_; }
    Node* operator->() const { return node_; }
    Node& operator*() const { return *node_; }
    explicit operator bool() const { return node_ != nullptr; }

private:
    Node* node_ = nullptr;
};

// What other types put into a value: `JsonValue ToJsonValue(const X&)`, found beside the type X.
template <class T>
concept JsonConvertible = requires(const T& value) { ToJsonValue(value); };

class JsonValue {
public:
    enum class Kind : std::uint8_t { None, Boolean, Integer, Real, Single, Member, Text, List, Dictionary };
    using MemberName = std::string_view (*)(std::int32_t);

    JsonValue() = default;
    JsonValue(std::nullptr_t) {}
    JsonValue(std::same_as<bool> auto value) : kind_(Kind::Boolean) { content_.integer = value; }
    JsonValue(double value) : kind_(Kind::Real) { content_.real = value; }
    JsonValue(float value) : kind_(Kind::Single) { content_.single = value; }
    template <std::integral T>
        requires(!std::same_as<T, bool>)
    JsonValue(T value) : kind_(Kind::Integer) {
        if (!std::in_range<std::int64_t>(value)) throw ArgumentError("a number beyond 64 bits with sign");
        content_.integer = static_cast<std::int64_t>(value);
    }
    template <NamedEnum E>
    JsonValue(E value) : kind_(Kind::Member), member_(static_cast<std::int32_t>(value)) {
        content_.name = &NameOf<E>;
    }
    JsonValue(std::string&& text) : JsonValue(Kind::Text, new JsonText(std::move(text))) {}
    JsonValue(std::string_view text) : JsonValue(Kind::Text, new JsonText(text)) {}
    JsonValue(const std::string& text) : JsonValue(std::string_view(text)) {}
    JsonValue(const char* text) : JsonValue(std::string_view(text)) {}
    explicit JsonValue(JsonItems* items);
    explicit JsonValue(JsonEntries* entries);
    JsonValue(const JsonConvertible auto& value) : JsonValue(ToJsonValue(value)) {}
    template <class T>
    JsonValue(const std::optional<T>& value) : JsonValue(value ? JsonValue(*value) : JsonValue()) {}

    JsonValue(const JsonValue& other) : kind_(other.kind_), member_(other.member_), content_(other.content_) {
        if (kind_ >= Kind::Text) ++content_.node->uses;
    }
    JsonValue(JsonValue&& other) noexcept
        : kind_(other.kind_), member_(other.member_), content_(other.content_) {
        other.kind_ = Kind::None;
        other.content_.integer = 0;
    }
    JsonValue& operator=(JsonValue other) noexcept {
        std::swap(kind_, other.kind_);
        std::swap(member_, other.member_);
        std::swap(content_, other.content_);
        return *this;
    }
    ~JsonValue() {
        if (kind_ >= Kind::Text && --content_.node->uses == 0) Free();
    }

    Kind kind() const { return kind_; }
    bool IsNone() const { return kind_ == Kind::None; }
    bool IsEmptyText() const { return kind_ == Kind::Text && text().empty(); }

    // Each is for values of its own kind; a value that is none gives 0, false, the empty text and null.
    bool boolean() const { return content_.integer != 0; }
    std::int64_t integer() const { return content_.integer; }
    double real() const { return content_.real; }
    float single() const { return content_.single; }
    std::int32_t member() const { return member_; }
    const std::string& text() const;
    JsonItems* items() const;
    JsonEntries* entries() const;

    template <NamedEnum E>
    bool IsMemberOf() const {
        return kind_ == Kind::Member && content_.name == &NameOf<E>;
    }
    std::string memberText() const;

    // Same kind and same content, lists in order, dictionaries in any order.
    bool operator==(const JsonValue& other) const;

    // The value as a text, as loosely typed reads take it; empty for none.
    std::string ToText() const;

private:
    JsonValue(Kind kind, JsonNode* node) : kind_(kind) {
        content_.node = node;
        ++node->uses;
    }
    void Free();

    template <NamedEnum E>
    static std::string_view NameOf(std::int32_t value) {
        return EnumName(static_cast<E>(value));
    }

    Kind kind_ = Kind::None;
    std::int32_t member_ = 0;
    union {
        std::int64_t integer;
        double real;
        float single;
        MemberName name;
        JsonNode* node;
    } content_ = {0};
};

// The shared content of a list.
struct JsonItems : JsonNode {
    std::vector<JsonValue> values;
    const void* element = nullptr;  // the element type that all values are known to have
};

// The shared content of a dictionary: its entries in the order in which their keys were first added.
struct JsonEntries : JsonNode {
    struct Entry {
        JsonShared<JsonText> key;
        std::uint32_t hash;
        JsonValue value;
    };

    JsonValue* Find(const JsonKey& key) {
        if (!slots_.empty()) return FindInSlots(key);
        for (Entry& entry : list) {
            if (entry.hash == key.hash && entry.key->text == key.text) return &entry.value;
        }
        return nullptr;
    }

    // Replaces in place or adds at the end.
    JsonValue& Put(const JsonKey& key, JsonValue value);
    // Adds an entry whose key is known to be new.
    JsonValue& Append(JsonShared<JsonText> key, JsonValue value);
    bool Remove(const JsonKey& key);
    void Clear();
    void CopyFrom(const JsonEntries& other);

    std::vector<Entry> list;

private:
    JsonValue* FindInSlots(const JsonKey& key);
    void FillSlots();

    // Positions + 1 by hash, once there are too many entries to look through.
    std::vector<std::uint32_t> slots_;
};

inline JsonItems* JsonValue::items() const {
    return static_cast<JsonItems*>(content_.node);
}
inline JsonEntries* JsonValue::entries() const {
    return static_cast<JsonEntries*>(content_.node);
}

}  // namespace PjSystem
