// Creating and opening accounts, and what may never happen to one.
#include "core/CipherManager.h"
#include "core/Culture.h"
#include "data/event/EventScheduleManager.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkSystem.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "net/AsyncNetworkManager.h"
#include "net/UIErrorWindow.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using enum UserAccountType::ID;
using testing::ElementsAre;

// Plays logins and account creations against scripted answers and checks which requests go out and
// which token the device keeps. A test sets the answer texts, starts a login, waits in Ends until
// it is over, and then looks at the recorded calls, the account and the local data. The token is
// the state that all this turns on: it goes into the login request and changes when an account is
// created or found again. Where a test opens the local data anew with Use, it reads what was
// stored and not what memory still holds.
constexpr const char* NEW_ACCOUNT =
    R"({"result": {"userID": "u", "searchID": "77", "terminalID": "t", "connectID": "c",
    "encryptKey": "0123456789012345678901234567890", "guestUserToken": "new token"}})";
constexpr const char* KNOWN =
    R"({"result": {"exist": true, "userID": "u", "connectID": "c2", "lastPlayed": "S",
    "encryptKey": "0123456789012345678901234567890", "user": {"core": {"vip": 5}}}})";
constexpr const char* NEW_DAY =
    R"({"isChangeDate": true, "chip": {"baseChip": 100, "bonusChip": 10}, "gem": {"baseGem": 2}})";

class Account : public DataTest {
protected:
    // The token differs from the one in NEW_ACCOUNT, so a test can tell a kept account from a
    // replaced one. The script reads login and create when a call arrives, so a test may change
    // them between two calls without setting a new script.
    Account() {
        LocalDataManager::GetLocalDataParam().set_guestUserToken("old token");
        script = [this](const Call& call) { return call.code == LOGIN ? login : create; };
    }
    static std::string Token() { return LocalDataManager::GetLocalDataParam().guestUserToken(); }
    // Tells that the login is over, not that it went well; the tests ask isLoginComplete or
    // isLoginFailed for that.
    bool Ends() {
        return Until([] { return !Work::account()->onLogin(); });
    }

    std::string login = KNOWN;
    std::string create = NEW_ACCOUNT;
};

TEST_F(Account, AGuestIsMadeOnceAndOpenedFromThenOn) {
    SetDeviceCulture("es_MX");
    SystemMain::set_accountType(NEW_GUEST_ACCOUNT);
    Work::account()->CreateGuestAccount();
    // Comes while the first creation is still running and must not send a second request, or the
    // player would get two accounts.
    Work::account()->NewAccount();
    EXPECT_TRUE(Ends());
    // Reset after the creation has ended, because the request takes its lang from the device
    // culture.
    SetDeviceCulture("");
    EXPECT_THAT(Codes(), ElementsAre(CREATE_ACCOUNT));
    EXPECT_EQ(calls[0].param.Get<std::int32_t>("lang"), 3);
    EXPECT_EQ(Token(), "new token");
    EXPECT_EQ(LocalDataManager::GetLocalDataParam().accountType(), EXISTING_GUEST_ACCOUNT);
    EXPECT_TRUE(Work::system()->isDailyFirstLogin());

    // The account has received a key by now, so the fixture must hold the same one before the next
    // call.
    playerKey = Work::account()->encriptKey();
    Work::account()->LoginGuestAccount();
    EXPECT_TRUE(Ends());
    EXPECT_EQ(calls[1].verify.Get<JsonConverter>("fbInfo").Get<std::string>("guestUserToken"), "new token");
    // KNOWN brings a new connectID but no searchID: "c" becomes "c2", while "77" stays from the
    // creation.
    EXPECT_EQ(Work::account()->connectID(), "c2");
    EXPECT_EQ(Work::account()->searchID(), "77");
}

// Whatever goes wrong with a login, the token on the device is the player's only way back.
TEST_F(Account, AFailedLoginKeepsTheAccount) {
    const LogCatcher log;
    // Two errors with different reactions, and a result that does not say whether the account
    // exists. The last must not be taken for "exist": false, which would lead to a new account and
    // a new token.
    for (const char* const answer : {R"({"error": {"code": 7, "reaction": 2}})",
                                     R"({"error": {"code": 7, "reaction": 4}})", R"({"result": {}})"}) {
        login = answer;
        Work::account()->LoginGuestAccount();
        Frames(10);
        // Not each of these answers has to open the window, but an open one is closed before the
        // end of the login is awaited.
        if (UIErrorWindow::IsOpen()) Tap("ui_000_045");
        EXPECT_TRUE(Ends()) << answer;
        EXPECT_TRUE(Work::account()->isLoginFailed());
        EXPECT_EQ(Token(), "old token");
    }
    login = KNOWN;
    Work::account()->Login();
    EXPECT_TRUE(Ends());
    EXPECT_TRUE(Work::account()->isLoginComplete());
    // Three failures and one success are four logins; no creation may stand between them.
    EXPECT_THAT(Codes(), ElementsAre(LOGIN, LOGIN, LOGIN, LOGIN));
}

