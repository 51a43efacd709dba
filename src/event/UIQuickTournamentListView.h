// The current round of the quick tournament, beside the reels. A new round slides in by itself. When the time
// of a round is over the list waits, counting, until the player has seen the result.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "engine/Reactive.h"
#include "engine/motion/Animator.h"
#include "event/AbstractUIGroupRankingListView.h"

namespace Kd521 {

class UIQuickTournamentListView : public AbstractUIGroupRankingListView {
public:
    void InitView() override;
    void UpdateRankingView() override;

protected:
    void OnClickHelpButton() override;
    void InitTimer() override;
    void InitNextRankingBoard() override {}
    void OnTimeOver() override;
    void DestroyUserContentObject(const Row& row) override { row->TweenDestroyAsync(); }

private:
    void StartQuickTournament(void (UIQuickTournamentListView::*playAnim)());
    void PlayNeutralAnim();
    void PlayInAnim();
    bool PlayReturnAnimIfNeeded();
    void UpdateListView();
    void OnGetReward();
    void Regroup(const RankUsers& users);  // who has left the round leaves the list
    void SetRoundInfo(const QuickTournamentResponse& round);

    Ref<Animator> animator_;
    Ref<MsgSetterForUILabel> roundLabel_, rewardLabel_;
    bool isPlayedStartEffect_ = false;  // the present round is shown
    Subscriptions subscriptions_;

    TEMPLATE_FIELDS(UIQuickTournamentListView, animator_, roundLabel_, rewardLabel_)
};

}  // namespace Kd521
