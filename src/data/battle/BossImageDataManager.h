// The pictures of bosses, and which part of them is shown.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/reward/ClipDisplayParam.h"

namespace Kd521 {

// Describes how a boss's picture is clipped and looks that up by boss: the manager loads one table
// into a dictionary, and the static lookup reads from it through the base class.
class BossImageDataParam : public ClipDisplayParam {
public:
    using ClipDisplayParam::ClipDisplayParam;

    // Not the key: rows are filed under bossID, so a lookup with this number as text doesn't find
    // its row.
    JSON_FIELD(std::int32_t, id)
    JSON_FIELD(std::string, bossID)

    const std::string& GetKey() const { return bossID(); }
};

class BossImageDataManager : public ParamDataManagerBase<BossImageDataManager> {
public:
    static BossImageDataParam GetBossImageParam(const std::string& bossID) {
        return GetRow(&BossImageDataManager::dic_, bossID);
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/battle/bossImageData"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, BossImageDataParam> dic_;
};

}  // namespace Kd521
