// How data writes and reads numbers: always with "." as the decimal point, whatever the device's culture is.
#pragma once

#include <charconv>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>

#include "core/Names.h"

namespace PjSystem {

enum class Parsed { Ok, NoNumber, OutOfRange };

namespace detail {
// The text without white space around it and without a leading plus sign; empty when the rest cannot begin a
// number.
std::string_view NumberPart(std::string_view text);
}  // namespace detail

// White space, a sign, digits, white space.
template <std::integral T>
Parsed ParseInteger(std::string_view text, T& number) {
    text = detail::NumberPart(text);
    const char* const end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, number);
    if (result.ec == std::errc::invalid_argument || result.ptr != end) return Parsed::NoNumber;
    return result.ec == std::errc() ? Parsed::Ok : Parsed::OutOfRange;
}

// White space, a sign, digits, a fraction, an exponent, white space; commas between digits are left out.
Parsed ParseReal(std::string_view text, double& number);
Parsed ParseReal(std::string_view text, float& number);

// The number without its fraction; the nearest limit of T when it lies outside, 0 for NaN.
template <std::integral T>
T Truncate(double number) {
    constexpr auto MIN = std::numeric_limits<T>::min();
    constexpr auto MAX = std::numeric_limits<T>::max();
    if (std::isnan(number)) return 0;
    if (number <= static_cast<double>(MIN)) return MIN;
    if (number >= static_cast<double>(MAX)) return MAX;
    return static_cast<T>(number);
}

// The nearest limit when the sum lies outside.
constexpr std::int64_t SaturatedSum(std::int64_t a, std::int64_t b) {
    std::int64_t sum = 0;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b < 0 ? std::numeric_limits<std::int64_t>::min() : std::numeric_limits<std::int64_t>::max();
}

// 15 significant digits (7 for single precision), an exponent written as in 1E+20.
std::string ToText(double number);
std::string ToText(float number);

// The same, or 17 digits (9) where these do not read back as the same value.
std::string ToExactText(double number);
std::string ToExactText(float number);

}  // namespace PjSystem
