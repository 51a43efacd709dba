/*
 * Fills the slots of `gameHooks` with functions that read the account, the user, the settings and
 * the local data. The lambdas look at `Work` and `LocalDataManager` when they are called, not when
 * `AnswerGameHooks` runs, so the answers follow a login or a change of settings. Where `Work` does
 * not have the part in question, its lambda gives an empty value or false.
 */
#include "data/GameHookAnswers.h"

#include "app/SystemMain.h"
#include "data/LocalDataManager.h"
#include "data/UserAccountWork.h"
#include "data/Work.h"
#include "data/WorkConfig.h"
#include "data/WorkUserInfo.h"
#include "net/GameHooks.h"
#include "net/WorkNoticeInfo.h"
#include "social/FacebookManager.h"

namespace Kd521 {

using PjSystem::SystemMain;

void AnswerGameHooks() {
    // No value means that there is no account at all. One whose login is unfinished is still
    // handed out, with false as its last member.
    gameHooks.account = []() -> std::optional<GameHooks::Account> {
        const auto& account = Work::account();
        if (!account) return std::nullopt;
        return GameHooks::Account{account->userID(), account->connectID(), account->terminalID(), account->encriptKey(),
                                  account->isLoginComplete()};
    };
    gameHooks.isFacebookAccountPlay = SystemMain::IsFacebookAccountPlay;
    gameHooks.facebookID = FacebookManager::facebookID;
    gameHooks.facebookInfo = UserAccountWork::GetFacebookInfo;
    gameHooks.searchID = [] { return Work::userInfo() ? Work::userInfo()->searchID() : ""; };
    gameHooks.localSearchID = [] { return LocalDataManager::GetLocalDataParam().searchID(); };
    gameHooks.canSendFirstLaunchFailedLog = SystemMain::CanSendFirstLaunchFailedLog;

    gameHooks.curConfig = [] { return Work::config() ? JsonConverter(Work::config()->GetCurConfig()) : JsonConverter(); };
    gameHooks.isAutoSkipBigWin = [] { return Work::config() && Work::config()->isAutoSkipBigWin; };
    gameHooks.favoriteCardID = [] { return Work::userInfo() ? Work::userInfo()->favoriteCardID() : ""; };
    gameHooks.favoriteSlotID = [] { return Work::userInfo() ? Work::userInfo()->favoriteSlotID() : ""; };
    gameHooks.maintenanceTerm = [] { return Work::term() ? Work::term()->sersverMaintenanceTerm() : MiliTermParam(); };
}

}  // namespace Kd521
