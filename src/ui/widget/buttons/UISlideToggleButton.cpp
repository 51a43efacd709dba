/*
 * Turns clicks into an on/off state and a knob that slides to match it. The state changes and its
 * event runs when the slide begins; `FrameUpdate` then steps the routine that moves the knob.
 */
#include "ui/widget/buttons/UISlideToggleButton.h"

#include "engine/FieldReader.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlideToggleButton)

void UISlideToggleButton::Reset() {
    UICommonButton::Reset();
    btn_ = GetComponentInChildren<Button_Box>(true);
    collider_ = GetComponentInChildren<BoxCollider>(true);
}

void UISlideToggleButton::SetClickEvent(Callback<> e) {
    clickEvent_.Clear();
    clickEvent_.Add(std::move(e));
}

void UISlideToggleButton::OnClickButton() {
    // A handler that switches the state itself also changes which way the following `Toggle` goes.
    clickEvent_.Run();
    Toggle();
}

void UISlideToggleButton::InitOnOffState(bool isOff) {
    slideCor_ = {};
    isOff_ = isOff;
    SetSliderX(isOff ? offX_ : onX_);
}

void UISlideToggleButton::TurnOn() {
    if (!isOff_) return;
    // Drops a slide still under way and puts the knob at its off place, so that each slide runs
    // the full way. The state flips before the event, whose handler already sees the switch as on.
    InitOnOffState(true);
    isOff_ = false;
    StartSlide(offX_, onX_);
    turnOnEvent_();
}

void UISlideToggleButton::TurnOff() {
    if (isOff_) return;
    InitOnOffState(false);
    isOff_ = true;
    StartSlide(onX_, offX_);
    turnOffEvent_();
}

void UISlideToggleButton::FrameUpdate() {
    slideCor_.Step();
    UpdateDisabledButton();
}

Routine UISlideToggleButton::Slide(float startX, float endX) {
    for (float passed = UnscaledDeltaTime(); passed < slideDuration_; passed += UnscaledDeltaTime()) {
        SetSliderX(startX + (endX - startX) * slideCurve_.At(passed / slideDuration_));
        co_await NextFrame();
    }
    // The loop ends before the curve is asked for 1, so the knob is put exactly on its end here.
    SetSliderX(endX);
}

void UISlideToggleButton::SetSliderX(float x) {
    if (!slider_) return;
    const Vec3 place = SliderPosition();
    set_SliderPosition({x, place.y, place.z});
}

void UISlideToggleButton::set_SliderPosition(Vec3 position) {
    if (slideLocal_)
        slider_->SetPosition(position);
    else
        slider_->SetWorldPosition(position);
}

float UISlideToggleButton::GetSliderValue() const {
    // With places 0 and 100, a knob at 25 gives 0.25, and one at 110 gives 1.
    return std::clamp((SliderPosition().x - offX_) / (onX_ - offX_), 0.F, 1.F);
}

void UISlideToggleButton::EnableClick(bool enable) {
    if (collider_) collider_->SetEnabled(enable);
    UpdateDisabledButton();
}

void UISlideToggleButton::UpdateDisabledButton() {
    if (disabledBtn_ && collider_) disabledBtn_->SetActive(!collider_->enabled());
}

}  // namespace Kd521
