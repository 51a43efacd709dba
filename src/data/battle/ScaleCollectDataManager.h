// By how much gems make collecting quicker.
#pragma once

#include "data/battle/ScaleDataParam.h"

namespace Kd521 {

class ScaleCollectDataManager : public ParamDataManagerBase<ScaleCollectDataManager> {
public:
    static std::vector<ScaleCollectDataParam> GetAllScaleParams() {
        return GetRows(&ScaleCollectDataManager::dic_);
    }
    // Needs no loaded table: the literal gives 0 gems and a scale of 1, which leaves the item
    // count as it is, and sets no scaleCollectID.
    static ScaleCollectDataParam GetDefaultScaleParam() {
        return ScaleCollectDataParam(R"({"gem": 0, "scale": 1})");
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/Item/scaleCollectData"}; }
    void ClearAllDic() override { dic_.clear(); }
    // idx goes unread because GetURL lists one table only.
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, ScaleCollectDataParam> dic_;
};

}  // namespace Kd521
