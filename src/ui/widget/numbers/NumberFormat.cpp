/*
 * Turns numbers into text by a short format string: the first character picks the style, the rest
 * is read as a count of digits. Results in the F and N styles and plainly written floats go
 * through Localized, which puts in the device's decimal sign and, for N, the separators. The other
 * results skip it.
 */
#include "ui/widget/numbers/NumberFormat.h"

#include <fmt/format.h>

#include "core/Culture.h"
#include "core/Numbers.h"

namespace Kd521 {
namespace {

struct Format {
    explicit Format(std::string_view text) : kind(text.empty() ? ' ' : text.front()) {
        if (!text.empty()) ParseInteger(text.substr(1), digits);
    }
    char kind;
    std::int32_t digits = 0;
};

// From digits with a point to what the player's device shows.
std::string Localized(std::string text, bool hasGroups) {
    // Without a point, find returns npos, which min turns into the length, so that the whole text
    // counts as the whole part.
    const auto point = std::min(text.find('.'), text.size());
    std::int64_t whole = 0;
    std::string grouped = text.substr(0, point);
    // The "-0" of -0.50 parses to 0 and would lose its minus in GroupedText, so it stays as it is.
    if (hasGroups && ParseInteger(grouped, whole) == Parsed::Ok && whole != 0) {
        grouped = GroupedText(whole);
    }
    return point == text.size() ? grouped : grouped + DeviceCulture().decimal + text.substr(point + 1);
}

}  // namespace

std::string FormatNumber(std::int64_t number, std::string_view text) {
    const Format format(text);
    switch (format.kind) {
        case 'D':
            // fmt counts the minus sign in the width, so a negative number gets one more: -7 with
            // D3 becomes -007.
            return fmt::format("{:0{}}", number, format.digits + (number < 0 ? 1 : 0));
        case 'F':
        case 'N': {
            const std::string decimals(static_cast<std::size_t>(std::max(format.digits, 0)), '0');
            return Localized(std::to_string(number) + (decimals.empty() ? "" : "." + decimals),
                             format.kind == 'N');
        }
        default:
            return std::to_string(number);
    }
}

std::string FormatNumber(float number, std::string_view text) {
    const Format format(text);
    switch (format.kind) {
        case 'D':
            return FormatNumber(Truncate<std::int64_t>(number), text);
        case 'F':
        case 'N':
            return Localized(fmt::format("{:.{}f}", number, std::max(format.digits, 0)), format.kind == 'N');
        default:
            return Localized(ToText(number), false);
    }
}

// Only the count of digits matters here, not the letter. An empty format gives no decimals.
std::string FormatPercent(float percent, std::string_view text) {
    return fmt::format("{:.{}f}%", percent, std::max(Format(text).digits, 0));
}

}  // namespace Kd521
