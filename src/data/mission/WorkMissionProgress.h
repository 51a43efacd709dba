// The progress of missions, for each stage and machine, as it was when the player left them.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/mission/StageInfoParam.h"

namespace Kd521 {

class WorkMissionProgress : public WorkBase {
public:
    // Stores an empty record when `progress` is none, and nothing when one of the ids is empty.
    void SetMissionProgress(const std::string& stageID, const std::string& slotID,
                            UserMissionProgressParam progress);
    UserMissionProgressParam GetMissionProgressParam(const std::string& stageID,
                                                     const std::string& slotID) const;
    // Takes over what the running play has counted.
    void SetClientMissionProgress(const std::string& stageID, const std::string& slotID);
    void ClearStageProgress(const std::string& stageID);
    bool ExistMissionProgress(const std::string& stageID) const {
        return missionProgressDic_.contains(stageID);
    }

private:
    using ProgressBySlot = Dictionary<std::string, UserMissionProgressParam>;
    Dictionary<std::string, ProgressBySlot> missionProgressDic_;  // by stage
};

}  // namespace Kd521
