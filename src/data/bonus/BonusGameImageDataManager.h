// The pictures of bonus games.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class BonusGameImageDataManager : public ParamDataManagerBase<BonusGameImageDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/bonusGame/bonusGameImageData"}; }
};

}  // namespace Kd521
