// Playing at a machine. The client shows the spins that it was dealt and reports only how many; the server
// walks its own copy of the same results in the same order and settles the wallet.
#include <algorithm>
#include <limits>

#include "core/CipherManager.h"
#include "core/rules/Spins.h"
#include "server/Calendar.h"
#include "server/Wallet.h"
#include "server/play/Mission.h"
#include "server/topics/Flags.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

constexpr const char* NORMAL = "DEFAULT";
constexpr const char* FREE = "FREE_SPIN";
constexpr const char* BOSS = "COME_BOSS";

// The client spins on while its report travels, and its reels stand still as soon as either kind runs out.
constexpr std::size_t NORMAL_RESULTS = 15, FREE_RESULTS = 10, RESULTS_FOR_LOST_UPDATE = 10;
constexpr std::int64_t MOST_REGENERATED = 100;
// A client that hears nothing has no more spins to report than it was dealt.
constexpr std::int64_t MOST_LOST_UPDATES = NORMAL_RESULTS + FREE_RESULTS;

enum Restriction : std::int32_t { EVENT_ENDED = 1, NEED_VIP_RANK = 2 };
constexpr std::int64_t LEFT_UNFINISHED = 0;  // a mission, or free play

// ---- Results

// The reels that a topic names for the next spin, or none.
const char* SpecialReels(Call& call, const Play& play) {
    for (const Topic::Hooks& topic : call.world.hooks) {
        const char* const reels = topic.reels ? topic.reels(call, play) : nullptr;
        if (reels) return reels;
    }
    return nullptr;
}

// Fills every queue from which the next spins may come. Gives what is new, or the whole queues.
JsonValue DealResults(Call& call, const Machine& machine, Play& play, std::size_t ahead, bool isWhole) {
    const JsonValue kinds = Record();
    const auto deal = [&](const char* reels, std::size_t count) {
        JsonValue dealt = Deal(call, machine, play, reels, count + ahead);
        if (isWhole) dealt = List(play.ResultsOf(reels));
        kinds.entries()->Put(reels, Record({{"results", dealt}}));
    };
    deal(NORMAL, NORMAL_RESULTS);
    deal(FREE, FREE_RESULTS);
    if (const char* const special = SpecialReels(call, play)) deal(special, NORMAL_RESULTS);
    return Record({{"spinResults", kinds}, {"bonusResults", List()}});
}

// ---- Starting

JsonValue Refuse(Restriction reason) {
    return Record({{"playEnable", false}, {"restrictionCode", static_cast<std::int32_t>(reason)}});
}

// The bets of the mission, or else the machine's own.
std::vector<Bet> BetsAt(Call& call, const Machine& machine, const std::optional<Mission>& mission) {
    const bool hasOwn = mission && !mission->betList().empty();
    return BetsOf(call.world.data, hasOwn ? mission->betList() : machine.betList());
}

// The bet with which the client begins by itself: the lowest or, in a mission, the highest that the player
// can pay, up to the mission's default.
Bet FirstBet(Call& call, const std::vector<Bet>& bets, const std::optional<Mission>& mission) {
    const std::int64_t most = mission ? std::min(mission->defaultBet(), Chips(call.account)) : 0;
    const auto isTooMuch = [&](const Bet& bet) { return bet.price > most || bet.isHigherMax; };
    const auto end = std::ranges::find_if(bets, isTooMuch);
    return end == bets.begin() ? bets.front() : *std::prev(end);
}

// The bet of that price. If the list has changed since it was chosen, the next lower one, which the client
// knows, too.
Bet StillOffered(const std::vector<Bet>& bets, std::int64_t price) {
    const auto higher = std::ranges::upper_bound(bets, price, {}, &Bet::price);
    return higher == bets.begin() ? bets.front() : *std::prev(higher);
}

// Symbols that were dealt before the machine has changed mean something else today, or nothing at all. A
// bonus game in which the program was closed cannot come again, so it is paid.
void DealAnew(Call& call, const Machine& machine, Play& play) {
    if (play.hasSeenBonusGame && play.seenBonusWin > 0)
        GiveByGame(call, CHIP, "ITEM_FCHIP", play.seenBonusWin, "MSG_ID_GAME_SLOT_BONUS_GAME");
    play.rate = machine.DrawRate(call.world.random);
    play.hasSeenBonusGame = false;
    for (auto* const waiting : {&play.normalResults, &play.freeResults, &play.bossResults}) waiting->clear();
}

