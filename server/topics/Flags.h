// One-time events of a player, each a bit.
#pragma once

#include "server/Operation.h"

namespace server {

// "flag": all bits as bytes, the lowest bit first.
JsonValue FlagRecord(Call& call);

void ClearDailyFlags(Call& call);

}  // namespace server
