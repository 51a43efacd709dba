/*
 * Counts down in a routine that FrameUpdate steps, on game time or real time. Starting again
 * replaces the routine held so far. The time left is worked out from the start time on each pass,
 * so uneven frames do not add up to an error.
 */
#include "ui/widget/numbers/UICountDownTimer.h"

#include "core/Numbers.h"
#include "engine/FieldReader.h"
#include "engine/World.h"

namespace Kd521 {

REGISTER_COMPONENT(UICountDownTimer)

void UICountDownTimer::StartCountDown(Callback<> callback) {
    if (cntLabel_) cntLabel_->SetText(std::to_string(countTime_));
    cntDownCoroutine_ = CountDown(std::move(callback));
}

Routine UICountDownTimer::CountDown(Callback<> callback) {
    const auto now = [this] {
        const FrameTime time = CurrentFrameTime();
        return useScaledTime_ ? time.game : time.real;
    };
    const double start = now();
    for (double passed = 0; passed < countTime_;) {  // so that the 0 is seen for a frame
        passed = now() - start;
        // The last pass mostly overshoots: 10.02 of 10 seconds gives 0, not a negative rest.
        const double left = std::max(countTime_ - passed, 0.0);
        if (cntLabel_) cntLabel_->SetText(std::to_string(Truncate<std::int32_t>(left)));
        co_await NextFrame();
    }
    callback();
}

}  // namespace Kd521
