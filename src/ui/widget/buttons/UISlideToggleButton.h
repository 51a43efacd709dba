// A switch whose knob slides between off and on.
#pragma once

#include "engine/motion/Curve.h"
#include "engine/ui/BoxCollider.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UISlideToggleButton : public UICommonButton {
public:
    void SetTurnOnEvent(Callback<> e) { turnOnEvent_ = std::move(e); }
    void SetTurnOffEvent(Callback<> e) { turnOffEvent_ = std::move(e); }
    // Click events run before the switch flips. `SetClickEvent` replaces the others.
    void SetClickEvent(Callback<> e);
    void AddClickEvent(Callback<> e) { clickEvent_.Add(std::move(e)); }

    // The event comes at once, not at the end of the slide. A switch that stands there already does nothing.
    void Toggle() { isOff_ ? TurnOn() : TurnOff(); }
    void TurnOn();
    void TurnOff();
    void InitOnOffState(bool isOff);  // without slide and event
    bool IsOn() const { return !isOff_; }
    bool IsOff() const { return isOff_; }

    // Moves the knob alone.
    void StartSlide(float startX, float endX) { slideCor_ = Slide(startX, endX); }
    bool IsSlidingNow() const { return !slideCor_.ended(); }
    void SetSliderX(float x);
    float GetSliderValue() const;  // from 0 when off to 1 when on
    Vec3 SliderPosition() const { return slideLocal_ ? slider_->position() : slider_->worldPosition(); }
    void set_SliderPosition(Vec3 position);

    void EnableClick(bool enable);
    void UpdateDisabledButton();
    const Ref<BoxCollider>& GetCollider() const { return collider_; }
    const Ref<Button_Box>& GetButtonBox() const { return btn_; }

protected:
    void Reset() override;
    void OnCreate() override { InitOnOffState(isDefaultOff_); }
    void FrameUpdate() override;
    void OnClickButton() override;

private:
    Routine Slide(float startX, float endX);

    Routine slideCor_;
    Callback<> turnOnEvent_;
    Callback<> turnOffEvent_;
    CallbackList<> clickEvent_;
    bool isOff_ = true;
    Ref<Button_Box> btn_;
    Ref<BoxCollider> collider_;
    Ref<SceneObject> slider_;  // the knob
    bool isDefaultOff_ = true;
    float slideDuration_ = 0.3F;  // seconds
    float offX_ = 0;
    float onX_ = 100;
    bool slideLocal_ = true;  // offX_ and onX_ are places below the knob's parent, not in the world
    Curve slideCurve_;
    Ref<SceneObject> disabledBtn_;  // shown while the switch cannot be clicked

    TEMPLATE_FIELDS(UISlideToggleButton, btn_, collider_, slider_, isDefaultOff_, slideDuration_, offX_, onX_,
                    slideLocal_, slideCurve_, disabledBtn_)
};

}  // namespace Kd521
