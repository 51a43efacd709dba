// The start of the game, from an empty device to the player's data, against the local game server.
#include <gmock/gmock.h>

#include "TestGame.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/player/LocalDataManager.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkPlayer.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkChip.h"

using namespace PjSystem;

namespace {

class Start : public testing::Test {
protected:
    // The members are already built when this body runs, so the server has its address by now. The
    // device is declared before the server because the server's options are made from it.
    Start() { device.settings.UseServer(server.address()); }

    TestDevice device;
    server::GameServer server{ServerOptions(device)};
};

// The blocks end one game before the next begins, while device and server live on. What a later
// game knows must therefore come from one of those two.
TEST_F(Start, MakesAGuestAndFindsEverythingAgainNextTime) {
    std::string searchID;
    {
        TestGame game(device);
        EXPECT_TRUE(LocalDataManager::IsFirstPlay());
        game.Start();
        searchID = Work::userInfo()->searchID();
        EXPECT_FALSE(searchID.empty());
        EXPECT_EQ(Work::chip()->Total(), 1'000'000);
        EXPECT_EQ(MsgManager::GetText("MSG_ID_GAME_COMMON_BTN_OK"), "OK");
        EXPECT_GT(game.downloads.size(), 15u);
    }
    {
        TestGame game(device);
        game.Start();
        EXPECT_EQ(Work::userInfo()->searchID(), searchID);
        EXPECT_EQ(Work::userInfo()->loginCount(), 2);
        EXPECT_EQ(Work::player()->searchID(), searchID);
        EXPECT_EQ(Work::player()->loginCount(), 2);
        // The tables were kept on the device, so an unchanged index is enough and nothing else is
        // fetched.
        EXPECT_THAT(game.downloads, testing::ElementsAre("jsonIndex/jsonIndex"));
    }
    // One changed table should cost one more download, not a full reload, and leave the player's
    // account as it was.
    device.SetTable("player/rankTable", R"([{"rank": 1, "exp": 0}])");
    {
        TestGame game(device);
        game.Start();
        EXPECT_THAT(game.downloads, testing::ElementsAre("jsonIndex/jsonIndex", "player/rankTable"));
        EXPECT_EQ(Work::userInfo()->searchID(), searchID);
    }
}

}  // namespace
