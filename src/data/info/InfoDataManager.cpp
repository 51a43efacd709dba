/*
 * Selects the rows whose term is running and turns the text keys that a row stores into the texts
 * of MsgManager.
 */
#include "data/info/InfoDataManager.h"

#include "data/MsgManager.h"
#include "data/event/EventScheduleManager.h"

namespace Kd521 {

std::string InfoParamData::Message(const JsonKey& key) const {
    return MsgManager::GetText(Get<std::string>(key));
}

std::vector<InfoParamData> InfoDataManager::GetValidInfoData() {
    auto rows = GetRows(&InfoDataManager::dic_,
                        [](const auto& row) { return EventScheduleManager::IsValid(row.term()); });
    // Stable, so rows of equal dispOrder keep the order they came in.
    std::ranges::stable_sort(rows, {}, &InfoParamData::dispOrder);
    return rows;
}

InfoParamData InfoDataManager::GetValidInfoData(const std::string& infoID) {
    const InfoParamData row = GetInfoData(infoID);
    return !row.IsNull() && EventScheduleManager::IsValid(row.term()) ? row : InfoParamData(nullptr);
}

}  // namespace Kd521
