/*
 * Runs a page with a ranking of a group: a row for each user, a scroll list, a timer and a help
 * button. Rows hang below locator objects named by rank, and playerLocater_ remembers the one of
 * the player's own row. UpdateScrollView brings that locator into view, and FollowPlayer glides
 * there when the rank has changed. The view must be initialised before the list can be scrolled,
 * and the users' ranks must be up to date before rows are placed.
 */
#include "event/AbstractUIGroupRankingListView.h"

#include "core/CollisionLinker.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/WidgetTime.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(AbstractUIGroupRankingListView)

void AbstractUIGroupRankingListView::Reset() {
    // The parts are looked up by name below this object, and a page may lack some, hence the tests
    // for null in the other methods.
    const ObjectRef self = &object();
    locatorTween_ = SafeGetComponent<PositionTween>(SafeFindChildren(self, "contents"));
    scrollViewBG_ = SafeFindChildren(self, "ScrollViewBG");
    timerLabel_ = SafeGetComponent<UITimerLabelForEndTime>(SafeFindChildren(self, "Timer"));
    grid_ = GetComponentInChildren<Grid>(true);
    scrollView_ = GetComponentInChildren<ScrollView>(true);
    dragScrollView_ = SafeFindChildren(self, "drag_scroll_view");
    helpButton_ = SafeGetComponent<Button>(SafeFindChildren(self, "HelpButton"));
    nextRanking_ = SafeFindChildren(self, "NextRanking");
}

// ---- The page

void AbstractUIGroupRankingListView::InitView() {
    const auto area = SafeGetComponentInChildren<BoxCollider>(dragScrollView_, true);
    if (area && ControlManager::instance()) ControlManager::instance()->AddBoxCollider(area);
    BindHelpButton();
    InitTimer();
    InitNextRankingBoard();
    UIPartsBase::Init();
}

void AbstractUIGroupRankingListView::BindHelpButton() {
    if (helpButton_) {
        helpButton_->SetDeleTriggerEvent(
            {this, [](AbstractUIGroupRankingListView& self) { self.OnClickHelpButton(); }});
    }
}

void AbstractUIGroupRankingListView::EnableView() {
    UIView::EnableView();
    // Before the scrolling, so that the rows already stand at their ranks when the list is
    // measured.
    PutRowsInPlace();
    UpdateScrollView(true);  // while they were hidden, the rows gave the list no bounds
}

void AbstractUIGroupRankingListView::ResetView() {
    // The old rows go first: CreateUserContentObject() makes none for a user who still has one.
    RemoveAllUserContents();
    InitView();
}

void AbstractUIGroupRankingListView::UpdateScrollView(bool canSetPlayerPos) {
    if (!isInit() || !playerLocater_ || !scrollView_ || !scrollView_->panel()) return;
    // The area is one cell wide and as many cells high as there are rows: 10 rows of height 90
    // make 900.
    if (grid_) {
        grid_->Reposition();
        // A row that is on its way leaves the list as long as it is.
        if (const auto places = grid_->GetComponent<Widget>())
            places->SetSize(grid_->cellSize() * Vec2(1, contentsList_.size()));
    }
    if (canSetPlayerPos) {
        // A glide still under way would push the list on from its new place.
        StopRoutine(glide_);
        const Vec3 place = playerLocater_->position();
        // Offset and object move against each other, so the clipped window stands still while the
        // contents pass: a locator at y -400 gives the offset -400 and the object's y 400.
        scrollView_->panel()->SetClipOffset({place.x, place.y});
        SetLocalPositionY(&scrollView_->object(), -place.y);
    }
    scrollView_->UpdateBars();
    scrollView_->RestrictWithinBounds(true, false, true);
}

void AbstractUIGroupRankingListView::PlayLocatorTween(bool isIn, bool isAtOnce) {
    if (!locatorTween_) return;
    if (isAtOnce || !object().active()) {  // a tween of a hidden page stands still: put it at its end
        locatorTween_->Play(isIn);
        locatorTween_->Rewind();
    }
    // Coming in passes false to the tween and going out true; the branch above first winds it from
    // the other direction.
    locatorTween_->Play(!isIn);
    locatorTween_->MoveAtOnce();  // as the panel does
}

void AbstractUIGroupRankingListView::FollowPlayer() {
    // HasPlayerMoved() is asked first because it also stores the new locator. On a hidden page
    // that must happen too, so that EnableView() finds the right place later.
    if (!HasPlayerMoved() || !scrollView_ || !object().active()) return;
    const Vec2 before(scrollView_->object().position());
    // Jumps to the goal to learn how far the list really goes within its bounds, then steps back
    // and glides. From y 200 to 500 the way is 300: the list returns by 300 and covers them in
    // Glide().
    UpdateScrollView(true);
    const Vec2 way = Vec2(scrollView_->object().position()) - before;
    scrollView_->MoveBy(-way);
    glide_ = StartRoutine(Glide(way));
}

// In step with the player's row, which stays in sight while the others pass.
Routine AbstractUIGroupRankingListView::Glide(Vec2 way) {
    using Row = UIGroupRankingUserContent;
    co_await RealSeconds(Row::MoveStartWait);
    // Ends early when the player drags the list, so the two do not pull against each other.
    for (float left = Row::MOVE_TIME; left > 0 && !scrollView_->dragging(); co_await NextFrame()) {
        // The last step is cut to the time left, so that the shares add up to the whole way: with
        // 0.01 seconds left, a frame of 0.03 counts as 0.01.
        const float seconds = std::min(UnscaledDeltaTime(), left);
        scrollView_->MoveBy(way * seconds / Row::MOVE_TIME);
        left -= seconds;
    }
}

