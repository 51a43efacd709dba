// Who wins the most: rankings of a day and of an event, in small groups and among everybody.
#include <algorithm>

#include "server/Calendar.h"
#include "server/Days.h"
#include "server/Wallet.h"
#include "server/play/Contest.h"
#include "server/play/Mission.h"
#include "server/play/Residents.h"
#include "server/topics/Untold.h"

namespace server {
namespace {

constexpr const char* PAYOUT = "TOTAL_PAYOUT";
constexpr const char* ITEMS = "ITEM_COLLECT";
constexpr std::size_t PLACES_FOR_PLAYERS = 5;  // of a new group; residents take the others
constexpr std::size_t LONGEST_LIST = 100;

// ---- What is contested

// The event's round that runs, or the last one.
std::optional<Contest> EventContest(Call& call, const std::string& event) {
    MasterData& data = call.world.data;
    if (!data.Find("stageEvent/stageEventData", "eventID", event)) return std::nullopt;
    const auto round = FindRound(data, event, call.now);
    return round ? std::optional(Contest{event, round->number, round->span}) : std::nullopt;
}

// The event of the stage that is played, while what is won there counts.
std::optional<Contest> EventOfPlay(Call& call, const Play& play) {
    const auto mission = MissionOf(call.world.data, play);
    const auto contest = mission ? EventContest(call, mission->event()) : std::nullopt;
    return contest && CanScore(call, *contest) ? contest : std::nullopt;
}

// ---- Groups

// Residents who are about as far in the game as the player, drawn anew for each group.
std::vector<std::int64_t> DrawRivals(Call& call, std::size_t count) {
    std::vector<std::pair<double, std::int64_t>> byDistance;
    for (const Resident& resident : ResidentsOf(call.world)) {
        const auto account = call.world.accounts.Find(resident.account);
        if (account) byDistance.emplace_back(std::abs(account->level - call.account.level), resident.account);
    }
    return DrawNearest(call, std::move(byDistance), count);
}

std::size_t LargestGroup(Call& call) {
    return static_cast<std::size_t>(
        std::max<std::int64_t>(call.world.data.Parameter("DAILY_RANKING_MEMBER_MAX"), 1));
}

// A group of the player's level that has a place.
std::optional<Group> FindRoom(Call& call, const Contest& contest) {
    const std::int64_t id = call.world.database.Number(
        R"(SELECT id FROM ranking_group WHERE contest = ? AND number = ? AND abs(level - ?) <= ?
           AND (SELECT count(*) FROM ranking_member WHERE ranking = id) < ? ORDER BY id)",
        contest.name, contest.number, call.account.level, LEVELS_APART,
        static_cast<std::int64_t>(LargestGroup(call)));
    return FindGroup(call, id);
}

// The player's group, which is found or founded with the first play.
Group Join(Call& call, const Contest& contest) {
    if (auto own = FindGroup(call, contest, call.account.id)) return *std::move(own);
    auto group = FindRoom(call, contest);
    if (!group) {
        const std::size_t most = LargestGroup(call);
        group = FoundGroup(call, contest, DrawRivals(call, most - std::min(most, PLACES_FOR_PLAYERS)));
    }
    AddMember(call, *group, call.account.id);
    return *std::move(group);
}

// ---- Answers

JsonValue GroupList(Call& call, const Group& group, const char* type, std::int64_t Score::* amount) {
    std::vector<Score> scores = ScoresOf(call, group.contest, group.members);
    SortBy(scores, amount);
    return Record({
        {"rankingType", type},
        {"rankingID", group.id},
        {"entrants", Entrants(call, scores, amount)},
        {"groupRank", 1},
        {"start", group.contest.span.start},
        {"end", group.contest.span.end},
    });
}

JsonValue EventBlock(Call& call, const Contest& contest) {
    const Group group = Join(call, contest);
    return Record({
        {"eventID", contest.name},
        {"groupRankingList",
         List({GroupList(call, group, PAYOUT, &Score::won), GroupList(call, group, ITEMS, &Score::items)})},
        {"end", contest.span.end},
        {"isGrouped", true},
    });
}

void TellRankings(Call& call, Play& play, JsonValue& answer) {
    const Group day = Join(call, DayAt(call.now));
    answer.entries()->Put("groupRankingResponse", GroupList(call, day, PAYOUT, &Score::won));
    if (const auto event = EventOfPlay(call, play)) {
        answer.entries()->Put("eventGroupRankingResponse", EventBlock(call, *event));
    }
}

void CountSpins(Call& call, Play& play, const std::vector<PlayedSpin>& spins) {
    Score gain;
    for (const PlayedSpin& spin : spins) {
        gain.won += spin.win;
        gain.wins += spin.win > 0 ? 1 : 0;
        gain.items += spin.items;
    }
    AddScore(call, DayAt(call.now), gain);
    if (const auto event = EventOfPlay(call, play)) AddScore(call, *event, gain);
}

// ---- Questions

// How the player has ended in a group. An event ranks chips and items: the better place counts.
struct Result {
    const char* type;
    std::int64_t Score::* amount;
    std::int64_t place;  // 0 for none
};
Result ResultOf(Call& call, const Group& group) {
    const std::vector<Score> inOrder = ScoresOf(call, group.contest, group.members);
    const auto in = [&](const char* type, std::int64_t Score::* amount) {
        std::vector<Score> scores = inOrder;
        SortBy(scores, amount);
        return Result{type, amount, PlaceOf(scores, call.account.id, amount)};
    };
    const Result chips = in(PAYOUT, &Score::won);
    if (group.contest.name == DAY_CONTEST) return chips;
    const Result items = in(ITEMS, &Score::items);
    return items.place > 0 && (chips.place == 0 || items.place < chips.place) ? items : chips;
}

// Only members are told of a group. The client asks when the window of the group's result opens.
JsonValue GetGroupRanking(Call& call) {
    ForgetUntold(call, "rankingResult");
    const auto group = FindGroup(call, call.param.Int("rankingID"));
    if (group && std::ranges::count(group->members, call.account.id) > 0) {
        const Result result = ResultOf(call, *group);
        JsonValue list = GroupList(call, *group, result.type, result.amount);
        if (group->contest.name != DAY_CONTEST) list.entries()->Put("eventID", group->contest.name);
        return list;
    }
    return Record({
        {"rankingType", ""},
        {"rankingID", call.param.Int("rankingID")},
        {"entrants", List()},
        {"groupRank", 0},
        {"start", 0},
        {"end", 0},
    });
}

JsonValue BestOf(Call& call, std::vector<Score> scores, const char* type, std::int64_t Score::* amount,
                 std::int64_t id = 0) {
    SortBy(scores, amount);
    scores.resize(std::min(scores.size(), LONGEST_LIST));
    return Record({{"rankingType", type}, {"rankingID", id}, {"entrants", Entrants(call, scores, amount)}});
}

// The chips of all residents and of the richest players.
std::vector<Score> Balances(Call& call, const std::vector<Score>& today) {
    std::vector<Score> balances;
    for (const Score& score : today) {
        const Resident* const resident = FindResident(call.world, score.account);
        if (!resident) continue;
        balances.push_back({.account = score.account, .won = ChipsOf(*resident, score)});
    }
    auto rows = call.world.database.Query(
        R"(SELECT id, free_chips + purchased_chips FROM account
           WHERE id NOT IN (SELECT account FROM resident) ORDER BY free_chips + purchased_chips DESC
           LIMIT ?)",
        static_cast<std::int64_t>(LONGEST_LIST));
    while (rows.Next()) {
        const bool isOwn = rows.Int(0) == call.account.id;
        balances.push_back({.account = rows.Int(0), .won = isOwn ? Chips(call.account) : rows.Int(1)});
    }
    return balances;
}

