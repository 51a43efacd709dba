// Tables change while players are in the middle of something: the machines and the item of an event, the bets
// of a mission.
#include <gtest/gtest.h>

#include <fstream>
#include <regex>

#include "ServerTest.h"
#include "core/JsonList.h"
#include "server/Days.h"
#include "server/GameServer.h"
#include "server/play/Play.h"
#include "server/play/Return.h"

using namespace PjSystem;
using server::DAY;

namespace {

// Runs a game server on a changed copy of the tables, in many tests followed by one on the present
// tables, and checks that players keep their chips, items, missions and purchases. The fixture
// copies the tables into a temporary folder, a test edits that copy with Replace, and Serve starts
// a server on whichever set it is given. The players stay in the same folder and outlast the
// restarts, while the clock in `now` moves only when a test moves it. A server takes up an edit
// when it starts, or after a client has downloaded the index.
constexpr std::int64_t HARVEST = 1'738'317'600'000;  // 2025-01-31
constexpr std::int64_t BET = 2'000'000;              // of the mission

// `now` is a regular expression and each match of it is replaced, so brackets in it need escaping,
// and `before` can take up a group as $1. The file is read to its end before the second stream
// opens and empties it. Where nothing matches, the text stays as it is, so a pattern has to follow
// the table's spelling and spacing.
void Replace(const std::filesystem::path& file, const char* now, const char* before) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    std::ofstream(file) << std::regex_replace(text.str(), std::regex(now), before);
}

class ChangedTables : public testing::Test {
protected:
    ChangedTables() {
        std::filesystem::copy(SOURCE_ROOT "/server/data", before, std::filesystem::copy_options::recursive);
    }

    // Adds the English texts, without which nothing can be put into the gift box.
    void AddTexts() {
        std::filesystem::create_directory(folder / "messages");
        std::filesystem::copy(SOURCE_ROOT "/server/messages/eng", folder / "messages/eng");
    }
    // Starts the server anew, on the same players.
    void Serve(const std::filesystem::path& data) {
        // The old server has to be gone before the new one opens the same folder. Assigning over
        // it would build the new one first, and for a moment both would work on the players.
        server.reset();
        server::GameOptions options = OptionsIn(folder);
        options.clock = [this] { return now.load(); };
        options.data = data;
        server = std::make_unique<server::GameServer>(options);
        // The new server may listen at another address, so the client learns it before logging in.
        // It keeps its guest token and with it the player; a test that wants a new player clears
        // the token first.
        client.address = server->address();
        client.Login();
    }
    std::int64_t Chips() {
        return client.Ask(GET_MY_DATA).Get<JsonDictionary>("core").Get<std::int64_t>("free");
    }
    // The answer to the first spin at a machine.
    JsonDictionary PlayOnce() {
        const JsonDictionary start = client.Ask(SLOT_START, R"({"id": "SLOT_FAFNIR_01"})");
        return client.Ask(PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": 1, "number": 1}})",
                                                   start.Get<std::string>("playID")));
    }
    // Leaves a mission of the event in its free spins. Three scatters bring eight of them, one of which is
    // played; each pays the bet. Gives the chips that are left.
    std::int64_t LeaveInFreeSpins() {
        // Nine spins are dealt: one that wins nothing, then eight free ones whose payout of 100
        // stands for one bet, 2,000,000 chips in this mission.
        std::string deal = R"([{"payout": 0, "reels": [[1,7,1,8, 4,1,3,9, 8,9,10,11]]})";
        for (int i = 0; i < 8; ++i)
            deal += R"(, {"reel": "FREE_SPIN", "payout": 100, "reels": [[7,4,8,5, 9,6,10,4, 11,5,7,6]]})";
        server->game().Set("chips", 100'000'000);
        server->game().DealSpins(deal + "]");
        const std::string play =
            client.Ask(STAGE_START, R"({"id": "E00012", "missionIndex": 0})").Get<std::string>("playID");
        // The two spins reported are the paid one and the first free one: 100,000,000 - 2,000,000
        // + 2,000,000 leaves 100,000,000. Seven free spins stay open, worth 7 * 2,000,000 =
        // 14,000,000.
        client.Ask(PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": 2, "number": 1}})", play));
        client.Ask(PLAY_END, fmt::format(R"({{"playID": "{}", "spins": 0, "number": 2}})", play));
        return Chips();
    }

    std::atomic<std::int64_t> now = HARVEST;
    // The order of these members matters: `before` is made from `folder`, and the server, declared
    // after both, is destroyed ahead of the folder it works in.
    const TemporaryFolder folder;
    const std::filesystem::path before = folder / "data";
    std::unique_ptr<server::GameServer> server;
    TestClient client{ServerSettings::Load(folder / "settings.json"), ""};
};

