// The days of the server: all of them begin at midnight, UTC.
#pragma once

#include "server/Operation.h"

namespace server {

constexpr std::int64_t MINUTE = 60'000, HOUR = 60 * MINUTE, DAY = 24 * HOUR;  // in milliseconds

// Whether a new day has come since the last one that was seen. A clock that goes back over midnight brings
// none; one that had been further ahead than a day was wrong.
constexpr bool IsNewDay(std::int64_t last, std::int64_t today) {
    return last < today || last > today + 1;
}
// The same for a moment that somebody has to wait for: one further ahead than the whole wait was set by a
// wrong clock.
constexpr bool IsOver(std::int64_t moment, std::int64_t now, std::int64_t wait) {
    return moment <= now || moment > now + wait;
}

// Whether the player has not come by this mark yet today; from now on it has. Each use has a mark of its own,
// such as "flags".
bool IsFirstToday(Call& call, std::string_view mark);

}  // namespace server
