// What the places of a quick tournament win.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class QuickTournamentRankRewardDataManager
    : public ParamDataManagerBase<QuickTournamentRankRewardDataManager> {
    std::vector<std::string> GetURL() const override {
        return {"Json/ranking/quickTournamentRankRewardData"};
    }
};

}  // namespace Kd521
