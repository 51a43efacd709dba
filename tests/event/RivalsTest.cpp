// The player against somebody else on the same server: in an event, on a day, in the tournament, and side by
// side in a room. What one has won the other one sees.
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/event/WorkQuickTournament.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/gift/WorkSpecialGift.h"
#include "data/player/WorkUserInfo.h"
#include "event/UIGroupRankingUserContent.h"
#include "event/UIQuickTournamentResult.h"
#include "net/GameConnectionManager.h"
#include "server/Days.h"
#include "tests/server/TestClient.h"
#include "tests/slot/BattleGame.h"

namespace Kd521 {
namespace {

using server::DAY;
using server::HOUR;
using server::MINUTE;
using Records = JsonList<JsonDictionary>;

constexpr const char* PAYOUT = StageEventRankingType::TotalPayout;
// 2025-01-06: ten days of pirates begin, and two days later the caravan sets out.
constexpr std::int64_t FIRST_DAY = 1'736'121'600'000;

// A player who asks the server without a game.
class Rival {
public:
    // The login has to come first, as the id is asked for in the name of the account that it
    // opens. The constructor therefore needs a running server at that address.
    Rival(const ServerSettings& settings, const std::string& address) : client(settings, address) {
        client.Login();
        id = client.Ask(GET_MY_DATA).Get<std::string>("id");
    }

    void StartStage(const char* stage) {
        Begin(STAGE_START, fmt::format(R"({{"id": "{}", "missionIndex": 0}})", stage));
    }
    // With the lowest bet.
    void StartSlot() {
        // Begin has to run before the bet is changed, because the second request names the play by
        // the playID that Begin has just stored.
        Begin(SLOT_START, R"({"id": "SLOT_FAFNIR_01"})");
        client.Ask(BET_CHANGE, fmt::format(R"({{"playID": "{}", "bet": {{"price": 100}}}})", play_));
    }
    // Tells the server of this many spins in the current play and returns its whole answer.
    // Reports are numbered 1, 2, 3 within a play, and Begin sets the count back. With 0 spins it
    // only asks how things stand, which the tests use to see what the player has done meanwhile.
    JsonDictionary Report(std::int32_t spins) {
        return client.Ask(PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": {}, "number": {}}})", play_,
                                                   spins, ++number_));
    }

    TestClient client;
    std::string id;  // the public one

private:
    void Begin(GameRequestCode::ID code, const std::string& param) {
        play_ = client.Ask(code, param).Get<std::string>("playID");
        number_ = 0;
    }

    std::string play_;
    std::int32_t number_ = 0;
};

// The game of the player and the Rival share one server. The rival outlives the games that
// ComeBackAt starts, so its account, its play and its report numbers go on while the player is
// away.
class Rivals : public BattleGame {
protected:
    Rivals() : BattleGame(1'000'000) {}

    // A game that is started anew at that time, as by a player who comes back.
    void ComeBackAt(std::int64_t time) {
        // The old game is gone before the clock moves, so it never sees the jump in time. The
        // rival is made only once, after Start, since it needs the server's address; on that first
        // call its login comes after the player's start.
        game_.reset();
        device_.unixTime = time;
        Start();
        if (!rival_) rival_.emplace(device_.settings, server_->address());
    }
    // Deals these payouts, in percent of the bet, to whoever asks next.
    void DealPayouts(std::initializer_list<std::int64_t> payouts, const char* grid) {
        std::string results;
        std::vector<std::int64_t> all(payouts);
        // Fills up with payouts of 0, so an empty list deals forty losing spins and {50,
        // 1'900'000'000} deals two wins and then thirty-eight losses. The resize would cut off a
        // list longer than forty.
        all.resize(40);  // and nothing for a while
        for (const std::int64_t payout : all)
            results += fmt::format(R"({}{{"payout": {}, "reels": [[{}]]}})", results.empty() ? "" : ",",
                                   payout, grid);
        server_->game().DealSpins("[" + results + "]");
    }
    static std::string OwnID() { return Work::userInfo()->searchID(); }
    // The score of that player in a ranking as the server sends it. It is -1 for somebody who
    // isn't listed, which keeps apart being absent and standing there with 0.
    static std::int64_t ScoreIn(const JsonDictionary& ranking, const std::string& id) {
        for (const auto entrant : ranking.Get<Records>("entrants")) {
            if (entrant.Get<std::string>("searchID") == id) return entrant.Get<std::int64_t>("score");
        }
        return -1;
    }
    // The same for a ranking as the game holds it, so that a test can compare both sides by one
    // id.
    static std::int64_t ScoreIn(const RankUsers& users, const std::string& id) {
        const auto user = std::ranges::find_if(users, [&](const auto& one) { return one->searchID() == id; });
        return user == users.end() ? -1 : (*user)->rankScore();
    }

