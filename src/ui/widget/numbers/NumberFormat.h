// How templates say that a number is written for the player:
//
//     ""        plainly: 1234.5
//     "D3"      whole, with at least so many digits: 007
//     "F2"      with so many decimals: 1234.50
//     "N0"      the same with separators between thousands: 1,234
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/Names.h"

namespace Kd521 {

std::string FormatNumber(std::int64_t number, std::string_view format);
std::string FormatNumber(float number, std::string_view format);

// "12.50%" for "F2", with a point on every device.
std::string FormatPercent(float percent, std::string_view format);

}  // namespace Kd521
