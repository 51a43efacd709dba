/*
 * Reads missions from the stage data, counts what a spin adds to them, and keeps the progress in
 * the database under account, stage and machine. Count changes only the MissionProgress it is
 * given; the change lasts once SaveProgress has stored it for LoadProgress to find. Questions
 * about rewards and limits are answered from the mission's record and that progress. PayWhatIsLeft
 * settles a stage: it gives a reward already earned and ends the plays still open there. A stage
 * or mission that does not exist ends in a Refusal.
 */
#include "server/play/Mission.h"

#include <set>

#include "core/rules/Spins.h"
#include "server/Calendar.h"
#include "server/EventStages.h"
#include "server/Wallet.h"

namespace server {
namespace {

using rules::MissionRestriction;
using rules::MissionType;

MissionRestriction TypeOf(const JsonValue& restriction) {
    return static_cast<MissionRestriction>(Fields(restriction).Int("type"));
}

// The restriction that decides which spins count: the last one that is no limit.
MissionRestriction RestrictionOf(const Fields& mission) {
    MissionRestriction found = MissionRestriction::NULL_;
    for (const JsonValue& row : mission.Items("restrictions")) {
        if (!rules::IsLimit(TypeOf(row))) found = TypeOf(row);
    }
    return found;
}

// As much as whoever has stayed was paid at the event's end.
void GiveRewardLeft(Call& call, const std::string& stage) {
    constexpr const char* MESSAGE = "MSG_ID_GAME_GIFT_EVENT_PRIZE";
    const auto count = std::ssize(FindStage(call.world.data, stage).Items("missions"));
    for (std::int64_t index = 0; index < count; ++index) {
        const Mission mission(call.world.data, stage, index);
        if (!mission.IsReached(LoadProgress(call, stage, mission.slot()))) continue;
        // The scale is that of the last moment before the visit ended, not of now, so a campaign
        // that opens or closes later makes no difference.
        const std::int64_t lastMoment = EventStages::EndOfLastVisit(call, mission.event()) - 1;
        const std::int64_t scale = mission.RewardScale(call.world.data, lastMoment);
        for (const JsonValue& reward : Multiplied(mission.rewards(), scale)) {
            const Fields row(reward);
            GiveByGame(call, CategoryOf(row), row.Text("id"), row.Int("num"), MESSAGE);
        }
        if (const std::string card = mission.card(); !card.empty()) GiveCard(call, card, 1, MESSAGE);
        // Drops the progress for all machines of the stage. Free missions share theirs, so without
        // this the next one in the loop could be paid for the same progress.
        ClearStage(call, stage);
    }
}

}  // namespace

RewardItems Multiplied(const RewardItems& rewards, std::int64_t scale) {
    RewardItems multiplied;
    for (const JsonValue& reward : rewards) {
        const Fields row(reward);
        // Only chips and gems are multiplied: a scale of 2 turns 500 chips into 1000 and leaves 3
        // pieces of an item at 3.
        const bool isMoney = CategoryOf(row) == CHIP || CategoryOf(row) == GEM;
        multiplied.push_back(Record({{"id", row.Text("id")},
                                     {"category", CategoryOf(row)},
                                     {"num", row.Int("num") * (isMoney ? scale : 1)}}));
    }
    return multiplied;
}

Fields FindStage(MasterData& data, const std::string& stage) {
    Fields row = data.Find("stage/stageData", "stageID", stage);
    if (!row) throw Refusal{ErrorCode::DataNotFound};
    return row;
}

Mission::Mission(MasterData& data, const std::string& stage, std::int64_t index)
    : stage_(FindStage(data, stage)) {
    const auto& missions = stage_.Items("missions");
    if (index < 0 || index >= std::ssize(missions)) throw Refusal{ErrorCode::InvalidRequest};
    record_ = Fields(missions[static_cast<std::size_t>(index)]);
    // A stage that an event names as its end stage counts as replayable even if its own record
    // does not say so; RewardScale then stays 1.
    canReplay_ = stage_.Bool("canReplay") || data.Find("stageEvent/stageEventData", "endEventStageID", stage);
}

MissionType Mission::type() const {
    return static_cast<MissionType>(record_.Inner("mission").Int("type"));
}

bool Mission::NeedsFreeSpins() const {
    const MissionRestriction only = RestrictionOf(record_.Inner("mission"));
    return type() == MissionType::FREE_SPIN || only == MissionRestriction::FREE_SPIN;
}
bool Mission::NeedsBonusGame() const {
    const MissionRestriction only = RestrictionOf(record_.Inner("mission"));
    return type() == MissionType::BONUS || only == MissionRestriction::BONUS_GAME;
}

void Mission::Count(MissionProgress& progress, const Machine& machine, const PlayedSpin& spin) const {
    const Fields mission = record_.Inner("mission");
    const MissionType type = this->type();
    const MissionRestriction only = RestrictionOf(mission);
    const std::int64_t before = progress.amount;
    // The bonus game's part is taken out here and counted by its own rule below: of a win of 700
    // with 200 from the bonus game, 500 goes to SpinProgress and 200 to BonusGameProgress.
    progress.amount += rules::SpinProgress(type, only, spin.win - spin.bonusWin.value_or(0),
                                           spin.result.Int("missionProgress"), spin.isFree);
    if (spin.bonusWin) progress.amount += rules::BonusGameProgress(type, only, *spin.bonusWin, spin.isFree);
    if (type == MissionType::FREE_SPIN && spin.startsFreeSpins) ++progress.amount;
    if (type == MissionType::DESTROY_BOSS && spin.defeatsBoss) ++progress.amount;
    if (type == MissionType::BIG_WIN) {
        // The spin's own win and the total of the free spins are judged apart, so both can add
        // progress in one call. A missing total is judged as 0.
        for (const std::int64_t win :
             {spin.win - spin.bonusWin.value_or(0), spin.freeSpinsTotal.value_or(0)}) {
            progress.amount += rules::BigWinProgress(mission.Inner("param").Text("winLevel"),
                                                     rules::WinLevel(win, spin.bet.price));
        }
    }
    // A collected amount is added whatever the mission's type, and takes the place of counting
    // symbols in the grid.
    if (spin.collected) {
        progress.amount += *spin.collected;
    } else if (type == MissionType::SYMBOL) {
        for (const JsonValue& symbol : mission.Inner("param").Items("symbols")) {
            progress.amount += machine.CountSymbols(spin.grid, symbol.text());
        }
    }
    // Free spins use up none of the limit that SpinsLeft computes, nor do they count as spins in
    // vain.
    if (!spin.isFree) {
        ++progress.spins;
        ++progress.spinsInVain;
    }
    // Comes after the increment, so a paid spin with progress leaves 0 and not 1. A free spin with
    // progress resets the count too.
    if (progress.amount > before) progress.spinsInVain = 0;
}

std::int64_t Mission::BonusScale(const PlayedSpin& spin) const {
    const Fields bonus = spin.result.Inner("bonusProgress");
    if (bonus.Int("type") == 0) return 1;
    return rules::BonusProgressScale(type(), isFree(), bonus.Int("progressScale"));
}

bool Mission::CanBeScaled() const {
    return event().empty() && !NeedsFreeSpins() && !NeedsBonusGame() &&
           (type() == MissionType::PAYOUT || type() == MissionType::SYMBOL);
}

bool Mission::IsReached(const MissionProgress& progress) const {
    return rules::ProgressPercent(progress.amount, record_.Inner("mission").Int("threshold")) >= 100;
}

std::int64_t Mission::RewardScale(MasterData& data, std::int64_t time) const {
    return !canReplay_ && IsEventOpen(data, "EVT_ID_MISSION_REWARD_2X", time) ? CAMPAIGN_SCALE : 1;
}

std::optional<std::int64_t> Mission::SpinsLeft(const MissionProgress& progress) const {
    // The first restriction of this type decides. A limit of 30 with 10 extended spins and 32
    // played leaves 30 + 10 - 32 = 8; the result can fall below 0. An empty result means that
    // there is no limit.
    for (const JsonValue& row : record_.Inner("mission").Items("restrictions")) {
        if (TypeOf(row) != MissionRestriction::SPIN) continue;
        const std::int64_t limit = Fields(row).Int("param");
        if (limit < 1) break;  // no limit, as for the client
        return limit + progress.extendedSpins - progress.spins;
    }
    return std::nullopt;
}

std::optional<Mission> MissionOf(MasterData& data, const Play& play) {
    if (play.stage.empty()) return std::nullopt;
    return Mission(data, play.stage, play.mission);
}

std::string NextStage(Call& call, const std::string& event) {
    // Outside events the number is padded to five digits: after stage 41 comes "S00042".
    if (event.empty()) return fmt::format("S{:05}", call.account.stage + 1);
    return EventStages(call, event).next();
}

MissionProgress LoadProgress(Call& call, const std::string& stage, const std::string& slot) {
    auto row = call.world.database.Query(
        R"(SELECT amount, spins, extensions, extended_spins, spins_in_vain FROM mission
           WHERE account = ? AND stage = ? AND slot = ?)",
        call.account.id, stage, slot);
    // Without a row the progress starts afresh. Otherwise the selected columns must keep the order
    // in which MissionProgress is initialised.
    if (!row.Next()) return {};
    return {row.Int(0), row.Int(1), row.Int(2), row.Int(3), row.Int(4)};
}