// What the client has seen of an interrupted play but not reported is dealt again, in the same order.
JsonValue Start(Call& call, const std::string& slot, const std::string& stage = "", std::int64_t index = 0) {
    const Machine machine = FindMachine(call.world.data, slot);
    const auto interrupted = FindPlay(call, slot, stage);
    const auto mission = stage.empty() ? std::nullopt : std::optional(Mission(call.world.data, stage, index));
    const auto bets = BetsAt(call, machine, mission);
    const MissionProgress progress = mission ? LoadProgress(call, stage, slot) : MissionProgress();
    const std::string rules = HashOfRules(call.world.data, slot);
    Play play;
    if (interrupted) {
        play = *interrupted;
        play.isResumed = true;
        // A play that an earlier version has stored names no rules.
        if (!play.rules.empty() && play.rules != rules) DealAnew(call, machine, play);
        play.bet = StillOffered(bets, play.bet.price);
    } else {
        play.slot = slot;
        play.stage = stage;
        play.rate = machine.DrawRate(call.world.random);
        // Whoever leaves a mission and comes back does not wait for its luck from the beginning.
        play.spinsInVain = progress.spinsInVain;
        play.bet = FirstBet(call, bets, mission);
    }
    play.id = PjSystem::CipherManager::GUID();
    play.rules = rules;
    play.mission = static_cast<std::int32_t>(index);
    play.number = 0;
    play.reportedSpins = 0;
    play.lostUpdates = 0;
    play.freeSpinWin = 0;
    play.nextBet.reset();  // the client goes on with the bet of the free spins
    // A client that is given no boss results here begins without any.
    if (!SpecialReels(call, play)) play.bossResults.clear();
    // A campaign that has begun since these results were dealt counts for them, too.
    for (auto* const waiting : {&play.normalResults, &play.freeResults}) {
        for (JsonValue& result : *waiting) RunHooks(call, &Topic::Hooks::dealt, play, result);
    }

    JsonValue answer = Record({
        {"playID", play.id},
        {"playEnable", true},
        {"results", DealResults(call, machine, play, 0, true)},
        {"machineRateID", play.rate},
    });
    if (interrupted) {
        answer.entries()->Put("inheritSlotPlayParams",
                              Record({
                                  {"inheritPlayID", interrupted->id},
                                  {"freeSpinCount", play.freeSpins},
                                  {"freeSpinExtensionCount", play.freeSpinExtensions},
                                  {"bet", BetRecord(play.bet)},
                                  {"hasSeenBonusGame", play.hasSeenBonusGame},
                              }));
    }
    RunHooks(call, &Topic::Hooks::start, play, answer);
    answer.entries()->Put("balance", BalanceRecord(call.account));
    SavePlay(call, play);
    call.world.database.Run("INSERT OR REPLACE INTO last_machine (account, slot) VALUES (?, ?)",
                            call.account.id, slot);
    return answer;
}

void DescribeLastMachine(Call& call, JsonValue& login) {
    auto row = call.world.database.Query("SELECT slot FROM last_machine WHERE account = ?", call.account.id);
    login.entries()->Put("lastPlayed", row.Next() ? row.Text(0) : "");
}

// What the tables tell of a machine beside its reels.
Fields BasicsOf(Call& call, const std::string& slot) {
    const Fields machine = call.world.data.Find("slot/machine/slotParam_001", "slotID", slot);
    if (!machine) throw Refusal{ErrorCode::DataNotFound};
    return machine.Inner("basic");
}

// The flag of players who have paid to open the machine; 0 when that cannot be done.
std::int64_t FlagOfUnlock(Call& call, const std::string& slot) {
    return call.world.data.Find("flag/userFlagParam", "name", "USER_FLAG_UNLOCK_WITH_GEM_" + slot).Int("bit");
}

// Whether the player can play there outside missions. During its term, a machine is open to everybody.
bool IsMachineOpen(Call& call, const std::string& slot, const Fields& basic) {
    const std::int64_t flag = FlagOfUnlock(call, slot);
    const bool isReached = basic.Bool("isVipSlot")  // "requireVipRank" counts from 0
                               ? VipRank(call.world.data, call.account) > basic.Int("requireVipRank")
                               : call.account.stage >= basic.Int("stageNum");
    return isReached || IsOpen(call.world.data, basic.Text("termID"), call.now) ||
           (flag != 0 && HasFlag(call, flag)) || call.world.openMachines.contains(slot);
}

