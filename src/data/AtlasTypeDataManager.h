// Which file holds an atlas.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class AtlasTypeDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, id)
    JSON_FIELD(std::string, file)

    const std::string& GetKey() const { return name(); }
};

class AtlasTypeDataManager : public ParamDataManagerBase<AtlasTypeDataManager> {
public:
    static AtlasTypeDataParam GetAtlasTypeParam(const std::string& atlasID) {
        return GetRow(&AtlasTypeDataManager::dic_, atlasID);
    }

    // No machine can be shown without the table, so a missing one is asked for once more before a slot scene.
    static bool IsMissingLoadJson() { return instance() && instance()->dic_.empty(); }
    static Task<void> RecreateDicWithAPIAsync() {
        if (instance()) co_await instance()->RecreateDicAsync(0);
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/atlas/atlasType"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, AtlasTypeDataParam> dic_;
};

}  // namespace Kd521
