/*
 * Shows one user's row in a live ranking and slides it to another place when the rank changes.
 * UpdateContent writes the score and rank, starts the slide and then takes the current data over
 * as the previous. MoveTo runs across frames, and at its end the row becomes a child of its new
 * place.
 */
#include "event/UIGroupRankingUserContent.h"

#include "core/MathUtil.h"
#include "core/SceneObjects.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"
#include "engine/ui/Panel.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGroupRankingUserContent)

void UIGroupRankingUserContent::UpdateContent() {
    SetScoreLabel(curUserParam_->rankScore());
    UpdateRankUI();
    UpdatePosition();
    // Has to come last: UpdatePosition compares the previous rank with the current one and would
    // otherwise see no change.
    UpdatePreUserParam();
}

// ---- Sliding

// The list that holds the places: the row is a child of its place, which is a child of the list.
const ObjectRef& UIGroupRankingUserContent::rootLocator() {
    SceneObject* const place = object().parent();
    if (!rootLocator_ && place) rootLocator_ = place->parent();
    return rootLocator_;
}

void UIGroupRankingUserContent::UpdatePosition() {
    if (preUserParam_->rank == curUserParam_->rank || !object().active() || !rootLocator()) return;
    const ObjectRef place = SafeFindChildren(rootLocator(), fmt::format("Locator{:02}", curUserParam_->rank));
    if (!place) return;
    StopRoutine(move_);  // the row goes on from where it is
    // The end is measured from the old place, the row's parent: from a place at y -100 to one at y
    // -300 it is -200.
    move_ = StartRoutine(MoveTo(place, place->position() - object().parent()->position()));
}

Routine UIGroupRankingUserContent::MoveTo(ObjectRef locator, Vec3 end) {
    const auto list = object().GetComponentInParent<Panel>();
    const auto isSeen = [&] {
        // Without a panel that clips, the row counts as seen all the time.
        if (!list || !list->clips()) return true;
        const Vec3 place = list->object().ToLocal(object().worldPosition());
        return list->clipRegion().Contains({place.x, place.y});
    };
    bool isHidden = !isSeen();
    const Vec3 start = object().position();
    PlayMoveArrowEffect(object().worldPosition(), locator->worldPosition());
    if (list) SetDepth(list->depth() + (end.y > start.y ? 1 : 0));
    co_await RealSeconds(MoveStartWait);

    for (float time = 0; time < MOVE_TIME; co_await NextFrame()) {
        time += UnscaledDeltaTime();
        // The time is capped so that a long last frame cannot carry the row past its end.
        object().SetPosition(ExtraCalculation::Liner(start, end, MOVE_TIME, std::min(time, MOVE_TIME)));
        // Only a row that started out of view is redrawn on the way, once, when it first comes
        // into sight.
        if (!isHidden || !isSeen()) continue;
        isHidden = false;
        Redraw();
    }
    Redraw();
    if (list) SetDepth(list->depth());
    // The place may have gone during the slide; the row then keeps its old parent.
    if (!locator) co_return;
    object().SetParent(locator.get());
    object().SetPosition(Vec3(0));
}

// Whoever rises passes in front of the others.
void UIGroupRankingUserContent::SetDepth(std::int32_t depth) {
    const ObjectRef all = SafeFindChildren(&object(), "all");
    if (!all) return;
    for (const auto& panel : all->GetComponentsInChildren<Panel>(true)) panel->SetDepth(depth);
}

// Switches the row's parts off and on, so that the list's edges clip them anew.
void UIGroupRankingUserContent::Redraw() {
    const ObjectRef all = SafeFindChildren(&object(), "all");
    SetActiveChildren(all, false);
    SetActiveChildren(all, true);
}

void UIGroupRankingUserContent::PlayMoveArrowEffect(Vec3 start, Vec3 end) {
    const bool isOwn = Work::userInfo() && searchID() == Work::userInfo()->searchID();
    if (isOwn && animator_ && start.y != end.y)
        animator_->Play(start.y > end.y ? "RankingDown" : "RankingUp");
}

Task<void> UIGroupRankingUserContent::TweenDestroyAsync() {
    if (!appearAlpha_ || !appearPosition_) co_return;
    appearAlpha_->PlayReverse();
    appearPosition_->PlayReverse();
    // The fade's duration alone decides when the row goes. It may already be gone after the wait,
    // so alive() is asked first.
    co_await RealSeconds(appearAlpha_->duration());
    if (alive()) object().Destroy();
}

}  // namespace Kd521
