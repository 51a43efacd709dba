// The reward that each card gives once: in the card's details, as a mark on the card, and as a notice in the
// lobby.
#pragma once

#include "data/reward/CardDataParam.h"
#include "data/reward/WorkCardDetail.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/UIView.h"
#include "ui/widget/numbers/Number.h"

namespace Kd521 {

class UIRewardItemIcons;

class UICardDetailRewardView : public UIView {
public:
    void SetReward(const ItemPackageParam& reward);  // without a reward the view is hidden

private:
    Ref<Number> rewardNumber_;
    Ref<UIRewardItemIcons> rewardItemIcons_;

    TEMPLATE_FIELDS(UICardDetailRewardView, rewardNumber_, rewardItemIcons_)
};

class UIGetCardRewardButton : public UICommonButton {
public:
    // The name under which the reward is held back until it has been collected.
    static constexpr const char* BufferKey = "cardReward";

    std::string cardID_;

protected:
    void OnClickButton() override;

private:
    void OnSuccess(const GetCardRewardResponseParam& answer);

    Ref<UICardDetailRewardView> rewardView_;

    TEMPLATE_FIELDS(UIGetCardRewardButton, rewardView_)
};

// The mark on a card whose reward waits.
class UICardRewardIcon : public SceneObjectBase {
public:
    void setCard(const CardDataParam& card);
    void UpdateRewardActive();

protected:
    void FrameUpdate() override;

private:
    ObjectRef sprite_;
    CardDataParam card_{nullptr};

    TEMPLATE_FIELDS(UICardRewardIcon, sprite_)
};

// Says that a card which the player was given has its reward waiting.
class UICardRewardNoticePopUp : public SceneObjectBase {
protected:
    void OnStart() override;
    void FrameUpdate() override { UpdateActive(); }

private:
    void UpdateActive();

    ObjectRef popup_;
    std::size_t preCardCount_ = 0;
    std::size_t preRewardCount_ = 0;

    TEMPLATE_FIELDS(UICardRewardNoticePopUp, popup_)
};

}  // namespace Kd521
