// Not used by the game so far. A page that slides between a place outside and one inside.
#pragma once

#include "core/SceneObjects.h"
#include "engine/ui/ScrollView.h"
#include "ui/widget/lists/ButtonSlideType.h"
#include "ui/widget/lists/UIView.h"

namespace Kd521 {

class UISlideView : public UIView {
public:
    ButtonSlideType::ID slideType() const { return slideType_; }
    void StopSlideCoroutine() { StopRoutine(slideCoroutine_); }  // the page stays where it is

protected:
    void Reset() override;
    void OnStart() override { InitView(); }

    void PlaySlideIn();
    void PlaySlideOut();

private:
    void StartSlide(const ObjectRef& from, const ObjectRef& to, ButtonSlideType::ID after);
    Routine Slide(Vec3 end, Vec3 wholeWay, ButtonSlideType::ID after);

    Ref<SceneObject> slideObject_;
    Ref<ScrollView> scrollView_;    // in the page, if there is one
    Ref<SceneObject> slideInFrom_;  // these two mark the places outside and inside
    Ref<SceneObject> slideInTo_;
    float slideTime_ = 0.3F;  // seconds for the whole way
    ButtonSlideType::ID slideType_ = ButtonSlideType::ID::STOP_OUTER_ENABLE_SLIDE_IN;
    RoutineHandle slideCoroutine_;

    TEMPLATE_FIELDS(UISlideView, slideObject_, scrollView_, slideInFrom_, slideInTo_, slideTime_)
    TEMPLATE_OPERATIONS(UISlideView, PlaySlideIn, PlaySlideOut)
};

}  // namespace Kd521
