// A mission of the day is complete: its ticket is stamped, and its reward flies to where it is counted.
#pragma once

#include "data/mission/DailyMissionParams.h"
#include "ui/widget/motion/AnimationEventHandler.h"
#include "ui/window/IAutoProceedable.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIDailyMissionContent;

class UIDailyMissionCompleteWindow : public UICommonWindow, public IAutoProceedable {
public:
    static constexpr const char* WINDOW_NAME = "DailyMissionComplete";
    // Both pass between the tap and the closing, in milliseconds.
    static constexpr std::int32_t SmoothTime = 800;
    static constexpr std::int32_t CloseDelay = 400;

    // One window after another, for each reward that waits; with `getServerReward` the server is asked for
    // the rewards first.
    static Task<void> CreateUIsIfNeededAsync(bool getServerReward);
    static Task<void> CreateUIsAsync(bool getServerReward);
    // Ends when the window has closed.
    static Task<void> CreateUIAsync(DailyMissionClientParam mission);
    static Ref<UIDailyMissionCompleteWindow> CreateUI(const DailyMissionClientParam& mission,
                                                      Callback<> onClose);

    std::string windowName() const override { return WINDOW_NAME; }

    bool IsProceed() const override { return isProceed_; }
    Task<void> AutoProceedAsync(Cancellation cancellation) override;

protected:
    void SECall() override;
    void OnClickCustomCloseButton() override;

private:
    Task<void> CollectAsync();

    bool isProceed_ = false;
    DailyMissionClientParam dailyMissionClientParam_;

    Ref<UIDailyMissionContent> missionContent;
    Ref<AnimationEventHandler> animationEventHandler;
    ObjectRef headerChipIconTransform;
    ObjectRef headerGemIconTransform;

    TEMPLATE_FIELDS(UIDailyMissionCompleteWindow, missionContent, animationEventHandler,
                    headerChipIconTransform, headerGemIconTransform)
};

}  // namespace Kd521
