// The window that hands out a mission's reward. Until the player collects it, the counters of the header hold
// it back.
#pragma once

#include "battle/RewardMultiplyEffect1.h"
#include "data/mission/SlotMissionClearReport.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "store/UIRewardItem.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// A reward in the window. When it is multiplied, the sum before that is shown for a moment.
class UIMissionCompleteRewardItem : public UIRewardItem {
public:
    using UIRewardItem::InitContent;
    void InitContent(ItemCategory::ID type, std::int64_t amount, std::int64_t scale);
    void ForceFinishEffect();

private:
    void PlayScaleEffect(std::int64_t baseAmount, std::int64_t scale);

    Ref<RewardMultiplyEffect1> scaleEffectForChip, scaleEffectForGem;

    TEMPLATE_FIELDS(UIMissionCompleteRewardItem, scaleEffectForChip, scaleEffectForGem)
};

class UIMissionComplete : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "MissionComplete";

    // Ends when the reward has been collected. When the window cannot be opened, the player has the reward at
    // once. `limit` is that of the mission as it ended: a stage that is played again counts from zero by now.
    static Task<void> CreateUIAsync(SlotMissionClearReport report, std::string limit);
    void OnClickFullScreenButtonAsync();
    // Lets the reward's chips and gems appear in the wallet, and returns the chips.
    static std::int64_t ReleaseReward();

protected:
    void SECall() override;

private:
    void SetMission(const std::string& limit);
    void SetRewards();
    void AddReward(ItemCategory::ID type, std::int64_t amount, std::int64_t scale);
    Task<void> CollectAsync();

    SlotMissionClearReport clearReport_;
    bool isCollected_ = false;

    Ref<Sprite> sprMsnIcn;
    Ref<Sprite> sprGauge;
    Ref<Label> txtMission;
    Ref<Label> txtRemain;
    Ref<Grid> grid;
    ObjectRef rewardItemForm;
    RefList<UIMissionCompleteRewardItem> rewardItemList_;
    ObjectRef headerChipIconTransform, headerGemIconTransform;

    TEMPLATE_FIELDS(UIMissionComplete, sprMsnIcn, sprGauge, txtMission, txtRemain, grid, rewardItemForm,
                    headerChipIconTransform, headerGemIconTransform)
    TEMPLATE_OPERATIONS(UIMissionComplete, OnClickFullScreenButtonAsync)
};

}  // namespace Kd521
