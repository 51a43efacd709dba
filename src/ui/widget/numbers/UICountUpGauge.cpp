/*
 * Feeds a boss's hit points into the gauge as damage: Init sets the starting state without
 * animation, then each frame passes on the displayed damage.
 */
#include "ui/widget/numbers/UICountUpGauge.h"

#include "core/MathUtil.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UICountUpGauge)

void UICountUpGauge::Init(HPDataParam hpParam) {
    model_.emplace(std::move(hpParam));
    // A catch-up left from the former hit points would go on moving the difference bar.
    StopGaugeEffect();
    SetRatio(model_->ratio(), model_->value(), false);
}

void UICountUpGauge::FrameUpdate() {
    if (!model_) return;
    SetRatio(model_->ratio(), model_->displayValue(), true);
    if (!curValueLabel_ || !maxValueLabel_) return;
    curValueLabel_->SetText(LongExtension::ToCommaSeparatedString(model_->displayValue()));
    maxValueLabel_->SetText(LongExtension::ToCommaSeparatedString(model_->maxValue()));
}

}  // namespace Kd521
