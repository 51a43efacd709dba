/*
 * Flattens the active objects of all scenes into a list of items with canvas placements, sorted
 * from back to front, and finds the collider under a point. Refresh does nothing when the world
 * and canvas are unchanged, only moves items when that is enough, and otherwise builds everything
 * anew. Build walks each tree once, collecting items, panel places, clips and colliders that refer
 * to each other by index, then ranks the places and sorts. Colliders are sorted later, at the
 * first touch after a build.
 */
#include "engine/ui/DrawList.h"

#include <numeric>
#include <ranges>

#include "engine/World.h"
#include "engine/ui/Drawable.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sorting.h"
#include "engine/ui/UICamera.h"

namespace engine {
namespace {

bool CameraLetsTouch(const SceneObject& object) {
    const SceneObject& top = object.top();
    return std::ranges::any_of(UICamera::All(), [&](const UICamera* camera) {
        // Each layer is one bit of the mask; `& 31` keeps the shift within 32 bits.
        return camera->active() && (camera->eventLayers() >> (object.layer() & 31) & 1) &&
               &camera->object().top() == &top;
    });
}

// How a tree is shown: by its camera, switched on or not.
Placement ViewOf(const SceneObject& top) {
    const auto& cameras = UICamera::All();
    const auto camera =
        std::ranges::find_if(cameras, [&](const UICamera* one) { return &one->object().top() == &top; });
    return camera == cameras.end() ? Camera::PlainView() : (*camera)->view();
}

// Carries the object's world axes and position through the view, leaving z out.
Placement PlaceIn(const Placement& view, const SceneObject& object) {
    const Mat4& world = object.worldMatrix();
    const auto turned = [&](const Vec4& axis) { return view.x * axis.x + view.y * axis.y; };
    return {turned(world[0]), turned(world[1]), view.origin + turned(world[3])};
}

}  // namespace

Placement PlacementOf(const SceneObject& object) {
    return PlaceIn(ViewOf(object.top()), object);
}

void DrawList::Refresh(Vec2 canvas) {
    World& world = World::current();
    if (world.stamp() == stamp_ && canvas == canvas_) return;
    const auto moved = world.TakeMoved();
    // Follow comes last because it relies on the part indices of the last build, which hold only
    // while shape and canvas are the same.
    if (world.shapeStamp() != shapeStamp_ || canvas != canvas_ || !Follow(moved)) Build(canvas);
    stamp_ = world.stamp();
    shapeStamp_ = world.shapeStamp();
}

bool DrawList::Follow(const std::vector<const SceneObject*>& moved) {
    for (const SceneObject* object : moved) {
        const auto isCarried = [&](const UICamera* camera) { return camera->object().IsBelow(*object); };
        // A moved clipping panel changes the clips, and a moved camera changes the view of its
        // tree, neither of which Follow renews. All objects are checked before any item is
        // touched.
        if (parts_[object->drawn_].clips || std::ranges::any_of(UICamera::All(), isCarried)) return false;
    }
    for (const SceneObject* object : moved) {
        // An object's part covers its own items and those of everything below it, which lie side
        // by side because the tree is walked depth first.
        for (std::uint32_t i = parts_[object->drawn_].first; i < parts_[object->drawn_].end; ++i) {
            Item& item = items_[i];
            item.placement = PlaceIn(view(item), item.component->object());
        }
    }
    return true;
}

void DrawList::Build(Vec2 canvas) {
    canvas_ = canvas;
    items_.clear();
    depths_.clear();
    parts_.clear();
    touchables_.clear();
    views_.clear();
    // The first clip is the whole canvas, so the clips of panels, cut from it, do not reach beyond
    // it.
    clips_.assign(1, Rect{0, 0, canvas.x, canvas.y});
    places_.assign(1, Place{0, 0, 0});
    for (const Scene* scene : World::current().scenes()) {
        for (const auto& root : scene->roots()) {
            if (root && root->active()) BuildTree(*root.get());
        }
    }
    Sort();
    touchablesSorted_ = false;
}

void DrawList::BuildTree(SceneObject& root) {
    views_.push_back(ViewOf(root));
    Visit(root, {});
}

void DrawList::Visit(const SceneObject& object, Above above) {
    using Role = Component::Role;
    const auto& components = object.components();
    const std::size_t clips = clips_.size();
    // Panels go first, so that a widget on the same object belongs to its panel whichever
    // component comes earlier. `above` is a copy, so siblings do not see the change.
    for (const auto& component : components) {
        if (component.get()->role() != Role::Panel || !component.get()->active()) continue;
        EnterPanel(static_cast<const Panel&>(*component.get()), object, above);
    }
    std::size_t touchable = touchables_.size();
    const auto first = static_cast<std::uint32_t>(items_.size());
    object.drawn_ = static_cast<std::uint32_t>(parts_.size());
    parts_.push_back({first, first});
    std::uint32_t own = NONE;
    Above below = above;
    for (const auto& held : components) {
        Component& component = *held.get();
        if (component.role() == Role::Other || !component.active()) continue;
        switch (component.role()) {
            case Role::Widget: {
                const auto& widget = static_cast<const Widget&>(component);
                if (own == NONE) own = static_cast<std::uint32_t>(items_.size());
                Add(component, object, above, widget.depth());
                // Only the children are dimmed by this: under a panel of 0.5 and a widget of 0.5 a
                // child gets 0.25, while the widget's own item gets 0.5.
                below.alpha *= widget.color().a;
                break;
            }
            case Role::Drawable: {
                const auto& drawable = static_cast<const Drawable&>(component);
                Above place = above;
                // A drawable gets a place of its own and is sorted against whole panels, not among
                // the widgets of one.
                place.panel = static_cast<std::int32_t>(places_.size());
                constexpr std::int32_t ABOVE_ALL_DEPTHS = 500'000;
                places_.push_back({SortingLayerIndex(drawable.sortingLayer()), drawable.sortingOrder(),
                                   (drawable.renderQueue() - Drawable::USUAL_QUEUE) * ABOVE_ALL_DEPTHS});
                Add(component, object, place, 0);
                break;
            }
            case Role::Collider:
                touchables_.push_back({static_cast<BoxCollider*>(&component), above,
                                       static_cast<std::int32_t>(views_.size()) - 1, NONE, first, first});
                break;
            default:
                break;
        }
    }
    const std::size_t touchableEnd = touchables_.size();
    object.EachChild([&](const SceneObject& child) {
        if (child.active()) Visit(child, below);
    });
    // The end is known only after the children were visited. The loop stops at `touchableEnd`,
    // since colliders behind it belong to the children, which have filled in their own.
    for (; touchable < touchableEnd; ++touchable) {
        touchables_[touchable].own = own;
        touchables_[touchable].end = static_cast<std::uint32_t>(items_.size());
    }
    parts_[object.drawn_].end = static_cast<std::uint32_t>(items_.size());
    // Also true when a panel further down clips, which Follow has to know.
    parts_[object.drawn_].clips = clips_.size() > clips;
}

// Alpha multiplies down the tree and a panel without need of a camera frees all below it, but the
// sorting place replaces the one above.
void DrawList::EnterPanel(const Panel& panel, const SceneObject& object, Above& above) {
    above.panel = static_cast<std::int32_t>(places_.size());
    above.alpha *= panel.alpha();
    above.needsCamera = above.needsCamera && panel.needsCamera();
    places_.push_back({SortingLayerIndex(panel.sortingLayer()), panel.sortingOrder(), panel.depth()});
    if (!panel.clips()) return;
    const Rect region = PlaceIn(views_.back(), object).Cover(panel.clipRegion());
    // Cut with the clip above, so a nested panel can only narrow what is seen.
    clips_.push_back(Intersection(clips_[static_cast<std::size_t>(above.clip)], region));
    above.clip = static_cast<std::int32_t>(clips_.size()) - 1;
}

void DrawList::Add(Component& component, const SceneObject& object, const Above& above, std::int32_t depth) {
    items_.push_back({&component, PlaceIn(views_.back(), object), above.alpha, above.clip,
                      static_cast<std::int32_t>(views_.size()) - 1});
    depths_.push_back({above.panel, depth});
}

// Packs rank, depth and index from high bits to low, so one comparison of numbers sorts by all
// three. Adding HALF makes negative depths sort below 0. The index sets the tree's order among
// equals and makes each key unique.
std::uint64_t DrawList::KeyOf(std::size_t item) const {
    constexpr std::int32_t HALF = 1 << (DEPTH_BITS - 1);
    const auto depth = static_cast<std::uint64_t>(std::clamp(depths_[item].depth, -HALF, HALF - 1) + HALF);
    const std::uint64_t rank = ranks_[static_cast<std::size_t>(depths_[item].place)];
    return rank << (DEPTH_BITS + INDEX_BITS) | depth << INDEX_BITS | item;
}

void DrawList::Sort() {
    std::vector<std::size_t> sorted(places_.size());
    std::iota(sorted.begin(), sorted.end(), 0);
    std::ranges::sort(sorted, {}, [&](std::size_t index) { return places_[index]; });
    ranks_.resize(places_.size());
    for (std::size_t i = 0; i < sorted.size(); ++i) {
        const bool equal = i > 0 && places_[sorted[i]] == places_[sorted[i - 1]];
        // Equal places share a rank, as 0, 1, 1, 2, so the widgets of two such panels mix by
        // depth.
        ranks_[sorted[i]] = i == 0 ? 0 : ranks_[sorted[i - 1]] + (equal ? 0 : 1);
    }
    // Most changes leave the order as it was, so the last order is tried first.
    const bool sameCount = order_.size() == items_.size();
    order_.resize(items_.size());
    // The low bits of an old key are an item index. With the same count they still name each item
    // once, so new keys can be made in the old order.
    for (std::size_t i = 0; i < items_.size(); ++i) order_[i] = KeyOf(sameCount ? order_[i] & INDEX : i);
    if (!std::ranges::is_sorted(order_)) std::ranges::sort(order_);
}

// A collider stands where the widget on its object stands, else where the rearmost widget below it stands,
// else behind everything in its panel. Of equals the later one in the tree is in front.
void DrawList::SortTouchables() {
    // Once for each build is enough, as Follow moves items but leaves their order alone.
    if (std::exchange(touchablesSorted_, true)) return;
    for (Touchable& one : touchables_) {
        if (one.own != NONE) {
            one.key = KeyOf(one.own);
            continue;
        }
        // Depth and index bits of 0 put it behind the panel's items.
        one.key = ranks_[static_cast<std::size_t>(one.above.panel)] << (DEPTH_BITS + INDEX_BITS);
        std::uint64_t rearmost = ~std::uint64_t{0};
        for (std::uint32_t item = one.first; item < one.end; ++item) {
            if (items_[item].component->role() == Component::Role::Widget)
                rearmost = std::min(rearmost, KeyOf(item));
        }
        if (rearmost != ~std::uint64_t{0}) one.key = rearmost;
    }
    // Stable, so equal keys keep the tree's order, which ColliderAt reads from the end.
    std::ranges::stable_sort(touchables_, {}, &Touchable::key);
}

// Goes from front to back and gives the first collider hit. One that is clipped away, cannot be
// mapped back or has no camera for its layer is passed over, so the touch reaches what lies behind
// it.
Ref<BoxCollider> DrawList::ColliderAt(Vec2 point) {
    SortTouchables();
    for (const Touchable& one : touchables_ | std::views::reverse) {
        const SceneObject& object = one.collider->object();
        if (!clips_[static_cast<std::size_t>(one.above.clip)].Contains(point)) continue;
        const auto local = PlaceIn(views_[static_cast<std::size_t>(one.view)], object).Back(point);
        if (!local || !one.collider->box().Contains(*local)) continue;
        if (one.above.needsCamera && !CameraLetsTouch(object)) continue;
        return one.collider;
    }
    return {};
}

}  // namespace engine
