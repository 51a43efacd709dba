/*
 * Keeps plays in the table "play", one row for each account, slot and stage, and fills the queues
 * of results that the client shows. The identity of a play lies in columns, the rest as JSON in
 * "state", which WriteState and ReadPlay turn back and forth. Callers work on a copy: they find a
 * play, change it, and lose the change unless SavePlay or ClosePlay follows. Deal takes results
 * that a test has ordered first and draws the others from the machine, with some help for missions
 * that wait for luck. EndForGood plays what is left of the free spins and removes the row.
 */
#include "server/play/Play.h"

#include <algorithm>

#include "core/CipherManager.h"
#include "core/JsonText.h"
#include "core/rules/Spins.h"
#include "server/play/Mission.h"

namespace server {
namespace {

// The keys have to match those in ReadPlay. A new field of Play is lost between two calls until
// both functions know it. The id, slot and stage are left out because they have columns of their
// own.
std::string WriteState(const Play& play) {
    return PjSystem::WriteJson(Record({
        {"mission", play.mission},
        {"rate", play.rate},
        {"rules", play.rules},
        {"bet", BetRecord(play.bet)},
        {"nextBet", play.nextBet ? BetRecord(*play.nextBet) : JsonValue()},
        {"freeSpins", play.freeSpins},
        {"freeSpinExtensions", play.freeSpinExtensions},
        {"freeSpinWin", play.freeSpinWin},
        {"hasSeenBonusGame", play.hasSeenBonusGame},
        {"seenBonusWin", play.seenBonusWin},
        {"isResumed", play.isResumed},
        {"number", play.number},
        {"reportedSpins", play.reportedSpins},
        {"lostUpdates", play.lostUpdates},
        {"spinsInVain", play.spinsInVain},
        {"normal", List(play.normalResults)},
        {"free", List(play.freeResults)},
        {"boss", List(play.bossResults)},
    }));
}

// Reads rows of the bet tables as well as bets that BetRecord has stored with a play, so both have
// to use the same keys.
Bet ReadBet(const Fields& row) {
    return {row.Int("price"), row.Bool("higherMaxBet"), row.Int("gemPerSpinOnHigherMaxBet")};
}

// Expects the columns in the order in which PlaysWhere selects them: id, slot, stage, state.
Play ReadPlay(const Database::Rows& row) {
    const Fields state(PjSystem::ReadJson(row.Text(3)).value());
    return {
        .id = row.Text(0),
        .slot = row.Text(1),
        .stage = row.Text(2),
        .mission = static_cast<std::int32_t>(state.Int("mission")),
        .rate = state.Text("rate"),
        .rules = state.Text("rules"),
        .bet = ReadBet(state.Inner("bet")),
        .nextBet = state.Has("nextBet") ? std::optional(ReadBet(state.Inner("nextBet"))) : std::nullopt,
        .freeSpins = static_cast<std::int32_t>(state.Int("freeSpins")),
        .freeSpinExtensions = static_cast<std::int32_t>(state.Int("freeSpinExtensions")),
        .freeSpinWin = state.Int("freeSpinWin"),
        .hasSeenBonusGame = state.Bool("hasSeenBonusGame"),
        .seenBonusWin = state.Int("seenBonusWin"),
        .isResumed = state.Bool("isResumed"),
        .number = static_cast<std::int32_t>(state.Int("number")),
        .reportedSpins = state.Int("reportedSpins"),
        .lostUpdates = static_cast<std::int32_t>(state.Int("lostUpdates")),
        .spinsInVain = state.Int("spinsInVain"),
        .normalResults = state.Items("normal"),
        .freeResults = state.Items("free"),
        .bossResults = state.Items("boss"),
    };
}

// The condition becomes part of the SQL text, so it has to be a fixed string with a question mark
// for each of the values. The account is bound first, which keeps the search to the caller's own
// plays.
std::vector<Play> PlaysWhere(Call& call, const std::string& condition, const auto&... values) {
    std::vector<Play> plays;
    auto rows = call.world.database.Query(
        "SELECT id, slot, stage, state FROM play WHERE account = ? AND " + condition, call.account.id,
        values...);
    while (rows.Next()) plays.push_back(ReadPlay(rows));
    return plays;
}

// The grid is wrapped in a second list because readers of a result, such as TakeSpin, take the
// first entry of "reels".
JsonValue ResultRecord(const Spin& spin) {
    return Record({
        {"reels", List({List({spin.grid.begin(), spin.grid.end()})})},
        {"payout", spin.payout},
        {"counters", Record({{"BONUS", spin.bonusSymbols},
                             {"FREE_SPIN", spin.freeSpinSymbols},
                             {"BOSS", spin.bossSymbols}})},
        {"missionProgress", spin.wonLines},
    });
}

// The next result that a test has asked for: its grid, counted and paid by the machine's rules, and whatever
// else the test sets.
std::optional<JsonValue> TakeOrdered(World& world, const Machine& machine, const std::string& reels) {
    if (world.nextSpins.empty()) return std::nullopt;
    const JsonValue orders = PjSystem::ReadJson(world.nextSpins).value();
    auto& waiting = orders.items()->values;
    // The first order for these reels is taken, and orders for other reels keep their place. An
    // order that names no reels is meant for the normal ones.
    const auto found = std::ranges::find_if(waiting, [&](const JsonValue& entry) {
        const std::string& wanted = Fields(entry).Text("reel");
        return (wanted.empty() ? "DEFAULT" : wanted) == reels;
    });
    if (found == waiting.end()) return std::nullopt;
    // Taken out before it is read: a result that does not fit the machine is refused only once.
    const JsonValue order = *found;
    // Erasing here also changes `orders`, of which `waiting` is a part, so the text written back
    // lacks this order.
    waiting.erase(found);
    world.nextSpins = waiting.empty() ? "" : PjSystem::WriteJson(orders);

    std::vector<std::int32_t> grid;
    for (const JsonValue& id : Fields(order).Items("reels").at(0).items()->values) {
        grid.push_back(static_cast<std::int32_t>(id.integer()));
    }
    const JsonValue result = ResultRecord(machine.Judge(reels, std::move(grid)));
    // What the order sets goes in after the machine has judged the grid. "reel" only chooses the
    // queue and is no part of a result.
    for (const auto& entry : order.entries()->list) {
        if (entry.key->text != "reel") result.entries()->Put(entry.key->text, entry.value);
    }
    return result;
}

// A mission that waits for free spins or a bonus game would else stand still for half an hour now and then.
// So they come about twice as often there. They are certain only when hardly anybody still waits: whoever
// counts along would wait for them at the lowest bet and meet them at the highest.
Spin DrawForMission(Call& call, const Machine& machine, Play& play, const Mission& mission,
                    const std::string& reels) {
    constexpr std::int64_t MOST_IN_VAIN = 200;
    constexpr std::int32_t ONE_IN = 110;
    constexpr std::int32_t MOST_TRIES = 5000;  // for machines that never bring them
    // When a mission needs a bonus game, free spins alone do not count as luck.
    const auto isWanted = [&](const Spin& spin) {
        return mission.NeedsBonusGame() ? machine.WonBonus(spin.bonusSymbols) != nullptr
                                        : machine.FreeSpins(spin.freeSpinSymbols) > 0;
    };
    engine::Random& random = call.world.random;
    // The counter grows with spins that are dealt, not with those that are played. After 200 in
    // vain, the next draw is helped for certain.
    const bool isHelped = random.Range(0, ONE_IN) == 0 || play.spinsInVain >= MOST_IN_VAIN;
    Spin spin = machine.Draw(reels, play.rate, random);
    // If even the last try brings nothing, that spin stands and the counter grows on, so the
    // following spin is helped again.
    for (std::int32_t i = 0; isHelped && i < MOST_TRIES && !isWanted(spin); ++i)
        spin = machine.Draw(reels, play.rate, random);
    play.spinsInVain = isWanted(spin) ? 0 : play.spinsInVain + 1;
    return spin;
}

}  // namespace

// Finds open plays as well as closed ones: a program that was killed has never closed its play.
// The primary key allows one row at most.
std::optional<Play> FindPlay(Call& call, const std::string& slot, const std::string& stage) {
    const auto plays = PlaysWhere(call, "slot = ? AND stage = ?", slot, stage);
    return plays.empty() ? std::nullopt : std::optional(plays.front());
}

std::vector<Play> PlaysOf(Call& call, const std::string& stage) {
    return PlaysWhere(call, "stage = ?", stage);
}

// Start gives a play a new id whenever the player comes, and saving replaces the row, so an id
// from an earlier visit finds nothing here.
std::optional<Play> FindOpenPlay(Call& call, const std::string& id) {
    const auto plays = PlaysWhere(call, "id = ? AND is_open = 1", id);
    return plays.empty() ? std::nullopt : std::optional(plays.front());
}

Play OpenPlay(Call& call) {
    auto play = FindOpenPlay(call, call.param.Text("playID"));
    if (!play) throw Refusal{ErrorCode::InvalidRequest};
    return *std::move(play);
}

// Replaces whatever the account has at this slot and stage, even under another id, and marks it as
// open. Saving after ClosePlay would therefore open the play again.
void SavePlay(Call& call, const Play& play) {
    call.world.database.Run(
        "INSERT OR REPLACE INTO play (account, slot, stage, id, state, is_open) VALUES (?, ?, ?, ?, ?, 1)",
        call.account.id, play.slot, play.stage, play.id, WriteState(play));
}

// A play that waits keeps its row and state but is no longer open: FindPlay still gives it, while
// OpenPlay refuses its id.
void ClosePlay(Call& call, const Play& play, bool waits) {
    if (waits) {
        call.world.database.Run("UPDATE play SET state = ?, is_open = 0 WHERE account = ? AND id = ?",
                                WriteState(play), call.account.id, play.id);
    } else {
        call.world.database.Run("DELETE FROM play WHERE account = ? AND id = ?", call.account.id, play.id);
    }
}

// The win is worked out with the bet that the play has now, so ChangeBet sets the new bet before
// it calls this. A result without a bonus game counts as a win of 0.
void SeeBonusGame(const Machine& machine, Play& play) {
    if (play.normalResults.empty()) return;
    play.hasSeenBonusGame = true;
    play.seenBonusWin = BonusWin(machine, Fields(play.normalResults.front()), play.bet).value_or(0);
}

// Plays the free spins that are left, with all that they win: first those that were dealt, then new ones. A
// machine that is gone deals no new ones.
std::int64_t EndForGood(Call& call, Play play) {
    constexpr std::int32_t MOST = 1000;
    const auto machine = FindWorkingMachine(call.world.data, play.slot);
    // The bet of the spin that has won this game came back when the program was closed.
    std::int64_t win = play.hasSeenBonusGame ? play.seenBonusWin : 0;
    // Free spins can win further ones, so the number of rounds is limited.
    for (std::int32_t i = 0; play.freeSpins > 0 && i < MOST; ++i) {
        // A count of 1 fills the empty queue with a single result. No bonus game may come with it,
        // as only "payout" is added up here.
        if (play.freeResults.empty() && machine) Deal(call, *machine, play, "FREE_SPIN", 1, false);
        if (play.freeResults.empty()) break;
        const Fields result(play.freeResults.front());
        win += rules::PercentOf(play.bet.price, result.Int("payout"));
        const std::int64_t symbols = result.Inner("counters").Int("FREE_SPIN");
        // The spin itself is used up and those that it wins are added: with 3 left and 5 won, 3 +
        // 5 - 1 = 7 remain.
        play.freeSpins += (machine ? machine->FreeSpins(symbols) : 0) - 1;
        play.freeResults.erase(play.freeResults.begin());
    }
    // The chips are only returned, not credited. With the row gone, the caller has to pay them.
    call.world.database.Run("DELETE FROM play WHERE account = ? AND id = ?", call.account.id, play.id);
    return win;
}

Machine FindMachine(MasterData& data, const std::string& slot) {
    const Fields record = data.Find("slot/machine/slotParam_001", "slotID", slot);
    if (!record) throw Refusal{ErrorCode::DataNotFound};
    return Machine(record);
}

// Turns a missing record and an error in reading it into none, so that EndForGood can still pay
// results that were dealt before.
std::optional<Machine> FindWorkingMachine(MasterData& data, const std::string& slot) {
    try {
        return FindMachine(data, slot);
    } catch (const Refusal&) {
        return std::nullopt;
    } catch (const engine::Error&) {
        return std::nullopt;
    }
}

// Start compares this with the hash stored in the play and throws away the waiting results when
// they differ. "basic" and "bet" are left out, so a change there keeps those results; Start fits
// the bet to the current list by itself. The machine has to exist, which Start makes sure of
// through FindMachine.
std::string HashOfRules(MasterData& data, const std::string& slot) {
    std::string rules;
    const Fields machine = data.Find("slot/machine/slotParam_001", "slotID", slot);
    for (const auto& entry : machine.record().entries()->list) {
        if (entry.key->text != "basic" && entry.key->text != "bet") rules += PjSystem::WriteJson(entry.value);
    }
    return PjSystem::CipherManager::GetHashStr(rules);
}

// Never gives an empty list: FirstBet and StillOffered fall back on its first entry. The order is
// that of the table, and StillOffered needs it to rise by price.
std::vector<Bet> BetsOf(MasterData& data, const std::string& list) {
    std::vector<Bet> bets;
    const Fields record = data.Find("slot/bet/betPriceList", "name", list);
    for (const JsonValue& row : record.Items("bets")) bets.push_back(ReadBet(Fields(row)));
    if (bets.empty()) throw engine::ArgumentError("no such bet list: " + list);
    return bets;
}

JsonValue BetRecord(const Bet& bet) {
    return Record({
        {"price", bet.price},
        {"higherMaxBet", bet.isHigherMax},
        {"gemPerSpinOnHigherMaxBet", bet.gemsPerSpin},
    });
}

Fields ExtensionRow(MasterData& data, const std::string& table, std::int64_t count) {
    const auto rows = data.Rows(table);
    const auto row = std::ranges::find_if(rows, [&](const Fields& entry) {
        // After 12 purchases, min(12, 9) picks the row for 9.
        return entry.Int("extensionCount") == std::min<std::int64_t>(count, 9);
    });
    if (row == rows.end()) throw Refusal{ErrorCode::DataNotFound};
    return *row;
}

// The count is the length that the queue shall reach, not the number of new results: with 12
// waiting and a count of 15, three are dealt. If enough wait already, the answer is an empty list.
JsonValue Deal(Call& call, const Machine& machine, Play& play, const std::string& reels, std::size_t count,
               bool canWinBonus) {
    std::vector<JsonValue>& results = play.ResultsOf(reels);
    std::vector<JsonValue> dealt;
    // DrawForMission cannot rule out bonus games, so a call that forbids them gets plain draws
    // even in such a mission.
    const auto mission = reels == "DEFAULT" && canWinBonus ? MissionOf(call.world.data, play) : std::nullopt;
    const bool needsLuck = mission && (mission->NeedsFreeSpins() || mission->NeedsBonusGame());
    const auto draw = [&] {
        return needsLuck ? DrawForMission(call, machine, play, *mission, reels)
                         : machine.Draw(reels, play.rate, call.world.random, canWinBonus);
    };
    while (results.size() + dealt.size() < count) {
        // An ordered result replaces the draw altogether and leaves the count of spins in vain as
        // it was.
        const auto ordered = TakeOrdered(call.world, machine, reels);
        JsonValue result = ordered ? *ordered : ResultRecord(draw());
        // Start runs these hooks once more on normal and free results that still wait, so a hook
        // can meet the same result twice.
        RunHooks(call, &Topic::Hooks::dealt, play, result);
        dealt.push_back(std::move(result));
    }
    results.insert(results.end(), dealt.begin(), dealt.end());
    return List(std::move(dealt));
}

}  // namespace server
