// What developers change about a player.
#pragma once

#include "server/Operation.h"

namespace server {

// Sets "stage" (how many are cleared), "event_stage" (the same for the running event), "welcomed" (all that
// greets a new player has been shown), "level", "chips", "gems", "vip", "pieces" (of the running event's
// puzzle), or how many there are of the item or card with that id. Throws an ArgumentError for anything else.
void SetOwned(Call& call, const std::string& key, std::int64_t value);

}  // namespace server
