// The gauge of the running mission, and what bursts beside it when a spin has counted several times.
#pragma once

#include "engine/motion/ParticleSystem.h"
#include "ui/widget/numbers/LevelBar.h"

namespace Kd521 {

// A full gauge says 100% without decimals.
class UIMissionProgressBar : public LevelBar {
public:
    void SetNumDigitZero(float value);  // from 0 to 1

protected:
    void Show(float percent) override;
};

class UIMissionProgressBarBonusEffect : public SceneObjectBase {
public:
    void set_progressScale(std::int64_t scale) { progressScale_ = scale; }
    // A second call begins anew and keeps the sign up for its whole time.
    void PlayEffect();

private:
    Routine EndInTime();

    float duration_ = 1;  // seconds that the sparks take, and then the sign once more
    std::int64_t progressScale_ = 2;
    Ref<ParticleSystem> particle1_, particle2_;
    Ref<Label> scaleLabel_;
    RoutineHandle stopTimer_;

    TEMPLATE_FIELDS(UIMissionProgressBarBonusEffect, duration_, particle1_, particle2_, scaleLabel_)
};

}  // namespace Kd521
