// The managers that are made at the start and live for the whole run. The tables of the master data are
// listed in GameMainData.cpp.
#include "game/Managers.h"

#include "app/SystemMain.h"
#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "app/scene/SceneTransitionManager.h"
#include "app/sound/SoundManager.h"
#include "core/GlobalTimer.h"
#include "data/GameDataManager.h"
#include "engine/Templates.h"
#include "game/GameMain.h"
#include "game/UrlSchemeObserver.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "net/SystemNetManager.h"
#include "reward/AdsServiceManager.h"
#include "social/FacebookIconManager.h"
#include "social/IngamePopUpManager.h"
#include "store/MobilePurchaseManager.h"
#include "ui/dialog/ScreenManager.h"
#include "ui/dialog/UISystemWindowManager.h"
#include "ui/dialog/info/NoticeGameManager.h"
#include "ui/window/BoardManager.h"
#include "ui/window/ControlManager.h"

namespace PjSystem {

void SystemMain::CreateManagers() {
    PjSystem::CreateManagers<SystemNetManager, GameConnectionManager, AsyncNetworkManager, GlobalTimer,
                             FileListManager, ResourceManager, SceneTransitionManager, NoticeGameManager,
                             FacebookIconManager>(&object());
}

Routine SystemMain::CreateGameMain() {
    const auto launchTime = [] { return loginLogParam().gameMain().launchTime(); };
    launchTime().set_start(TimeUtil::utcTicks());
    while (!FileListManager::IsComplete()) co_await NextFrame();
    while (!SceneTransitionManager::IsComplete()) co_await NextFrame();
    launchTime().set_end(TimeUtil::utcTicks());
    CreateManager<GameMain>(&object());
}

// The table of the game's parameters is rarely loaded when this begins, so mostly the wait is
// WAIT_TIME_LOGIN.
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

namespace Kd384 {

// The scene holds what is seen or filled by a template. Managers that need no template are made here.
Task<void> GameMain::LoadGameSystem() {
    co_await Templates::current().LoadScene("Scene/GameSystem");
    CreateManagers<SoundManager, ControlManager, BoardManager, UrlSchemeObserver, MobilePurchaseManager,
                   EngineServices::AdsServiceManager, ScreenManager, UISystemWindowManager,
                   IngamePopUpManager>(World::current().Find("GameSystem"));
}

}  // namespace Kd384
