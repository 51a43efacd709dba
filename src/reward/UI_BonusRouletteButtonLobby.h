// The wheel of the bonus roulette in the lobby.
#pragma once

#include "reward/BonusRouletteButtonBase.h"

namespace Kd521 {

class UI_BonusRouletteButtonLobby : public BonusRouletteButtonBase {
protected:
    void FrameUpdate() override;
    void OnClickCollect() override;
};

}  // namespace Kd521
