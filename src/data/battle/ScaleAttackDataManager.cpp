/*
 * Reads the levels of attacking out of the loaded table, as copies in a list; without a manager
 * instance the list is empty, and an unknown id gives a default-constructed row.
 */
#include "data/battle/ScaleAttackDataManager.h"

namespace Kd521 {

std::vector<ScaleAttackDataParam> ScaleAttackDataManager::GetAllScaleAttackParams() {
    std::vector<ScaleAttackDataParam> rows;
    if (!instance()) return rows;
    for (const auto& [scaleAttackID, row] : instance()->dic_) rows.push_back(row);
    return rows;
}

ScaleAttackDataParam ScaleAttackDataManager::GetScaleAttackParam(std::int32_t id) {
    for (const auto& row : GetAllScaleAttackParams()) {
        if (row.id() == id) return row;
    }
    return {};
}

}  // namespace Kd521
