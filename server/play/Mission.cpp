#include "server/play/Mission.h"

namespace server {
namespace {

enum MissionType : std::int64_t { SPIN = 1, PAYOUT = 2, FREE_SPIN = 3, SYMBOL = 5 };
enum RestrictionType : std::int64_t { ONLY_IN_FREE_SPINS = 2, SPIN_LIMIT = 6 };

const Fields* FindRestriction(const std::vector<Fields>& restrictions, std::int64_t type) {
    const auto found =
        std::ranges::find_if(restrictions, [&](const Fields& row) { return row.Int("type") == type; });
    return found == restrictions.end() ? nullptr : &*found;
}

std::vector<Fields> Restrictions(const Fields& mission) {
    const auto& items = mission.Items("restrictions");
    return {items.begin(), items.end()};
}

}  // namespace

Fields FindStage(MasterData& data, const std::string& stage) {
    for (const Fields& row : data.Rows("stage/stageData")) {
        if (row.Text("stageID") == stage) return row;
    }
    throw Refusal{ErrorCode::DataNotFound};
}

Mission::Mission(MasterData& data, const std::string& stage, std::int64_t index)
    : stage_(FindStage(data, stage)) {
    const auto& missions = stage_.Items("missions");
    if (index < 0 || index >= std::ssize(missions)) throw Refusal{ErrorCode::InvalidRequest};
    record_ = Fields(missions[static_cast<std::size_t>(index)]);
}

void Mission::Count(MissionProgress& progress, const Machine& machine, const PlayedSpin& spin) const {
    const Fields mission = record_.Inner("mission");
    const bool counts = spin.is_free || !FindRestriction(Restrictions(mission), ONLY_IN_FREE_SPINS);
    switch (mission.Int("type")) {
        case SPIN:
            progress.amount += counts ? 1 : 0;
            break;
        case PAYOUT:
            progress.amount += counts ? spin.win : 0;
            break;
        case FREE_SPIN:
            progress.amount += spin.starts_free_spins ? 1 : 0;
            break;
        case SYMBOL:
            for (const JsonValue& symbol : mission.Inner("param").Items("symbols")) {
                progress.amount += machine.CountSymbols(spin.grid, symbol.text());
            }
            break;
        default:
            break;
    }
    if (!spin.is_free) ++progress.spins;
}

bool Mission::IsReached(const MissionProgress& progress) const {
    return progress.amount >= record_.Inner("mission").Int("threshold");
}

std::optional<std::int64_t> Mission::SpinsLeft(const MissionProgress& progress) const {
    const auto restrictions = Restrictions(record_.Inner("mission"));
    const Fields* const limit = FindRestriction(restrictions, SPIN_LIMIT);
    if (!limit) return std::nullopt;
    return limit->Int("param") + progress.extended_spins - progress.spins;
}

std::optional<Mission> MissionOf(MasterData& data, const Play& play) {
    if (play.stage.empty()) return std::nullopt;
    return Mission(data, play.stage, play.mission);
}

MissionProgress LoadProgress(Call& call, const std::string& stage, const std::string& slot) {
    auto row = call.world.database.Query(
        "SELECT amount, spins, extensions, extended_spins FROM mission WHERE account = ? AND stage = ? AND "
        "slot = ?",
        call.account.id, stage, slot);
    return row.Next() ? MissionProgress{row.Int(0), row.Int(1), row.Int(2), row.Int(3)} : MissionProgress();
}

void SaveProgress(Call& call, const std::string& stage, const std::string& slot,
                  const MissionProgress& progress) {
    call.world.database.Run(
        "INSERT OR REPLACE INTO mission (account, stage, slot, amount, spins, extensions, extended_spins)"
        " VALUES (?, ?, ?, ?, ?, ?, ?)",
        call.account.id, stage, slot, progress.amount, progress.spins, progress.extensions,
        progress.extended_spins);
}

void ClearStage(Call& call, const std::string& stage) {
    call.world.database.Run("DELETE FROM mission WHERE account = ? AND stage = ?", call.account.id, stage);
}

JsonValue ProgressRecords(Call& call, const std::string& stage) {
    JsonValue records = Record();
    auto rows = call.world.database.Query(
        "SELECT slot, amount, spins, extensions, extended_spins FROM mission WHERE account = ? AND stage = ?",
        call.account.id, stage);
    while (rows.Next()) {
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
