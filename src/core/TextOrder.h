// The order in which people look for names.
#pragma once

#include <cstdint>
#include <string_view>

namespace PjSystem {

// Below 0 when `a` comes first, above 0 when `b` does. By the rules of the device's language: accents and capitals only
// decide between names that are the same otherwise.
std::int32_t CompareTexts(std::string_view a, std::string_view b);

}  // namespace PjSystem
