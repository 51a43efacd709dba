/*
 * Draws a ratio on the front bar at once and lets the difference bar follow in a routine. SetRatio
 * stores the new state before SetGauge draws it, because both SetGauge and the running CatchUp
 * read the stored fields.
 */
#include "ui/widget/numbers/UIGauge.h"

#include "core/SceneObjects.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGauge)

void UIGauge::OnStart() {
    if (curGauge_ && difGauge_) difGauge_->SetWidth(curGauge_->size().x);
}

void UIGauge::SetRatio(float ratio, std::int64_t value, bool playAnim) {
    constexpr float LEAST_SEEN = 0.03F, SAME = 0.0001F;
    if (value > 0) ratio = std::max(ratio, LEAST_SEEN);
    // A skipped change is not stored either, so small steps add up until they are large enough to
    // draw.
    if (playAnim && std::abs(ratio - ratio_) < SAME) return;
    const float preRatio = std::exchange(ratio_, ratio);
    const std::int64_t preValue = std::exchange(value_, value);
    SetGauge(ratio, preRatio, preValue, playAnim);
}

void UIGauge::SetGauge(float ratio, float preRatio, std::int64_t preValue, bool playAnim) {
    if (!curGauge_) return;
    SetScale(curGauge_, ratio);
    if (!difGauge_ || preValue == value_) return;
    if (playAnim)
        PlayGaugeEffect(preRatio);
    else
        SetScale(difGauge_, ratio);
}

void UIGauge::SetScale(const Ref<Sprite>& bar, float ratio) const {
    if (!bar) return;
    // With min_ 0.2 and max_ 1, a ratio of 0.5 gives 0.6.
    const float share = min_ + (max_ - min_) * std::clamp(ratio, 0.F, 1.F);
    if (bar->kind() == SpriteKind::Filled)
        bar->SetFill(share);
    else
        SetLocalScaleX(&bar->object(), share);
}

void UIGauge::PlayGaugeEffect(float preRatio) {
    // A running catch-up is left alone: it reads ratio_ anew in each frame and so heads for the
    // latest value.
    if (!gaugeAnimCoroutine_.running()) gaugeAnimCoroutine_ = StartRoutine(CatchUp(preRatio));
}

Routine UIGauge::CatchUp(float preRatio) {
    float seen = ratio_;
    for (float passed = 0; passed < displayDifTime_;) {
        co_await NextFrame();
        // The exchange compares the ratio of the last frame with the present one. Each change sets
        // the wait back to 0, so a series of hits is caught up in one go.
        passed = std::exchange(seen, ratio_) == ratio_ ? passed + UnscaledDeltaTime() : 0;
    }
    for (float passed = 0; passed < animTime_; passed += UnscaledDeltaTime()) {
        // From 0.8 to 0.4, the bar stands at 0.6 after half of animTime_.
        SetScale(difGauge_, preRatio + (ratio_ - preRatio) * passed / animTime_);
        co_await NextFrame();
    }
    SetScale(difGauge_, ratio_);
}

}  // namespace Kd521
