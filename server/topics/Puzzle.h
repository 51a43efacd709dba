// The puzzle of the running event, for developers.
#pragma once

#include "server/Operation.h"

namespace server {

// Sets how many pieces of the present sheet the player has. Throws an ArgumentError when that completes it.
void SetPieces(Call& call, std::int64_t count);

}  // namespace server
