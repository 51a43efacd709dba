/*
 * Holds what the whole run of the program shares: account type, version, log details and the
 * settings of a restart. OnInitialize puts the start values in place before it creates the
 * managers and starts the routine for GameMain. ReStart asks for the restart scene and notes how
 * the next start is to go.
 */
#include "app/SystemMain.h"

#include "app/DeviceOSVersion.h"
#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/SceneObjects.h"
#include "data/GlobalValueManager.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "net/ExceptionLog.h"
#include "net/GameHooks.h"

namespace PjSystem {

REGISTER_COMPONENT(SystemMain)

void SystemMain::OnInitialize() {
    SafeCreateSceneObjectAndAddComponent<ExceptionLogHandler>(&object(), "ExceptionLogHandler");
    // Emptied before the start time is entered below, which would otherwise be lost.
    loginLogParam() = {};
    firstLaunchLogParam() = {};
    loginLogParam().set_systemMainInitTime(TimeUtil::ToDateTime(TimeUtil::utcTicks()).ToString());
    needReLogin_ = canSendFirstLaunchFailedLog_ = true;
    needClearJsonCache_ = isRestart_ = isSignInWithApple_ = false;
    signInWithAppleArgs_ = {};
    accountType_ = LocalDataManager::IsFirstPlay() ? UserAccountType::ID::NEW_GUEST_ACCOUNT
                                                   : LocalDataManager::GetLocalDataParam().accountType();

    if (Game::exists())
        Game::current().backPressed().Subscribe(&SystemMain::ApplicationQuit).EndWith(object());
    std::tie(packageName_, versionName_, versionCode_) = DeviceOSVersion::GetAndroidVersionInfo();
    object().KeepAcrossScenes();
    CreateManagers();
    StartRoutine(CreateGameMain());
    StartRoutine(ReportLongLaunch());
}

// During another change of scene the restart scene cannot open, so the request is dropped with its settings.
// On the way to the restart scene the settings of the last request count.
void SystemMain::ReStart(bool relogin, UserAccountType::ID account, bool clearJsonCache) {
    constexpr auto RESTART = Rododivi_Name_Type::ID::RESTART;
    const auto& values = GlobalValueManager::instance();
    // True while the restart scene has been asked for but is not yet the current one.
    const bool isOnTheWay =
        values && values->GetSceneID() == RESTART && SceneTransitionManager::GetNowSceneID() != RESTART;
    if (!instance() || (SceneTransitionManager::IsRun() && !isOnTheWay)) return;
    GameSceneTransition::ReqNextScene(RESTART, false, true);
    // The settings change only after the checks above, so a dropped request leaves those of an
    // earlier one as they were.
    needReLogin_ = relogin;
    isRestart_ = true;
    accountType_ = account;
    needClearJsonCache_ = clearJsonCache;
}

void SystemMain::ApplicationQuit() {
    // Does nothing without an instance or a running game.
    if (instance() && Game::exists()) Game::current().Quit();
}

ANSWER_HOOKS(SystemMain) {
    gameHooks.versionCode = SystemMain::versionCode;
    gameHooks.isFacebookAccountPlay = SystemMain::IsFacebookAccountPlay;
    gameHooks.canSendFirstLaunchFailedLog = SystemMain::CanSendFirstLaunchFailedLog;
}

}  // namespace PjSystem
