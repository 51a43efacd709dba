#include "data/puzzle/SlotPuzzleDataManager.h"

namespace Kd521 {

SlotPuzzleDataParam SlotPuzzleDataManager::GetPuzzleDataParam(const std::string& puzzleGroupID,
                                                              std::int32_t sheet) {
    for (const auto& row : GetRow(&SlotPuzzleDataManager::dicGroup_, puzzleGroupID)) {
        if (row.sheet() == sheet) return row;
    }
    return {};
}

SlotPuzzleDataParam SlotPuzzleDataManager::GetPuzzleDataParamFromItemID(const std::string& itemID) {
    if (!instance()) return {};
    for (const auto& [puzzleID, row] : instance()->dicPuzzleParam_) {
        if (row.itemID() == itemID) return row;
    }
    return {};
}

SlotPuzzleDataManager::Sheets SlotPuzzleDataManager::GetPuzzleDataParamListFromEventID(
    const std::string& eventID) {
    Sheets sheets;
    if (!instance()) return sheets;
    for (const auto& [puzzleID, row] : instance()->dicPuzzleParam_) {
        if (row.puzzleGroupDataParam() && row.puzzleGroupDataParam().eventID() == eventID)
            sheets.push_back(row);
    }
    return sheets;
}

Dictionary<std::string, SlotPuzzleDataManager::Sheets> SlotPuzzleDataManager::GetAllGroupDic() {
    return instance() ? instance()->dicGroup_ : Dictionary<std::string, Sheets>();
}

void SlotPuzzleDataManager::ClearAllDic() {
    dicPuzzleParam_.clear();
    dicGroup_.clear();
}

void SlotPuzzleDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    const auto rows = CastJsonList<SlotPuzzleDataParam>(json);
    ClearAllDic();
    for (const SlotPuzzleDataParam row : rows) {
        dicPuzzleParam_.try_emplace(row.puzzleID(), row);
        dicGroup_[row.puzzleGroupID()].push_back(row);
    }
}

}  // namespace Kd521
