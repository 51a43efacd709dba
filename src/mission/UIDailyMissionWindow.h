// The missions of the day as a list. Rewards that wait are handed out above it, one after another.
#pragma once

#include "data/mission/DailyMissionParams.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIDailyMissionWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "DailyMission";

    // These ask the server first: for the list if there is none for today, or for the rewards.
    static Task<void> CreateUIWithMissionListAsync(Callback<> onClose = {});
    static Task<void> CreateUIWithMissionRewardAsync(Callback<> onClose = {}, bool isDebug = false);
    static Ref<UIDailyMissionWindow> CreateUI(Callback<> onClose, bool isDebug);

    void Close() override;
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void Reset() override;
    void SECall() override;

private:
    void SetMissions(bool isDebug);
    void AddRow(const UISimpleScrollView::Location& cell, const DailyMissionClientParam& mission,
                bool isDebug);

    Ref<UISimpleScrollView> simpleScrollView;
    ObjectRef dailyMissionForm;
    bool needClearEffect_ = false;

    TEMPLATE_FIELDS(UIDailyMissionWindow, simpleScrollView, dailyMissionForm)
};

}  // namespace Kd521
