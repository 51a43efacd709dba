// The social network's part of a start, and the way to the master data.
#include "data/player/WorkUserInfo.h"
#include "data/social/FacebookLoginManager.h"
#include "net/LaunchLogs.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using testing::ElementsAre;

// Each test starts without a known domain and with a server that gives a good one, so a login
// succeeds unless a step is scripted to fail. Scripts on the desk stand for the network's answers,
// while script answers the game's own requests.
class SocialLogin : public DataTest {
protected:
    SocialLogin() {
        FacebookManager::Use(network);  // the domain is not known yet
        SystemMain::SetFacebookPlay();
        // Reads the member at each call, so a test can change domain later and the next request
        // gets the new answer.
        script = [this](const Call&) { return domain; };
    }
    // Goes through the whole chain; whether it has succeeded.
    bool LogIn() {
        // Empty means that neither callback has come yet, which the wait must be able to tell from
        // a failure.
        std::optional<bool> hasSucceeded;
        FacebookLoginManager::Login([&] { hasSucceeded = true; }, [&] { hasSucceeded = false; });
        EXPECT_TRUE(Until([&] { return hasSucceeded.has_value(); }));
        return hasSucceeded.value_or(false);
    }

    std::string domain = R"({"result": {"domain": "https://pictures/facebookData/", "clientToken": "ct"}})";
};

TEST_F(SocialLogin, GoesStepByStepAndOnlyOnce) {
    EXPECT_TRUE(LogIn());
    EXPECT_TRUE(FacebookGameManager::isSetupComplete());
    // The root is the domain without its last folder, facebookData/.
    EXPECT_EQ(FacebookGameManager::domainRoot(), "https://pictures/");
    EXPECT_EQ(FacebookGameManager::shareIconDomain(), "https://pictures/facebookData/");
    EXPECT_EQ(Work::userInfo()->facebookID(), FacebookManager::facebookID());
    EXPECT_EQ(FacebookManager::businessToken(), "business-" + FacebookManager::userID());
    EXPECT_FALSE(LaunchLogs::loginLogParam().gameMain().shareIconDomain().ContainsKey("message"));

    // Logging out clears the access token but not the finished setup. The next Login therefore
    // reports success before it returns, with no wait here, and the domain is requested just once
    // for both logins.
    FacebookManager::Logout();
    EXPECT_EQ(FacebookManager::accessToken(), "");
    bool hasSucceeded = false;
    FacebookLoginManager::Login([&] { hasSucceeded = true; }, {});
    EXPECT_TRUE(hasSucceeded);
    EXPECT_THAT(Codes(), ElementsAre(GET_SHARE_ICON_DOMAIN));
}

TEST_F(SocialLogin, StopsWhereANeededStepFails) {
    // The failures follow the order of the chain, and each one is used up by one attempt, so every
    // LogIn gets one step further than the one before it.
    desk.Script("socialstart", "Failed");
    EXPECT_FALSE(LogIn());
    desk.Script("sociallogin", "Refused");
    EXPECT_FALSE(LogIn());
    desk.Script("graph", "Failed");  // the token for business
    EXPECT_FALSE(LogIn());
    // Three answers in the order in which the chain asks: the business token is found, the
    // currency comes, and the app info fails.
    for (const char* const answer : {"Found", "Answer {\"currency\": {}}", "Failed"})
        desk.Script("graph", answer);
    EXPECT_FALSE(LogIn());  // without the app info
    // The domain is asked of the game server only after all of these steps, so four failed
    // attempts have sent it nothing.
    EXPECT_TRUE(calls.empty());
    EXPECT_FALSE(FacebookGameManager::isAppInfoComplete());
    EXPECT_TRUE(LogIn());
    EXPECT_TRUE(FacebookGameManager::isSetupComplete());
}

