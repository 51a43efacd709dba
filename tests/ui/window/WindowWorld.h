// A game with the real templates, an empty screen to open windows on, and what they need.
#pragma once

#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "core/SortingLayerName.h"
#include "data/Work.h"
#include "engine/art/Display.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sorting.h"
#include "engine/ui/UICamera.h"
#include "tests/net/NetTest.h"
#include "ui/window/BoardManager.h"
#include "ui/window/ControlManager.h"
#include "ui/window/TimeScale.h"
#include "ui/window/WindowMaskManager.h"

namespace Kd384varn {

// Tests derive from this to get managers, templates and root in place before their own members are
// set up. Since the managers are reached through static calls, each test needs a fresh set.
class WindowWorld : public NetTest {
protected:
    WindowWorld()
        : NetTest(Server::Scripted,
                  std::vector<std::filesystem::path>{SOURCE_ROOT "/assets", SOURCE_ROOT "/tests/assets"}) {
        Add<GlobalTimer>();
        Add<FileListManager>();
        Add<ResourceManager>();
        Add<ControlManager>();
        Add<BoardManager>();
        // The mask is a scene of its own and has to be there before the first window opens; mask()
        // looks it up by name.
        Game::current().templates().LoadScene("Scene/WindowMask");
        AddRoot();
        for (const char* const name : {"Daily", "Plain"}) Load(name);
        Load("Common/green250x75");
        Frames(2);
    }
    ~WindowWorld() override {
        // Tests may end with a window open and time stopped. Both flags are set back here, while
        // the world still exists, because the base class is destroyed later.
        TimeScale::TimeScaleReset(1, TimeScale::TIME_SCALE_FLAG::NONE);
        TimeScale::TimeScaleReset(1, TimeScale::TIME_SCALE_FLAG::WINDOW);
        Work::Destroy();
    }

    void AddRoot() {
        root_ = world().Create("UI Root");
        root_->AddComponent<UIRoot>();
        SafeCreateSceneObjectAndAddComponent<UICamera>(root_, "Camera");
        SafeAddChild(root_, world().Create("Board"));
    }
    // Loading takes frames, so this waits up to 9 of them and then fails with the path. The
    // assertion leaves this function alone; the calling test goes on.
    void Load(const std::string& name) {
        const std::string path = BoardManager::GetLoadPath(name, true);
        ResourceManager::Load(path);
        for (int i = 0; i < 9 && !ResourceManager::IsExist(path); ++i) Frame();
        ASSERT_TRUE(ResourceManager::IsExist(path)) << path;
    }

    // A button of the scene, which goes by the input layers.
    Ref<Button_Box> AddSceneButton(const std::string& name, Vec3 at = Vec3(0)) {
        const ObjectRef object =
            ResourceManager::CreateObject(BoardManager::GetLoadPath("Common/green250x75", true), root_);
        // Each button gets its own name, by which Tap() finds it.
        object->SetName(name);
        object->SetPosition(at);
        // Must come before the frame below, in which the button registers itself: the layers
        // refuse a button without this tag.
        object->SetTag(ControlManager::BUTTON_TAG);
        Frame();
        return object->GetComponent<Button_Box>();
    }

    // Half a tap, which arrives with the next frame.
    static void Touch(bool isDown, Vec2 place) {
        using enum PlatformEvent::Kind;
        // It is always pointer 0, so one finger at a time can be played.
        Game::current().screen().display().Push(
            {.kind = isDown ? PointerDown : PointerUp, .pointer = 0, .position = place});
    }

    // The result of the lookup is not checked, so the named board has to be open.
    static ObjectRef Board(const std::string& name) { return BoardManager::GetMessageParam(name)->obj; }
    static Panel& PanelOf(const ObjectRef& object) { return *object->GetComponent<Panel>(); }
    Panel& mask() { return PanelOf(world().Find("WindowMask")); }
    double timeScale() { return world().clock().timeScale(); }

    // A test may destroy it to play the end of a scene; nothing can be opened below it after that
    // until AddRoot() makes another.
    ObjectRef root_;
};

}  // namespace Kd384varn
