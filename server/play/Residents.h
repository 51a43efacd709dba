// Players who are always there, for rankings, friends, rooms and gifts to begin with. They are ordinary
// accounts, but nobody can log in to them, and they play by themselves: at the machines of everybody else,
// on the same reels, without a look at what others have won.
//
// What a resident did in some span of time is drawn again whenever somebody asks. The answer is always the
// same, so nothing of it is stored; a day takes about 2 ms.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "server/Operation.h"

namespace server {

struct Resident {
    std::int64_t account, seed, bet;
    std::string slot;
    std::int32_t firstHour, hours;  // UTC, when awake

    std::int64_t purse() const { return 1'000 * bet; }  // chips at the beginning of a day
};

// Times are Unix milliseconds, wins are chips.
struct BigWin {
    std::int64_t time;
    std::int32_t level;  // 1 to 3, see rules::WinLevel
    std::int64_t chips;
};

struct Played {
    std::int64_t spins, won;      // paid spins; what they won, free spins included
    std::int64_t wins;            // spins that have won something, free ones among them
    std::vector<BigWin> bigWins;  // the earliest first
};

// Of days and of events: how often somebody has come first, second and third.
using Medals = std::array<std::array<std::int64_t, 3>, 2>;

// What a resident has reached by now: all of it grows with the level and with the days.
struct Standing {
    std::int64_t stage;           // cleared stages of the quest
    std::int64_t vip;             // points
    std::int64_t friends, likes;  // beside those whom the server knows
    Medals medals;
};

// All residents, in order of their accounts. The first call creates the accounts, so it must run in a
// transaction, as operations do.
const std::vector<Resident>& ResidentsOf(World& world);
// Null for the account of a real player.
const Resident* FindResident(World& world, std::int64_t account);

// What the resident plays from one moment up to, but without, another. Spans that meet add up.
Played PlayBetween(World& world, const Resident& resident, std::int64_t from, std::int64_t to);

Standing StandingOf(World& world, const Resident& resident, std::int64_t now);
// An account as others see it, with what a resident has reached by now.
Account AsSeenByOthers(World& world, Account account, std::int64_t now);

bool IsAwake(const Resident& resident, std::int64_t time);
// Whether the resident is at a machine just then; who is awake rests between two sittings.
bool IsPlaying(const Resident& resident, std::int64_t time);
// When the resident was awake last: `now` itself while it is.
std::int64_t LastAwake(const Resident& resident, std::int64_t now);

}  // namespace server
