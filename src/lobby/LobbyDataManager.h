// The stages of the lobby.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class LobbyStageParamData : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, sceneName)
};

// Knows no stage yet.
class LobbyDataManager {
public:
    static LobbyStageParamData GetStageParam() { return {}; }  // the current one
    static std::int32_t CalcExistStageIdx(std::int32_t level) { return 0; }
};

}  // namespace Kd521
