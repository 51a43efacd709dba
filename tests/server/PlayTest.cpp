// Playing at a machine, as the server settles it.
#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <set>

#include "ServerTest.h"
#include "core/JsonList.h"
#include "server/Days.h"
#include "server/GameServer.h"
#include "server/play/Play.h"

using namespace PjSystem;
using server::GameServer;

namespace {

// Plays slot machines, stages and daily missions over the real protocol against a game server in
// the same process, and checks what it settles: chips, gems, free spins, progress and gifts.
// Before a test runs, the fixture starts a server on a folder of its own, with a fixed seed and a
// clock that the test sets, and logs a client in. A test mostly orders the coming spins, starts a
// play, reports spins as shown and compares the wallet or the answer. The helpers share the ID of
// the current play and the number of its last update, so a start has to come before a bet or an
// update.
class PlayTest : public testing::Test {
protected:
    // The features go behind the topics that the options already hold, in the order given. The
    // client can log in only after the server is up, because its address is not known before.
    explicit PlayTest(const std::vector<server::Topic>& features = {}) {
        server::GameOptions options = OptionsIn(folder);
        // The server asks for the time through this callback, so a test that changes now moves the
        // server to another day without waiting.
        options.clock = [this] { return now.load(); };
        options.seed = 1;
        options.allowsDebug = true;
        options.topics.insert(options.topics.end(), features.begin(), features.end());
        server = std::make_unique<GameServer>(options);
        client.address = server->address();
        client.Login();
    }

    // Adds the next spins of these reels: their payouts and numbers of free-spin symbols, in order.
    void Order(const std::string& reel, std::initializer_list<std::pair<int, int>> spins) {
        // The list grows over all calls and is sent whole each time. An order for FREE_SPIN after
        // one for DEFAULT therefore contains both. Payouts are in hundredths of the bet: 250 at a
        // bet of 200 wins 500, and 100 gives the bet back.
        for (const auto& [payout, symbols] : spins) {
            ordered += fmt::format(R"({}{{"reel": "{}", "payout": {}, "counters": {{"FREE_SPIN": {}}},)"
                                   R"("reels": [[3,4,5,6,7,8,9,10,11,3,4,5,6,7,8]]}})",
                                   ordered.empty() ? "" : ",", reel, payout, symbols);
        }
        server->game().DealSpins("[" + ordered + "]");
    }

    // Keeps the play ID of the answer for the requests that follow. Starting again without a
    // PLAY_END is how the tests interrupt a play; the answer then tells in inheritSlotPlayParams
    // what goes on.
    JsonDictionary Start(const std::string& slot = "SLOT_FAFNIR_01") {
        const JsonDictionary answer = client.Ask(SLOT_START, R"({"id": ")" + slot + R"("})");
        play = answer.Get<std::string>("playID");
        // Updates are numbered from 1 within a play, so a new play starts the count again.
        number = 0;
        return answer;
    }
    // Puts the current play ID before the given members. They come without braces and must not be
    // empty, or a comma would be left at the end of the object.
    std::string Body(const std::string& rest) const {
        return R"({"playID": ")" + play + R"(", )" + rest + "}";
    }
    // Applies to the normal spins reported from now on, so a test reports what was spun at the old
    // bet before it calls this.
    void Bet(std::int64_t price) {
        client.Ask(BET_CHANGE, Body(fmt::format(R"("bet": {{"price": {}}})", price)));
    }
    // The spins are those since the last update, not the total of the play as in Kill. The number
    // rises with each call, and tests change it beforehand to act as if updates were lost.
    JsonDictionary Update(std::int32_t spins) {
        return client.Ask(PLAY_UPDATE, Body(fmt::format(R"("spins": {}, "number": {})", spins, ++number)));
    }
    // Kills the program after so many spins of the play: its next login tells of those that were not
    // reported.
    void Kill(std::int32_t spins) {
        // The count in the report covers the whole play, including spins that an update has
        // already told of: Update(1) and then Kill(2) leaves one spin to settle. Adopt lets the
        // client go on with the answer to this new login.
        client.Adopt(
            client.Ask(LOGIN, R"({"lastReport": )" + Body(fmt::format(R"("spins": {})", spins)) + "}"));
    }
    // Adds both kinds of chips, so a test need not know from which of them a bet was taken. With 0
    // spins it reads the wallet without playing.
    std::int64_t ChipsAfter(std::int32_t spins) {
        const JsonDictionary answer = Update(spins);
        return answer.Get<std::int64_t>("freeChips") + answer.Get<std::int64_t>("purchasedChips");
    }
    static std::size_t Count(const JsonDictionary& results, const char* reel) {
        return Results(results, reel).size();
    }
    // Expects the shape that a start and the addedResults of an update share, with a list under
    // the name of each reel. REGENERATE_SPIN_RESULTS answers without that name, so its callers
    // take the list themselves.
    static JsonList<JsonDictionary> Results(const JsonDictionary& results, const char* reel) {
        return results.Get<JsonDictionary>("spinResults")
            .Get<JsonDictionary>(reel)
            .Get<JsonList<JsonDictionary>>("results");
    }

    // Milliseconds since 1970, at midnight UTC: 20,463 whole days. Tests add days to it to reach
    // other weekends.
    static constexpr std::int64_t SATURDAY = 1'768'003'200'000;  // 2026-01-10, when high rollers are courted

