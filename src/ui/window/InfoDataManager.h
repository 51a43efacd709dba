// The windows that greet the player in the lobby.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class InfoParamData : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    bool IsNull() const { return isEmpty(); }
};

// Loads its table, but knows no window yet.
class InfoDataManager : public ParamDataManagerBase<InfoDataManager> {
public:
    static InfoParamData GetInfoData(const std::string& infoID) { return {}; }

private:
    std::vector<std::string> GetURL() const override { return {"Json/info/infoParam"}; }
};

}  // namespace Kd521
