#include "lobby/CasinoLobbyScene.h"

#include "app/scene/GameSceneTransition.h"
#include "engine/FieldReader.h"

namespace Kd384 {

REGISTER_COMPONENT(CasinoLobbyScene)
REGISTER_COMPONENT(CasinoLobbySubScene_Top)

void CasinoLobbyScene::UpdateInit() {
    if (!resList_) {
        resList_ = object().AddComponent<ResourceList>();
        resList_->CreateList(GameSceneTransition::GetResList(Rododivi_Name_Type::ID::LOBBY, false));
        resList_->Load();
    }
    if (!resList_->isComplete()) return;
    for (const auto& part : object().GetComponentsInChildren<SubSceneBase>(true)) part->set_mainScene(this);
    SceneBase::UpdateInit();
}

void CasinoLobbySubScene_Top::UpdateInit() {
    if (!isMainSceneComplete()) return;
    GameSceneTransition::SetReady();
    SceneBase::UpdateInit();
}

}  // namespace Kd384