// The client leads only to open machines, so one that is closed by now has reached the end of its term.
JsonValue StartSlot(Call& call) {
    const std::string& slot = call.param.Text("id");
    const Fields basic = BasicsOf(call, slot);
    if (!basic.Bool("isEnterData")) throw Refusal{ErrorCode::InvalidRequest};
    if (!IsMachineOpen(call, slot, basic))
        return Refuse(basic.Bool("isVipSlot") ? NEED_VIP_RANK : EVENT_ENDED);
    return Start(call, slot);
}

JsonValue StartStage(Call& call) {
    const std::string& stage = call.param.Text("id");
    const std::int64_t index = call.param.Int("missionIndex");
    const Mission mission(call.world.data, stage, index);
    if (!IsOpen(call.world.data, mission.event(), call.now)) return Refuse(EVENT_ENDED);
    const bool isCleared = stage < NextStage(call, mission.event());
    if (isCleared && !mission.canReplay()) throw Refusal{ErrorCode::InvalidRequest};
    return Start(call, mission.slot(), stage, index);
}

// ---- Playing

// The client tells the bet once more as soon as the player sees that it has won a bonus game.
JsonValue ChangeBet(Call& call) {
    Play play = OpenPlay(call);
    const auto mission = MissionOf(call.world.data, play);
    const Machine machine = FindMachine(call.world.data, play.slot);
    const auto bets = BetsAt(call, machine, mission);
    const auto bet = std::ranges::find(bets, call.param.Inner("bet").Int("price"), &Bet::price);
    if (bet == bets.end()) throw Refusal{ErrorCode::InvalidRequest};
    if (play.freeSpins > 0)
        play.nextBet = *bet;
    else
        play.bet = *bet;
    if (call.param.Bool("hasSeenBonusGame")) SeeBonusGame(machine, play);
    SavePlay(call, play);
    return Record();
}

// The next spin as the client has shown it: free spins first, which cost nothing and win by the bet that is
// set. None when no result is left.
std::optional<PlayedSpin> TakeSpin(Call& call, const Machine& machine, Play& play, bool isFreeMission) {
    if (play.freeSpins == 0 && play.nextBet) play.bet = *std::exchange(play.nextBet, std::nullopt);
    const char* const special = SpecialReels(call, play);
    const bool isFree = !special && play.freeSpins > 0;
    const char* const reels = special ? special : isFree ? FREE : NORMAL;
    auto& results = play.ResultsOf(reels);
    if (results.empty()) return std::nullopt;

    PlayedSpin spin{.machine = machine,
                    .reels = reels,
                    .result = Fields(results.front()),
                    .bet = play.bet,
                    .isFree = isFree};
    results.erase(results.begin());
    if (!special && !isFree) play.hasSeenBonusGame = false;
    for (const JsonValue& id : spin.result.Items("reels").at(0).items()->values) {
        spin.grid.push_back(static_cast<std::int32_t>(id.integer()));
    }
    if (!special) {
        spin.win = rules::PercentOf(play.bet.price, spin.result.Int("payout"));
        const bool isGemWaived = spin.result.Inner("spinCoupon").Bool("freeGemHigherMaxBet");
        if (!isFree && !isFreeMission) spin.price = play.bet.price;
        if (!isFree && play.bet.isHigherMax && !isGemWaived) spin.gems = play.bet.gemsPerSpin;
    }
    const std::int32_t won = machine.FreeSpins(spin.result.Inner("counters").Int("FREE_SPIN"));
    spin.startsFreeSpins = won > 0 && !isFree;
    play.freeSpins += won - (isFree ? 1 : 0);
    return spin;
}

