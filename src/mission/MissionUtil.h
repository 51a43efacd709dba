// How missions are told to the player.
#pragma once

#include <string>

#include "mission/SlotStageParam.h"

namespace Kd521 {

class MissionUtil {
public:
    static std::string GetMissionText(const SlotStageMissionParam& missionParam) {
        return {};
    }  // there are none yet
};

}  // namespace Kd521
