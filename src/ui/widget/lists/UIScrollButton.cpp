/*
 * Scrolls a list by a number of rows over half a second when its button is clicked. A routine
 * works out the panel's clip offset for each frame, and `SetScrollViewPos` moves the scroll view
 * to match and holds it within its bounds.
 */
#include "ui/widget/lists/UIScrollButton.h"

#include "core/ImpOperator.h"
#include "core/MathUtil.h"
#include "engine/FieldReader.h"
#include "engine/ui/Grid.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

REGISTER_COMPONENT(UIScrollButton)

void UIScrollButton::OnStart() {
    if (!scrollView_) return;
    if (const auto grid = scrollView_->GetComponentInChildren<Grid>(true)) distanceY_ = grid->cellSize().y;
    const auto button = GetComponentInChildren<Button>(true);
    if (button) button->AddDeleTriggerEvent({this, &UIScrollButton::OnClickScrollButton});
}

void UIScrollButton::OnClickScrollButton() {
    if (!coroutine_.running()) coroutine_ = StartRoutine(Scroll());
}

Routine UIScrollButton::Scroll() {
    constexpr float DURATION = 0.5F;
    const Ref<Panel> panel = scrollView_->panel();
    const std::int32_t cells = ImpOperator::Cast(ScrollButtonType::ID_TO_VALUE(buttonType_));
    // With rows 100 high, `INC_RAPID` means 2 rows and a way of 200. The limit types ask for 9999
    // rows and rely on the bounds to stop them.
    const Vec2 start = panel->clipOffset(), way{0, distanceY_ * static_cast<float>(cells)};
    for (float passed = 0; passed < DURATION;) {
        passed += GetElapsedTime(object().usesRealTime());
        SetScrollViewPos(*panel, start + way * MathUtil::SinLerp(0.F, 1.F, passed / DURATION));
        co_await NextFrame();
    }
    // The last step can overshoot the duration, so the exact end is set here.
    SetScrollViewPos(*panel, start + way);
}

void UIScrollButton::SetScrollViewPos(Panel& panel, Vec2 position) {
    scrollView_->MoveBy((panel.clipOffset() - position) * Vec2(scrollView_->object().scale()));
    scrollView_->RestrictWithinBounds(true, false, true);
    scrollView_->UpdateBars();
}

}  // namespace Kd521