    std::optional<Rival> rival_;
};

constexpr const char* CALM = "3,4,5,6,7,8,9,10,11,3,4,5,6,7,8";  // a grid without any line

TEST_F(Rivals, MeetInAnEventFromItsFirstToItsLastDay) {
    // One visit of both to an event; returns the player's score after a single spin. The rival
    // plays first, so the list that the player gets on entering must already hold the rival's
    // score. After the player's spin the rival asks again, and its list must show the score that
    // the player's own game has counted.
    const auto play = [&](const char* event, const char* stage, std::int64_t payout, std::int64_t hers) {
        DealPayouts({hers}, NOTHING);
        rival_->StartStage(stage);
        const auto seen = rival_->Report(1);
        // Dealt only now, because a deal goes to whoever asks next: before the rival's report it
        // would have gone to the rival.
        DealPayouts({payout}, NOTHING);
        EnterStage(stage);
        const auto& ranking = *Work::eventGroupRanking();
        EXPECT_EQ(
            ScoreIn(ranking.GetWorkRankUserList(event, PAYOUT), rival_->id),
            ScoreIn(seen.Get<JsonDictionary>("eventGroupRankingResponse").Get<Records>("groupRankingList")[0],
                    rival_->id));
        Spin();
        const std::int64_t counted = ranking.GetPlayer(event, PAYOUT)->rankScore();
        Leave();
        ExpectSameChips();
        // A report without spins fetches the lists anew and leaves the rival's own score as it
        // was.
        const auto lists = rival_->Report(0)
                               .Get<JsonDictionary>("eventGroupRankingResponse")
                               .Get<Records>("groupRankingList");
        EXPECT_EQ(ScoreIn(lists[0], OwnID()), counted) << "both sides have counted the same";
        return counted;
    };
    device_.SetParam("CHIPS_INIT", 301'000'000);
    ComeBackAt(FIRST_DAY + HOUR);
    EXPECT_EQ(Work::stageEvent()->GetValidParam().eventID(), "EVENT_0017");
    const std::int64_t first = play("EVENT_0017", "E00002", 2'000'000'000, 100);
    EXPECT_GT(first, 0);

    // The last hour of the ten days. The player wins the same payout as on the first day, so the
    // score is twice the first one if the server has kept that day's points.
    ComeBackAt(FIRST_DAY + 10 * DAY - HOUR);
    EXPECT_EQ(play("EVENT_0017", "E00002", 2'000'000'000, 1'500'000'000), 2 * first) << "all its days count";

    // For two days it is shown as ended, and its best get cards.
    ComeBackAt(FIRST_DAY + 10 * DAY + HOUR);
    EXPECT_FALSE(Work::stageEvent()->IsInEvent());
    EXPECT_EQ(Work::stageEvent()->GetValidDisplayParam().eventID(), "EVENT_0017");
    EXPECT_TRUE(Work::eventGroupRanking()->GetWorkRankUserList("EVENT_0017", PAYOUT).empty());

    ComeBackAt(FIRST_DAY + 12 * DAY + HOUR);
    EXPECT_EQ(Work::stageEvent()->GetValidParam().eventID(), "EVENT_0019");
    // Had the points of the last event been carried over, the score would start from 2 * first and
    // be above this limit.
    EXPECT_LE(play("EVENT_0019", "E00022", 2'000'000'000, 100), first) << "the next one begins anew";
}

TEST_F(Rivals, StandBesideTheReelsAsSoonAsTheyJoin) {
    device_.SetParam("CHIPS_INIT", 301'000'000);
    ComeBackAt(FIRST_DAY + HOUR);
    DealPayouts({}, NOTHING);
    EnterStage("E00002");
    // The rival only starts the stage and reports no spin, so its row must come from joining
    // alone. The player's own spins afterwards give the game a chance to hear of it.
    rival_->StartStage("E00002");
    for (int i = 0; i < 6; ++i) Spin();
    const auto rows = game_->game.world().FindComponents<UIGroupRankingUserContent>();
    const auto row = std::ranges::find(rows, rival_->id, [](const auto& one) { return one->searchID(); });
    ASSERT_NE(row, rows.end());
    const std::size_t size = Work::eventGroupRanking()->GetWorkRankUserList("EVENT_0017", PAYOUT).size();
    // The label shows the number of entrants after a slash, which has to agree with the list that
    // the game holds.
    EXPECT_EQ((*row)->object().FindBelow("MaxLabel")->GetComponent<Label>()->text(),
              fmt::format("/{}", size));
}

TEST_F(Rivals, MeetOnADayAndInRoundsOfTheTournament) {
    // Neither of them is new: those take no part in the tournament. Who has asked last gets the stage.
    device_.unixTime = FIRST_DAY + 10 * HOUR;
    // Start and not ComeBackAt, which would also log the rival in: the first stage is meant for
    // the player, the second one for the rival that ComeBackAt then creates. The restart also lets
    // the game load the player's new stage.
    Start();
    server_->game().Set("stage", 12);
    ComeBackAt(FIRST_DAY + 10 * HOUR);
    server_->game().Set("stage", 12);

    // A win in the first round: the rival, who comes later, sees it.
    DealPayouts({2'000'000'000}, CALM);
    Enter();
    for (int i = 0; i < 6; ++i) Spin();
    const auto& tournament = *Work::QuickTournament();
    ASSERT_TRUE(tournament.IsInTerm());
    const std::int32_t round = tournament.PlayingRankingID();
    const std::int64_t won = tournament.GetPlayer({.RankingID = round})->rankScore();
    EXPECT_GT(won, 0);
    // One payout for each of two rounds. The rival's bet is 100, so 50 percent brings 50 in this
    // round, far below the player's win, and the second spin brings 1'900'000'000 in the next one.
    DealPayouts({50, 1'900'000'000}, CALM);
    rival_->StartSlot();
    const auto hers = rival_->Report(1);
    EXPECT_EQ(hers.Get<JsonDictionary>("quickTournamentResponse").Get<std::int32_t>("rankingID"), round);
    EXPECT_EQ(ScoreIn(hers.Get<JsonDictionary>("quickTournamentResponse"), OwnID()), won);
    EXPECT_EQ(ScoreIn(hers.Get<JsonDictionary>("groupRankingResponse"), OwnID()), won);

    // Its result waits for a player who was gone when it ended.
    std::vector<std::pair<std::int32_t, std::int64_t>> results;  // rank and chips
    // Lets the player come back at that time and lose six spins, while each frame looks for a
    // reward of the tournament. A reward stays for many frames, so it is noted only if it differs
    // from the last one noted.
    const auto playOn = [&](std::int64_t time) {
        ComeBackAt(time);
        DealPayouts({}, CALM);
        eachFrame_ = [&] {
            // The frames begin before the slot is entered, when there may be no tournament yet,
            // hence the check for null.
            const auto result =
                Work::QuickTournament() ? Work::QuickTournament()->GetCurrentRewardParam() : nullptr;
            if (result && (results.empty() || results.back() != std::pair(result.rank(), result.chip())))
                results.emplace_back(result.rank(), result.chip());
        };
        Enter();
        for (int i = 0; i < 6; ++i) Spin();
        // The watcher refers to results, a local of this test, and the fixture lives longer than
        // that, so it must not stay in place.
        eachFrame_ = [] {};
    };
    playOn(device_.unixTime + 6 * MINUTE);
    EXPECT_THAT(results, testing::ElementsAre(std::pair(1, 5'000'000)));
    EXPECT_EQ(Work::QuickTournament()->GetCurrentPlayingRankingParam().GetRoundNum(), 2);
    ExpectSameChips();

    // In the second one the rival is the better one, and on the whole day the player is.
    rival_->Report(1);
    playOn(device_.unixTime + 6 * MINUTE);
    EXPECT_EQ(results.size(), 1U) << "who has won nothing hears of no result";
    Leave();
    const RankUsers& day = Work::ranking()->workRankUsers();
    EXPECT_EQ(ScoreIn(day, OwnID()), 2'000'000'000);
    // The day adds up both rounds: 50 from the first report and 1'900'000'000 from the second.
    EXPECT_EQ(ScoreIn(day, rival_->id), 1'900'000'050);
    // Copied as a number, since the next ComeBackAt replaces the game that the ranking belongs to.
    const std::int32_t group = Work::ranking()->id();

    ComeBackAt(FIRST_DAY + DAY + HOUR);
    Work::specialGift()->ForceUpdateSpecialGifts({});
    ASSERT_TRUE(Until([&] { return Work::lobby()->GetRankingIDForResult() == group; }));
    const std::int64_t reward = Work::chip()->GetActingBuffer("RankingResult");
    const auto gifts = rival_->client.Ask(GET_SPECIAL_GIFT).Get<Records>("gift");
    ASSERT_EQ(gifts.size(), 1U);
    EXPECT_GT(gifts[0].Get<std::int64_t>("num"), 0);
    // The player came first on that day and the rival second, so the player's chips must be more
    // than the rival's gift.
    EXPECT_GT(reward, gifts[0].Get<std::int64_t>("num")) << "held back until the result has been seen";
}

TEST_F(Rivals, InviteEachOtherIntoTheirRooms) {
    ComeBackAt(FIRST_DAY + 19 * HOUR);
    server_->game().Set("stage", 12);
    ComeBackAt(FIRST_DAY + 19 * HOUR);
    const auto room = [](const JsonDictionary& update) {
        return update.Get<JsonDictionary>("slotWithOthers");
    };
    const auto has = [](const JsonDictionary& told, const std::string& id) {
        const auto users = told.Get<Records>("users");
        return std::ranges::any_of(
            users, [&](const auto& user) { return user.template Get<std::string>("searchID") == id; });
    };
    Enter();
    // Spins until the game has sent an update, because news from the server reaches the player
    // with its answers. The list of requests is cleared first; an older PLAY_UPDATE in it would
    // end the loop without a spin.
    const auto report = [&] {
        game_->requests.clear();
        while (std::ranges::count(game_->requests, "PLAY_UPDATE") == 0) Spin();
    };
    report();
    const std::string home = Work::SlotWithOthers()->RoomID.value();
    ASSERT_FALSE(home.empty());
    rival_->StartSlot();
    EXPECT_TRUE(has(room(rival_->Report(0)), OwnID())) << "players meet";
    rival_->client.Ask(SEND_FRIEND_REQUEST, fmt::format(R"({{"searchID": "{}"}})", OwnID()));
    // The rival has asked already, so a request in the other direction accepts it.
    GameConnectionManager::SendFriendRequest(rival_->id, {});  // a yes: only friends invite
    report();
    EXPECT_TRUE(Work::SlotWithOthers()->CurrentPlayingUsers.Contains(rival_->id));
    rival_->client.Ask(SEND_ROOM_INFO, R"({"type": "SEND_WINE", "value": 1})");
    report();
    EXPECT_EQ(Work::SlotWithOthers()->SendWineBuffers.size(), 1U);

    // The rival moves into a room with places, as residents ask it to, and asks the player to follow.
    std::string away;
    // Invitations come with time, so the rival asks up to three times, with four minutes between,
    // and takes the room of the first INVITE_ROOM among the infos.
    for (int i = 0; i < 3 && away.empty(); ++i) {
        device_.unixTime += 4 * MINUTE;
        const auto infos = room(rival_->Report(0)).Get<JsonDictionary>("infos");
        for (const auto& [key, info] : infos) {
            const auto record = infos.Get<JsonDictionary>(JsonKey(key));
            if (record.Get<std::string>("type") == "INVITE_ROOM") away = record.Get<std::string>("roomID");
        }
    }
    rival_->client.Ask(ACCEPT_INVITE_ROOM, fmt::format(R"({{"roomID": "{}"}})", away));
    // All that follows depends on the rival being elsewhere, so the test stops here if it hasn't
    // moved.
    ASSERT_EQ(room(rival_->Report(0)).Get<std::string>("roomID"), away);
    // The report brings the invitation to the game, and the thirty frames after it give the dialog
    // time to open before a button is tapped.
    const auto invite = [&] {
        rival_->client.Ask(SEND_ROOM_INFO,
                           fmt::format(R"({{"type": "INVITE_ROOM", "searchID": "{}"}})", OwnID()));
        report();
        for (int i = 0; i < 30; ++i) game_->Frame();
    };
    invite();
    game_->Tap("invitation/cancel");
    report();
    EXPECT_EQ(Work::SlotWithOthers()->RoomID.value(), home) << "declined";
    invite();
    game_->Tap("invitation/ok");
    // A yes only marks the change as under way. The room itself is another one after the next
    // report, whereas the no above has left it at home.
    EXPECT_TRUE(Work::SlotWithOthers()->IsRoomChanging);
    report();
    EXPECT_EQ(Work::SlotWithOthers()->RoomID.value(), away);
    EXPECT_TRUE(Work::SlotWithOthers()->CurrentPlayingUsers.Contains(rival_->id));
    EXPECT_TRUE(has(room(rival_->Report(0)), OwnID()));
}

}  // namespace
}  // namespace Kd521
