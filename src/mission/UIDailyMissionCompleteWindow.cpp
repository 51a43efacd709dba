/*
 * Pays out the rewards of completed missions through a chain of windows, each opened after the one
 * before it has closed. CreateUI fills a window and starts a five-second timer beside it. The tap
 * and the timer meet in OnClickCustomCloseButton, where isProceed_ lets the first of them through.
 * That call empties the reward buffer, tells a running machine of the chips and starts
 * CollectAsync, which plays the flight and then closes the window.
 */
#include "mission/UIDailyMissionCompleteWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/mission/WorkDailyMission.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "mission/UIDailyMissionContent.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIDailyMissionCompleteWindow)

// ---- Opening

Task<void> UIDailyMissionCompleteWindow::CreateUIsIfNeededAsync(bool getServerReward) {
    if (Work::dailyMission()->HasCurrentClearMissions()) co_await CreateUIsAsync(getServerReward);
}

Task<void> UIDailyMissionCompleteWindow::CreateUIsAsync(bool getServerReward) {
    const auto missions = Work::dailyMission();
    if (getServerReward) {
        UIWaitForOrderWindow::CreateUI(false, true);
        co_await missions->GetServerDailyMissionRewardListAsync();
        UIWaitForOrderWindow::CloseUI();
    }
    const auto rewarded = missions->GetCurrentRewardList();
    for (const DailyMissionClientParam& mission : rewarded) co_await CreateUIAsync(mission);
    // The flags are reset after the last window has closed. An empty list leaves them as they are.
    if (!rewarded.empty()) missions->ResetCurrentClearFlag();
}

// The mission is taken by value, because the coroutine still needs it after the wait for the
// window.
Task<void> UIDailyMissionCompleteWindow::CreateUIAsync(DailyMissionClientParam mission) {
    const auto window = CreateUI(mission, {});
    if (window) co_await window->WaitUntilClosed();
    // This also runs when no window could be made, so the reward does not stay in the buffer.
    // After a tap it is the second release for the same mission.
    Work::dailyMission()->ReleaseRewardBuffer(mission);  // if nobody has collected it
}

Ref<UIDailyMissionCompleteWindow> UIDailyMissionCompleteWindow::CreateUI(
    const DailyMissionClientParam& mission, Callback<> onClose) {
    const auto window = UICommonWindow::CreateUI<UIDailyMissionCompleteWindow>(
        WINDOW_NAME, {.foregroundParticle = true}, std::move(onClose));
    if (!window) return nullptr;
    // Must be set before the timer starts, since collecting reads the mission from here.
    window->dailyMissionClientParam_ = mission;
    if (mission && !mission.isEmpty())
        window->missionContent->InitContent(mission, false, false);
    else
        window->missionContent->object().SetActive(false);
    UIDailyMissionContent::PlayStampSound(window->animationEventHandler);
    // Not awaited: the timer runs beside the open window, and CreateUI returns at once.
    window->AutoProceedAsync({});
    return window;
}

void UIDailyMissionCompleteWindow::SECall() {
    SoundManager::Play(SEName::DailyMissionClear);
}

// ---- Collecting

void UIDailyMissionCompleteWindow::OnClickCustomCloseButton() {
    // The first call finds false and goes on; a tap after the timer, or a second tap, finds true
    // and leaves.
    if (std::exchange(isProceed_, true)) return;
    const auto& missions = Work::dailyMission();
    // Read before the buffer is released, because the amount is still needed for the machine
    // below.
    const std::int64_t chips = WorkDailyMission::GetRewardBuffer(dailyMissionClientParam_).chips;
    if (closeButton()) closeButton()->Disable(true);
    missions->ReleaseRewardBuffer(dailyMissionClientParam_);
    if (Work::slot()->HasSlotHandler()) {
        Work::slot()->NotifyChipWarning();
        Work::slot()->AddBufferToFreeSpinningChip(chips);
    }
    CollectAsync();
}

Task<void> UIDailyMissionCompleteWindow::CollectAsync() {
    SoundManager::Play(SEName::Collect01, {.fadeTime = 0.1F, .isForcePlay = true, .isLoop = false});
    missionContent->PlayCollectEffect(dailyMissionClientParam_.dailyMissionID(), headerChipIconTransform,
                                      headerGemIconTransform);
    // 800 / 1000.0 gives 0.8 seconds; with a whole-number divisor it would be 0 and the flight
    // would get no time.
    co_await RealSeconds(SmoothTime / 1000.0).With(this);
    co_await DelayCloseAsync(CloseDelay);
}

Task<void> UIDailyMissionCompleteWindow::AutoProceedAsync(Cancellation cancellation) {
    constexpr double UNTIL_IT_GOES_ON = 5;
    co_await RealSeconds(UNTIL_IT_GOES_ON).With(cancellation);
    // Five seconds have passed, so the window may be gone or the reward already collected.
    if (alive() && !isProceed_) OnClickCustomCloseButton();
}

}  // namespace Kd521
