// The lobby's queue hands out what a player gets for coming.
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkFlag.h"
#include "reward/InfoWindowConsecutiveLoginBonus.h"
#include "reward/InfoWindowVipLoginBonus.h"
#include "reward/InfoWindow_WelcomeBonus.h"
#include "reward/UIConsecutiveLoginBonusWindow.h"
#include "reward/UIVipLoginBonusWindow.h"
#include "reward/UIWelcomeBonus.h"

namespace Kd521 {

// An entry counts as seen before its window opens: a window that cannot be opened ends the entry at once.

bool InfoWindow_WelcomeBonus::IsValid(const InfoParamData&) {
    return !Work::flag()->GetFlag(UserFlagID::ID::USER_FLAG_TUT_WELCOME);
}
void InfoWindow_WelcomeBonus::UpdateInit() {
    InfoWindowBase::UpdateInit();
    UIWelcomeBonus::CreateUI({this, &InfoWindow_WelcomeBonus::SetStepFinish});
}

bool InfoWindowVipLoginBonus::IsValid(const InfoParamData&) {
    return static_cast<bool>(Work::account()->loginBonus());
}
void InfoWindowVipLoginBonus::UpdateInit() {
    InfoWindowBase::UpdateInit();
    UIVipLoginBonusWindow::CreateUI({this, &InfoWindowVipLoginBonus::SetStepFinish});
}

bool InfoWindowConsecutiveLoginBonus::IsValid(const InfoParamData&) {
    const auto& bonus = Work::account()->consecutiveLoginBonus();
    return GameDataManager::GetParam(GameParamType::ID::ENABLE_CONSECUTIVE_LOGIN_BONUS, 0) != 0 && bonus &&
           !bonus.isEmpty();
}
void InfoWindowConsecutiveLoginBonus::UpdateInit() {
    InfoWindowBase::UpdateInit();
    UIConsecutiveLoginBonusWindow::CreateUI(Work::account()->consecutiveLoginBonus(),
                                            {this, &InfoWindowConsecutiveLoginBonus::SetStepFinish});
}

}  // namespace Kd521
