// JSON objects as handles: the base of all records, see JsonConverter.h.
#pragma once

#include <functional>
#include <iterator>
#include <string>
#include <string_view>

#include "core/ImpOperator.h"
#include "core/JsonValue.h"
#include "core/TypeExtension.h"

namespace PjSystem {

// What a typed read gives: texts by reference, everything else by value.
template <class T>
using JsonRead = std::conditional_t<std::same_as<T, std::string>, const std::string&, T>;

class JsonDictionary {
public:
    JsonDictionary() : entries_(new JsonEntries) {}
    JsonDictionary(std::nullptr_t) {}
    explicit JsonDictionary(std::string_view json) : JsonDictionary() { MergeJSON(json); }
    explicit JsonDictionary(const std::string& json) : JsonDictionary(std::string_view(json)) {}
    explicit JsonDictionary(const char* json) : JsonDictionary(std::string_view(json)) {}

    explicit operator bool() const { return static_cast<bool>(entries_); }
    bool isEmpty() const { return entries().list.empty(); }
    std::size_t size() const { return entries().list.size(); }
    bool ContainsKey(const JsonKey& key) const { return entries(key.text).Find(key) != nullptr; }

    // Replaces in place or adds at the end. A member of an enumeration is stored as its number.
    void Add(const JsonKey& key, JsonValue value);
    void SafeAdd(const JsonKey& key, JsonValue value) {
        if (!ContainsKey(key)) Add(key, std::move(value));
    }
    void Update(const JsonKey& key, JsonValue value) {
        if (ContainsKey(key)) Add(key, std::move(value));
    }
    bool Remove(const JsonKey& key) { return entries(key.text).Remove(key); }
    void Clear() { entries().Clear(); }

    // The typed read: converts once, stores the result, and gives T's default for what is missing.
    template <class T>
    JsonRead<T> Get(const JsonKey& key) const {
        using Type = TypeExtension<T>;
        const JsonValue* value = entries(key.text).Find(key);
        if (!value || value->IsNone()) return Type::Read(NONE);
        if (!Type::Holds(*value)) value = &Convert(key, *value, &Type::Convert, Type::Default());
        return Type::Read(*value);
    }

    // With a default for a missing key, none and the empty text. A failed conversion stores the default.
    template <class T>
    T GetValueOrDefault(const JsonKey& key, T otherwise) const {
        using Type = TypeExtension<T>;
        const JsonValue* value = entries(key.text).Find(key);
        if (!value || value->IsNone() || value->IsEmptyText()) return otherwise;
        if (!Type::Holds(*value)) value = &Convert(key, *value, &Type::Convert, otherwise);
        return Type::Read(*value);
    }
    template <class T>
    T SafeGet(const JsonKey& key) const {
        return GetValueOrDefault<T>(key, TypeExtension<T>::Read(NONE));
    }

    // Gives the default also for a text or number that is no member of E.
    template <NamedEnum E>
    E SafeGetEnumValue(const JsonKey& key, E otherwise) const {
        const JsonValue* const value = entries(key.text).Find(key);
        if (!value || value->IsNone() || value->IsEmptyText()) return otherwise;
        if (!value->IsMemberOf<E>()) {
            const auto member = DefinedMember(*value, EnumTable::Of<E>());
            const E known = member ? static_cast<E>(*member) : otherwise;
            entries().Put(key, known);
            return known;
        }
        return static_cast<E>(value->member());
    }

    // The loose read: converts anew each time and stores nothing.
    ImpOperator Get(const JsonKey& key) const { return SafeGetObjectValue(key); }
    ImpOperator SafeGetObjectValue(const JsonKey& key, const JsonValue& otherwise = nullptr) const;

    // The member that the text names, also by digits.
    template <NamedEnum E>
    E SafeGetObjectEnum(const JsonKey& key, E otherwise) const {
        const std::string text = Get(key);
        const auto value = ParseEnum(text, &TypeExtension<E>::MemberOf);
        return value ? static_cast<E>(*value) : otherwise;
    }

    // A deep copy through the JSON text, so that it holds values as they are read.
    template <class T = JsonDictionary>
    T Copy() const {
        return T(ToJSON());
    }

    // A record of another class with the same top-level entries.
    template <class T>
    T ToSubClass() const {
        return T(*this);
    }

    // The same record under another class: changes reach both.
    template <class T>
    T As() const {
        return Of<T>(ToJsonValue(*this));
    }

    std::string ToJSON() const;
    std::string ToYAML() const;

    // Sets every entry of the text, which is JSON or plain YAML, and leaves other entries as they are.
    void MergeJSON(std::string_view text);
    void Merge(const JsonDictionary& source);

    // Equal content in any order. Whether two handles are the same record, `IsSame` tells.
    friend bool operator==(const JsonDictionary& a, const JsonDictionary& b) {
        return ToJsonValue(a) == ToJsonValue(b);
    }
    bool IsSame(const JsonDictionary& other) const { return entries_.get() == other.entries_.get(); }

    friend JsonValue ToJsonValue(const JsonDictionary& record) {
        return record ? JsonValue(record.entries_.get()) : JsonValue();
    }

    // Walks the entries as [key, value] in their order; entries may come and go meanwhile.
    struct Field {
        std::string key;
        JsonValue value;
    };
    class Iterator {
    public:
        using value_type = Field;
        using difference_type = std::ptrdiff_t;

        explicit Iterator(JsonEntries& entries) : entries_(&entries) {}
        Field operator*() const {
            return {entries_->list[position_].key->text, entries_->list[position_].value};
        }
        Iterator& operator++() {
            ++position_;
            return *this;
        }
        void operator++(int) { ++position_; }
        bool operator==(std::default_sentinel_t) const { return position_ >= entries_->list.size(); }

    private:
        JsonEntries* entries_;
        std::size_t position_ = 0;
    };
    Iterator begin() const { return Iterator(entries()); }
    std::default_sentinel_t end() const { return {}; }

    // The record that a value holds, under the class T.
    template <class T>
    static T Of(const JsonValue& value) {
        T record(nullptr);
        if (!value.IsNone()) static_cast<JsonDictionary&>(record).entries_ = JsonShared(value.entries());
        return record;
    }

private:
    static const JsonValue NONE;

    JsonEntries& entries(std::string_view wanted = "the content") const {
        if (!entries_) ThrowNone(wanted);
        return *entries_;
    }

    using Converter = std::string (*)(const JsonValue& from, JsonValue& to);
    const JsonValue& Convert(const JsonKey& key, const JsonValue& from, Converter convert,
                             JsonValue otherwise) const;
    [[noreturn]] static void ThrowNone(std::string_view wanted);

    JsonShared<JsonEntries> entries_;
};

// Told of each value that a typed read could not convert: its key, the failure ("FormatError: ...") and the
// record as it was. Each thread has its own hook; without one the failure goes to the log.
using JsonFailureHook =
    std::function<void(const std::string& key, const std::string& failure, const JsonDictionary& record)>;
void SetJsonFailureHook(JsonFailureHook hook);

}  // namespace PjSystem

namespace Kd521 {

template <std::derived_from<JsonDictionary> T>
struct TypeExtension<T> {
    static bool Holds(const JsonValue& value) { return value.kind() == JsonValue::Kind::Dictionary; }
    static T Read(const JsonValue& value) { return JsonDictionary::Of<T>(value); }
    static std::string Convert(const JsonValue& from, JsonValue& to) {
        if (!from.IsNone()) return CastFailure(from, "a record");
        to = JsonValue(new JsonEntries);
        return {};
    }
    static JsonValue Default() { return nullptr; }
};

}  // namespace Kd521
