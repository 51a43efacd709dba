#include "game/GameMain.h"

#include "app/SystemMain.h"
#include "app/link/UrlSchemeReceiver.h"
#include "app/scene/GameSceneTransition.h"
#include "app/scene/LoadProgressBarManager.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/Work.h"
#include "data/player/WorkSystem.h"
#include "data/social/FacebookManager.h"
#include "engine/Game.h"
#include "net/FirebaseInitializer.h"

namespace Kd384 {
namespace {

// The phases of INIT. Between the last two the downloads raise the phase, in any order.
enum InitPhase : std::int32_t { LOGIN = 0, SETUP = 1, DOWNLOAD = 2, READY = 5 };

// The phases of RESTART.
enum RestartPhase : std::int32_t { RESETUP = 0, RESETUP_COMPLETED = 2 };

}  // namespace

// ---- Life

void GameMain::OnInitialize() {
    UrlSchemeReceiver::UpdateUrl();
    LoadGameSystem();
    Templates::current().LoadScene("Scene/WindowMask");
    step_.set_step(LocalDataManager::IsFirstPlay() ? STEP::SELECT_ACCOUNT : STEP::INIT);
    FirebaseInitializer::Initialize();

    const auto onShown = [](bool isShown) {
        if (isShown && IsRun()) FacebookManager::Activate();
    };
    Game::current().shownChanged().Subscribe(onShown).EndWith(object());
}

void GameMain::OnSelectAccount() {
    if (instance()) instance()->step_.set_step(SystemMain::isRestart() ? STEP::RESTART : STEP::INIT);
}

void GameMain::Restart() {
    const bool isSelect = SystemMain::IsGuestPlay() && SystemMain::needReLogin();
    if (instance()) instance()->step_.set_step(isSelect ? STEP::SELECT_ACCOUNT : STEP::RESTART);
}

void GameMain::CompleteSubStep(SUB_STEP subStep) {
    FacebookManager::AppEvent_GameProgress(std::string(EnumName(subStep)));
    dicSetupFlag_[static_cast<std::size_t>(subStep)] = true;
}

// ---- Steps

void GameMain::FrameUpdate() {
    if (step_.IsStep(STEP::INIT))
        UpdateInit();
    else if (step_.IsStep(STEP::RESTART))
        UpdateRestart();
}

// Goes through as many phases as it can.
void GameMain::UpdateInit() {
    if (step_.IsSubStep(LOGIN)) {
        StartLogin(false);
        CompleteSubStep(SUB_STEP::SYSTEM);
        NextPhase();
    }
    if (step_.IsSubStep(SETUP) && IsAllCompleted() && LoadingProgressBar::IsCompleted()) NextPhase();
    if (step_.IsSubStep(DOWNLOAD)) {
        DownloadCardAtlasAsync();
        DownloadLoadingScreenAsync();
        NextPhase();
    }
    if (step_.IsSubStep(READY)) {
        FacebookManager::AppEvent_GameProgress("GameMain Run");
        step_.set_step(STEP::RUN);
    }
}

void GameMain::UpdateRestart() {
    if (step_.IsSubStep(RESETUP)) {
        NextPhase();
        ResetupAsync();
    }
    // While the restart scene is still being uncovered, the request for the lobby would be dropped.
    if (step_.IsSubStep(RESETUP_COMPLETED) && !SceneTransitionManager::IsRun()) {
        GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::LOBBY, std::nullopt, true);
        Work::system()->CheckFirstLogin();  // as the title scene does, which is left out
        step_.set_step(STEP::RUN);
    }
}

}  // namespace Kd384
