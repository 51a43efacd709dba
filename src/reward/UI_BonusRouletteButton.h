// The tab of the bonus roulette beside the reels. The machine is quiet while the roulette is open.
#pragma once

#include "reward/BonusRouletteButtonBase.h"

namespace Kd521 {

class UI_BonusRouletteButton : public BonusRouletteButtonBase {
protected:
    void OnStart() override;
    void FrameUpdate() override;
    void OnClickCollect() override;

private:
    static constexpr float ZERO_VOL = 0, SMALL_VOL = 0.25F, NOMAL_VOL = 1;

    void AfterCloseWindow();

    Ref<Label> collectLabel_;
};

}  // namespace Kd521
