#include "data/info/InfoDataManager.h"

#include "data/MsgManager.h"
#include "data/event/EventScheduleManager.h"

namespace Kd521 {

std::string InfoParamData::Message(const JsonKey& key) const {
    return MsgManager::GetText(Get<std::string>(key));
}

std::vector<InfoParamData> InfoDataManager::GetAllInfoParamData() {
    std::vector<InfoParamData> rows;
    if (!instance()) return rows;
    for (const auto& [id, row] : instance()->dic_) rows.push_back(row);
    return rows;
}

std::vector<InfoParamData> InfoDataManager::GetValidInfoData() {
    auto rows = GetAllInfoParamData();
    std::erase_if(rows, [](const auto& row) { return !EventScheduleManager::IsValid(row.term()); });
    std::ranges::stable_sort(rows, {}, &InfoParamData::dispOrder);
    return rows;
}

InfoParamData InfoDataManager::GetValidInfoData(const std::string& infoID) {
    const InfoParamData row = GetInfoData(infoID);
    return !row.IsNull() && EventScheduleManager::IsValid(row.term()) ? row : InfoParamData(nullptr);
}

}  // namespace Kd521
