/*
 * Shows the mission's progress as a percentage and as the horizontal scale of the gauge. UpdateBar
 * stops a running animation, then shows the present value or starts PlayProgress, which moves
 * curMsnNum_, a share of 1, while Show takes percent.
 */
#include "ui/widget/numbers/LevelBar.h"

#include "core/MathUtil.h"
#include "core/SceneObjects.h"
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/WidgetTime.h"
#include "ui/widget/numbers/NumberFormat.h"

namespace Kd384varn {

REGISTER_COMPONENT(LevelBar)

void LevelBar::UpdateBar(bool isSmooth, float updateTime) {
    const auto& play = Work::slotStageInfo();
    if (!play || play->isFreePlayMode()) return;
    isEndPerformance_ = false;
    StopAllRoutines();
    if (isSmooth)
        StartRoutine(PlayProgress(updateTime));
    else
        Show(play->CurProgressPercent());
}

void LevelBar::Show(float percent) {
    if (labelPercent_) labelPercent_->SetText(FormatPercent(percent, EFFECTIVE_DIGIT));
    if (gauge_) SetLocalScaleX(gauge_, percent / 100);
}

Routine LevelBar::PlayProgress(float updateTime) {
    const float start = curMsnNum_, target = Work::slotStageInfo()->CurProgressPercent() / 100;
    // From 0.8 to 0.3 the way is 0.5: 0.2 to fill the bar and 0.3 into the next mission. A place
    // of 1.2 is then shown as 0.2.
    const float distance = target < start ? target + (1 - start) : target - start;
    for (float passed = GetElapsedTime(false); passed < updateTime; passed += GetElapsedTime(false)) {
        const float place = start + ExtraCalculation::Liner(distance, updateTime, passed);
        curMsnNum_ = place > 1 ? place - 1 : place;  // at its end the bar is full, not empty
        Show(curMsnNum_ * 100);
        co_await NextFrame();
    }
    // Sets the exact target, from which the next animation starts.
    curMsnNum_ = target;
    Show(target * 100);
    isEndPerformance_ = true;
}

}  // namespace Kd384varn
