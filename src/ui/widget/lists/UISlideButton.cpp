/*
 * Moves a panel between two marked places in answer to clicks, with `slideType_` as the state that
 * decides the next direction. The play methods set a sliding state at once, and the coroutine sets
 * the resting state when the panel has arrived. Since the sliding state already stands for the
 * opposite direction, a click on the way replaces the running coroutine with one that goes back.
 */
#include "ui/widget/lists/UISlideButton.h"

#include "engine/FieldReader.h"
#include "engine/ui/ScrollView.h"
#include "ui/widget/motion/Slide.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlideButton)

using enum ButtonSlideType::ID;

void UISlideButton::OnClickButton() {
    switch (slideType_) {
        case SLIDING_IN_ENABLE_SLIDE_OUT:
        case STOP_INNER_ENABLE_SLIDE_OUT:
            // The action runs before the state changes, so it still finds the old `slideType_`.
            beforeSlideOutEvent_();
            return PlaySlideOut();
        case STOP_OUTER_ENABLE_SLIDE_IN:
        case SLIDING_OUT_ENABLE_SLIDE_IN:
            beforeSlideInEvent_();
            return PlaySlideIn();
        default:
            return;
    }
}

void UISlideButton::SetState(ButtonSlideType::ID type, float arrow) {
    slideType_ = type;
    if (arrowIcon_) arrowIcon_->object().SetRotation(arrow);
}

void UISlideButton::StandAt(ButtonSlideType::ID type) {
    if (type != STOP_OUTER_ENABLE_SLIDE_IN && type != STOP_INNER_ENABLE_SLIDE_OUT) return;
    const bool isOutside = type == STOP_OUTER_ENABLE_SLIDE_IN;
    SetState(type, isOutside ? SLIDE_IN_QUA : SLIDE_OUT_QUA);
    const auto& place = isOutside ? slideInFrom_ : slideInTo_;
    if (slideObject_ && place) slideObject_->SetPosition(place->position());
}

void UISlideButton::PlaySlideIn() {
    SetState(SLIDING_IN_ENABLE_SLIDE_OUT, SLIDE_IN_QUA);
    const Vec3 end = slideInTo_->position();
    // The way is measured between the two marks, not from where the panel is now: with marks at x
    // = 500 and x = 0 it is -500, even if a slide that was turned round starts at 200.
    StartSlideCoroutine(end, end - slideInFrom_->position(), STOP_INNER_ENABLE_SLIDE_OUT, SLIDE_OUT_QUA);
}

void UISlideButton::PlaySlideOut() {
    SetState(SLIDING_OUT_ENABLE_SLIDE_IN, SLIDE_OUT_QUA);
    const Vec3 end = slideInFrom_->position();
    StartSlideCoroutine(end, end - slideInTo_->position(), STOP_OUTER_ENABLE_SLIDE_IN, SLIDE_IN_QUA);
}

void UISlideButton::StartSlideCoroutine(Vec3 end, Vec3 wholeWay, ButtonSlideType::ID after,
                                        float arrowAfter) {
    // The old coroutine has to end first, or both would move the panel and the old one would still
    // set its own resting state.
    StopSlideCoroutine();
    if (object().position() == end)
        SetState(after, arrowAfter);
    else
        slideCoroutine_ = StartRoutine(Slide(end, wholeWay, after, arrowAfter));
}

Routine UISlideButton::Slide(Vec3 end, Vec3 wholeWay, ButtonSlideType::ID after, float arrowAfter) {
    co_await SlideTo(slideObject_, end, wholeWay, slideTime_);
    SetState(after, arrowAfter);
    if (const auto view = GetComponentInChildren<ScrollView>()) {
        view->object().SetActive(false);
        view->object().SetActive(true);
    }
}

void UISlideButton::OnRemove() {
    beforeSlideInEvent_ = beforeSlideOutEvent_ = nullptr;
}

}  // namespace Kd521
