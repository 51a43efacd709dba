/*
 * Writes the text of a full gauge without decimals and times the burst beside it. With a duration
 * of 1, the sparks stop after one second and the label goes after two.
 */
#include "mission/UIMissionProgressBar.h"

#include "engine/FieldReader.h"
#include "ui/widget/numbers/NumberFormat.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMissionProgressBar)
REGISTER_COMPONENT(UIMissionProgressBarBonusEffect)

void UIMissionProgressBar::Show(float percent) {
    LevelBar::Show(percent);
    // SetNumDigitZero takes a fraction: 100 goes in as 1 and is 100 again in the text.
    if (percent >= 100) SetNumDigitZero(percent / 100);
}

void UIMissionProgressBar::SetNumDigitZero(float value) {
    if (labelPercent()) labelPercent()->SetText(FormatPercent(value * 100, "F0"));
}

void UIMissionProgressBarBonusEffect::PlayEffect() {
    // The timer of an earlier burst has to stop first, or it would hide the label in the middle of
    // this one.
    StopRoutine(stopTimer_);
    scaleLabel_->SetText(fmt::format("x{}", progressScale_));
    scaleLabel_->object().SetActive(false);  // it jumps out anew where it is still there from the last burst
    scaleLabel_->object().SetActive(true);
    for (const auto& sparks : {particle1_, particle2_}) {
        if (!sparks) continue;
        sparks->Clear();
        sparks->Play();
    }
    stopTimer_ = StartRoutine(EndInTime());
}

Routine UIMissionProgressBarBonusEffect::EndInTime() {
    co_await GameSeconds(duration_);
    for (const auto& sparks : {particle1_, particle2_}) {
        if (sparks) sparks->Stop();
    }
    co_await GameSeconds(duration_);
    scaleLabel_->object().SetActive(false);
}

}  // namespace Kd521