TEST_F(Account, AnUnknownOneIsReplacedAndAFailedCreationCanBeRepeated) {
    const LogCatcher log;
    login = R"({"result": {"exist": false}})";
    // The server does not know the token and then refuses the creation as well. The old token may
    // go only once a new one has arrived, so it is still there after this.
    create = R"({"error": {"code": 7, "reaction": 4}})";
    Work::account()->LoginGuestAccount();
    EXPECT_TRUE(Ends());
    EXPECT_TRUE(Work::account()->isLoginFailed());
    EXPECT_EQ(Token(), "old token");
    // This is no error answer, but without a result there is no token to take over, so it counts
    // as a failure too.
    create = R"({"code": 1})";
    Work::account()->CreateGuestAccount();
    EXPECT_TRUE(Ends()) << "an answer without a result";
    EXPECT_TRUE(Work::account()->isLoginFailed());
    create = NEW_ACCOUNT;
    // Repeats the creation without another login before it, and the earlier failures must not
    // stand in its way.
    Work::account()->CreateGuestAccount();
    EXPECT_TRUE(Ends());
    EXPECT_TRUE(Work::account()->isLoginComplete());
    EXPECT_EQ(Token(), "new token");
}

// Another server, or one that has lost its players: whoever comes back finds the old account again.
TEST_F(Account, NoServerMakesThePlayerForgetAnother) {
    std::string known;
    // A server that knows a single token. It reads known at each call, so open can switch servers
    // by assigning it.
    script = [&](const Call& call) -> std::string {
        if (call.code != LOGIN) return create;
        const auto token = call.verify.Get<JsonConverter>("fbInfo").Get<std::string>("guestUserToken");
        return token == known ? KNOWN : R"({"result": {"exist": false}})";
    };
    const auto open = [&](const char* token) {
        known = token;
        playerKey.clear();
        calls.clear();
        // Stands for a restart: the account in memory is gone, and just the local data can tell
        // the next login which tokens there are.
        Work::Destroy();
        Work::Create();
        Work::account()->LoginGuestAccount();
        EXPECT_TRUE(Ends());
        EXPECT_TRUE(Work::account()->isLoginComplete());
        // Reads the storage again, so that the checks of Token after open see what was written.
        LocalDataManager::Use(storage, "0123456789abcdefghij");
        return Codes();
    };
    // The only token is unknown here, so a creation follows. The old token stays remembered behind
    // the new one, which the next step relies on.
    EXPECT_THAT(open("none"), ElementsAre(LOGIN, CREATE_ACCOUNT));
    EXPECT_EQ(Token(), "new token");
    // The login with "new token" fails, the one with "old token" succeeds, and that makes the old
    // one current again. Hence the next start needs one login, and a server that knows the new
    // token needs two.
    EXPECT_THAT(open("old token"), ElementsAre(LOGIN, LOGIN));
    EXPECT_EQ(Token(), "old token");
    EXPECT_THAT(open("old token"), ElementsAre(LOGIN));
    EXPECT_THAT(open("new token"), ElementsAre(LOGIN, LOGIN));
}

