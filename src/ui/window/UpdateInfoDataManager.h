// News that each player reads once.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class UpdateInfoDataManager : public ParamDataManagerBase<UpdateInfoDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/updateInfo/updateInfoParam"}; }
};

}  // namespace Kd521