// Settles the next spin. False when there is none, or the player cannot pay for it.
bool PlaySpin(Call& call, const Machine& machine, Play& play, bool isFreeMission, std::int64_t& change,
              std::vector<PlayedSpin>& spins) {
    const Play playBefore = play;
    const Account accountBefore = call.account;
    auto spin = TakeSpin(call, machine, play, isFreeMission);
    const bool hasChips = spin && Chips(call.account) + change >= spin->price;

    // Topics may add to the gems that the spin costs: if the player has too few in the end, all that they did
    // is undone.
    Database& database = call.world.database;
    database.Run("SAVEPOINT spin");
    if (hasChips) RunHooks(call, &Topic::Hooks::spin, play, *spin);
    const bool isPaid = hasChips && PayGems(call.account, spin->gems);
    if (!isPaid) {
        database.Run("ROLLBACK TO spin");
        play = playBefore;
        call.account = accountBefore;
    }
    database.Run("RELEASE spin");
    if (!isPaid) return false;

    if (spin->isFree) play.freeSpinWin += spin->win;
    if (play.freeSpins == 0) {
        play.freeSpinExtensions = 0;
        const std::int64_t total = std::exchange(play.freeSpinWin, 0);
        if (spin->isFree) spin->freeSpinsTotal = total;
    }
    change += spin->win - spin->price;
    spins.push_back(std::move(*spin));
    return true;
}

JsonValue HistoryOf(const std::vector<PlayedSpin>& spins) {
    std::vector<JsonValue> history;
    for (const PlayedSpin& spin : spins) {
        history.push_back(Record({{"curReel", spin.reels}, {"bet", spin.price}, {"win", spin.win}}));
    }
    return List(std::move(history));
}

// Settles the next spins, which the client has shown.
std::vector<PlayedSpin> SettleSpins(Call& call, const Machine& machine, Play& play, std::int64_t count) {
    constexpr std::int64_t MOST = std::numeric_limits<std::int32_t>::max();
    if (count < 0 || count > MOST) throw Refusal{ErrorCode::InvalidRequest};
    play.reportedSpins += count;
    const auto mission = MissionOf(call.world.data, play);
    const bool isFreeMission = mission && mission->isFree();
    std::int64_t change = 0;
    std::vector<PlayedSpin> spins;
    for (std::int64_t i = 0; i < count; ++i) {
        if (!PlaySpin(call, machine, play, isFreeMission, change, spins)) break;
    }
    ChangeChips(call, change);
    RunHooks(call, &Topic::Hooks::count, play, spins);
    return spins;
}

JsonValue UpdatePlay(Call& call) {
    Play play = OpenPlay(call);
    const std::int64_t number = call.param.Int("number");
    if (number <= play.number || number > std::numeric_limits<std::int32_t>::max()) {
        throw Refusal{ErrorCode::InvalidRequest};
    }
    play.lostUpdates =
        static_cast<std::int32_t>(std::min(play.lostUpdates + number - play.number - 1, MOST_LOST_UPDATES));
    play.number = static_cast<std::int32_t>(number);
    const Machine machine = FindMachine(call.world.data, play.slot);
    const std::vector<PlayedSpin> spins = SettleSpins(call, machine, play, call.param.Int("spins"));

    // The spins of a lost update are never reported: the client is further ahead than this play.
    const std::size_t ahead = RESULTS_FOR_LOST_UPDATE * static_cast<std::size_t>(play.lostUpdates);
    JsonValue answer = Record({
        {"addedResults", DealResults(call, machine, play, ahead, false)},
        {"machineRateID", play.rate},
        {"number", play.number},
        {"history", Record({{"spin", HistoryOf(spins)}, {"number", play.number}})},
    });
    RunHooks(call, &Topic::Hooks::update, play, spins, answer);
    answer.entries()->Put("freeChips", call.account.freeChips);
    answer.entries()->Put("purchasedChips", call.account.purchasedChips);
    SavePlay(call, play);
    return answer;
}

// The whole queue of one kind, as the client is to go on with it. What was dealt already stays: asking again
// changes no luck. The answer has no place for how a bonus game ends, so new spins win none.
JsonValue RegenerateResults(Call& call) {
    Play play = OpenPlay(call);
    const std::string& reels = call.param.Text("reelName");
    const std::int64_t count = call.param.Int("spinCount");
    if ((reels != NORMAL && reels != FREE && reels != BOSS) || count < 1 || count > MOST_REGENERATED) {
        throw Refusal{ErrorCode::InvalidRequest};
    }
    Deal(call, FindMachine(call.world.data, play.slot), play, reels, static_cast<std::size_t>(count), false);
    SavePlay(call, play);
    return Record({{"spinResults", Record({{"results", List(play.ResultsOf(reels))}})}});
}

// ---- Buying more

