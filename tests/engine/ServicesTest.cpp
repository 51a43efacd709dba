#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <thread>

#include "engine/device/Devices.h"
#include "engine/device/Keyboard.h"
#include "engine/device/PlatformStore.h"
#include "engine/device/PushMessages.h"
#include "engine/device/Reachability.h"
#include "engine/device/RewardedAds.h"
#include "engine/device/ServiceDesk.h"
#include "engine/device/SignIn.h"
#include "engine/device/SocialNetwork.h"
#include "engine/device/WebBrowser.h"
#include "tests/engine/TemporaryFolder.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// The phone's services, and what they said, in order.
class ServicesTest : public testing::Test {
protected:
    ServicesTest() { Restart(); }

    void Restart() {
        // home_ stays the same, so the new devices find what the old ones have stored. Words from
        // before the restart are dropped.
        devices_ = MakeHeadlessDevices({.assets = SOURCE_ROOT "/assets", .data = home_.path()});
        said_.clear();
    }

    void StartStore() {
        // Turns each callback into a short text such as "gems PaymentDeclined". The receipt is
        // kept aside, because it differs from purchase to purchase.
        devices_.store->Initialize(
            {"gems", "chips"}, {.onInitialized = [this] { said_.push_back("ready"); },
                                .onInitializeFailed = [this](auto why) { said_.emplace_back(EnumName(why)); },
                                .onPurchased =
                                    [this](const auto& product) {
                                        said_.push_back("bought " + product.id);
                                        receipt_ = product.receipt;
                                    },
                                .onPurchaseFailed =
                                    [this](const std::string& id, auto why) {
                                        said_.push_back(id + " " + std::string(EnumName(why)));
                                    }});
    }

    // What was said on the next frame, and that nothing was said before.
    std::vector<std::string> Frame() {
        // An answer inside the call would reach the game while it is still in the middle of
        // asking, so said_ must be empty until Poll.
        EXPECT_THAT(said_, ElementsAre()) << "answered inside the call";
        devices_.Poll();
        return std::exchange(said_, {});
    }
    void Script(const std::string& service, const std::string& answer) {
        // The desk refuses words that a service doesn't know. Without this check a misspelled
        // answer would let the test run on with the usual one.
        EXPECT_TRUE(devices_.desk->Script(service, answer)) << service << " " << answer;
    }

    // Declared before devices_ and therefore destroyed after it, so the folder outlasts the
    // devices that use it.
    TemporaryFolder home_;
    Devices devices_;
    std::vector<std::string> said_;
    std::string receipt_;
};

TEST_F(ServicesTest, APurchaseStaysPendingUntilItIsConfirmed) {
    // A purchase before Initialize leaves nothing behind: the one made after the start succeeds
    // instead of being told that another is pending.
    devices_.store->Purchase("gems");
    EXPECT_THAT(Frame(), ElementsAre());  // nobody listens yet
    StartStore();
    EXPECT_FALSE(devices_.store->HasProduct("gems"));
    EXPECT_THAT(Frame(), ElementsAre("ready"));
    EXPECT_TRUE(devices_.store->HasProduct("gems"));

    devices_.store->Purchase("gems");
    devices_.store->Purchase("hats");
    EXPECT_THAT(Frame(), ElementsAre("bought gems", "hats ProductUnavailable"));
    // Kept to tell a repeated delivery of this purchase from a new purchase.
    const std::string receipt = receipt_;
    EXPECT_THAT(receipt, HasSubstr(R"("product":"gems")"));
    // The first purchase isn't confirmed yet, which blocks a second one of the same product.
    devices_.store->Purchase("gems");
    EXPECT_THAT(Frame(), ElementsAre("gems ExistingPurchasePending"));

    // The unconfirmed purchase comes again after a restart, one frame after "ready" and with the
    // same receipt. So a game that ended between payment and reward can still hand out the goods.
    Restart();
    StartStore();
    EXPECT_THAT(Frame(), ElementsAre("ready"));
    EXPECT_THAT(Frame(), ElementsAre("bought gems"));
    EXPECT_EQ(receipt_, receipt);
    // Confirm closes the purchase: Restore has nothing to deliver, and gems can be bought again
    // under a new receipt.
    devices_.store->Confirm("gems");
    devices_.store->Restore();
    EXPECT_THAT(Frame(), ElementsAre());
    devices_.store->Purchase("gems");
    EXPECT_THAT(Frame(), ElementsAre("bought gems"));
    EXPECT_NE(receipt_, receipt);
}

