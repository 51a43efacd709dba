// Turns what the display tells of pointers and keys into events of the objects that are touched.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/ui/InputState.h"
#include "engine/ui/PointerListener.h"

namespace engine {

class BoxCollider;
class Screen;
struct PlatformEvent;

class PointerInput {
public:
    explicit PointerInput(Screen& screen) : screen_(screen) {}

    void Handle(const PlatformEvent& event);

    const InputState& state() const { return state_; }

    // The object whose collider a press at this point of the canvas would reach.
    Ref<SceneObject> ObjectAt(Vec2 point);

    // Where a player can press an object: its own collider, else the first one below it, else the one that it
    // belongs to. Without a point the text says what is in the way.
    struct Reach {
        std::optional<Vec2> point;
        std::string obstacle;
    };
    Reach FindReach(const SceneObject& object);

    // Where the pointer that moved last is, in canvas units from the top left corner.
    Vec2 position() const { return position_; }
    bool pressed() const { return !presses_.empty(); }

    // Keys and texts go to the object that was pressed last.
    const Ref<SceneObject>& selected() const { return selected_; }
    void Select(const Ref<SceneObject>& object);

    // The press whose event is being told has scrolled something, and gives no click any more.
    void CancelClick();

private:
    struct Press {
        Ref<SceneObject> object;
        Vec2 last{0, 0};
        bool dragging = false;
        bool clicks = true;
    };

    void Down(std::int32_t pointer, Vec2 point);
    void Move(std::int32_t pointer, Vec2 point);
    void Up(std::int32_t pointer, Vec2 point);
    void LetGo();
    void Hover(const Ref<SceneObject>& object);

    Screen& screen_;
    InputState state_;
    std::map<std::int32_t, Press> presses_;
    Press* telling_ = nullptr;
    Ref<SceneObject> hovered_;
    Ref<SceneObject> selected_;
    Vec2 position_{0, 0};
};

}  // namespace engine
