// A switch whose knob slides between off and on.
#pragma once

#include "engine/motion/Curve.h"
#include "engine/ui/BoxCollider.h"
#include "ui/widget/UICommonButton.h"

namespace Kd521 {

class UISlideToggleButton : public UICommonButton {
public:
    void SetTurnOnEvent(engine::Callback<> e) { turnOnEvent_ = std::move(e); }
    void SetTurnOffEvent(engine::Callback<> e) { turnOffEvent_ = std::move(e); }
    // Before the switch flips.
    void SetClickEvent(engine::Callback<> e);
    void AddClickEvent(engine::Callback<> e) { clickEvent_.Add(std::move(e)); }

    // The event comes at once, not at the end of the slide. Nothing happens to a switch that stands there
    // already.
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
    engine::Vec3 SliderPosition() const {
        return slideLocal_ ? slider_->position() : slider_->worldPosition();
    }
    void set_SliderPosition(engine::Vec3 position);

    void EnableClick(bool enable);
    void UpdateDisabledButton();
    const engine::Ref<engine::BoxCollider>& GetCollider() const { return collider_; }
    const engine::Ref<Kd384varn::Button_Box>& GetButtonBox() const { return btn_; }

protected:
    void Reset() override;
    void OnCreate() override { InitOnOffState(isDefaultOff_); }
    void FrameUpdate() override;
    void OnClickButton() override;

private:
    engine::Routine Slide(float startX, float endX);

    engine::Routine slideCor_;
    engine::Callback<> turnOnEvent_;
    engine::Callback<> turnOffEvent_;
    engine::CallbackList<> clickEvent_;
    bool isOff_ = true;
    engine::Ref<Kd384varn::Button_Box> btn_;
    engine::Ref<engine::BoxCollider> collider_;
    engine::Ref<engine::SceneObject> slider_;  // the knob
    bool isDefaultOff_ = true;
    float slideDuration_ = 0.3F;  // seconds
    float offX_ = 0;
    float onX_ = 100;
    bool slideLocal_ = true;  // both are below the knob's parent, not in the world
    engine::Curve slideCurve_;
    engine::Ref<engine::SceneObject> disabledBtn_;  // shown while the switch cannot be clicked

    TEMPLATE_FIELDS(UISlideToggleButton, btn_, collider_, slider_, isDefaultOff_, slideDuration_, offX_, onX_,
                    slideLocal_, slideCurve_, disabledBtn_)
};

}  // namespace Kd521
