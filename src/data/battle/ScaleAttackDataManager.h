// By how much gems make attacks stronger.
#pragma once

#include "data/battle/ScaleDataParam.h"

namespace Kd521 {

class ScaleAttackDataManager : public ParamDataManagerBase<ScaleAttackDataManager> {
public:
    static std::vector<ScaleAttackDataParam> GetAllScaleAttackParams() {
        return GetRows(&ScaleAttackDataManager::dic_);
    }
    // Made from a literal, so it needs no loaded table; it has no scaleAttackID, costs 0 gems and
    // leaves the damage at 1 times.
    static ScaleAttackDataParam GetDefaultScaleAttackParam() {
        return ScaleAttackDataParam(R"({"gem": 0, "scale": 1})");
    }
    // Looks up by the table's key, the text scaleAttackID; the overload below takes the numeric
    // id.
    static ScaleAttackDataParam GetScaleAttackParam(const std::string& scaleAttackID) {
        return GetRow(&ScaleAttackDataManager::dic_, scaleAttackID);
    }
    // The number is not the key, so rows are tested for it through a condition.
    static ScaleAttackDataParam GetScaleAttackParam(std::int32_t id) {
        return FindRow(&ScaleAttackDataManager::dic_, [id](const auto& row) { return row.id() == id; });
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/battle/scaleAttackData"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, ScaleAttackDataParam> dic_;
};

}  // namespace Kd521
