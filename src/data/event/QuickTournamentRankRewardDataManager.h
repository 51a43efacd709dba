// What the places of a quick tournament win.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class QuickTournamentRankRewardDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_LOOSE(std::int32_t, rank)
    JSON_FIELD(std::string, rewardID)
    JSON_LOOSE(std::int64_t, rewardChips)  // times the scale of the round

    std::int32_t GetKey() const { return rank(); }
};

class QuickTournamentRankRewardDataManager
    : public ParamDataManagerBase<QuickTournamentRankRewardDataManager> {
public:
    // All ranks from the fourth on share the last row.
    static QuickTournamentRankRewardDataParam GetQuickTournamentRankRewardDataParam(std::int32_t rank) {
        return GetRow(&QuickTournamentRankRewardDataManager::dic_, std::clamp(rank, 1, 4));
    }
    // In the order of the ranks.
    static std::vector<QuickTournamentRankRewardDataParam> GetAllRankRewardParams() {
        auto rows = GetRows(&QuickTournamentRankRewardDataManager::dic_);
        std::ranges::stable_sort(rows, {}, &QuickTournamentRankRewardDataParam::rank);
        return rows;
    }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/ranking/quickTournamentRankRewardData"};
    }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::int32_t, QuickTournamentRankRewardDataParam> dic_;
};

}  // namespace Kd521
