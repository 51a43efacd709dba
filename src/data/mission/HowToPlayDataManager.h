// The pages that explain the game.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class HowToPlayDataManager : public ParamDataManagerBase<HowToPlayDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/howToPlay/howToPlay"}; }
};

}  // namespace Kd521
