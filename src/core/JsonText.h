// From text to values and back.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/JsonValue.h"

namespace PjSystem {

// Deeper texts are taken for damaged ones.
inline constexpr std::size_t MOST_JSON_LEVELS = 256;

// Nothing for a text that is not JSON.
std::optional<JsonValue> ReadJson(std::string_view text);

// Plain YAML: mappings, lists and scalars, the last as texts. Throws a FormatError for anything else, tags
// and aliases included.
JsonValue ReadYaml(std::string_view text);

// Replaces broken characters by U+FFFD. A record with half a character, as at the end of a cut text, could
// not be read again.
std::string WithWholeCharacters(std::string text);
std::string WriteJson(const JsonValue& value);
std::string WriteYaml(const JsonValue& value);

}  // namespace PjSystem
