// Lets the roulette's frame pulse from the offer of another spin on. Its object has the colours as a tween.
#pragma once

#include "core/SceneObjectBase.h"

namespace Kd521 {

class UIBonusRouletteFrameEffect1 : public SceneObjectBase {
public:
    void StartEffect();

protected:
    void OnCreate() override;  // the tween itself never plays
};

}  // namespace Kd521
