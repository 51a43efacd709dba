// Gives the player an item, with the bonus of the VIP rank. The amount is held back until it has been
// collected.
#pragma once

#include "store/UIRewardItem.h"
#include "ui/window/UICommonWindow.h"

namespace engine {
class Sprite;
}

namespace Kd521 {

struct ItemCollectOptions {
    std::string bufferKey = {};  // under which the amount is held back
    ItemCategory::ID itemCategory = ItemCategory::ID::NULL_;
    std::string message = {};
    std::int64_t baseAmount = 0;
    std::int64_t vipBonus = 0;
    std::int64_t nextRankVipBonus = 0;  // shown when it is more
    std::int32_t nestingPanelNo = 0;
};

class UIItemCollectWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "ItemCollectWindow";

    // Without a window the player has the amount at once.
    static Ref<UIItemCollectWindow> CreateUI(const ItemCollectOptions& options,
                                             const Callback<>& onClose = {});
    static Task<void> CreateUIAsync(ItemCollectOptions options);

protected:
    void OnRemove() override;

private:
    void InitVipLevel(std::int64_t vipPoint);
    void InitNextRankInfo();
    void InitRewardItem();
    void OnClickCollect();
    static void ReleaseBuffer(const ItemCollectOptions& options);

    ItemCollectOptions options_;
    Ref<UIRewardItem> baseReward, vipBonusReward, totalReward;
    Ref<Label> message;
    Ref<Sprite> vipRankIcon;
    Ref<Button> collectButton;
    ObjectRef nextRankInfo;
    Ref<Sprite> nextRankIcon;
    Ref<Label> nextRankVipBonusLabel;
    ObjectRef headerChipIconTransform, headerGemIconTransform;

    TEMPLATE_FIELDS(UIItemCollectWindow, baseReward, vipBonusReward, totalReward, message, vipRankIcon,
                    collectButton, nextRankInfo, nextRankIcon, nextRankVipBonusLabel, headerChipIconTransform,
                    headerGemIconTransform)
};

}  // namespace Kd521
