// Playing at a machine. The client shows the spins that it was dealt and reports only how many; the server
// walks its own copy of the same results in the same order and settles the wallet.
#include "core/CipherManager.h"
#include "server/play/Mission.h"
#include "server/play/Play.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

constexpr const char* NORMAL = "DEFAULT";
constexpr const char* FREE = "FREE_SPIN";

// The client spins on while its report travels, and its reels stand still as soon as either kind runs out.
constexpr std::size_t NORMAL_RESULTS = 15, FREE_RESULTS = 10, RESULTS_FOR_LOST_UPDATE = 10;
constexpr std::int64_t MOST_REGENERATED = 100;

enum Restriction : std::int32_t { EVENT_ENDED = 1, NEED_VIP_RANK = 2 };
enum EndState : std::int64_t { COMPLETE = 1, TIME_OUT = 2 };

// ---- Wallet

std::int64_t Chips(const Account& account) {
    return account.free_chips + account.purchased_chips;
}

// Pays from the first part and takes the rest from the second.
void Take(std::int64_t& first, std::int64_t& second, std::int64_t amount) {
    const std::int64_t part = std::min(first, amount);
    first -= part;
    second -= amount - part;
}

void ChangeChips(Call& call, std::int64_t change) {
    if (change < 0)
        Take(call.account.free_chips, call.account.purchased_chips, -change);
    else
        AddFreeChips(call, change);
}

bool PayGems(Account& account, std::int64_t gems) {
    if (gems > account.free_gems + account.purchased_gems) return false;
    Take(account.free_gems, account.purchased_gems, gems);
    return true;
}

std::int64_t VipRank(Call& call) {
    const std::int64_t points = call.account.free_vip + call.account.purchased_vip;
    return std::ranges::count_if(call.world.data.Rows("player/vipRankTable"),
                                 [&](const Fields& rank) { return rank.Int("exp") <= points; });
}

// ---- Levels

// Every million that was bet brings a player closer to the next level. Gives what was added.
std::int64_t AddExp(Call& call, const std::vector<JsonValue>& spins) {
    constexpr std::int64_t CHIPS_PER_EXP = 1'000'000;
    MasterData& data = call.world.data;
    Account& account = call.account;
    const std::int64_t highest = data.Parameter("PLAYER_LEVEL_MAX");
    if (data.Parameter("ENABLE_PLAYER_LEVEL") == 0 || account.level >= highest) return 0;
    std::int64_t added = 0;
    for (const JsonValue& spin : spins) added += Fields(spin).Int("bet") / CHIPS_PER_EXP;
    account.exp += added;
    for (const Fields& level : data.Rows("player/PlayerLevelTable")) {
        if (level.Int("exp") <= account.exp)
            account.level = std::clamp(level.Int("level"), account.level, highest);
    }
    return added;
}

// ---- Starting

JsonValue Refuse(Restriction reason) {
    return Record({{"playEnable", false}, {"restrictionCode", static_cast<std::int32_t>(reason)}});
}

JsonValue SpinResults(JsonValue normal, JsonValue free) {
    return Record({
        {"spinResults", Record({{NORMAL, Record({{"results", std::move(normal)}})},
                                {FREE, Record({{"results", std::move(free)}})}})},
        {"bonusResults", List()},
    });
}

// What the client has seen of an interrupted play but not reported is dealt again, in the same order.
JsonValue Start(Call& call, const std::string& slot, const std::string& stage, std::int64_t mission,
                const std::string& bet_list) {
    const Machine machine = FindMachine(call.world.data, slot);
    const auto interrupted = FindPlay(call, slot, stage);
    Play play;
    if (interrupted) {
        play = *interrupted;
    } else {
        play.slot = slot;
        play.stage = stage;
        play.rate = machine.DrawRate(call.world.random);
        play.bet = BetsOf(call.world.data, bet_list.empty() ? machine.bet_list() : bet_list).front();
    }
    play.id = PjSystem::CipherManager::GUID();
    play.mission = static_cast<std::int32_t>(mission);
    play.number = 0;
    play.lost_updates = 0;
    Deal(call, machine, play, NORMAL, NORMAL_RESULTS);
    Deal(call, machine, play, FREE, FREE_RESULTS);
    SavePlay(call, play);
    call.account.last_played = slot;

    const JsonValue answer = Record({
        {"playID", play.id},
        {"playEnable", true},
        {"results", SpinResults(List(play.normal_results), List(play.free_results))},
        {"balance", BalanceRecord(call.account)},
        {"autoSummon", 0},
        {"machineRateID", play.rate},
    });
    if (interrupted) {
        answer.entries()->Put("inheritSlotPlayParams",
                              Record({
                                  {"inheritPlayID", interrupted->id},
                                  {"freeSpinCount", play.free_spins},
                                  {"freeSpinExtensionCount", play.free_spin_extensions},
                                  {"bet", BetRecord(play.bet)},
                              }));
    }
    return answer;
}

