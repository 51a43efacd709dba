// Purchases in the stores of the game.
#pragma once

#include "core/Names.h"

namespace Kd521 {

// The platform's side, one for the whole run. There is no store yet.
class SystemPurchaseManager {
public:
    static void Create() {}
};

// The game's side, made anew with each login. Purchases that an earlier run has left unfinished are finished
// first.
class GamePurchaseManager {
public:
    static void Create() {}
};

}  // namespace Kd521
