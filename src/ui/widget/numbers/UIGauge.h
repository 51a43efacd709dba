// A bar that shows a share. A second one behind it, the difference bar, stays for a while where the first one
// was, so that the player sees what has just been lost, and then catches up.
//
//     gauge_->SetRatio(0.4F, hp, true);
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class UIGauge : public SceneObjectBase {
public:
    // The value is what the ratio stands for: as long as something is left of it, the bar never looks empty.
    void SetRatio(float ratio, std::int64_t value, bool playAnim);

    float ratio() const { return ratio_; }
    std::int64_t value() const { return value_; }

protected:
    void OnStart() override;

    // Draws what SetRatio has taken over.
    void SetGauge(float ratio, float preRatio, std::int64_t preValue, bool playAnim);
    void PlayGaugeEffect(float preRatio);
    bool isPlayingGaugeEffect() const { return gaugeAnimCoroutine_.running(); }
    void StopGaugeEffect() { StopRoutine(gaugeAnimCoroutine_); }

    Ref<Label> curValueLabel_;  // written by subclasses
    Ref<Label> maxValueLabel_;

private:
    void SetScale(const Ref<Sprite>& bar, float ratio) const;
    Routine CatchUp(float preRatio);

    Ref<Sprite> curGauge_;
    Ref<Sprite> difGauge_;
    float min_ = 0;  // the x scales of an empty and of a full bar
    float max_ = 1;
    float displayDifTime_ = 2;  // seconds until the difference bar begins to move
    float animTime_ = 1;        // seconds in which it catches up
    RoutineHandle gaugeAnimCoroutine_;
    float ratio_ = 0;
    std::int64_t value_ = 0;

    TEMPLATE_FIELDS(UIGauge, curGauge_, difGauge_, min_, max_, curValueLabel_, maxValueLabel_,
                    displayDifTime_, animTime_)
};

}  // namespace Kd521
