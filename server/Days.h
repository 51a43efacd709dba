// The days of the server: all of them begin at midnight, UTC.
#pragma once

#include "server/Operation.h"

namespace server {

constexpr std::int64_t MINUTE = 60'000, HOUR = 60 * MINUTE, DAY = 24 * HOUR;  // in milliseconds

// Whether a new day has come since the last one that was seen. A clock that goes back over midnight brings no
// new day, unless it was more than a day ahead: then it was wrong.
constexpr bool IsNewDay(std::int64_t last, std::int64_t today) {
    return last < today || last > today + 1;
}
// Whether a moment that somebody waits for has come. One further ahead than the whole wait was set by a wrong
// clock and counts as over.
constexpr bool IsOver(std::int64_t moment, std::int64_t now, std::int64_t wait) {
    return moment <= now || moment > now + wait;
}

// True only for the first call of a day with this player and mark. Each use has a mark of its own, such as
// "flags".
bool IsFirstToday(Call& call, std::string_view mark);

}  // namespace server
