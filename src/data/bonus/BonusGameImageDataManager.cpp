/*
 * Files card pictures by machine and then by score name, and finds one by the same two steps.
 */
#include "data/bonus/BonusGameImageDataManager.h"

#include "core/Collections.h"

namespace Kd521 {

BonusGameImageParam BonusGameImageDataManager::GetImageParam(const std::string& slotID,
                                                             const std::string& scoreName) {
    return GetValueOrDefault(GetRow(&BonusGameImageDataManager::dic_, slotID), scoreName);
}

void BonusGameImageDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    const auto rows = CastJsonList<BonusGameImageParam>(json);
    dic_.clear();
    // try_emplace keeps the first row when a machine lists a score name twice.
    for (const BonusGameImageParam row : rows) dic_[row.slot()].try_emplace(row.scoreName(), row);
}

}  // namespace Kd521
