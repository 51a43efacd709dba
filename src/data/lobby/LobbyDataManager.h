// The stages of the lobby.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class LobbyStageParamData : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, sceneName)
};

class LobbyObjectParamData : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, objectID)
};

// Loads its tables, but knows no stage yet.
class LobbyDataManager : public ParamDataManagerBase<LobbyDataManager> {
public:
    static LobbyStageParamData GetStageParam() { return {}; }  // the current one
    static LobbyObjectParamData GetObjectParam(const std::string& name) { return {}; }
    static LobbyStageParamData GetStageParamFromObjectID(const std::string& objectID) { return {}; }
    static std::int32_t CalcExistStageIdx(std::int32_t level) { return 0; }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/lobby/LobbyStageData", "Json/lobby/LobbyObjectData", "Json/lobby/LobbyDecorationData",
                "Json/lobby/LobbyBannerData"};
    }
};

}  // namespace Kd521
