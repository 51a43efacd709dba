// The bosses of the game.
#pragma once

#include "data/battle/BossDataParam.h"

namespace Kd521 {

// Loads one table of bosses and keeps its rows by bossID, the key that BossDataParam gives.
// Lookups are static and go through the base class, which finds the dictionary by the member
// pointer passed to it.
class BossDataManager : public ParamDataManagerBase<BossDataManager> {
public:
    static BossDataParam GetBossCommonParam(const std::string& bossID) {
        return GetRow(&BossDataManager::dic_, bossID);
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/battle/bossData"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, BossDataParam> dic_;
};

}  // namespace Kd521
