// What the settings window offers.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class ConfigDataManager : public ParamDataManagerBase<ConfigDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/config/configData"}; }
};

}  // namespace Kd521
