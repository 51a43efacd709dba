/*
 * Drives two small touch responses: hover events set an animator flag, and a new first touch moves
 * an effect under it and emits one particle.
 */
#include "core/TouchEffects.h"

#include "engine/FieldReader.h"
#include "engine/ui/Screen.h"

namespace Kd521 {

REGISTER_COMPONENT(SetAnimatorBoolParamOnHover)
REGISTER_COMPONENT(TapEffectHandler)

void SetAnimatorBoolParamOnHover::OnHover(bool over) {
    if (animator_) animator_->SetBool(paramName_, over);
    // Runs after the flag is set, so a disabled component ends with false even while hovered.
    KeepOff();
}

void SetAnimatorBoolParamOnHover::Disable() {
    enable_ = false;
    KeepOff();
}

void SetAnimatorBoolParamOnHover::KeepOff() {
    if (!enable_ && animator_) animator_->SetBool(paramName_, false);
}

void TapEffectHandler::FrameUpdate() {
    const auto& touches = Screen::current().input().state().touches();
    if (touches.empty() || !touches.front().isNew()) return;
    tapEffect_->object().SetWorldPosition(camera_->ScreenToWorld(touches.front().position));
    tapEffect_->Emit(1);
}

}  // namespace Kd521
