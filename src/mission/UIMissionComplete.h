// The window that hands out a mission's reward. Until the player collects it, the counters of the header hold it back.
#pragma once

#include "data/mission/SlotMissionClearReport.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIMissionComplete : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "MissionComplete";

    // Over when the reward has been collected. A window that cannot be opened gives it at once.
    static Task<void> CreateUIAsync(SlotMissionClearReport report);

    void Collect();
    // Lets its chips and gems appear. Gives the chips.
    static std::int64_t ReleaseReward();

private:
    void SetMission();
    void SetReward(const ObjectRef& reward, std::int64_t amount, std::int64_t scale);
    Task<void> CollectAsync();

    SlotMissionClearReport clearReport_;
    bool isCollected_ = false;

    Ref<Sprite> sprMsnIcn;
    Ref<Sprite> sprGauge;
    Ref<Label> txtMission;
    Ref<Label> txtRemain;
    ObjectRef gems;
    ObjectRef chips;
    ObjectRef headerChipIcon;

    TEMPLATE_FIELDS(UIMissionComplete, sprMsnIcn, sprGauge, txtMission, txtRemain, gems, chips, headerChipIcon)
    TEMPLATE_OPERATIONS(UIMissionComplete, Collect)
};

}  // namespace Kd521
