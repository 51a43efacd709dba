// The canonical text of a record, from which the hash of every request is computed. The server builds the
// same text from what arrives, so each rule here is part of the protocol: entries sorted by key, nothing
// between them.
//
//     {"b": true, "a": [1, 2, 20], "none": null}  is  a1220bTRUEnone
#pragma once

#include <ranges>
#include <string>
#include <string_view>

#include "core/JsonDictionary.h"

namespace Kd521 {

std::string ToSortedString(const JsonDictionary& record);  // empty for none
std::string ToHashSourceString(const JsonValue& value);

// The canonical texts of the elements, with the separator between them.
template <std::ranges::input_range Range>
    requires std::convertible_to<std::ranges::range_reference_t<Range>, JsonValue>
std::string ToJoinedString(const Range& list, std::string_view separator = {}) {
    std::string text;
    std::string_view before;
    for (const auto& element : list) {
        text += before;
        text += ToHashSourceString(element);
        before = separator;
    }
    return text;
}

}  // namespace Kd521
