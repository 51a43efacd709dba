// A game with the real templates and a scripted server, on whose empty screen dialogs can be opened.
#pragma once

#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/player/WorkSystem.h"
#include "data/player/WorkUserInfo.h"
#include "engine/ui/Label.h"
#include "engine/ui/UICamera.h"
#include "tests/data/DataTest.h"
#include "ui/window/BoardManager.h"
#include "ui/window/ControlManager.h"
#include "ui/window/TimeScale.h"
#include "ui/window/WindowMaskManager.h"

namespace Kd521 {

class DialogTest : public DataTest {
protected:
    DialogTest()
        : DataTest(std::vector<std::filesystem::path>{SOURCE_ROOT "/assets", SOURCE_ROOT "/tests/assets"}) {
        Add<GlobalTimer>();
        Add<GlobalValueManager>();
        Add<FileListManager>();
        Add<ResourceManager>();
        Add<ControlManager>();
        Add<BoardManager>();
        Game::current().templates().LoadScene("Scene/WindowMask");
        root_ = world().Create("UI Root");
        root_->AddComponent<UIRoot>();
        SafeCreateSceneObjectAndAddComponent<UICamera>(root_, "Camera");
        Frames(2);
        // The index names these tables from its first reading on; tests write the rows later.
        for (const char* const path :
             {"game/gameParam", "info/infoParam", "updateInfo/updateInfoParam", "config/configData"}) {
            tables[path] = "[]";
        }
    }
    ~DialogTest() override {
        TimeScale::TimeScaleReset(1, TimeScale::TIME_SCALE_FLAG::NONE);
        TimeScale::TimeScaleReset(1, TimeScale::TIME_SCALE_FLAG::WINDOW);
    }

    // Templates that windows do not load by themselves.
    void Preload(std::initializer_list<const char*> names) {
        for (const char* const name : names) {
            const std::string path = BoardManager::GetLoadPath(name, true);
            ResourceManager::Load(path);
            ASSERT_TRUE(Until([&] { return ResourceManager::IsExist(path); })) << path;
        }
    }
    // The texts of the game, as players read them.
    void LoadMessages(std::initializer_list<std::string> languages = {"eng"}) {
        for (const std::string& language : languages) {
            for (const char* const kind : {"game", "feed", "item", "shop", "tutorial", "mission", "card"}) {
                const std::string path = fmt::format("Message/MessageData_{}_{}", kind, language);
                tables[path] = Shipped(path);
            }
        }
        Load<MsgManager>();
    }

    // Lets the button's window open, and then taps the button.
    void Press(const char* button) {
        Frames(12);
        Tap(button);
        Frames(12);
    }
    static std::string TextOf(const char* name) {
        return World::current().Find(name)->GetComponentInChildren<Label>()->text();
    }
    // Writes down that it is called.
    Callback<> Hear(const char* text) {
        return [this, text] { heard_ += text; };
    }
    static bool IsOpen(const std::string& name) { return BoardManager::IsOpen(name); }
    double timeScale() { return world().clock().timeScale(); }

    ObjectRef root_;
    std::string heard_;
};

}  // namespace Kd521
