// By how much gems make collecting quicker.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class ScaleCollectDataManager : public ParamDataManagerBase<ScaleCollectDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/Item/scaleCollectData"}; }
};

}  // namespace Kd521
