// The rankings of the day and of the running event, as lists beside the reels.
#pragma once

#include "event/AbstractUIGroupRankingListView.h"
#include "reward/UICollectionCardImage.h"

namespace Kd521 {

// When the day is over the list stays as it was until there is a new group.
class UIDailyGroupRankingListView : public AbstractUIGroupRankingListView {
public:
    void InitView() override;
    void UpdateRankingView() override;

protected:
    void PartsUpdate() override;
    void OnClickHelpButton() override;
    void InitTimer() override;
    void InitNextRankingBoard() override;
    void OnTimeOver() override { ShowCounting(true); }

private:
    bool IsCounting() const { return timerLabel_ && timerLabel_->leftTime() <= 0; }
};

// One of the two rankings of the event on whose map the player is.
class UIEventGroupRankingListView : public AbstractUIGroupRankingListView {
public:
    const std::string& rankingType() const { return rankingType_; }

    void InitView() override;
    void EnableView() override;
    void UpdateRankingView() override;

protected:
    void PartsUpdate() override;
    void OnClickHelpButton() override;
    void InitTimer() override;
    void InitNextRankingBoard() override;
    void OnTimeOver() override { ShowCounting(true); }

private:
    bool IsGrouped() const;

    std::string rankingType_;  // "TOTAL_PAYOUT" or "ITEM_COLLECT"
    ObjectRef payoutTitleIcon_, eventItemTitleIcon_;
    Ref<UICollectionCardImage> rewardCard_;  // what the best players win
    std::string eventID_;

    TEMPLATE_FIELDS(UIEventGroupRankingListView, rankingType_, payoutTitleIcon_, eventItemTitleIcon_,
                    rewardCard_)
};

}  // namespace Kd521
