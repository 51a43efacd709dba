// The player's settings.
#pragma once

#include "server/Operation.h"

namespace server {

// A new account begins with everything on, in the language of its device.
void AddSettings(Call& call, std::int64_t language);

}  // namespace server
