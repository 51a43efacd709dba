// What more free spins cost.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class FreeSpinExtensionDataManager : public ParamDataManagerBase<FreeSpinExtensionDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/stage/freeSpinExtensionParam_001"}; }
};

}  // namespace Kd521
