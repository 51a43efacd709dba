/*
 * Turns presses, drags, wheel steps, bar values and leftover momentum into moves of a panel's
 * content, made by `MoveBy`. `DragScroll` hands the player's input to a `ScrollView`; while a
 * finger drags, `AfterUpdate` only measures its speed, and after the release it spends that speed
 * until friction or an end stops it. `Missing` tells how far the content is from where it belongs,
 * and `RestrictWithinBounds` covers that distance at once or through `SpringMotion`. Positions are
 * in units of the panel's parent, extents and clip regions in the panel's own, so its scale
 * converts between them.
 */
#include "engine/ui/ScrollView.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/Screen.h"

namespace engine {

REGISTER_COMPONENT(SpringMotion)
REGISTER_COMPONENT(ScrollView)
REGISTER_COMPONENT(DragScroll)

namespace {

constexpr float ROUNDING = 0.01F;  // what places and lengths may be off

// Lists move while game time stands still.
float FrameSeconds() {
    return static_cast<float>(World::current().clock().unscaledDeltaTime());
}

// Gathers the object's own boxes and those of its active descendants first, so that a clipping
// panel on it cuts the whole subtree.
void AddBoxes(const SceneObject& object, const Mat4& toPanel, Rect& extent) {
    const Mat4 place = toPanel * object.worldMatrix();
    const Placement placement{Vec2(place[0]), Vec2(place[1]), Vec2(place[3])};
    Rect boxes;
    const Panel* cut = nullptr;
    for (const auto& component : object.components()) {
        if (!component.get()->active()) continue;
        if (component.get()->role() == Component::Role::Panel)
            cut = static_cast<const Panel*>(component.get());
        else if (component.get()->role() == Component::Role::Widget)
            boxes = Union(boxes, placement.Cover(static_cast<const Widget&>(*component.get()).box()));
    }
    object.EachChild([&](const SceneObject& child) {
        if (child.active()) AddBoxes(child, toPanel, boxes);
    });
    // What a clipping panel cuts off does not make the list longer.
    if (cut && cut->clips()) boxes = Intersection(boxes, placement.Cover(cut->clipRegion()));
    extent = Union(extent, boxes);
}

}  // namespace

void SpringMotion::Begin(SceneObject& panel, Vec2 target, float strength) {
    const auto spring = panel.GetOrAddComponent<SpringMotion>();
    spring->target_ = target;
    spring->strength_ = strength;
    spring->SetEnabled(true);
}

void SpringMotion::AfterUpdate() {
    constexpr float CLOSE = 0.5F;
    const auto view = GetComponent<ScrollView>();
    const Vec2 left = target_ - Vec2(object().position());
    const bool arrives = glm::length(left) < CLOSE;
    // The share of the rest covered in a frame depends on the time passed, not on the frame rate:
    // at strength 13 and 1/60 s it is 1 - exp(-0.217), about 19.5 percent. Shares alone would
    // never arrive, so the last half unit is taken whole.
    const Vec2 way = arrives ? left : left * (1 - std::exp(-strength_ * FrameSeconds()));
    if (view) {
        view->MoveBy(way);
        view->UpdateBars();
    } else {
        object().SetPosition(object().position() + Vec3(way, 0));
    }
    if (arrives) SetEnabled(false);
}

// --- the content and its ends ---

const Ref<Panel>& ScrollView::panel() const {
    if (!panel_) panel_ = GetComponent<Panel>();
    return panel_;
}

Vec2 ScrollView::way() const {
    switch (direction_) {
        case ScrollDirection::Horizontal:
            return {1, 0};
        case ScrollDirection::Vertical:
            return {0, 1};
        case ScrollDirection::Unrestricted:
            return {1, 1};
        case ScrollDirection::Custom:
            return customWay_;
    }
    return {0, 0};
}

Rect ScrollView::extent() const {
    Rect extent;
    const Mat4 toPanel = glm::affineInverse(object().worldMatrix());
    object().EachChild([&](const SceneObject& child) {
        if (child.active()) AddBoxes(child, toPanel, extent);
    });
    return extent;
}

void ScrollView::MoveBy(Vec2 way) {
    if (!panel() || way == Vec2(0)) return;
    object().SetPosition(object().position() + Vec3(way, 0));
    // The offset counts in the panel's units: at a scale of 2, a move by 10 changes it by -5.
    panel_->SetClipOffset(panel_->clipOffset() - way / Vec2(object().scale()));
}

// How far the content has to go until its ends are where they belong.
Vec2 ScrollView::Missing(const Rect& content) const {
    const Rect region = panel()->clipRegion();
    const Vec2 pivot = ShareOf(contentPivot_);
    Vec2 missing{0, 0};
    for (glm::length_t axis = 0; axis < 2; ++axis) {
        // The gaps at both ends add up to the room, so when it is negative at most one of them is
        // positive and has to be closed. Otherwise the pivot decides: a region of 100, content of
        // 60 and a pivot of 0.5 want 20 before the content, so a gap of 5 gives 15.
        const float room = region.size()[axis] - content.size()[axis];
        const float before = content.min()[axis] - region.min()[axis],
                    after = region.max()[axis] - content.max()[axis];
        if (room >= 0)
            missing[axis] = room * pivot[axis] - before;
        else if (before > 0)
            missing[axis] = -before;
        else if (after > 0)
            missing[axis] = after;
    }
    return missing * Vec2(object().scale());
}

void ScrollView::ResetPosition() {
    if (!panel()) return;
    Stop();
    const Rect content = extent();
    if (content.empty()) return;
    const Rect region = panel_->clipRegion();
    const Vec2 pivot = ShareOf(contentPivot_);
    // Lays the pivot point of the content on that of the region even when the content is longer,
    // where `Missing` accepts any place between the ends.
    const Vec2 missing = region.min() + region.size() * pivot - content.min() - content.size() * pivot;
    MoveBy(missing * way() * Vec2(object().scale()));
    UpdateBars();
}

bool ScrollView::RestrictWithinBounds(bool atOnce, bool horizontally, bool vertically) {
    const Rect content = panel() ? extent() : Rect();
    if (content.empty()) return false;
    const Vec2 missing = Missing(content) * Vec2(horizontally, vertically);
    if (std::abs(missing.x) < ROUNDING && std::abs(missing.y) < ROUNDING) return false;
    if (atOnce) {
        MoveBy(missing);
        UpdateBars();
    } else {
        SpringMotion::Begin(object(), Vec2(object().position()) + missing);
    }
    return true;
}

// --- bars ---

void ScrollView::SetHorizontalBar(const Ref<ScrollBar>& bar) {
    Listen(horizontalBar_, bar);
}
void ScrollView::SetVerticalBar(const Ref<ScrollBar>& bar) {
    Listen(verticalBar_, bar);
}

void ScrollView::Listen(Ref<ScrollBar>& bar, const Ref<ScrollBar>& other) {
    // Taken off the old bar first, which would otherwise go on moving the content; the check below
    // keeps a bar from being connected twice.
    const Callback<> follow = Callback<>(this, &ScrollView::FollowBars).BoundTo(*this);
    if (bar) bar->onChange().Remove(follow);
    bar = other;
    if (bar && !bar->onChange().Contains(follow)) bar->onChange().Add(follow);
}

void ScrollView::UpdateBars() {
    if (!panel() || (!horizontalBar_ && !verticalBar_)) return;
    const Rect content = extent(), region = panel_->clipRegion();
    const auto show = [](const Ref<ScrollBar>& bar, float offset, float length, float seen) {
        if (!bar) return;
        // With content of 300, a region of 100 and 50 scrolled past, 200 are hidden, so the bar
        // gets 50 / 200 = 0.25 and a share of 1/3. Content that fits gives 0 and 1, without a
        // division by zero.
        const float hidden = length - seen;
        if (hidden < ROUNDING) return bar->Follow(0, 1);
        bar->Follow(std::clamp(offset / hidden, 0.F, 1.F), seen / length);
    };
    show(horizontalBar_, region.x - content.x, content.width, region.width);
    show(verticalBar_, content.max().y - region.max().y, content.height, region.height);
}

void ScrollView::FollowBars() {
    if (!panel()) return;
    Stop();
    const Rect content = extent(), region = panel_->clipRegion();
    // The reverse of `UpdateBars`: 0.25 with 200 hidden puts 50 of the content before the region.
    // An axis with nothing hidden stays.
    const Vec2 hidden = content.size() - region.size();
    Vec2 way{0, 0};
    if (horizontalBar_ && hidden.x > 0) way.x = region.x - horizontalBar_->value() * hidden.x - content.x;
    if (verticalBar_ && hidden.y > 0) {
        way.y = region.max().y + verticalBar_->value() * hidden.y - content.max().y;
    }
    MoveBy(way * Vec2(object().scale()));
}

// --- motion ---

void ScrollView::OnStart() {
    for (Ref<ScrollBar>* bar : {&horizontalBar_, &verticalBar_}) Listen(*bar, Ref<ScrollBar>(*bar));
    // The bars wait until the content has been laid out.
    if (Screen::exists())
        Screen::current().LayOutLater(Callback<>(this, &ScrollView::UpdateBars).BoundTo(*this));
}

void ScrollView::OnDeactivate() {
    // Noted before the motion is cleared: after the return, `AfterUpdate` finds no pointer pressed
    // and calls `Press(false)`, which looks after the ends.
    isCaught_ = isCaught_ || dragging_ || momentum_ != Vec2(0);  // the list may come back beyond its end
    momentum_ = dragged_ = {0, 0};
    dragging_ = false;
}

void ScrollView::Stop() {
    momentum_ = dragged_ = {0, 0};
    if (const auto spring = GetComponent<SpringMotion>()) spring->SetEnabled(false);
}

void ScrollView::Press(bool pressed) {
    if (!enabled()) return;
    if (pressed) {
        const auto spring = GetComponent<SpringMotion>();
        // Has to be asked before `Stop` clears the answer. It makes the release count even when
        // the finger only tapped a moving list.
        isCaught_ = isCaught_ || momentum_ != Vec2(0) || (spring && spring->enabled());
        return Stop();
    }
    // Both are cleared as they are read, so a second release does nothing.
    const bool wasCaught = std::exchange(isCaught_, false), wasDragged = std::exchange(dragging_, false);
    if (!wasCaught && !wasDragged) return;
    if (dragged_ != Vec2(0)) NoteSpeed();  // a quick finger is gone before the frame ends
    if (dragEffect_ == DragEffect::None) momentum_ = {0, 0};
    // Once a spring has begun, momentum would move the content against it.
    if (dragEffect_ == DragEffect::MomentumAndSpring && RestrictWithinBounds(false)) momentum_ = {0, 0};
    if (wasDragged) onDragEnd_.Run();
}

void ScrollView::Drag(Vec2 way) {
    if (!enabled() || !panel()) return;
    // From the canvas to the panel's parent, in whose units the panel's position is.
    const Placement place = PlacementOf(object());
    // With a scale of 2 on the panel and 3 above it, its axes are 6 long on the canvas, so 12
    // canvas units become 12 * 2 / 6 = 4.
    way *= this->way() * Vec2(object().scale()) / Vec2(glm::length(place.x), glm::length(place.y));
    const Vec2 missing = Missing(extent());
    const bool springs = dragEffect_ == DragEffect::MomentumAndSpring;
    if (springs) {  // beyond its ends the content follows at half the speed
        // Opposite signs lead further away: with 30 missing, -10 becomes -5, while 10 stays.
        if (missing.x * way.x < 0) way.x /= 2;
        if (missing.y * way.y < 0) way.y /= 2;
    }
    const Vec2 before(object().position());
    MoveBy(way);
    if (!springs) RestrictWithinBounds(true);
    // Measured after the ends have been enforced: a pull against a firm end moves nothing, so it
    // neither starts a drag nor cancels the click.
    const Vec2 moved = Vec2(object().position()) - before;
    if (moved == Vec2(0)) return;
    dragged_ += moved;
    if (Screen::exists()) Screen::current().input().CancelClick();
    UpdateBars();
    if (!std::exchange(dragging_, true)) onDragStart_.Run();
}

void ScrollView::Scroll(float steps) {
    constexpr float STEP = 200;
    if (!enabled() || !panel()) return;
    Stop();
    const float length = steps * wheelFactor_ * STEP;
    // At the default factor a step is 50 units. Positive steps move the content down; where both
    // axes are free, the vertical one is taken.
    MoveBy(movesVertically() ? Vec2(0, -length) : Vec2(length, 0));
    RestrictWithinBounds(true);
    UpdateBars();
}

// Mixes the speed of this frame with that of the last few.
void ScrollView::NoteSpeed() {
    const float seconds = FrameSeconds();
    // From rest, 10 units in 0.02 s are 500 a second, which gives 250 after one frame and 375
    // after two. A resting finger halves the speed each frame.
    if (seconds > 0) momentum_ = (momentum_ + dragged_ / seconds) / 2.F;
    dragged_ = {0, 0};
}

void ScrollView::AfterUpdate() {
    const float seconds = FrameSeconds();
    // When the row under a finger is gone, nobody tells that the finger leaves.
    if ((isCaught_ || dragging_) && !Screen::current().input().pressed()) Press(false);
    if (dragging_) return NoteSpeed();
    if (momentum_ == Vec2(0)) return;
    MoveBy(momentum_ * seconds);
    // Thrown against its end, the content runs out softly before it springs back.
    const bool springs = dragEffect_ == DragEffect::MomentumAndSpring;
    const bool isBeyondEnd = glm::length(Missing(extent()) * way()) > ROUNDING;
    // Friction is a rate per second: a throw of 1000 slows to 20 after ln(50) / 4, about 1 s, but
    // beyond an end to 200 after about 0.06 s.
    const float friction = isBeyondEnd ? 25 : 4, slowest = isBeyondEnd ? 200 : 20;
    momentum_ *= std::exp(-friction * seconds);
    if (glm::length(momentum_) < slowest || (isBeyondEnd && !springs)) {
        momentum_ = {0, 0};
        RestrictWithinBounds(!springs);
    }
    UpdateBars();
}

// --- its drag areas ---

Ref<ScrollView> DragScroll::scrollView() const {
    // Looked up at each call, so nothing goes stale when the parent changes.
    return scrollView_ ? scrollView_ : object().GetComponentInParent<ScrollView>();
}

void DragScroll::OnPress(bool pressed) {
    if (const auto view = scrollView()) view->Press(pressed);
}
void DragScroll::OnDrag(Vec2 way) {
    if (const auto view = scrollView()) view->Drag(way);
}
void DragScroll::OnScroll(float steps) {
    if (const auto view = scrollView()) view->Scroll(steps);
}

}  // namespace engine
