/*
 * Finds an event's puzzle by going through the groups; without a match or a table the row is
 * empty.
 */
#include "data/puzzle/SlotPuzzleGroupDataManager.h"

namespace Kd521 {

SlotPuzzleGroupDataParam SlotPuzzleGroupDataManager::GetPuzzleGroupDataParamFromEventID(
    const std::string& eventID) {
    if (!instance()) return {};
    for (const auto& [puzzleGroupID, row] : instance()->dic_) {
        if (row.eventID() == eventID) return row;
    }
    return {};
}

}  // namespace Kd521
