// What players are told once the game's service has ended.
#pragma once

#include "core/DateTime.h"

namespace Kd521 {

struct ServiceEndConstant {
    static constexpr const char* Title = "End of service announcement";
    // The day is written out here and not built from Year, Month and Day below, so both places
    // have to change together.
    static constexpr const char* Text =
        "TORVANE AMBREVALE SLOTS has ended all its service on April 22, 9999.\n\n"
        "We wish to thank all of our players who enjoyed the game and hope to bring everyone more fun games "
        "in the future.";
    static constexpr std::int32_t Year = 9999;
    static constexpr std::int32_t Month = 4;
    static constexpr std::int32_t Day = 22;
    static constexpr std::int32_t Hour = 4;
    static constexpr std::int32_t Minute = 0;
    static constexpr std::int32_t Second = 0;
    // The hour 4 counts in UTC: at UTC-5 it is then still 23:00 of the day before.
    static DateTime EndDateTime() { return {Year, Month, Day, Hour, Minute, Second}; }  // UTC
};

}  // namespace Kd521
