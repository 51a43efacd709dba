/*
 * Turns texts into ticks, and ticks into calendar parts and texts, by counting days from
 * `FIRST_DAY` with the calendar of std::chrono. `Parse` sends one view through `TakeDate` and
 * `TakeTime`, which cut off what they have read, and accepts the text only when nothing is left.
 * `ToString` uses up its format in the same way. The ticks of a DateTime are never negative, so
 * plain division rounds down to whole days, hours and minutes.
 */
#include "core/DateTime.h"

#include <array>
#include <charconv>
#include <chrono>

#include "core/TimeUtil.h"

namespace PjSystem {
namespace {

using namespace std::chrono;

constexpr sys_days FIRST_DAY{year_month_day{1y, January, 1d}};
constexpr std::string_view MONTHS[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                       "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

year_month_day DateOf(std::int64_t ticks) {
    return FIRST_DAY + days{ticks / TimeUtil::NSEC_DAY};
}

// Takes a number off the beginning of the text; none when the text begins with something else.
std::optional<std::int32_t> TakeNumber(std::string_view& text) {
    std::int32_t number = 0;
    // Takes no space or plus sign in front. A number too large for 32 bits is an error, and the
    // text then stays whole.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || number < 0) return std::nullopt;
    text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    return number;
}
bool Take(std::string_view& text, std::string_view wanted) {
    if (!text.starts_with(wanted)) return false;
    text.remove_prefix(wanted.size());
    return true;
}

// Three numbers with one kind of separator between them, the year first or last.
std::optional<sys_days> TakeDate(std::string_view& text) {
    // Works on a copy: "8:05" fails at its colon and has to reach `TakeTime` uncut.
    std::string_view rest = text;
    const auto first = TakeNumber(rest);
    if (!first || rest.empty() || (rest.front() != '-' && rest.front() != '/')) return std::nullopt;
    // A view of the characters themselves, so it still holds the separator after `rest` has moved
    // on. "2026-1/31" is refused by it.
    const std::string_view separator = rest.substr(0, 1);
    if (!Take(rest, separator)) return std::nullopt;
    const auto second = TakeNumber(rest);
    if (!second || !Take(rest, separator)) return std::nullopt;
    const auto third = TakeNumber(rest);
    if (!third) return std::nullopt;
    // No day or month is above 31, so "2026/1/31" has the year in front. Otherwise the month comes
    // first: "1/31/2026" is the same day, and "31/1/2026" fails as month 31.
    const bool yearFirst = *first > 31;
    const auto [y, m, d] =
        yearFirst ? std::array{*first, *second, *third} : std::array{*third, *first, *second};
    // The calendar's types would keep only the lowest bits of larger numbers.
    if (y < 1 || y > 9999 || m > 12 || d > 31) return std::nullopt;
    const auto date = year{y} / m / d;
    // Refuses what the limits above let through, such as 30 February or a month 0.
    if (!date.ok()) return std::nullopt;
    text = rest;
    return date;
}

std::optional<std::int64_t> TakeTime(std::string_view& text) {
    const auto hour = TakeNumber(text);
    if (!hour || !Take(text, ":")) return std::nullopt;
    const auto minute = TakeNumber(text);
    if (!minute) return std::nullopt;
    std::int32_t second = 0;
    std::int64_t fraction = 0;
    if (Take(text, ":")) {
        second = TakeNumber(text).value_or(60);  // 60 is refused below
        if (Take(text, ".")) {
            // Each digit is worth a tenth of the one before, so ".25" adds two tenths and five
            // hundredths of a second. Digits finer than a tick are worth 0 and drop out.
            std::int64_t worth = TimeUtil::NSEC_SECOND;
            for (; !text.empty() && text.front() >= '0' && text.front() <= '9'; text.remove_prefix(1)) {
                worth /= 10;
                fraction += (text.front() - '0') * worth;
            }
        }
    }
    const bool afternoon = Take(text, " PM");
    const bool twelveHours = afternoon || Take(text, " AM");
    if (*hour > (twelveHours ? 12 : 23) || *minute > 59 || second > 59) return std::nullopt;
    // The remainder makes 12 AM hour 0 and 12 PM hour 12; 8 PM becomes 20.
    const std::int64_t hours = twelveHours ? *hour % 12 + (afternoon ? 12 : 0) : *hour;
    return hours * TimeUtil::NSEC_HOUR + *minute * TimeUtil::NSEC_MINUITE + second * TimeUtil::NSEC_SECOND +
           fraction;
}

}  // namespace

// Does not check its parts as `Parse` does: the month has to be from 1 to 12, while a day or hour
// too many runs on, so that 30 February 2026 is 2 March. A moment before year 1 becomes the first
// one.
DateTime::DateTime(std::int32_t year, std::int32_t month, std::int32_t day, std::int32_t hour,
                   std::int32_t minute, std::int32_t second)
    : DateTime((sys_days{std::chrono::year{year} / month / day} - FIRST_DAY).count() * TimeUtil::NSEC_DAY +
               hour * TimeUtil::NSEC_HOUR + minute * TimeUtil::NSEC_MINUITE +
               second * TimeUtil::NSEC_SECOND) {}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    const auto first = text.find_first_not_of(' ');
    if (first == std::string_view::npos) return std::nullopt;
    text = text.substr(first, text.find_last_not_of(' ') - first + 1);

