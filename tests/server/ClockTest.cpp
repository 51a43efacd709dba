// A clock that was wrong for a while: nobody is locked out by it, and no day is paid twice.
#include "ServerTest.h"
#include "core/JsonList.h"
#include "server/Days.h"

using namespace PjSystem;
using server::DAY, server::HOUR;

namespace {

// Moves the time of the server forwards and backwards under a player and checks that dates stored
// while it was wrong neither block nor pay anyone later. EndOfRound and Films go through the same
// requests as a real client, so each call spins or watches and changes what is stored. The order
// of calls within a test is therefore part of what it checks.
class ClockTest : public ServerTest {
protected:
    ClockTest() { client.Login(); }

    // When the round of the tournament ends that the player is in after a spin.
    std::int64_t EndOfRound() {
        server.game().Set("stage", 4);  // or there is no tournament yet
        // The play is started once and then kept over the jumps of the clock; number goes up with
        // each spin that is reported.
        if (play.empty())
            play = client.Ask(SLOT_START, R"({"id": "SLOT_FAFNIR_01"})").Get<std::string>("playID");
        const auto answer = client.Ask(
            PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": 1, "number": {}}})", play, ++number));
        return answer.Get<JsonDictionary>("quickTournamentResponse").Get<std::int64_t>("end");
    }
    // Watches a film and returns the gems for it, 0 if it was not due.
    std::int32_t Films() {
        return client.Ask(FINISH_REWARDED_AD, R"({"rewardID": "RewardedAd001"})")
            .Get<std::int32_t>("obtainedGem");
    }

    TestClient client{settings, server.address()};
    std::string play;
    std::int32_t number = 0;
};

TEST_F(ClockTest, NobodyWaitsForADateThatWasWrong) {
    // The bonus and the film of this year ahead leave dates behind that lie far in the future once
    // the clock is put right.
    now += 365 * DAY;
    EXPECT_TRUE(client.Ask(COLLECT_BONUS).Get<bool>("isSuccess"));
    EXPECT_GT(Films(), 0);
    EndOfRound();
    now += DAY;
    EndOfRound();
    // A round of tomorrow has been played by now. The answer must be a round that ends within the
    // hour, not the one of tomorrow.
    now -= DAY;
    EXPECT_LT(EndOfRound(), now + HOUR) << "another one, since nobody plays a round twice";
    // Together the steps cancel out, +365 +1 -1 -365, so this is the time of the beginning. The
    // bonus is paid despite its later date, but not a second time.
    now -= 365 * DAY;
    EXPECT_TRUE(client.Ask(COLLECT_BONUS).Get<bool>("isSuccess"));
    EXPECT_FALSE(client.Ask(COLLECT_BONUS).Get<bool>("isSuccess")) << "once";
    EXPECT_GT(Films(), 0);
    EXPECT_EQ(Films(), 0) << "after a pause only";
    EXPECT_LT(EndOfRound(), now + HOUR);
}

TEST_F(ClockTest, GoesBackOverMidnightWithoutANewDay) {
    server.game().Set("stage", 5);
    // The place in the row of days, or -1 if the login brings no bonus. The login itself uses up
    // the bonus of the day, so it is called once for each row.
    const auto dayInRow = [&] {
        const JsonDictionary login = client.Ask(USER_LOGIN);
        if (!login.ContainsKey("consecutiveLoginBonus")) return -1;
        return login.Get<JsonDictionary>("consecutiveLoginBonus").Get<std::int32_t>("bonusIndex");
    };
    // Reports 99 steps for every mission of the day, more than enough to finish them, then
    // collects all at once and returns how many rewards came.
    const auto rewards = [&] {
        const JsonDictionary list = client.Ask(GET_DAILY_MISSION_LIST);
        for (const auto mission : list.Get<JsonList<JsonDictionary>>("dailyMissions")) {
            client.Ask(ACHIEVEMENT_DAILY_MISSION,
                       fmt::format(R"({{"params": [{{"add": 99, "dailyMissionID": "{}"}}]}})",
                                   mission.Get<std::string>("dailyMissionID")));
        }
        return client
            .Ask(GET_DAILY_MISSION_REWARD,
                 fmt::format(R"({{"isAll": true, "dateID": "{}"}})", list.Get<std::string>("dateID")))
            .Get<JsonList<JsonDictionary>>("rewardList")
            .size();
    };
    // One day back and forward again gives nothing, as both days are paid, and the next new day
    // goes on with 2. The jump of 90 days starts the row at 0, and so does the way back, but the
    // missions of that day have been paid before.
    const struct {
        std::int64_t later;
        std::int32_t day;
        bool isPaid;
    } rows[] = {{1, 0, true}, {1, 1, true},  {-1, -1, false}, {1, -1, false},
                {1, 2, true}, {90, 0, true}, {-90, 0, false}, {1, 1, true}};
    for (const auto& row : rows) {
        now += row.later * DAY;
        EXPECT_EQ(dayInRow(), row.day) << row.later;
        // Not asked after the jump of 90 days, so that the missions of a wrong date are left
        // alone.
        if (row.later < 2) EXPECT_EQ(rewards() > 0, row.isPaid) << row.later;
    }
}

TEST_F(ClockTest, TakesNoItemsOfTheEventThatRuns) {
    const auto items = [&] {
        client.Login();
        return client.Ask(GET_USER_ITEM_LIST).ToJSON();
    };
    items();
    server.game().Set("ITEM_CITEM_0010", 350);
    const std::string collected = items();
    EXPECT_NE(collected.find("350"), std::string::npos);
    // 24 days on another event runs, 36 days on the same one in its next round. Both begin without
    // items, yet the way back must find the old ones unchanged.
    now += 24 * DAY;
    EXPECT_EQ(items().find("350"), std::string::npos) << "another event begins with nothing";
    now -= 24 * DAY;
    EXPECT_EQ(items(), collected);
    now += 36 * DAY;
    EXPECT_EQ(items().find("350"), std::string::npos) << "the next round of the same event";
}

TEST_F(ClockTest, LeavesPlayersWhereTheyAreOnTheMapOfAnEvent) {
    const auto stages = [&] {
        client.Login();
        return client.Ask(GET_MY_DATA).Get<JsonList<JsonDictionary>>("eventStage").ToJSON();
    };
    const std::string beginning = stages();
    server.game().Set("event_stage", 5);
    const std::string reached = stages();
    EXPECT_NE(reached, beginning);
    now += 36 * DAY;
    EXPECT_EQ(stages(), beginning) << "the next round of the same event";
    // Back in the earlier round the player stands where he was, although the later round has been
    // looked at in between.
    now -= 36 * DAY;
    EXPECT_EQ(stages(), reached);
}

TEST_F(ClockTest, RunsInTheFirstHoursOfAll) {
    // Five hours after the beginning of unix time, where taking a day from the clock gives a
    // number below zero.
    now = 5 * HOUR;
    client.Login();
    EXPECT_GT(EndOfRound(), now);
}

}  // namespace
