// Dialogs in the running game, at a real server.
#include <gmock/gmock.h>

#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/gift/WorkGift.h"
#include "data/lobby/WorkSceneLobby.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "tests/data/TestGame.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {
namespace {

// Unlike the other fixtures, it starts no game. Each test makes its own TestGame, and several in a
// row stand for the player starting the game again on the same device and account.
class Lobby : public testing::Test {
protected:
    // Parameters have to be set before a TestGame is made from the device. With no tutorial
    // stages, even a new account gets the windows of an ordinary player.
    Lobby() {
        device.settings.UseServer(server.address());
        device.GreetNobody();
        device.SetParam("TUTORIAL_STAGE_COUNT", 0);
        device.SetParam("ENABLE_DISPLAY_PRIVACY_POLICY", 1);
    }
    // A failed ASSERT leaves only this function, so the test goes on and may report further
    // failures after it.
    static void Enter(TestGame& run) {
        run.Start();
        GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::LOBBY, std::nullopt, true);
        ASSERT_TRUE(run.Until(
            [] { return SceneTransitionManager::IsLobbyScene() && !SceneTransitionManager::IsRun(); }));
    }
    // Lets a window open, and closes it by one of its buttons.
    static void Answer(TestGame& run, const char* window, const char* button) {
        ASSERT_TRUE(run.Until([&] { return BoardManager::IsOpen(window); })) << window;
        // The window counts as open before it is ready for taps, so a few frames pass first.
        for (int i = 0; i < 15; ++i) run.Frame();
        run.Tap(button);
        EXPECT_TRUE(run.Until([&] { return BoardManager::IsClose(window); })) << window;
    }

    // Declared before the server, which takes its options from it.
    TestDevice device;
    server::GameServer server{ServerOptions(device)};
};

// Starts the game three times: once to make the account, once to answer all the greetings, and
// once to see that none of them returns.
TEST_F(Lobby, GreetsThePlayerOnce) {
    // The rows stand in the table against their dispOrder, so the titles tell whether the windows
    // were sorted: "Level" belongs to "soon" and must come before "Stage".
    device.SetTable(
        "info/infoParam",
        R"([{"infoID": "late", "windowType": "STANDARD_MESSAGE", "dispOrder": 2, "displayFirstLobby": 1, "title": "MSG_ID_GAME_COMMON_STAGE"},
                        {"infoID": "soon", "windowType": "STANDARD_MESSAGE", "dispOrder": 1, "displayFirstLobby": 1, "title": "MSG_ID_GAME_COMMON_LEVEL"}])");
    device.SetTable(
        "updateInfo/updateInfoParam",
        R"([{"id": 2, "windowPrefab": "PrivacyPolicy", "enabled": true, "oneShot": true, "displayFirstLobby": 1, "stage": -1,
                         "condition": "ENABLE_DISPLAY_PRIVACY_POLICY"}])");
    {
        // The scope ends this game before the next one starts on the same device.
        TestGame run(device);  // makes the account: the day begins with its first login
        Enter(run);
    }
    {
        TestGame run(device);
        Enter(run);
        const auto title = [] { return World::current().Find("title_label")->GetComponent<Label>()->text(); };
        ASSERT_TRUE(run.Until([] { return BoardManager::IsOpen("MessageWindow"); }));
        EXPECT_EQ(title(), "Level");
        Answer(run, "MessageWindow", "btnCenter");
        ASSERT_TRUE(run.Until([] { return BoardManager::IsOpen("MessageWindow"); }));
        EXPECT_EQ(title(), "Stage");
        Answer(run, "MessageWindow", "btnCenter");
        // Cleared here so that the two requests checked below can only come from the answer to the
        // privacy policy.
        run.requests.clear();
        Answer(run, "PrivacyPolicy", "ok");
        EXPECT_THAT(run.requests,
                    testing::IsSupersetOf({"SEND_PRIVACY_POLICY_LOG", "MARK_AS_READ_UPDATE_INFO"}));
        EXPECT_TRUE(run.Until([] { return Work::lobby()->isAlreadyIntoLobby(); }));
    }
    // Nobody answers windows in this run, so one that came again would keep the lobby waiting and
    // the wait below would fail.
    TestGame run(device);
    Enter(run);
    EXPECT_TRUE(run.Until([] { return Work::lobby()->isAlreadyIntoLobby(); })) << "a window has come again";
}

