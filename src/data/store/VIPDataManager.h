// The VIP ranks and the points that they need.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class VIPRankParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, rankID, "rankName")
    JSON_FIELD(std::int64_t, needExp, "exp")
    // What the rank adds, in percent of what is given.
    JSON_LOOSE(float, giftBonus)
    JSON_LOOSE(float, timeBonus)
    JSON_LOOSE(float, loginBonus)  // also on the roulette
    JSON_FIELD(std::string, nameMsg, "nameMsgID")
    JSON_FIELD(std::string, iconName)

    const std::string& GetKey() const { return rankID(); }
    std::string name() const;
};

// Ranks count from 0, the lowest one. A number outside means the nearest rank; without a table all rows are
// empty.
class VIPDataManager : public ParamDataManagerBase<VIPDataManager> {
public:
    static std::vector<VIPRankParamData> GetRankParamList();
    static std::vector<std::string> GetRankIDList();
    static std::string GetHighestRankID();
    static std::string GetLowestRankID() { return RankToRankID(0); }

    // The width of the number decides: 32 bits are a rank, 64 bits are VIP points.
    static VIPRankParamData GetRankParam(std::int32_t rank);
    static VIPRankParamData GetRankParam(std::int64_t exp);
    static VIPRankParamData GetRankParam(const std::string& rankID) {
        return GetRow(&VIPDataManager::dic_, rankID);
    }

    static std::string RankToRankID(std::int32_t rank) { return GetRankParam(rank).rankID(); }
    static std::int32_t RankIDToRank(const std::string& rankID);  // 0 for an unknown one

private:
    std::vector<std::string> GetURL() const override { return {"Json/player/vipRankTable"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, VIPRankParamData> dic_;
};

}  // namespace Kd521
