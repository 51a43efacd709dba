// Lets the frame of the roulette pulse while another spin is offered. Its object has the colours as a tween.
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
