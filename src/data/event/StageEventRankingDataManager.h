// The rankings of stage events.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class StageEventRankingDataManager : public ParamDataManagerBase<StageEventRankingDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/stageEvent/stageEventRanking"}; }
};

}  // namespace Kd521
