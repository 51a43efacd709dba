/*
 * Starts the lobby music and the loading of the lobby's resources, then ends the little game,
 * waits for the transition and a short delay, and asks for the lobby scene.
 */
#include "game/TitleScene.h"

#include "app/resource/ResourceList.h"
#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/Work.h"
#include "data/player/WorkSystem.h"
#include "engine/FieldReader.h"
#include "game/GameMain.h"
#include "lobby/LobbyMusic.h"

namespace Kd384 {

REGISTER_COMPONENT(TitleScene)

Task<void> TitleScene::SetupTitleSceneAsync() {
    constexpr auto LOBBY = Rododivi_Name_Type::ID::LOBBY;
    co_await GameMain::WaitUntilRunStep(*this);
    PlayLobbyMusic();

    const Ref<ResourceList> lobby = object().AddComponent<ResourceList>();
    lobby->Init();
    lobby->CreateList(GameSceneTransition::GetResList(LOBBY, false));
    // Loading begins before the waits below, so that it uses their time.
    lobby->Load();

    SceneTransitionManager::EndMiniGame();
    co_await SceneTransitionManager::WaitUntilTransitionCompleted(*this);
    // The constant is in milliseconds: 1000 / 1000.0 gives one second.
    co_await GameSeconds(delaySecondsAfterMiniGameEnd / 1000.0).With(&object());
    GameSceneTransition::ReqNextScene(LOBBY, std::nullopt, false);
    if (Work::system()) Work::system()->CheckFirstLogin();
}

}  // namespace Kd384
