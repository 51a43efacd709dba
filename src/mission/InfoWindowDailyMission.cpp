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

}  // namespace Kd521
