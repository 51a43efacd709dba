// The player's own record as answers carry it.
#pragma once

#include "server/Operation.h"

namespace server {

// "user": everything about the player, each topic its own part.
JsonValue UserRecord(Call& call);

}  // namespace server
