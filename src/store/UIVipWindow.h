// All VIP ranks with what they bring, and how far the player is on the way to the next one.
#pragma once

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class VIPRankParamData;

class UIVipWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "Vip";

    // Nothing happens while such a window is open.
    static Task<void> CreateUI(Callback<> onClose = {});

    // Lets the gauge rise by points that are still to be added; a negative number stands for none.
    void SlideFloatWindow(std::int32_t addedPoints);

protected:
    void UpdateInit() override;

private:
    static constexpr float DEFAULT_VIP_POS = -400;
    static constexpr float PLACEMENT_INTERVAL = 160;

    void CreateRankList();
    void FillColumn(const ObjectRef& column, const VIPRankParamData& rank) const;
    void ScrollTo(const ObjectRef& column) const;

    Routine ExecSlideFloatWindow(std::int32_t addedPoints);
    void ShowProgress(float share, std::int64_t points, std::int64_t next) const;
    void DrawEmblems(std::int32_t level) const;

    ObjectRef columnForm_;  // "vip_form"
    Ref<Grid> columns_;
    Ref<ScrollView> scrollView_;
    Ref<Slider> vipExpSlider_;
    Ref<Label> progressLabel_;
    Ref<Sprite> vipIconLeft_, vipIconRight_;

    std::int32_t nowVipExp = 0;  // the points that were added last
    RoutineHandle vipSlider;

    TEMPLATE_FIELDS(UIVipWindow, columnForm_, columns_, scrollView_, vipExpSlider_, progressLabel_,
                    vipIconLeft_, vipIconRight_)
};

}  // namespace Kd521
