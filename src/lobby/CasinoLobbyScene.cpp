#include "lobby/CasinoLobbyScene.h"

#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/Work.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkTutorial.h"
#include "engine/FieldReader.h"
#include "event/InfoWindowRankings.h"
#include "ui/dialog/info/InfoWindowManager.h"
#include "ui/dialog/info/NoticeGameManager.h"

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
    if (!isMainSceneComplete() || (stageMap && !stageMap->isReady())) return;
    if (stageMap) stageMap->PlayMapBGM();
    GameSceneTransition::SetReady();
    SceneBase::UpdateInit();
}

void CasinoLobbySubScene_Top::UpdateStay() {
    const bool isFree = !stageMap || stageMap->scrollMapStep() == CasinoLobbyStageMap::ScrollMapStep::NOMAL;
    if (!info_ && isFree && !SceneTransitionManager::IsRun()) info_ = StartRoutine(ShowInfoWindows());
}

Routine CasinoLobbySubScene_Top::ShowInfoWindows() {
    if (Work::tutorial()->IsTutorial()) {
        co_await InfoWindow_RankingResult::CreateCoroutine();
    } else {
        const Ref<InfoWindowManager> queue = InfoWindowManager::Create();
        Work::lobbyInfo()->set_infoWindowManager(queue);
        for (; !queue->isComplete(); co_await NextFrame()) queue->Update();

        const auto isEnd = std::make_shared<bool>(false);
        UpdateInfoDataManager::CreateUpdateInfoWindows([isEnd] { *isEnd = true; });
        while (!*isEnd) co_await NextFrame();
    }
    co_await NextFrame();
    Work::lobby()->set_isAlreadyIntoLobby(true);
    NoticeGameManager::Setup([] {}, NoticeGameManager::SEQUENCE_ID::NONE);
    isCompleteInfo_ = true;
}

}  // namespace Kd384
