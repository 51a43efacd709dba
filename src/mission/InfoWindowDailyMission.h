// The missions of the day, and the rewards for those that the player has completed.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowDailyMission : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row) { return false; }  // there are none yet
};

class InfoWindowDailyMissionClear : public InfoWindowDailyMission {
public:
    using InfoWindowDailyMission::InfoWindowDailyMission;
};

}  // namespace Kd521