TEST_F(ChangedTables, LeavePlayersWhatTheyHave) {
    Replace(before / "stage/stageData.rows/event0018.json", "SLOT_HBATTLE_01", "SLOT_DDESERT_02");
    Replace(before / "stage/stageData.rows/event0018.json", "SYMBOL_CITEM_0012", "SYMBOL_CITEM_0014");
    Replace(before / "stageEvent/stageEventData.rows/event0018.json", "ITEM_CITEM_0011", "ITEM_CITEM_0010");
    Replace(before / "Item/ItemSymbolData.json", "ITEM_CITEM_0013", "ITEM_CITEM_0010");

    Serve(before);
    server->game().Set("ITEM_CITEM_0010", 350);
    const std::int64_t left = LeaveInFreeSpins();
    EXPECT_EQ(left, 100'000'000) << "one bet, and one win";

    Serve(SOURCE_ROOT "/server/data");
    // The second login shows that the payment is made once: the chips stay at 100,000,000 +
    // 14,000,000 = 114,000,000 and do not grow by another 14,000,000.
    for (const char* const login : {"the first", "another"}) {
        EXPECT_EQ(Chips(), left + 7 * BET) << login;
        const auto items = client.Ask(GET_USER_ITEM_LIST).Get<JsonList<JsonDictionary>>("items");
        // The 350 that were set and the one jewel of the dealt spins make 351, all under the new
        // name. A second entry would mean that some had stayed under the old one.
        ASSERT_EQ(items.size(), 1U);
        EXPECT_EQ(items.front().Get<std::string>("itemID"), "ITEM_CITEM_0011");
        EXPECT_EQ(items.front().Get<std::int64_t>("count"), 351) << "a jewel was among the scatters";
        client.Login();
    }
    EXPECT_NE(client.Ask(GET_STAGE_MISSION_PROGRESS, R"({"id": "E00012"})").ToJSON().find("SLOT_HBATTLE_01"),
              std::string::npos);
}

// Nobody can come back to them, neither between two rounds of the event nor in the next one. Three scatters
// bring six there.
TEST_F(ChangedTables, PayFreeSpinsThatAreLeftInAnEvent) {
    Serve(SOURCE_ROOT "/server/data");
    // Logs in first, since it is a login that turns what is left into a gift, then finds the gift
    // by its amount. One of six free spins is played, so 5 * 2,000,000 = 10,000,000 is looked for.
    // The comma keeps a longer number with the same first digits from matching.
    const auto isPaid = [&] {
        client.Login();
        return client.Ask(GET_GIFT).ToJSON().contains(fmt::format(R"("num":{},)", 5 * BET));
    };
    for (const std::int64_t days : {10, 36}) {
        // The clock goes back for the second case, so that case needs a player without any record
        // of the later days.
        now = HARVEST;
        client.guestToken.clear();  // a new player
        client.Login();
        LeaveInFreeSpins();
        // While the event runs, the player could still come back and play these spins, so nothing
        // may be paid yet.
        EXPECT_FALSE(isPaid()) << days;
        now += days * DAY;
        EXPECT_TRUE(isPaid()) << days;
    }
}

