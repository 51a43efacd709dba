/*
 * Keeps the scores of ranking contests and the groups of accounts that compete in them. Players'
 * scores are added as they play; residents' scores are caught up when somebody asks for them, from
 * the time stored in counted_until to now, and saved with the new time. A caller gets scores from
 * ScoresOf or AllScores, orders them with SortBy, and only then reads places or builds a list of
 * entrants. Groups are stored in two tables, and the member list in Group has to change along with
 * them.
 */
#include "server/play/Contest.h"

#include <algorithm>

#include "server/Days.h"
#include "server/play/Residents.h"
#include "server/topics/Players.h"

namespace server {
namespace {

constexpr std::int64_t FIRST_ID = 100'000'001;

// For a resident, until is the time up to which the score is complete; for a player it is the time
// of the last score.
struct Counted {
    Score score;
    std::int64_t until = 0;
};

Counted Load(Call& call, const Contest& contest, std::int64_t account) {
    auto row = call.world.database.Query(
        R"(SELECT won, wins, items, spins, counted_until FROM ranking_score
           WHERE contest = ? AND number = ? AND account = ?)",
        contest.name, contest.number, account);
    // An account without a row starts from zero at the start of the contest, so the first count of
    // a resident covers all of it so far.
    if (!row.Next()) return {{.account = account}, contest.span.start};
    return {{account, row.Int(0), row.Int(1), row.Int(2), row.Int(3)}, row.Int(4)};
}

void Save(Call& call, const Contest& contest, const Counted& counted) {
    const Score& score = counted.score;
    call.world.database.Run(
        R"(INSERT OR REPLACE INTO ranking_score (contest, number, account, won, wins, items, spins,
           counted_until) VALUES (?, ?, ?, ?, ?, ?, ?, ?))",
        contest.name, contest.number, score.account, score.won, score.wins, score.items, score.spins,
        counted.until);
}

bool IsEvent(const Contest& contest) {
    return contest.name.starts_with("EVENT");
}

// On the map of an event a resident plays for the first hour of its day only: the other hours go to the usual
// machines.
Played PlayForContest(Call& call, const Contest& contest, const Resident& resident, std::int64_t from,
                      std::int64_t to) {
    if (!IsEvent(contest)) return PlayBetween(call.world, resident, from, to);
    Played sum{};
    for (std::int64_t day = from / DAY; day * DAY < to; ++day) {
        const std::int64_t first = day * DAY + resident.firstHour * HOUR;
        // Cuts the hour to the asked span: for an hour from 20:00 to 21:00 and a span from 19:30
        // to 20:15, the quarter from 20:00 is left.
        const std::int64_t begin = std::max(first, from), end = std::min(first + HOUR, to);
        if (begin >= end) continue;
        const Played played = PlayBetween(call.world, resident, begin, end);
        sum.won += played.won;
        sum.wins += played.wins;
        sum.spins += played.spins;
    }
    return sum;
}

// The score up to now. What a resident has won is stored with its time, so only what came since is counted.
Score Count(Call& call, const Contest& contest, std::int64_t account) {
    Counted counted = Load(call, contest, account);
    const Resident* const resident = FindResident(call.world, account);
    // Play after the end does not count. Before the start, the stored time is already later than
    // now, and the score is given as it is.
    const std::int64_t until = std::min(call.now, contest.span.end);
    if (!resident || counted.until >= until) return counted.score;
    const Played played = PlayForContest(call, contest, *resident, counted.until, until);
    counted.score.won += played.won;
    counted.score.wins += played.wins;
    counted.score.spins += played.spins;
    // Fights are not played out, but what bosses leave comes to about as much as players get.
    if (IsEvent(contest)) counted.score.items += played.spins * (2 + resident->seed % 4);
    // Score and time are saved together; with the old time, the next call would count the same
    // play again.
    counted.until = until;
    Save(call, contest, counted);
    return counted.score;
}

}  // namespace