// ---- The timer

void AbstractUIGroupRankingListView::StartTimer(std::int64_t endTime) {
    ShowCounting(false);
    // Without a timer label no countdown starts, and so OnTimeOver() is not called from here.
    if (!timerLabel_) return;
    timerLabel_->StartTimerObservable(
        TimeUtil::ToDateTime100Nano(endTime),
        {this, [](AbstractUIGroupRankingListView& self) { self.OnTimeOver(); }});
}

void AbstractUIGroupRankingListView::ClearTimer() {
    const auto label = SafeGetComponentInChildren<Label>(&object(), "TimerLabel");
    if (label) label->SetText("");
}

void AbstractUIGroupRankingListView::ShowCounting(bool isShown) const {
    if (countingObject_) countingObject_->SetActive(isShown);
}

// ---- Rows

ObjectRef AbstractUIGroupRankingListView::FindPlace(std::int32_t rank) const {
    // Rank 3 looks for "Locator03", rank 12 for "Locator12". A rank without a locator gives null,
    // and callers leave the row out or where it is.
    return SafeFindChildren(&object(), fmt::format("Locator{:02}", rank));
}

AbstractUIGroupRankingListView::Row AbstractUIGroupRankingListView::CreateUserContentObject(
    const User& user) const {
    // The search ID tells users apart, so adding the same list again makes no second row. Null
    // also comes back when the place or the form to copy is missing.
    const bool isThere = std::ranges::any_of(
        contentsList_, [&](const Row& row) { return row->searchID() == user->searchID(); });
    const ObjectRef place = FindPlace(user->rank);
    if (isThere || !place || !contentForm_) return nullptr;
    const ObjectRef row = ShowCopy(*contentForm_, place);
    return row->GetComponent<UIGroupRankingUserContent>();
}

void AbstractUIGroupRankingListView::CreateUserContent(const User& user, bool isEventGroupRanking) {
    const Row row = CreateUserContentObject(user);
    if (!row) return;
    row->InitUserContent(user, isEventGroupRanking);
    contentsList_.push_back(row);
    // The row was made below its locator, so its parent is the place to scroll to.
    if (user->isMe()) playerLocater_ = row->object().parent();
    const auto area = SafeGetComponentInChildren<BoxCollider>(dragScrollView_, true);
    const auto collider = row->GetComponentInChildren<BoxCollider>(true);
    if (collider && area) CollisionLinker::Add(&collider->object(), dragScrollView_, area);
}

void AbstractUIGroupRankingListView::CreateUserContentForEventRanking(const User& user,
                                                                      bool isEventGroupRanking,
                                                                      std::int32_t groupUserCount) {
    // Unlike CreateUserContent() this leaves playerLocater_ alone; until HasPlayerMoved() has set
    // it, UpdateScrollView() does nothing.
    const Row row = CreateUserContentObject(user);
    if (!row) return;
    row->InitUserContent(user, isEventGroupRanking, groupUserCount);
    contentsList_.push_back(row);
}

void AbstractUIGroupRankingListView::AddNewRankingUser(const RankUsers& users, bool isEventGroupRanking) {
    // Only the counts are compared. With 10 rows and 12 users all are gone through, and those who
    // have a row are skipped; with 10 and 10 nothing happens, even if a user is another one.
    if (contentsList_.size() >= users.size()) return;
    for (const User& user : users) CreateUserContent(user, isEventGroupRanking);
}

void AbstractUIGroupRankingListView::AddNewRankingUser(const RankUsers& users, bool isEventGroupRanking,
                                                       std::int32_t groupUserCount) {
    if (contentsList_.size() >= users.size()) return;
    for (const User& user : users)
        CreateUserContentForEventRanking(user, isEventGroupRanking, groupUserCount);
}

void AbstractUIGroupRankingListView::UpdateCreatedUserContents() const {
    for (const Row& row : contentsList_) row->UpdateContent();
}

bool AbstractUIGroupRankingListView::HasPlayerMoved() {
    const auto own = std::ranges::find_if(contentsList_, [](const Row& row) { return row->user()->isMe(); });
    const ObjectRef place = own == contentsList_.end() ? nullptr : FindPlace((*own)->user()->rank);
    // Asking also stores the new place, so a second call with the same rank says no. Without an
    // own row or a locator the old place stays.
    return place && std::exchange(playerLocater_, place) != place;
}

// Rows do not slide while their page is hidden, and a slide that was under way has stopped.
void AbstractUIGroupRankingListView::PutRowsInPlace() const {
    for (const Row& row : contentsList_) {
        const ObjectRef place = FindPlace(row->user()->rank);
        if (!place) continue;
        row->object().SetParent(place.get());
        // Zero is the locator's own place, as that is the parent now; a stopped slide would
        // otherwise leave its offset.
        row->object().SetPosition(Vec3(0));
    }
}

void AbstractUIGroupRankingListView::RemoveAllUserContents() {
    // The list is emptied before the first row is destroyed, so it never holds rows that are
    // already gone.
    for (const Row& row : std::exchange(contentsList_, {})) DestroyUserContentObject(row);
}

void AbstractUIGroupRankingListView::DestroyUserContentObject(const Row& row) {
    row->object().DestroyNow();
}

}  // namespace Kd521
