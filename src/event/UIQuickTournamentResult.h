// How the player did in a round of the quick tournament. Its chips have been held back until now; they appear
// when the player collects them, or by themselves after a while.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "data/event/WorkQuickTournament.h"
#include "engine/motion/Animator.h"
#include "event/UIGroupRankingUserContent.h"
#include "ui/window/IAutoProceedable.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIQuickTournamentResult : public UICommonWindow, public IAutoProceedable {
public:
    static constexpr const char* WINDOW_NAME = "QuickTournamentResultEx";

    // Ends when the window has closed. When it cannot be opened, the chips appear at once.
    static Task<void> CreateUIAsync(QuickTournamentResultParam result);
    static Ref<UIQuickTournamentResult> CreateUI(const QuickTournamentResultParam& result);

    bool IsProceed() const override { return isProceed_; }
    Task<void> AutoProceedAsync(Cancellation cancellation) override;

protected:
    void OnClickCustomCloseButton() override;
    void OnRemove() override;

private:
    static constexpr std::int32_t LAST_WINNER = 3;

    void SetResult(const QuickTournamentResultParam& result);
    void ShowRank();
    void ShowRounds(std::int32_t finishedRound);
    Task<void> CollectAsync();
    Task<void> CollectNothingAsync();
    static void ReleaseReward();

    Ref<UIGroupRankingUserContent> userContent_;
    Ref<Sprite> rankSprite_, crownSprite_;
    Ref<Animator> animator_;
    Ref<MsgSetterForUILabel> nextRoundLabel_;
    RefList<MsgSetterForUILabel> roundLabels_;
    Ref<Kd384varn::Number> rewardNumber_;
    Ref<MsgSetterForUILabel> buttonText_;
    std::int64_t reward_ = 0;
    ObjectRef headerChipObject_, rewardChipIconTransform_, headerChipIconTransform_;
    std::int32_t rank_ = 1;
    bool isPaid_ = false;  // in an earlier run of the game: nothing is left to collect
    bool isProceed_ = false;
    bool isReleased_ = false;

    TEMPLATE_FIELDS(UIQuickTournamentResult, userContent_, rankSprite_, crownSprite_, animator_,
                    nextRoundLabel_, roundLabels_, rewardNumber_, buttonText_, headerChipObject_,
                    rewardChipIconTransform_, headerChipIconTransform_)
};

}  // namespace Kd521
