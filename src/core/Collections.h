// Short words for what code does with dictionaries, lists and texts all the time. They work with
// `Dictionary`, with the standard containers, and, where it makes sense, with records, whose own members have
// the same names.
#pragma once

#include <ranges>
#include <string>
#include <string_view>

#include <fmt/format.h>

#include "core/Names.h"

namespace Kd521 {

template <class D>
concept DictionaryLike = requires(D& dictionary, const typename D::key_type& key) {
    typename D::mapped_type;
    dictionary.find(key);
};

template <DictionaryLike D>
void AddOrUpdate(D& dictionary, const typename D::key_type& key, typename D::mapped_type value) {
    dictionary.insert_or_assign(key, std::move(value));
}

// Only when the key is there.
template <DictionaryLike D>
void Update(D& dictionary, const typename D::key_type& key, typename D::mapped_type value) {
    if (const auto found = dictionary.find(key); found != dictionary.end()) found->second = std::move(value);
}

// Only when the key is not there: an entry is never replaced.
template <DictionaryLike D>
void SafeAdd(D& dictionary, const typename D::key_type& key, typename D::mapped_type value) {
    dictionary.try_emplace(key, std::move(value));
}

template <DictionaryLike D>
typename D::mapped_type GetValueOrDefault(const D& dictionary, const typename D::key_type& key,
                                          typename D::mapped_type otherwise = {}) {
    const auto found = dictionary.find(key);
    return found == dictionary.end() ? std::move(otherwise) : found->second;
}

template <class D, class Action>
void ForEach(D&& dictionary, const Action& action) {
    for (auto&& [key, value] : dictionary) action(key, value);
}

// True for a record, list or reference that is none. Plain containers and texts never are.
template <class T>
bool IsNull(const T& collection) {
    if constexpr (std::constructible_from<bool, const T&>)
        return !static_cast<bool>(collection);
    else
        return false;
}
template <class T>
bool IsNotNull(const T& collection) {
    return !IsNull(collection);
}

template <class T>
bool IsNullOrEmpty(const T& collection) {
    return IsNull(collection) || std::ranges::empty(collection);
}
inline bool IsNullOrEmpty(const char* text) {
    return text == nullptr || *text == '\0';
}

template <class T>
bool IsValid(const T& collection) {
    return !IsNullOrEmpty(collection);
}

// Whether there is any element at all.
template <class T>
bool Contains(const T& sequence) {
    return !IsNullOrEmpty(sequence);
}
template <class T, class Element>
bool Contains(const T& sequence, const Element& element) {
    return std::ranges::find(sequence, element) != std::ranges::end(sequence);
}

// Colours of log lines.
class StringExtension {
public:
    static std::string Color(std::string_view text, std::string_view color) {
        return fmt::format("<color={}>{}</color>", color, text);
    }
    static std::string Cyan(std::string_view text) { return Color(text, "cyan"); }
    static std::string Magenta(std::string_view text) { return Color(text, "magenta"); }
    static std::string Lime(std::string_view text) { return Color(text, "lime"); }
    static std::string Orange(std::string_view text) { return Color(text, "orange"); }
    static std::string Red(std::string_view text) { return Color(text, "red"); }
    static std::string Silver(std::string_view text) { return Color(text, "silver"); }
    static std::string Yellow(std::string_view text) { return Color(text, "yellow"); }
};

}  // namespace Kd521
