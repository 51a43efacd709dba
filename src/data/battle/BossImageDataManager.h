// The pictures of bosses.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class BossImageDataManager : public ParamDataManagerBase<BossImageDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/battle/bossImageData"}; }
};

}  // namespace Kd521
