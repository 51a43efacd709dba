// Comparing and searching names as people expect it.
#pragma once

#include <cstdint>
#include <string_view>

namespace PjSystem {

// Below 0 when `a` comes first, above 0 when `b` does. By the rules of the game's language: accents and
// capitals only decide between names that are the same otherwise.
std::int32_t CompareTexts(std::string_view a, std::string_view b);

// Whether the text contains the part. Capitals make no difference, in any script.
bool ContainsText(std::string_view text, std::string_view part);

}  // namespace PjSystem
