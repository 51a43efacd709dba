// By how much gems make attacks stronger.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class ScaleAttackDataManager : public ParamDataManagerBase<ScaleAttackDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/battle/scaleAttackData"}; }
};

}  // namespace Kd521
