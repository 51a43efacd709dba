/*
 * Keeps the list in step with the tournament data that Work holds. InitView() shows the present
 * state, then subscribes to a check in each frame, which refreshes the rows and starts new rounds,
 * and to the reward signal, which brings the list back from counting. isPlayedStartEffect_ ties
 * these together: StartQuickTournament() sets it, OnTimeOver() clears it, and rows are regrouped
 * only while it is set.
 */
#include "event/UIQuickTournamentListView.h"

#include "core/Numbers.h"
#include "data/Work.h"
#include "data/event/WorkQuickTournament.h"
#include "engine/FieldReader.h"
#include "event/UIQuickTournamentInfoWindow.h"
#include "ui/widget/motion/AnimationNames.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIQuickTournamentListView)

void UIQuickTournamentListView::InitView() {
    AbstractUIGroupRankingListView::InitView();
    if (animator_) animator_->SetKeepsPlace(true);
    set_isEnabled(true);
    const auto& tournament = Work::QuickTournament();
    // A round that is already running appears without sliding in. Otherwise only the labels are
    // set, and UpdateListView() starts the round when its term begins.
    if (tournament->IsInTerm())
        StartQuickTournament(&UIQuickTournamentListView::PlayNeutralAnim);
    else
        SetRoundInfo(tournament->GetCurrentPlayingRankingParam());
    tournament->OnUpdateUI();

    subscriptions_.End();  // those of an earlier InitView()
    // Each frame, not on changes: two frames in a row can bring news, such as an answer and then a win.
    WatchEachFrame(*this, [this] {
        if (isEnabled() && Work::QuickTournament() && Work::QuickTournament()->CanUpdate()) UpdateListView();
    }).EndWith(subscriptions_);
    tournament->GetRewardReactiveProperty()
        .Subscribe([this](bool isCollected) {
            if (isCollected) OnGetReward();
        })
        .EndWith(*this)
        .EndWith(subscriptions_);
}

// ---- Rounds

void UIQuickTournamentListView::StartQuickTournament(void (UIQuickTournamentListView::*playAnim)()) {
    // The old rows go first, so the new round builds its list from nothing. The flag is set last;
    // without it UpdateListView() could start the same round again in the next frame.
    RemoveAllUserContents();
    UpdateRankingView();
    (this->*playAnim)();
    InitTimer();
    SetRoundInfo(Work::QuickTournament()->GetCurrentPlayingRankingParam());
    UpdateScrollView(true);
    isPlayedStartEffect_ = true;
}

void UIQuickTournamentListView::PlayNeutralAnim() {
    if (animator_) animator_->Play(AnimationStateName::QuickTournamentNt);
}
void UIQuickTournamentListView::PlayInAnim() {
    // The closed state is entered first, so that the trigger slides the list in from there.
    if (animator_) animator_->Play(AnimationStateName::QuickTournamentCloseNt);
    EnableWithSetTrigger(animator_, "in");
}

void UIQuickTournamentListView::UpdateListView() {
    const auto& tournament = Work::QuickTournament();
    tournament->OnUpdateUI();
    UpdateRankingView();
    // A new round has to wait while a reward is pending, unless the list is closed already.
    // Nothing is lost by waiting, as the next frame asks again.
    const bool isFree = IsSameName(animator_, AnimationStateName::QuickTournamentCloseNt) ||
                        !tournament->GetCurrentRewardParam();
    if (tournament->IsInTerm() && !isPlayedStartEffect_ && isFree)
        StartQuickTournament(&UIQuickTournamentListView::PlayInAnim);
}

void UIQuickTournamentListView::OnTimeOver() {
    // Clearing the flag lets the next round start, and it also keeps Regroup() from removing rows
    // while the finished round is still on view.
    EnableWithSetTrigger(animator_, "out");
    isPlayedStartEffect_ = false;
}

void UIQuickTournamentListView::OnGetReward() {
    const auto& tournament = Work::QuickTournament();
    // The labels move on to the current round only if the list was counting and now returns.
    if (PlayReturnAnimIfNeeded()) SetRoundInfo(tournament->GetCurrentPlayingRankingParam());
    // The subscription ignores false, so this reset does not lead back into OnGetReward().
    tournament->GetRewardReactiveProperty() = false;
}

bool UIQuickTournamentListView::PlayReturnAnimIfNeeded() {
    if (!IsSameName(animator_, AnimationStateName::QuickTournamentCountNt)) return false;
    animator_->Play(AnimationStateName::QuickTournamentCountNt);
    EnableWithSetTrigger(animator_, "return");
    return true;
}

// ---- Rows

void UIQuickTournamentListView::UpdateRankingView() {
    if (!isInit()) return;
    const auto& tournament = Work::QuickTournament();
    const RankUsers& users = tournament->GetWorkRankUserList();
    // Rows of players who have left go before new ones are added, and the update comes last so
    // that it covers both kept and added rows.
    if (tournament->NeedRegrouping() && isPlayedStartEffect_) Regroup(users);
    AddNewRankingUser(users, false);
    UpdateCreatedUserContents();
}

void UIQuickTournamentListView::Regroup(const RankUsers& users) {
    // Runs from the last row to the first, because erasing shifts the rows behind. If row 1 of
    // three is erased, the former row 2 takes its index, but it has been handled already.
    for (std::size_t i = contentsList_.size(); i-- > 0;) {
        const Row row = contentsList_[i];
        const auto user =
            std::ranges::find(users, row->searchID(), [](const User& one) { return one->searchID(); });
        if (user != users.end()) {
            // The player is found by searchID; the row stays and only gets the record from the new
            // list.
            row->set_user(*user);
            continue;
        }
        // The fading is not waited for: the row leaves contentsList_ at once and fades out by
        // itself.
        DestroyUserContentObject(row);
        contentsList_.erase(contentsList_.begin() + static_cast<std::ptrdiff_t>(i));
    }
}

// ---- Timer and labels above the rows

void UIQuickTournamentListView::InitTimer() {
    // With no round, or one outside its term, the timer is cleared.
    const QuickTournamentResponse round = Work::QuickTournament()->GetCurrentPlayingRankingParam();
    if (round && round.IsInTerm())
        StartTimer(round.end());
    else
        ClearTimer();
}

void UIQuickTournamentListView::SetRoundInfo(const QuickTournamentResponse& round) {
    const bool isShown = round && !round.isEmpty();
    // Both labels are hidden without a round, so no numbers of an earlier one remain.
    for (const auto& label : {roundLabel_, rewardLabel_}) SafeSetActive(label, isShown);
    if (!isShown) return;
    if (roundLabel_) roundLabel_->SetNumParams({round.GetRoundNum()});
    if (rewardLabel_) rewardLabel_->SetNameParams({ToText(round.rewardScale())});
}

void UIQuickTournamentListView::OnClickHelpButton() {
    UIQuickTournamentInfoWindow::CreateUI();
}

}  // namespace Kd521