// The first login after the event pays: another one may be long in coming.
TEST_F(ChangedTables, PayAMissionThatWasCompleteAtAnOldMachine) {
    Replace(before / "stage/stageData.rows/event0018.json", "SLOT_HBATTLE_01", "SLOT_DDESERT_02");
    Replace(before / "stage/stageData.rows/event0018.json", "SYMBOL_CITEM_0012", "SYMBOL_CITEM_0014");
    for (const std::int64_t days : {10, 36}) {
        now = HARVEST;
        client.guestToken.clear();  // a new player
        Serve(before);
        // Enough for 10 * 10 spins at 2,000,000 each, 200,000,000 in all, even if none of them
        // wins, so the mission cannot stop short for want of chips.
        server->game().Set("chips", 1'000'000'000);
        const std::string play =
            client.Ask(STAGE_START, R"({"id": "E00012", "missionIndex": 0})").Get<std::string>("playID");
        for (int i = 1; i <= 10; ++i) {  // far more than the mission takes
            client.Ask(PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": 10, "number": {}}})", play, i));
        }
        now += days * DAY;
        // Serve also logs in, and this login has to find the mission complete by what was done at
        // the old machine. Exactly one gift shows that it is neither lost nor paid twice.
        Serve(SOURCE_ROOT "/server/data");
        EXPECT_EQ(client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts").size(), 1U) << days;
    }
}

TEST_F(ChangedTables, KeepNobodyOutWhoseMachineOrStageIsGone) {
    Replace(before / "slot/machine/slotParam_001.rows/40-deathdesert02.json", "SLOT_DDESERT_02", "SLOT_GONE");
    Replace(before / "stage/stageData.rows/event0018.json", "SLOT_HBATTLE_01", "SLOT_GONE");
    Replace(before / "stage/stageData.rows/event0018.json", "E00013", "E00113");
    Serve(before);
    const std::int64_t left = LeaveInFreeSpins();
    // Leaves a record of a stage that is only in the copy: E00113 is E00013 under another number,
    // and the present tables do not know it.
    client.Ask(STAGE_START, R"({"id": "E00113", "missionIndex": 0})");

    Serve(SOURCE_ROOT "/server/data");
    EXPECT_EQ(Chips(), left + 7 * BET);
}

// Spins wait that were dealt with a symbol of before.
TEST_F(ChangedTables, LetPlaysGoOnWithNewReels) {
    const std::filesystem::path machine = before / "slot/machine/slotParam_001.rows/45-hunterbattle01.json";
    const auto start = [&] { return client.Ask(STAGE_START, R"({"id": "E00012", "missionIndex": 0})"); };
    const auto update = [&](const JsonDictionary& play) {
        constexpr const char* REPORT = R"({{"playID": "{}", "spins": 10, "number": 1}})";
        return client.Ask(PLAY_UPDATE, fmt::format(REPORT, play.Get<std::string>("playID")));
    };
    // 997 is the number that symbol 4 has in the edited machine, so finding it among the results
    // tells that the spins were dealt before the table was put back.
    const auto isDealt = [](const JsonDictionary& play) {
        return play.Get<JsonDictionary>("results").ToJSON().contains("997");
    };
    Replace(machine, "\"id\": 4,", "\"id\": 997,");
    Serve(before);
    server->game().Set("chips", 100'000'000);
    const JsonDictionary running = start();
    EXPECT_TRUE(isDealt(running));
    Replace(machine, "\"id\": 997,", "\"id\": 4,");
    // No restart here: after this download the server deals by the mended table, while `running`
    // still holds spins with symbol 997. Its report has to be accepted all the same.
    client.Download("/json/android/default/jsonIndex/jsonIndex.json");  // as the next client does
    update(running);

    const JsonDictionary next = start();
    EXPECT_FALSE(isDealt(next));
    update(next);
}

// Or nobody could see the others any more, some of whom play there.
TEST_F(ChangedTables, CloseAMachineThatIsFaulty) {
    // Three kinds of slip in one machine: a key that is no number, a value that is none, and a
    // single number where a list belongs. Each is tried alone, as the file is copied afresh in
    // every round.
    const struct {
        const char *now, *before;
    } faults[] = {
        {"\"3\": 350", "\"three\": 350"}, {"\"3\": 350", "\"3\": \"many\""}, {R"(\[1, 1, 1, 1, 1\])", "1"}};
    const std::filesystem::path file = before / "slot/machine/slotParam_001.rows/01-fafnir01.json";
    for (const auto& fault : faults) {
        std::filesystem::copy(SOURCE_ROOT "/server/data/slot/machine/slotParam_001.rows/01-fafnir01.json",
                              file, std::filesystem::copy_options::overwrite_existing);
        Replace(file, fault.now, fault.before);
        server::Bucket bucket(before);
        server::MasterData data(bucket);
        EXPECT_FALSE(server::FindWorkingMachine(data, "SLOT_FAFNIR_01")) << fault.before;
        EXPECT_TRUE(server::FindWorkingMachine(data, "SLOT_ZIZORIV_01"));
    }
}

TEST_F(ChangedTables, EndFreeSpinsThatWinMoreAndMore) {
    // The pattern ends before the closing bracket, which stays in the file, so whatever the list
    // held, it becomes [50].
    Replace(before / "slot/machine/slotParam_001.rows/01-fafnir01.json", R"("spinsTable": \[[^\]]*)",
            R"("spinsTable": [50)");
    server::Bucket bucket(before);
    server::MasterData data(bucket);
    engine::Random random(1);
    std::int32_t spins = 0;
    server::PlayOut(server::FindMachine(data, "SLOT_FAFNIR_01"), random, [&](const server::Spin&, bool) {
        // Counts the spins handed over and gives up at the 10,000th: the exception fails the test,
        // where spins without end would hang it.
        if (++spins == 10'000) throw std::runtime_error("no end");
    });
    EXPECT_GT(spins, 50);
}

// A sale that nobody can read is closed, and a calendar without days gives nothing.
TEST_F(ChangedTables, KeepNobodyOutByASlip) {
    // Four slips at once: a length of time with a word for its unit, one without a unit, a number
    // in place of a name, and a table without rows. None of them may keep a player from logging
    // in.
    Replace(before / "term/calendar.rows/store.json", "\"3d\"", "\"3 days\"");
    Replace(before / "term/calendar.rows/mission.json", "\"28d\"", "28");
    Replace(before / "term/calendar.rows/lobby.json", "\"TERM_FAN_PAGE\"", "17");
    std::ofstream(before / "reward/loginStreak.json") << "[]";
    Serve(before);
    server->game().Set("stage", 5);
    const JsonDictionary login = client.Ask(LOGIN);
    client.Adopt(login);
    EXPECT_TRUE(login.Get<JsonDictionary>("schedules").ContainsKey("TERM_OPEN_TO_ALL"));
    EXPECT_TRUE(client.Ask(GET_MY_DATA).ContainsKey("core"));
}

// The player is told, and not asked to try again: that would not help.
TEST_F(ChangedTables, RefuseAMachineWithoutBets) {
    // The machine itself can still be read, but the list of bets it names is not there. So the
    // login in Serve works, and it is the start of a play that is refused.
    Replace(before / "slot/machine/slotParam_001.rows/01-fafnir01.json", "BET_SMALL", "BET_GONE");
    Serve(before);
    EXPECT_EQ(client.Refusal(SLOT_START, R"({"id": "SLOT_FAFNIR_01"})"), ErrorCode::DataNotFound);
}

// Everybody plays on without whatever the table is for.
TEST_F(ChangedTables, LetEverybodyPlayOnAfterASlip) {
    // The commas in some patterns end the number, so that a 3 is changed and a 30 is not. The
    // edits of dailyMission.json add up, and all five slips are in place together when the server
    // starts again.
    const struct {
        const char *file, *now, *before;
    } slips[] = {
        {"flag/userFlagParam.json", R"("daily": true)", R"("daily": "often")"},
        {"mission/dailyMission.json", R"("requiredNum": 3,)", R"("requiredNum": "three",)"},
        {"mission/dailyMission.json", R"("while": "EVENT")", R"("while": true)"},
        {"player/PlayerLevelTable.json", R"("exp": \d+)", R"("exp": "much")"},
        {"ranking/quickTournamentRankRewardData.json", R"("rank": 1,)", R"("rank": "first",)"},
    };
    Serve(before);
    for (const auto& slip : slips) Replace(before / slip.file, slip.now, slip.before);
    Serve(before);
    server->game().Set("stage", 5);
    server->game().Set("chips", 100'000'000);
    client.Login();
    EXPECT_EQ(PlayOnce().Get<std::int32_t>("level"), 1);
    EXPECT_FALSE(client.Ask(GET_DAILY_MISSION_LIST).Get<JsonList<JsonDictionary>>("dailyMissions").empty());
}

// What nobody can read is not given, and everything else is.
TEST_F(ChangedTables, HoldUpNoOtherGiftByASlip) {
    AddTexts();
    Replace(before / "Item/ExchangePrizeData.json", R"("requiredNum": 100,)", R"("requiredNum": "few",)");
    Serve(before);
    server->game().Set("stage", 5);
    // 300 are more than the first prize takes, but its number cannot be read now. They are enough
    // for the second prize too, which has to come without waiting for the first.
    server->game().Set("ITEM_CITEM_0011", 300);
    client.Login();
    const auto gifts = client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts");
    ASSERT_EQ(gifts.size(), 1U);
    EXPECT_EQ(gifts[0].Get<std::string>("itemID"), "ITEM_FGEM") << "the second prize";
}

// The day's bonus comes all the same, and the gift of the calendar as soon as its table is mended.
TEST_F(ChangedTables, GiveTheCalendarsGiftLaterAfterASlip) {
    const std::filesystem::path calendar = before / "reward/loginStreak.json";
    Serve(before);
    server->game().Set("stage", 5);
    client.Login();
    now += DAY;
    Replace(calendar, R"("gem": 0)", R"("gem": "none")");
    Serve(before);
    const std::int64_t chips = Chips();
    // Three bonuses of 10,000,000 and 1,000,000 besides. The calendar's gift of the second day is
    // missing, because its table cannot be read.
    EXPECT_EQ(chips, 31'000'000) << "with two bonuses of the day, and one of the calendar";

    Replace(calendar, R"("none")", "0");
    client.Download("/json/android/default/jsonIndex/jsonIndex.json");  // as the next client does
    const JsonDictionary login = client.Ask(LOGIN);
    client.Adopt(login);
    // The index counts from 0, so 1 is the second gift. The clock has not moved since the slip:
    // the gift that was held back comes on the same day, once the table is mended.
    EXPECT_EQ(login.Get<JsonDictionary>("consecutiveLoginBonus").Get<std::int32_t>("bonusIndex"), 1);
    client.Login();
    EXPECT_EQ(Chips(), chips + 15'000'000);
}

// A purchase whose contents nobody can read comes when their table is mended.
TEST_F(ChangedTables, LoseNothingThatWasPaidFor) {
    constexpr const char* RECEIPT =
        R"({"receipt": "{\"store\":\"local\",\"product\":\"quest.gems_06\",\"transaction\":\"T\"}"})";
    const std::filesystem::path contents = before / "product/itemProductData.json";
    const std::string whole = R"("ENTITY_GEMS_06", "itemCategory": "GEM")";
    for (const char* const slip :
         {R"("ENTITY_GEM_06", "itemCategory": "GEM")", R"("ENTITY_GEMS_06", "itemCategory": "GEMS")"}) {
        Replace(contents, whole.c_str(), slip);
        Serve(before);
        EXPECT_GT(client.Refusal(PURCHASE_START, R"({"productID": "GEMS_06"})"), ErrorCode::Unspecified)
            << slip;
        // The refusal must not use up the transaction: the same receipt is sent again for the next
        // slip and at the end, where it has to bring the gems.
        EXPECT_GT(client.Refusal(RESTORE_PURCHASE, RECEIPT), ErrorCode::Unspecified) << slip;
        Replace(contents, slip, whole.c_str());
    }
    Serve(before);
    EXPECT_EQ(
        client.Ask(RESTORE_PURCHASE, RECEIPT).Get<JsonDictionary>("addedBalance").Get<int>("purchasedGem"),
        90);
}

// Clients take a number in quotes for what it says, 0 for false, and a kind of reward also by its name.
TEST_F(ChangedTables, MeanTheSameToClientAndServer) {
    AddTexts();
    Replace(before / "reward/loginStreak.json", R"("chip": (\d+))", R"("chip": "$1")");
    Replace(before / "Item/ExchangePrizeData.json", R"("category": 9)", R"("category": "CARD")");
    // 1.5e3 is 1,500 in another spelling, and the 1,500 items set below are exactly enough for it.
    Replace(before / "Item/ExchangePrizeData.json", R"("requiredNum": 1500)", R"("requiredNum": 1.5e3)");
    Replace(before / "ranking/quickTournamentRoundScaleData.json", R"("scale": 1\})", R"("scale": "1.5"})");
    Replace(before / "stage/stageData.rows/event0018.json", R"("canReplay": false)", R"("canReplay": 0)");
    Serve(before);
    server->game().Set("stage", 5);
    server->game().Set("ITEM_CITEM_0011", 1500);
    client.Login();
    EXPECT_EQ(Chips(), 21'000'000) << "with two bonuses of 10 million";
    EXPECT_TRUE(client.Ask(GET_GIFT).ToJSON().contains("CARD_ID_chick"));
    client.Ask(STAGE_START, R"({"id": "E00012", "missionIndex": 0})");
    EXPECT_EQ(PlayOnce().Get<JsonDictionary>("quickTournamentResponse").Get<float>("rewardScale"), 1.5F);
}

// Nobody is paid before its end.
TEST_F(ChangedTables, CanProlongAnEventThatRuns) {
    Serve(before);
    LeaveInFreeSpins();
    const std::int64_t ranking = client.Ask(STAGE_START, R"({"id": "E00012", "missionIndex": 0})")
                                     .Get<JsonDictionary>("eventGroupRankingResponse")
                                     .Get<JsonList<JsonDictionary>>("groupRankingList")
                                     .front()
                                     .Get<std::int64_t>("rankingID");
    const auto isPaid = [&] {
        return client.Ask(GET_SPECIAL_GIFT)
            .Get<JsonList<JsonDictionary>>("gift")
            .ToJSON()
            .contains(std::to_string(ranking));
    };
    Replace(before / "term/calendar.rows/event.json", "\"10d\"", "\"12d\"");
    // Nine and a half days: by the ten days of before the event would be over, with twelve it has
    // two left. The product is halved last, since 19 / 2 alone would be cut to 9.
    now += 19 * DAY / 2;
    Serve(before);
    EXPECT_FALSE(isPaid()) << "two days before the end";
    now += 2 * DAY;
    EXPECT_TRUE(isPaid());
}

// With another number of sets, other missions belong to each day.
TEST_F(ChangedTables, PayWhatWasDoneOnTheDayBefore) {
    Replace(before / "mission/dailyMission.json", "\"set\": 4", "\"set\": 5");
    Serve(before);
    const auto missions = client.Ask(GET_DAILY_MISSION_LIST).Get<JsonList<JsonDictionary>>("dailyMissions");
    const std::string done = missions[1].Get<std::string>("dailyMissionID");
    client.Ask(ACHIEVEMENT_DAILY_MISSION,
               fmt::format(R"({{"params": [{{"add": 99, "dailyMissionID": "{}"}}]}})", done));

    now += DAY;
    // With four sets again, and a day later, the mission is no longer among those of the day. It
    // was done under five sets and still has to be paid, once.
    Serve(SOURCE_ROOT "/server/data");
    EXPECT_EQ(client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts").size(), 1U) << done;
}

// Once, and what it has won by the record of before.
TEST_F(ChangedTables, PayABonusGameThatWaitsAtAChangedMachine) {
    Replace(before / "slot/machine/slotParam_001.rows/01-fafnir01.json", "\"value\": 300", "\"value\": 500");
    Serve(before);
    server->game().DealSpins(
        R"([{"reels": [[0,8,0,10,0, 5,6,7,8,9, 4,5,6,7,8]], "bonus": ["NORMAL04", "WRONG"]}])");
    const auto start = [&] {
        return client.Ask(SLOT_START, R"({"id": "SLOT_FAFNIR_01"})").Get<std::string>("playID");
    };
    constexpr const char* SEEN = R"({{"playID": "{}", "bet": {{"price": 1000}}, "hasSeenBonusGame": true}})";
    client.Ask(BET_CHANGE, fmt::format(SEEN, start()));

    Serve(SOURCE_ROOT "/server/data");
    // Starts twice, to show that the second start does not pay the waiting game again.
    for (int i = 0; i < 2; ++i) start();
    const auto gifts = client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts");
    ASSERT_EQ(gifts.size(), 1U);
    // The value counts hundredths of the bet: 500 at a bet of 1,000 gives 5,000 chips, where the
    // 300 of the present table would give 3,000.
    EXPECT_EQ(gifts.front().Get<std::int64_t>("num"), 5 * 1000);
}

TEST_F(ChangedTables, OfferTheNextLowerBetWhereOneIsGone) {
    constexpr const char* START = R"({"id": "S00001", "missionIndex": 0})";
    Replace(before / "slot/bet/betPriceList.rows/missions.json", "5000000,", "7000000,");
    Serve(before);
    server->game().Set("chips", 100'000'000);
    server->game().DealSpins(R"([{"payout": 0, "reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}])");
    std::string play = client.Ask(STAGE_START, START).Get<std::string>("playID");
    client.Ask(BET_CHANGE, fmt::format(R"({{"playID": "{}", "bet": {{"price": 7000000}}}})", play));

    Serve(SOURCE_ROOT "/server/data");
    const JsonDictionary start = client.Ask(STAGE_START, START);
    const auto inherited = start.Get<JsonDictionary>("inheritSlotPlayParams");
    // 7,000,000 is not in the present list, and the nearest bet below it is 5,000,000. The spin at
    // the end, dealt without a win, shows that this is also what is taken: 100,000,000 - 5,000,000
    // = 95,000,000.
    EXPECT_EQ(inherited.Get<JsonDictionary>("bet").Get<std::int64_t>("price"), 5'000'000);
    play = client.Ask(STAGE_START, START).Get<std::string>("playID");
    client.Ask(PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": 1, "number": 1}})", play));
    EXPECT_EQ(Chips(), 95'000'000);
}

}  // namespace
