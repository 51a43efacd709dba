// One player's stay at one machine: the spins that were dealt to the client but not reported yet, the bet,
// and free spins that are owed. An interrupted play waits until the player spins at the machine again.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "server/Operation.h"
#include "server/play/Machine.h"

namespace server {

struct Bet {
    std::int64_t price = 0;
    bool isHigherMax = false;
    std::int64_t gemsPerSpin = 0;
};

struct Play {
    std::string id;
    std::string slot;
    std::string stage;  // empty in free play
    std::int32_t mission = 0;
    std::string rate;   // the id of the weights with which the machine draws
    std::string rules;  // the hash of the machine's rules when the results were dealt
    Bet bet;
    std::optional<Bet> nextBet = {};      // chosen during free spins, which keep the bet that won them
    std::int32_t freeSpins = 0;           // left
    std::int32_t freeSpinExtensions = 0;  // bought in the running free spins
    std::int64_t freeSpinWin = 0;         // chips that the free spins have won since the player came
    bool hasSeenBonusGame = false;        // which the next normal spin wins
    std::int64_t seenBonusWin = 0;        // chips of that game, by the record that has drawn it
    bool isResumed = false;               // goes on with what an interrupted play has left
    std::int32_t number = 0;              // of the last update
    std::int64_t reportedSpins = 0;       // since the player came
    std::int32_t lostUpdates = 0;         // reports of the client that never arrived
    std::int64_t spinsInVain = 0;         // dealt since the last that brought what the mission waits for
    std::vector<JsonValue> normalResults;
    std::vector<JsonValue> freeResults;
    std::vector<JsonValue> bossResults;  // while a boss is on its way

    std::vector<JsonValue>& ResultsOf(const std::string& reels) {
        if (reels == "COME_BOSS") return bossResults;
        return reels == "FREE_SPIN" ? freeResults : normalResults;
    }
};

// A spin that the client has shown, while it is settled and afterwards.
struct PlayedSpin {
    const Machine& machine;
    std::string reels;  // "DEFAULT", "FREE_SPIN" or "COME_BOSS"
    Fields result;      // as it was dealt
    std::vector<std::int32_t> grid = {};
    Bet bet;                                    // the bet that was set, also when the spin was free
    std::int64_t price = 0;                     // chips that it cost
    std::int64_t gems = 0;                      // gems that it costs
    std::int64_t win = 0;                       // chips
    std::optional<std::int64_t> bonusWin = {};  // the part of `win` from a bonus game, if there was one
    bool isFree = false;                        // one of the free spins
    bool startsFreeSpins = false;
    std::optional<std::int64_t> freeSpinsTotal = {};  // for the last free spin: chips that all have won
    bool defeatsBoss = false;
    std::int64_t items = 0;  // items of the event that the spin has brought
    // Items, in missions that ask for them instead of plain symbols.
    std::optional<std::int64_t> collected = {};
    JsonValue goneBoss = {};  // the boss that has fallen or run away with this spin, if any
};

// The play that waits for this player at a machine, in free play or in a stage.
std::optional<Play> FindPlay(Call& call, const std::string& slot, const std::string& stage);
std::vector<Play> PlaysOf(Call& call, const std::string& stage);  // those that wait at its machines
std::optional<Play> FindOpenPlay(Call& call, const std::string& id);
// The play that the call names; refuses a call for any other.
Play OpenPlay(Call& call);
void SavePlay(Call& call, const Play& play);
// With `waits`, the next visit goes on with what is left.
void ClosePlay(Call& call, const Play& play, bool waits);
// Settles the spins that a program has shown, but not reported before it was killed.
void SettleLastReport(Call& call, const Fields& report);
// What a spin wins in its bonus game; none without one.
std::optional<std::int64_t> BonusWin(const Machine& machine, const Fields& result, const Bet& bet);
// The player has seen that the next normal spin wins a bonus game. What it wins is kept: by another record of
// the machine the same cards may win a hundred times as much, or nothing.
void SeeBonusGame(const Machine& machine, Play& play);
// Ends a play to which the player cannot come back. Gives the chips that its remaining free spins win, or the
// bonus game in which the program was closed.
std::int64_t EndForGood(Call& call, Play play);

Machine FindMachine(MasterData& data, const std::string& slot);
// None when the machine is gone, or its table is faulty.
std::optional<Machine> FindWorkingMachine(MasterData& data, const std::string& slot);
// Changes whenever the machine draws or pays otherwise.
std::string HashOfRules(MasterData& data, const std::string& slot);
std::vector<Bet> BetsOf(MasterData& data, const std::string& list);
JsonValue BetRecord(const Bet& bet);
// The row of a price table for so many purchases before; the last row serves all later ones.
Fields ExtensionRow(MasterData& data, const std::string& table, std::int64_t count);

// Deals until so many results wait, and gives the new ones.
JsonValue Deal(Call& call, const Machine& machine, Play& play, const std::string& reels, std::size_t count,
               bool canWinBonus = true);

}  // namespace server
