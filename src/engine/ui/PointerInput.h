// Turns what the display tells of pointers and keys into events of the objects that are touched.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/art/Display.h"
#include "engine/ui/PointerListener.h"

namespace engine {

class DrawList;

class PointerInput {
public:
    explicit PointerInput(DrawList& order) : order_(order) {}

    void Handle(const PlatformEvent& event);

    // The object whose collider a press at this point of the canvas would reach.
    Ref<SceneObject> ObjectAt(Vec2 point);

    // Where a player can press an object, or something below it when it has no collider itself. Without a point the
    // text says what is in the way.
    struct Reach {
        std::optional<Vec2> point;
        std::string obstacle;
    };
    Reach FindReach(const SceneObject& object);

    // Of the pointer that moved last, for code that follows it.
    Vec2 position() const { return position_; }
    // How many touch the screen.
    std::size_t pressedCount() const { return presses_.size(); }
    // The object that the event being told belongs to, and its pointer.
    std::int32_t currentPointer() const { return pointer_; }

    // Keys and texts go to the object that was pressed last.
    const Ref<SceneObject>& selected() const { return selected_; }
    void Select(const Ref<SceneObject>& object);

    // The press that is going on has scrolled something: it gives no click any more.
    void CancelClick();

private:
    struct Press {
        Ref<SceneObject> object;
        Vec2 start{0, 0};
        Vec2 last{0, 0};
        bool dragging = false;
        bool clicks = true;
    };

    void Down(std::int32_t pointer, Vec2 point);
    void Move(std::int32_t pointer, Vec2 point);
    void Up(std::int32_t pointer, Vec2 point);
    void Hover(Vec2 point);

    DrawList& order_;
    std::map<std::int32_t, Press> presses_;
    Ref<SceneObject> hovered_;
    Ref<SceneObject> selected_;
    Vec2 position_{0, 0};
    std::int32_t pointer_ = PlatformEvent::MOUSE;
};

}  // namespace engine