// Both windows ask how to play, and the other one was faster.
TEST_F(Account, OfAGameThatWasStartedTwiceIsOneAndTheSame) {
    constexpr const char* KEY = "0123456789abcdefghij";
    // Makes this side read the storage while it is still empty; what the other window writes next
    // is unknown to its memory.
    LocalDataManager::Use(storage, KEY);
    EXPECT_TRUE(LocalDataManager::IsFirstPlay());
    // Written past LocalDataManager but with the same key, so it can be read later. Account type 3
    // is EXISTING_GUEST_ACCOUNT.
    storage.Write(
        "localDataRelease",
        CipherManager::Encrypt(
            R"({"accountType": 3, "guestUserToken": "first", "guestAccounts": [{"token": "first"}]})", KEY,
            0));
    SystemMain::set_accountType(NEW_GUEST_ACCOUNT);
    // Must not put this side's empty state over the account that the other window has stored.
    LocalDataManager::SaveLocalData();  // as the choice does
    Work::account()->CreateGuestAccount();
    EXPECT_TRUE(Ends());
    // Asked for a new account, it logs in with the stored token instead. A CREATE_ACCOUNT here
    // would split the player in two.
    EXPECT_THAT(Codes(), ElementsAre(LOGIN));
    EXPECT_EQ(calls[0].verify.Get<JsonConverter>("fbInfo").Get<std::string>("guestUserToken"), "first");
    LocalDataManager::Use(storage, KEY);
    EXPECT_EQ(Token(), "first");
    EXPECT_EQ(LocalDataManager::GetLocalDataParam().accountType(), EXISTING_GUEST_ACCOUNT);
}

TEST_F(Account, ThatFindsNoRoomIsStoredLater) {
    // Refuses each write while isFull is set, and keeps what it already has.
    struct FullStorage : MemoryStorage {
        bool Write(std::string_view name, std::string_view text) override {
            return !isFull && MemoryStorage::Write(name, text);
        }
        bool isFull = true;
    } full;
    LocalDataManager::Use(full, "0123456789abcdefghij");
    Work::account()->CreateGuestAccount();
    EXPECT_TRUE(Ends());
    Frames(10);
    EXPECT_TRUE(UIErrorWindow::IsOpen());
    Tap("ui_000_045");
    // The data is still unsaved during these frames, but the player must not be shown the window
    // again.
    Frames(60 * 6);
    EXPECT_FALSE(UIErrorWindow::IsOpen()) << "told once";
    full.isFull = false;
    // Nothing asks for a save here; the waiting data has to be written by itself once there is
    // room.
    Frames(60 * 6);
    LocalDataManager::Use(full, "0123456789abcdefghij");
    EXPECT_EQ(Token(), "new token");
    // full ends with this test, so the manager must be turned back to the fixture's storage before
    // that.
    LocalDataManager::Use(storage, "0123456789abcdefghij");
}

TEST_F(Account, AppleUsersBecomeWhatTheServerKnowsThemAs) {
    SystemMain::set_signInWithAppleArgs({.userID = "apple"});
    // The rows build on each other through the token. An fbID decides for FB_ACCOUNT and "x" is
    // ignored; an empty token leaves the old one; "x" replaces it; and an unknown user gets a new
    // account with "new token".
    const struct {
        const char* answer;
        UserAccountType::ID type;
        const char* token;
    } rows[] = {{R"({"result": {"exist": true, "user": {"fbID": "f"}, "guestUserToken": "x"}})", FB_ACCOUNT,
                 "old token"},
                {R"({"result": {"exist": true, "guestUserToken": ""}})", EXISTING_GUEST_ACCOUNT, "old token"},
                {R"({"result": {"exist": true, "guestUserToken": "x"}})", EXISTING_GUEST_ACCOUNT, "x"},
                {R"({"result": {"exist": false}})", NEW_GUEST_ACCOUNT, "new token"}};
    for (const auto& row : rows) {
        SystemMain::set_accountType(APPLE_ACCOUNT);
        login = row.answer;
        Work::account()->LoginWithAppleUserID();
        EXPECT_TRUE(Ends());
        EXPECT_EQ(SystemMain::accountType(), row.type) << row.answer;
        EXPECT_EQ(Token(), row.token);
    }
    EXPECT_EQ(calls.back().code, CREATE_ACCOUNT);
    EXPECT_EQ(calls.back().param.Get<std::string>("appleUserID"), "apple");
    // These arguments are static state and would reach the tests that follow.
    SystemMain::set_signInWithAppleArgs({});
}

