// A button that slides a panel in, and out again with the next click. A click on the way turns it round.
#pragma once

#include "engine/ui/Sprite.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/ButtonSlideType.h"

namespace Kd521 {

class UISlideButton : public UICommonButton {
public:
    // The action replaces the one before.
    void SetBeforeSlideInEvent(Callback<> action) { beforeSlideInEvent_ = std::move(action); }
    void SetBeforeSlideOutEvent(Callback<> action) { beforeSlideOutEvent_ = std::move(action); }

    ButtonSlideType::ID slideType() const { return slideType_; }
    void PlaySlideIn();
    void PlaySlideOut();
    void StopSlideCoroutine() { StopRoutine(slideCoroutine_); }

protected:
    void OnClickButton() override;
    void OnRemove() override;

    // Puts the panel at its place outside or inside at once. The states of a sliding panel change nothing.
    void StandAt(ButtonSlideType::ID type);

    // Slides the panel to `end`, a place below its parent. `after` and `arrowAfter` hold when it has arrived.
    // A panel whose button stands at `end` itself does not move.
    void StartSlideCoroutine(Vec3 end, Vec3 wholeWay, ButtonSlideType::ID after, float arrowAfter);

    ButtonSlideType::ID slideType_ = ButtonSlideType::ID::STOP_OUTER_ENABLE_SLIDE_IN;

private:
    static constexpr float SLIDE_IN_QUA = 180;  // how the arrow is turned
    static constexpr float SLIDE_OUT_QUA = 0;

    void SetState(ButtonSlideType::ID type, float arrow);
    Routine Slide(Vec3 end, Vec3 wholeWay, ButtonSlideType::ID after, float arrowAfter);

    Ref<Sprite> arrowIcon_;
    Ref<SceneObject> slideObject_;
    Ref<SceneObject> slideInFrom_;  // these two mark the places outside and inside
    Ref<SceneObject> slideInTo_;
    float slideTime_ = 0.3F;  // seconds for the whole way
    Callback<> beforeSlideInEvent_;
    Callback<> beforeSlideOutEvent_;
    RoutineHandle slideCoroutine_;

    TEMPLATE_FIELDS(UISlideButton, arrowIcon_, slideObject_, slideInFrom_, slideInTo_, slideTime_)
};

}  // namespace Kd521
