// The machines and the item of an event are exchanged while players are in the middle of it.
#include <gtest/gtest.h>

#include <fstream>
#include <regex>

#include "TestClient.h"
#include "core/JsonList.h"
#include "server/GameServer.h"

using namespace PjSystem;

namespace {

constexpr std::int32_t MY_DATA = 4, STAGE_START = 29, PLAY_UPDATE = 32, PLAY_END = 33, PROGRESS = 35,
                       ITEMS = 55;
constexpr std::int64_t HARVEST = 1'738'317'600'000;  // 2025-01-31
constexpr std::int64_t LEAST_BET = 200'000;          // of BET_EVENT_2M

void Replace(const std::filesystem::path& file, const char* now, const char* before) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    std::ofstream(file) << std::regex_replace(text.str(), std::regex(now), before);
}

TEST(ReplacedMachine, LeavesPlayersWhatTheyHave) {
    const TemporaryFolder folder;
    const auto before = folder / "data";
    std::filesystem::copy(SOURCE_ROOT "/server/data", before, std::filesystem::copy_options::recursive);
    Replace(before / "stage/stageData.rows/event0018.json", "SLOT_HBATTLE_01", "SLOT_DDESERT_02");
    Replace(before / "stage/stageData.rows/event0018.json", "SYMBOL_CITEM_0012", "SYMBOL_CITEM_0014");
    Replace(before / "stageEvent/stageEventData.rows/event0018.json", "ITEM_CITEM_0011", "ITEM_CITEM_0010");
    Replace(before / "Item/ItemSymbolData.json", "ITEM_CITEM_0013", "ITEM_CITEM_0010");

    server::GameOptions options;
    options.settings = ServerSettings::Load(folder / "settings.json");
    options.storage = folder / "players.db";
    options.clock = [] { return HARVEST; };
    options.data = before;
    auto server = std::make_unique<server::GameServer>(options);
    TestClient client{ServerSettings::Load(folder / "settings.json"), server->address()};
    client.Login();
    const auto chips = [&] {
        return client.Ask(MY_DATA).Get<JsonDictionary>("core").Get<std::int64_t>("free");
    };
    server->game().Set("chips", 100'000'000);
    server->game().Set("ITEM_CITEM_0010", 350);

    // Three scatters bring eight free spins, one of which is played. Each pays the bet.
    std::string deal = R"([{"payout": 0, "reels": [[1,7,1,8, 4,1,3,9, 8,9,10,11]]})";
    for (int i = 0; i < 8; ++i)
        deal += R"(, {"reel": "FREE_SPIN", "payout": 100, "reels": [[7,4,8,5, 9,6,10,4, 11,5,7,6]]})";
    server->game().DealSpins(deal + "]");
    const std::string play =
        client.Ask(STAGE_START, R"({"id": "E00012", "missionIndex": 0})").Get<std::string>("playID");
    client.Ask(PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": 2, "number": 1}})", play));
    client.Ask(PLAY_END, fmt::format(R"({{"playID": "{}", "spins": 0, "number": 2}})", play));
    const std::int64_t left = chips();
    EXPECT_EQ(left, 100'000'000) << "one bet, and one win";

    server.reset();
    options.data = SOURCE_ROOT "/server/data";
    server = std::make_unique<server::GameServer>(options);
    client.address = server->address();
    for (const char* const login : {"the first", "another"}) {
        client.Login();
        EXPECT_EQ(chips(), left + 7 * LEAST_BET) << login;
        const auto items = client.Ask(ITEMS).Get<JsonList<JsonDictionary>>("items");
        ASSERT_EQ(items.size(), 1U);
        EXPECT_EQ(items.front().Get<std::string>("itemID"), "ITEM_CITEM_0011");
        EXPECT_EQ(items.front().Get<std::int64_t>("count"), 351) << "a jewel was among the scatters";
    }
    EXPECT_NE(client.Ask(PROGRESS, R"({"id": "E00012"})").ToJSON().find("SLOT_HBATTLE_01"),
              std::string::npos);
}

}  // namespace