JsonValue StartSlot(Call& call) {
    const std::string& slot = call.param.Text("id");
    for (const Fields& record : call.world.data.Rows("slot/machine/slotParam_001")) {
        if (record.Text("slotID") != slot) continue;
        const Fields basic = record.Inner("basic");
        if (!basic.Bool("isEnterData")) throw Refusal{ErrorCode::InvalidRequest};
        if (basic.Bool("isVipSlot") && VipRank(call) < basic.Int("requireVipRank"))
            return Refuse(NEED_VIP_RANK);
    }
    return Start(call, slot, "", 0, "");
}

JsonValue StartStage(Call& call) {
    const std::string& stage = call.param.Text("id");
    const std::int64_t index = call.param.Int("missionIndex");
    const Mission mission(call.world.data, stage, index);
    if (mission.is_over()) return Refuse(EVENT_ENDED);
    return Start(call, mission.slot(), stage, index, mission.bet_list());
}

// ---- Playing

std::optional<Mission> MissionOf(Call& call, const Play& play) {
    return play.stage.empty()
               ? std::nullopt
               : std::optional<Mission>(std::in_place, call.world.data, play.stage, play.mission);
}

JsonValue ChangeBet(Call& call) {
    Play play = OpenPlay(call);
    const auto mission = MissionOf(call, play);
    const bool has_own_bets = mission && !mission->bet_list().empty();
    const auto bets =
        BetsOf(call.world.data,
               has_own_bets ? mission->bet_list() : FindMachine(call.world.data, play.slot).bet_list());
    const auto bet = std::ranges::find(bets, call.param.Inner("bet").Int("price"), &Bet::price);
    if (bet == bets.end()) throw Refusal{ErrorCode::InvalidRequest};
    play.bet = *bet;
    SavePlay(call, play);
    return Record();
}

// Plays the next spin as the client has shown it: free spins first, at no cost but for wins on the normal
// bet. False when there is none, or the player cannot pay for it.
bool PlaySpin(Call& call, const Machine& machine, Play& play, const Mission* mission,
              MissionProgress& progress, std::int64_t& change, std::vector<JsonValue>& history) {
    const char* const reels = play.free_spins > 0 ? FREE : NORMAL;
    const bool is_free = play.free_spins > 0;
    auto& results = play.ResultsOf(reels);
    if (results.empty()) return false;
    const Fields result(results.front());

    const std::int64_t price = is_free || (mission && mission->is_free()) ? 0 : play.bet.price;
    const bool is_gem_waived = result.Inner("spinCoupon").Bool("freeGemHigherMaxBet");
    const std::int64_t gems =
        is_free || !play.bet.is_higher_max || is_gem_waived ? 0 : play.bet.gems_per_spin;
    if (Chips(call.account) + change < price || !PayGems(call.account, gems)) return false;

    const auto win =
        static_cast<std::int64_t>(static_cast<__int128>(play.bet.price) * result.Int("payout") / 100);
    change += win - price;
    const std::int32_t won = machine.FreeSpins(result.Inner("counters").Int("FREE_SPIN"));
    if (mission) {
        PlayedSpin spin{.machine = machine,
                        .reels = reels,
                        .result = result,
                        .grid = {},
                        .bet = play.bet,
                        .price = price,
                        .gems = gems,
                        .win = win,
                        .is_free = is_free,
                        .starts_free_spins = won > 0 && !is_free};
        for (const JsonValue& id : result.Items("reels").at(0).items()->values) {
            spin.grid.push_back(static_cast<std::int32_t>(id.integer()));
        }
        mission->Count(progress, machine, spin);
    }
    play.free_spins += won - (is_free ? 1 : 0);
    if (play.free_spins == 0) play.free_spin_extensions = 0;
    history.push_back(Record({{"curReel", reels}, {"bet", price}, {"win", win}}));
    results.erase(results.begin());
    return true;
}

