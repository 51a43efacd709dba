// The stages of all maps by their numbers. The server sends each one when it is played, so there is no table.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/mission/SlotStageParam.h"

namespace Kd521 {

class SlotStageDataManager : public ParamDataManagerBase<SlotStageDataManager> {
public:
    static constexpr const char* CHALLENGE_MAP = "EXP_0001";

    // Numbers count from 1. Empty when there is no such stage.
    static std::string GetStageID(const std::string& eventID, std::int32_t stageNum);
    static std::string GetNormalStageID(std::int32_t stageNum);  // -1 is the next one that the player can clear
    static std::string GetChallengeStageID(std::int32_t stageNum);
    static std::string GetEventStageID(const std::string& eventID, std::int32_t stageNum);
    // Whether a stage can be played again once it has been cleared.
    static bool CanReplay(const std::string& areaID, const std::string& stageID);
    // As the server told it, an empty record before that.
    static SlotStageParam GetSlotStageParam(const std::string& stageID);
};

}  // namespace Kd521
