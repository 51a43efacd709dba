// The machines that are new on the map.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class LobbyMapNewSlotListDataManager : public ParamDataManagerBase<LobbyMapNewSlotListDataManager> {
    std::vector<std::string> GetURL() const override {
        return {"Json/lobbyMap/normal/normalAreaNewSlotListData"};
    }
};

}  // namespace Kd521
