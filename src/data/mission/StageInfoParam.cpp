/*
 * Finds the mission of a stage that belongs to a given machine. Both public lookups rest on `Find`
 * and differ only in what they return when it finds nothing.
 */
#include "data/mission/StageInfoParam.h"

namespace Kd521 {

std::optional<std::size_t> GetStageInfoResponseParam::Find(const std::string& slotID) const {
    const auto missions = stageParam() ? stageParam().missions() : nullptr;
    // An empty id matches nothing, not even a mission without a machine. The first match wins.
    for (std::size_t i = 0; !slotID.empty() && i < missions.size(); ++i) {
        if (missions[i].slotID() == slotID) return i;
    }
    return std::nullopt;
}

SlotStageMissionParam GetStageInfoResponseParam::GetMissionParam(const std::string& slotID) const {
    const auto place = Find(slotID);
    return place ? stageParam().missions()[*place] : SlotStageMissionParam();
}

std::int32_t GetStageInfoResponseParam::GetMissionIndex(const std::string& slotID) const {
    return static_cast<std::int32_t>(Find(slotID).value_or(0));
}

}  // namespace Kd521
