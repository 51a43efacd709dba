// Which rankings a stage event has, and the card that each gives to its best.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/event/RankingTypes.h"
#include "data/store/ItemCategory.h"

namespace Kd521 {

class StageEventRankingParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, rankingID)
    JSON_FIELD(std::string, eventID)
    JSON_ENUM(StageEventRankingType::ID, rankingType, StageEventRankingType::ID::NULL_)
    JSON_ENUM(RankingGroupType::ID, rankingGroupType, RankingGroupType::ID::NULL_)
    JSON_FIELD(std::int32_t, maxRank)
    JSON_ENUM(ItemCategory::ID, category, ItemCategory::ID::NULL_)  // of the reward
    JSON_FIELD(std::string, rewardItemID)                           // a card
    JSON_FIELD(std::int32_t, num)
};

// Look-ups by event and type know only the first row of each type. Those without a result give an empty row.
class StageEventRankingDataManager : public ParamDataManagerBase<StageEventRankingDataManager> {
public:
    using Type = StageEventRankingType::ID;
    using Group = RankingGroupType::ID;
    using List = std::vector<StageEventRankingParam>;

    // `type` is ignored.
    static StageEventRankingParam GetStageEventRankingParamFromRankingID(const std::string& rankingID,
                                                                         Type type);
    static StageEventRankingParam GetStageEventRankingParamFromRankingID(const std::string& rankingID,
                                                                         const std::string& type);
    static StageEventRankingParam GetStageEventRankingParamFromEventID(const std::string& eventID,
                                                                       const std::string& type);
    static StageEventRankingParam GetStageEventRankingParamFromEventID(const std::string& eventID,
                                                                       Type type) {
        return GetStageEventRankingParamFromEventID(eventID, StageEventRankingType::ID_TO_NAME(type));
    }

    static StageEventRankingParam GetStageEventRankingParam(const std::string& eventID, Type type,
                                                            Group group);
    static StageEventRankingParam GetStageEventRankingParam(const std::string& eventID,
                                                            const std::string& type,
                                                            const std::string& group) {
        return GetStageEventRankingParam(eventID, StageEventRankingType::NAME_TO_ID(type),
                                         RankingGroupType::NAME_TO_ID(group));
    }
    // The same search under its other name.
    template <class T, class G>
    static StageEventRankingParam GetStageEventRankingParamFromEventID(const std::string& eventID,
                                                                       const T& type, const G& group) {
        return GetStageEventRankingParam(eventID, type, group);
    }

    static List GetStageEventRankingParamListFromEventID(const std::string& eventID);
    static List GetStageEventRankingParamListFromEventID(const std::string& eventID,
                                                         const std::string& group);
    // These are all rows, not only the first of each type.
    static List GetStageEventRankingParamListFromEventID(const std::string& eventID, Group group);

private:
    std::vector<std::string> GetURL() const override { return {"Json/stageEvent/stageEventRanking"}; }
    void ClearAllDic() override {
        rankingIDBaseDic_.clear();
        eventIDBaseDic_.clear();
    }
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, StageEventRankingParam> rankingIDBaseDic_;
    // By event and type; only the first row of each.
    Dictionary<std::string, Dictionary<std::string, StageEventRankingParam>> eventIDBaseDic_;
};

}  // namespace Kd521
