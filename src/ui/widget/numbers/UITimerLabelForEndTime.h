// The time that is left until an event, a sale or a bonus ends. It turns red towards the end.
//
//     timer_->StartTimer(sale.endTime(), {this, &ShopBanner::OnSaleOver});
#pragma once

#include <optional>

#include "core/SceneObjectBase.h"
#include "data/event/EndTimeLeftTimer.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"

namespace Kd521 {

class UITimerLabelForEndTime : public SceneObjectBase {
public:
    static constexpr std::int64_t INVALID_TIME = -2;
    static constexpr Color HURRY_RED = Color::Rgb(0xFF7363);  // light enough to be read on dark plates

    // Ticks each second while the label is shown. A timer whose label is hidden now has to be started again.
    // The callback runs once, inside this call when the time is over already.
    void StartTimer(std::int64_t endTime, Callback<> onTimeOver = {});

    // Ticks whether the label is shown or not. While it does, another call only changes the end.
    void StartTimerObservable(std::int64_t endTime, Callback<> onTimeOver = {});

    std::int64_t endTime() const { return endTime_; }  // in UTC ticks
    std::int64_t leftTime() const { return timer_ ? timer_->GetLeftTime() : 0; }

private:
    void SetEndTime(std::int64_t endTime);
    Routine TickEachSecond(Callback<> onTimeOver);

    // False when the time is over.
    bool Tick();
    void UpdateHurryUpTime();
    void UpdateLabel();

    Ref<Label> label_;
    std::int64_t hurryUpDay_ = 1;  // how long before the end the label turns red: the sum of these four
    std::int64_t hurryUpHour_ = 0;
    std::int64_t hurryUpMinute_ = 0;
    std::int64_t hurryUpSecond_ = 0;

    std::int64_t hurryUpTime_ = 0;  // ticks
    std::int64_t endTime_ = INVALID_TIME;
    std::optional<EndTimeLeftTimer> timer_;
    RoutineHandle timerCoroutine_;
    Subscription disposable_;

    TEMPLATE_FIELDS(UITimerLabelForEndTime, label_, hurryUpDay_, hurryUpHour_, hurryUpMinute_, hurryUpSecond_)
};

}  // namespace Kd521
