// What others ask and change of the running event's puzzle.
#pragma once

#include "server/Operation.h"

namespace server {

// Whether all sheets are complete: nothing is left to win, or to steal.
bool HasWholePuzzle(Call& call);

// For developers. Sets how many pieces of the present sheet the player has. Throws an ArgumentError when that
// completes it.
void SetPieces(Call& call, std::int64_t count);

}  // namespace server
