/*
 * Decides when to offer a guest the link to the social network, and remembers when that was done.
 */
#include "social/InfoWindowConnectToFacebook.h"

#include "app/SystemMain.h"
#include "core/TimeUtil.h"
#include "data/GameDataManager.h"
#include "social/UIConnectToFacebookWindow.h"

namespace Kd521 {

bool InfoWindowConnectToFacebook::IsValid(const InfoParamData&) {
    const std::int64_t days = GameDataManager::GetParam(GameParamType::ID::CONNECT_TO_FACEBOOK_INFO_INTERVAL);
    const std::int64_t last = LocalDataManager::GetLocalDataParam().connectToFacebookInfoLastDisplayTime();
    // With an interval of 3 days, 2 days since the last time is too soon and 3 is enough. Both
    // sides are counted in 100-nanosecond ticks.
    return !SystemMain::IsFacebookAccountPlay() &&
           TimeUtil::GetElapsed100NanoTicks(last) >= days * TimeUtil::NSEC_DAY;
}

void InfoWindowConnectToFacebook::UpdateInit() {
    InfoWindowBase::UpdateInit();
    UIConnectToFacebookWindow::CreateUI({this, &InfoWindowConnectToFacebook::SetStepFinish});
    if (!SystemMain::IsGuestPlay()) return;
    // Restarts the interval as the window opens, whatever the player then answers.
    LocalDataManager::GetLocalDataParam().set_connectToFacebookInfoLastDisplayTime(TimeUtil::utcTicks());
    LocalDataManager::SaveLocalData();
}

}  // namespace Kd521
