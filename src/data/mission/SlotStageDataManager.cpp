#include "data/mission/SlotStageDataManager.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotStageDataManager)

std::string SlotStageDataManager::GetStageID(const std::string& eventID, std::int32_t stageNum) {
    if (eventID == WorkUserInfo::NORMAL_MAP) return GetNormalStageID(stageNum);
    if (eventID == CHALLENGE_MAP) return GetChallengeStageID(stageNum);
    return eventID.contains("EVENT") ? GetEventStageID(eventID, stageNum) : "";
}

std::string SlotStageDataManager::GetNormalStageID(std::int32_t stageNum) {
    return fmt::format("S{:05}", stageNum == -1 ? Work::userInfo()->curOpenStage() : std::int64_t{stageNum});
}
std::string SlotStageDataManager::GetChallengeStageID(std::int32_t stageNum) {
    return fmt::format("X{:05}", stageNum);
}
std::string SlotStageDataManager::GetEventStageID(const std::string& eventID, std::int32_t stageNum) {
    const StageEventParam event = Work::stageEvent()->GetStageEventParam(eventID);
    return event.isEmpty() ? "" : fmt::format("E{:05}", stageNum + event.firstStageNum());
}

bool SlotStageDataManager::CanReplay(const std::string& areaID, const std::string& stageID) {
    if (areaID == WorkUserInfo::NORMAL_MAP) return false;
    if (areaID == CHALLENGE_MAP) return true;
    const StageEventParam event = Work::stageEvent()->GetStageEventParam(areaID);
    return !event.isEmpty() && event.endEventStageID() == stageID;
}

SlotStageParam SlotStageDataManager::GetSlotStageParam(const std::string& stageID) {
    const auto info = Work::slotStageInfo()->GetStageInfoParamFromCache(stageID);
    return info.isEmpty() || !info.stageParam() ? SlotStageParam() : info.stageParam();
}

}  // namespace Kd521
