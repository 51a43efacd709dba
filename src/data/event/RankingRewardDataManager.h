// What the places of a ranking win.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class RankingRewardDataManager : public ParamDataManagerBase<RankingRewardDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/ranking/rankingRewardParam"}; }
};

}  // namespace Kd521
