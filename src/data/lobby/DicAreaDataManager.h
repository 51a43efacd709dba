// The areas of the map.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its tables; nothing reads them yet.
class DicAreaDataManager : public ParamDataManagerBase<DicAreaDataManager> {
public:
    static engine::Task<void> LoadEventAreaDataFromServerAsync(std::string lobbyMapID) { return {}; }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/lobbyMap/normal/normalAreaData", "Json/lobbyMap/normal/additionalLobbyMap",
                "Json/lobby/map/normal/challengeMissionAreaData01"};
    }
};

}  // namespace Kd521
