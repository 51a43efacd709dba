// Widgets as templates hold them, in a game that is stepped and touched by hand.
#pragma once

#include <gmock/gmock.h>

#include <fstream>

#include "core/SceneObjects.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/art/Display.h"
#include "engine/ui/Label.h"
#include "engine/ui/UICamera.h"
#include "tests/engine/TemporaryFolder.h"

namespace Kd521 {

// Gives each test a headless game of its own, with a UI root and a camera, which stands still
// until Frame is called. Templates are written as text into a temporary folder, and touches go
// through the same pointer input that the game uses.
class WidgetTest : public testing::Test {
protected:
    WidgetTest() {
        root_ = world_.Create("UI Root");
        root_->AddComponent<UIRoot>();
        SafeCreateSceneObjectAndAddComponent<UICamera>(root_, "Camera");
    }

    void Write(const std::string& file, const std::string& text) const {
        std::ofstream(folder_.path() / file) << text;
    }

    // Makes an object from a template's text, below the root.
    ObjectRef Make(const std::string& text) {
        // A fresh name for each text, so that a second Make does not overwrite the file of the
        // first.
        const std::string name = "template" + std::to_string(++count_);
        Write(name + ".yaml", text);
        // Mistakes in the template fail the test with what Check found, but the object is still
        // created afterwards.
        EXPECT_THAT(game_.templates().Check(name), testing::IsEmpty());
        return game_.templates().Create(name, root_.get());
    }
    template <class T>
    Ref<T> MakeWith(const std::string& text) {
        return Make(text)->GetComponentInChildren<T>(true);
    }

    // Sets the length anew for each frame, so a long frame does not affect the ones after it.
    void Frame(double seconds = Clock::FRAME_SECONDS) {
        clock_.SetFrameSeconds(seconds);
        game_.RunFrame();
    }
    void Frames(std::int32_t count, double seconds = Clock::FRAME_SECONDS) {
        while (count-- > 0) Frame(seconds);
    }

    // Points count from the middle of the screen, y upwards.
    static Vec2 OnCanvas(Vec2 point) { return {640 + point.x, 480 - point.y}; }
    // Sends down, move and up with no frame between them, so widgets get the whole gesture at
    // once. The point (-100, 0) becomes (540, 480) on the canvas.
    void Drag(Vec2 from, Vec2 to) {
        using enum PlatformEvent::Kind;
        PointerInput& input = game_.screen().input();
        input.Handle({.kind = PointerDown, .pointer = 0, .position = OnCanvas(from)});
        input.Handle({.kind = PointerMove, .pointer = 0, .position = OnCanvas(to)});
        input.Handle({.kind = PointerUp, .pointer = 0, .position = OnCanvas(to)});
    }
    void Tap(const ObjectRef& object) {
        // Looks for a point where a touch would really reach the object; if there is none, the
        // test fails and names the obstacle.
        const auto reach = game_.screen().input().FindReach(*object);
        ASSERT_TRUE(reach.point) << reach.obstacle;
        // Undoes OnCanvas, because Drag applies it again: (540, 480) goes back to (-100, 0).
        const Vec2 point{reach.point->x - 640, 480 - reach.point->y};
        Drag(point, point);
    }

    static std::string TextOf(const ObjectRef& object) {
        return object->GetComponentInChildren<Label>(true)->text();
    }
    // Writes down that it is called.
    Callback<> Hear(const std::string& text) {
        // Captures the fixture, so the callback must not run after the test has ended.
        return [this, text] { heard_ += text; };
    }

    // The order of these members matters: the game reads from the folder, and the world and the
    // clock are references into the game.
    TemporaryFolder folder_;
    // A fixed seed and a fixed time make each run the same. The temporary folder is searched along
    // with the project's assets, so templates can use both.
    Game game_{
        MakeHeadlessDevices({.assets = folder_.path(), .seed = 1, .utcTicks = Clock::UNIX_EPOCH_TICKS}),
        ScriptedDisplay(), std::vector<std::filesystem::path>{folder_.path(), SOURCE_ROOT "/assets"},
        Game::Face::Headless};
    World& world_ = game_.world();
    ManualClock& clock_ = dynamic_cast<ManualClock&>(world_.clock());
    ObjectRef root_;
    std::string heard_;

private:
    std::int32_t count_ = 0;
};

}  // namespace Kd521
