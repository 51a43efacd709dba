#include "game/StartUpScene.h"

#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/SceneObjects.h"
#include "engine/FieldReader.h"
#include "game/GameMain.h"

namespace Kd384 {

REGISTER_COMPONENT(StartUpScene)

Task<void> StartUpScene::StartUpAsync() {
    constexpr float FADE_TIME = 0.2F;
    co_await SceneTransitionManager::WaitUntilTransitionNotReady(*this);
    SceneTransitionManager::StartFade(FADE_TIME, true);
    SceneTransitionManager::StartMiniGame(&SceneTransitionManager::SetReady);
    co_await SceneTransitionManager::WaitUntilTransitionCompleted(*this);
    co_await GameMain::WaitUntilRunStep(*this);
    SafeDestroy(World::current().Find("UI Root"));
    // If the player is in the little game, it covers the title until it is over.
    GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::TITLE,
                                      SceneTransitionManager::isMiniGameActive(), true);
}

}  // namespace Kd384
