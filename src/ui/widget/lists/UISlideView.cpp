/*
 * Slides a page between two marked places and tidies its scroll view afterwards. The play methods
 * set a sliding state, `StartSlide` replaces a running coroutine, and `Slide` sets the resting
 * state at the end.
 */
#include "ui/widget/lists/UISlideView.h"

#include "engine/FieldReader.h"
#include "ui/widget/motion/Slide.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlideView)

void UISlideView::Reset() {
    slideObject_ = &object();
    scrollView_ = GetComponentInChildren<ScrollView>(true);
}

void UISlideView::PlaySlideIn() {
    slideType_ = ButtonSlideType::ID::SLIDING_IN_ENABLE_SLIDE_OUT;
    StartSlide(slideInFrom_, slideInTo_, ButtonSlideType::ID::STOP_INNER_ENABLE_SLIDE_OUT);
}

void UISlideView::PlaySlideOut() {
    slideType_ = ButtonSlideType::ID::SLIDING_OUT_ENABLE_SLIDE_IN;
    StartSlide(slideInTo_, slideInFrom_, ButtonSlideType::ID::STOP_OUTER_ENABLE_SLIDE_IN);
}

void UISlideView::StartSlide(const ObjectRef& from, const ObjectRef& to, ButtonSlideType::ID after) {
    StopSlideCoroutine();
    const Vec3 end = to->position();
    // Nothing has to move here, so the resting state holds at once and the scroll view is left
    // alone.
    if (object().position() == end)
        slideType_ = after;
    else
        slideCoroutine_ = StartRoutine(Slide(end, end - from->position(), after));
}

Routine UISlideView::Slide(Vec3 end, Vec3 wholeWay, ButtonSlideType::ID after) {
    co_await SlideTo(slideObject_, end, wholeWay, slideTime_);
    // A slide that is stopped does not get here, so `slideType_` keeps its sliding state.
    slideType_ = after;
    if (!scrollView_) co_return;
    scrollView_->RestrictWithinBounds(true, false, true);
    scrollView_->UpdateBars();
}

}  // namespace Kd521
