/*
 * Shows how many of the day's missions are cleared and opens their window, or a notice while the
 * button is locked. OnStart sets the lock and subscribes to the count, whose values go to
 * ShowCount.
 */
#include "mission/UIDailyMissionButton.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/mission/WorkDailyMission.h"
#include "data/mission/WorkTutorial.h"
#include "engine/FieldReader.h"
#include "mission/UIDailyMissionWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIDailyMissionButton)

void UIDailyMissionButton::OnStart() {
    UICommonButton::OnStart();
    if (!Work::instance()) return;
    if (!WorkDailyMission::IsEnableDailyMissionGameFlag()) return object().SetActive(false);
    if (lockView) lockView->SetActive(Work::tutorial()->IsTutorial());
    // Tied to the button with EndWith, since the lambda holds this.
    Work::dailyMission()
        ->currentCleardCount()
        .Subscribe([this](std::int32_t count) { ShowCount(count); })
        .EndWith(*this);
}

void UIDailyMissionButton::ShowCount(std::int32_t count) {
    constexpr std::int32_t USUAL_NUMBER = 5;
    const auto number = std::ssize(Work::dailyMission()->GetDailyMissionProgressList());
    // An empty list counts as 5, so a count of 0 reads as 0 of 5 and not as complete.
    const std::int32_t total = number > 0 ? static_cast<std::int32_t>(number) : USUAL_NUMBER;
    completeView->SetActive(count == total);
    progressView->SetActive(count != total);
    maxLabel->SetText(std::to_string(total));
    currentLabel->SetText(std::to_string(count));
}

void UIDailyMissionButton::OnClickButton() {
    // The lock is read from the view that OnStart set; without a lockView nothing is locked.
    if (lockView && lockView->active()) {
        const std::string text = MsgManager::GetText("MSG_ID_GAME_DAILY_MISSIONS_LOCKED");
        UISimpleMessageWindow::CreateUI(
            {.text = MsgManager::ReplaceNum(text, Work::tutorial()->tutorialStageCount() + 1)});
        return;
    }
    if (Work::dailyMission()->CurrentDateID() != WorkDailyMission::GetDateStr())
        UIDailyMissionWindow::CreateUIWithMissionListAsync();
    else
        UIDailyMissionWindow::CreateUIWithMissionRewardAsync();
}

}  // namespace Kd521