// Where a mission costs nothing, all machines of its stage count together: else whoever left in time would
// win for nothing at each of them.
void SaveProgress(Call& call, const std::string& stage, const std::string& slot,
                  const MissionProgress& progress) {
    std::set<std::string> slots;
    for (const JsonValue& row : FindStage(call.world.data, stage).Items("missions")) {
        if (Fields(row).Bool("isFree")) slots.insert(Fields(row).Text("slotID"));
    }
    // With free machines A and B and a paid C, progress on A is written for A and B, and progress
    // on C for C alone.
    if (!slots.contains(slot)) slots = {slot};
    for (const std::string& machine : slots) {
        call.world.database.Run(
            R"(INSERT OR REPLACE INTO mission (account, stage, slot, amount, spins, extensions,
               extended_spins, spins_in_vain) VALUES (?, ?, ?, ?, ?, ?, ?, ?))",
            call.account.id, stage, machine, progress.amount, progress.spins, progress.extensions,
            progress.extendedSpins, progress.spinsInVain);
    }
}

void ClearStage(Call& call, const std::string& stage) {
    call.world.database.Run("DELETE FROM mission WHERE account = ? AND stage = ?", call.account.id, stage);
}

void PayWhatIsLeft(Call& call, const std::string& stage) {
    RunApart(call, [&] { GiveRewardLeft(call, stage); });
    // Ends what is still open on the stage and pays its win in chips; a play without free spins
    // left is announced as a bonus game.
    for (const Play& play : PlaysOf(call, stage)) {
        const char* const message =
            play.freeSpins > 0 ? "MSG_ID_GAME_SLOT_FREE_SPINS" : "MSG_ID_GAME_SLOT_BONUS_GAME";
        const std::int64_t win = EndForGood(call, play);
        if (win > 0) GiveByGame(call, CHIP, "ITEM_FCHIP", win, message);
    }
}

JsonValue ProgressRecords(Call& call, const std::string& stage) {
    JsonValue records = Record();
    auto rows = call.world.database.Query(
        "SELECT slot, amount, spins, extensions, extended_spins FROM mission WHERE account = ? AND stage = ?",
        call.account.id, stage);
    while (rows.Next()) {
        // Column 0 is the key, so the amounts begin with column 1. Machines without a row get no
        // entry.
        records.entries()->Put(rows.Text(0), Record({
                                                 {"progress", rows.Int(1)},
                                                 {"start", 0},
                                                 {"spins", rows.Int(2)},
                                                 {"spinsLeftExtensionCount", rows.Int(3)},
                                                 {"totalExtendedSpinsLeft", rows.Int(4)},
                                                 {"freeSpinExtensionCount", 0},
                                             }));
    }
    return records;
}

}  // namespace server
