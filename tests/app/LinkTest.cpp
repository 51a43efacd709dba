// Links into the game, and out of it.
#include <gmock/gmock.h>

#include "app/link/ExternalLink.h"
#include "app/link/UrlSchemeReceiver.h"
#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "engine/art/Display.h"
#include "engine/device/WebBrowser.h"
#include "game/GameMain.h"
#include "net/GameNetConfig.h"
#include "tests/data/TestGame.h"
#include "tests/server/TestClient.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Link = UrlSchemeReceiver;

class Links : public testing::Test {
protected:
    // The server is already built here, so its address is known. A TestGame made from the device
    // later finds it in the settings.
    Links() { device.settings.UseServer(server.address()); }

    // The player comes back to the game, by links or without any.
    static void Return(TestGame& run, const std::vector<std::string>& links = {""}) {
        using Kind = PlatformEvent::Kind;
        Display& display = run.game.screen().display();
        // Each link lies between two Pause events, as if the player had left and come back; an
        // empty string means a return without a link. Everything is pushed before the single frame
        // below, so several links reach the game together.
        for (const std::string& link : links) {
            display.Push({.kind = Kind::Pause, .on = true});
            if (!link.empty()) display.Push({.kind = Kind::Link, .text = link});
            display.Push({.kind = Kind::Pause});
        }
        run.Frame();
    }

    // Declared before the server, whose options are made from it.
    TestDevice device;
    server::GameServer server{ServerOptions(device)};
};

// An ID is what follows the first equals sign, so feedID=x=1 gives x=1. The getter for the other
// kind of ID falls back to everything after the colon, and ID() gives whichever is there. The last
// row follows rows that filled every part, so its empty results also show that nothing old is
// left.
TEST_F(Links, AreReadPieceByPiece) {
    TestGame run(device);
    const struct {
        const char* url;
        const char* part;
        const char* itemId;
        const char* feedId;
        const char* id;
    } rows[] = {{"game://gift?itemID=abc", "gift?itemID=abc", "abc", "//gift?itemID=abc", "abc"},
                {"game://post?feedID=x=1", "post?feedID=x=1", "//post?feedID=x=1", "x=1", "x=1"},
                {"game://gift?itemID=", "gift?itemID=", "", "//gift?itemID=", ""},
                {"game:", "", "", "", ""}};
    for (const auto& row : rows) {
        Return(run, {row.url});
        Link::UpdateUrl();
        EXPECT_EQ(Link::OpenFromUrlScheme(), *row.part != '\0') << row.url;
        EXPECT_EQ(Link::OpenUrl(), row.url);
        EXPECT_EQ(Link::SpecificPart(), row.part);
        EXPECT_EQ(Link::ItemId(), row.itemId);
        EXPECT_EQ(Link::FeedId(), row.feedId);
        EXPECT_EQ(Link::ID(), row.id);
    }
}

// The link is there before Start, so its request ends the login. Coming back without a link, or
// with the same one, then sends nothing.
TEST_F(Links, TheOneThatOpensTheGameIsPartOfTheLogin) {
    TestGame run(device);
    Return(run, {"game://gift?itemID=WELCOME"});
    run.Start();
    EXPECT_EQ(run.requests.back(), "GET_GIFT_LINK_ITEM");
    run.requests.clear();
    Return(run);
    Return(run, {"game://gift?itemID=WELCOME"});
    EXPECT_THAT(run.requests, IsEmpty());
}

TEST_F(Links, ThoseThatArriveLaterAreRedeemedOnce) {
    TestGame run(device);
    run.Start();
    run.requests.clear();
    // Neither an empty item ID nor a link without a query is worth a request.
    Return(run, {"game://gift?itemID=", "game://gift"});
    EXPECT_THAT(run.requests, IsEmpty());

    // The second link comes before the answer to the first one, and is refused.
    Return(run, {"game://gift?itemID=WELCOME", "game://gift?itemID=OLD"});
    EXPECT_TRUE(run.Until([] { return Work::chip()->Total() == 6'000'000; }));
    // Both links are asked about, but a single GET_SPECIAL_GIFT follows, since the refused one
    // brings no gift to collect.
    EXPECT_THAT(run.requests, ElementsAre("GET_GIFT_LINK_ITEM", "GET_GIFT_LINK_ITEM", "GET_SPECIAL_GIFT"));
    run.requests.clear();
    Return(run, {"game://gift?itemID=WELCOME", "game://gift?itemID=OLD"});
    // WELCOME has been redeemed and is not asked about again, as in the test before, so one
    // request is left for two links.
    EXPECT_THAT(run.requests, ElementsAre("GET_GIFT_LINK_ITEM"));
}

TEST_F(Links, ThePostOfAnotherPlayerBringsChips) {
    TestClient ann{device.settings, server.address()};
    ann.Login();
    // The post is named after the ID of its sender plus a number. It has to be shared before the
    // link is opened, because the server pays for a post it has been told of.
    const std::string post = ann.Ask(GET_MY_DATA).Get<std::string>("id") + "_1";
    ann.Ask(FB_SHARE, R"({"feedID": "FEED_ID_BIGWIN", "contirubuteID": ")" + post + R"("})");
    TestGame run(device);
    run.Start();
    Return(run, {"game://gift?feedID=" + post});
    EXPECT_TRUE(run.Until([] { return Work::chip()->Total() == 2'000'000; }));
}

TEST_F(Links, LeadToPagesWithoutLeavingTheirPlace) {
    TestGame run(device);
    Work::Create();
    UserDataParam user;
    // Characters with a meaning in an address must arrive encoded: & as %26, = as %3D, the space
    // as %20 and # as %23. Otherwise the ID would add a parameter of its own and cut off the rest.
    user.set_searchID("7&admin=1 #");
    GlobalValueManager::SetUserData(user);
    AppLink::OpenSupportPage();
    AppLink::OpenIOSAppStorePage();
    // Not a web address, so it must not reach the browser: four calls leave three opened pages.
    ExternalLink::OpenURL("file:///etc/passwd");
    AppLink::OpenFanPage();
    const auto& browser = dynamic_cast<RecordedBrowser&>(*run.game.devices().browser);
    EXPECT_THAT(browser.opened(), ElementsAre(testing::EndsWith("/support/?userId=7%26admin%3D1%20%23"),
                                              testing::EndsWith("/app/id100000001?mt=8"),
                                              GameNetConfig::server() + "/game/fans"));
}

}  // namespace
}  // namespace Kd521