// All scores of a day, and the player's even without a single spin: players look for their own row.
std::vector<Score> ScoresOfDay(Call& call, std::int64_t time) {
    std::vector<Score> scores = AllScores(call, DayAt(time));
    if (std::ranges::count(scores, call.account.id, &Score::account) == 0)
        scores.push_back({.account = call.account.id});
    return scores;
}

JsonValue GetLeaderBoard(Call& call) {
    const std::vector<Score> today = ScoresOfDay(call, call.now);
    const std::vector<Score> yesterday = ScoresOfDay(call, call.now - DAY);
    return Record(
        {{"groupRankingList", List({
                                  BestOf(call, Balances(call, today), "BALANCE_RANKING", &Score::won),
                                  BestOf(call, today, "DAILY_TOTAL_PAYOUT", &Score::won),
                                  BestOf(call, yesterday, "DAILY_TOTAL_PAYOUT", &Score::won, 1),
                                  BestOf(call, today, "DAILY_WIN_COUNT", &Score::wins),
                              })}});
}

// With "WORLD" the best of all players, else the player's group: nothing for players who are in none.
JsonValue GetEventRanking(Call& call) {
    const auto contest = EventContest(call, call.param.Text("eventID"));
    std::vector<JsonValue> lists;
    if (contest && call.param.Text("type") == "WORLD") {
        const std::vector<Score> all = AllScores(call, *contest);
        lists = {BestOf(call, all, PAYOUT, &Score::won), BestOf(call, all, ITEMS, &Score::items)};
    } else if (contest) {
        if (const auto group = FindGroup(call, *contest, call.account.id)) {
            lists = {GroupList(call, *group, PAYOUT, &Score::won),
                     GroupList(call, *group, ITEMS, &Score::items)};
        }
    }
    return Record({{"groupRankingList", List(std::move(lists))}});
}

