// By how much each round of a quick tournament counts more.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class QuickTournamentRoundScaleDataManager
    : public ParamDataManagerBase<QuickTournamentRoundScaleDataManager> {
    std::vector<std::string> GetURL() const override {
        return {"Json/ranking/quickTournamentRoundScaleData"};
    }
};

}  // namespace Kd521
