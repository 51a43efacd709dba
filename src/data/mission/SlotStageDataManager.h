// The stages of all maps by their numbers. The server sends each one when it is played, and that record
// counts. There is no table of them; whoever has one anyway hands it to `CreateDic`.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/mission/SlotStageParam.h"

namespace Kd521 {

class SlotStageDataManager : public ParamDataManagerBase<SlotStageDataManager> {
public:
    static constexpr const char* CHALLENGE_MAP = "EXP_0001";

    // Numbers count from 1. Empty when there is no such stage.
    static std::string GetStageID(const std::string& eventID, std::int32_t stageNum);
    // -1 is the next one that the player can clear.
    static std::string GetNormalStageID(std::int32_t stageNum);
    static std::string GetChallengeStageID(std::int32_t stageNum);
    static std::string GetEventStageID(const std::string& eventID, std::int32_t stageNum);
    // Whether a stage can be played again once it has been cleared.
    static bool CanReplay(const std::string& areaID, const std::string& stageID);
    // The server's record, or that of the table, whose use is reported to the server; else an empty record.
    static SlotStageParam GetSlotStageParam(const std::string& stageID);

    // --- the table's stages of a map ---
    // -1 for an unknown stage.
    static std::int32_t GetStageNum(const std::string& eventID, const std::string& stageID);
    static std::int32_t GetStageCount(const std::string& eventID);

    void CreateDic(std::int32_t idx, const JsonValue& json) override;
    void ClearAllDic() override;

private:
    using Stages = std::vector<SlotStageParam>;
    static const Stages& StagesOf(const std::string& eventID);
    static JsonConverter GetLocalStageDataLog(const std::string& stageID);

    Dictionary<std::string, SlotStageParam> dicSlotStgParam_;
    Dictionary<std::string, Stages> dicEventStageParams_;  // by map, in the table's order
};

}  // namespace Kd521
