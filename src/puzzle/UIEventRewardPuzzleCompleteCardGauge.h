// How much of a sheet the player has, on the card that completing it gives.
#pragma once

#include "ui/widget/UIGauge.h"

namespace Kd521 {

// Not open yet: it stays as its template has it.
class UIEventRewardPuzzleCompleteCardGauge : public UIGauge {
public:
    void Init(const std::string& puzzleID) {}

    TEMPLATE_FIELDS(UIEventRewardPuzzleCompleteCardGauge)
};

}  // namespace Kd521
