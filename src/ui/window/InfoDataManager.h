// The windows that greet the player in the lobby.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class InfoParamData : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    bool IsNull() const { return isEmpty(); }
};

// Knows no window yet.
class InfoDataManager {
public:
    static InfoParamData GetInfoData(const std::string& infoID) { return {}; }
};

}  // namespace Kd521