TEST_F(ServicesTest, AScriptDecidesTheNextAnswer) {
    // A scripted answer is used up by one question. The first start fails with it, and the second
    // gets the usual "ready"; the store's purchases behave likewise.
    Script("storestart", "AppNotKnown");
    StartStore();
    EXPECT_THAT(Frame(), ElementsAre("AppNotKnown"));
    StartStore();
    EXPECT_THAT(Frame(), ElementsAre("ready"));
    Script("store", "PaymentDeclined");
    devices_.store->Purchase("gems");
    EXPECT_THAT(Frame(), ElementsAre("gems PaymentDeclined"));
    devices_.store->Purchase("gems");
    EXPECT_THAT(Frame(), ElementsAre("bought gems"));
    EXPECT_FALSE(devices_.desk->Script("store", "Stolen"));
    EXPECT_FALSE(devices_.desk->Script("bakery", "Bought"));
}

TEST_F(ServicesTest, APlayerIsAskedOnceAndCanTakeTheTime) {
    StartStore();
    Frame();
    std::int64_t asked = 0;
    // With askPlayer set, the desk passes the question on instead of answering it. The number is
    // what a later Answer refers to.
    devices_.desk->askPlayer = [&](std::int64_t number, const ServiceQuestion& question) {
        asked = number;
        EXPECT_EQ(question.words.front(), "Bought");
    };
    devices_.store->Purchase("gems");
    EXPECT_THAT(Frame(), ElementsAre());
    // The first answer to a number counts and the second is ignored. Even the first is told only
    // on the next frame.
    devices_.desk->Answer(asked, "UserCancelled");
    devices_.desk->Answer(asked, "Bought");
    EXPECT_THAT(Frame(), ElementsAre("gems UserCancelled"));
    EXPECT_THAT(Frame(), ElementsAre());
}

TEST_F(ServicesTest, EachAdvertisementEndsOnce) {
    RewardedAds& ads = *devices_.ads;
    ads.SetListener(
        {.onReady = [this](const std::string& placement) { said_.push_back("ready " + placement); },
         .onStarted = [this](const std::string& placement) { said_.push_back("started " + placement); },
         .onError = [this](const std::string&) { said_.push_back("error"); },
         .onEnded = [this](const std::string&, auto result) { said_.emplace_back(EnumName(result)); }});
    EXPECT_FALSE(ads.IsReady("lobby"));
    ads.Show("lobby");
    EXPECT_THAT(Frame(), ElementsAre("error"));
    ads.Initialize("game", false);
    // Loading takes a frame of its own, so "ready" comes with the second poll.
    EXPECT_THAT(Frame(), ElementsAre());
    EXPECT_THAT(Frame(), ElementsAre("ready lobby"));
    Script("ads", "Skipped");
    ads.Show("lobby");
    // Show uses up the advertisement at once, before the listener hears that it started. The next
    // one is ready a frame after the end.
    EXPECT_FALSE(ads.IsReady("lobby"));
    EXPECT_THAT(Frame(), ElementsAre("started lobby", "Skipped"));
    EXPECT_THAT(Frame(), ElementsAre("ready lobby"));
    // For advertisements this word is a lasting state, not a single answer: both placements read
    // it until "Ready" is scripted. reels is announced for the first time then, after StateOf has
    // asked about it.
    Script("ads", "NoFill");
    EXPECT_EQ(ads.StateOf("lobby"), RewardedAds::State::NoFill);
    EXPECT_EQ(ads.StateOf("reels"), RewardedAds::State::NoFill);
    Script("ads", "Ready");
    EXPECT_THAT(Frame(), ElementsAre("ready lobby", "ready reels"));
}

