/*
 * Shows the time left until an end time and calls back when it is over. There are two ways to run
 * it: a routine that waits a second between ticks, or a watcher that checks the clock each frame.
 * Both store the end first and then go through Tick, which refreshes the red limit and the label
 * and tells whether time is left.
 */
#include "ui/widget/numbers/UITimerLabelForEndTime.h"

#include "engine/FieldReader.h"
#include "engine/World.h"

namespace Kd521 {

REGISTER_COMPONENT(UITimerLabelForEndTime)

void UITimerLabelForEndTime::SetEndTime(std::int64_t endTime) {
    endTime_ = endTime;
    timer_.emplace(endTime);
}

void UITimerLabelForEndTime::StartTimer(std::int64_t endTime, Callback<> onTimeOver) {
    SetEndTime(endTime);
    StopRoutine(timerCoroutine_);
    if (!object().active()) return;
    // A timer that is over at once may have started another one from its callback.
    if (const RoutineHandle started = StartRoutine(TickEachSecond(std::move(onTimeOver))))
        timerCoroutine_ = started;
}

Routine UITimerLabelForEndTime::TickEachSecond(Callback<> onTimeOver) {
    while (Tick()) co_await RealSeconds(1);
    onTimeOver();
}

void UITimerLabelForEndTime::StartTimerObservable(std::int64_t endTime, Callback<> onTimeOver) {
    SetEndTime(endTime);
    // The watcher that is running keeps its first callback; the one passed now is dropped.
    if (disposable_.listens()) return;
    if (!Tick()) return onTimeOver();
    disposable_ = WatchEachFrame(*this, [this, onTimeOver, next = UnscaledNow() + 1]() mutable {
        if (UnscaledNow() < next) return;
        // Adding to the due time instead of the present one keeps late frames from piling up: a
        // tick due at 11 and seen at 11.02 is followed by one at 12.
        next += 1;
        if (Tick()) return;
        disposable_.End();
        onTimeOver();
    });
}

bool UITimerLabelForEndTime::Tick() {
    UpdateHurryUpTime();
    UpdateLabel();
    return leftTime() > 0;
}

void UITimerLabelForEndTime::UpdateHurryUpTime() {
    const auto ticks = [](std::int64_t count, std::int64_t length) {
        // Negative fields count as 0 and do not shorten the sum.
        return std::max<std::int64_t>(count, 0) * length;
    };
    hurryUpTime_ = ticks(hurryUpDay_, TimeUtil::NSEC_DAY) + ticks(hurryUpHour_, TimeUtil::NSEC_HOUR) +
                   ticks(hurryUpMinute_, TimeUtil::NSEC_MINUITE) +
                   ticks(hurryUpSecond_, TimeUtil::NSEC_SECOND);
}

void UITimerLabelForEndTime::UpdateLabel() {
    if (!label_) return;
    const std::int64_t left = leftTime();
    // timer_ is filled here, since both ways to start call SetEndTime before the first Tick.
    label_->SetText(timer_->GetLeftTimeText());
    // With nothing left the label goes back to white.
    label_->SetColor(left > 0 && left < hurryUpTime_ ? HURRY_RED : WHITE);
}

}  // namespace Kd521
