// Multiplies a reward on the screen: it shows the factor for a while, and then the product.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Label.h"
#include "ui/widget/numbers/Number.h"

namespace Kd521 {

class RewardMultiplyEffect1 : public SceneObjectBase {
public:
    void SetScale(std::int64_t scale) { rewardScale_ = scale; }
    void SetBaseRewardCount(std::int64_t count) { baseRewardCnt_ = count; }

    void PlayEffect();
    void StopEffect();
    void ForceFinishEffect();

private:
    float duration_ = 1;  // seconds
    std::int64_t baseRewardCnt_ = 0;
    std::int64_t rewardScale_ = 1;
    Ref<Label> scaleLabel_;
    Ref<Number> rewardCntLabel_;
    Ref<ParticleSystem> particleEff_;
    RoutineHandle effCor_;

    TEMPLATE_FIELDS(RewardMultiplyEffect1, duration_, scaleLabel_, rewardCntLabel_, particleEff_)
};

}  // namespace Kd521
