// The wheels of the bonus roulette.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class BonusRouletteDataManager : public ParamDataManagerBase<BonusRouletteDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/bonusRoulette/bonusRouletteParam"}; }
};

}  // namespace Kd521
