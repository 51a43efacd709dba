// One-time events of a player, each a bit.
#pragma once

#include "server/Operation.h"

namespace server {

// Daily flags go out with the day.
bool HasFlag(Call& call, std::int64_t bit);
void TurnOnFlag(Call& call, std::int64_t bit);
void TurnOffFlag(Call& call, std::int64_t bit);

}  // namespace server
