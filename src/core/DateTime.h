// A date and time of day as ticks of 100 nanoseconds since the first of January of year 1, without any time
// zone.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "core/Names.h"

namespace PjSystem {

class DateTime {
public:
    constexpr DateTime() = default;  // the first moment
    constexpr explicit DateTime(std::int64_t ticks) : ticks_(ticks < 0 ? 0 : ticks) {}
    DateTime(std::int32_t year, std::int32_t month, std::int32_t day, std::int32_t hour = 0,
             std::int32_t minute = 0, std::int32_t second = 0);

    // "2026-01-31", "2026/1/31" or "1/31/2026", and a time of day such as "8:05", "08:05:30.5", "8:05 PM", or
    // one of both: a time alone is today's. Also "2026-01-31T08:05:00Z". None for anything else.
    static std::optional<DateTime> Parse(std::string_view text);

    constexpr std::int64_t ticks() const { return ticks_; }
    std::int32_t year() const;
    std::int32_t month() const;
    std::int32_t day() const;
    std::int32_t hour() const;
    std::int32_t minute() const;
    std::int32_t second() const;

    // Knows yyyy, MMM (Jan), MM, dd, HH, hh, mm, ss and tt (AM); all else stands for itself. `Parse` reads
    // the default form.
    std::string ToString(std::string_view format = "MM/dd/yyyy HH:mm:ss") const;

    auto operator<=>(const DateTime&) const = default;

private:
    std::int64_t ticks_ = 0;
};

}  // namespace PjSystem
