// Everything that can be seen and touched, in the one order of drawing and hits. It is kept until the tree
// changes.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/Geometry.h"
#include "engine/SceneObject.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Painter.h"

namespace engine {

class Panel;

// Where an object stands on the canvas, as the camera of its tree shows it.
Placement PlacementOf(const SceneObject& object);

class DrawList {
public:
    struct Item {
        Component* component;  // a widget or a drawable
        Placement placement;
        float alpha;        // of what is above; a widget's own comes with its colour
        std::int32_t clip;  // 0: the canvas
        std::int32_t view;
    };

    // Makes the list anew if anything but places has changed.
    void Refresh(Vec2 canvas);

    // From the rearmost to the front-most, as of the last refreshing.
    std::size_t size() const { return order_.size(); }
    const Item& operator[](std::size_t place) const { return items_[order_[place] & INDEX]; }

    const Rect& clip(const Item& item) const { return clips_[static_cast<std::size_t>(item.clip)]; }
    const Placement& view(const Item& item) const { return views_[static_cast<std::size_t>(item.view)]; }

    // The front-most enabled collider at a point of the canvas.
    Ref<BoxCollider> ColliderAt(Vec2 point);

private:
    // What an object takes over from those above it.
    struct Above {
        std::int32_t panel = 0;
        std::int32_t clip = 0;
        float alpha = 1;
        bool needsCamera = true;
    };
    // The place of a panel or a drawable in the one order.
    struct Place {
        std::int32_t layer, order, depth;
        friend auto operator<=>(const Place&, const Place&) = default;
    };
    struct Touchable {
        BoxCollider* collider;
        Above above;
        std::int32_t view;
        std::uint32_t own;         // item of the widget on its object, or NONE
        std::uint32_t first, end;  // items on and below its object
        std::uint64_t key = 0;
    };
    // What stands on and below an object.
    struct Part {
        std::uint32_t first, end;  // items
        bool clips = false;
    };
    struct Depth {
        std::int32_t place;
        std::int32_t depth;
    };

    // A key holds the rank of a place, a depth in it, and an item's index in the order of the tree.
    static constexpr int DEPTH_BITS = 23, INDEX_BITS = 23;
    static constexpr std::uint64_t INDEX = (std::uint64_t{1} << INDEX_BITS) - 1;
    static constexpr std::uint32_t NONE = 0xFFFFFFFF;

    void Build(Vec2 canvas);
    // False when more than the places of items depends on what has moved.
    bool Follow(const std::vector<const SceneObject*>& moved);
    void BuildTree(SceneObject& root);
    void Visit(const SceneObject& object, Above above);
    void EnterPanel(const Panel& panel, const SceneObject& object, Above& above);
    void Add(Component& component, const SceneObject& object, const Above& above, std::int32_t depth);
    void Sort();
    void SortTouchables();
    std::uint64_t KeyOf(std::size_t item) const;

    std::uint64_t stamp_ = 0, shapeStamp_ = 0;
    Vec2 canvas_{0, 0};
    std::vector<Item> items_;  // in the order of the tree
    std::vector<Depth> depths_;
    std::vector<Part> parts_;
    std::vector<std::uint64_t> order_;  // the keys of the items, sorted
    std::vector<Place> places_;
    std::vector<std::uint64_t> ranks_;
    std::vector<Rect> clips_;
    std::vector<Placement> views_;
    std::vector<Touchable> touchables_;
    bool touchablesSorted_ = false;
};

}  // namespace engine