TEST_F(Account, TheBonusesOfANewDayWaitForTheirWindows) {
    // The doubled braces become single ones in the text, and the lone pair takes NEW_DAY. A
    // schedule that ends at 0 is still valid, one that ends at 5 is past.
    login = fmt::format(
        R"({{"result": {{"exist": true, "loginBonus": {}, "consecutiveLoginBonus": {{"isChangeDate": false}},
        "bonuses": ["A"], "schedules": {{"NOW": [[0, 0]], "PAST": [[0, 5]]}}}}}})",
        NEW_DAY);
    Work::chip()->SetChip(1000, 0);
    Work::account()->LoginGuestAccount();
    EXPECT_TRUE(Ends());
    // The bonus of 100 + 10 = 110 chips is already part of the 1000 but held back until its window
    // shows it, which leaves 1000 - 110 = 890.
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), 890);
    EXPECT_EQ(Work::chip()->GetActingBuffer("VipLoginBonus"), 110);
    EXPECT_EQ(Work::account()->loginBonus().totalGem(), 2);
    EXPECT_FALSE(Work::account()->consecutiveLoginBonus());
    EXPECT_TRUE(Work::system()->isDailyFirstLogin());
    EXPECT_THAT(Work::account()->bonuses(), ElementsAre("A"));
    EXPECT_TRUE(EventScheduleManager::IsValid("NOW"));
    EXPECT_FALSE(EventScheduleManager::IsValid("PAST"));
}

TEST_F(Account, ANewDayIsAskedForWhenItHasBegun) {
    clock().SetUtcTicks(clock().utcTicks() + TimeUtil::NSEC_MINUITE);  // no longer right after midnight
    const auto& account = Work::account();
    // No request without a login, and none at line's end of the same day either; an empty result
    // tells the caller that there is nothing to ask.
    EXPECT_FALSE(account->CreateUserLoginApi({}));
    account->LoginGuestAccount();
    EXPECT_TRUE(Ends());
    playerKey = account->encriptKey();
    EXPECT_FALSE(account->CreateUserLoginApi({}));
    clock().SetUtcTicks(clock().utcTicks() + Clock::TICKS_PER_SECOND * 86'400);

    script = [](const Call&) {
        // Both bonuses get the same text through {0}, so each has its own 2 gems to hold back.
        return fmt::format(
            R"({{"result": {{"user": {{"id": "78"}}, "loginBonus": {0}, "consecutiveLoginBonus": {0}}}}})",
            NEW_DAY);
    };
    bool isTold = false;
    const auto request = account->CreateUserLoginApi([&] { isTold = true; });
    ASSERT_TRUE(request);
    AsyncNetworkManager::SendRequestAsync(request);
    EXPECT_TRUE(Until([&] { return isTold; }));
    EXPECT_EQ(Codes().back(), USER_LOGIN);
    EXPECT_EQ(Work::userInfo()->searchID(), "78");
    EXPECT_EQ(Work::gem()->GetActingBuffer("ConsecutiveLoginBonusWindow"), 2);
    // The bonus has arrived, so the new day counts as dealt with and is not asked for twice.
    EXPECT_FALSE(account->CreateUserLoginApi({}));

    SystemMain::SetFacebookPlay();
    // Makes the question due again, so that the missing token is the reason for the refusal and
    // not the date.
    account->DebugReSetNextValid100Tics();
    EXPECT_FALSE(account->CreateUserLoginApi({}));  // without a token of the social network
}

// For a server whose clock is slow it is yesterday still.
TEST_F(Account, WhoAsksForANewDayTooEarlyAsksOnceMore) {
    // The division drops the part of the day that has passed: two and a half days give 2, and 2 +
    // 1 is the start of the third midnight ahead.
    const std::int64_t midnight = (clock().utcTicks() / TimeUtil::NSEC_DAY + 1) * TimeUtil::NSEC_DAY;
    clock().SetUtcTicks(midnight + 20 * TimeUtil::NSEC_SECOND);
    const auto& account = Work::account();
    account->LoginGuestAccount();
    EXPECT_TRUE(Ends());
    playerKey = account->encriptKey();
    account->UpdateNextValid100NanoTics();  // as the start does for whoever was there on that day before
    // False means that no request was due or that its answer was not reported in time. Until has
    // to run before the return, because the callback writes to a local variable.
    const auto ask = [&] {
        bool isTold = false;
        const auto request = account->CreateUserLoginApi([&] { isTold = true; });
        if (request) AsyncNetworkManager::SendRequestAsync(request);
        return request && Until([&] { return isTold; });
    };
    // An answer without a loginBonus leaves the day open, so a second request is allowed. The
    // bonus then closes it, and the third attempt finds nothing to ask.
    script = [](const Call&) { return R"({"result": {"exist": true}})"; };
    EXPECT_TRUE(ask());
    script = [](const Call&) { return fmt::format(R"({{"result": {{"loginBonus": {}}}}})", NEW_DAY); };
    EXPECT_TRUE(ask());
    EXPECT_FALSE(ask());
}

}  // namespace
}  // namespace Kd521
