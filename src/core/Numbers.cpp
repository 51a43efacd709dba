/*
 * Turns text into floating-point numbers and back. Reading trims the text with NumberPart, drops
 * commas and hands the rest to std::from_chars, which ignores the locale and must use up the whole
 * text. The exact writers parse their own short result to see whether it is enough.
 */
#include "core/Numbers.h"

#include <cmath>

#include <fmt/format.h>

namespace PjSystem {
namespace {

constexpr std::string_view WHITE = " \t\n\v\f\r";

template <class T>
Parsed ParseRealAs(std::string_view text, T& number) {
    text = detail::NumberPart(text);
    std::string plain;
    if (text.find(',') != std::string_view::npos) {
        plain = text;
        std::erase(plain, ',');
        // `plain` is declared outside this block because `text` points into it from here on.
        text = plain;
    }
    const char* const end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, number);
    if (result.ec == std::errc::invalid_argument || result.ptr != end) return Parsed::NoNumber;
    if (result.ec == std::errc()) return Parsed::Ok;
    // Too large and too small give the same error code, so the exponent's sign decides: 1e-400
    // becomes 0 and Ok, 1e400 is OutOfRange and leaves `number` as it was.
    if (text.find("e-") == std::string_view::npos && text.find("E-") == std::string_view::npos) {
        return Parsed::OutOfRange;
    }
    number = 0;  // too small to tell from nothing
    return Parsed::Ok;
}

std::string InGeneralFormat(double number, int digits) {
    if (number == 0) return "0";  // negative zero too, which a reader would take for another number
    std::string text = fmt::format("{:.{}g}", number, digits);
    if (const auto exponent = text.find('e'); exponent != std::string::npos) text[exponent] = 'E';
    return text;
}

// 0.1 + 0.2 gives 0.3 with 15 digits, which reads back as another value, so it is written with 17:
// 0.30000000000000004.
template <class T>
std::string InExactFormat(T number, int digits, int allDigits) {
    std::string text = InGeneralFormat(number, digits);
    T read = 0;
    ParseRealAs(text, read);
    return read == number ? text : InGeneralFormat(number, allDigits);
}

}  // namespace

// The result points into the caller's text. "+5" gives "5" and "+-5" nothing; "inf" and "nan",
// which from_chars would accept, are turned away here.
std::string_view detail::NumberPart(std::string_view text) {
    const auto first = text.find_first_not_of(WHITE);
    if (first == std::string_view::npos) return {};
    text = text.substr(first, text.find_last_not_of(WHITE) - first + 1);
    const bool plus = text.front() == '+';
    if (plus) text.remove_prefix(1);
    const auto digits = text.substr(!plus && text.starts_with('-') ? 1 : 0);
    const bool isNumber = !digits.empty() && ((digits[0] >= '0' && digits[0] <= '9') || digits[0] == '.');
    return isNumber ? text : std::string_view();
}

Parsed ParseReal(std::string_view text, double& number) {
    return ParseRealAs(text, number);
}
Parsed ParseReal(std::string_view text, float& number) {
    return ParseRealAs(text, number);
}

std::string ToText(double number) {
    return InGeneralFormat(number, 15);
}
std::string ToText(float number) {
    return InGeneralFormat(number, 7);
}

std::string ToExactText(double number) {
    return InExactFormat(number, 15, 17);
}
std::string ToExactText(float number) {
    return InExactFormat(number, 7, 9);
}

}  // namespace PjSystem
