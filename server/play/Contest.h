// Players who compete for a while: who is in a group, and what each member has won in that time. Residents
// play on by themselves and are counted whenever somebody looks.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "server/Calendar.h"

namespace server {

struct Resident;

// A day, such as "DAY" 20552, or a round: of an event, such as "EVENT_0017" 3, or of the tournament. Scores
// belong to the contest and not to a group, so the players of all its groups can be compared.
struct Contest {
    std::string name;
    std::int64_t number = 0;
    Term span;
};

constexpr const char* DAY_CONTEST = "DAY";
Contest DayAt(std::int64_t time);
inline Contest ContestOf(const StageEvent& event) {
    return {event.id, event.round.number, event.round.span};
}

struct Score {
    std::int64_t account = 0;
    std::int64_t won = 0;    // chips
    std::int64_t wins = 0;   // spins that have won chips
    std::int64_t items = 0;  // of the event
    std::int64_t spins = 0;  // that a resident has paid for
};

// Whether the contest goes on for the player who asks. Spins are reported after they are played: reports
// still count up to the first that comes a minute or more after the end, unless the player has been paid by
// then.
bool CanScore(Call& call, const Contest& contest);
// Adds what the player who asks has just won.
void AddScore(Call& call, const Contest& contest, const Score& gain);
// In the order of the accounts.
std::vector<Score> ScoresOf(Call& call, const Contest& contest, const std::vector<std::int64_t>& accounts);
// Everybody: all residents, and all players who have played.
std::vector<Score> AllScores(Call& call, const Contest& contest);
// The wallet of a resident, who begins each day with the same chips and plays with them.
std::int64_t ChipsOf(const Resident& resident, const Score& today);

// From the best to the last. Equals keep their order: in a group, who has joined earlier is the better one.
void SortBy(std::vector<Score>& scores, std::int64_t Score::* amount);
// The place of an account among sorted scores, from 1; 0 for who has not won anything.
std::int64_t PlaceOf(const std::vector<Score>& scores, std::int64_t account, std::int64_t Score::* amount);
// The players of these scores with their places, as clients know them; `key` names the amount.
JsonValue Entrants(Call& call, const std::vector<Score>& scores, std::int64_t Score::* amount,
                   const char* key = "score");

// ---- Groups

struct Group {
    std::int64_t id = 0;  // all ids have nine digits: clients compare them as texts
    Contest contest;
    std::vector<std::int64_t> members = {};  // in the order in which they came
};

// The group of this contest in which the account is a member, if there is one.
std::optional<Group> FindGroup(Call& call, const Contest& contest, std::int64_t account);
std::optional<Group> FindGroup(Call& call, std::int64_t id);

// A group has the rivals of whoever has founded it. Players join only those whose founder was at most so many
// levels away from them.
constexpr std::int64_t LEVELS_APART = 10;

// Founds a group with these members.
Group FoundGroup(Call& call, Contest contest, const std::vector<std::int64_t>& members);
void AddMember(Call& call, Group& group, std::int64_t account);
void RemoveMember(Call& call, Group& group, std::int64_t account);

std::int64_t NextGroupID(Call& call);
// Draws `count` accounts out of the `2 * count` nearest ones. Each is given with its distance.
std::vector<std::int64_t> DrawNearest(Call& call, std::vector<std::pair<double, std::int64_t>> accounts,
                                      std::size_t count);

extern const std::vector<std::string> CONTEST_TABLES;

}  // namespace server
