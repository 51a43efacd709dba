// Who wins the most, as the server counts it.
#include "ServerTest.h"
#include "core/JsonList.h"
#include "server/Days.h"

using namespace PjSystem;
using server::DAY;
using server::MINUTE;

namespace {

using Records = JsonList<JsonDictionary>;

// Plays slots through test clients and checks the rankings that the server answers with: those of
// a day, of an event, of the short tournament and of the leader board, and the prizes they pay. A
// Player holds one client and the play it has open, so Begin or Start must come before Update,
// which reports spins under that play. Order fixes payouts beforehand where a test has to compute
// scores or balances. Tests move the inherited clock "now" to end a day or a round and then ask
// for results. Since server.game() speaks of the player served last, Chips() and Set() depend on
// who asked just before.
class RankingTest : public ServerTest {
protected:
    // Milliseconds in UTC. Adding DAY lands on 10:00 of a later day, and taking off ten hours
    // gives midnight, which the last test uses to find the end of the event.
    static constexpr std::int64_t MORNING = 1'767'348'000'000;  // 2026-01-02 10:00, while an event runs

    RankingTest() : ServerTest(MORNING) {}

    struct Player {
        TestClient client;
        std::string id = {};  // the public one
        std::string play = {};
        // Of the last update sent in this play; the first one carries 1.
        std::int32_t number = 0;

        // Takes over the id of the new play and restarts the count, as both belong together: an
        // Update after this speaks of the new play only.
        JsonDictionary Begin(GameRequestCode::ID code, const std::string& param) {
            const JsonDictionary answer = client.Ask(code, param);
            play = answer.Get<std::string>("playID");
            number = 0;
            return answer;
        }
        // With the lowest bet.
        JsonDictionary Start() {
            // This answer is kept and returned, not that of the bet change, because it is the one
            // that carries rankings and the result of a tournament.
            const JsonDictionary answer = Begin(SLOT_START, R"({"id": "SLOT_FAFNIR_01"})");
            // At a bet of 100 a payout in percent is also the win in chips: 250 pays 250. Event
            // stages are opened with Begin instead and keep their own bet.
            client.Ask(BET_CHANGE, fmt::format(R"({{"playID": "{}", "bet": {{"price": 100}}}})", play));
            return answer;
        }
        JsonDictionary Update(std::int32_t spins) {
            // The count rises before it is sent, so three calls in one play send 1, 2 and 3,
            // however many spins each of them reports.
            return client.Ask(PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": {}, "number": {}}})",
                                                       play, spins, ++number));
        }
    };
    // Stage 4 is the first at which tournaments appear; a player made with stage 3 gets none.
    Player NewPlayer(std::int64_t stage = 4) {
        Player player{TestClient(settings, server.address())};
        player.client.Login();
        player.id = player.client.Ask(GET_MY_DATA).Get<std::string>("id");
        // Must follow this player's own requests directly, as it changes whoever was served last.
        server.game().Set("stage", stage);
        return player;
    }
    // Deals these payouts, in percent of the bet, to whoever asks next.
    void Order(std::initializer_list<std::int64_t> payouts,
               const char* grid = "3,4,5,6,7,8,9,10,11,3,4,5,6,7,8") {
        // Builds a JSON list by hand: {250, 0} becomes two results with one comma between them,
        // since only the first finds the string empty. All of them share the same grid, and the
        // tests pass one of 12 numbers instead of 15 for event stages.
        std::string results;
        for (const std::int64_t payout : payouts) {
            results +=
                fmt::format(R"({}{{"reel": "DEFAULT", "payout": {}, "counters": {{}}, "reels": [[{}]]}})",
                            results.empty() ? "" : ",", payout, grid);
        }
        server.game().DealSpins("[" + results + "]");
    }
    // The chips of the player who was served last.
    std::int64_t Chips() { return JsonDictionary(server.game().User()).Get<std::int64_t>("freeChip"); }
    // Gives -1 for a player who is not listed, which differs from a listed player with a score of
    // 0.
    static std::int64_t ScoreOf(const Player& player, const JsonDictionary& ranking) {
        for (const auto entrant : ranking.Get<Records>("entrants")) {
            if (entrant.Get<std::string>("searchID") == player.id) return entrant.Get<std::int64_t>("score");
        }
        return -1;
    }
};

