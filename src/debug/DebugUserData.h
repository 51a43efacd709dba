// What the developers' tools tell the game server of the player: the wallets and flags as they are, and what
// else a tool wants changed.
#pragma once

#include "engine/Callback.h"
#include "net/DebugRecords.h"

namespace Kd521::DebugTools {

class DebugUserData {
public:
    static DebugSaveParam CurrentAmounts();
    static void AddFlags(DebugSaveParam& param);  // the player's flags as they are now
    static void Save(const DebugSaveParam& param);
    // Sets free chips, free gems and VIP points. The callback runs once the client has them, or on failure.
    static void Update(std::int64_t freeChip, std::int64_t freeGem, std::int64_t vip, Callback<> onEnd);
};

}  // namespace Kd521::DebugTools
