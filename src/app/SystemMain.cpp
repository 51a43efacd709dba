#include "app/SystemMain.h"

#include "app/DeviceOSVersion.h"
#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "app/sound/SoundManager.h"
#include "core/GlobalTimer.h"
#include "data/GameDataManager.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "game/GameMain.h"
#include "net/AsyncNetworkManager.h"
#include "net/ExceptionLog.h"
#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/SystemNetManager.h"
#include "social/FacebookIconManager.h"
#include "ui/dialog/info/NoticeGameManager.h"

namespace PjSystem {

REGISTER_COMPONENT(SystemMain)

namespace {

template <class T>
void Create(const ObjectRef& root, const char* name) {
    SafeCreateSceneObjectAndAddComponent<T>(root, name);
}

// What lives as long as the root, in the order of its making: each manager finds those before it.
constexpr struct {
    const char* name;
    void (*create)(const ObjectRef& root, const char* name);
} MANAGERS[] = {
    {"SystemNetManager", &Create<SystemNetManager>},
    {"GameConnectionManager", &Create<GameConnectionManager>},
    {"AsyncNetworkManager", &Create<AsyncNetworkManager>},
    {"GlobalTimer", &Create<GlobalTimer>},
    {"FileListManager", &Create<FileListManager>},
    {"ResourceManager", &Create<ResourceManager>},
    {"SceneTransitionManager", &Create<SceneTransitionManager>},
    {"NoticeGameManager", &Create<NoticeGameManager>},
    {"FacebookIconManager", &Create<FacebookIconManager>},
};

// What the connection to the server wants to know of this room.
void AnswerHooks() {
    gameHooks.sceneName = SceneTransitionManager::GetNowSceneName;
    gameHooks.versionCode = SystemMain::versionCode;
    gameHooks.hideTransitionFade = SceneTransitionManager::HideFade;
    gameHooks.playSound = [](std::string_view sound) {
        if (!SoundManager::IsComplete() || SoundDataManager::GetSoundParam(std::string(sound)).IsNull())
            return false;
        SoundManager::Play(sound);
        return true;
    };
}

}  // namespace

void SystemMain::OnInitialize() {
    const ObjectRef root = &object();
    Create<ExceptionLogHandler>(root, "ExceptionLogHandler");
    AnswerHooks();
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
    for (const auto& manager : MANAGERS) manager.create(root, manager.name);
    StartRoutine(CreateGameMain());
    StartRoutine(ReportLongLaunch());
}

Routine SystemMain::CreateGameMain() {
    const auto launchTime = [] { return loginLogParam().gameMain().launchTime(); };
    launchTime().set_start(TimeUtil::utcTicks());
    while (!FileListManager::IsComplete()) co_await NextFrame();
    while (!SceneTransitionManager::IsComplete()) co_await NextFrame();
    launchTime().set_end(TimeUtil::utcTicks());
    Create<GameMain>(&object(), "GameMain");
}

// The game's numbers are not loaded when this begins, so that mostly the wait is the usual one.
Routine SystemMain::ReportLongLaunch() {
    const auto wait = static_cast<float>(
        GameDataManager::GetParam(GameParamType::ID::LOGIN_LOG_WAIT_TIME, WAIT_TIME_LOGIN));
    for (float time = 0; time < wait; time += GlobalTimer::unscaledDeltaTime()) {
        if (GameMain::IsRun()) co_return;
        co_await NextFrame();
    }
    if (!GameMain::IsRun()) GameConnectionManager::SendLoginLog(loginLogParam());
}

// While the scene changes the request would be dropped, and what it wants must not remain without it.
void SystemMain::ReStart(bool relogin, UserAccountType::ID account, bool clearJsonCache) {
    if (!instance() || SceneTransitionManager::IsRun()) return;
    GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::RESTART, false, true);
    needReLogin_ = relogin;
    isRestart_ = true;
    accountType_ = account;
    needClearJsonCache_ = clearJsonCache;
}

void SystemMain::ApplicationQuit() {
    if (instance() && Game::exists()) Game::current().Quit();
}

}  // namespace PjSystem
