// What the developers' tools tell the game server of the player: the wallets and flags as they are, and what
// else a tool wants changed.
#pragma once

#include "engine/Callback.h"
#include "net/DebugRecords.h"

namespace Kd521::DebugTools {

class DebugUserData {
public:
    static DebugSaveParam CurrentAmounts();
    static void AddFlags(DebugSaveParam& param);  // as they stand at this moment
    static void Save(const DebugSaveParam& param);
    // Free chips, free gems and VIP points. The callback runs when the client has heard of them, too.
    static void Update(std::int64_t freeChip, std::int64_t freeGem, std::int64_t vip, Callback<> onEnd);
};

}  // namespace Kd521::DebugTools
