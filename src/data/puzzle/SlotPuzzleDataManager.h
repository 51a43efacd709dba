// The pieces of the puzzles.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class SlotPuzzleDataManager : public ParamDataManagerBase<SlotPuzzleDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/puzzle/puzzleData"}; }
};

}  // namespace Kd521
