/*
 * Keeps the table rows of the stage event rankings in two indexes and answers static look-ups from
 * them. CreateDic fills both from one table: the first is keyed by ranking id, the second by event
 * and then by the name of the ranking type. Searches that take the group as an enum scan the first
 * index, because the second holds a single row for each event and type.
 */
#include "data/event/StageEventRankingDataManager.h"

namespace Kd521 {

using Manager = StageEventRankingDataManager;

void Manager::CreateDic(std::int32_t idx, const JsonValue& json) {
    const auto rows = CastJsonList<StageEventRankingParam>(json);
    ClearAllDic();
    // try_emplace keeps the row that came first. Two rows with different ranking ids but the same
    // event and type both enter the first index, while only the earlier enters the second.
    for (const StageEventRankingParam row : rows) {
        rankingIDBaseDic_.try_emplace(row.rankingID(), row);
        eventIDBaseDic_[row.eventID()].try_emplace(StageEventRankingType::ID_TO_NAME(row.rankingType()), row);
    }
}

StageEventRankingParam Manager::GetStageEventRankingParamFromRankingID(const std::string& rankingID, Type) {
    return GetRow(&Manager::rankingIDBaseDic_, rankingID);
}
StageEventRankingParam Manager::GetStageEventRankingParamFromRankingID(const std::string& rankingID,
                                                                       const std::string&) {
    return GetRow(&Manager::rankingIDBaseDic_, rankingID);
}

StageEventRankingParam Manager::GetStageEventRankingParamFromEventID(const std::string& eventID,
                                                                     const std::string& type) {
    for (const StageEventRankingParam& row : GetStageEventRankingParamListFromEventID(eventID)) {
        if (StageEventRankingType::ID_TO_NAME(row.rankingType()) == type) return row;
    }
    return {};
}

StageEventRankingParam Manager::GetStageEventRankingParam(const std::string& eventID, Type type,
                                                          Group group) {
    // A row without an event id would match an empty one, so this case is answered before the
    // search.
    if (eventID.empty()) return {};
    return FindRow(&Manager::rankingIDBaseDic_, [&](const auto& row) {
        return row.eventID() == eventID && row.rankingType() == type && row.rankingGroupType() == group;
    });
}

Manager::List Manager::GetStageEventRankingParamListFromEventID(const std::string& eventID) {
    List rows;
    if (!instance()) return rows;
    const auto event = instance()->eventIDBaseDic_.find(eventID);
    if (event == instance()->eventIDBaseDic_.end()) return rows;
    for (const auto& [type, row] : event->second) rows.push_back(row);
    return rows;
}

Manager::List Manager::GetStageEventRankingParamListFromEventID(const std::string& eventID,
                                                                const std::string& group) {
    // The group is tested after the list has been cut to one row for each type, so a type whose
    // first row belongs to another group is missing here.
    List rows = GetStageEventRankingParamListFromEventID(eventID);
    std::erase_if(rows, [&](const StageEventRankingParam& row) {
        return RankingGroupType::ID_TO_NAME(row.rankingGroupType()) != group;
    });
    return rows;
}

Manager::List Manager::GetStageEventRankingParamListFromEventID(const std::string& eventID, Group group) {
    return GetRows(&Manager::rankingIDBaseDic_, [&](const auto& row) {
        return row.eventID() == eventID && row.rankingGroupType() == group;
    });
}

}  // namespace Kd521
