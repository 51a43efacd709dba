// What the server knows of a stage, and where the player goes on in it.
#include <algorithm>
#include <limits>

#include "core/Collections.h"
#include "data/Work.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

// The wait overlay opens before the request goes out, and OnGetStageInfo closes it once the answer
// has been handled. The stage ID is captured by copy, because the caller's string may be gone by
// the time the answer comes.
void WorkSlotStageInfo::GetStageInfoParamFromServer(const std::string& stageID,
                                                    StageInfoCallback onApplyResponse, Callback<> onError) {
    gameHooks.openWaitForOrder();
    GameConnectionManager::GetStageInfo(
        stageID,
        [stage = Ref(this), stageID, onApplyResponse](const GameResponseParam& response) {
            stage->OnGetStageInfo(response, stageID, onApplyResponse);
        },
        std::move(onError));
}

// Stores the answer first and calls back afterwards, so that the callback already finds the stage
// in the cache and its progress in WorkMissionProgress.
void WorkSlotStageInfo::OnGetStageInfo(const GameResponseParam& response, const std::string& stageID,
                                       const StageInfoCallback& onApplyResponse) {
    auto stageInfo = response.result<GetStageInfoResponseParam>();
    if (IsNullOrEmpty(stageInfo)) {
        // An empty answer is handed on as null, so the callback has one case to test. Neither the
        // cache nor the progress is touched then.
        stageInfo = nullptr;
    } else {
        AddStageInfo(stageID, stageInfo);
        SetSververStageProgress(stageID, stageInfo);
    }
    if (onApplyResponse) onApplyResponse(stageInfo);
    gameHooks.closeWaitForOrder({}, {});
}

void WorkSlotStageInfo::AddStageInfo(const std::string& stageID, const GetStageInfoResponseParam& stageInfo) {
    if (!stageID.empty()) AddOrUpdate(stageInfoDic_, stageID, stageInfo);
}

GetStageInfoResponseParam WorkSlotStageInfo::GetStageInfoParamFromCache(const std::string& stageID) const {
    return GetValueOrDefault(stageInfoDic_, stageID);
}

// Every machine of the stage gets a record: the server's, or an empty one.
void WorkSlotStageInfo::SetSververStageProgress(const std::string& stageID,
                                                const GetStageInfoResponseParam& stageInfo) {
    const SlotStageParam stage = stageInfo.stageParam();
    const auto progress = stageInfo.missionProgress();
    // Without the stage's parameters there is no list of missions to go through, so the records
    // stay as they were.
    if (!stage) return;
    for (const SlotStageMissionParam mission : stage.missions()) {
        Work::missionProgress()->SetMissionProgress(stageID, mission.slotID(),
                                                    progress ? progress.Get(mission.slotID()) : nullptr);
    }
}

// Null and empty differ here: null changes nothing, while an empty dictionary clears the counts of
// the stage's missions. Only machines named in the answer get a new record, unlike in
// SetSververStageProgress, which goes through the missions of the stage.
void WorkSlotStageInfo::SetUserMissionProgress(const TypedJsonDictionary<UserMissionProgressParam>& progress,
                                               const std::string& stageID) {
    if (!progress) return;
    if (progress.isEmpty()) SetNextStageDic();
    for (const auto& [slotID, value] : progress) {
        Work::missionProgress()->SetMissionProgress(stageID, slotID, progress.Get(slotID));
    }
}

// Writes into the count of the current mission, so curMissionID_ must already point to the mission
// that slotID belongs to. Without a cached record that count stays untouched.
void WorkSlotStageInfo::SetCachedProgressToProperty(const std::string& stageID, const std::string& slotID) {
    const UserMissionProgressParam progress =
        Work::missionProgress()->GetMissionProgressParam(stageID, slotID);
    if (!progress) return;
    MissionCount& count = Count();
    count.progress = progress.progress();
    count.spins = progress.spins();
    constexpr std::int64_t MOST = std::numeric_limits<std::int32_t>::max();
    // Clamped in 64 bits before the cast, so the value can't wrap: -5 would become 0, and
    // 3,000,000,000 would become 2,147,483,647.
    count.extendedSpins =
        static_cast<std::int32_t>(std::clamp<std::int64_t>(progress.totalExtendedSpinsLeft(), 0, MOST));
    count.spinsLeftExtensions = progress.spinsLeftExtensionCount();
    // Must follow the assignments above, so that it sees the restored count.
    UpdateInitProgressPrercent();
}

}  // namespace Kd521