    const auto date = TakeDate(text);
    // Stands when the text has no date; today is that of UTC.
    std::int64_t day = TimeUtil::utcTicks() / TimeUtil::NSEC_DAY;
    if (date) {
        day = (*date - FIRST_DAY).count();
        if (text.empty()) return DateTime(day * TimeUtil::NSEC_DAY);
        if (!Take(text, " ") && !Take(text, "T")) return std::nullopt;
        while (Take(text, " ")) {
        }
    }
    const auto time = TakeTime(text);
    Take(text, "Z");
    // Anything left over refuses the whole text, such as an offset like "+01:00".
    if (!time || !text.empty()) return std::nullopt;
    return DateTime(day * TimeUtil::NSEC_DAY + *time);
}

std::int32_t DateTime::year() const {
    return static_cast<std::int32_t>(DateOf(ticks_).year());
}
std::int32_t DateTime::month() const {
    return std::int32_t(unsigned(DateOf(ticks_).month()));
}
std::int32_t DateTime::day() const {
    return std::int32_t(unsigned(DateOf(ticks_).day()));
}
std::int32_t DateTime::hour() const {
    return static_cast<std::int32_t>(ticks_ / TimeUtil::NSEC_HOUR % 24);
}
std::int32_t DateTime::minute() const {
    return static_cast<std::int32_t>(ticks_ / TimeUtil::NSEC_MINUITE % 60);
}
std::int32_t DateTime::second() const {
    return static_cast<std::int32_t>(ticks_ / TimeUtil::NSEC_SECOND % 60);
}

std::string DateTime::ToString(std::string_view format) const {
    std::string text;
    // Longer words have to be tried before their beginnings: with MM first, MMM would give "01M"
    // instead of "Jan". For hh, the sum turns hour 0 into 12 and hour 13 into 1.
    while (!format.empty()) {
        if (Take(format, "yyyy"))
            text += fmt::format("{:04}", year());
        else if (Take(format, "MMM"))
            text += MONTHS[month() - 1];
        else if (Take(format, "MM"))
            text += fmt::format("{:02}", month());
        else if (Take(format, "dd"))
            text += fmt::format("{:02}", day());
        else if (Take(format, "HH"))
            text += fmt::format("{:02}", hour());
        else if (Take(format, "hh"))
            text += fmt::format("{:02}", (hour() + 11) % 12 + 1);
        else if (Take(format, "tt"))
            text += hour() < 12 ? "AM" : "PM";
        else if (Take(format, "mm"))
            text += fmt::format("{:02}", minute());
        else if (Take(format, "ss"))
            text += fmt::format("{:02}", second());
        else
            text += format.front(), format.remove_prefix(1);
    }
    return text;
}

}  // namespace PjSystem
