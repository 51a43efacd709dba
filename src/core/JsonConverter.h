// Records: JSON objects whose fields are read and written by key. What the server, the master data and the
// device's storage say comes as records.
//
//     class CoinTossParam : public JsonConverter {
//     public:
//         using JsonConverter::JsonConverter;
//
//         JSON_FIELD(std::string, side)                    // side(), set_side(value), the key is "side"
//         JSON_FIELD(std::string, searchID, "userID")      // a key of another name
//         JSON_FIELD_OR(float, speed, 1.0F)                // 1 when the key is missing or empty
//         JSON_ENUM(Side::ID, landed, Side::ID::NULL_)     // NULL_ also when the text names no member
//         JSON_LOOSE(bool, isRare)                         // converted anew each time, never stored back
//         JSON_LIST(CoinTossParam, history)
//     };
//
// A record is a cheap handle: copying it shares the content, and so does reading a record or list out of
// another one. A new record is empty. None is nullptr and tests false; using a field of none throws. A record
// made from a record of another class has the same entries in a dictionary of its own.
//
// A typed read converts the value once and stores the result. What cannot be converted reads as 0, false, the
// empty text or none, and is reported once. A text is read by reference, which holds until the field changes.
#pragma once

#include "core/JsonDictionary.h"
#include "core/JsonList.h"

namespace PjSystem {

class JsonConverter : public JsonDictionary {
public:
    using JsonDictionary::JsonDictionary;
    JsonConverter() = default;
    explicit JsonConverter(const JsonDictionary& source) {
        for (auto [key, value] : source) Add(key, std::move(value));
    }
};

// A record with a name, as a keyed table hands it out.
template <class T>
class NamedDictionary : public JsonDictionary {
public:
    using JsonDictionary::JsonDictionary;

    const std::string& name() const { return Get<std::string>("name"); }
    void set_name(const std::string& value) { Add("name", value); }

    T param() {
        if (T known = Get<T>("param")) return known;
        T made;
        Add("param", made);
        return made;
    }
    void set_param(const T& value) { Add("param", value); }
};

// Records of one class under keys of their own.
template <class T>
class TypedJsonDictionary : public JsonDictionary {
public:
    using JsonDictionary::JsonDictionary;
    TypedJsonDictionary() = default;
    explicit TypedJsonDictionary(const JsonDictionary& source) {
        for (auto [key, value] : source) Add(key, std::move(value));
    }

    T Get(const JsonKey& key) const { return JsonDictionary::Get<T>(key); }

    NamedDictionary<T> GetAsNamedDictonary(const JsonKey& key) const {
        const T record = Get(key);
        if (!record) return nullptr;
        NamedDictionary<T> named;
        named.set_name(std::string(key.text));
        named.set_param(record);
        return named;
    }

    using JsonDictionary::Add;
    void Add(const NamedDictionary<T>& named) { Add(named.name(), named.template Get<T>("param")); }
};

}  // namespace PjSystem

// The last argument of each is the key, when it differs from the name.
#define JSON_FIELD(Type, name, ...)                                             \
    ::PjSystem::JsonRead<Type> name() const {                                   \
        static constexpr ::PjSystem::JsonKey KEY = JSON_KEY(name, __VA_ARGS__); \
        return Get<Type>(KEY);                                                  \
    }                                                                           \
    JSON_SETTER(Type, name, __VA_ARGS__)

#define JSON_FIELD_OR(Type, name, otherwise, ...)                               \
    Type name() const {                                                         \
        static constexpr ::PjSystem::JsonKey KEY = JSON_KEY(name, __VA_ARGS__); \
        return GetValueOrDefault<Type>(KEY, otherwise);                         \
    }                                                                           \
    JSON_SETTER(Type, name, __VA_ARGS__)

#define JSON_ENUM(Type, name, otherwise, ...)                                   \
    Type name() const {                                                         \
        static constexpr ::PjSystem::JsonKey KEY = JSON_KEY(name, __VA_ARGS__); \
        return SafeGetEnumValue<Type>(KEY, otherwise);                          \
    }                                                                           \
    JSON_SETTER(Type, name, __VA_ARGS__)

#define JSON_LOOSE(Type, name, ...)                                             \
    Type name() const {                                                         \
        static constexpr ::PjSystem::JsonKey KEY = JSON_KEY(name, __VA_ARGS__); \
        return Get(KEY);                                                        \
    }                                                                           \
    JSON_SETTER(Type, name, __VA_ARGS__)

#define JSON_LIST(Type, name, ...) JSON_FIELD(::PjSystem::JsonList<Type>, name, __VA_ARGS__)

#define JSON_SETTER(Type, name, ...)                                            \
    void set_##name(Type value) {                                               \
        static constexpr ::PjSystem::JsonKey KEY = JSON_KEY(name, __VA_ARGS__); \
        Add(KEY, std::move(value));                                             \
    }

#define JSON_KEY(name, ...) JSON_FIRST(__VA_ARGS__ __VA_OPT__(, ) #name)
#define JSON_FIRST(first, ...) first
