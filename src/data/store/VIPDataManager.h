// The VIP ranks and the points that they need.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class VIPRankParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, rankID, "rankName")
    JSON_FIELD(std::int64_t, needExp, "exp")

    const std::string& GetKey() const { return rankID(); }
};

class VIPDataManager : public ParamDataManagerBase<VIPDataManager> {
public:
    // The lowest rank first.
    static std::vector<VIPRankParamData> GetRankParamList();

private:
    std::vector<std::string> GetURL() const override { return {"Json/player/vipRankTable"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, VIPRankParamData> dic_;
};

}  // namespace Kd521
