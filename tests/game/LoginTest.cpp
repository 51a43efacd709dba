// From the start of the program into the running game, and back into it after a restart.
#include <gmock/gmock.h>

#include <fstream>

#include "app/SystemMain.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/SceneObjects.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/event/EventScheduleManager.h"
#include "data/event/WorkStageEvent.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/player/WorkSystem.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "game/GameMain.h"
#include "net/UIErrorWindow.h"
#include "tests/data/TestGame.h"

namespace Kd384 {
namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;
using enum UserAccountType::ID;

// What follows every login.
const std::vector<std::string> USER_REQUESTS = {"GET_CONFIG",
                                                "GET_MY_DATA",
                                                "GET_CURRENT_STAGE_EVENT",
                                                "GET_USER_ITEM_LIST",
                                                "GET_USER_TIME_BONUS_LIST",
                                                "GET_GIFT",
                                                "GET_REWARDED_AD_INFO"};

// The first list comes in by value, so the caller's own stays as it is. {"GET_SHARE_ICON_DOMAIN",
// "LOGIN"} before the seven USER_REQUESTS gives nine names in the order in which they are
// expected.
std::vector<std::string> Before(std::vector<std::string> requests, const std::vector<std::string>& others) {
    requests.insert(requests.end(), others.begin(), others.end());
    return requests;
}

// Google Test builds this fixture anew for every test, so no account passes from one test to the
// next. Within a test, several TestGame objects on the same device stand for several starts of the
// program.
class Login : public testing::Test {
protected:
    // The body runs after both members are built, so the server already has an address here
    // although it is declared last.
    Login() { device.settings.UseServer(server.address()); }

    // A guest who has played before.
    void MakeGuest() { TestGame(device).Start(); }
    // The scene's ID alone is not enough: a transition that still runs counts as not yet arrived.
    static bool IsIn(Rododivi_Name_Type::ID scene) {
        return SceneTransitionManager::GetNowSceneID() == scene && !SceneTransitionManager::IsRun();
    }
    // Through the restart scene, and back into the lobby.
    static bool Restart(TestGame& run, bool relogin, UserAccountType::ID type, bool clearJsonCache) {
        SystemMain::ReStart(relogin, type, clearJsonCache);
        // The game usually stands in the lobby when this is called, so waiting for the lobby alone
        // could succeed before anything has happened. Passing through RESTART first proves that
        // the scene was really left.
        return run.Until([&] { return IsIn(Rododivi_Name_Type::ID::RESTART); }) &&
               run.Until([&] { return IsIn(Rododivi_Name_Type::ID::LOBBY); });
    }
    // The title of the open window about the connection; empty without one.
    static std::string OpenWindow() {
        // A missing window and a window without that label both end as an empty text, so a caller
        // can compare the result without a check for null.
        const auto title =
            SafeFindChildren(World::current().Find("ErrorWindow"), "s_UiInformationTitleInfoTxt_label");
        return title ? title->GetComponent<Label>()->text() : "";
    }

