// A world with a screen that is touched and drawn by hand.
#pragma once

#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Screen.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"
#include "tests/engine/TestWorld.h"

namespace engine {

// Writes down what it hears.
class Ear : public Component, public PointerListener {
public:
    void OnPress(bool pressed) override { heard += pressed ? "press " : "release "; }
    // Noted before the callback runs, since that may destroy the object.
    void OnClick() override {
        heard += "click ";
        if (onClick) onClick();
    }
    // Adds up the single ways, so a test sees the whole distance however many moves it took.
    void OnDrag(Vec2 way) override { dragged += way; }
    void OnDrop(const Ref<SceneObject>& object) override { heard += "drop " + object->name() + " "; }
    void OnScroll(float steps) override { heard += "scroll "; }
    void OnHover(bool over) override { heard += over ? "over " : "out "; }
    void OnKey(const std::string& key) override { heard += key + " "; }

    std::string heard;
    Vec2 dragged{0, 0};
    std::function<void()> onClick;
};

// Sets up a root with one camera, and turns points around the middle of the screen into events and
// pixels. Time passes only in Frame, drawing happens only on demand.
class WidgetWorld : public TestWorld {
protected:
    // Tests that need a real window hand in their own display; it becomes the fixture's. The tree
    // is built in the body, when the screen already exists.
    explicit WidgetWorld(std::unique_ptr<Display> display = ScriptedDisplay())
        : display_(std::move(display)) {
        root_ = world_.Create("UI Root");
        root_->AddComponent<UIRoot>();
        camera_ = Add("Camera", *root_)->AddComponent<UICamera>();
    }

    static Ref<SceneObject> Add(const std::string& name, SceneObject& parent, Vec2 at = {0, 0}) {
        const auto object = World::current().Create(name, &parent);
        // Clears whatever scale and turn the new object has, so that the place counts in units of
        // its parent.
        object->SetIdentity();
        object->SetPosition({at, 0});
        return object;
    }

    // A square of one colour that can be touched.
    Ref<SceneObject> AddSquare(const std::string& name, SceneObject& parent, Vec2 at = {0, 0},
                               std::int32_t depth = 0) {
        // No size is given, so widget and collider both reach 50 from the place in each direction.
        const auto object = Add(name, parent, at);
        const auto widget = object->AddComponent<TextureWidget>();
        widget->SetPlain(true);
        widget->SetDepth(depth);
        object->AddComponent<BoxCollider>();
        object->AddComponent<Ear>();
        return object;
    }

    void Frame(double seconds = Clock::FRAME_SECONDS) override {
        // The layout follows the step of the world, so that it sees what has moved in this frame,
        // and hits can be tested without drawing.
        TestWorld::Frame(seconds);
        screen_.LayOut();
    }

    // Points count from the middle of the screen, y upwards.
    static Vec2 OnCanvas(Vec2 point) { return {640 + point.x, 480 - point.y}; }
    // Pointer 0 stands for a finger; tests of the mouse pass its own number.
    void Send(PlatformEvent::Kind kind, Vec2 point, std::int32_t pointer = 0) {
        screen_.input().Handle({.kind = kind, .pointer = pointer, .position = OnCanvas(point)});
    }
    void Down(Vec2 point) { Send(PlatformEvent::Kind::PointerDown, point); }
    void Move(Vec2 point) { Send(PlatformEvent::Kind::PointerMove, point); }
    void Up(Vec2 point) { Send(PlatformEvent::Kind::PointerUp, point); }
    void Tap(Vec2 point) {
        Down(point);
        Up(point);
    }
    // The whole way is one single move, with no points in between.
    void Drag(Vec2 from, Vec2 to) {
        Down(from);
        Move(to);
        Up(to);
    }

    // The name of the object that a touch would reach, or "".
    std::string HitAt(Vec2 point) {
        const auto object = screen_.input().ObjectAt(OnCanvas(point));
        return object ? object->name() : "";
    }
    // Draws the whole screen for each call, so it shows changes at once, without a frame passing.
    Color DrawnAt(Vec2 point) {
        screen_.Draw();
        const Vec2 pixel = OnCanvas(point);
        return display_->renderer().Read().At(static_cast<std::int32_t>(pixel.x),
                                              static_cast<std::int32_t>(pixel.y));
    }
    // Returns the notes themselves, so that a test can empty them. The object must have an Ear.
    static std::string& Heard(const Ref<SceneObject>& object) { return object->GetComponent<Ear>()->heard; }

    // Must stand before the screen, which is built from it and has to be destroyed first.
    std::unique_ptr<Display> display_;
    Screen screen_{*display_};
    Ref<SceneObject> root_;
    Ref<UICamera> camera_;
};

}  // namespace engine