const std::vector<std::string> CONTEST_TABLES = {
    R"(CREATE TABLE IF NOT EXISTS ranking_group (id INTEGER PRIMARY KEY, contest TEXT, number INTEGER,
       start INTEGER, end INTEGER, level INTEGER))",
    "CREATE INDEX IF NOT EXISTS ranking_group_contest ON ranking_group (contest, number)",
    R"(CREATE TABLE IF NOT EXISTS ranking_member (ranking INTEGER REFERENCES ranking_group,
       account INTEGER REFERENCES account, joined INTEGER, is_paid INTEGER DEFAULT 0,
       PRIMARY KEY (ranking, account)) WITHOUT ROWID)",
    "CREATE INDEX IF NOT EXISTS ranking_member_account ON ranking_member (account)",
    R"(CREATE TABLE IF NOT EXISTS ranking_score (contest TEXT, number INTEGER,
       account INTEGER REFERENCES account, won INTEGER, wins INTEGER, items INTEGER, spins INTEGER,
       counted_until INTEGER, PRIMARY KEY (contest, number, account)) WITHOUT ROWID)",
};

// A time of 3 * DAY + 5 gives number 3, from 3 * DAY to 4 * DAY. The end already belongs to the
// next day.
Contest DayAt(std::int64_t time) {
    const std::int64_t day = time / DAY;
    return {DAY_CONTEST, day, {day * DAY, (day + 1) * DAY}};
}

// ---- Scores

bool CanScore(Call& call, const Contest& contest) {
    if (call.now < contest.span.end) return true;
    // This looks at the time of the last stored score, not at the present one. A late score is
    // thus still taken; AddScore then stores its time, and once that is a minute or more past the
    // end, the player can score no more.
    if (Load(call, contest, call.account.id).until >= contest.span.end + MINUTE) return false;
    return !call.world.database.Has(
        R"(SELECT 1 FROM ranking_member JOIN ranking_group ON id = ranking
           WHERE account = ? AND contest = ? AND number = ? AND is_paid = 1)",
        call.account.id, contest.name, contest.number);
}

void AddScore(Call& call, const Contest& contest, const Score& gain) {
    Counted counted = Load(call, contest, call.account.id);
    counted.score.won += gain.won;
    counted.score.wins += gain.wins;
    counted.score.items += gain.items;
    counted.until = call.now;
    Save(call, contest, counted);
}

std::vector<Score> ScoresOf(Call& call, const Contest& contest, const std::vector<std::int64_t>& accounts) {
    std::vector<Score> scores;
    // Count saves what it adds for residents, so even this reading can write to the database.
    for (const std::int64_t account : accounts) scores.push_back(Count(call, contest, account));
    return scores;
}

std::vector<Score> AllScores(Call& call, const Contest& contest) {
    std::vector<std::int64_t> accounts;
    for (const Resident& resident : ResidentsOf(call.world)) accounts.push_back(resident.account);
    // Residents are left out here, as they are in the list already; without the condition, those
    // with a stored score would appear twice.
    auto rows = call.world.database.Query(
        R"(SELECT account FROM ranking_score
           WHERE contest = ? AND number = ? AND account NOT IN (SELECT account FROM resident)
           ORDER BY account)",
        contest.name, contest.number);
    while (rows.Next()) accounts.push_back(rows.Int(0));
    return ScoresOf(call, contest, accounts);
}

// 1000 in the purse, 300 won and 20 spins at 50 leave 300; a loss beyond the purse gives 0.
std::int64_t ChipsOf(const Resident& resident, const Score& today) {
    return std::max<std::int64_t>(resident.purse() + today.won - today.spins * resident.bet, 0);
}

// Largest first; equal amounts keep their earlier order.
void SortBy(std::vector<Score>& scores, std::int64_t Score::* amount) {
    std::ranges::stable_sort(scores, std::greater(), amount);
}

// Counts from 1 and needs scores sorted by the same amount. An account that is not listed or has
// nothing above zero gets 0.
std::int64_t PlaceOf(const std::vector<Score>& scores, std::int64_t account, std::int64_t Score::* amount) {
    const auto found = std::ranges::find(scores, account, &Score::account);
    return found == scores.end() || (*found).*amount <= 0 ? 0 : found - scores.begin() + 1;
}

