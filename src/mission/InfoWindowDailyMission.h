// The missions of the day in the lobby's queue: each day anew, and when rewards wait.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowDailyMission : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);

protected:
    void UpdateInit() override;
};

class InfoWindowDailyMissionClear : public InfoWindowDailyMission {
public:
    using InfoWindowDailyMission::InfoWindowDailyMission;

    static bool IsValid(const InfoParamData& row);

private:
    void UpdateInit() override;
};

}  // namespace Kd521
