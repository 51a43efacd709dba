// Whoever is in the middle of an event when its machines are exchanged loses nothing: missions go on at the
// new ones, and free spins or a bonus game that are left at an old one are paid.
#include <algorithm>
#include <set>

#include "server/Wallet.h"
#include "server/play/Play.h"

namespace server {
namespace {

// The machine that a stage has today in place of `slot`; empty if it still has that one, or the stage is
// gone.
std::string SuccessorOf(Call& call, const std::string& slot, const std::string& stage) {
    const Fields row = call.world.data.Find("stage/stageData", "stageID", stage);
    const auto& missions = row.Items("missions");
    if (missions.empty()) return {};
    const bool isThere = std::ranges::any_of(
        missions, [&](const JsonValue& mission) { return Fields(mission).Text("slotID") == slot; });
    return isThere ? "" : Fields(missions.front()).Text("slotID");
}

void MoveToNewMachines(Call& call, JsonValue&) {
    Database& database = call.world.database;
    std::set<std::pair<std::string, std::string>> places;
    for (const char* const kept : {"SELECT slot, stage FROM play WHERE account = ? AND stage LIKE 'E%'",
                                   "SELECT slot, stage FROM mission WHERE account = ? AND stage LIKE 'E%'"}) {
        auto rows = database.Query(kept, call.account.id);
        while (rows.Next()) places.emplace(rows.Text(0), rows.Text(1));
    }
    for (const auto& [slot, stage] : places) {
        const std::string successor = SuccessorOf(call, slot, stage);
        if (successor.empty()) continue;
        if (const auto play = FindPlay(call, slot, stage)) ChangeChips(call, EndForGood(call, *play));
        database.Run("UPDATE OR IGNORE mission SET slot = ? WHERE account = ? AND slot = ? AND stage = ?",
                     successor, call.account.id, slot, stage);
    }
}

}  // namespace

Topic ReplacedMachineTopic() {
    return {{}, {}, {.login = MoveToNewMachines}};
}

}  // namespace server
