// The player's own records as answers carry them.
#pragma once

#include "server/Operation.h"

namespace server {

// "user": everything about the player. When a new day has begun, the marks of the day are taken off first.
JsonValue UserRecord(Call& call);

// "balance": chips, gems and points. The client takes a missing amount for 0, so all are always there.
JsonValue BalanceRecord(const Account& account);

// Free chips come in up to the most that a wallet holds.
void AddFreeChips(Call& call, std::int64_t chips);

}  // namespace server
