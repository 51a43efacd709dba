// What the places of a ranking win. The server pays; the game only shows it.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class RankingRewardParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "name")  // of a list, in its ROOT row
    JSON_FIELD(std::string, dataType)    // "ROOT" begins a list, "DATA" is a row of it
    JSON_LOOSE(std::int32_t, rank)
    JSON_LOOSE(std::int64_t, itemNum)  // chips
    JSON_FIELD(std::string, feedID)    // with which the player can tell friends of this rank

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

class RankingRewardDataManager : public ParamDataManagerBase<RankingRewardDataManager> {
public:
    using Rewards = std::vector<RankingRewardParamData>;

    static constexpr const char* DAILY = "GR_RNK_RWD";  // the ranking of the day

    static Rewards GetRankingRewardParam(const std::string& id) {
        const auto* const rewards = Find(id);
        return rewards ? *rewards : Rewards();
    }
    // An empty row for a rank that wins nothing.
    static RankingRewardParamData GetRankingRewardParam(const std::string& id, std::int32_t rank) {
        if (const auto* const rewards = Find(id)) {
            const auto reward = std::ranges::find(*rewards, rank, &RankingRewardParamData::rank);
            if (reward != rewards->end()) return *reward;
        }
        return {};
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/ranking/rankingRewardParam"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override {
        const auto rows = CastJsonList<RankingRewardParamData>(json);
        dic_.clear();
        Rewards* current = nullptr;  // rows before the first list belong to none
        for (const RankingRewardParamData row : rows) {
            if (row.dataType() == "ROOT") current = &dic_[row.id()];
            if (row.dataType() == "DATA" && current) current->push_back(row);
        }
    }
    static const Rewards* Find(const std::string& id) {
        if (!instance()) return nullptr;
        const auto found = instance()->dic_.find(id);
        return found == instance()->dic_.end() ? nullptr : &found->second;
    }

    Dictionary<std::string, Rewards> dic_;
};

}  // namespace Kd521