// Each event as it ran last. One that runs again is no past event.
JsonValue GetPastEvents(Call& call) {
    std::vector<std::pair<std::int64_t, JsonValue>> past;
    for (const Fields& row : call.world.data.Rows("stageEvent/stageEventData")) {
        const auto round = FindRound(call.world.data, row.Text("eventID"), call.now);
        if (!round || round->span.end > call.now) continue;
        past.emplace_back(round->span.end, EventRecord({row.Text("eventID"), *round, row}));
    }
    std::ranges::stable_sort(past, {}, [](const auto& event) { return event.first; });
    std::vector<JsonValue> events;
    for (auto& [end, event] : past) events.push_back(std::move(event));
    return Record({{"eventList", List(std::move(events))}});
}

// ---- Rewards

void GiveResult(Call& call, const Group& group, std::int64_t chips) {
    AddGift(call, call.account.id,
            Record({{"sender", std::to_string(group.id)},
                    {"senderType", chips > 0 ? FROM_RANKING : FROM_RANKING_WITHOUT_CHIPS},
                    {"cate", CHIP},
                    {"itemID", "ITEM_FCHIP"},
                    {"num", chips}}));
}

std::int64_t ChipsFor(Call& call, std::int64_t place) {
    for (const Fields& row : call.world.data.Rows("ranking/rankingRewardParam")) {
        if (row.Text("dataType") == "DATA" && row.Int("rank") == place) return row.Int("itemNum");
    }
    return 0;
}

// The cards of an event go to the best of each of its rankings, in the groups and among all. They come as
// gifts, since the result tells of chips only.
void GiveCards(Call& call, const Group& group) {
    for (const Fields& row : call.world.data.Rows("stageEvent/stageEventRanking")) {
        if (row.Text("eventID") != group.contest.name) continue;
        const auto amount = row.Text("rankingType") == ITEMS ? &Score::items : &Score::won;
        std::vector<Score> scores = row.Text("rankingGroupType") == "WORLD"
                                        ? AllScores(call, group.contest)
                                        : ScoresOf(call, group.contest, group.members);
        SortBy(scores, amount);
        const std::int64_t place = PlaceOf(scores, call.account.id, amount);
        if (0 < place && place <= row.Int("maxRank"))
            GiveCard(call, row.Text("rewardItemID"), row.Int("num"),
                     "MSG_ID_GAME_EVENT_NAME_" + group.contest.name);
    }
}

// Each visit tells of one result. That of a day which still waits when the next day's comes goes to the gift
// box: else whoever comes once a day would hear of each later than of the one before.
void MakeWayForNextDay(Call& call) {
    const std::vector<std::int64_t> prizes = call.world.database.Numbers(
        R"(DELETE FROM special_gift WHERE account = ? AND time < ? AND record ->> 'senderType' >= ?
           AND record ->> 'sender' IN (SELECT id FROM ranking_group WHERE contest = ?)
           RETURNING record ->> 'num')",
        call.account.id, call.now / DAY * DAY, FROM_RANKING, DAY_CONTEST);
    for (const std::int64_t chips : prizes) {
        if (chips > 0) GiveByGame(call, CHIP, "ITEM_FCHIP", chips, "MSG_ID_GAME_RANKING_HELP_TITLE");
    }
}

// Whoever has won nothing at all has not taken part.
void GiveRewards(Call& call, const Group& group) {
    const std::int64_t place = ResultOf(call, group).place;
    if (place == 0) return;
    if (group.contest.name == DAY_CONTEST) MakeWayForNextDay(call);
    GiveResult(call, group, ChipsFor(call, place));
    if (group.contest.name != DAY_CONTEST) GiveCards(call, group);
}

void Pay(Call& call, const Group& group) {
    if (call.now < group.contest.span.end) return;
    call.world.database.Run("UPDATE ranking_member SET is_paid = 1 WHERE ranking = ? AND account = ?",
                            group.id, call.account.id);
    GiveRewards(call, group);
}

// A slip in the prizes of one ranking holds up those of no other.
void GiveWhatIsDue(Call& call) {
    const std::vector<std::int64_t> unpaid = call.world.database.Numbers(
        R"(SELECT id FROM ranking_member JOIN ranking_group ON id = ranking
           WHERE account = ? AND is_paid = 0 AND contest <> 'ROUND' ORDER BY id)",
        call.account.id);
    for (const std::int64_t id : unpaid) RunApart(call, [&] { Pay(call, FindGroup(call, id).value()); });
}

}  // namespace

Topic RankingTopic() {
    return {
        {
            {40, "GET_G_RANKING", GetGroupRanking},
            {60, "GET_LEADER_BOARD", GetLeaderBoard},
            {61, "GET_EVENT_RANKING", GetEventRanking},
            {99, "GET_EVENT_RANKING_HISTORY_LIST", GetPastEvents},
        },
        CONTEST_TABLES,
        {.due = GiveWhatIsDue,
         .start = Apart<TellRankings>,
         .count = CountSpins,
         .update = [](Call& call, Play& play, const auto&,
                      JsonValue& answer) { Apart<TellRankings>(call, play, answer); }},
    };
}

}  // namespace server
