/*
 * Loads three tables, the events and the details of two event types, and joins them on request.
 * CreateDic fills the dictionary that matches the table's place in GetURL, so the two must keep
 * the same order. GetEventParam goes from a root's type to the right table and from its detailID
 * to the row.
 */
#include "data/event/EventDataManager.h"

namespace Kd521 {

void EventDataManager::ClearAllDic() {
    roots_.clear();
    offers_.clear();
    timeBonusBoosts_.clear();
}

void EventDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    if (idx == 0) CreateParamData(roots_, json);
    if (idx == 1) CreateParamData(offers_, json);
    if (idx == 2) CreateParamData(timeBonusBoosts_, json);
}

std::vector<std::string> EventDataManager::GetEventRootIDs() {
    std::vector<std::string> ids;
    for (const EventRootParamData& root : GetRootParams()) ids.push_back(root.id());
    return ids;
}

EventRootParamData EventDataManager::GetRootParamFromDetail(const std::string& detailID) {
    return FindRow(&EventDataManager::roots_, [&](const auto& root) { return root.detailID() == detailID; });
}

EventBaseParamData EventDataManager::GetEventParam(const std::string& rootID) {
    const EventRootParamData root = GetRootParam(rootID);
    if (root.type() == EventParamType::ID::SP_OFFER)
        return GetRow(&EventDataManager::offers_, root.detailID());
    if (root.type() == EventParamType::ID::TIMEBONUS_BOOST)
        return GetRow(&EventDataManager::timeBonusBoosts_, root.detailID());
    // Reached by other types such as EXP_BOOST, and by an unknown rootID, whose empty root has
    // type NULL_.
    return {};
}

}  // namespace Kd521