TEST_F(ServicesTest, TheSocialNetworkRemembersItsPlayer) {
    // An empty id means that nobody is logged in, which is how a refused login is told.
    const auto user = [this](const std::string& id) { said_.push_back(id.empty() ? "nobody" : "somebody"); };
    const auto answer = [this](const std::string& text) { said_.push_back(text); };
    const auto dialog = [this](const SocialNetwork::DialogAnswer& got) {
        said_.push_back(got.isCancelled ? "cancelled" : got.error.empty() ? got.text : "failed");
    };
    devices_.social->Initialize({});
    Script("sociallogin", "Refused");
    devices_.social->LogInWithReadPermissions({"user_friends"}, user);
    EXPECT_THAT(Frame(), ElementsAre("nobody"));
    EXPECT_FALSE(devices_.social->isLoggedIn());
    devices_.social->LogInWithReadPermissions({}, user);
    EXPECT_THAT(Frame(), ElementsAre("somebody"));
    const std::string id = devices_.social->accessToken()->userID;
    EXPECT_GT(devices_.social->accessToken()->expiration, devices_.clock->utcTicks());

    Restart();
    EXPECT_FALSE(devices_.social->isLoggedIn());
    // The stored login counts only after Initialize and a poll. The same userID shows that it is
    // the same player and not a new login.
    devices_.social->Initialize({});
    devices_.Poll();
    ASSERT_TRUE(devices_.social->isLoggedIn());
    EXPECT_EQ(devices_.social->accessToken()->userID, id);

    // Friends can be kept from the game, until the player is asked again.
    const auto invitable = [&] {
        devices_.social->Ask("GET", "/me/invitable_friends?fields=id", {}, answer);
        return Frame();
    };
    EXPECT_THAT(invitable(), ElementsAre(Not(HasSubstr(R"("data":[])"))));
    // The permission is asked for but withheld, so the token lists only public_profile and the
    // list of friends is empty. The next login has no script and grants it, which the friend
    // queries below rely on.
    Script("sociallogin", "FriendsHidden");
    devices_.social->LogInWithReadPermissions({"user_friends"}, {});
    Frame();
    EXPECT_THAT(devices_.social->accessToken()->permissions, ElementsAre("public_profile"));
    EXPECT_THAT(invitable(), ElementsAre(HasSubstr(R"("data":[])")));
    devices_.social->LogInWithPublishPermissions({"user_friends"}, {});
    Frame();

    // Each row expects a piece of the answer. In the row with excluded_ids the list has to begin
    // with 10008, which proves that 10006 and 10007 were left out. An unknown path gets an error
    // object, not silence.
    const struct {
        const char* query;
        const char* expected;
    } rows[] = {
        {"/me?fields=token_for_business", R"({"token_for_business":"business-)"},
        {"/me?fields=id,name", R"(,"name":"Local Player"})"},
        {"/me/friends?limit=1000&fields=id,first_name", R"({"data":[{"id":"10001","first_name":"Mia"},)"},
        {"/me/invitable_friends?fields=id,picture.width(9).height(9)&excluded_ids=['10006','10007']",
         R"({"data":[{"id":"10008","picture":{"data":)"},
        {"/local-app", R"("link":"https://)"},
        {"/nothing", R"({"error":)"},
    };
    for (const auto& row : rows) {
        devices_.social->Ask("GET", row.query, {}, answer);
        EXPECT_THAT(Frame(), ElementsAre(HasSubstr(row.expected))) << row.query;
    }
    Script("graph", R"(Answer {"id": "7"})");
    devices_.social->Ask("GET", "/me?fields=id", {}, answer);
    // Scripted answers queue up: ShareFeed takes the first, Pay the second, and SendAppRequest
    // finds none left and succeeds. The four answers arrive on one frame, in the order of the
    // questions.
    Script("social", "Cancelled");
    Script("social", "Failed");
    devices_.social->ShareFeed({}, dialog);
    devices_.social->Pay("gems", "7", dialog);
    devices_.social->SendAppRequest({.message = "Join me", .to = {"10006"}}, dialog);
    EXPECT_THAT(Frame(),
                ElementsAre(R"({"id": "7"})", "cancelled", "failed", HasSubstr(R"("to":["10006"])")));

    // The picture gets the width named in its address, here 40. An address that can't be used
    // still gets an answer, with a null picture.
    devices_.social->GetPicture("https://example.com/10001/picture?width=40",
                                [this](const auto& face) { said_.push_back(std::to_string(face->width())); });
    devices_.social->GetPicture("nonsense",
                                [this](const auto& face) { said_.push_back(face ? "face" : "none"); });
    EXPECT_THAT(Frame(), ElementsAre("40", "none"));
}

TEST_F(ServicesTest, TheKeyboardGivesItsTextAndHowItClosed) {
    // The limit counts characters, not bytes: "Zoë an" has 6 characters but 7 bytes in UTF-8.
    // Cancelling gives back the text from before, while losing the focus keeps what was typed.
    const struct {
        const char* script;
        Keyboard::Status status;
        const char* text;
    } rows[] = {
        {"Done Zoë and more", Keyboard::Status::Done, "Zoë an"},
        {"Done ", Keyboard::Status::Done, ""},
        {"Cancelled", Keyboard::Status::Cancelled, "before"},
        {"LostFocus half", Keyboard::Status::LostFocus, "half"},
    };
    for (const auto& row : rows) {
        Script("keyboard", row.script);
        // The entry is updated in place: it reads Visible until the poll and holds the final
        // status and text afterwards.
        const auto entry = devices_.keyboard->Open({.text = "before", .limit = 6});
        EXPECT_EQ(entry->status, Keyboard::Status::Visible);
        devices_.Poll();
        EXPECT_EQ(entry->status, row.status) << row.script;
        EXPECT_EQ(entry->text, row.text) << row.script;
    }
}

TEST_F(ServicesTest, SignInPushAndNetwork) {
    std::string id;
    const auto note = [&](const SignIn::Answer& answer) { id = answer.userID; };
    devices_.signIn->LogIn(note);
    devices_.Poll();
    const std::string first = id;
    EXPECT_NE(first, "");
    devices_.signIn->GetCredential(first,
                                   [this](auto credential) { said_.emplace_back(EnumName(credential)); });
    EXPECT_THAT(Frame(), ElementsAre("Authorized"));
    // id still holds the first login here, so finding it empty shows that the cancelled answer did
    // arrive.
    Script("signin", "Cancelled");
    devices_.signIn->LogIn(note);
    devices_.Poll();
    EXPECT_EQ(id, "");

    devices_.push->Start(
        {.onToken = [this](const std::string& token) { said_.push_back(token.empty() ? "" : "token"); },
         .onMessage = [this](const std::string& text) { said_.push_back(text); }});
    // For push the scripted words are the message itself. The token comes first, although both are
    // told on the same frame.
    Script("push", "Your chips are ready");
    EXPECT_THAT(Frame(), ElementsAre("token", "Your chips are ready"));

    EXPECT_TRUE(devices_.reachability->isReachable());
    // The network changes at once, without a poll, and a refused word leaves it as it was.
    Script("network", "Off");
    EXPECT_FALSE(devices_.desk->Script("network", "On and off"));
    EXPECT_FALSE(devices_.reachability->isReachable());
}

TEST(WebBrowser, OpensPagesAndNothingElse) {
    RecordedBrowser browser;
    EXPECT_TRUE(browser.Open("https://example.com/faq?a=1&b=2"));
    EXPECT_TRUE(browser.Open("HTTP://example.com"));
    // Only http and https pass, in capitals or not. Refused are other schemes, a word that a
    // program would take for an option, an address without a scheme, and blanks or line breaks
    // inside one.
    for (const char* url : {"file:///etc/passwd", "javascript:alert(1)", "--version", "", "example.com",
                            "https://a b", "http://a\n"}) {
        EXPECT_FALSE(browser.Open(url)) << url;
    }
    EXPECT_THAT(browser.opened(), ElementsAre("https://example.com/faq?a=1&b=2", "HTTP://example.com"));
}

TEST(WebBrowser, GivesTheAddressAsItIsToAProgramOfItsOwn) {
    const TemporaryFolder home;
    const std::string program = home.path() / "browser";
    // The script writes to a second name and renames it at the end, so the loop that waits for
    // this file never reads half a text.
    const std::string shown = home.path() / "shown";
    // The sixth word tells the session, which is its own: it outlives the game.
    std::ofstream(program) << "#!/bin/sh\nread -r _ _ _ _ _ session _ < /proc/$$/stat\n"
                           << "printf '%s|%s|%s' \"$#\" \"$1\" $((session == $$)) > " << shown
                           << ".new && mv " << shown << ".new " << shown << "\n";
    // A file written by ofstream isn't executable, and the browser couldn't start it.
    std::filesystem::permissions(program, std::filesystem::perms::owner_all);
    SystemBrowser browser(program);
    // The address is full of shell syntax. It has to arrive as one argument, letter for letter; a
    // shell in between would run both id commands.
    ASSERT_TRUE(browser.Open("https://example.com/$(id);`id`&a='b'"));
    // Open returns without waiting for the program, so this looks for its file up to 500 times, 10
    // ms apart, about 5 seconds.
    for (int i = 0; i < 500 && !std::filesystem::exists(shown); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    std::string text;
    std::getline(std::ifstream(shown), text);
    // One argument, the unchanged address, and 1 because the session number equals the program's
    // own process number.
    EXPECT_EQ(text, "1|https://example.com/$(id);`id`&a='b'|1");
    EXPECT_FALSE(SystemBrowser(home.path() / "missing").Open("https://example.com"));
}

}  // namespace
}  // namespace engine