JsonValue UpdatePlay(Call& call) {
    Play play = OpenPlay(call);
    const std::int64_t spins = call.param.Int("spins"), number = call.param.Int("number");
    if (spins < 0 || number <= play.number) throw Refusal{ErrorCode::InvalidRequest};
    play.lost_updates += static_cast<std::int32_t>(number - play.number - 1);
    play.number = static_cast<std::int32_t>(number);

    const Machine machine = FindMachine(call.world.data, play.slot);
    const auto mission = MissionOf(call, play);
    MissionProgress progress = mission ? LoadProgress(call, play.stage, play.slot) : MissionProgress();
    std::int64_t change = 0;
    std::vector<JsonValue> history;
    for (std::int64_t i = 0; i < spins; ++i) {
        if (!PlaySpin(call, machine, play, mission ? &*mission : nullptr, progress, change, history)) break;
    }
    ChangeChips(call, change);
    const std::int64_t exp = AddExp(call, history);
    if (mission) SaveProgress(call, play.stage, play.slot, progress);

    // Of spins in a lost update nobody knows any more: the client is further ahead than this play.
    const std::size_t ahead = RESULTS_FOR_LOST_UPDATE * static_cast<std::size_t>(play.lost_updates);
    const JsonValue normal = Deal(call, machine, play, NORMAL, NORMAL_RESULTS + ahead);
    const JsonValue free = Deal(call, machine, play, FREE, FREE_RESULTS + ahead);
    SavePlay(call, play);
    return Record({
        {"freeChips", call.account.free_chips},
        {"purchasedChips", call.account.purchased_chips},
        {"exp", call.account.exp},
        {"level", call.account.level},
        {"addedExp", exp},
        {"levelUpRewards", List()},
        {"addedResults", SpinResults(normal, free)},
        {"machineRateID", play.rate},
        {"isEventEnded", false},
        {"number", play.number},
        {"history", Record({{"spin", List(std::move(history))}, {"number", play.number}})},
    });
}

// The whole queue of one kind, as the client is to go on with it. What was dealt already stays: asking again
// changes no luck.
JsonValue RegenerateResults(Call& call) {
    Play play = OpenPlay(call);
    const std::string& reels = call.param.Text("reelName");
    const std::int64_t count = call.param.Int("spinCount");
    if ((reels != NORMAL && reels != FREE) || count < 1 || count > MOST_REGENERATED) {
        throw Refusal{ErrorCode::InvalidRequest};
    }
    Deal(call, FindMachine(call.world.data, play.slot), play, reels, static_cast<std::size_t>(count));
    SavePlay(call, play);
    return Record({{"spinResults", Record({{"results", List(play.ResultsOf(reels))}})}});
}

// ---- Buying more

// The row of a price table for so many purchases before; the last row serves all later ones.
Fields ExtensionRow(MasterData& data, const std::string& table, std::int64_t count) {
    const auto rows = data.Rows(table);
    const auto row = std::ranges::find_if(rows, [&](const Fields& entry) {
        return entry.Int("extensionCount") == std::min<std::int64_t>(count, 9);
    });
    if (row == rows.end()) throw Refusal{ErrorCode::DataNotFound};
    return *row;
}

JsonValue ExtendSpinsLeft(Call& call) {
    const Play play = OpenPlay(call);
    const auto mission = MissionOf(call, play);
    MissionProgress progress = LoadProgress(call, play.stage, play.slot);
    const auto left = mission ? mission->SpinsLeft(progress) : std::nullopt;
    if (!left) throw Refusal{ErrorCode::InvalidRequest};

    const Fields row =
        ExtensionRow(call.world.data, "stage/spinsLeftExtensionParam_001", progress.extensions);
    const char* const price = *left > 0 ? "requireGemWhenEnoughSpinsLeft" : "requireGemWhenNoSpinsLeft";
    if (!PayGems(call.account, row.Int(price))) throw Refusal{ErrorCode::InvalidRequest};
    ++progress.extensions;
    progress.extended_spins += row.Int("obtainedSpin");
    SaveProgress(call, play.stage, play.slot, progress);
    return Record({
        {"user", UserRecord(call)},
        {"totalExtendedSpinsLeft", progress.extended_spins},
        {"spinsLeftExtensionCount", progress.extensions},
    });
}

JsonValue ExtendFreeSpins(Call& call) {
    Play play = OpenPlay(call);
    const Fields row =
        ExtensionRow(call.world.data, "stage/freeSpinExtensionParam_001", play.free_spin_extensions);
    const bool is_success = play.free_spins > 0 && PayGems(call.account, row.Int("requireGem"));
    const std::int64_t added = is_success ? row.Int("obtainedSpin") : 0;
    play.free_spins += static_cast<std::int32_t>(added);
    play.free_spin_extensions += is_success ? 1 : 0;
    SavePlay(call, play);
    return Record({
        {"user", UserRecord(call)},
        {"isSuccess", is_success},
        {"extensionCount", play.free_spin_extensions},
        {"extendedFreeSpinCount", added},
        {"freeSpinCount", play.free_spins},
        {"reel", play.free_spins > 0 ? FREE : NORMAL},
    });
}

