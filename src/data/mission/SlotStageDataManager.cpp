/*
 * Translates between maps, stage numbers and stage ids, and finds the record of a stage. A record
 * is looked for in the server's cache first and then in the table. `CreateDic` files each row of
 * the table by stage and by map, and `ClearAllDic` empties both dictionaries together.
 */
#include "data/mission/SlotStageDataManager.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "net/ClientLogs.h"

namespace Kd521 {

// The two fixed maps and ids that contain "EVENT" have computed ids; only other maps go to the
// table. Its numbers start at 1: of 5 stages, number 3 reads index 2, while 0 and 6 give an empty
// id.
std::string SlotStageDataManager::GetStageID(const std::string& eventID, std::int32_t stageNum) {
    if (eventID == WorkUserInfo::NORMAL_MAP) return GetNormalStageID(stageNum);
    if (eventID == CHALLENGE_MAP) return GetChallengeStageID(stageNum);
    if (eventID.contains("EVENT")) return GetEventStageID(eventID, stageNum);
    const Stages& stages = StagesOf(eventID);
    return stageNum < 1 || stageNum > std::ssize(stages)
               ? ""
               : stages[static_cast<std::size_t>(stageNum - 1)].stageID();
}

std::string SlotStageDataManager::GetNormalStageID(std::int32_t stageNum) {
    return fmt::format("S{:05}", stageNum == -1 ? Work::userInfo()->curOpenStage() : std::int64_t{stageNum});
}
// Pads to five digits, so 12 becomes X00012. Nothing checks that the stage exists.
std::string SlotStageDataManager::GetChallengeStageID(std::int32_t stageNum) {
    return fmt::format("X{:05}", stageNum);
}
std::string SlotStageDataManager::GetEventStageID(const std::string& eventID, std::int32_t stageNum) {
    const StageEventParam event = Work::stageEvent()->GetStageEventParam(eventID);
    return event.isEmpty() ? "" : fmt::format("E{:05}", stageNum + event.firstStageNum());
}

// Of an event only the end stage can be replayed, and of an unknown event none.
bool SlotStageDataManager::CanReplay(const std::string& areaID, const std::string& stageID) {
    if (areaID == WorkUserInfo::NORMAL_MAP) return false;
    if (areaID == CHALLENGE_MAP) return true;
    const StageEventParam event = Work::stageEvent()->GetStageEventParam(areaID);
    return !event.isEmpty() && event.endEventStageID() == stageID;
}

SlotStageParam SlotStageDataManager::GetSlotStageParam(const std::string& stageID) {
    const auto info = Work::slotStageInfo()->GetStageInfoParamFromCache(stageID);
    // A cached record settles the matter even without a stage in it: the caller then gets an empty
    // record, and the table is not asked.
    if (!info.isEmpty()) return info.stageParam() ? info.stageParam() : SlotStageParam();
    const SlotStageParam stage = GetRow(&SlotStageDataManager::dicSlotStgParam_, stageID);
    // Only a hit in the table is reported; a stage that is unknown there, too, is not.
    if (!stage.isEmpty())
        ClientLogs::SendClientLog(ClientLogCode::ID::GET_STAGE_DATA_FROM_LOCAL,
                                  GetLocalStageDataLog(stageID));
    return stage;
}

JsonConverter SlotStageDataManager::GetLocalStageDataLog(const std::string& stageID) {
    JsonConverter log;
    log.Add("stageID", stageID);
    log.Add("serverMissionProgress", Work::slotStageInfo()->GetStageInfoParamFromCache(stageID).ToJSON());
    return log;
}

// ---- The table

void SlotStageDataManager::CreateDic(std::int32_t, const JsonValue& json) {
    for (const SlotStageParam stage : CastJsonList<SlotStageParam>(json)) {
        // Of two rows with the same id the first one stays here, but the list of the map takes
        // both, and each has its own number there.
        dicSlotStgParam_.try_emplace(stage.stageID(), stage);
        dicEventStageParams_[stage.lobbyMapID()].push_back(stage);
    }
}

void SlotStageDataManager::ClearAllDic() {
    dicSlotStgParam_.clear();
    dicEventStageParams_.clear();
}

const SlotStageDataManager::Stages& SlotStageDataManager::StagesOf(const std::string& eventID) {
    // Static because the method returns a reference, which must outlive the call. `ClearAllDic`
    // invalidates references to real lists.
    static const Stages NONE;
    if (!instance()) return NONE;
    const auto found = instance()->dicEventStageParams_.find(eventID);
    return found == instance()->dicEventStageParams_.end() ? NONE : found->second;
}

std::int32_t SlotStageDataManager::GetStageNum(const std::string& eventID, const std::string& stageID) {
    const Stages& stages = StagesOf(eventID);
    const auto found =
        std::ranges::find(stages, stageID, [](const SlotStageParam& stage) { return stage.stageID(); });
    // The reverse of the table lookup in `GetStageID`: the first stage, at offset 0, is number 1.
    return found == stages.end() ? -1 : static_cast<std::int32_t>(found - stages.begin()) + 1;
}

std::int32_t SlotStageDataManager::GetStageCount(const std::string& eventID) {
    return static_cast<std::int32_t>(StagesOf(eventID).size());
}

}  // namespace Kd521
