// The days of the server: all of them begin at midnight, UTC.
#pragma once

#include "server/Operation.h"

namespace server {

constexpr std::int64_t MINUTE = 60'000, HOUR = 60 * MINUTE, DAY = 24 * HOUR;  // in milliseconds

// Whether the player has not come by this mark yet today; from now on it has. Each use has a mark of its own,
// such as "flags".
bool IsFirstToday(Call& call, std::string_view mark);

}  // namespace server