// Features are turned off one by one, and what does not depend on them has to stay. Cards are the
// example: the rewards are off, but the button to the cards remains.
TEST_F(Lobby, LacksOnlyWhatIsTurnedOff) {
    for (const char* const feature :
         {"ENABLE_DAILY_MISSION", "ENABLE_GET_CARD_REWARD", "ENABLE_INGAME_FRIEND"})
        device.SetParam(feature, 0);
    TestGame run(device);
    Enter(run);
    const auto isShown = [&](const char* path) { return run.Find(path)->active(); };
    // The loading sign has to go away by itself, since no list of friends will arrive to replace
    // it.
    EXPECT_TRUE(run.Until([&] { return !isShown("shelf/load"); })) << "nobody is asked for friends";
    EXPECT_TRUE(isShown("shelf/synchronize"));
    EXPECT_FALSE(isShown("shelf/hint")) << "it tells how to make friends";
    EXPECT_TRUE(isShown("bottom/cards")) << "there are cards without rewards";
    EXPECT_FALSE(isShown("bottom/daily_missions"));
    EXPECT_FALSE(isShown("bottom/friend_requests"));
}

// Changes the language and the music, saves through a failure, and then starts the game anew to
// see that both were kept.
TEST_F(Lobby, KeepsTheSettings) {
    {
        TestGame run(device);
        Enter(run);
        ASSERT_TRUE(run.Until([] { return Work::lobby()->isAlreadyIntoLobby(); }));
        run.Tap("settings");
        ASSERT_TRUE(run.Until([] { return BoardManager::IsOpen("Config"); }));
        for (int i = 0; i < 15; ++i) run.Frame();
        run.Tap("RButton");  // the language
        run.Tap("btn");      // the music

        // The server is away when they are saved; the player tries again.
        server.game().Fail("SAVE_CONFIG", "error");
        // Presses the button of the error, so the request is sent once more. That makes the two
        // SAVE_CONFIG requests counted below.
        run.retries = true;
        run.Tap("CloseButton");
        // The waits follow the order of events: the language changes, the transition begins, the
        // transition ends. Waiting for the end alone could succeed before it had even begun.
        ASSERT_TRUE(
            run.Until([] { return Work::config()->IsSameLangType(LangType::ID::MSG_LANG_TYPE_ESP); }));
        ASSERT_TRUE(run.Until([] { return SceneTransitionManager::IsRun(); }))
            << "the lobby comes again in Spanish";
        ASSERT_TRUE(run.Until([] { return !SceneTransitionManager::IsRun(); }));
        EXPECT_EQ(MsgManager::GetText("MSG_ID_GAME_SETTING_TITLE"), "Ajustes");
        EXPECT_EQ(std::ranges::count(run.requests, "SAVE_CONFIG"), 2);
        // The settings window and the error are gone, and neither may leave time stopped.
        EXPECT_EQ(run.game.world().clock().timeScale(), 1);
        run.Tap("settings");  // nothing is in the way
    }
    TestGame run(device);
    run.Start();
    EXPECT_TRUE(Work::config()->IsSameLangType(LangType::ID::MSG_LANG_TYPE_ESP));
    // Only the music was tapped. The sound effects must not have been switched along with it.
    EXPECT_FALSE(Work::config()->isEnableBGM());
    EXPECT_TRUE(Work::config()->isEnableSE());
}

// Later the record that is fetched anew would lack what the player has done since.
TEST_F(Lobby, WaitsForTheRecordThatItHasToFetchAnew) {
    TestGame run(device);
    run.Start();
    // Runs on every frame but acts once, which the captured flag remembers between calls. The
    // extra request goes out while GET_CHIPS_FRIEND is still under way.
    run.eachFrame = [isOvertaken = false]() mutable {  // the last call of the lobby, by another one
        const auto codes = AsyncNetworkManager::GetCurrentRequestCodes();
        if (isOvertaken || std::ranges::count(codes, GameRequestCode::ID::GET_CHIPS_FRIEND) == 0) return;
        isOvertaken = true;
        Work::gift()->UpdateReceivedGift();
    };
    // Holds the answer back long enough for the checks below to find the request still open.
    server.game().Fail("GET_MY_DATA", "delay:60");
    GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::LOBBY, std::nullopt, true);
    const auto isAsking = [] { return GameConnectionManager::HasRequest(GameRequestCode::ID::GET_MY_DATA); };
    ASSERT_TRUE(run.Until(isAsking));
    for (int i = 0; i < 60; ++i) run.game.RunFrame();
    // After 60 more frames the record is still being fetched, so the transition must not have let
    // the player into the lobby.
    EXPECT_TRUE(isAsking() && SceneTransitionManager::IsRun());
}

}  // namespace
}  // namespace Kd521
