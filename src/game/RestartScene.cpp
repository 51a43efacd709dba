/*
 * Waits for the scene transition and for the run step of GameMain, reports the scene as ready and
 * restarts the game.
 */
#include "game/RestartScene.h"

#include "app/SystemMain.h"
#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "engine/FieldReader.h"
#include "game/GameMain.h"

namespace Kd521 {

REGISTER_COMPONENT(RestartScene)

Task<void> RestartScene::RunAsync() {
    co_await SceneTransitionManager::WaitUntilTransitionNotReady(*this);
    co_await GameMain::WaitUntilRunStep(*this);
    GameSceneTransition::SetReady();
    GameMain::Restart();
    // The window is optional in the template, and shows only for a guest who has to log in again.
    if (connectToFacebookRoot_) {
        connectToFacebookRoot_->SetActive(SystemMain::IsGuestPlay() && SystemMain::needReLogin());
    }
}

}  // namespace Kd521
