/*
 * Finds the step a player has reached by searching a table in order against the player's flags.
 */
#include "lobby/ScenarioBase.h"

#include <algorithm>

#include "data/Work.h"
#include "data/player/WorkFlag.h"

namespace Kd384 {

void ScenarioBase::InitBase() {
    SCENARIO_PARAM_TBL = CreateParam();
    // If a flag occurs twice, the first function stays. Init() runs last, so a subclass finds the
    // table, functions and current flag ready.
    for (const SCENARIO_PARAM& step : SCENARIO_PARAM_TBL) dicFunc_.try_emplace(step.flagID, step.func);
    currentFlg_ = GetCurrentFlg(SCENARIO_PARAM_TBL);
    Init();
}

ScenarioBase::UserFlagID::ID ScenarioBase::GetCurrentFlg(const ScenarioParams& table) {
    const auto isDone = [](UserFlagID::ID flag) { return Work::flag()->GetFlag(flag); };
    const auto next = std::ranges::find_if(table, [&](const SCENARIO_PARAM& step) {
        // With A, and B that requires A: nothing done gives A, A done gives B.
        return !isDone(step.flagID) && std::ranges::all_of(step.aryCondFlagID, isDone);
    });
    return next == table.end() ? UserFlagID::ID::USER_FLAG_NULL : next->flagID;
}

ScenarioBase::UserFlagID::ID ScenarioBase::GetCurrentFlg(const std::vector<UserFlagID::ID>& flags) {
    ScenarioParams table;
    for (const UserFlagID::ID flag : flags) table.push_back({flag, {}});
    return GetCurrentFlg(table);
}

}  // namespace Kd384
