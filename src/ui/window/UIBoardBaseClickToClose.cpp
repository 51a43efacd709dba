/*
 * Closes a window by a tap. UpdateOpen notes the time and starts a routine, which waits for a new
 * touch after the interval has passed, then for the touches to end, and calls BackgroudClick.
 */
#include "ui/window/UIBoardBaseClickToClose.h"

#include "core/TimeUtil.h"
#include "engine/FieldReader.h"
#include "engine/ui/Screen.h"

namespace Kd384 {

REGISTER_COMPONENT(UIBoardBaseClickToClose)

void UIBoardBaseClickToClose::UpdateOpen() {
    timeOpened = TimeUtil::utcTicks();
    StartRoutine(WatchClicks());
    UIBoardBase::UpdateOpen();
}

bool UIBoardBaseClickToClose::IsCheckClickable() const {
    const auto interval =
        static_cast<std::int64_t>(CloseInterval() * static_cast<float>(TimeUtil::NSEC_SECOND));
    return isClickEnabled && TimeUtil::utcTicks() - timeOpened >= interval;
}

Routine UIBoardBaseClickToClose::WatchClicks() {
    const auto& touches = Screen::current().input().state().touches();
    while (touches.empty() || !touches.front().isNew() || !IsCheckClickable()) co_await NextFrame();
    while (!touches.empty()) co_await NextFrame();
    // Reached once for each start of the routine, which has no outer loop.
    BackgroudClick();
}

}  // namespace Kd384
