// The quick tournament: rounds of a few minutes, one after another, against a few who are at the machines
// just now. The first three places win the round and lead to the next one, which pays more.
#include <cmath>

#include "core/JsonText.h"
#include "core/MathUtil.h"
#include "core/TypeExtension.h"
#include "server/Days.h"
#include "server/Wallet.h"
#include "server/play/Contest.h"
#include "server/play/Mission.h"
#include "server/play/Play.h"
#include "server/play/Residents.h"

namespace server {
namespace {

constexpr std::int64_t LENGTH = 5 * MINUTE;
constexpr std::int64_t OPEN_TO_OTHERS = MINUTE;  // from the start of a round
constexpr std::int64_t LATE = MINUTE;            // after its end, reports of its wins still count
constexpr std::size_t MEMBERS = 5;
// As many stay in each round as it has prizes: else the five accounts of one person would win them all with
// the lowest bets.
constexpr std::int64_t LEAST_RESIDENTS = 3;
constexpr std::int64_t LAST_WINNER = 3;

struct Standing {
    std::int64_t group = 0;  // of the round that the player plays, or has played last
    std::int64_t wins = 0;   // rounds won one after another
};

Standing Load(Call& call) {
    auto row =
        call.world.database.Query("SELECT ranking, wins FROM tournament WHERE account = ?", call.account.id);
    return row.Next() ? Standing{row.Int(0), row.Int(1)} : Standing();
}

void Save(Call& call, const Standing& standing) {
    call.world.database.Run("INSERT OR REPLACE INTO tournament (account, ranking, wins) VALUES (?, ?, ?)",
                            call.account.id, standing.group, standing.wins);
}

// ---- Rounds

// Residents who play for the whole round, with bets near the player's. Others who are awake fill up what is
// missing.
std::vector<std::int64_t> Rivals(Call& call, const Play& play, std::size_t count) {
    std::vector<std::pair<double, std::int64_t>> playing, resting;
    for (const Resident& resident : ResidentsOf(call.world)) {
        if (!IsAwake(resident, call.now)) continue;
        const double ratio = static_cast<double>(resident.bet) /
                             static_cast<double>(std::max<std::int64_t>(play.bet.price, 1));
        const bool stays = IsPlaying(resident, call.now) && IsPlaying(resident, call.now + LENGTH - 1);
        (stays ? playing : resting).emplace_back(std::abs(std::log(ratio)), resident.account);
    }
    std::vector<std::int64_t> rivals = DrawNearest(call, std::move(playing), count);
    const std::vector<std::int64_t> others = DrawNearest(call, std::move(resting), count - rivals.size());
    rivals.insert(rivals.end(), others.begin(), others.end());
    return rivals;
}

// A round of the player's level that has just begun; a resident makes room in it.
std::optional<Group> FindOpenRound(Call& call) {
    const std::int64_t id = call.world.database.Number(
        R"(SELECT id FROM ranking_group WHERE contest = 'ROUND' AND start > ? AND start <= ?
           AND abs(level - ?) <= ? AND id NOT IN (SELECT ranking FROM ranking_member WHERE account = ?)
           AND (SELECT count(*) FROM ranking_member JOIN resident USING (account) WHERE ranking = id) > ?
           ORDER BY id DESC)",
        call.now - OPEN_TO_OTHERS, call.now, call.account.level, LEVELS_APART, call.account.id,
        LEAST_RESIDENTS);
    auto round = FindGroup(call, id);
    if (!round) return std::nullopt;
    const auto resident = std::ranges::find_if(
        round->members, [&](std::int64_t account) { return FindResident(call.world, account) != nullptr; });
    if (resident == round->members.end()) return std::nullopt;
    RemoveMember(call, *round, *resident);
    return round;
}

// Deletes the rounds of earlier days, once all of their players have heard of the result.
void ForgetOldRounds(Call& call) {
    constexpr const char* OLD =
        "(SELECT id FROM ranking_group WHERE contest = 'ROUND' AND end < ?"
        " AND id NOT IN (SELECT ranking FROM tournament))";
    for (const char* const rows : {"ranking_score WHERE contest = 'ROUND' AND number",
                                   "ranking_member WHERE ranking", "ranking_group WHERE id"})
        call.world.database.Run(fmt::format("DELETE FROM {} IN {}", rows, OLD), call.now - DAY);
}

Group JoinRound(Call& call, const Play& play) {
    auto round = FindOpenRound(call);
    if (!round) {
        const Contest contest{"ROUND", NextGroupID(call), {call.now, call.now + LENGTH}};
        round = FoundGroup(call, contest, Rivals(call, play, MEMBERS - 1));
        ForgetOldRounds(call);  // not before: new ids count on from the newest
    }
    AddMember(call, *round, call.account.id);
    return *std::move(round);
}

// An id that changes whenever somebody has come in for somebody else.
std::string GroupID(const Group& round) {
    std::string id;
    for (const std::int64_t account : round.members) id += (id.empty() ? "" : "-") + std::to_string(account);
    return id;
}

// ---- Rewards

// The row for a number in a table whose last row serves all higher ones.
Fields RowFor(Call& call, const char* table, const char* key, std::int64_t number) {
    Fields last;
    for (const Fields& row : call.world.data.Rows(table)) {
        if (row.Int(key) <= number) last = row;
    }
    return last;
}

// The factor of a round's prizes; 1 where the table has none that can be read.
float Scale(Call& call, std::int64_t round) {
    const Fields row = RowFor(call, "ranking/quickTournamentRoundScaleData", "round", round);
    const JsonValue* const scale = row ? row.record().entries()->Find("scale") : nullptr;
    JsonValue factor;
    return scale && Kd521::ConvertToSingle(*scale, factor).empty() ? factor.single() : 1;
}

// Pays for a round that has ended, and gives its result: none if the player has not won anything.
JsonValue Settle(Call& call, const Group& round, Standing& standing) {
    std::vector<Score> scores = ScoresOf(call, round.contest, round.members);
    SortBy(scores, &Score::won);
    const std::int64_t place = PlaceOf(scores, call.account.id, &Score::won);
    if (place == 0) return {};

    const std::int64_t base =
        RowFor(call, "ranking/quickTournamentRankRewardData", "rank", place).Int("rewardChips");
    const std::int64_t chips = PjSystem::MathUtil::LerpDecimal(0, base, Scale(call, standing.wins + 1));
    AddFreeChips(call, chips);
    const JsonValue result = Record({
        {"chip", chips},
        {"winCount", standing.wins},
        {"rank", place},
        {"users", Entrants(call, scores, &Score::won, "payout")},
        {"rankingID", round.id},
    });
    standing.wins = place <= LAST_WINNER ? standing.wins + 1 : 0;
    return result;
}

// ---- Answers

// New players take no part: they do not see the panel that tells of the tournament.
bool IsEntered(Call& call) {
    return call.world.data.Parameter("ENABLE_QUICK_TOURNAMENT") == 1 &&
           call.account.stage >= call.world.data.Parameter("TUTORIAL_STAGE_COUNT");
}

// Keeps the result that was told last, until the next report.
void KeepResult(Call& call, const JsonValue& result) {
    call.world.database.Run("INSERT OR REPLACE INTO tournament_result (account, record) VALUES (?, ?)",
                            call.account.id, PjSystem::WriteJson(result));
}
void ForgetResult(Call& call) {
    call.world.database.Run("DELETE FROM tournament_result WHERE account = ?", call.account.id);
}

// The kept result is told once more, for players who have closed the game before they saw its window.
JsonValue UntoldResult(Call& call) {
    std::string record;
    {
        auto row = call.world.database.Query("SELECT record FROM tournament_result WHERE account = ?",
                                             call.account.id);
        if (row.Next()) record = row.Text(0);
    }
    if (record.empty()) return {};
    ForgetResult(call);
    JsonValue result = PjSystem::ReadJson(record).value();
    result.entries()->Put("isToldAgain", true);
    return result;
}

// Whether the client shows the tournament in this play: it does so in all but those of an event.
bool IsShownIn(Call& call, const Play& play) {
    const auto mission = MissionOf(call.world.data, play);
    return !mission || mission->event().empty();
}

// Tells of a round that has ended while the player was elsewhere, however long ago, and one at a time: its
// prize never comes without its result.
void TellEarlierRound(Call& call, Play& play, JsonValue& answer) {
    if (!IsEntered(call) || !IsShownIn(call, play)) return;
    JsonValue result = UntoldResult(call);
    Standing standing = Load(call);
    const auto round = FindGroup(call, standing.group);
    if (result.IsNone() && round && call.now >= round->contest.span.end) {
        result = Settle(call, *round, standing);
        standing.group = 0;
        Save(call, standing);
        if (!result.IsNone()) KeepResult(call, result);
    }
    if (!result.IsNone())
        answer.entries()->Put("quickTournamentResponse", Record({{"result", std::move(result)}}));
}

Score GainOf(const std::vector<PlayedSpin>& spins) {
    Score gain;
    for (const PlayedSpin& spin : spins) gain.won += spin.win;
    return gain;
}

// The player's round, while wins count for it: also those of a report in the minute after its end, which ends
// it. In an event none does, so all wins of that minute would count.
std::optional<Group> FindScoringRound(Call& call, const Play& play) {
    auto round = FindGroup(call, Load(call).group);
    const std::int64_t end = round ? round->contest.span.end : 0;
    const bool isLate = IsShownIn(call, play) && 0 <= call.now - end && call.now - end < LATE;
    return isLate || !IsOver(end, call.now, LENGTH) ? round : std::nullopt;
}

void CountWins(Call& call, Play& play, const std::vector<PlayedSpin>& spins) {
    if (const auto round = FindScoringRound(call, play)) AddScore(call, round->contest, GainOf(spins));
}

// Always tells of a round that goes on: once it has ended, the client reports after every spin. In an event,
// the result of the round that the player has left, and the next round, wait for a machine that shows them.
void PlayRounds(Call& call, Play& play, const std::vector<PlayedSpin>& spins, JsonValue& answer) {
    if (!IsEntered(call)) return;
    const bool isShown = IsShownIn(call, play);
    if (isShown) ForgetResult(call);
    Standing standing = Load(call);
    auto round = FindGroup(call, standing.group);
    JsonValue result;
    const bool isOver = round && IsOver(round->contest.span.end, call.now, LENGTH);
    if (!isShown && (!round || isOver)) return;
    const bool isCounted = FindScoringRound(call, play).has_value();
    if (isOver) {
        result = Settle(call, *round, standing);
        if (!result.IsNone()) KeepResult(call, result);
        round.reset();
    }
    if (!round) round = JoinRound(call, play);
    if (!isCounted) AddScore(call, round->contest, GainOf(spins));
    standing.group = round->id;
    Save(call, standing);

    std::vector<Score> scores = ScoresOf(call, round->contest, round->members);
    SortBy(scores, &Score::won);
    const JsonValue block = Record({
        {"rankingType", "TOTAL_PAYOUT"},
        {"rankingID", round->id},
        {"entrants", Entrants(call, scores, &Score::won)},
        {"groupRank", 1},
        {"start", round->contest.span.start},
        {"end", round->contest.span.end},
        {"winCount", standing.wins},
        {"rewardScale", Scale(call, standing.wins + 1)},
        {"groupID", GroupID(*round)},
    });
    if (!result.IsNone()) block.entries()->Put("result", result);
    answer.entries()->Put("quickTournamentResponse", block);
}

}  // namespace

Topic TournamentTopic() {
    return {
        {},
        {R"(CREATE TABLE IF NOT EXISTS tournament (account INTEGER PRIMARY KEY REFERENCES account,
            ranking INTEGER, wins INTEGER))",
         R"(CREATE TABLE IF NOT EXISTS tournament_result (account INTEGER PRIMARY KEY REFERENCES account,
            record TEXT))"},
        {.start = Apart<TellEarlierRound>, .count = Apart<CountWins>, .update = Apart<PlayRounds>},
    };
}

}  // namespace server
