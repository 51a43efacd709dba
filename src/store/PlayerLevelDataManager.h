// What each level of a player needs and gives.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class PlayerLevelDataManager : public ParamDataManagerBase<PlayerLevelDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/player/PlayerLevelTable"}; }
};

}  // namespace Kd521
