// Not used by the game so far. A page that slides between a place outside and one inside.
#pragma once

#include "core/SceneObjects.h"
#include "engine/ui/ScrollView.h"
#include "ui/widget/ButtonSlideType.h"
#include "ui/widget/UIView.h"

namespace Kd521 {

class UISlideView : public UIView {
public:
    ButtonSlideType::ID slideType() const { return slideType_; }
    void StopSlideCoroutine() { StopRoutine(slideCoroutine_); }  // it stays where it is

protected:
    void Reset() override;
    void OnStart() override { InitView(); }

    void PlaySlideIn();
    void PlaySlideOut();

private:
    void StartSlide(const ObjectRef& from, const ObjectRef& to, ButtonSlideType::ID after);
    engine::Routine Slide(engine::Vec3 end, engine::Vec3 wholeWay, ButtonSlideType::ID after);

    engine::Ref<engine::SceneObject> slideObject_;
    engine::Ref<engine::ScrollView> scrollView_;    // in the page, if there is one
    engine::Ref<engine::SceneObject> slideInFrom_;  // mark the two places
    engine::Ref<engine::SceneObject> slideInTo_;
    float slideTime_ = 0.3F;  // seconds for the whole way
    ButtonSlideType::ID slideType_ = ButtonSlideType::ID::STOP_OUTER_ENABLE_SLIDE_IN;
    engine::RoutineHandle slideCoroutine_;

    TEMPLATE_FIELDS(UISlideView, slideObject_, scrollView_, slideInFrom_, slideInTo_, slideTime_)
    TEMPLATE_OPERATIONS(UISlideView, PlaySlideIn, PlaySlideOut)
};

}  // namespace Kd521
