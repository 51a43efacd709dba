// The ways that lead out of the lobby: to a machine, and to another map.
#include "app/scene/GameSceneTransition.h"
#include "app/sound/SoundManager.h"
#include "data/Work.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/lobby/DicAreaDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/reward/WorkExchangePrize.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "slot/WorkSlotServerConnector.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

// ---- To a machine

// `slotStageInfo()` knows already which machine is meant, and whether for a mission.
void WorkSceneLobby::ChangeGameScene(const std::string& rododiviID, const Outcome& callback) {
    BoardManager::AllBoardToDisable();
    const auto& stage = Work::slotStageInfo();
    const auto& server = Work::slotServerConnector();
    // An ID that contains "BONUS_GAME" belongs to the play that is already running. It goes
    // straight to its scene: the server is not told of a new start, and what Init() would reset is
    // kept.
    const bool isPartOfPlay = rododiviID.contains("BONUS_GAME");
    if (!isPartOfPlay) Work::SlotWithOthers()->Init();  // each play begins outside of any room
    if (isPartOfPlay) {
        GameSceneTransition::ReqNextScene(Rododivi_Name_Type::NAME_TO_ID(rododiviID), std::nullopt, true);
    } else if (stage->isMissionPlayMode()) {
        server->StageStart(stage->stageParam().stageID(), stage->curSlotID(), stage->curMissionID(),
                           stage->slotResults(), true);
    } else {
        server->SlotStart(stage->curSlotID(), stage->slotResults(), true);
    }
    // Reports true without a look at how the server call went, so callers must not take it for a
    // confirmed start.
    if (callback) callback(true);
}

void WorkSceneLobby::ChangeGameSceneDirect(const std::string& rododiviID, const Outcome& callback) {
    ChangeGameScene(rododiviID, [work = Ref(this), rododiviID, callback](bool isSuccess) {
        // Comes before the caller's callback, which therefore finds lastSceneName_ already
        // updated.
        if (isSuccess) work->ChangeGameToGame(Rododivi_Name_Type::NAME_TO_ID(rododiviID));
        if (callback) callback(isSuccess);
    });
}

void WorkSceneLobby::ChangeGameToGame(SceneID id) {
    // Changes no scene, only lastSceneName_: the ID leads to a name, the name to an object, the
    // object to its stage. If one of them is not found, the former name stays.
    const LobbyObjectParamData object = LobbyDataManager::GetObjectParam(Rododivi_Name_Type::ID_TO_NAME(id));
    if (!object || object.isEmpty()) return;
    const LobbyStageParamData stage = LobbyDataManager::GetStageParamFromObjectID(object.objectID());
    if (stage && !stage.isEmpty()) lastSceneName_ = stage.sceneName();
}

// ---- To another map

void WorkSceneLobby::ChangeLobbyType(const std::string& mapID, LobbyType type) {
    switch (type) {
        case LobbyType::EventLobby:
            ChangeMapAsync(mapID, type, SceneID::LOBBY_EVENT);
            break;
        case LobbyType::QuestLobby:
            // The quest has one fixed map, so mapID is ignored here.
            ChangeMapAsync("NORMAL", type, SceneID::LOBBY_QUEST);
            break;
        case LobbyType::MainLobby:
            BackToMainLobby();
            break;
        case LobbyType::Unknown:
            break;
    }
}

Task<void> WorkSceneLobby::ChangeMapAsync(std::string mapID, LobbyType nextLobbyType, SceneID nextSceneID) {
    UIWaitForOrderWindow::CreateUI();
    try {
        // lobbyMapID_ and currentLobbyType_ are changed only after this load, so a failure leaves
        // both as they were.
        co_await LoadMapAsync(mapID, nextLobbyType);
    } catch (...) {
        UIWaitForOrderWindow::CloseUI();  // the player stays, and can try again
        throw;
    }
    if (Work::lobby() != Ref(this)) co_return;  // the game has been started anew meanwhile

    // Has to be worked out before the two assignments below, which would make it true every time.
    // Entering "NORMAL" as the quest again lets the music play on; going from there to an event
    // fades it out.
    const bool isSame = lobbyMapID_ == mapID && currentLobbyType_ == nextLobbyType;
    lobbyMapID_ = mapID;
    currentLobbyType_ = nextLobbyType;
    Work::slotStageInfo()->SetNextStageDic();
    isAlreadyIntoLobby_ = true;
    if (!isSame) SoundManager::StopAllBGM_USUALLY(SoundManager::DefaultBGMFadeTime);
    UIWaitForOrderWindow::CloseUI();
    ChangeLobby(LobbyDataManager::GetStageParam(), nextSceneID);
}

Task<void> WorkSceneLobby::LoadMapAsync(std::string mapID, LobbyType lobbyType) {
    // Area data is needed for every type, progress and prizes only for an event. The loads run one
    // after another, and an exception from one of them skips the rest and reaches
    // ChangeMapAsync(), which closes the waiting window. The ID is taken by value because the
    // coroutine can outlast the caller's string.
    co_await DicAreaDataManager::LoadEventAreaDataFromServerAsync(mapID);
    if (lobbyType != LobbyType::EventLobby) co_return;
    co_await Work::puzzleProgress()->UpdatePuzzleProgressAsync();
    co_await Work::exchangePrize()->InitUserExchangePrizeIfNeededAsync();
}

void WorkSceneLobby::ChangeLobby(const LobbyStageParamData& stage, SceneID nextSceneID) {
    BoardManager::AllBoardToDisable();
    // Without a stage the name is cleared, so that the one of the former map does not linger.
    lastSceneName_ = stage ? stage.sceneName() : "";
    GameSceneTransition::ReqNextScene(nextSceneID, std::nullopt, false);
}

}  // namespace Kd521
