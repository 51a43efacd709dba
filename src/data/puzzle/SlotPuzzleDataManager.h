// The sheets of all puzzles. A look-up that finds nothing gives an empty row.
#pragma once

#include "data/puzzle/SlotPuzzleDataParam.h"

namespace Kd521 {

class SlotPuzzleDataManager : public ParamDataManagerBase<SlotPuzzleDataManager> {
public:
    using Sheets = std::vector<SlotPuzzleDataParam>;

    static SlotPuzzleDataParam GetPuzzleDataParam(const std::string& puzzleID) {
        return GetRow(&SlotPuzzleDataManager::dicPuzzleParam_, puzzleID);
    }
    static SlotPuzzleDataParam GetPuzzleDataParam(const std::string& puzzleGroupID, std::int32_t sheet);
    // The sheet that gives this item.
    static SlotPuzzleDataParam GetPuzzleDataParamFromItemID(const std::string& itemID);
    static Sheets GetPuzzleDataParamListFromEventID(const std::string& eventID);
    static Dictionary<std::string, Sheets> GetAllGroupDic();

private:
    std::vector<std::string> GetURL() const override { return {"Json/puzzle/puzzleData"}; }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, SlotPuzzleDataParam> dicPuzzleParam_;
    Dictionary<std::string, Sheets> dicGroup_;  // by group, in the order of the table
};

}  // namespace Kd521