// ---- The end

std::string StageAfter(const Account& account) {
    return fmt::format("S{:05}", account.stage + 1);
}

JsonValue Reward(Call& call, const std::string& stage, const Mission& mission) {
    for (const JsonValue& entry : mission.rewards()) {
        const Fields item(entry);
        if (item.Text("id") == "ITEM_FCHIP") AddFreeChips(call, item.Int("num"));
        if (item.Text("id") == "ITEM_FGEM") call.account.free_gems += item.Int("num");
    }
    return Record({
        {"stageID", stage},
        {"reward", Record({
                       {"rewardItems", List(mission.rewards())},
                       {"bonusScaleAppliedRewardItems", List(mission.rewards())},
                       {"campaignBonusScale", 1},
                       {"totalBonusScale", 1},
                   })},
    });
}

JsonValue EndPlay(Call& call) {
    const Play play = OpenPlay(call);
    const auto mission = MissionOf(call, play);
    const std::int64_t state = call.param.Int("missionState");
    JsonValue report;
    if (mission && state == COMPLETE && mission->IsReached(LoadProgress(call, play.stage, play.slot))) {
        // A stage that was cleared before is open for practice, but pays no more.
        if (play.stage == StageAfter(call.account)) {
            report = Reward(call, play.stage, *mission);
            ++call.account.stage;
        }
        ClearStage(call, play.stage);
    } else if (mission && state == TIME_OUT) {
        SaveProgress(call, play.stage, play.slot, {});
    }
    ClosePlay(call, play);
    const JsonValue answer = Record({{"user", UserRecord(call)}});
    if (!report.IsNone()) answer.entries()->Put("missionClearReport", report);
    return answer;
}

// ---- Stages

JsonValue GetStageProgress(Call& call) {
    return ProgressRecords(call, call.param.Text("id"));
}

JsonValue GetStageInfo(Call& call) {
    const std::string& id = call.param.Text("id");
    const Fields stage = FindStage(call.world.data, id);
    std::vector<JsonValue> plays;
    auto rows = call.world.database.Query("SELECT slot FROM play WHERE account = ? AND stage = ?",
                                          call.account.id, id);
    std::vector<std::string> slots;
    while (rows.Next()) slots.push_back(rows.Text(0));
    for (const std::string& slot : slots) {
        const auto play = FindPlay(call, slot, id);
        plays.push_back(
            Record({{"lastPlayID", play->id}, {"machineID", slot}, {"isFreeSpin", play->free_spins > 0}}));
    }
    return Record({
        {"title", stage.Text("title")},
        {"stageParam", stage.record()},
        {"missionProgress", ProgressRecords(call, id)},
        {"plays", List(std::move(plays))},
    });
}

JsonValue GetDailyMissions(Call& call) {
    return Record();  // there are none yet
}

}  // namespace

Topic PlayTopic() {
    using enum Operation::Is;
    return {
        {
            {29, "STAGE_START", StartStage, Transaction},
            {30, "SLOT_START", StartSlot, Transaction},
            {31, "BET_CHANGE", ChangeBet},
            {32, "PLAY_UPDATE", UpdatePlay, Transaction},
            {33, "PLAY_END", EndPlay, Transaction},
            {35, "GET_STAGE_MISSION_PROGRESS", GetStageProgress},
            {41, "EXTEND_SPINS_LEFT_WITH_GEM", ExtendSpinsLeft, Transaction},
            {42, "EXTEND_FREE_SPIN_WITH_GEM", ExtendFreeSpins, Transaction},
            {48, "REGENERATE_SPIN_RESULTS", RegenerateResults, Transaction},
            {90, "GET_STAGE_INFO", GetStageInfo},
            {102, "GET_DAILY_MISSION_LIST", GetDailyMissions},
        },
        {"CREATE TABLE IF NOT EXISTS play (account INTEGER REFERENCES account, slot TEXT, stage TEXT, id "
         "TEXT,"
         " state TEXT, is_open INTEGER, PRIMARY KEY (account, slot, stage))",
         "CREATE TABLE IF NOT EXISTS mission (account INTEGER REFERENCES account, stage TEXT, slot TEXT,"
         " amount INTEGER, spins INTEGER, extensions INTEGER, extended_spins INTEGER,"
         " PRIMARY KEY (account, stage, slot)) WITHOUT ROWID"},
    };
}

}  // namespace server
