// The levels of players by their experience.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class RankParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::int32_t, rank)            // from 1 on
    JSON_FIELD(std::int64_t, needExp, "exp")  // in all, to reach it
    JSON_FIELD(std::int64_t, timeBonus)
    JSON_FIELD(std::int64_t, savingsMax, "piggyBonus")
    JSON_FIELD(std::int64_t, rankUpBonus)

    std::int32_t GetKey() const { return rank(); }
    bool IsNull() const { return isEmpty() || rank() < 1; }
};

class RankDataManager : public ParamDataManagerBase<RankDataManager> {
public:
    static RankParamData GetRankParam(std::int32_t rank) { return GetRow(&RankDataManager::dic_, rank); }
    static std::int32_t GetRankMax();                       // at least 1
    static std::int64_t GetRankNeedExp(std::int32_t rank);  // of the nearest rank that there is
    static std::int32_t GetRank(std::int64_t exp);

private:
    std::vector<std::string> GetURL() const override { return {"Json/player/rankTable"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::int32_t, RankParamData> dic_;
};

}  // namespace Kd521
