// How the ranking of a day or of an event has ended for the player: first the place and its reward as a
// scene, then the whole group as a list, from which the reward flies to the wallet.
#pragma once

#include "core/SceneObjects.h"
#include "data/event/WorkRankUser.h"
#include "engine/Callback.h"
#include "engine/motion/Animator.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class MsgSetterForUILabel;

// The scene. It closes by itself after a while. A tap leads to the end of its animation, another closes it.
class UIRankingResultWindowEx : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "RankingResultEx";
    static constexpr const char* LOC_CROWN = "s_rnkBg0";
    static constexpr const char* LABEL_REWARD = "result_number";
    static constexpr float DISPLAY_DURATION = 6;  // seconds

    // The callback runs when the scene has gone.
    static Task<void> CreateUI(Callback<> callback);
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;
    void UpdateStay() override;
    void UpdateClose() override;

private:
    void Skip();
    void ShowReward(std::int32_t rank);
    void ShowRank(std::int32_t rank);
    void SetClick(void (UIRankingResultWindowEx::*action)());

    Ref<Animator> animator_;
    Ref<Button> frameButton_;
    float time_ = 0;
    bool isChangedEvent_ = false;  // the animation has come to its end
};

// The list of the group.
class UIRankingResultWindowBase : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "RankingResult";
    static constexpr std::int32_t SHARE_RANK_MAX = 6;  // only good places are worth a post
    static constexpr const char* LABEL_RANK = "RankLabel";
    static constexpr const char* LABEL_SCORE = "ScoreLabel";
    static constexpr const char* LABEL_REWARD = "RewardLabel";
    static constexpr const char* LABEL_USER_NAME = "UserNameLabel";
    static constexpr const char* SPR_SHARE_CHECK = "Check";

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override { UpdateInit_(); }
    void UpdateStay() override { UpdateStay_(); }
    virtual void UpdateInit_();
    virtual void UpdateStay_() {}

    void SetScrollViewPosToPlayerPos();

    ObjectRef playerContent_;
    Ref<Sprite> shareCheck_;

private:
    void SetupResult();
    void FillRow(const ObjectRef& row, const Ref<WorkRankUser>& user, std::int32_t place);
    void SetupShare();
    Routine ScrollToPlayer();
};

class UIRankingResultWindow : public UIRankingResultWindowBase {
public:
    // A window that cannot be opened counts as closed, and the chips of the reward appear in the wallet.
    static Task<void> CreateUI(Callback<> callback);

protected:
    void UpdateInit_() override;
    void OnRemove() override;

private:
    Task<void> CollectAsync(bool isNewerRankingResultType);  // newer: there is nothing to collect
    Task<void> ShareAsync();
    Task<void> PlayCoinEffect();
    static void ReleaseReward();

    Ref<BoxCollider> scrollCollider_;
    Ref<MsgSetterForUILabel> collectMsgSetter_;
    Ref<Label> explanationLabel_;
    Ref<Button> collectButton_, shareButton_;

    TEMPLATE_FIELDS(UIRankingResultWindow, scrollCollider_, collectMsgSetter_, explanationLabel_,
                    collectButton_, shareButton_)
};

}  // namespace Kd521
