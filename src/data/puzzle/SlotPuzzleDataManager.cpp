/*
 * Keeps each puzzle sheet under its own id and again in the list of its group, both filled in one
 * pass over the table. Look-ups by group and sheet number search the group's list; those by item
 * or event go through the sheets one by one.
 */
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
    return FindRow(&SlotPuzzleDataManager::dicPuzzleParam_,
                   [&](const auto& row) { return row.itemID() == itemID; });
}

SlotPuzzleDataManager::Sheets SlotPuzzleDataManager::GetPuzzleDataParamListFromEventID(
    const std::string& eventID) {
    return GetRows(&SlotPuzzleDataManager::dicPuzzleParam_, [&](const auto& row) {
        // The event is found through the sheet's group; a sheet without a group is left out.
        return row.puzzleGroupDataParam() && row.puzzleGroupDataParam().eventID() == eventID;
    });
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
        // A repeated puzzle id keeps its first row here, while the group's list takes both.
        dicPuzzleParam_.try_emplace(row.puzzleID(), row);
        dicGroup_[row.puzzleGroupID()].push_back(row);
    }
}

}  // namespace Kd521
