/*
 * Slides the panel between its open place, its tab and a place further out, and turns the arrow to
 * match. Fold and Unfold set isInside_ before the slide begins, so the flag tells where the panel
 * is heading, not where it is. Slides go through StartMoveWindowCoroutine, which stops the one
 * before and starts from the present position. Init begins the wait that folds the panel, and
 * RecreateRankingUI runs the longer sequence of sliding out, resetting the tabs and coming back.
 */
#include "event/AbstractUIGroupRankingPanel.h"

#include "engine/FieldReader.h"
#include "engine/ui/Screen.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

REGISTER_COMPONENT(AbstractUIGroupRankingPanel)

namespace {

constexpr float ARROW_TO_SCREEN = 90, ARROW_TO_EDGE = 270;  // degrees

}  // namespace

bool AbstractUIGroupRankingPanel::HasRoomBesideReels() {
    // What the reels leave is halved between the two sides: a canvas 1860 wide gives (1860 - 1000)
    // / 2 = 430, just enough, while 1858 gives 429 and fails.
    constexpr float REELS = 1000, PANEL = 430;
    return Screen::exists() && (Screen::current().canvas().x - REELS) / 2 >= PANEL;
}

void AbstractUIGroupRankingPanel::Reset() {
    tabViewList_ = object().GetComponentsInChildren<AbstractUIGroupRankingListView>(true);
    moveButton_ = SafeGetComponent<Button>(SafeFindChildren(&object(), "MoveButton"));
    arrowIcon_ = SafeGetComponent<Sprite>(SafeFindChildren(&object(), "ArrowIcon"));
}

void AbstractUIGroupRankingPanel::Init() {
    if (!alive()) return;
    UIBase_Varn::Init();
    set_thisModel(&object());
    if (moveButton_)
        moveButton_->SetDeleTriggerEvent({this, &AbstractUIGroupRankingPanel::OnClickMoveButton});
    StartInitMoveCoroutine();
    InitObserver();
}

// ---- Open and folded

void AbstractUIGroupRankingPanel::Fold() {
    TurnArrow(ARROW_TO_SCREEN);
    isInside_ = false;
    StartMoveWindowCoroutine(TAB_LEFT_POSITION(), outSideMoveSpeed(), true);
}

void AbstractUIGroupRankingPanel::BeginFolded() {
    TurnArrow(ARROW_TO_SCREEN);
    isInside_ = false;
    object().SetPosition(TAB_LEFT_POSITION());
    for (const auto& view : tabViewList_) view->PlayLocatorTween(false, true);
}

void AbstractUIGroupRankingPanel::Unfold() {
    TurnArrow(ARROW_TO_EDGE);
    isInside_ = true;
    StartMoveWindowCoroutine(IN_SIDE_POSITION(), inSideMoveSpeed(), true);
}

void AbstractUIGroupRankingPanel::OnClickMoveButton() {
    // Without this, a player who folds and reopens the panel within the wait would see it fold
    // again by itself.
    StopRoutine(initMoveCoroutine_);
    if (isInside_)
        Fold();
    else
        Unfold();
}

void AbstractUIGroupRankingPanel::StartInitMoveCoroutine() {
    if (!initMoveCoroutine_.running()) initMoveCoroutine_ = StartRoutine(InitMoveCoroutine());
}

Routine AbstractUIGroupRankingPanel::InitMoveCoroutine() {
    constexpr double UNTIL_IT_FOLDS = 5;
    co_await GameSeconds(UNTIL_IT_FOLDS);
    if (isInside_) Fold();
}

void AbstractUIGroupRankingPanel::StartMoveWindowCoroutine(Vec3 endPos, Vec3 speed, bool canPlayTween) {
    if (object().position() == endPos) return;
    StopRoutine(moveWindowCoroutine_);
    moveWindowCoroutine_ = StartRoutine(MoveWindowCoroutine(endPos, speed, canPlayTween));
}

Routine AbstractUIGroupRankingPanel::MoveWindowCoroutine(Vec3 endPos, Vec3 speed, bool canPlayTween) {
    const Vec3 start = object().position();
    const Vec3 distance = endPos - start;
    if (canPlayTween) PlayLocatorTweens(distance.x < 0);
    Vec3 offset = speed * UnscaledDeltaTime();
    // The lengths alone are compared, so speed must point towards endPos. From 155 to 0 at -310 a
    // second this takes half a second; the last step may overshoot, hence the exact endPos after
    // the loop.
    while (glm::length(offset) < glm::length(distance)) {
        object().SetPosition(start + offset);
        co_await NextFrame();
        offset += speed * UnscaledDeltaTime();
    }
    object().SetPosition(endPos);
}

void AbstractUIGroupRankingPanel::PlayLocatorTweens(bool isIn) {
    for (const auto& view : tabViewList_) view->PlayLocatorTween(isIn);
}

void AbstractUIGroupRankingPanel::TurnArrow(float degrees) {
    if (arrowIcon_) arrowIcon_->object().SetRotation(degrees);
}

// ---- A new ranking

void AbstractUIGroupRankingPanel::RecreateRankingUI() {
    if (resetCoroutine_.running()) return;
    object().SetActive(true);
    resetCoroutine_ = StartRoutine(RecreateCoroutine());
}

// The panel comes back open, unless that would cover the reels of a player who has folded it.
Routine AbstractUIGroupRankingPanel::RecreateCoroutine() {
    constexpr double SLIDE = 0.6, REST = 1;
    // Read before isInside_ is cleared below, since it decides where the panel returns to.
    const bool opens = isInside_ || HasRoomBesideReels();
    // A tap during the sequence would start a slide of its own and stop this one.
    if (moveButton_) moveButton_->SetStateToProhibit(true, ButtonProhibitSource::ID::CONTROL_MANAGER);
    TurnArrow(ARROW_TO_SCREEN);
    isInside_ = false;
    StartMoveWindowCoroutine(OUT_SIDE_POSITION(), outSideMoveSpeed(), false);
    co_await GameSeconds(SLIDE);

    ResetTabView();
    if (opens) PlayLocatorTweens(true);  // the panel may have been folded
    co_await GameSeconds(REST);

    TurnArrow(opens ? ARROW_TO_EDGE : ARROW_TO_SCREEN);
    isInside_ = opens;
    // Both places lie inward of OUT_SIDE_POSITION, so the inward speed serves for either: 200 to
    // 155 is -45 units, 200 to 0 is -200.
    StartMoveWindowCoroutine(opens ? IN_SIDE_POSITION() : TAB_LEFT_POSITION(), inSideMoveSpeed(), false);
    if (moveButton_) moveButton_->SetStateToNormal();
    co_await GameSeconds(SLIDE);
    OnRecreated();
}

void AbstractUIGroupRankingPanel::ResetTabView() {
    if (tabHandler_) tabHandler_->ResetTabView();
}

}  // namespace Kd521