JsonValue ExtendFreeSpins(Call& call) {
    Play play = OpenPlay(call);
    const Fields row =
        ExtensionRow(call.world.data, "stage/freeSpinExtensionParam_001", play.freeSpinExtensions);
    const auto mission = MissionOf(call.world.data, play);
    const bool isOver = mission && !IsOpen(call.world.data, mission->event(), call.now);
    const bool isSuccess = play.freeSpins > 0 && !isOver && PayGems(call.account, row.Int("requireGem"));
    const std::int64_t added = isSuccess ? row.Int("obtainedSpin") : 0;
    play.freeSpins += static_cast<std::int32_t>(added);
    play.freeSpinExtensions += isSuccess ? 1 : 0;
    SavePlay(call, play);
    return Record({
        {"user", UserRecord(call)},
        {"isSuccess", isSuccess},
        {"extensionCount", play.freeSpinExtensions},
        {"extendedFreeSpinCount", added},
        {"freeSpinCount", play.freeSpins},
        {"reel", play.freeSpins > 0 ? FREE : NORMAL},
    });
}

// ---- The end

JsonValue EndPlay(Call& call) {
    Play play = OpenPlay(call);
    JsonValue answer = Record();
    RunHooks(call, &Topic::Hooks::end, play, answer);
    // Free spins that are left wait for the next visit, and so does a bonus game in which the program was
    // closed. After a visit without a spin, all of an interrupted play does: the next spin may be known
    // already.
    const bool hasOnlyLookedIn = play.isResumed && play.number == 0;
    const bool isUnfinished = call.param.Int("missionState") == LEFT_UNFINISHED;
    ClosePlay(call, play, play.freeSpins > 0 || (isUnfinished && (hasOnlyLookedIn || play.hasSeenBonusGame)));
    answer.entries()->Put("user", UserRecord(call));
    return answer;
}

// ---- Opening a machine early

// Price and flag are the machine's own; the call has to name the same ones.
JsonValue UnlockSlot(Call& call) {
    const std::string& slot = call.param.Text("slotID");
    const Fields basic = BasicsOf(call, slot);
    const std::int64_t price = basic.Int("unlockGemCount"), flag = FlagOfUnlock(call, slot);
    const bool isMeant = call.param.Int("useGem") == price && call.param.Int("userFlagBit") == flag;
    const bool canBeBought = price > 0 && flag != 0 && !IsMachineOpen(call, slot, basic);
    if (!canBeBought || !isMeant || !PayGems(call.account, price)) throw Refusal{ErrorCode::InvalidRequest};
    TurnOnFlag(call, flag);
    return UserRecord(call);
}

}  // namespace

void SettleLastReport(Call& call, const Fields& report) {
    auto play = FindOpenPlay(call, report.Text("playID"));
    // Mostly the program had reported them all the same.
    const std::int64_t left = play ? report.Int("spins") - play->reportedSpins : -1;
    if (left < 0) return;
    if (left > 0) SettleSpins(call, FindMachine(call.world.data, play->slot), *play, left);
    if (report.Bool("hasSeenBonusGame") && !play->hasSeenBonusGame)
        SeeBonusGame(FindMachine(call.world.data, play->slot), *play);
    SavePlay(call, *play);
}

Topic PlayTopic() {
    using enum Operation::Is;
    return {
        {
            {29, "STAGE_START", StartStage, Transaction},
            {30, "SLOT_START", StartSlot, Transaction},
            {31, "BET_CHANGE", ChangeBet},
            {32, "PLAY_UPDATE", UpdatePlay, Transaction},
            {33, "PLAY_END", EndPlay, Transaction},
            {39, "UNLOCK_SLOT_WITH_GEM", UnlockSlot, Transaction},
            {42, "EXTEND_FREE_SPIN_WITH_GEM", ExtendFreeSpins, Transaction},
            {48, "REGENERATE_SPIN_RESULTS", RegenerateResults, Transaction},
        },
        {R"(CREATE TABLE IF NOT EXISTS play (account INTEGER REFERENCES account, slot TEXT, stage TEXT,
            id TEXT, state TEXT, is_open INTEGER, PRIMARY KEY (account, slot, stage)))",
         R"(CREATE TABLE IF NOT EXISTS last_machine (account INTEGER PRIMARY KEY REFERENCES account,
            slot TEXT))"},
        {.login = DescribeLastMachine},
    };
}

}  // namespace server
