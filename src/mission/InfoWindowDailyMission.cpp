#include "mission/InfoWindowDailyMission.h"

#include "data/Work.h"
#include "data/mission/WorkDailyMission.h"
#include "mission/UIDailyMissionWindow.h"

namespace Kd521 {

bool InfoWindowDailyMission::IsValid(const InfoParamData&) {
    return WorkDailyMission::IsEnableDailyMissionGameFlag();
}

void InfoWindowDailyMission::UpdateInit() {
    InfoWindowBase::UpdateInit();
    UIDailyMissionWindow::CreateUIWithMissionListAsync({this, &InfoWindowDailyMission::SetStepFinish});
}

bool InfoWindowDailyMissionClear::IsValid(const InfoParamData& row) {
    return InfoWindowDailyMission::IsValid(row) && Work::dailyMission()->HasCurrentClearMissions();
}

// The window of the day's missions may have come just before and handed the rewards out.
void InfoWindowDailyMissionClear::UpdateInit() {
    if (Work::dailyMission()->HasCurrentClearMissions()) return InfoWindowDailyMission::UpdateInit();
    InfoWindowBase::UpdateInit();
    SetStepFinish();
}

}  // namespace Kd521
