// How missions are told to the player, and what a cleared one leads to.
#pragma once

#include <optional>
#include <string>

#include "data/mission/SlotMissionClearReport.h"
#include "data/mission/SlotStageParam.h"
#include "data/mission/StageInfoParam.h"
#include "data/reward/CardDataManager.h"
#include "data/slot/SlotMachineParam.h"

namespace Kd521 {

class MissionUtil {
public:
    static std::string GetMissionText(const SlotStageMissionParam& missionParam);
    static std::int32_t GetStageNum(const std::string& stageID);  // -1 for what is no stage

    // --- what a cleared mission opens ---
    static std::optional<CardDataParam> GetMissionCardReward(const GetStageInfoResponseParam& stageInfo);
    static SlotMachineParam GetUnlockedNewSlot(const std::string& lobbyMapID,
                                               const SlotMissionClearReport& report);
    static std::string GetNextStageID(const SlotMissionClearReport& report);
};

}  // namespace Kd521
