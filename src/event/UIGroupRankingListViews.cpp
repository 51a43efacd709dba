/*
 * Fills and refreshes two live ranking lists, the day's and an event's, from their models in Work.
 * InitView makes one row per user once there is a ranking to show. After that PartsUpdate asks the
 * model whether an update is due, refreshes the view and reports back with OnUpdateUI. The daily
 * view stops refreshing when its time is up, whereas the event view leaves that decision to its
 * model.
 */
#include "event/UIGroupRankingListViews.h"

#include "data/Work.h"
#include "data/event/StageEventRankingDataManager.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "event/UIGroupRankingHelpWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIDailyGroupRankingListView)
REGISTER_COMPONENT(UIEventGroupRankingListView)

// ---- The ranking of the day

void UIDailyGroupRankingListView::InitView() {
    AbstractUIGroupRankingListView::InitView();
    const auto& ranking = Work::ranking();
    // The daily list gives way on an event's map, even when its ranking is valid.
    const bool isShown = !Work::lobby()->isEventMap() && ranking->isValid();
    if (scrollViewBG_) scrollViewBG_->SetActive(isShown);
    if (!isShown) return;
    set_isEnabled(true);
    for (const User& user : ranking->workRankUsers()) CreateUserContent(user, false);
    ranking->OnUpdateUI();
    UpdateScrollView(true);
    if (nextRanking_) nextRanking_->SetActive(false);
}

void UIDailyGroupRankingListView::PartsUpdate() {
    const auto& ranking = Work::ranking();
    // Once the timer label has no time left, the rows stay frozen even if the model has an update.
    if (!ranking || !isEnabled() || !ranking->canUpdate() || IsCounting()) return;
    UpdateRankingView();
    ranking->OnUpdateUI();
}

void UIDailyGroupRankingListView::UpdateRankingView() {
    if (!isInit()) return;
    AddNewRankingUser(Work::ranking()->workRankUsers(), false);
    UpdateCreatedUserContents();
    FollowPlayer();
}

void UIDailyGroupRankingListView::InitTimer() {
    if (Work::ranking()->isValid())
        StartTimer(Work::ranking()->endTime());
    else
        ClearTimer();
}

void UIDailyGroupRankingListView::InitNextRankingBoard() {
    if (nextRanking_) nextRanking_->SetActive(!Work::ranking()->isValid());
}

void UIDailyGroupRankingListView::OnClickHelpButton() {
    UIGroupRankingHelpWindow::CreateUI();
}

// ---- The rankings of an event

bool UIEventGroupRankingListView::IsGrouped() const {
    return Work::eventGroupRanking()->IsGrouped(eventID_);
}

// Without a group the view does not count as initialised, so this runs again each time the page is shown.
void UIEventGroupRankingListView::InitView() {
    // Bound before the early returns below, so the help is there even when no list can be shown.
    BindHelpButton();
    // The lobby map's ID leads to the event; the ranking's row and its users are then looked up by
    // that event's ID.
    eventID_ = Work::stageEvent()->GetStageEventParam(Work::lobby()->lobbyMapID()).eventID();
    const StageEventRankingParam ranking =
        StageEventRankingDataManager::GetStageEventRankingParam(eventID_, rankingType_, "GROUP");
    if (rewardCard_) rewardCard_->SetCard(CardDataManager::GetCard(ranking.rewardItemID()));
    const auto& model = Work::eventGroupRanking();
    const auto& users = model->GetWorkRankUserList(eventID_, rankingType_);
    const bool isShown = !ranking.isEmpty() && !users.empty() && IsGrouped();
    if (scrollViewBG_) scrollViewBG_->SetActive(isShown);
    // An event without this ranking goes straight to UIPartsBase::Init and gets no rows. A ranking
    // that lacks users or a group only sets the board for the next ranking.
    if (ranking.isEmpty()) return UIPartsBase::Init();
    if (!isShown) return InitNextRankingBoard();

    for (const User& user : users) CreateUserContent(user, true);
    model->OnUpdateUI(eventID_, rankingType_);
    // Reached only when there are rows, which is why the return above leaves the view
    // uninitialised.
    AbstractUIGroupRankingListView::InitView();
    UpdateScrollView(true);
    set_isEnabled(true);
}

void UIEventGroupRankingListView::EnableView() {
    AbstractUIGroupRankingListView::EnableView();
    // The model hears that the page is shown only while the player has a group in this event.
    if (IsGrouped()) Work::eventGroupRanking()->OnCreateUI(eventID_, rankingType_);
    if (payoutTitleIcon_) payoutTitleIcon_->SetActive(rankingType_ == StageEventRankingType::TotalPayout);
    if (eventItemTitleIcon_)
        eventItemTitleIcon_->SetActive(rankingType_ == StageEventRankingType::ItemCollect);
}

void UIEventGroupRankingListView::PartsUpdate() {
    const auto& model = Work::eventGroupRanking();
    if (!model || !isEnabled() || !model->CanUpdateUI(eventID_, rankingType_)) return;
    UpdateRankingView();
    model->OnUpdateUI(eventID_, rankingType_);
}

void UIEventGroupRankingListView::UpdateRankingView() {
    if (!isInit()) return;
    const auto& users = Work::eventGroupRanking()->GetWorkRankUserList(eventID_, rankingType_);
    // Passes the number of users as well, an argument that the daily view leaves at its default.
    AddNewRankingUser(users, true, static_cast<std::int32_t>(users.size()));
    UpdateCreatedUserContents();
    UpdateScrollView(false);
    FollowPlayer();
}

void UIEventGroupRankingListView::InitTimer() {
    if (IsGrouped())
        StartTimer(Work::eventGroupRanking()->GetEndTime(eventID_));
    else
        ClearTimer();
}

void UIEventGroupRankingListView::InitNextRankingBoard() {
    // Depends on the group alone. If the player has a group but its users are not there yet,
    // InitView hides the list and this board too.
    if (nextRanking_) nextRanking_->SetActive(!IsGrouped());
}

void UIEventGroupRankingListView::OnClickHelpButton() {
    UIEventGroupRankingInfoWindow::CreateUI();
}

}  // namespace Kd521