    // Stands before the server and the client: the client's settings are loaded from a path in it,
    // and members are destroyed in reverse order, so the folder is still there while the server
    // shuts down.
    TemporaryFolder folder;
    // A Monday, five days before the weekend of the high rollers, so that a test meets a weekend
    // only when it moves the clock there. Atomic, as the server may read it while the test writes.
    // It also has to outlive the server, whose clock refers to it.
    std::atomic<std::int64_t> now = SATURDAY - 5 * server::DAY;
    std::unique_ptr<GameServer> server;
    // Has no address yet; the constructor fills it in once the server has one.
    TestClient client{ServerSettings::Load(folder / "settings.json"), ""};
    // What Order has asked for so far, as the inside of a JSON array.
    std::string ordered;
    std::string play;
    // The number of the last update that was sent for the current play; Update raises it before it
    // sends.
    std::int32_t number = 0;
};

// Follows the wallet spin by spin. Two spins at 200 cost 400 and win 250 hundredths of 200, which
// is 500, so 1,000,100 remain. At 500 the payout of 33 is worth 165, which leaves 999,765.
TEST_F(PlayTest, SettlesWhatTheClientHasShown) {
    Order("DEFAULT", {{0, 0}, {250, 0}, {33, 0}, {100, 3}, {0, 0}, {0, 0}});
    Order("FREE_SPIN", {{50, 0}, {0, 3}});
    Start();
    Bet(200);
    EXPECT_EQ(ChipsAfter(2), 1'000'000 - 400 + 500);
    Bet(500);
    EXPECT_EQ(ChipsAfter(1), 1'000'100 - 500 + 165);
    // Bet and win cancel out here: a payout of 100 returns the 500 that the spin has cost. Its
    // three symbols win the free spins that the next updates play.
    EXPECT_EQ(ChipsAfter(1), 999'765 - 500 + 500) << "this one wins eight free spins";
    EXPECT_EQ(ChipsAfter(1), 999'765 + 250) << "which cost nothing and win on the normal bet";

    // Eight more are won with the second, so that fourteen are left.
    Update(1);
    // Of the eight free spins two are played, and the second has won eight more: 8 - 2 + 8 = 14.
    // The client claims fifteen spins, but ten free results lie ready at a time, so ten are
    // settled and the rest of the claim is dropped.
    const JsonDictionary last = Update(15);
    std::string course;
    for (const auto spin : last.Get<JsonDictionary>("history").Get<JsonList<JsonDictionary>>("spin")) {
        // The first letter is enough to tell the reels apart: F for FREE_SPIN and D for DEFAULT.
        course += spin.Get<std::string>("curReel")[0];
    }
    EXPECT_EQ(course, "FFFFFFFFFF") << "no more than was dealt";
}

// Keeps the client's side of the books: what it was dealt at the start, less what it has played,
// plus what each answer adds. Neither queue may run low, because a client goes on spinning while
// its update is under way.
TEST_F(PlayTest, KeepsBothQueuesFilled) {
    const JsonDictionary start = Start().Get<JsonDictionary>("results");
    std::size_t normal = Count(start, "DEFAULT"), free = Count(start, "FREE_SPIN");
    EXPECT_EQ(normal, 15U);
    EXPECT_EQ(free, 10U);
    for (int i = 0; i < 30; ++i) {
        const JsonDictionary answer = Update(5);
        std::size_t playedFree = 0;
        for (const auto spin : answer.Get<JsonDictionary>("history").Get<JsonList<JsonDictionary>>("spin")) {
            playedFree += spin.Get<std::string>("curReel") == "FREE_SPIN" ? 1 : 0;
        }
        // The history tells from which queue each of the five spins came. This is subtracted
        // before the added results are counted, so the check below sees the queues at their
        // lowest.
        free -= playedFree;
        normal -= 5 - playedFree;
        ASSERT_TRUE(normal > 1 && free > 1) << "the client has spun on meanwhile";
        normal += Count(answer.Get<JsonDictionary>("addedResults"), "DEFAULT");
        free += Count(answer.Get<JsonDictionary>("addedResults"), "FREE_SPIN");
        for (const char* key : {"freeChips", "purchasedChips", "exp", "level", "number"})
            EXPECT_TRUE(answer.ContainsKey(key));
    }
    // The last number was 30, and the next update comes as 33. The server has to deal for the lost
    // ones as well, so it adds at least 20 results rather than the five of this report.
    number += 2;  // two updates were lost: the client has shown more than the server knows
    EXPECT_GE(Count(Update(5).Get<JsonDictionary>("addedResults"), "DEFAULT"), 20U);

    // Such a claim is not refused, but what it brings is bounded: at most 300 results, though a
    // million spins are reported.
    number += 1'000'000;  // nobody is so far ahead
    EXPECT_LE(Count(Update(1'000'000).Get<JsonDictionary>("addedResults"), "DEFAULT"), 300U);

    const JsonDictionary anew =
        client.Ask(REGENERATE_SPIN_RESULTS, Body(R"("reelName": "FREE_SPIN", "spinCount": 10)"));
    EXPECT_GE(anew.Get<JsonDictionary>("spinResults").Get<JsonList<JsonDictionary>>("results").size(), 10U);
}

// Whoever claims a thousand lost updates gets no more than somebody can have missed.
TEST_F(PlayTest, DealsOnlySoFarAhead) {
    Start();
    // One jump is limited in the test before. Here three follow each other, so that the limit has
    // to hold for the whole queue and not just for each answer.
    for (int i = 0; i < 3; ++i) {
        number += 1000;
        Update(5);
    }
    // Asks for a single spin, yet gets the queue as it stands, which shows how much has piled up.
    const JsonDictionary whole =
        client.Ask(REGENERATE_SPIN_RESULTS, Body(R"("reelName": "DEFAULT", "spinCount": 1)"));
    EXPECT_LE(whole.Get<JsonDictionary>("spinResults").Get<JsonList<JsonDictionary>>("results").size(), 300U);
    // Written out by hand because the number does not fit into the 32 bits that Update counts in:
    // 99,999,999,999 is far above 2,147,483,647.
    EXPECT_EQ(client.Refusal(PLAY_UPDATE, Body(R"("spins": 1, "number": 99999999999)")),
              ErrorCode::InvalidRequest);
}

// The first spin costs 200 and wins eight free spins, the first of which returns 200, so the
// wallet is back at a million. The seven others pay 200 each, although the bet was raised to 1000
// before they were reported.
TEST_F(PlayTest, LetsFreeSpinsKeepTheBetThatWonThem) {
    Order("DEFAULT", {{0, 3}, {100, 3}});
    Order("FREE_SPIN", {{100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}});
    Start();
    Bet(200);
    EXPECT_EQ(ChipsAfter(2), 1'000'000 - 200 + 200);
    Bet(1000);
    EXPECT_EQ(ChipsAfter(7), 1'000'000 + 7 * 200);
    // The free spins are used up, so this is the second normal spin, the first one at 1000. It
    // wins eight free spins again, which now belong to that bet.
    const auto history = Update(1).Get<JsonDictionary>("history").Get<JsonList<JsonDictionary>>("spin");
    EXPECT_EQ(history[0].Get<std::int64_t>("bet"), 1000) << "the new bet begins after them";

    // A smaller bet just before the restart must not reach the free spins that wait: the new play
    // inherits 1000.
    Bet(200);
    EXPECT_EQ(Start()
                  .Get<JsonDictionary>("inheritSlotPlayParams")
                  .Get<JsonDictionary>("bet")
                  .Get<std::int64_t>("price"),
              1000)
        << "who comes back to free spins goes on with theirs";
}

TEST_F(PlayTest, GoesOnWithAnInterruptedPlay) {
    Order("DEFAULT", {{0, 3}, {0, 0}, {0, 0}});
    Start();
    Bet(1000);
    // One normal spin and two of the eight free ones, which leaves the six that the next play
    // inherits.
    Update(3);
    const std::string before = play;
    const JsonDictionary again = Start();
    const JsonDictionary inherited = again.Get<JsonDictionary>("inheritSlotPlayParams");
    EXPECT_EQ(inherited.Get<std::string>("inheritPlayID"), before);
    EXPECT_EQ(inherited.Get<std::int64_t>("freeSpinCount"), 6);
    EXPECT_EQ(inherited.Get<JsonDictionary>("bet").Get<std::int64_t>("price"), 1000);
    // The play of the first restart is interrupted as well, before any spin. Its results have to
    // come again unchanged, or a player could restart until the dealt spins are good ones.
    EXPECT_EQ(Start().Get<JsonDictionary>("results"), again.Get<JsonDictionary>("results"))
        << "a restart changed the luck";

    // Goes back to the ID of the first play. The number 9 is higher than any it has used, so the
    // refusal is due to the play and not to an old number.
    play = before;
    EXPECT_EQ(client.Refusal(PLAY_UPDATE, Body(R"("spins": 1, "number": 9)")), ErrorCode::InvalidRequest)
        << "a play that was given up";
}

// A new play takes over nothing. What an interrupted one has begun with is still there, also before its first
// spin.
TEST_F(PlayTest, BeginsAnewWithTheClientsOwnBet) {
    client.Ask(DEBUG_SAVE, R"({"chip": 100000000})");
    Start();
    Bet(10'000);
    // A play that was ended properly leaves nothing to inherit, unlike one that is followed by a
    // start alone.
    client.Ask(PLAY_END, Body(R"("missionState": 0)"));
    EXPECT_FALSE(Start().ContainsKey("inheritSlotPlayParams"));

    const auto startMission = [&] {
        return client.Ask(STAGE_START, R"({"missionIndex": 0, "id": "S00100"})");
    };
    // As if 99 stages were cleared, which makes S00100 the next.
    server->game().Set("stage", 99);
    EXPECT_FALSE(startMission().ContainsKey("inheritSlotPlayParams"));
    // The second start interrupts the first mission before its first spin. No bet was sent for it,
    // so the inherited 25,000,000 is the mission's own and not the 10,000 of the machine before.
    const auto inherited = startMission().Get<JsonDictionary>("inheritSlotPlayParams");
    EXPECT_EQ(inherited.Get<JsonDictionary>("bet").Get<std::int64_t>("price"), 25'000'000);
}

TEST_F(PlayTest, TrustsNoClient) {
    EXPECT_EQ(client.Refusal(SLOT_START, R"({"id": "SLOT_000"})"), ErrorCode::DataNotFound);
    Start();
    // A price must be one that the server offers; 7 is not rounded to the nearest one but refused.
    EXPECT_EQ(client.Refusal(BET_CHANGE, Body(R"("bet": {"price": 7})")), ErrorCode::InvalidRequest);
    // Too large a count is refused here, while an update with too high a number is accepted and
    // gets a bounded answer.
    EXPECT_EQ(client.Refusal(REGENERATE_SPIN_RESULTS, Body(R"("reelName": "DEFAULT", "spinCount": 1000000)")),
              ErrorCode::InvalidRequest);
    // Uses up number 1, so that the next request repeats it. The one after that has a fresh
    // number, 2, and fails for its negative spins.
    Update(1);
    EXPECT_EQ(client.Refusal(PLAY_UPDATE, Body(R"("spins": 1, "number": 1)")), ErrorCode::InvalidRequest)
        << "an old number";
    EXPECT_EQ(client.Refusal(PLAY_UPDATE, Body(R"("spins": -1, "number": 2)")), ErrorCode::InvalidRequest);
    EXPECT_EQ(client.Refusal(EXTEND_SPINS_LEFT_WITH_GEM, Body(R"("useGem": 0)")), ErrorCode::InvalidRequest)
        << "free play has no limit";

    // A player without money or gems has not spun.
    client.Ask(DEBUG_SAVE, R"({"chip": 150, "freeGem": 1})");
    Bet(100);
    client.Ask(PLAY_END, Body(R"("missionState": 0)"));
    Order("DEFAULT", {{0, 0}, {100'000'000, 0}});
    Start();
    // The first spin takes 100 of the 150 chips. The second cannot be paid from the 50 that are
    // left, so its enormous payout is not credited.
    EXPECT_EQ(ChipsAfter(2), 50);
    client.Ask(DEBUG_SAVE, R"({"chip": 400000000, "freeGem": 1})");
    Bet(20'000'000);
    // The chips would last for twenty spins at this bet, so it is the single gem that ends the
    // play after one.
    EXPECT_EQ(Update(3).Get<JsonDictionary>("history").Get<JsonList<JsonDictionary>>("spin").size(), 1U);
}

// At 20,000,000 a spin also takes a gem, and the player has one. On the weekend three spins go
// through without it. On Monday exactly one does, which also shows that the weekend has left the
// gem in place.
TEST_F(PlayTest, WaivesTheGemsOfHighRollersOnTheirWeekends) {
    const auto spins = [&] {
        Start();
        Bet(20'000'000);
        return Update(3).Get<JsonDictionary>("history").Get<JsonList<JsonDictionary>>("spin").size();
    };
    client.Ask(DEBUG_SAVE, R"({"chip": 400000000, "freeGem": 1})");
    now = SATURDAY;
    EXPECT_EQ(spins(), 3U);
    client.Ask(PLAY_END, Body(R"("missionState": 0)"));
    now = SATURDAY + 2 * server::DAY;
    EXPECT_EQ(spins(), 1U);
}

// The wallet starts 100 below the limit. The first spin wins twenty million bets and the second
// costs a bet and wins nothing. Cut off after each spin, the wallet would end one bet below the
// limit; cut off after the sum, it is full.
TEST_F(PlayTest, StopsAtTheLargestWallet) {
    constexpr std::int64_t MOST = 999'999'999'999'999'999;
    client.Ask(DEBUG_SAVE, fmt::format(R"({{"chip": {}}})", MOST - 100));
    Order("DEFAULT", {{2'000'000'000, 0}, {0, 0}});
    Start();
    EXPECT_EQ(ChipsAfter(2), MOST) << "the sum counts, not each step";
}

TEST_F(PlayTest, RefusesOnceWhatDoesNotFitTheMachine) {
    // Three symbols instead of the fifteen of this machine. The first start fails on them, and the
    // same request then succeeds, so a bad order does not block the machine for good.
    server->game().DealSpins(R"([{"reels": [[3,4,5]]}])");
    const char* const start = R"({"id": "SLOT_FAFNIR_01"})";
    EXPECT_GT(client.Refusal(SLOT_START, start), ErrorCode::Unspecified);
    EXPECT_FALSE(client.Refusal(SLOT_START, start));
}

TEST_F(PlayTest, LeadsThroughMissions) {
    client.Ask(DEBUG_SAVE, R"({"chip": 100000000})");
    // Does for a mission what Start does for a machine: keeps the play ID and begins the numbers
    // anew.
    const auto start = [&] {
        const JsonDictionary answer = client.Ask(
            STAGE_START, R"({"id": "S00001", "missionIndex": 0, "slotID": null, "scenario": null})");
        play = answer.Get<std::string>("playID");
        number = 0;
    };
    const auto progress = [&] {
        return client.Ask(GET_STAGE_MISSION_PROGRESS, R"({"id": "S00001"})")
            .Get<JsonDictionary>("SLOT_FAFNIR_01")
            .Get<std::int64_t>("progress");
    };
    start();
    Update(4);
    EXPECT_EQ(progress(), 4);
    // The client reports the mission as won, with state 1, after four of ten spins. The server
    // goes by its own count and gives no reward.
    EXPECT_FALSE(client.Ask(PLAY_END, Body(R"("missionState": 1)")).ContainsKey("missionClearReport"))
        << "ten are needed";
    // Progress outlives the play: the four spins from before and these six make the ten.
    start();
    Update(6);
    client.Ask(PLAY_END, Body(R"("missionState": 2)"));  // as if it had failed: the player did not wait
    start();
    // No spin is played in this third play. The mission was complete already, and the end of any
    // later play of it may claim the reward.
    const JsonDictionary end = client.Ask(PLAY_END, Body(R"("missionState": 1)"));
    EXPECT_TRUE(end.ContainsKey("missionClearReport"));
    EXPECT_EQ(end.Get<JsonDictionary>("user").Get<std::int64_t>("stage"), 1);
    EXPECT_TRUE(client.Ask(GET_STAGE_MISSION_PROGRESS, R"({"id": "S00001"})").isEmpty());
    EXPECT_EQ(client.Refusal(STAGE_START, R"({"id": "S00001", "missionIndex": 0})"),
              ErrorCode::InvalidRequest)
        << "once is enough";

    // Takes the quest back one stage and completes the mission again, then moves the quest on
    // before the play ends. The finished mission must not pay or advance the stage a second time.
    server->game().Set("stage", 0);
    start();
    Update(10);
    server->game().Set("stage", 1);
    EXPECT_FALSE(client.Ask(PLAY_END, Body(R"("missionState": 1)")).ContainsKey("missionClearReport"))
        << "cleared elsewhere meanwhile";
    EXPECT_EQ(client.Ask(GET_STAGE_INFO, R"({"id": "S00004"})")
                  .Get<JsonDictionary>("stageParam")
                  .Get<std::string>("stageID"),
              "S00004");
    EXPECT_EQ(client.Refusal(STAGE_START, R"({"id": "S00001", "missionIndex": 5})"),
              ErrorCode::InvalidRequest);
}

// The first mission is left after the spin that wins eight free spins and one of these, so seven
// remain in its play. Clearing the stage with the second mission ends the chance to play them, and
// they are paid as one gift: seven times the bet of 2,000,000.
TEST_F(PlayTest, PaysFreeSpinsThatAreLeftWhereAStageIsCleared) {
    client.Ask(DEBUG_SAVE, R"({"chip": 100000000})");
    server->game().Set("stage", 2);
    Order("DEFAULT", {{0, 3}});
    Order("FREE_SPIN", {{100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}});
    for (const int mission : {0, 1}) {
        play = client.Ask(STAGE_START, fmt::format(R"({{"id": "S00003", "missionIndex": {}}})", mission))
                   .Get<std::string>("playID");
        number = 0;
        // Checked at the start of both missions: leaving the first one must not pay yet, since the
        // player could still come back to it.
        EXPECT_TRUE(client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts").empty());
        for (int i = 0; i < (mission == 0 ? 1 : 10); ++i) Update(2);
        // The index serves as the state too: 0 leaves the first mission, 1 claims the second.
        client.Ask(PLAY_END, Body(fmt::format(R"("missionState": {})", mission)));
    }
    const auto gifts = client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts");
    ASSERT_EQ(gifts.size(), 1U);
    EXPECT_EQ(gifts.front().Get<std::int64_t>("num"), 7 * 2'000'000);
}

TEST_F(PlayTest, PaysABonusGameThatWaitsWhereAStageIsCleared) {
    client.Ask(DEBUG_SAVE, R"({"chip": 100000000})");
    server->game().Set("stage", 2);
    // Three zeros on the picture open a bonus game, and the list names how it goes: NORMAL04 is
    // worth three bets.
    server->game().DealSpins(
        R"([{"reels": [[0,8,0,10,0, 5,6,7,8,9, 4,5,6,7,8]], "bonus": ["NORMAL04", "WRONG"]}])");
    for (const int mission : {0, 1}) {
        play = client.Ask(STAGE_START, fmt::format(R"({{"id": "S00003", "missionIndex": {}}})", mission))
                   .Get<std::string>("playID");
        number = 0;
        // The spin itself is not reported in this play. That its bonus game was seen is told with
        // the bet alone, and this is enough for the game to be paid later.
        if (mission == 0)
            client.Ask(BET_CHANGE, Body(R"("bet": {"price": 2000000}, "hasSeenBonusGame": true)"));
        // No updates for the first mission, ten for the second, which is enough to complete it.
        for (int i = 0; i < 10 * mission; ++i) Update(2);
        client.Ask(PLAY_END, Body(fmt::format(R"("missionState": {})", mission)));
    }
    const auto gifts = client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts");
    ASSERT_EQ(gifts.size(), 1U);
    EXPECT_EQ(gifts.front().Get<std::int64_t>("num"), 3 * 2'000'000);
    EXPECT_EQ(gifts.front().Get<std::string>("text"), "Bonus game");
}

// The player has left before they began.
TEST_F(PlayTest, PaysFreeSpinsThatTheLastSpinOfAStageHasWon) {
    client.Ask(DEBUG_SAVE, R"({"chip": 100000000})");
    // The mission takes ten spins, and the tenth wins the free spins. None of the eight is played,
    // so the gift holds the full 8 * 2,000,000.
    Order("DEFAULT", {{0, 0}, {0, 0}, {0, 0}, {0, 0}, {0, 0}, {0, 0}, {0, 0}, {0, 0}, {0, 0}, {0, 3}});
    Order("FREE_SPIN", {{100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}, {100, 0}});
    play = client.Ask(STAGE_START, R"({"id": "S00001", "missionIndex": 0})").Get<std::string>("playID");
    Update(10);
    client.Ask(PLAY_END, Body(R"("missionState": 1)"));
    const auto gifts = client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts");
    ASSERT_EQ(gifts.size(), 1U);
    EXPECT_EQ(gifts.front().Get<std::int64_t>("num"), 8 * 2'000'000);
}

// Whoever has only looked in again finds everything as it was, until the next spin there.
TEST_F(PlayTest, KeepsABonusGameInWhichTheProgramWasClosed) {
    server->game().DealSpins(R"([{"reels": [[0,4,0,6,0,8,9,10,11,3,4,5,6,7,8]], "payout": 0}])");
    const auto leave = [&] { client.Ask(PLAY_END, Body(R"("missionState": 0)")); };
    // The first round goes without an end, as when the program is closed during the game. The
    // later ones leave properly, but without a spin, and the bonus game must still be there each
    // time.
    for (int i = 0; i < 4; ++i) {
        EXPECT_FALSE(
            Start().Get<JsonDictionary>("results").Get<JsonList<JsonDictionary>>("bonusResults").empty())
            << i;
        if (i > 0) leave();
    }
    EXPECT_EQ(client.Refusal(PLAY_UPDATE, Body(R"("spins": 1, "number": 1)")), ErrorCode::InvalidRequest)
        << "a play that has ended";

    // With this spin the bonus game counts as played. Leaving then closes the play, and the next
    // start inherits nothing.
    Start();
    Update(1);
    leave();
    EXPECT_FALSE(Start().ContainsKey("inheritSlotPlayParams"));
}

// Without these spins the player would have won nothing, and be in no ranking.
TEST_F(PlayTest, RanksWhatWasSeenBeforeTheProgramWasKilled) {
    // Moves the clock before the login, so that the report of the old spins arrives at the later
    // time.
    const auto kill = [&](std::int32_t spins, std::int64_t later) {
        now += later;
        Kill(spins);
    };
    // One hour before a round of the event ends, which lasts ten days. The login two hours later
    // reports the spin after that end, and it still has to count for the ranking.
    now = BeginOfPirates(now) + 10 * server::DAY - server::HOUR;
    client.Login();
    server->game().Set("stage", 4);
    server->game().Set("event_stage", 1);
    server->game().Set("chips", 100'000'000);
    server->game().DealSpins(R"([{"reels": [[7,8,9,10, 5,6,7,8, 4,5,6,7]], "payout": 100000}])");
    play = client.Ask(STAGE_START, R"({"id": "E00002", "missionIndex": 0})").Get<std::string>("playID");
    kill(1, 2 * server::HOUR);
    const auto isPaid = [&] {
        return !client.Ask(GET_SPECIAL_GIFT).Get<JsonList<JsonDictionary>>("gift").empty();
    };
    EXPECT_TRUE(isPaid()) << "the event has ended meanwhile";
    // The first request has handed the gift out, so a second one finds none.
    EXPECT_FALSE(isPaid());

    Order("DEFAULT", {{0, 0}, {1'000'000'000, 0}});
    Start();
    Update(1);
    // Two spins in all, of which the update has told one: the login adds the one that wins ten
    // million bets. By then the tournament, which takes five minutes, is over, and the next start
    // brings its result.
    kill(2, 5 * server::MINUTE + 10'000);
    const auto tournament = Start().Get<JsonDictionary>("quickTournamentResponse");
    EXPECT_EQ(tournament.Get<JsonDictionary>("result").Get<std::int32_t>("rank"), 1);
}

// A boss comes, and falls with the next spin.
constexpr const char* FIGHT = R"([{"reel": "COME_BOSS", "reels": [[7,8,9,10, 5,6,7,8, 4,5,6,7]],
    "counters": {"BOSS": 3}}, {"reels": [[12,12,12,12, 5,6,7,8, 4,5,6,7]]}])";

// The last piece of a sheet brings its card into the gift box. The next one belongs to the next sheet, also
// for the client, which has asked for it meanwhile.
TEST_F(PlayTest, GoesOnWithTheNextPuzzleWhenTheProgramWasKilledAfterTheLastPiece) {
    now = BeginOfPirates(now);
    client.Login();
    server->game().Set("event_stage", 3);
    // A sheet is full with its sixteenth piece, which the fall of the boss brings.
    server->game().Set("pieces", 15);
    server->game().Set("chips", 100'000'000);
    server->game().SendBoss({"BOSS_0005", 1, 9});
    // Orders the fight anew before each start, since the boss has to come and fall in both plays.
    const auto start = [&] {
        server->game().DealSpins(FIGHT);
        play = client.Ask(STAGE_START, R"({"id": "E00004", "missionIndex": 0})").Get<std::string>("playID");
        number = 0;
    };
    start();
    // Neither spin was reported, so the login settles the arrival of the boss, its fall, the piece
    // and the card together.
    Kill(2);
    EXPECT_TRUE(client.Ask(GET_GIFT).ToJSON().contains("CARD_ID_corsair"));
    EXPECT_EQ(client.Ask(GET_USER_PUZZLE).Get<std::int32_t>("sheet"), 2);

    client.Ask(PLAY_END, Body(R"("missionState": 0)"));
    start();
    // This piece is the first of the second sheet, and the answer must name that sheet and not the
    // one that was just filled.
    const auto piece = Update(2).Get<JsonDictionary>("puzzle");
    EXPECT_EQ(piece.Get<std::string>("puzzleID"), "PUZZLE_01_2");
    EXPECT_EQ(piece.Get<std::int32_t>("num"), 1);
}

// The game was closed before it has told of the mission, or killed before it has told of the last spins, the
// player did not wait for the last blow, or the phone sleeps from that blow on. They come back between two
// rounds of the event, or in a later one. The first round and that of 72 days end on days on which missions
// pay twice as much.
TEST_F(PlayTest, GivesTheRewardOfAMissionThatWasCompleteWhenItsEventEnded) {
    constexpr std::int64_t REWARD = 40'000'000;
    // One such spin shows twelve of the fifteen relics. It takes both to complete the mission, so
    // the report at the login has to count the two together.
    const std::string TWELVE_RELICS = R"({"reels": [[3,3,3,3, 3,3,3,3, 3,3,3,3]]})";  // it asks for 15
    // Logs in first, because that is when the server looks for what is still owed, then counts the
    // gifts of exactly this size. A reward paid at the wrong scale is therefore not found.
    const auto rewards = [&](std::int64_t scale) {
        client.Login();
        return std::ranges::count_if(
            client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts"),
            [&](const auto& gift) { return gift.template Get<std::int64_t>("num") == scale * REWARD; });
    };
    // They differ in what the server hears. CLOSES sends no end, LEAVES ends the play as not won,
    // SLEEPS sends a won end after the days have passed, and KILLED reports its spins with the
    // next login.
    enum class Player { CLOSES, LEAVES, SLEEPS, KILLED };
    using enum Player;
    for (const auto& [days, player, scale] : {std::tuple(10, CLOSES, 2),
                                              {10, LEAVES, 1},
                                              {14, SLEEPS, 1},
                                              {36, LEAVES, 1},
                                              {36, SLEEPS, 1},
                                              {72, CLOSES, 2},
                                              {10, KILLED, 1},
                                              {36, KILLED, 1}}) {
        // Without the token the next login makes a new guest, so gifts and progress of one case
        // cannot be counted in the next.
        client.guestToken.clear();  // a new player
        client.Login();
        client.Ask(DEBUG_SAVE, R"({"chip": 100000000000})");
        server->game().Set("event_stage", 1);
        if (player == KILLED) server->game().DealSpins("[" + TWELVE_RELICS + "," + TWELVE_RELICS + "]");
        play = client.Ask(STAGE_START, R"({"id": "E00002", "missionIndex": 0})").Get<std::string>("playID");
        number = 0;
        for (int i = 0; i < 20 && player != KILLED; ++i) Update(10);  // far more than the mission takes
        if (player == LEAVES) client.Ask(PLAY_END, Body(R"("missionState": 0)"));
        // While the event runs the reward is not in the gift box, even though the mission is
        // complete.
        EXPECT_EQ(rewards(scale), 0) << days;
        now += days * server::DAY;
        if (player == SLEEPS) client.Ask(PLAY_END, Body(R"("missionState": 1)"));
        if (player == KILLED) Kill(2);
        // A request other than the login may be the first after the event. It must not use up the
        // reward or cause it to be paid twice.
        if (player == LEAVES) client.Ask(GET_MY_DATA);  // comes before the login
        EXPECT_EQ(rewards(scale), 1) << days;
        // The same question again: another login must not add a second gift.
        EXPECT_EQ(rewards(scale), 1) << days;
        // Moves on to the beginning of a round, so that the days of the next case count from
        // there.
        now = BeginOfPirates(now + 12 * server::DAY);
    }
}

TEST_F(PlayTest, CountsTheMachinesOfAStageThatCostsNothingTogether) {
    server->game().Set("stage", 14);
    play = client.Ask(STAGE_START, R"({"id": "S00015", "missionIndex": 0})").Get<std::string>("playID");
    Update(3);
    client.Ask(PLAY_END, Body(R"("missionState": 0)"));
    const JsonDictionary progress = client.Ask(GET_STAGE_MISSION_PROGRESS, R"({"id": "S00015"})");
    // Compares the whole entries of two machines of the stage. Three spins on one of them have to
    // appear in the same way under the other.
    const std::string first = progress.Get<JsonDictionary>("SLOT_MFOUNTAIN_01").ToJSON();
    EXPECT_NE(first.find(R"("spins":3)"), std::string::npos) << first;
    EXPECT_EQ(progress.Get<JsonDictionary>("SLOT_HSTRIKE_01").ToJSON(), first);
}

// Neither who comes and goes, nor who stays.
TEST_F(PlayTest, LetsNobodyWaitForeverForFreeSpinsOfAMission) {
    client.Ask(DEBUG_SAVE, R"({"chip": 100000000000})");
    server->game().Set("stage", 4);
    std::int32_t inVain = 0, longest = 0;
    // Measures the longest run of dealt normal spins without a win of free spins. The run goes on
    // from one answer to the next, as both counters live outside.
    const auto count = [&](const JsonDictionary& results) {
        for (const auto result : Results(results, "DEFAULT")) {
            const bool isWon = result.Get<JsonDictionary>("counters").Get<std::int32_t>("FREE_SPIN") >= 3;
            inVain = isWon ? 0 : inVain + 1;
            longest = std::max(longest, inVain);
        }
    };
    const auto start = [&] {
        const JsonDictionary answer = client.Ask(STAGE_START, R"({"id": "S00005", "missionIndex": 1})");
        play = answer.Get<std::string>("playID");
        number = 0;
        return answer.Get<JsonDictionary>("results");
    };
    constexpr std::int32_t VISITS = 25;  // of ten spins each, some of them free
    std::int64_t won = 0;
    for (std::int64_t wanted = 1; wanted <= 6; ++wanted) {
        // Plays short visits until the next win. Progress adds up over the visits, so a limit on
        // the waiting has to survive the end of a play: 25 visits give at most 250 spins for each
        // of the six wins.
        for (std::int32_t i = 0; i < VISITS && won < wanted; ++i) {
            start();
            Update(10);
            won = client.Ask(GET_STAGE_MISSION_PROGRESS, R"({"id": "S00005"})")
                      .Get<JsonDictionary>("SLOT_FAFNIR_01")
                      .Get<std::int64_t>("progress");
            client.Ask(PLAY_END, Body(R"("missionState": 0)"));
        }
        EXPECT_GE(won, wanted);
    }

    // Now one long play, measured by what is dealt rather than by what is played.
    count(start());
    // One wait in four is longer than 75 spins, and these are more than thirty.
    for (int i = 0; i < 150; ++i) count(Update(15).Get<JsonDictionary>("addedResults"));
    // Bounded on both sides. No wait may exceed 200 spins, but some must pass 75, or players could
    // tell when free spins are due and raise their bet just then.
    EXPECT_LE(longest, 200);
    EXPECT_GT(longest, 75) << "whoever can count on them meets them at the highest bet";
}

// What was dealt on such a weekend counts twice whenever it is played, but not as a spin.
TEST_F(PlayTest, MultipliesOnWeekendsOfCampaigns) {
    const auto start = [&](const std::string& stage) {
        play = client.Ask(STAGE_START, R"({"missionIndex": 0, "id": ")" + stage + R"("})")
                   .Get<std::string>("playID");
        number = 0;
    };
    const auto progress = [&](const std::string& stage) {
        return client.Ask(GET_STAGE_MISSION_PROGRESS, R"({"id": ")" + stage + R"("})")
            .Get<JsonDictionary>("SLOT_FAFNIR_01")
            .Get<std::int64_t>("progress");
    };
    constexpr std::int64_t OWN_BET = 2'000'000;
    client.Ask(DEBUG_SAVE, R"({"chip": 100000000})");
    // Two weeks after the high rollers' weekend. Both spins are dealt on this day, but one of them
    // is played on it and the other three days later.
    now = SATURDAY + 14 * server::DAY;
    Order("DEFAULT", {{100, 0}, {100, 0}});
    start("S00002");
    Update(1);
    // A payout of 100 wins the bet of 2,000,000 once, and the campaign counts it twice.
    EXPECT_EQ(progress("S00002"), 2 * OWN_BET);
    now = SATURDAY + 17 * server::DAY;
    Update(1);
    // It is a Tuesday by now, yet this spin also adds double, as the factor was fixed when the
    // spin was dealt.
    EXPECT_EQ(progress("S00002"), 4 * OWN_BET);
    now = SATURDAY + 14 * server::DAY;
    start("S00001");
    Update(1);
    // The mission of S00001 counts spins, and one spin stays one even on the weekend that doubles
    // winnings.
    EXPECT_EQ(progress("S00001"), 1);

    // Another kind of weekend, which doubles the reward of a mission and not its progress. The
    // nine spins complete the ten that are needed, and the day on which the play ends decides.
    now = SATURDAY;
    Update(9);
    const auto reward = client.Ask(PLAY_END, Body(R"("missionState": 1)"))
                            .Get<JsonDictionary>("missionClearReport")
                            .Get<JsonDictionary>("reward");
    const auto chips = [&](const char* key) {
        return reward.Get<JsonList<JsonDictionary>>(key)[0].Get<std::int64_t>("num");
    };
    EXPECT_EQ(reward.Get<std::int64_t>("totalBonusScale"), 2);
    EXPECT_EQ(chips("bonusScaleAppliedRewardItems"), 2 * chips("rewardItems"));

    // A challenge, which can be won again and again, takes no part.
    server->game().Set("stage", 100'000);  // the whole quest
    server->game().Set("chips", 100'000'000'000);
    now = SATURDAY + 14 * server::DAY;
    start("X00002");
    // Ninety spins on the weekend of the one campaign and nine on that of the other make 99. Were
    // any of them doubled, the hundred would be reached and the play would end with a report.
    for (std::int32_t i = 0; i < 9; ++i) Update(10);
    now = SATURDAY;
    Update(9);
    EXPECT_FALSE(client.Ask(PLAY_END, Body(R"("missionState": 1)")).ContainsKey("missionClearReport"))
        << "a hundred spins are asked for";
    // The one spin that was missing. The mission is now complete on the weekend of double rewards,
    // but pays at a scale of 1.
    start("X00002");
    Update(1);
    EXPECT_EQ(client.Ask(PLAY_END, Body(R"("missionState": 1)"))
                  .Get<JsonDictionary>("missionClearReport")
                  .Get<JsonDictionary>("reward")
                  .Get<std::int64_t>("totalBonusScale"),
              1);
}

// Its last mission wants one mega win: fifteen times the bet.
TEST_F(PlayTest, CountsLargeWinsOfSpinsAndOfWholeFreeSpins) {
    // In bets these win 14, 15 and nothing, so the first just misses a mega win and the second
    // just makes it. The third wins eight free spins of two bets each.
    Order("DEFAULT", {{1400, 0}, {1500, 0}, {0, 3}});
    Order("FREE_SPIN", {{200, 0}, {200, 0}, {200, 0}, {200, 0}, {200, 0}, {200, 0}, {200, 0}, {200, 0}});
    play = client.Ask(STAGE_START, R"({"id": "S00028", "missionIndex": 2})").Get<std::string>("playID");
    const auto progress = [&] {
        return client.Ask(GET_STAGE_MISSION_PROGRESS, R"({"id": "S00028"})")
            .Get<JsonDictionary>("SLOT_FAFNIR_01")
            .Get<std::int64_t>("progress");
    };
    Update(1);
    EXPECT_EQ(progress(), 0);
    // The win of 15 bets, the spin that wins the free spins, and seven of these. Their sum of 14
    // bets does not count yet.
    Update(9);
    EXPECT_EQ(progress(), 1) << "seven free spins have won fourteen bets, and there is one more";
    // The eighth brings the free spins to 16 bets. They count as one mega win together, although
    // none of them is large by itself.
    Update(1);
    EXPECT_EQ(progress(), 2);
}

TEST_F(PlayTest, TellsOnHowManyLinesASpinWins) {
    // Five equal symbols in the first row win on a line, while the second picture has no line of
    // equal ones. The progress stands in the dealt result, before the spin is played.
    server->game().DealSpins(R"([{"reels": [[3,3,3,3,3, 4,5,6,7,8, 4,5,6,7,8]]},
                                 {"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}])");
    const auto dealt = Results(Start().Get<JsonDictionary>("results"), "DEFAULT");
    EXPECT_GT(dealt[0].Get<std::int64_t>("missionProgress"), 0);
    EXPECT_EQ(dealt[1].Get<std::int64_t>("missionProgress"), 0);
}

TEST_F(PlayTest, SellsMoreSpins) {
    client.Ask(DEBUG_SAVE, R"({"freeGem": 20, "chip": 1000000})");
    play = client.Ask(STAGE_START, R"({"id": "S00004", "missionIndex": 0})").Get<std::string>("playID");
    // Price and number are up to the server. The client offers no gems and expects 999 spins, but
    // gets ten for two gems.
    const JsonDictionary spins =
        client.Ask(EXTEND_SPINS_LEFT_WITH_GEM, Body(R"("useGem": 0, "expectedSpin": 999)"));
    EXPECT_EQ(spins.Get<std::int64_t>("totalExtendedSpinsLeft"), 10);
    EXPECT_EQ(spins.Get<JsonDictionary>("user").Get<JsonDictionary>("core").Get<std::int64_t>("freeGem"), 18);

    EXPECT_FALSE(client.Ask(EXTEND_FREE_SPIN_WITH_GEM, Body(R"("useGem": 5)")).Get<bool>("isSuccess"))
        << "none are running";
    Order("DEFAULT", {{0, 3}});
    Start();
    Update(1);
    // Eight free spins were won and five are added, which makes thirteen.
    const JsonDictionary free = client.Ask(EXTEND_FREE_SPIN_WITH_GEM, Body(R"("useGem": 5)"));
    EXPECT_TRUE(free.Get<bool>("isSuccess"));
    EXPECT_EQ(free.Get<std::int64_t>("freeSpinCount"), 13);
    EXPECT_EQ(
        client.Ask(EXTEND_FREE_SPIN_WITH_GEM, Body(R"("useGem": 5)")).Get<std::int64_t>("extensionCount"), 2);
    // The 18 gems would pay for three extensions at the 5 that the client names. The third fails
    // all the same, so the price is the server's and not the one in the request.
    EXPECT_FALSE(client.Ask(EXTEND_FREE_SPIN_WITH_GEM, Body(R"("useGem": 5)")).Get<bool>("isSuccess"))
        << "no gems left";
}

// ---- What features add to a play

using server::Call;
using server::PlayedSpin;
using server::Topic;

// What the features below are to do, and what they have seen.
struct Features {
    // Lets the update hook of the second feature throw after it has given its gifts, which must
    // then all be undone.
    bool isRefusing = false;
    // Makes the first feature ask for the reels of COME_BOSS.
    bool isBossNear = false;
    // The win of each spin as the second feature sees it. It lives outside the server's data, so a
    // refused update leaves its entries here until a test clears them.
    std::vector<std::int64_t> wins;
};
// Global, because the hooks capture nothing and reach it from within the server. FeatureTest
// resets it for each test.
Features features;

// The first feature pays for every spin, and takes a gem for it.
Topic Payer() {
    Topic::Hooks hooks;
    // A null name means that the feature brings no reels of its own.
    hooks.reels = [](Call&, const server::Play&) { return features.isBossNear ? "COME_BOSS" : nullptr; };
    hooks.dealt = [](Call&, server::Play&, server::JsonValue& result) {
        result.entries()->Put("missionProgress", 5);
    };
    // Credits an item at once, but changes win and gems in the spin for the server to settle. If
    // the gem cannot be paid, the item has to vanish with the spin.
    hooks.spin = [](Call& call, server::Play&, PlayedSpin& spin) {
        server::Credit(call, {server::Record({{"id", "ITEM_HAT"}, {"category", 10}, {"num", 1}})});
        spin.win += 1000;
        spin.gems += 1;
    };
    // Changes the play while it ends, so that the free spin is there for the next start to
    // inherit.
    hooks.end = [](Call&, server::Play& play, server::JsonValue&) { play.freeSpins += 1; };
    return {.operations = {}, .hooks = hooks};
}

// The second feature sees what the first has done, and gives something of each kind with every update.
Topic Giver() {
    Topic::Hooks hooks;
    hooks.spin = [](Call&, server::Play&, PlayedSpin& spin) { features.wins.push_back(spin.win); };
    // Gives first and refuses afterwards, in this order, so that a refusal has something to undo.
    hooks.update = [](Call& call, server::Play&, const std::vector<PlayedSpin>&, server::JsonValue&) {
        using server::Record;
        server::Credit(call, {
                                 Record({{"id", "ITEM_FCHIP"}, {"category", 1}, {"num", 7}}),
                                 Record({{"id", "ITEM_FGEM"}, {"category", 6}, {"num", 20}}),
                                 Record({{"id", "ITEM_VIP"}, {"category", 3}, {"num", 300}}),
                                 Record({{"id", "ITEM_CAP"}, {"category", 10}, {"num", 4}}),
                                 Record({{"id", "CARD_ID_1"}, {"category", 9}, {"num", 1}}),
                             });
        if (features.isRefusing) throw server::Refusal{server::ErrorCode::InvalidRequest};
    };
    return {.operations = {}, .hooks = hooks};
}

class FeatureTest : public PlayTest {
protected:
    // The base constructor has started the server with both features in this order, which lets the
    // second see the 1000 chips that the first adds to a win.
    FeatureTest() : PlayTest({Payer(), Giver()}) { features = {}; }
};

TEST_F(FeatureTest, ChangesAPlayWithinItsTransaction) {
    client.Ask(DEBUG_SAVE, R"({"freeGem": 3})");
    Order("DEFAULT", {{100, 0}, {250, 0}, {0, 0}, {0, 0}});
    const JsonDictionary start = Start().Get<JsonDictionary>("results");
    EXPECT_EQ(Results(start, "DEFAULT")[0].Get<std::int64_t>("missionProgress"), 5);
    Bet(200);

    features.isRefusing = true;
    // Sent without Update, so the count stays at 0 and the next update uses number 1 again. That
    // it is accepted shows that the refused one has left no trace.
    EXPECT_EQ(client.Refusal(PLAY_UPDATE, Body(R"("spins": 2, "number": 1)")), ErrorCode::InvalidRequest);
    features = {};
    const JsonDictionary update = Update(4);
    // At 200 the payouts are worth 200, 500, 0 and 0, and the first feature adds 1000 to each. The
    // fourth spin is seen here too, although it is not settled afterwards.
    EXPECT_EQ(features.wins, (std::vector<std::int64_t>{1200, 1500, 1000, 1000}));
    // Three spins cost 600 and win 1200 + 1500 + 1000 = 3700; the 7 come once with the update.
    EXPECT_EQ(update.Get<std::int64_t>("freeChips"), 1'000'000 - 3 * 200 + 3700 + 7);

    const JsonDictionary user = client.Ask(GET_MY_DATA), core = user.Get<JsonDictionary>("core");
    EXPECT_EQ(core.Get<std::int64_t>("free"), update.Get<std::int64_t>("freeChips"));
    // The three spins have used up the three gems, and the 20 of the update come after them. Had
    // they come before, the fourth spin could have been paid.
    EXPECT_EQ(core.Get<std::int64_t>("freeGem"), 20);
    EXPECT_EQ(core.Get<std::int64_t>("freeVip"), 300);
    EXPECT_EQ(user.Get<JsonDictionary>("cards").ToJSON(), R"({"CARD_ID_1":1})");
    EXPECT_EQ(client.Ask(GET_USER_ITEM_LIST).ToJSON(),
              R"({"items":[{"itemID":"ITEM_CAP","count":4},{"itemID":"ITEM_HAT","count":3}]})")
        << "for the fourth spin a gem was missing";

    client.Ask(PLAY_END, Body(R"("missionState": 0)"));
    EXPECT_EQ(Start().Get<JsonDictionary>("inheritSlotPlayParams").Get<std::int64_t>("freeSpinCount"), 1)
        << "a free spin that was given at the end";
}

TEST_F(FeatureTest, BringsReelsThatCostAndPayNothing) {
    client.Ask(DEBUG_SAVE, R"({"freeGem": 100})");
    Order("DEFAULT", {{0, 3}});
    EXPECT_FALSE(
        Start().Get<JsonDictionary>("results").Get<JsonDictionary>("spinResults").ContainsKey("COME_BOSS"));
    Update(1);
    features.isBossNear = true;
    Order("COME_BOSS", {{500, 0}});
    EXPECT_EQ(Count(Start().Get<JsonDictionary>("results"), "COME_BOSS"), 15U);
    // Reads the wallet through an update without spins. The second feature gives its 7 chips for
    // this one as well, and they are already contained in the value.
    const std::int64_t before = ChipsAfter(0);
    const JsonDictionary update = Update(1);
    // The spin of the boss takes no bet, and its payout of five bets is not credited.
    EXPECT_EQ(update.Get<std::int64_t>("freeChips"), before + 1000 + 7) << "only what the features give";
    EXPECT_EQ(Count(update.Get<JsonDictionary>("addedResults"), "COME_BOSS"), 1U);
    // The eight free spins that were won before are still complete: the spin of the boss has not
    // used one up.
    EXPECT_EQ(Start().Get<JsonDictionary>("inheritSlotPlayParams").Get<std::int64_t>("freeSpinCount"), 8);
}

// ---- Bonus games

TEST_F(PlayTest, NamesHowBonusGamesEndUntilTheirSpinsAreReported) {
    constexpr const char* SPIN = R"({"reels": [[0,8,0,10,0, 5,6,7,8,9, 4,5,6,7,8]], "bonus": )";
    // The fragment opens an object that the format string closes. The first game wins three bets
    // before it ends, the second ends at once, so the two can be told apart.
    server->game().DealSpins(fmt::format(R"([{0}["NORMAL04", "WRONG"]}}, {0}["WRONG"]}}])", SPIN));
    const auto named = [](const JsonDictionary& results) {
        std::vector<std::string> texts;
        for (const auto game : results.Get<JsonList<JsonDictionary>>("bonusResults"))
            texts.push_back(game.ToJSON());
        return texts;
    };
    const std::vector<std::string> both = named(Start().Get<JsonDictionary>("results"));
    ASSERT_GE(both.size(), 2U);
    EXPECT_EQ(both[0], R"({"results":["NORMAL04","WRONG"]})");
    // No spin was reported in between, so the same games have to be named again in the same order.
    EXPECT_EQ(named(Start().Get<JsonDictionary>("results")), both) << "an interrupted play";

    Bet(100);
    const std::int64_t before = ChipsAfter(0);
    // The game is paid with the report of its spin: 100 for the bet and three times 100 as the win
    // of NORMAL04.
    EXPECT_EQ(ChipsAfter(1), before - 100 + 300);
    // The reported game is gone from the list, and the second has moved to the front.
    EXPECT_EQ(named(Start().Get<JsonDictionary>("results"))[0], both[1]);

    const auto won = [&](const JsonList<JsonDictionary>& spins) {
        return std::ranges::count_if(spins, [](const JsonDictionary& spin) {
            return spin.Get<JsonDictionary>("counters").Get<std::int32_t>("BONUS") >= 3;
        });
    };
    const auto waiting = won(Results(Start().Get<JsonDictionary>("results"), "DEFAULT"));
    {  // nobody could be told how games in these end
        // This answer carries spins but does not name the ends of bonus games. The queue grows to
        // 100, and the number of spins that win such a game stays as it was, so none was among the
        // new ones.
        const JsonDictionary all =
            client.Ask(REGENERATE_SPIN_RESULTS, Body(R"("reelName": "DEFAULT", "spinCount": 100)"));
        const auto spins = all.Get<JsonDictionary>("spinResults").Get<JsonList<JsonDictionary>>("results");
        EXPECT_EQ(spins.size(), 100U);
        EXPECT_EQ(won(spins), waiting);
    }
}

// ---- Missions of the day

// Some need an event: others take their place between two. All kinds have their day.
TEST_F(PlayTest, DealsFiveMissionsOnEachDay) {
    std::set<std::string> kinds;
    for (int day = 0; day < 60; ++day) {
        now += server::DAY;
        // A set, so that five entries also mean five different missions.
        std::set<std::string> today;
        for (const auto mission :
             client.Ask(GET_DAILY_MISSION_LIST).Get<JsonList<JsonDictionary>>("dailyMissions")) {
            today.insert(mission.Get<std::string>("dailyMissionID"));
            kinds.insert(mission.Get<std::string>("missionType"));
        }
        EXPECT_EQ(today.size(), 5U) << "on day " << day;
    }
    EXPECT_EQ(kinds.size(), 11U);
}

// It still counts for whoever wins the last one on that day.
TEST_F(PlayTest, DealsNoMissionForAPuzzlePieceWhenNoneIsLeft) {
    // The missions go round in five sets, and the one with the puzzle piece comes on days whose
    // number leaves 4 when divided by 5.
    constexpr std::int64_t SETS = 5, SET = 4;
    now = BeginOfPirates(now);
    while (now / server::DAY % SETS != SET) now += server::DAY;
    client.Login();
    server->game().Set("event_stage", 3);
    server->game().Set("chips", 100'000'000);
    server->game().SendBoss({"BOSS_0005", 1, 9});
    const auto isDealt = [&] { return client.Ask(GET_DAILY_MISSION_LIST).ToJSON().contains("DM_PIECE_1"); };
    EXPECT_TRUE(isDealt());
    // Each pass fills a sheet: fifteen pieces are set and the fall of the boss brings the last.
    // Three sheets are all there are.
    for (int sheet = 0; sheet < 3; ++sheet) {
        server->game().Set("pieces", 15);
        server->game().DealSpins(FIGHT);
        play = client.Ask(STAGE_START, R"({"id": "E00004", "missionIndex": 0})").Get<std::string>("playID");
        number = 0;
        Update(2);
        client.Ask(PLAY_END, Body(R"("missionState": 0)"));
    }
    EXPECT_TRUE(isDealt());
    // The next day of the same set. At most four days were skipped to reach the first one, so this
    // is at most the tenth day of the event, which still runs. The mission is missing because of
    // the puzzle.
    now += SETS * server::DAY;
    EXPECT_FALSE(isDealt());
}

TEST_F(PlayTest, CountsMissionsOfTheDayAndPaysThemOnce) {
    // Asks the server anew each time, so the progress is current. The result is an empty
    // dictionary when the day has no mission of that type.
    const auto find = [&](const std::string& type) {
        for (const auto mission :
             client.Ask(GET_DAILY_MISSION_LIST).Get<JsonList<JsonDictionary>>("dailyMissions")) {
            if (mission.Get<std::string>("missionType") == type) return mission;
        }
        return JsonDictionary();
    };
    Order("DEFAULT", {{250, 0}, {250, 0}});
    Start();
    Bet(200);
    // Wins 500 chips before the missions of the day are open, and these are not counted later
    // either: the progress below is 500 and not 1000.
    Update(1);
    EXPECT_EQ(find("PAYOUT_CHIP").Get<std::int64_t>("progress"), 0) << "they are not open yet";
    server->game().Set("stage", 4);
    Update(1);
    EXPECT_EQ(find("PAYOUT_CHIP").Get<std::int64_t>("progress"), 500) << "as the server has settled it";

    const JsonDictionary quest = find("CLEAR_MISSION");
    const std::string entry =
        R"("index": 0, "dailyMissionID": ")" + quest.Get<std::string>("dailyMissionID") + "\"";
    // One step is not enough for this mission. The unknown ID beside it is passed over and does
    // not make the request fail.
    client.Ask(ACHIEVEMENT_DAILY_MISSION,
               R"({"params": [{"add": 1, )" + entry + R"(}, {"add": 5, "dailyMissionID": "no such"}]})");
    EXPECT_FALSE(find("CLEAR_MISSION").Get<bool>("cleared"));
    // Far too many steps are cut to the number that the mission requires.
    client.Ask(ACHIEVEMENT_DAILY_MISSION, R"({"params": [{"add": 999, )" + entry + "}]}");
    EXPECT_EQ(find("CLEAR_MISSION").Get<std::int64_t>("progress"), quest.Get<std::int64_t>("requiredNum"));
    EXPECT_EQ(find("COMPLETE_DAILY_MISSIONS").Get<std::int64_t>("progress"), 1);

    const std::string today = R"({"isAll": true, "dateID": ")" +
                              client.Ask(GET_DAILY_MISSION_LIST).Get<std::string>("dateID") + "\"}";
    // The first request pays one reward and the second none. The balance is the same both times,
    // so the gems were credited once.
    for (const std::size_t rewards : {1U, 0U}) {
        const JsonDictionary answer = client.Ask(GET_DAILY_MISSION_REWARD, today);
        EXPECT_EQ(answer.Get<JsonList<JsonDictionary>>("rewardList").size(), rewards);
        EXPECT_EQ(answer.Get<JsonDictionary>("balance").Get<std::int64_t>("freeGem"),
                  quest.Get<std::int64_t>("rewardGems"));
    }
}

// Whoever completes one at the last moment, or asks for its reward a moment too late, finds it in the gift
// box: once, also after a week, and not what was paid in time.
TEST_F(PlayTest, PutsWhatADayHasLeftUnpaidIntoTheGiftBox) {
    // Reading the gifts does not take them out, so the list grows with each pass. Others are left
    // out by their text.
    const auto gifts = [&] {
        std::vector<std::string> found;
        for (const auto gift : client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts")) {
            if (gift.Get<std::string>("text") == "Daily missions")
                found.push_back(
                    fmt::format("{} {}", gift.Get<std::int64_t>("num"), gift.Get<std::string>("itemID")));
        }
        return found;
    };
    std::vector<std::string> expected;
    for (const std::int64_t pause : {std::int64_t{1}, server::DAY, 7 * server::DAY}) {
        // Two milliseconds before midnight. With the shortest pause the clock then moves on by 2
        // and stands exactly at the beginning of the next day.
        now = (now / server::DAY + 1) * server::DAY - 2;
        const JsonDictionary today = client.Ask(GET_DAILY_MISSION_LIST);
        std::vector<JsonDictionary> missions;
        for (const auto mission : today.Get<JsonList<JsonDictionary>>("dailyMissions")) {
            const std::string type = mission.Get<std::string>("missionType");
            // Leaves out the two that the client cannot complete by a report: the server counts
            // won chips itself, and the other depends on the rest of the missions.
            if (type != "PAYOUT_CHIP" && type != "COMPLETE_DAILY_MISSIONS") missions.push_back(mission);
        }
        const auto complete = [&](const JsonDictionary& mission) {
            client.Ask(ACHIEVEMENT_DAILY_MISSION,
                       fmt::format(R"({{"params": [{{"add": 99, "dailyMissionID": "{}"}}]}})",
                                   mission.Get<std::string>("dailyMissionID")));
        };
        const std::string reward =
            R"({"isAll": true, "dateID": ")" + today.Get<std::string>("dateID") + "\"}";
        const auto ask = [&] {
            return client.Ask(GET_DAILY_MISSION_REWARD, reward)
                .Get<JsonList<JsonDictionary>>("rewardList")
                .size();
        };
        // Completed and paid on the same day, so it must not turn up in the gift box.
        complete(missions[0]);
        EXPECT_EQ(ask(), 1U);
        // Completed but not asked for. Its reward is either chips or gems, and the expected gift
        // follows from that.
        complete(missions[1]);
        const std::int64_t chips = missions[1].Get<std::int64_t>("rewardChips");
        expected.push_back(chips > 0
                               ? fmt::format("{} ITEM_FCHIP", chips)
                               : fmt::format("{} ITEM_FGEM", missions[1].Get<std::int64_t>("rewardGems")));
        now += 1 + pause;
        EXPECT_EQ(ask(), 0U) << "that day is over";
        EXPECT_EQ(gifts(), expected);
        // Back on the day that was already closed. Its reward lies in the gift box, so asking for
        // it again must not pay it a second time.
        now -= 1 + pause;  // a clock that was ahead
        EXPECT_EQ(ask(), 0U);
        now += 1 + pause;
        // Passes into the new day once more, which must not put the same reward into the box
        // again.
        client.Ask(GET_DAILY_MISSION_LIST);
        EXPECT_EQ(gifts(), expected);
    }
    // The gifts were made while the texts were English. That the old ones now read in German shows
    // that the text is chosen when they are asked for.
    client.Ask(SAVE_CONFIG, R"({"lang": 5})");
    EXPECT_EQ(client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts")[0].Get<std::string>("text"),
              "Tagesmissionen")
        << "in the language that the player reads now";
}

}  // namespace
