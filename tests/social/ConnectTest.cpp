// How guests are led to the social network.
#include "core/TimeUtil.h"
#include "data/GameDataManager.h"
#include "data/player/FlagDataManager.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkFlag.h"
#include "social/InfoWindowConnectToFacebook.h"
#include "social/InfoWindow_InviteWindow.h"
#include "social/UIConnectToFacebookWindow.h"
#include "tests/ui/dialog/DialogTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using testing::ElementsAre;

// Tests here play as a guest unless they say otherwise, and talk to a scripted server and a
// scripted login.
class Connect : public DialogTest {
protected:
    Connect() { Preload({"ConnectToFacebookLobby", "SimpleMessageWindow", "WaitForOrder"}); }
};

TEST_F(Connect, GuestsAreAskedAfterSomeDays) {
    tables["game/gameParam"] = R"([{"type": "CONNECT_TO_FACEBOOK_INFO_INTERVAL", "value": 7}])";
    Load<GameDataManager>();
    const auto isDue = [] { return InfoWindowConnectToFacebook::IsValid(nullptr); };
    const std::int64_t week = 7 * TimeUtil::NSEC_DAY;
    // One tick short of seven days is too early, exactly seven days is due. The first check holds
    // only if the clock gives the same time when it is read again.
    LocalDataManager::GetLocalDataParam().set_connectToFacebookInfoLastDisplayTime(TimeUtil::utcTicks() -
                                                                                   week + 1);
    EXPECT_FALSE(isDue());
    LocalDataManager::GetLocalDataParam().set_connectToFacebookInfoLastDisplayTime(TimeUtil::utcTicks() -
                                                                                   week);
    EXPECT_TRUE(isDue());
    // The interval has passed, but a player of the social network is no longer asked.
    SystemMain::SetFacebookPlay();
    EXPECT_FALSE(isDue());

    SystemMain::set_accountType(UserAccountType::ID::APPLE_ACCOUNT);
    const Ref entry = NewObject<InfoWindowConnectToFacebook>();
    // Update() opens the window. The entry counts as finished once the player has chosen to stay a
    // guest.
    entry->Update();
    EXPECT_FALSE(isDue());
    Press("guestButton");
    EXPECT_TRUE(entry->isFinish());
}

TEST_F(Connect, InvitationsAreForThosePlayersWhoHaveNotInvited) {
    const auto isValid = [](const char* row) { return InfoWindow_InviteWindow::IsValid(InfoParamData(row)); };
    UserDataParam user;
    user.set_loginCount(3);
    Work::userInfo()->SetUserInfo(user);
    EXPECT_TRUE(isValid(R"({"param0": "3"})"));
    // Three logins are fewer than the 4 asked for. A value that is no number and a row without the
    // field count as not valid, rather than as 0 logins.
    for (const char* const row : {R"({"param0": "4"})", R"({"param0": "often"})", "{}"})
        EXPECT_FALSE(isValid(row));

    // The flag manager is given the shipped tables, so the flag for an invited friend is found
    // where the game has it.
    for (const char* const table : {"flag/userFlagParam", "flag/localFlagParam"})
        tables[table] = Shipped(table);
    Load<FlagDataManager>();
    // The list of flags has to be there before one of them can be set.
    Work::flag()->SetUserFlagList(WorkFlag::Bytes(256));
    Work::flag()->SetFlag(UserFlagID::ID::USER_FLAG_INVITED_FRIEND, true);
    // The same row was valid above, so the flag alone makes the difference.
    EXPECT_FALSE(isValid(R"({"param0": "3"})"));
}

TEST_F(Connect, AFailedLinkChangesNothing) {
    const LogCatcher log;
    // Each row gets one step further: the login is refused, the account data fails, the account
    // already exists, and at last the link itself fails. The calls listed show where each one
    // stops; an existing account is never linked.
    const struct {
        const char* login;  // of the social network
        std::string data, link;
        std::vector<GameRequestCode::ID> calls;
    } rows[] = {{"Refused", "", "", {}},
                {"LoggedIn", R"({"error": {"code": 7, "reaction": 4}})", "", {GET_FACEBOOK_ACCOUNT_DATA}},
                {"LoggedIn", R"({"result": {"isExist": true}})", "", {GET_FACEBOOK_ACCOUNT_DATA}},
                {"LoggedIn",
                 R"({"result": {"isExist": false}})",
                 R"({"error": {"code": 7, "reaction": 4}})",
                 {GET_FACEBOOK_ACCOUNT_DATA, SYNCHRONIZE_ACCOUNT}}};
    for (const auto& row : rows) {
        calls.clear();
        desk.Script("sociallogin", row.login);
        // Both requests come to the same script, so it picks the row's answer by the code of the
        // call.
        script = [&row](const Call& call) { return call.code == SYNCHRONIZE_ACCOUNT ? row.link : row.data; };
        UIConnectToFacebookWindow::CreateUI();
        Press("facebookButton");
        // All four failures end in a message, and dismissing it also closes the window that asked.
        EXPECT_TRUE(Until([] { return IsOpen("SimpleMessageWindow"); })) << row.data;
        EXPECT_EQ(Codes(), row.calls);
        Press("button");
        EXPECT_TRUE(Until([] { return !IsOpen(UIConnectToFacebookWindow::WINDOW_NAME); })) << row.data;
        EXPECT_TRUE(SystemMain::IsGuestPlay());
        EXPECT_EQ(Work::userInfo()->facebookID(), "") << "the face stays the guest's";
        // The login would otherwise last into the next row, which starts from its own.
        FacebookManager::Logout();
    }
}

// The server would open the account behind the sign-in, not the one that was chosen.
TEST_F(Connect, WhoeverHasSignedInWithAppleGoesOnWithTheLinkedAccount) {
    // Set before the window opens, so the link is made by a player who already carries an Apple
    // user.
    SystemMain::set_signInWithAppleArgs({.userID = "apple"});
    desk.Script("sociallogin", "LoggedIn");
    // The same answer serves both requests: the account is reported as new, and the link that
    // follows succeeds.
    script = [](const Call&) { return R"({"result": {"isExist": false}})"; };
    UIConnectToFacebookWindow::CreateUI();
    Press("facebookButton");
    EXPECT_TRUE(Until([] { return IsOpen("SimpleMessageWindow"); }));
    EXPECT_THAT(Codes(), ElementsAre(GET_FACEBOOK_ACCOUNT_DATA, SYNCHRONIZE_ACCOUNT));
    // After the link the Apple user must be gone from the account information, so that the linked
    // account is the one opened.
    EXPECT_EQ(UserAccountWork::GetFacebookInfo().appleUserID(), "");
    FacebookManager::Logout();
}

}  // namespace
}  // namespace Kd521
