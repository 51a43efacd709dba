// How missions are told to the player.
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
    static std::string GetMissionText(const SlotStageMissionParam& missionParam) {
        return {};
    }  // there are none yet

    // What a cleared mission opens; so far nothing but the next stage.
    static std::optional<CardDataParam> GetMissionCardReward(const GetStageInfoResponseParam& stageInfo) {
        return {};
    }
    static SlotMachineParam GetUnlockedNewSlot(const std::string& lobbyMapID,
                                               const SlotMissionClearReport& report) {
        return nullptr;
    }
    static std::string GetNextStageID(const SlotMissionClearReport& report) { return report.StageID(); }
};

}  // namespace Kd521