TEST_F(SocialLogin, AGuestNeedsOnlyTheDomainAndCanAskAgain) {
    SystemMain::set_accountType(UserAccountType::ID::NEW_GUEST_ACCOUNT);
    const LogCatcher log;
    // The first callback comes whether or not the domain was obtained, so success has to be read
    // from isShareIconDomainComplete().
    const auto init = [&] {
        bool isDone = false;
        FacebookGameManager::Init([&] { isDone = true; }, {});
        EXPECT_TRUE(Until([&] { return isDone; }));
        return FacebookGameManager::isShareIconDomainComplete();
    };
    // Puts the error in place and keeps the good answer for the second attempt, which must ask
    // again and not stay with the failure.
    const std::string good = std::exchange(domain, R"({"error": {"code": 7, "reaction": 4}})");
    EXPECT_FALSE(init());
    domain = good;
    EXPECT_TRUE(init());
    EXPECT_FALSE(FacebookManager::isLoggedIn());
    // The domain alone does not complete the setup; there was no login.
    EXPECT_FALSE(FacebookGameManager::isSetupComplete());
}

TEST_F(SocialLogin, EarlyQuestionsWaitForTheLogin) {
    std::vector<std::string> told;
    // With true the question is kept until the login is done; with false it is dropped and its
    // callback never comes. GetMyData does not wait even with true and reports a null user at
    // once.
    FacebookManager::GetTokenForBusiness([&](std::string token) { told.push_back(token); }, true);
    FacebookManager::GetTokenForBusiness([&](std::string) { told.push_back("never"); }, false);
    FacebookManager::GetMyData([&](FacebookAPIUserParam user) { told.push_back(user ? "user" : "nobody"); },
                               true);
    EXPECT_THAT(told, ElementsAre("nobody"));
    FacebookManager::InitIfNeeded([&](bool isLoggedIn) { told.push_back(isLoggedIn ? "in" : "out"); });
    EXPECT_TRUE(Until([&] { return told.size() == 3; }));
    // The waiting token question is answered after the callback of InitIfNeeded, so code there
    // cannot count on the token yet.
    EXPECT_THAT(told, ElementsAre("nobody", "in", "business-" + FacebookManager::userID()));

    FacebookCurrency first(nullptr);
    FacebookManager::GetCurrency([&](FacebookCurrency currency) { first = currency; }, false);
    EXPECT_TRUE(Until([&] { return static_cast<bool>(first); }));
    // GetCurrency does not use up this failure: it gives the currency kept from the first call.
    // The failure then meets the first GetUserFields, which is why the events below begin with
    // FB_API_FAILED.
    desk.Script("graph", "Failed");
    FacebookManager::GetCurrency([&](FacebookCurrency currency) { EXPECT_TRUE(currency.IsSame(first)); },
                                 false);

    std::vector<std::string> events;
    const auto onEvent = [&](const EventBase& event) {
        events.push_back(event.name + event.GetParam<JsonValue>("name").ToText());
    };
    FacebookManager::GetUserFields(onEvent, {"name"});
    EXPECT_TRUE(Until([&] { return events.size() == 1; }));
    FacebookManager::GetUserFields(onEvent, {"name"});
    EXPECT_TRUE(Until([&] { return events.size() == 2; }));
    EXPECT_THAT(events, ElementsAre("FB_API_FAILED", "FB_API_SUCCESSLocal Player"));
}

TEST_F(SocialLogin, LetsPlayersPayAndReportsWhatFails) {
    ASSERT_TRUE(LogIn());
    // Drops the domain request made by the login, so that only what the payments send is left to
    // compare.
    calls.clear();
    std::vector<std::string> ends;
    // All three are begun without waiting for one another; the answers are handed out in the order
    // of the scripts.
    for (const char* const answer : {"Sent", "Cancelled", "Failed"}) {
        desk.Script("social", answer);
        FacebookManager::Payment("request", "https://product", [&](const FacebookPaymentResult& result) {
            ends.emplace_back(result.isCancelled() ? "cancelled" : result.isError() ? "failed" : "paid");
        });
    }
    EXPECT_TRUE(Until([&] { return ends.size() == 3 && !calls.empty(); }));
    Frames(5);
    EXPECT_THAT(ends, ElementsAre("paid", "cancelled", "failed"));
    // One report for three payments: neither the paid nor the cancelled one counts as a failure.
    // The frames before give a surplus report time to show.
    EXPECT_THAT(Codes(), ElementsAre(SEND_CLIENT_LOG));
}

}  // namespace
}  // namespace Kd521
