// What each round of a quick tournament multiplies its rewards with.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class QuickTournamentRoundScaleDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_LOOSE(std::int32_t, round)
    JSON_FIELD(std::string, scaleID)
    JSON_LOOSE(float, scale)

    std::int32_t GetKey() const { return round(); }
};

class QuickTournamentRoundScaleDataManager
    : public ParamDataManagerBase<QuickTournamentRoundScaleDataManager> {
public:
    // All rounds from the tenth on share the last row.
    static QuickTournamentRoundScaleDataParam GetQuickTournamentRoundScaleDataParam(std::int32_t round) {
        return GetRow(&QuickTournamentRoundScaleDataManager::dic_, std::clamp(round, 1, 10));
    }
    // In the order of the rounds.
    static std::vector<QuickTournamentRoundScaleDataParam> GetAllRoundScaleParams() {
        auto rows = GetRows(&QuickTournamentRoundScaleDataManager::dic_);
        std::ranges::stable_sort(rows, {}, &QuickTournamentRoundScaleDataParam::round);
        return rows;
    }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/ranking/quickTournamentRoundScaleData"};
    }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::int32_t, QuickTournamentRoundScaleDataParam> dic_;
};

}  // namespace Kd521
