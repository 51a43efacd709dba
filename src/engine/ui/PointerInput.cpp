/*
 * Follows each pointer from press to release and tells the touched objects about it through
 * `Notify`. `Handle` passes an event to `Down`, `Move` or `Up`, which look up the object under the
 * point in the screen's draw order and keep one `Press` for each pointer. Keys and texts go to the
 * selected object instead. Listeners can change the scene while they are being told, so state is
 * updated before the calls, and `CanHear` is asked again between them.
 */
#include "engine/ui/PointerInput.h"

#include "engine/art/Display.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Widget.h"

namespace engine {
namespace {

// A finger that moves less than this has not begun to drag.
constexpr float DRAG_DISTANCE = 10;

// An object that has lost its collider hears nothing more of a press.
bool CanHear(const Ref<SceneObject>& object) {
    return object && object->active() && std::ranges::any_of(object->components(), [](const auto& component) {
               return component.get()->role() == Component::Role::Collider && component.get()->active();
           });
}

}  // namespace

void PointerInput::Handle(const PlatformEvent& event) {
    using Kind = PlatformEvent::Kind;
    state_.Note(event);
    switch (event.kind) {
        case Kind::PointerDown:
            return Down(event.pointer, event.position);
        case Kind::PointerMove:
            return Move(event.pointer, event.position);
        case Kind::PointerUp:
            return Up(event.pointer, event.position);
        case Kind::Wheel:
            return Notify(ObjectAt(event.position), &PointerListener::OnScroll, event.wheel.y);
        case Kind::KeyDown:
            return Notify(selected_, &PointerListener::OnKey, event.text);
        case Kind::Text:
            return Notify(selected_, &PointerListener::OnText, event.text);
        case Kind::Draft:
            return Notify(selected_, &PointerListener::OnDraft, event.text);
        case Kind::Focus:
            // Only losing the focus ends the presses; gaining it changes nothing.
            if (!event.on) LetGo();
            return;
        case Kind::Pause:
            if (event.on) LetGo();
            return;
        default:
            return;
    }
}

Ref<SceneObject> PointerInput::ObjectAt(Vec2 point) {
    const Ref<BoxCollider> collider = screen_.order().ColliderAt(point);
    return collider ? &collider->object() : nullptr;
}

void PointerInput::Down(std::int32_t pointer, Vec2 point) {
    position_ = point;
    const Ref<SceneObject> object = ObjectAt(point);
    // Only the mouse hovers, since a finger has no place before it touches.
    if (pointer == PlatformEvent::MOUSE) Hover(object);
    Press& press = presses_[pointer];
    // A press on empty ground is kept too, with a null object: `pressed()` is then true, and the
    // selection is cleared.
    press = {object, point};
    Select(object);
    Notify(object, &PointerListener::OnPress, true);
}

void PointerInput::Move(std::int32_t pointer, Vec2 point) {
    position_ = point;
    if (pointer == PlatformEvent::MOUSE) Hover(ObjectAt(point));
    const auto found = presses_.find(pointer);
    if (found == presses_.end()) return;
    Press& press = found->second;
    const Vec2 way = point - press.last;
    // Until a drag begins, `last` stays where the press began, so small moves add up. Three moves
    // of 4 the same way measure 4, 8 and 12; the third starts the drag and reports all 12. After
    // that even the smallest move is told.
    if (!press.dragging && glm::length(way) < DRAG_DISTANCE) return;
    press.dragging = true;
    press.last = point;
    if (!CanHear(press.object)) return;
    // Lets `CancelClick` find this press, and only while `OnDrag` runs; at other times it does
    // nothing.
    telling_ = &press;
    Notify(press.object, &PointerListener::OnDrag, Vec2(way.x, -way.y));
    telling_ = nullptr;
}

void PointerInput::Up(std::int32_t pointer, Vec2 point) {
    // Reports the last stretch of the way first, which can itself begin the drag or cancel the
    // click.
    Move(pointer, point);
    const auto found = presses_.find(pointer);
    if (found == presses_.end()) return;
    // Copied and erased before anyone is told, so a listener no longer finds this press among
    // those held.
    const Press press = found->second;
    presses_.erase(found);
    const Ref<SceneObject> below = ObjectAt(point);
    if (CanHear(press.object)) Notify(press.object, &PointerListener::OnPress, false);
    // Dragging alone does not prevent a click: without `CancelClick`, a release over the same
    // object still gives one. A drop needs a drag and a different object below.
    if (below && below == press.object) {
        if (press.clicks && CanHear(press.object)) Notify(press.object, &PointerListener::OnClick);
    } else if (press.dragging && press.object && CanHear(below)) {
        Notify(below, &PointerListener::OnDrop, press.object);
    }
}

// The player has turned to something else: every press ends without a click.
void PointerInput::LetGo() {
    // The map is emptied first, so listeners see no press left and anything they add is kept.
    for (const auto& [pointer, press] : std::exchange(presses_, {})) {
        if (CanHear(press.object)) Notify(press.object, &PointerListener::OnPress, false);
    }
    Hover(nullptr);
}

void PointerInput::Hover(const Ref<SceneObject>& object) {
    if (object == hovered_) return;
    // The new object is stored before either is told, so a listener that asks already sees the
    // change.
    const Ref<SceneObject> before = std::exchange(hovered_, object);
    Notify(before, &PointerListener::OnHover, false);
    Notify(object, &PointerListener::OnHover, true);
}

void PointerInput::Select(const Ref<SceneObject>& object) {
    if (object == selected_) return;
    const Ref<SceneObject> before = std::exchange(selected_, object);
    Notify(before, &PointerListener::OnSelect, false);
    Notify(object, &PointerListener::OnSelect, true);
}

void PointerInput::CancelClick() {
    if (telling_) telling_->clicks = false;
}

PointerInput::Reach PointerInput::FindReach(const SceneObject& object) {
    if (!object.active()) return {{}, object.name() + " is not shown"};
    const Ref<BoxCollider> collider = object.GetComponentInChildren<BoxCollider>();
    const Ref<Widget> widget = object.GetComponent<Widget>();
    if (!collider && !widget) return {{}, object.name() + " has nothing to press"};

    const SceneObject& place = collider ? collider->object() : object;
    const Rect box = collider ? collider->box() : widget->box();
    // With a collider the hit must be that very object. A widget without one also accepts an
    // object above it, whose collider takes its presses.
    const auto wanted = [&](const SceneObject& hit) {
        return collider ? &hit == &place : object.IsBelow(hit);
    };

    // The middle first, then whatever else may be uncovered.
    constexpr std::int32_t STEPS = 9;
    std::string obstacle = object.name() + " is outside the screen, or nothing there can be pressed";
    const Placement placement = PlacementOf(place);
    for (std::int32_t i = 0; i < STEPS * STEPS; ++i) {
        // Starts at cell 40 of 81, which is column 4, row 4, and so a share of 0.5 each way; cell
        // 80 is followed by cell 0. Points lie in the middle of their cells, never on the edge of
        // the box.
        const std::int32_t step = (i + STEPS * STEPS / 2) % (STEPS * STEPS);
        const Vec2 share = (Vec2(step % STEPS, step / STEPS) + 0.5F) / static_cast<float>(STEPS);
        const Vec2 point = placement(box.min() + box.size() * share);
        const Ref<SceneObject> hit = ObjectAt(point);
        if (!hit) continue;
        if (wanted(*hit)) return {point, ""};
        // Only what covers the middle is named; later hits do not replace it.
        if (i == 0) obstacle = fmt::format("{} is covered by {}", object.name(), hit->name());
    }
    return {{}, obstacle};
}

}  // namespace engine
