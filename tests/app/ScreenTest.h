// A game with its real screens, to which a test can add texts of its own.
#pragma once

#include "app/scene/SceneTransitionManager.h"
#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "engine/ui/Label.h"
#include "game/GameSetup.h"
#include "tests/app/AssetTest.h"

namespace PjSystem {

class ScreenTest : protected AssetFolders, public NetTest {
protected:
    ScreenTest()
        : NetTest(Server::Scripted,
                  std::vector{home.path() / "assets", std::filesystem::path(SOURCE_ROOT "/assets")}) {
        ServerSettings settings = GameNetConfig::settings();
        settings.localDataKey = "0123456789abcdefghij";
        SetUpGame(Game::current().devices(), settings, home.path() / "data", home.path() / "assets");
        Work::Create();
        Add<GlobalTimer>();
        Add<GlobalValueManager>();
    }
    ~ScreenTest() override { Work::Destroy(); }

    // The managers that a change of scene needs.
    void StartManagers() {
        Add<FileListManager>();
        Add<ResourceManager>();
        Add<SceneTransitionManager>();
        ASSERT_TRUE(Until(&SceneTransitionManager::IsComplete));
    }

    // False when it does not hold within a minute of the game's time.
    bool Until(const std::function<bool()>& holds) {
        for (int i = 0; i < 60 * 30 && !holds(); ++i) Frame();
        return holds();
    }
    void Seconds(double seconds) { Frames(static_cast<int>(std::lround(seconds * 30))); }

    ObjectRef Find(std::string_view name) { return world().Find(name); }
    std::string TextOf(std::string_view name) {
        const auto label = SafeGetComponentInChildren<Label>(Find(name));
        return label ? label->text() : "";
    }
};

}  // namespace PjSystem