// Follows one group through its day: ann wins, ben only looks in, and the stranger never joins.
// The next day shows what each of them may see and collect.
TEST_F(RankingTest, RanksADayInGroupsAndPaysOnTheNext) {
    Player ann = NewPlayer(), ben = NewPlayer(), stranger = NewPlayer();
    // At the lowest bet these come to 250 + 0 + 5'000'000'000 chips. The test adds up the wins
    // that the answer reports and compares the score with that sum.
    Order({250, 0, 5'000'000'000});
    ann.Start();
    const JsonDictionary update = ann.Update(3);
    std::int64_t won = 0;
    for (const auto spin : update.Get<JsonDictionary>("history").Get<Records>("spin"))
        won += spin.Get<std::int64_t>("win");
    const JsonDictionary day = update.Get<JsonDictionary>("groupRankingResponse");
    EXPECT_GE(won, 5'000'000'000);
    EXPECT_EQ(ScoreOf(ann, day), won);
    EXPECT_EQ(day.Get<Records>("entrants").size(), 16U) << "with room for more players";
    const auto id = day.Get<std::int64_t>("rankingID");

    // Opening a machine is enough to be shown the group; ben has not spun yet.
    const JsonDictionary seen = ben.Start().Get<JsonDictionary>("groupRankingResponse");
    EXPECT_EQ(seen.Get<std::int64_t>("rankingID"), id) << "players meet in the same group";
    EXPECT_EQ(ScoreOf(ann, seen), won);
    EXPECT_TRUE(ann.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift").empty()) << "the day is not over";

    // The same hour of the next day, so the ranking of the first day has ended.
    now = MORNING + DAY;
    const std::string asked = fmt::format(R"({{"rankingID": {}}})", id);
    const JsonDictionary last = ann.client.Ask(GET_G_RANKING, asked);
    EXPECT_EQ(ScoreOf(ann, last), won);
    // The start value lies above the scores expected here, so the first comparison passes and the
    // later ones check that scores never rise down the list. A place of 0 means that ann was not
    // found.
    std::int64_t place = 0, before = 1LL << 60;
    for (const auto entrant : last.Get<Records>("entrants")) {
        EXPECT_LE(entrant.Get<std::int64_t>("score"), before);
        before = entrant.Get<std::int64_t>("score");
        if (entrant.Get<std::string>("searchID") == ann.id) place = entrant.Get<std::int64_t>("rank");
    }
    EXPECT_TRUE(stranger.client.Ask(GET_G_RANKING, asked).Get<Records>("entrants").empty())
        << "a group tells its members only";

    const auto chips = [](const JsonDictionary& user) {
        return user.Get<JsonDictionary>("core").Get<std::int64_t>("free");
    };
    // Read before the gifts are asked for, because that request itself pays the prize into the
    // balance.
    const std::int64_t owned = chips(ann.client.Ask(GET_MY_DATA));
    const JsonDictionary answer = ann.client.Ask(GET_SPECIAL_GIFT);
    ASSERT_EQ(answer.Get<Records>("gift").size(), 1U);
    const JsonDictionary gift = answer.Get<Records>("gift")[0];
    EXPECT_EQ(gift.Get<std::string>("sender"), std::to_string(id));
    EXPECT_EQ(gift.Get<std::int32_t>("senderType"), 5);
    EXPECT_FALSE(gift.Get<std::string>("itemID").empty());
    // Prizes by place, the first at index 0: place 3 pays REWARDS[2], 200'000'000.
    constexpr std::int64_t REWARDS[] = {500'000'000, 300'000'000, 200'000'000,
                                        150'000'000, 120'000'000, 100'000'000};
    // Stops the test here, since a place of 0 or 7 would read outside REWARDS. Which of the six
    // places ann takes is left open, as the other entrants have scores of their own.
    ASSERT_TRUE(1 <= place && place <= 6) << place;
    EXPECT_EQ(gift.Get<std::int64_t>("num"), REWARDS[place - 1]);
    EXPECT_EQ(chips(answer.Get<JsonDictionary>("user")), owned + REWARDS[place - 1]);
    EXPECT_TRUE(ann.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift").empty()) << "each is given once";
    EXPECT_TRUE(ben.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift").empty())
        << "nothing won, nothing gained";
}

// Who lets a guest begin the day would else have a beginner's rivals, and in the tournament beginners would
// have no chance beside others.
TEST_F(RankingTest, KeepsBeginnersAmongThemselves) {
    // Plays one spin as a fresh player of the given level and returns the numbers of the day's
    // group and of the tournament round. The level is set before Start, so that it is known when
    // the groups are chosen.
    const auto groupsAt = [this](std::int64_t level) {
        Player player = NewPlayer();
        server.game().Set("level", level);
        player.Start();
        const JsonDictionary update = player.Update(1);
        const auto group = [&](const char* ranking) {
            return update.Get<JsonDictionary>(ranking).Get<std::int64_t>("rankingID");
        };
        return std::pair(group("groupRankingResponse"), group("quickTournamentResponse"));
    };
    const auto beginners = groupsAt(1);
    // The last served is still the player of level 1. With the founder now at 25, a newcomer of
    // level 5 must still find that group, and one of level 35 must not.
    server.game().Set("level", 25);  // of the founder, who has played on
    const auto regulars = groupsAt(35);
    EXPECT_NE(regulars.first, beginners.first);
    EXPECT_NE(regulars.second, beginners.second);
    // These bring each round to two players, the most it admits; a third of the same kind would
    // get another round and fail the comparison.
    EXPECT_EQ(groupsAt(5), beginners);
    EXPECT_EQ(groupsAt(30), regulars);
}

TEST_F(RankingTest, LeavesOtherGiftsToTheirOwnWindow) {
    Player ann = NewPlayer();
    Order({250});
    ann.Start();
    const auto day = ann.Update(1).Get<JsonDictionary>("groupRankingResponse");
    // Ends the day, so that its prize waits beside the welcome gift asked for below: two gifts in
    // one answer.
    now = MORNING + DAY;
    ann.client.Login();
    ann.client.Ask(GET_GIFT_LINK_ITEM, R"({"itemID": "WELCOME"})");
    EXPECT_EQ(ann.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift").size(), 2U);
    // Asking for the ranking counts as having seen its result. The prize is therefore not told
    // again after the next login, while the other gift is.
    ann.client.Ask(GET_G_RANKING, fmt::format(R"({{"rankingID": {}}})", day.Get<std::int64_t>("rankingID")));
    ann.client.Login();  // the game was closed while the result was shown
    const auto again = ann.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift");
    ASSERT_EQ(again.size(), 1U);
    EXPECT_EQ(again[0].Get<std::int64_t>("num"), 5'000'000);
}

// The win of 100'000'000'000 chips puts ann first by balance and by today's payout, but a single
// spin cannot make her first by number of wins.
TEST_F(RankingTest, TellsWhoIsTheBestOfAll) {
    Player ann = NewPlayer();
    Order({100'000'000'000});
    ann.Start();
    ann.Update(1);
    const auto isAnn = [&](const auto& entrant) {
        return entrant.template Get<std::string>("searchID") == ann.id;
    };
    std::map<std::string, std::string> best;
    for (const auto list : ann.client.Ask(GET_LEADER_BOARD, R"({"isEvent": false, "eventID": ""})")
                               .Get<Records>("groupRankingList")) {
        const auto entrants = list.Get<Records>("entrants");
        EXPECT_GE(entrants.size(), 60U);
        EXPECT_EQ(std::ranges::count_if(entrants, isAnn), 1) << "her own row";
        // The type alone is not unique: DAILY_TOTAL_PAYOUT comes with 0 for today and 1 for
        // yesterday, so the number is part of the key.
        best[list.Get<std::string>("rankingType") + std::to_string(list.Get<std::int32_t>("rankingID"))] =
            entrants[0].Get<std::string>("searchID");
        if (list.Get<std::string>("rankingType") != "BALANCE_RANKING") continue;
        // Row 1 is used because row 0 of this list is ann herself. The balance shown to a friend
        // must agree with the score in the ranking.
        const JsonDictionary asked =
            ann.client.Ask(SEND_FRIEND_REQUEST,
                           fmt::format(R"({{"searchID": "{}"}})", entrants[1].Get<std::string>("searchID")));
        EXPECT_EQ(asked.Get<JsonDictionary>("userData").Get<JsonDictionary>("core").Get<std::int64_t>("free"),
                  entrants[1].Get<std::int64_t>("score"))
            << "as the list of friends has it";
    }
    // Has to come before the lookups below, as operator[] would add a missing key and raise the
    // size.
    EXPECT_EQ(best.size(), 4U);
    EXPECT_EQ(best["BALANCE_RANKING0"], ann.id);
    EXPECT_EQ(best["DAILY_TOTAL_PAYOUT0"], ann.id);
    EXPECT_NE(best["DAILY_TOTAL_PAYOUT1"], ann.id) << "yesterday she was not here";
    EXPECT_NE(best["DAILY_WIN_COUNT0"], ann.id);
}

// Takes ann through a round won, a round lost and one that ends while she is away, and checks that
// each prize is paid once.
TEST_F(RankingTest, LeadsFromRoundToRoundOfTheTournament) {
    Player ann = NewPlayer(), ben = NewPlayer();
    const auto round = [](const JsonDictionary& update) {
        return update.Get<JsonDictionary>("quickTournamentResponse");
    };
    Order({0, 1'000'000'000, 0, 1, 0, 1'000'000'000, 0});
    ann.Start();
    const JsonDictionary first = round(ann.Update(1));
    EXPECT_EQ(first.Get<Records>("entrants").size(), 5U);
    EXPECT_FALSE(first.ContainsKey("result"));

    ben.Start();
    const JsonDictionary joined = round(ben.Update(1));
    EXPECT_EQ(joined.Get<std::int64_t>("rankingID"), first.Get<std::int64_t>("rankingID"));
    EXPECT_EQ(joined.Get<Records>("entrants").size(), 5U) << "somebody has made room";
    // The round keeps its number when ben joins, but the id of the group changes with its members.
    EXPECT_NE(joined.Get<std::string>("groupID"), first.Get<std::string>("groupID"));

    now = MORNING + 5 * MINUTE + 1'000;  // the win that ended with the round still counts
    const JsonDictionary update = ann.Update(1);
    const JsonDictionary result = round(update).Get<JsonDictionary>("result");
    EXPECT_EQ(result.Get<std::int64_t>("rankingID"), first.Get<std::int64_t>("rankingID"));
    EXPECT_EQ(result.Get<std::int32_t>("rank"), 1);
    EXPECT_EQ(result.Get<std::int64_t>("chip"), 5'000'000);
    EXPECT_EQ(result.Get<Records>("users")[0].Get<std::int64_t>("payout"), 1'000'000'000);
    // The starting chips, the win, two bets of 100 and the prize: 1'005'999'800 in all.
    EXPECT_EQ(update.Get<std::int64_t>("freeChips"), 1'000'000 + 1'000'000'000 - 200 + 5'000'000)
        << "paid with the same answer";
    EXPECT_EQ(round(update).Get<std::int32_t>("winCount"), 1);
    EXPECT_FLOAT_EQ(round(update).Get<float>("rewardScale"), 1.1F);
    EXPECT_GT(round(update).Get<std::int64_t>("end"), now) << "there is always a round that goes on";

    ann.Update(2);
    // Long enough for the next round to end as well. Last of five pays nothing and sets the count
    // of wins back to 0.
    now = MORNING + 20 * MINUTE;
    const JsonDictionary lost = round(ann.Update(1));
    EXPECT_EQ(lost.Get<JsonDictionary>("result").Get<std::int32_t>("rank"), 5);
    EXPECT_EQ(lost.Get<JsonDictionary>("result").Get<std::int64_t>("chip"), 0);
    EXPECT_EQ(lost.Get<std::int32_t>("winCount"), 0);

    ann.Update(1);
    // Valid for ann only because her update was the last request; ben plays below, and ann is
    // served again before Chips() is read once more.
    const std::int64_t before = Chips();
    now = now + 30 * DAY;  // long after others have played on
    ben.Start();
    ben.Update(1);
    const JsonDictionary late = round(ann.Start()).Get<JsonDictionary>("result");
    EXPECT_GT(late.Get<std::int64_t>("chip"), 0);
    EXPECT_EQ(Chips(), before + late.Get<std::int64_t>("chip"));
    // Opening the machine again repeats the result but does not pay again. The first update after
    // it ends the repetition, and its spin costs the 100 chips missing below.
    EXPECT_TRUE(round(ann.Start()).Get<JsonDictionary>("result").Get<bool>("isToldAgain"));
    EXPECT_FALSE(round(ann.Update(1)).ContainsKey("result"));
    EXPECT_EQ(Chips(), before + late.Get<std::int64_t>("chip") - 100) << "paid once";

    Player newcomer = NewPlayer(3);
    newcomer.Start();
    EXPECT_FALSE(newcomer.Update(1).ContainsKey("quickTournamentResponse"));
}

// Somebody with five accounts would else have all prizes for the lowest bet.
TEST_F(RankingTest, LetsAtMostTwoPlayersIntoARoundOfTheTournament) {
    std::map<std::int64_t, int> players;
    for (int i = 0; i < 4; ++i) {
        // Each pass makes a new account, while the rounds on the server stay, so the four meet
        // whatever room the earlier ones left.
        Player player = NewPlayer();
        player.Start();
        const auto round = player.Update(1).Get<JsonDictionary>("quickTournamentResponse");
        EXPECT_EQ(round.Get<Records>("entrants").size(), 5U);
        ++players[round.Get<std::int64_t>("rankingID")];
    }
    ASSERT_EQ(players.size(), 2U);
    // Four players in two rounds, so two in the first means two in the other.
    EXPECT_EQ(players.begin()->second, 2);
}

// Or their file would grow with every day.
TEST_F(RankingTest, ForgetsRoundsOfTheTournamentThatAllHaveHeardOf) {
    Player ann = NewPlayer();
    ann.Start();
    constexpr int DAYS = 6;
    for (int day = 0; day < DAYS; ++day) {
        // Each day ends the round of the day before, and the update that follows tells ann its
        // result, after which that round may go.
        now = MORNING + day * DAY;
        ann.Update(1);
    }
    // A second connection to the file that the server writes, to count rows no request would show.
    server::Database players(folder / "players.db");
    // Each entrant has a score row of its own, so the second query counts distinct rounds, not
    // rows. Six days may leave three at most, but not zero, as the current round must remain.
    for (const char* const rows : {"ranking_group WHERE contest = 'ROUND'",
                                   "(SELECT DISTINCT number FROM ranking_score WHERE contest = 'ROUND')"}) {
        auto count = players.Query(fmt::format("SELECT count(*) FROM {}", rows));
        ASSERT_TRUE(count.Next());
        EXPECT_GT(count.Int(0), 0) << rows;
        EXPECT_LE(count.Int(0), DAYS / 2) << rows;
    }
}

// No machine of an event shows tournaments: the result and its prize wait for another one.
TEST_F(RankingTest, EndsNoRoundOfTheTournamentInAnEvent) {
    Player ann = NewPlayer();
    Order({1'000'000'000});
    ann.Start();
    ann.Update(1);
    now = MORNING + 5 * MINUTE + 10'000;
    // A payout of 100 percent only returns the bet. The balance thus cannot rise during the event
    // unless the prize is paid too early.
    Order({100}, "3,4,5,6,7,8,9,10,11,3,4,5");
    ann.Begin(STAGE_START, R"({"id": "E00002", "missionIndex": 0})");
    const std::int64_t before = Chips();
    EXPECT_FALSE(ann.Update(1).ContainsKey("quickTournamentResponse"));
    EXPECT_LE(Chips(), before);

    // Taken after the spin of the event, so that the difference at the end is the prize alone.
    const std::int64_t after = Chips();
    const JsonDictionary told = ann.Start().Get<JsonDictionary>("quickTournamentResponse");
    const JsonDictionary result = told.Get<JsonDictionary>("result");
    EXPECT_EQ(result.Get<std::int64_t>("chip"), 5'000'000);
    EXPECT_EQ(result.Get<Records>("users")[0].Get<std::int64_t>("payout"), 1'000'000'000)
        << "what was won after the end is not part of it";
    EXPECT_EQ(Chips(), after + 5'000'000);
}

TEST_F(RankingTest, ShowsFriendsOnTheMapOfTheEventAsTheRankingDoes) {
    Player ann = NewPlayer();
    std::int64_t stages = 0;
    // The first pass only sets the starting sum; later ones must exceed the sum before them.
    for (const std::int64_t days : {0, 3, 5}) {
        now = MORNING + days * DAY;
        std::map<std::string, std::int64_t> items;
        const auto rankings =
            ann.client.Ask(GET_EVENT_RANKING, R"({"eventID": "EVENT_0017", "type": "WORLD"})")
                .Get<Records>("groupRankingList");
        // The second list ranks by items collected, the first by chips won. Only the second can be
        // compared with eventItemNum.
        for (const auto entrant : rankings[1].Get<Records>("entrants"))
            items[entrant.Get<std::string>("searchID")] = entrant.Get<std::int64_t>("score");

        const auto friends = ann.client.Ask(GET_FRIENDS, R"({"fbIDs": ["10001", "10002", "10004", "10005"]})")
                                 .Get<JsonDictionary>("fbFriends")
                                 .Get<Records>("users");
        ASSERT_EQ(friends.size(), 4U);
        std::int64_t sum = 0;
        for (const auto user : friends) {
            // at() throws for a friend who is missing from the world ranking, so absence fails the
            // test too.
            EXPECT_EQ(user.Get<std::int64_t>("eventItemNum"), items.at(user.Get<std::string>("id")));
            const JsonDictionary event = user.Get<Records>("eventStage")[0];
            EXPECT_EQ(event.Get<std::string>("eventId"), "EVENT_0017");
            sum += event.Get<std::int64_t>("stage");
        }
        if (days > 0) EXPECT_GT(sum, stages) << days;
        if (days > 0) EXPECT_GT(std::ranges::max(items | std::views::values), 0) << days;
        stages = sum;
    }
    // No friend gets beyond stage 9, and there are four of them.
    EXPECT_LE(stages, 4 * 9);
}

TEST_F(RankingTest, RanksEventsByTheirRounds) {
    Player ann = NewPlayer();
    EXPECT_FALSE(ann.Start().ContainsKey("eventGroupRankingResponse")) << "free play is no part of it";
    Order({100'000'000'000}, "3,4,5,6,7,8,9,10,11,3,4,5");
    ann.Begin(STAGE_START, R"({"id": "E00002", "missionIndex": 0})");
    const JsonDictionary event = ann.Update(1).Get<JsonDictionary>("eventGroupRankingResponse");
    EXPECT_EQ(event.Get<std::string>("eventID"), "EVENT_0017");
    EXPECT_TRUE(event.Get<bool>("isGrouped"));
    EXPECT_EQ(event.Get<Records>("groupRankingList").size(), 2U);

    constexpr const char* GROUP_OF = R"({"eventID": "EVENT_0017", "type": "GROUP"})";
    constexpr const char* WORLD = R"({"eventID": "EVENT_0017", "type": "WORLD"})";
    // Reads the first row of the first list without checking for one, so it must only be used
    // where a ranking exists; the empty group of the next round is tested separately.
    const auto winner = [&](const char* param) {
        return ann.client.Ask(GET_EVENT_RANKING, param)
            .Get<Records>("groupRankingList")[0]
            .Get<Records>("entrants")[0];
    };
    EXPECT_EQ(winner(GROUP_OF).Get<std::string>("searchID"), ann.id);
    EXPECT_EQ(winner(WORLD).Get<std::string>("searchID"), ann.id);
    const auto hasPast = [&](const char* id) {
        for (const auto past : ann.client.Ask(GET_EVENT_RANKING_HISTORY_LIST).Get<Records>("eventList")) {
            if (past.Get<std::string>("eventID") == id) return true;
        }
        return false;
    };
    EXPECT_FALSE(hasPast("EVENT_0017"));

    now = MORNING + DAY;
    ann.Start();
    // Twenty spins on a second day, so that two rankings of a day wait behind that of the event.
    for (int i = 0; i < 4; ++i) ann.Update(5);

    // How the event has ended is told by itself, before the days on which it was played, and until it has
    // been seen.
    now = MORNING + 10 * DAY;
    ann.client.Login();
    EXPECT_TRUE(hasPast("EVENT_0017"));
    // Collects the gifts on offer and opens the ranking behind each, which marks it as seen.
    // Calling it therefore changes what the next call returns; the length in days tells an event,
    // 10, from a day, 1.
    const auto nextResults = [&] {
        std::vector<std::int64_t> days;  // that each ranking took
        for (const auto gift : ann.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift")) {
            const auto ranking = ann.client.Ask(
                GET_G_RANKING, fmt::format(R"({{"rankingID": {}}})", gift.Get<std::string>("sender")));
            days.push_back((ranking.Get<std::int64_t>("end") - ranking.Get<std::int64_t>("start")) / DAY);
        }
        return days;
    };
    // Looks at the gift without opening its ranking, so the same result must come again after the
    // login.
    EXPECT_EQ(ann.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift").size(), 1U);
    ann.client.Login();  // the game was closed before its window opened
    EXPECT_EQ(nextResults(), std::vector<std::int64_t>{10});
    ann.client.Login();
    EXPECT_EQ(nextResults(), std::vector<std::int64_t>{1});
    EXPECT_EQ(nextResults(), std::vector<std::int64_t>{1});
    EXPECT_EQ(nextResults(), std::vector<std::int64_t>{});
    std::vector<std::string> cards;
    now = MORNING + 60 * DAY;
    for (const auto gift : ann.client.Ask(GET_GIFT).Get<Records>("gifts"))
        cards.push_back(gift.Get<std::string>("itemID"));
    EXPECT_EQ(std::ranges::count(cards, "CARD_ID_dragon"), 1)
        << "though the best of the group and of the world";

    // The clock goes back here, from day 60 to day 36, which falls into the next round of the
    // event.
    now = MORNING + 36 * DAY;  // the next round begins anew
    EXPECT_TRUE(ann.client.Ask(GET_EVENT_RANKING, GROUP_OF).Get<Records>("groupRankingList").empty());
    EXPECT_NE(winner(WORLD).Get<std::string>("searchID"), ann.id);
}

// An event's result comes before that of its last day, and there is one with each visit.
TEST_F(RankingTest, TellsWhoeverComesOnceADayOfYesterday) {
    Player ann = NewPlayer();
    // The last day of the event, so the event and the ranking of that day end at the same
    // midnight.
    now = MORNING + 8 * DAY;
    Order({100'000'000'000}, "3,4,5,6,7,8,9,10,11,3,4,5");
    ann.Begin(STAGE_START, R"({"id": "E00002", "missionIndex": 0})");
    ann.Update(1);
    Order({250, 250, 250});
    for (int i = 0; i < 3; ++i) {
        ann.Start();
        ann.Update(1);
        now += DAY;
        ann.client.Login();
        const JsonDictionary gift = ann.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift").front();
        const std::string asked = fmt::format(R"({{"rankingID": {}}})", gift.Get<std::string>("sender"));
        // Division drops the time of day: 10:00 on the 11th becomes 00:00 on the 11th, the moment
        // at which the 10th ended. The first pass meets this with the event, the later ones with
        // the day just played.
        EXPECT_EQ(ann.client.Ask(GET_G_RANKING, asked).Get<std::int64_t>("end"), now / DAY * DAY) << i;
    }
    // The ranking of the event's last day was passed over for that of the event, and its prize
    // arrives among the ordinary gifts.
    const JsonDictionary left = ann.client.Ask(GET_GIFT).Get<Records>("gifts").ToVector().back();
    EXPECT_EQ(left.Get<std::string>("text"), "Ranking of the day");
    EXPECT_EQ(left.Get<std::int64_t>("num"), 500'000'000);
}

TEST_F(RankingTest, PaysForThePlaceThatItTells) {
    Player ann = NewPlayer(), ben = NewPlayer();
    for (Player* const player : {&ann, &ben}) {
        player->Begin(STAGE_START, R"({"id": "E00001", "missionIndex": 0})");
        player->Update(1);
    }
    {  // as many items, but ben has more chips
        // The comparison in the statement gives 1 for ben and 0 for ann, and residents are left
        // out. The block closes this connection before the server is asked again.
        server::Database database(folder / "players.db");
        database.Run(
            "UPDATE ranking_score SET items = 1000000, won = (SELECT search_id = ? FROM account WHERE id = "
            "account)"
            " WHERE contest = 'EVENT_0017' AND account NOT IN (SELECT account FROM resident)",
            ben.id);
        // It was to last longer when they met.
        database.Run("UPDATE ranking_group SET end = ? WHERE contest = 'EVENT_0017'", MORNING + 20 * DAY);
    }
    // After the event is over but before the end just written to the group, so the result must not
    // wait for the stored date.
    now = MORNING + 12 * DAY;
    const JsonDictionary gift = ann.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift").front();
    const JsonDictionary told =
        ann.client.Ask(GET_G_RANKING, fmt::format(R"({{"rankingID": {}}})", gift.Get<std::string>("sender")));
    // With items equal, ben's extra chip does not put him ahead in the list that ann is shown, and
    // her prize has to match that list.
    EXPECT_EQ(told.Get<Records>("entrants").front().Get<std::string>("searchID"), ann.id);
    EXPECT_EQ(gift.Get<std::int64_t>("num"), 500'000'000) << "the first prize";
}

// The server hears of spins later than they are played.
TEST_F(RankingTest, CountsForAnEventWhatWasWonBeforeItsEnd) {
    // Midnight at the start of 2026-01-11. The stage is played at a bet of 1'000'000, and a payout
    // of 100 percent makes each spin worth exactly one BET.
    constexpr std::int64_t END = MORNING - 10 * 60 * MINUTE + 9 * DAY, BET = 1'000'000;
    Player ann = NewPlayer(), ben = NewPlayer();
    now = END - MINUTE;
    for (Player* const player : {&ann, &ben}) {
        // Dealt anew for each player, as the results go to whoever asks next.
        Order({100, 100, 100}, "3,4,5,6,7,8,9,10,11,3,4,5");
        player->Begin(STAGE_START, R"({"id": "E00002", "missionIndex": 0})");
    }
    const auto won = [](Player& player) {
        const JsonDictionary answer =
            player.client.Ask(GET_EVENT_RANKING, R"({"eventID": "EVENT_0017", "type": "GROUP"})");
        return ScoreOf(player, answer.Get<Records>("groupRankingList")[0]);
    };

    now = END + 5'000;
    ann.Update(1);
    ann.Update(1);
    EXPECT_EQ(won(ann), 2 * BET) << "with the spin that ran while the machine closed";
    // Asking for the gift settles the event: the update after it still succeeds but adds nothing
    // to the score.
    EXPECT_EQ(ann.client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift").size(), 1U);
    ann.Update(1);
    EXPECT_EQ(won(ann), 2 * BET) << "what was paid stays as it was told";

    // Of two spins reported this late only one is counted, so the score is one BET and not two.
    now = END + 60 * MINUTE;  // he has left the machine alone for an hour
    ben.Update(1);
    ben.Update(1);
    EXPECT_EQ(won(ben), BET) << "nobody plays on for ever";
}

}  // namespace