    // Must stay above the server, whose options are made from it: members are built in this order
    // and destroyed in reverse.
    TestDevice device;
    server::GameServer server{ServerOptions(device)};
};

TEST_F(Login, ANewPlayerChoosesAnAccountOnce) {
    std::string searchID;
    {
        TestGame run(device);
        // Sixty frames without a choice: nothing may be sent to the server before the player has
        // picked an account.
        for (int i = 0; i < 60; ++i) run.Frame();
        EXPECT_THAT(run.requests, IsEmpty());
        GameMain::OnSelectAccount();
        EXPECT_TRUE(run.Until(&GameMain::IsRun));
        EXPECT_THAT(run.requests,
                    ElementsAreArray(Before({"GET_SHARE_ICON_DOMAIN", "CREATE_ACCOUNT"}, USER_REQUESTS)));
        searchID = Work::userInfo()->searchID();
    }
    // The first run ended with its block, so this one knows only what the device and the server
    // have kept. It goes on without OnSelectAccount and sends LOGIN in place of CREATE_ACCOUNT.
    TestGame run(device);
    EXPECT_TRUE(run.Until(&GameMain::IsRun));
    EXPECT_THAT(run.requests, ElementsAreArray(Before({"GET_SHARE_ICON_DOMAIN", "LOGIN"}, USER_REQUESTS)));
    EXPECT_EQ(Work::userInfo()->searchID(), searchID);

    const auto& managers = GameMain::instance()->object().children();
    // The order of the managers below the game's object is fixed here at two places, the third
    // child and the last one.
    EXPECT_EQ(managers[2]->name(), "JsonIndexDataManager");
    EXPECT_EQ(managers.back()->name(), "MsgManager");
}

// Whatever fails on the way, the player can try again, and nothing is asked for twice behind it.
TEST_F(Login, GoesOnWhereItHasFailed) {
    MakeGuest();
    const LogCatcher log;
    for (const char* const operation : {"GET_SHARE_ICON_DOMAIN", "LOGIN"}) {
        TestGame run(device);
        server.game().Fail(operation, "error:7:4");
        EXPECT_TRUE(run.Until([] { return UIErrorWindow::IsOpen(); })) << operation;
        EXPECT_EQ(OpenWindow(), "Connection Error");
        run.Tap("ui_000_045");
        EXPECT_TRUE(run.Until(&GameMain::IsRun)) << operation;
        std::vector<std::string> requests = Before({"GET_SHARE_ICON_DOMAIN", "LOGIN"}, USER_REQUESTS);
        // The failed request is expected twice in a row, the others once. If LOGIN fails, the list
        // is GET_SHARE_ICON_DOMAIN, LOGIN, LOGIN, GET_CONFIG and so on; the domain is not fetched
        // again.
        requests.insert(std::ranges::find(requests, operation), operation);
        EXPECT_THAT(run.requests, ElementsAreArray(requests));
    }
}

TEST_F(Login, EveryChoiceOpensAnAccountThatIsThereNextTime) {
    const struct {
        const char* button;
        // In the order of sending, up to where USER_REQUESTS begin. Facebook and Apple try LOGIN
        // before they create an account, the guest creates one at once.
        std::vector<std::string> requests;
        UserAccountType::ID type;  // as the device remembers it
    } rows[] = {{"guest", {"GET_SHARE_ICON_DOMAIN", "CREATE_ACCOUNT"}, EXISTING_GUEST_ACCOUNT},
                {"facebook", {"GET_SHARE_ICON_DOMAIN", "LOGIN", "CREATE_ACCOUNT"}, FB_ACCOUNT},
                {"apple", {"LOGIN", "CREATE_ACCOUNT", "GET_SHARE_ICON_DOMAIN"}, EXISTING_GUEST_ACCOUNT}};
    for (const auto& row : rows) {
        // Without this the account of the row before would still be on the device, and the game
        // would have no need to create one.
        device.Clear();
        {
            TestGame run(device);
            const ObjectRef choice = run.game.templates().Create("Prefab/ConnectToFacebookWindow.prefab");
            run.Frame();
            run.Tap(row.button);
            EXPECT_TRUE(run.Until(&GameMain::IsRun)) << row.button;
            EXPECT_FALSE(SafeFindChildren(choice, "all")->active());
            EXPECT_THAT(run.requests, ElementsAreArray(Before(row.requests, USER_REQUESTS))) << row.button;
            EXPECT_EQ(LocalDataManager::GetLocalDataParam().accountType(), row.type) << row.button;
        }
        // Whichever button was tapped, the second start has to find the account: LOGIN, and no
        // CREATE_ACCOUNT.
        TestGame run(device);
        run.Start();
        EXPECT_THAT(run.requests, ElementsAreArray(Before({"GET_SHARE_ICON_DOMAIN", "LOGIN"}, USER_REQUESTS)))
            << row.button;
    }
}

// Whoever has logged in to the network there, and then plays as a guest after all.
TEST_F(Login, AGuestIsFoundAgainOnADeviceThatTheNetworkKnows) {
    // One whole start of the program: the game ends when the lambda returns, after the ID has been
    // taken from it.
    const auto play = [this] {
        TestGame run(device);
        run.Start();
        return Work::userInfo()->searchID();
    };
    {
        TestGame run(device);
        const ObjectRef choice = run.game.templates().Create("Prefab/ConnectToFacebookWindow.prefab");
        run.Frame();
        run.Tap("facebook");
        EXPECT_TRUE(run.Until(&GameMain::IsRun));
        // The next start finds no local data, while the login to the network has already taken
        // place on this device.
        run.game.devices().storage->Remove("localDataRelease");
    }
    // The first call settles which guest it is, the second has to come back to the same one rather
    // than to a new account.
    const std::string guest = play();
    EXPECT_EQ(play(), guest);
}

// The card atlas and the loading screen of the running event; the game starts without them, too.
TEST_F(Login, DownloadsWhatTheRunningEventShows) {
    // The file names below follow from this row: theme Halloween and year 2026 give
    // card_halloween2026Atlas, loadingBG gives LoadingScreen/Night.
    device.SetTable("stageEvent/stageEventClientConfig",
                    R"([{"eventID": "E", "theme": "Halloween", "year": "2026",
        "loadingBG": "Night", "isAddressable": 1}])");
    const std::filesystem::path files[] = {"CardAtlas/card_halloween2026Atlas.svg",
                                           "LoadingScreen/Night.svg"};
    for (const auto& file : files) {
        // An ofstream does not create folders, so they have to be there before the file is
        // written.
        create_directories((device.folder.path() / "assets" / file).parent_path());
        std::ofstream(device.folder.path() / "assets" / file)
            << R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>)";
    }
    // The failing round has to come first. Both use the same device, and files downloaded by a
    // good round would still lie there when their absence is checked.
    for (const bool areThere : {false, true}) {
        TestGame run(device);
        // The event is set again on every frame once its object exists, so it is running whenever
        // the game looks for it; the dates from 0 to 9999999999999 leave it open.
        run.eachFrame = [] {
            if (!Work::stageEvent()) return;
            Work::stageEvent()->SetCurrentStageEvent(CurrentStageEventResponceParam(
                R"({"eventList": [{"eventID": "E", "startDate": 0, "endDate": 9999999999999}]})"));
        };
        server.game().Fail("ASSETS", areThere ? "none" : "http500", 1);
        run.Start();
        for (const auto& file : files)
            EXPECT_EQ(exists(device.client / "RemoteAssets" / file), areThere) << file;
    }
}

