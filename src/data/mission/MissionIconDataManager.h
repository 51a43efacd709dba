// The pictures of missions.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class MissionIconDataManager : public ParamDataManagerBase<MissionIconDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/icon/missionIconData"}; }
};

}  // namespace Kd521
