// From the start of the program into the running game, and back into it after a restart.
#include <gmock/gmock.h>

#include "app/GameMain.h"
#include "app/SystemMain.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/SceneObjects.h"
#include "data/Work.h"
#include "data/WorkUserInfo.h"
#include "event/EventScheduleManager.h"
#include "event/WorkStageEvent.h"
#include "net/UIErrorWindow.h"
#include "store/WorkExpVip.h"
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

// Takes the first list by value, so USER_REQUESTS and the lists in the rows stay as they are.
std::vector<std::string> Before(std::vector<std::string> requests, const std::vector<std::string>& others) {
    requests.insert(requests.end(), others.begin(), others.end());
    return requests;
}

class Login : public testing::Test {
protected:
    Login() { device.settings.UseServer(server.address()); }

    // A guest who has played before.
    void MakeGuest() { TestGame(device).Start(); }
    // The windows about the connection.
    static std::string OpenWindow() {
        // Without an error window, or without its title, the result is an empty string and not a
        // failure.
        const auto title =
            SafeFindChildren(World::current().Find("ErrorWindow"), "s_UiInformationTitleInfoTxt_label");
        return title ? title->GetComponent<Label>()->text() : "";
    }

    // Outlives each TestGame of a test, so a second run on the same device finds the account that
    // the first one stored. That is how these tests restart the program.
    TestDevice device;
    server::GameServer server{ServerOptions(device)};
};

TEST_F(Login, ANewPlayerChoosesAnAccountOnce) {
    std::string searchID;
    {
        // The block ends the first run before the second begins; only the search ID is carried
        // over.
        TestGame run(device);
        // Sixty frames without a request show that the game waits for the choice and creates no
        // account by itself.
        for (int i = 0; i < 60; ++i) run.Frame();
        EXPECT_THAT(run.requests, IsEmpty());
        GameMain::OnSelectAccount();
        EXPECT_TRUE(run.Until(&GameMain::IsRun));
        EXPECT_THAT(run.requests,
                    ElementsAreArray(Before({"GET_SHARE_ICON_DOMAIN", "CREATE_ACCOUNT"}, USER_REQUESTS)));
        searchID = Work::userInfo()->searchID();
    }
    // The same device now sends LOGIN where the first run sent CREATE_ACCOUNT, and gets the same
    // player back.
    TestGame run(device);
    EXPECT_TRUE(run.Until(&GameMain::IsRun));
    EXPECT_THAT(run.requests, ElementsAreArray(Before({"GET_SHARE_ICON_DOMAIN", "LOGIN"}, USER_REQUESTS)));
    EXPECT_EQ(Work::userInfo()->searchID(), searchID);

    // The managers are children of GameMain in the order of their creation. The third and the last
    // stand as samples for that order, so adding or moving a manager means adapting these lines.
    const auto& managers = GameMain::instance()->object().children();
    EXPECT_EQ(managers.size(), 51u + 2);  // and two for input
    EXPECT_EQ(managers[2]->name(), "JsonIndexDataManager");
    EXPECT_EQ(managers.back()->name(), "MsgManager");
}

// Whatever fails on the way, the player can try again, and nothing is asked for twice behind it.
TEST_F(Login, GoesOnWhereItHasFailed) {
    // With an account on the device the second request is LOGIN, one of the two operations that
    // are made to fail.
    MakeGuest();
    const engine::LogCatcher log;
    for (const char* const operation : {"GET_SHARE_ICON_DOMAIN", "LOGIN"}) {
        TestGame run(device);
        server.game().Fail(operation, "error:7:4");
        EXPECT_TRUE(run.Until([] { return UIErrorWindow::IsOpen(); })) << operation;
        EXPECT_EQ(OpenWindow(), "Connection Error");
        run.Tap("ui_000_045");
        EXPECT_TRUE(run.Until(&GameMain::IsRun)) << operation;
        std::vector<std::string> requests = Before({"GET_SHARE_ICON_DOMAIN", "LOGIN"}, USER_REQUESTS);
        // The failed operation is expected twice in a row, and what went before it once. For LOGIN
        // that is GET_SHARE_ICON_DOMAIN, LOGIN, LOGIN, then the user requests: a retry repeats the
        // failed step and does not begin again.
        requests.insert(std::ranges::find(requests, operation), operation);
        EXPECT_THAT(run.requests, ElementsAreArray(requests));
    }
}

TEST_F(Login, EveryChoiceOpensAnAccount) {
    // Facebook and Apple try LOGIN first and go on to CREATE_ACCOUNT; a guest is created at once.
    // With Apple the domain is asked for last, and the device remembers the account as that of a
    // guest.
    const struct {
        const char* button;
        std::vector<std::string> requests;
        UserAccountType::ID type;  // as the device remembers it
    } rows[] = {{"guest", {"GET_SHARE_ICON_DOMAIN", "CREATE_ACCOUNT"}, EXISTING_GUEST_ACCOUNT},
                {"facebook", {"GET_SHARE_ICON_DOMAIN", "LOGIN", "CREATE_ACCOUNT"}, FB_ACCOUNT},
                {"apple", {"LOGIN", "CREATE_ACCOUNT", "GET_SHARE_ICON_DOMAIN"}, EXISTING_GUEST_ACCOUNT}};
    for (const auto& row : rows) {
        // Forgets the account of the row before. With it the game would log in without waiting for
        // a choice, as the second run of the first test does.
        device.Clear();
        TestGame run(device);
        // The window is made directly from its template, and needs a frame before its buttons can
        // be tapped.
        const ObjectRef choice = run.game.templates().Create("Prefab/ConnectToFacebookWindow.prefab");
        run.Frame();
        run.Tap(row.button);
        EXPECT_TRUE(run.Until(&GameMain::IsRun)) << row.button;
        EXPECT_FALSE(SafeFindChildren(choice, "all")->active());
        EXPECT_THAT(run.requests, ElementsAreArray(Before(row.requests, USER_REQUESTS))) << row.button;
        EXPECT_EQ(LocalDataManager::GetLocalDataParam().accountType(), row.type) << row.button;
    }
}

}  // namespace
}  // namespace Kd384
