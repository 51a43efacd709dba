// The puzzles, each with the event that it belongs to.
#pragma once

#include "data/puzzle/SlotPuzzleDataParam.h"

namespace Kd521 {

// Holds the puzzle groups in one dictionary by group id, filled from a single JSON table. A
// look-up by group id uses that key, while one by event id has to compare the rows, since events
// are no key here. Sheets reach their event through this table.
class SlotPuzzleGroupDataManager : public ParamDataManagerBase<SlotPuzzleGroupDataManager> {
public:
    static SlotPuzzleGroupDataParam GetPuzzleGroupDataParam(const std::string& puzzleGroupID) {
        return GetRow(&SlotPuzzleGroupDataManager::dic_, puzzleGroupID);
    }
    static SlotPuzzleGroupDataParam GetPuzzleGroupDataParamFromEventID(const std::string& eventID) {
        return FindRow(&SlotPuzzleGroupDataManager::dic_,
                       [&](const auto& row) { return row.eventID() == eventID; });
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/puzzle/puzzleGroupData"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, SlotPuzzleGroupDataParam> dic_;
};

}  // namespace Kd521
