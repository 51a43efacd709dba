// The banner that ends a bonus game and says how well it went.
#pragma once

#include "bonus/BonusGame.h"

namespace Kd521 {

// Not open yet: what follows it begins at once.
class UIGameOver {
public:
    static void AddMe(BonusGame::BONUS_RESULT_MESSAGE level, const Callback<>& finishEvent) { finishEvent(); }
};

}  // namespace Kd521
