// A live ranking beside the reels: the members of the player's group, each in the place of its rank, and the
// time that the ranking still has. Places are the objects "Locator01", "Locator02" …; a player without a
// place is not shown.
#pragma once

#include "core/SceneObjects.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "event/UIGroupRankingUserContent.h"
#include "ui/widget/lists/UIView.h"
#include "ui/widget/numbers/UITimerLabelForEndTime.h"
#include "ui/window/Button.h"

namespace Kd521 {

class AbstractUIGroupRankingListView : public UIView {
public:
    void InitView() override;
    void EnableView() override;
    void ResetView() override;  // builds all rows anew
    virtual void UpdateRankingView() = 0;

    void UpdateScrollView(bool canSetPlayerPos);  // to the player's own row, if allowed
    // The rows stay where they are while the panel slides.
    void PlayLocatorTween(bool isIn, bool isAtOnce = false);

protected:
    using Row = Ref<UIGroupRankingUserContent>;
    using User = Ref<WorkRankUser>;

    void Reset() override;
    void BindHelpButton();
    virtual void OnClickHelpButton() = 0;
    virtual void InitTimer() = 0;
    virtual void InitNextRankingBoard() = 0;
    virtual void OnTimeOver() = 0;
    virtual void DestroyUserContentObject(const Row& row);

    void StartTimer(std::int64_t endTime);  // in Unix milliseconds
    void ClearTimer();
    void ShowCounting(bool isShown) const;

    // --- rows; a player has only one ---
    void AddNewRankingUser(const RankUsers& users, bool isEventGroupRanking);
    void AddNewRankingUser(const RankUsers& users, bool isEventGroupRanking, std::int32_t groupUserCount);
    void CreateUserContent(const User& user, bool isEventGroupRanking);
    void CreateUserContentForEventRanking(const User& user, bool isEventGroupRanking,
                                          std::int32_t groupUserCount);
    void UpdateCreatedUserContents() const;
    void FollowPlayer();  // to another place, if there is one since the last call
    void RemoveAllUserContents();

    std::vector<Row> contentsList_;
    ObjectRef scrollViewBG_, nextRanking_;
    Ref<UITimerLabelForEndTime> timerLabel_;

private:
    Row CreateUserContentObject(const User& user) const;
    ObjectRef FindPlace(std::int32_t rank) const;
    void PutRowsInPlace() const;
    bool HasPlayerMoved();
    Routine Glide(Vec2 way);

    ObjectRef playerLocater_;
    ObjectRef contentForm_;  // rows are copied from it
    Ref<PositionTween> locatorTween_;
    Ref<Grid> grid_;
    Ref<ScrollView> scrollView_;
    ObjectRef dragScrollView_, countingObject_;
    Ref<Button> helpButton_;
    RoutineHandle glide_;

    TEMPLATE_FIELDS(AbstractUIGroupRankingListView, scrollViewBG_, nextRanking_, timerLabel_, contentForm_,
                    locatorTween_, grid_, scrollView_, dragScrollView_, countingObject_, helpButton_)
};

}  // namespace Kd521
