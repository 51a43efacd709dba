// How much of a sheet the player has, on the card that completing it gives.
#pragma once

#include "data/puzzle/SlotPuzzleDataParam.h"
#include "event/UIEventRewardCardGauge.h"

namespace Kd521 {

class UIEventRewardPuzzleCompleteCardGauge : public UIEventRewardCardGauge {
public:
    using UIEventRewardCardGauge::Init;
    void Init(const std::string& puzzleID);

    float ratio() const override;
    const SlotPuzzleDataParam& puzzleParam() const { return puzzleParam_; }

protected:
    void FrameUpdate() override { UpdateGauge(true); }

private:
    void UpdateGauge(bool playAnim);

    SlotPuzzleDataParam puzzleParam_{nullptr};
};

}  // namespace Kd521