// ---- Restarts

TEST_F(Login, ARestartKeepsTheLoginAndWhatCameWithIt) {
    // Both ranks ask for 0 exp, so a level-up is due at the first login already, and a restart has
    // one that it must not announce again.
    device.SetTable("player/vipRankTable", R"([{"rankName": "A", "exp": 0}, {"rankName": "B", "exp": 0}])");
    TestGame run(device);
    run.Start();
    Work::system()->CheckFirstLogin();  // the title scene has done so
    const std::string searchID = Work::userInfo()->searchID();
    // Taken before the restarts, so that it shows later whether this very object has survived, not
    // just whether some table is there.
    const Ref<SceneObject> table = run.game.world().Find("GameDataManager");
    const std::size_t managerCount = GameMain::instance()->object().children().size();
    // Put in by hand, so only a restart that keeps these objects can still have them. The sale
    // runs from 1 to 3 and is asked for at 2.
    Work::schedule()->CreateSchedules(JsonConverter(R"({"SALE": [[0, 0]]})"));
    Work::lobbyInfo()->CreateSaleInfoWindowManager(
        JsonConverter(R"({"TERM_EVENT_2X_CHIPS_SALE": [[1, 3]]})"));

    // Changed while the game runs: a maximum of 7 chips shows that the tables have been read
    // again.
    device.SetTable("game/gameParam", R"([{"type": "CHIPS_MAX", "valueType": "LONG", "value": 7}])");
    // The restart that keeps the tables goes first; after the other one the old table would be
    // gone and the maximum 7 for good.
    for (const bool isCleared : {false, true}) {
        run.requests.clear();
        EXPECT_TRUE(Restart(run, false, EXISTING_GUEST_ACCOUNT, isCleared));
        // The smaller size matters when too few requests came: growing the list to seven would
        // fill it with empty names.
        run.requests.resize(std::min(run.requests.size(), USER_REQUESTS.size()));  // the lobby asks for more
        EXPECT_THAT(run.requests, ElementsAreArray(USER_REQUESTS));
        EXPECT_EQ(Work::userInfo()->searchID(), searchID);
        EXPECT_TRUE(EventScheduleManager::IsValid("SALE"));
        EXPECT_TRUE(Work::lobbyInfo()->saleManager().IsValidChipSaleWindow(TimeUtil::ToDateTime100Nano(2)))
            << "it is still to be announced";
        EXPECT_EQ(Work::expVip()->level(), 1);
        EXPECT_FALSE(Work::expVip()->isLevelUp());  // the player has had it before
        // Only without the old tables there are new ones, and then everybody knows them.
        EXPECT_EQ(table.wasSet() && !table, isCleared);
        EXPECT_EQ(Work::chip()->max() == 7, isCleared);
    }
    // Two restarts later there are as many managers as before, so none was added twice or lost.
    EXPECT_EQ(GameMain::instance()->object().children().size(), managerCount);
}

TEST_F(Login, ARestartCanOpenAnotherAccount) {
    TestGame run(device);
    run.Start();
    EXPECT_TRUE(Restart(run, true, FB_ACCOUNT, false));  // as after a guest's account has been linked
    EXPECT_THAT(run.requests, testing::Contains("LOGIN"));
    EXPECT_EQ(LocalDataManager::GetLocalDataParam().accountType(), FB_ACCOUNT);

    for (const char* const choice : {"apple", "guest"}) {
        // Otherwise the LOGIN of an earlier round would satisfy the check below.
        run.requests.clear();
        // Called directly, as this restart stops at the choice of an account. Restart would wait
        // for a lobby that does not come without a tap.
        SystemMain::ReStart(true, EXISTING_GUEST_ACCOUNT, false);
        EXPECT_TRUE(run.Until([&] { return static_cast<bool>(run.game.world().Find(choice)); }));
        run.Tap(choice);
        EXPECT_TRUE(run.Until([] { return IsIn(Rododivi_Name_Type::ID::LOBBY); })) << choice;
        EXPECT_THAT(run.requests, testing::Contains("LOGIN")) << choice;
        EXPECT_EQ(LocalDataManager::GetLocalDataParam().accountType(), EXISTING_GUEST_ACCOUNT) << choice;
    }
}

}  // namespace
}  // namespace Kd384
