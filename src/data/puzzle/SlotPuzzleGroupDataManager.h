// The puzzles, and what completing one gives.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class SlotPuzzleGroupDataManager : public ParamDataManagerBase<SlotPuzzleGroupDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/puzzle/puzzleGroupData"}; }
};

}  // namespace Kd521
