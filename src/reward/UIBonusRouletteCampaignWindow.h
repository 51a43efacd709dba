// Tells how long the roulette goes on coming back faster.
#pragma once

#include "core/Names.h"

namespace Kd521 {

// Not open yet: nothing opens.
class UIBonusRouletteCampaignWindow {
public:
    static constexpr const char* WINDOW_NAME = "BonusRoulette2XFaster";

    static void CreateUI() {}
};

}  // namespace Kd521
