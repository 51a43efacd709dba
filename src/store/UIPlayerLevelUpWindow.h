// Congratulates the player on a new level, and hands out what it brings.
#pragma once

#include "store/UIRewardItem.h"
#include "ui/window/IAutoProceedable.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIPlayerLevelUpRewardItem : public UIRewardItem {
public:
    using UIRewardItem::InitContent;
    void InitContent(ItemCategory::ID type, std::int64_t amount) override { InitContent(type, amount, "+"); }
};

class UIPlayerLevelUpWindow : public UICommonWindow, public IAutoProceedable {
public:
    static constexpr const char* WINDOW_NAME = "PlayerLevelUp";

    // Ends when the window has closed. When it cannot be opened, the player has everything at once.
    static Task<void> CreateUIAsync();
    static Ref<UIPlayerLevelUpWindow> CreateUI();

    std::string windowName() const override { return WINDOW_NAME; }
    bool IsProceed() const override { return isProceed_; }
    Task<void> AutoProceedAsync(Cancellation cancellation) override;

protected:
    void SECall() override;
    void OnClickCustomCloseButton() override;

private:
    void CreateRewards();
    Task<void> CollectAsync();

    bool isProceed_ = false;
    RefList<UIRewardItem> createdItemList_;

    Ref<Label> levelFromLavel;
    Ref<Label> levelToLavel;
    ObjectRef rewardItemForm;
    ObjectRef headerChipTransform;
    ObjectRef headerGemTransform;
    // Where rewards stand, by how many there are.
    RefList<SceneObject> oneItemLocatorList, twoItemsLocatorList, threeItemsLocatorList;

    TEMPLATE_FIELDS(UIPlayerLevelUpWindow, levelFromLavel, levelToLavel, rewardItemForm, headerChipTransform,
                    headerGemTransform, oneItemLocatorList, twoItemsLocatorList, threeItemsLocatorList)
};

}  // namespace Kd521
