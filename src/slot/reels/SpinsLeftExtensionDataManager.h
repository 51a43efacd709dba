// What more spins in a stage cost.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class SpinsLeftExtensionDataManager : public ParamDataManagerBase<SpinsLeftExtensionDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/stage/spinsLeftExtensionParam_001"}; }
};

}  // namespace Kd521
