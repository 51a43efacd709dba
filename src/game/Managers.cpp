// What the root of the game makes at the start, and keeps for the whole run.
#include "app/SystemMain.h"
#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/GlobalTimer.h"
#include "data/GameDataManager.h"
#include "game/GameMain.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "net/SystemNetManager.h"
#include "social/FacebookIconManager.h"
#include "ui/dialog/info/NoticeGameManager.h"

namespace PjSystem {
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

}  // namespace

void SystemMain::CreateManagers() {
    for (const auto& manager : MANAGERS) manager.create(&object(), manager.name);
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

}  // namespace PjSystem
