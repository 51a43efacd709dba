/*
 * Keeps mission records in a dictionary of dictionaries, first by stage id, then by slot id.
 * SetClientMissionProgress copies the counters of the running stage into a record and files it
 * through SetMissionProgress, which guards against empty ids and null records.
 */
#include "data/mission/WorkMissionProgress.h"

#include "core/Collections.h"
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521 {

void WorkMissionProgress::SetMissionProgress(const std::string& stageID, const std::string& slotID,
                                             UserMissionProgressParam progress) {
    if (stageID.empty() || slotID.empty()) return;
    // The first record of a stage also makes its inner dictionary; a later one for the same slot
    // replaces the old.
    missionProgressDic_[stageID].insert_or_assign(slotID, progress ? progress : UserMissionProgressParam());
}

UserMissionProgressParam WorkMissionProgress::GetMissionProgressParam(const std::string& stageID,
                                                                      const std::string& slotID) const {
    // An unknown stage and an unknown slot both end in null, so callers have to test the result.
    return GetValueOrDefault(GetValueOrDefault(missionProgressDic_, stageID), slotID, nullptr);
}

void WorkMissionProgress::SetClientMissionProgress(const std::string& stageID, const std::string& slotID) {
    UserMissionProgressParam progress = GetMissionProgressParam(stageID, slotID);
    if (!progress) progress = UserMissionProgressParam();
    const auto& stage = *Work::slotStageInfo();
    progress.set_progress(stage.CurProgressNum());
    progress.set_spins(stage.curSpinNum());
    progress.set_totalExtendedSpinsLeft(stage.curTotalExtendedSpinsLeft());
    progress.set_spinsLeftExtensionCount(stage.curSpinsLeftExtensionCount());
    progress.set_freeSpinExtensionCount(stage.curFreeSpinExtensionCount());
    SetMissionProgress(stageID, slotID, progress);
}

void WorkMissionProgress::ClearStageProgress(const std::string& stageID) {
    const auto stage = missionProgressDic_.find(stageID);
    // Only the inner dictionary is emptied. The stage's key stays, so ExistMissionProgress still
    // returns true.
    if (stage != missionProgressDic_.end()) stage->second.clear();
}

}  // namespace Kd521
