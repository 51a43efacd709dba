/*
 * Asks the server at intervals for notices about other players, and picks the one that may be
 * shown now. The first frame in the lobby starts the polling if a game parameter allows it. A good
 * answer replaces the list, and GetCreatableParam searches that list whenever it is called.
 * Fetching and showing have separate conditions, so a list that arrives during a spin waits there
 * until the scene is at rest.
 */
#include "social/IngamePopUpManager.h"

#include "app/scene/SceneTransitionManager.h"
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/player/UserAccountWork.h"
#include "data/slot/SlotStates.h"
#include "data/slot/WorkSlot.h"
#include "lobby/CasinoLobbyScene.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "social/UIFriendDrawer.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

// ---- From the server

void IngamePopUpManager::FrameUpdate() {
    if (isInited_ || SceneTransitionManager::GetNowSceneName() != "CasinoLobby") return;
    // Set before the parameter is read, so the matter is settled on the first lobby frame: a
    // parameter that is 0 then and changes later starts no polling.
    isInited_ = true;
    if (GameDataManager::GetParam(GameParamType::ID::ENABLE_INGAPE_POP_UP, 0) != 0) StartRoutine(Poll());
}

// At a machine the request waits until the reels turn: a spin that is due while the server is asked would be
// dropped, and automatic play would end.
Routine IngamePopUpManager::Poll() {
    const auto isInTheWay = [] {
        return Work::slot() && Work::slot()->HasSlotHandler() &&
               (Work::slot()->GetMachineState() != SlotMachineState::ID::SPINNING ||
                GameConnectionManager::IsConnecting());
    };
    while (true) {
        // The pause comes first, so the first request goes out 180 seconds after the start at the
        // earliest. A login that is not complete costs another full interval, since `continue`
        // leads back here.
        co_await RealSeconds(INTERVAL);
        while (isInTheWay()) co_await NextFrame();
        // While the game starts again, the server would not know who asks.
        if (!Work::account() || !Work::account()->isLoginComplete()) continue;
        GameConnectionManager::GetIngamePopUpInfo(
            [](const GameResponseParam& answer) {
                // The answer may come when the manager is gone, hence the look at instance().
                if (instance()) instance()->SetPopUpList(answer);
            },
            {});
    }
}

void IngamePopUpManager::SetPopUpList(const GameResponseParam& answer) {
    // A failed answer keeps the old list, while a good one without a result empties it below.
    if (!answer || answer.isError()) return;
    const auto info = answer.result<GetIngamePopUpInfoResponseParam>();
    if (info) info.InitIsDisplayed();
    popupList_ = info ? info.popUpList() : JsonList<IngamePopUpParam>(nullptr);
}

// ---- When to show notices

IngamePopUpParam IngamePopUpManager::GetCreatableParam() {
    if (!instance()) return nullptr;
    for (const IngamePopUpParam notice : instance()->popupList_) {
        // Notices that are not due are passed over, so list order does not hold up a later entry:
        // at 12:03, with entries for 12:05 and 12:01, the second is taken. The first due entry
        // settles the result, even if the scene then refuses it.
        if (!notice.isValid() || notice.time100NanoTics() > TimeUtil::utcTicks()) continue;
        return CanCreatePopUpInScene() ? notice : IngamePopUpParam(nullptr);
    }
    return nullptr;
}

bool IngamePopUpManager::CanCreatePopUpInScene() {
    if (BoardManager::ExistOpeningWindow()) return false;
    const std::string scene = SceneTransitionManager::GetNowSceneName();
    if (scene == "CasinoLobby") {
        const auto lobby = World::current().FindComponent<CasinoLobbySubScene_Top>();
        const auto map = World::current().FindComponent<CasinoLobbyStageMap>();
        // A missing map or drawer counts as at rest, but the lobby itself must be there.
        const bool isMapAtRest = !map || map->scrollMapStep() == CasinoLobbyStageMap::ScrollMapStep::NOMAL;
        const auto drawer = World::current().FindComponent<UIFriendDrawerArrow>();  // notices would cover it
        const bool isFolded =
            !drawer || drawer->slideType() == ButtonSlideType::ID::STOP_OUTER_ENABLE_SLIDE_IN;
        return lobby && lobby->isCompleteInfo() && isMapAtRest && isFolded;
    }
    // The machine must stand idle here, whereas Poll sends its request while the reels turn.
    return scene == "SlotScene" && Work::slot()->IsClosedMissionStartEffect() &&
           Work::slot()->GetMachineState() == SlotMachineState::ID::IDLE;
}

}  // namespace Kd521
