// The developers' tools, and with them every window of the game.
#include <gmock/gmock.h>

#include "app/SystemMain.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WorkFlag.h"
#include "data/store/WorkChip.h"
#include "debug/AppInfo.h"
#include "debug/DebugGameMenu.h"
#include "debug/DebugTool.h"
#include "debug/DebugTools.h"
#include "debug/DebugUIWindowViewer.h"
#include "engine/ui/UICamera.h"
#include "net/SystemWindow.h"
#include "tests/data/TestGame.h"
#include "ui/window/Base_Varn.h"
#include "ui/window/BoardManager.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {
namespace {

using namespace DebugTools;
using engine::Ref;

class DebugToolsTest : public testing::Test {
protected:
    DebugToolsTest() {
        device.settings.UseServer(server.address());
        run.emplace(device);
        run->Start();
    }

    static server::GameOptions Options(TestDevice& device) {
        server::GameOptions options = ServerOptions(device);
        options.allows_debug = true;
        return options;
    }
    void EnterLobby() {
        for (const auto& [key, value] : {std::pair("welcomed", 1), {"stage", 12}, {"gems", 500}}) server.game().Set(key, value);
        PjSystem::SystemMain::ReStart(true, UserAccountType::ID::EXISTING_GUEST_ACCOUNT, false);
        const auto isIn = [](Rododivi_Name_Type::ID scene) {
            return [scene] { return SceneTransitionManager::GetNowSceneID() == scene && !SceneTransitionManager::IsRun(); };
        };
        ASSERT_TRUE(run->Until(isIn(Rododivi_Name_Type::ID::RESTART)));
        ASSERT_TRUE(run->Until(isIn(Rododivi_Name_Type::ID::LOBBY)));
        for (int i = 0; i < 8; ++i) {  // what greets the player
            Frames(40);
            CloseAll();
        }
        ASSERT_FALSE(IsAnythingOpen());
    }
    void LoadTools() {
        run->game.templates().LoadScene("Scene/Debug");
        Frames(3);
        menu = run->game.world().FindComponent<DebugMenuManager>();
        ASSERT_TRUE(menu);
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) run->Frame();
    }

    bool IsAnythingOpen() {
        engine::World& world = run->game.world();
        return BoardManager::GetOpeningWindowCount() > 0 || world.FindComponent<SystemWindow>() ||
               world.FindComponent<UIBoardBase_Varn>();
    }
    // As their close buttons do, from the front to the back.
    void CloseAll() {
        engine::World& world = run->game.world();
        for (const auto& window : world.FindComponents<UIBoardBase>()) window->Close();
        for (const auto& shown : world.FindComponents<UIBoardBase_Varn>()) shown->Finish(false);
        for (const auto& window : world.FindComponents<SystemWindow>()) window->object().Destroy();
        run->Until([&, frames = 0]() mutable { return !IsAnythingOpen() || ++frames > 90; });
    }

    TestDevice device;
    server::GameServer server{Options(device)};
    std::optional<TestGame> run;
    Ref<DebugMenuManager> menu;
};

TEST_F(DebugToolsTest, EveryWindowOpensAndCloses) {
    EnterLobby();
    std::vector<std::string> faults, empty;
    std::string type;
    const auto log = engine::SubscribeLog([&](const engine::LogEntry& entry) {
        if (entry.level >= engine::LogLevel::Error) faults.push_back(type + ": " + entry.text);
    });
    for (const auto& member : engine::EnumMembers<UIWindowType>()) {
        type = member.name;
        WindowOpener::Open(static_cast<UIWindowType>(member.value));
        run->Until([&, frames = 0]() mutable { return IsAnythingOpen() || ++frames > 20; });
        if (!IsAnythingOpen()) empty.push_back(type);
        Frames(45);
        for (const auto& label : run->game.world().FindComponents<engine::Label>()) {
            const std::string& text = label->text();
            if (text.contains("$$_") || text.contains("MSG_ID_")) faults.push_back(type + " shows " + text);
        }
        CloseAll();
        if (IsAnythingOpen()) faults.push_back(type + " stays open");
        if (run->game.world().clock().timeScale() != 1) faults.push_back(type + " holds the time");
    }
    engine::UnsubscribeLog(log);
    EXPECT_THAT(faults, testing::IsEmpty());
    EXPECT_THAT(empty, testing::ElementsAre("SelectWindowBelow"));
}

}  // namespace
}  // namespace Kd521
