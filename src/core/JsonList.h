// JSON arrays as handles. Like a record, a copy shares the content, and a list read out of a record belongs
// to it. None, which a missing key gives, reads as a list without elements.
#pragma once

#include <algorithm>
#include <compare>
#include <initializer_list>
#include <ranges>

#include "core/Errors.h"
#include "core/JsonDictionary.h"
#include "core/JsonText.h"

namespace PjSystem {

[[noreturn]] void ThrowOutsideList(std::size_t position, std::size_t size);

template <class T>
class JsonList {
    using Type = TypeExtension<T>;

public:
    using value_type = T;

    JsonList() : items_(new JsonItems) { items_->element = &ELEMENT; }
    JsonList(std::nullptr_t) {}
    JsonList(std::initializer_list<T> values) : JsonList() { AddRange(values); }
    explicit JsonList(std::string_view json) : JsonList() { MergeJSON(json); }
    template <std::ranges::input_range Range>
        requires std::convertible_to<std::ranges::range_reference_t<Range>, T> &&
                 (!std::convertible_to<Range, std::string_view>) &&
                 (!std::same_as<std::decay_t<Range>, JsonList>)
    JsonList(Range&& values) : JsonList() {
        AddRange(values);
    }

    explicit operator bool() const { return static_cast<bool>(items_); }
    std::size_t size() const { return items_ ? items_->values.size() : 0; }
    bool empty() const { return size() == 0; }

    JsonRead<T> operator[](std::size_t position) const {
        if (position >= size()) ThrowOutside(position);
        JsonValue& value = items_->values[position];
        if (!value.IsNone() && !Type::Holds(value)) {  // written under another element type
            JsonValue converted;
            value = Type::Convert(value, converted).empty() ? converted : Type::Default();
        }
        return Type::Read(value);
    }
    JsonRead<T> front() const { return (*this)[0]; }
    JsonRead<T> back() const { return (*this)[size() - 1]; }

    void Add(T value) { Changed().push_back(JsonValue(std::move(value))); }
    template <std::ranges::input_range Range>
    void AddRange(const Range& values) {
        for (const auto& value : values) Add(value);
    }
    void Set(std::size_t position, T value) {
        if (position >= size()) ThrowOutside(position);
        Changed()[position] = JsonValue(std::move(value));
    }
    void Insert(std::size_t position, T value) {
        if (position > size()) ThrowOutside(position);
        Changed().insert(items_->values.begin() + static_cast<std::ptrdiff_t>(position),
                         JsonValue(std::move(value)));
    }
    void RemoveAt(std::size_t position) {
        if (position >= size()) ThrowOutside(position);
        items_->values.erase(items_->values.begin() + static_cast<std::ptrdiff_t>(position));
    }
    void Clear() {
        if (items_) items_->values.clear();
    }

    std::vector<T> ToVector() const { return std::vector<T>(begin(), end()); }
    std::string ToJSON() const { return WriteJson(ToJsonValue(*this)); }

    // Adds the elements of a JSON array, or none of them when one does not fit; other JSON adds nothing.
    void MergeJSON(std::string_view text);

    friend bool operator==(const JsonList& a, const JsonList& b) { return ToJsonValue(a) == ToJsonValue(b); }
    friend JsonValue ToJsonValue(const JsonList& list) {
        return list ? JsonValue(list.items_.get()) : JsonValue();
    }

    class Iterator {
    public:
        using value_type = T;
        using difference_type = std::ptrdiff_t;
        using iterator_concept = std::random_access_iterator_tag;
        using iterator_category = std::input_iterator_tag;

        Iterator() = default;
        Iterator(const JsonList* list, std::ptrdiff_t position) : list_(list), position_(position) {}

        JsonRead<T> operator*() const { return (*list_)[static_cast<std::size_t>(position_)]; }
        JsonRead<T> operator[](std::ptrdiff_t by) const { return *(*this + by); }
        Iterator& operator+=(std::ptrdiff_t by) {
            position_ += by;
            return *this;
        }
        Iterator& operator-=(std::ptrdiff_t by) { return *this += -by; }
        Iterator& operator++() { return *this += 1; }
        Iterator& operator--() { return *this += -1; }
        Iterator operator++(int) {
            ++position_;
            return {list_, position_ - 1};
        }
        Iterator operator--(int) {
            --position_;
            return {list_, position_ + 1};
        }
        friend Iterator operator+(Iterator i, std::ptrdiff_t by) { return i += by; }
        friend Iterator operator+(std::ptrdiff_t by, Iterator i) { return i += by; }
        friend Iterator operator-(Iterator i, std::ptrdiff_t by) { return i -= by; }
        friend std::ptrdiff_t operator-(const Iterator& a, const Iterator& b) {
            return a.position_ - b.position_;
        }
        bool operator==(const Iterator& other) const { return position_ == other.position_; }
        auto operator<=>(const Iterator& other) const { return position_ <=> other.position_; }

    private:
        const JsonList* list_ = nullptr;
        std::ptrdiff_t position_ = 0;
    };
    Iterator begin() const { return {this, 0}; }
    Iterator end() const { return {this, static_cast<std::ptrdiff_t>(size())}; }

private:
    friend struct Kd521::TypeExtension<JsonList>;
    static constexpr char ELEMENT = 0;  // its address stands for the element type

    explicit JsonList(JsonItems* items) : items_(items) {}

    [[noreturn]] void ThrowOutside(std::size_t position) const { ThrowOutsideList(position, size()); }

    std::vector<JsonValue>& Changed() {
        if (!items_) throw NoReferenceError("a change to a list that is none");
        if (items_->element != &ELEMENT) items_->element = nullptr;
        return items_->values;
    }

    JsonShared<JsonItems> items_;
};

}  // namespace PjSystem

namespace Kd521 {

template <class T>
struct TypeExtension<JsonList<T>> {
    using List = JsonList<T>;
    using Element = TypeExtension<T>;

    static bool Holds(const JsonValue& value) {
        return value.kind() == JsonValue::Kind::List && value.items()->element == &List::ELEMENT;
    }
    static List Read(const JsonValue& value) { return value.IsNone() ? List(nullptr) : List(value.items()); }
    static std::string Convert(const JsonValue& from, JsonValue& to) {
        return ConvertToList(from, to, {&List::ELEMENT, &Element::Holds, &Element::Convert});
    }
    static JsonValue Default() { return nullptr; }
};

}  // namespace Kd521

namespace PjSystem {

template <class T>
void JsonList<T>::MergeJSON(std::string_view text) {
    if (text.empty()) return;
    const auto parsed = ReadJson(text);
    if (!parsed) throw FormatError("this text is no JSON: " + std::string(text.substr(0, 64)));
    if (parsed->kind() != JsonValue::Kind::List) return;
    JsonValue converted;
    const std::string failure = TypeExtension<JsonList>::Convert(*parsed, converted);
    if (failure.empty())
        AddRange(JsonList(converted.items()));
    else if (failure.starts_with("CastError"))
        LogWarning("a list was left out: " + failure);
    else
        ThrowFailure(failure);
}

}  // namespace PjSystem