JsonValue Entrants(Call& call, const std::vector<Score>& scores, std::int64_t Score::* amount,
                   const char* key) {
    std::vector<JsonValue> entrants;
    for (const Score& score : scores) {
        const bool isOwn = score.account == call.account.id;
        // The caller's own account comes from the call, where an operation changes it in place.
        const auto account = isOwn ? call.account : call.world.accounts.Find(score.account);
        // The rank below is the position in this list, so a skipped account leaves no gap.
        if (!account) continue;
        entrants.push_back(Record({
            {"name", account->name},
            {"facebookID", account->socialID},
            {"searchID", account->searchID},
            {"rank", std::ssize(entrants) + 1},
            {"cardID", FavoritesOf(call, score.account).card},
            {key, score.*amount},
        }));
    }
    return List(std::move(entrants));
}

// ---- Groups

std::int64_t NextGroupID(Call& call) {
    // In an empty table max gives null, and coalesce turns that into FIRST_ID. The id is not
    // reserved: until a group is stored, each call gives the same one.
    return call.world.database.Number("SELECT coalesce(max(id) + 1, ?) FROM ranking_group", FIRST_ID);
}

std::optional<Group> FindGroup(Call& call, std::int64_t id) {
    Group group{.id = id, .contest = {}};
    {
        auto row = call.world.database.Query(
            "SELECT contest, number, start, end FROM ranking_group WHERE id = ?", id);
        if (!row.Next()) return std::nullopt;
        group.contest = {row.Text(0), row.Int(1), {row.Int(2), row.Int(3)}};
    }
    // The end of an event can be moved while it runs.
    const auto round = FindRound(call.world.data, group.contest.name, call.now);
    // While the round is on, its span comes from the master data; afterwards the stored one holds.
    if (round && round->number == group.contest.number) group.contest.span = round->span;
    group.members = call.world.database.Numbers(
        "SELECT account FROM ranking_member WHERE ranking = ? ORDER BY joined, account", id);
    return group;
}

std::optional<Group> FindGroup(Call& call, const Contest& contest, std::int64_t account) {
    const std::int64_t id = call.world.database.Number(
        R"(SELECT id FROM ranking_member JOIN ranking_group ON id = ranking
           WHERE account = ? AND contest = ? AND number = ?)",
        account, contest.name, contest.number);
    return FindGroup(call, id);
}

Group FoundGroup(Call& call, Contest contest, const std::vector<std::int64_t>& members) {
    Group group{NextGroupID(call), std::move(contest)};
    call.world.database.Run(
        "INSERT INTO ranking_group (id, contest, number, start, end, level) VALUES (?, ?, ?, ?, ?, ?)",
        group.id, group.contest.name, group.contest.number, group.contest.span.start, group.contest.span.end,
        call.account.level);
    // Members who are added here join at the same time, so when the group is loaded again they
    // come ordered by account and not as given.
    for (const std::int64_t account : members) AddMember(call, group, account);
    return group;
}

void AddMember(Call& call, Group& group, std::int64_t account) {
    call.world.database.Run("INSERT INTO ranking_member (ranking, account, joined) VALUES (?, ?, ?)",
                            group.id, account, call.now);
    group.members.push_back(account);
}

void RemoveMember(Call& call, Group& group, std::int64_t account) {
    call.world.database.Run("DELETE FROM ranking_member WHERE ranking = ? AND account = ?", group.id,
                            account);
    std::erase(group.members, account);
}

// Until the next group is stored the seed stays the same, so asking again with the same accounts
// gives the same rivals.
std::vector<std::int64_t> DrawNearest(Call& call, std::vector<std::pair<double, std::int64_t>> accounts,
                                      std::size_t count) {
    std::ranges::stable_sort(accounts, {}, &std::pair<double, std::int64_t>::first);
    // The draw is among the nearest 2 * count: for 4 rivals out of 20 accounts, 4 of the nearest
    // 8.
    accounts.resize(std::min(accounts.size(), 2 * count));

    // A generator of its own, so that a new group changes nobody's luck.
    engine::Random random(static_cast<std::int32_t>(NextGroupID(call)));
    std::vector<std::int64_t> rivals;
    // A drawn account is removed and cannot come up twice. With too few accounts, the result is
    // shorter than count.
    while (rivals.size() < count && !accounts.empty()) {
        const auto drawn = accounts.begin() + random.Range(0, static_cast<std::int32_t>(accounts.size()));
        rivals.push_back(drawn->second);
        accounts.erase(drawn);
    }
    return rivals;
}

}  // namespace server
