#include "lobby/CasinoLobbyScene.h"

#include "app/resource/ResourceManager.h"
#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/GlobalValueManager.h"
#include "data/PreloadDataManager.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/WorkGift.h"
#include "data/gift/WorkSpecialGift.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkDailyMission.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/UserAccountWork.h"
#include "data/social/FacebookManager.h"
#include "data/store/WorkItem.h"
#include "data/store/WorkPlayerLevel.h"
#include "engine/FieldReader.h"
#include "event/InfoWindowRankings.h"
#include "gift/InfoWindow_ShareGift.h"
#include "lobby/LobbyMusic.h"
#include "mission/UIMissionComplete.h"
#include "net/AsyncNetworkManager.h"
#include "net/ExceptionLog.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/WorkNoticeInfo.h"
#include "ui/dialog/info/InfoWindowManager.h"
#include "ui/dialog/info/NoticeGameManager.h"
#include "ui/window/BoardManager.h"
#include "ui/window/ControlManager.h"

namespace Kd384 {

REGISTER_COMPONENT(CasinoLobbyScene)
REGISTER_COMPONENT(CasinoLobbySubScene_Top)

namespace {

Ref<ApiRequestBase> NewStageEventRequest() {
    return NewObject<ApiGetCurrentStageEventRequest>([](const CurrentStageEventResponceParam& answer) {
        if (Work::stageEvent()) Work::stageEvent()->SetCurrentStageEvent(answer);
    });
}

// With a new event, the items of the last one are gone.
Ref<ApiRequestBase> NewItemRequest() {
    return NewObject<ApiGetUserItemRequest>([](const GetUserItemListResponse& answer) {
        if (Work::item()) Work::item()->SetUserItemList(answer);
    });
}

}  // namespace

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

// ---- Setting up

void CasinoLobbySubScene_Top::UpdateInit() {
    if (!isMainSceneComplete()) return;
    if (!std::exchange(isStarted_, true)) SetUpAsync();
    if (isSetUp_) SceneBase::UpdateInit();
}

// A visit can last for days: then the lobby is entered anew, which asks for the new day and greets the
// player, as after a machine. Once a day at most, whatever the server answers. An event's map waits until the
// player leaves it.
void CasinoLobbySubScene_Top::EnterNewDayIfFree() {
    const std::int64_t today = Today();
    if (today == day_ || !Work::account()->CanUpdateLoginBonus()) return;
    const auto& control = ControlManager::instance();
    const bool isBusy = GameConnectionManager::IsConnecting() ||
                        (control && control->topLayer() && control->topLayer()->disabled());
    if (isBusy || Work::tutorial()->IsTutorial() || Work::lobby()->isEventMap()) return;
    day_ = today;
    Work::lobby()->ChangeLobbyType(Work::lobby()->lobbyMapID(), Work::lobby()->CurrentLobbyType());
}

// Releases what the player has won at a machine and left before it was shown. The prize of a tournament waits
// for the next machine, where its result is shown.
void CasinoLobbySubScene_Top::ReleaseRewardsOfMachine() {
    const auto& level = Work::PlayerLevel();
    level->ReleaseRewardBuffers();
    level->ReleaseExpActingBuffer();
    level->ReleaseLevelActingBuffer();
    // The reward of a mission that the last spins have cleared while the player left.
    UIMissionComplete::ReleaseReward();
}

// The curtain lifts in any case: behind it nobody could do anything.
Task<void> CasinoLobbySubScene_Top::SetUpAsync() {
    try {
        co_await PrepareAsync();
    } catch (const Cancelled&) {
        throw;
    } catch (...) {
        if (!alive()) co_return;
        LogException(std::current_exception(), "the set-up of the lobby");
        if (uiTop) uiTop->isReady = true;
        ControlManager::EnableTop();
    }
    if (!alive()) co_return;
    GameSceneTransition::SetReady();
    co_await Until([] { return !SceneTransitionManager::IsRun(); }).With(this);
    StartScenario();
    if (scenario_ && !scenario_->IsCompleted()) ControlManager::EnableTop();
    isSetUp_ = true;
}

Task<void> CasinoLobbySubScene_Top::PrepareAsync() {
    ReleaseRewardsOfMachine();
    const auto isLoggedIn = std::make_shared<bool>(false);
    FacebookManager::InitIfNeeded([isLoggedIn](bool) { *isLoggedIn = true; });
    co_await Until([isLoggedIn] { return *isLoggedIn; }).With(this);
    co_await RequestAsync();
    if (!alive()) co_return;

    if (stageMap) co_await Until([map = stageMap] { return !map || map->isReady(); }).With(this);
    if (uiTop) uiTop->isReady = true;
    if (stageMap && uiTop) co_await Until([top = uiTop] { return !top || top->isComplete(); }).With(this);
    if (uiTop) Work::lobby()->uiCoinLabel = SafeFindChildren(&uiTop->object(), "s_icon_coin");
    ControlManager::DisableTop();  // until the greetings begin, or a cleared stage has been celebrated
    PlayMusicAsync();
}

// Most maps have the same music. It could not begin anew while it still fades out from the last map.
Task<void> CasinoLobbySubScene_Top::PlayMusicAsync() {
    co_await Until([] { return !SoundManager::IsMusicFadingOut(); }).With(this);
    if (stageMap)
        stageMap->PlayMapBGM();
    else
        PlayLobbyMusic();
}

// Sends the lobby's requests one after another, each only when it is due. If one fails the lobby opens all
// the same.
Task<void> CasinoLobbySubScene_Top::RequestAsync() {
    constexpr double BETWEEN_GIFTS = 0.5;  // seconds
    try {
        // Gifts that a link has brought to a machine, or that the player has left a lobby too early for, are
        // shown first: another result of a ranking would take the place of one that waits.
        const bool hasGifts = !Work::lobby()->specialGifts().empty();
        const bool hasAsked =
            !hasGifts && co_await SendIfDueAsync(Work::specialGift()->CreateGetSpecialGiftApi({}));
        // A login tells of the events and sales of a few weeks only, and the game may run for longer.
        const bool isNewDay = alive() && co_await SendIfDueAsync(Work::account()->CreateUserLoginApi({}));
        if (alive() && isNewDay) co_await SendIfDueAsync(NewStageEventRequest());
        if (alive() && isNewDay) co_await SendIfDueAsync(NewItemRequest());
        // Both requests may have put something into the gift box. When the game starts it has just been
        // looked into.
        if (alive() && (hasAsked || isNewDay) && !Work::lobby()->isFirstLobby())
            Work::gift()->UpdateReceivedGift();
        if (alive()) co_await SendIfDueAsync(Work::notice()->CreateNoticeInfoApi({}));
        if (!alive()) co_return;
        const Ref<ApiRequestBase> friendsChips = Work::gift()->CreateGetChipsFriendAPI({});
        if (friendsChips && hasAsked) co_await RealSeconds(BETWEEN_GIFTS).With(this);
        co_await SendIfDueAsync(friendsChips);
    } catch (const Cancelled&) {
        throw;
    } catch (const std::exception& error) {
        ExceptionLogSender::SendLobbyRequestExceptionLogIfNeeded(error);
    }
}

// Never sends beside a call in line, such as that for a restored purchase: the answer could bring the wallet
// from before it. If such a call has begun meanwhile, the player's record is fetched anew, behind the
// curtain: a later answer would lack what the player has done since.
Task<bool> CasinoLobbySubScene_Top::SendIfDueAsync(Ref<ApiRequestBase> request) {
    if (!request) co_return false;
    const auto isLineFree = [] { return !GameConnectionManager::IsConnecting(); };
    co_await Until(isLineFree).With(this);
    const Task<bool> sending = AsyncNetworkManager::SendRequestAsync(request);
    bool isOvertaken = false;
    co_await Until([&] { return (isOvertaken |= !isLineFree()) || sending.done(); });
    co_await sending;
    if (isOvertaken && alive()) {
        GameConnectionManager::GetMyData([](const GameResponseParam& answer) {
            if (!answer.isError()) GlobalValueManager::SetUserData(answer.result<UserDataParam>());
        });
        co_await Until(isLineFree).With(this);
    }
    co_return true;
}

void CasinoLobbySubScene_Top::StartScenario() {
    const LobbyType lobby = Work::lobby()->CurrentLobbyType();
    if (lobby == LobbyType::QuestLobby && stageMap)
        scenario_ = NewObject<ScenarioAsyncLobbyFirstStage>(stageMap);
    if (lobby == LobbyType::MainLobby) scenario_ = NewObject<ScenarioAsyncQuestModeGuide>(&object());
    if (scenario_) scenario_->PlayScenarioAsync();
}

// ---- What greets the player

void CasinoLobbySubScene_Top::UpdateStay() {
    const bool isFree = !stageMap || stageMap->scrollMapStep() == CasinoLobbyStageMap::ScrollMapStep::NOMAL;
    const bool isLed = scenario_ && !scenario_->IsCompleted();
    // What the player has opened meanwhile comes first: behind the greetings nobody could close it. Whoever
    // is leaving would not see them.
    const bool isBusy =
        BoardManager::ExistOpeningWindow() || gifts_.running() || SceneTransitionManager::IsRun();
    if (!info_ && isFree && !isLed && !isBusy) {
        ControlManager::EnableTop();
        info_ = StartRoutine(ShowInfoWindows());
    }
    // Gifts of a link that the player has followed since the greetings.
    if (isCompleteInfo_ && !isBusy && !Work::lobby()->shareGifts().empty()) {
        if (Work::tutorial()->IsTutorial())
            ReleaseGifts();
        else
            gifts_ = StartRoutine(ShowShareGifts());
        return;
    }
    if (isCompleteInfo_ && isFree && !isLed && !isBusy) EnterNewDayIfFree();
}

Routine CasinoLobbySubScene_Top::ShowShareGifts() {
    if (!InfoWindow_ShareGift::IsValid({})) co_return;
    const Ref<InfoWindow_ShareGift> gifts = NewObject<InfoWindow_ShareGift>();
    for (; !gifts->isFinish(); co_await NextFrame()) gifts->Update();
    co_await InfoWindow_RankingResult::CreateCoroutine();  // if one has come with the gifts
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
        co_await ShowShareGifts();  // which have come meanwhile
    }
    co_await NextFrame();
    FinishInfo();
}

// Puts what was held back into the wallet: a later window could only announce what the player sees already.
void CasinoLobbySubScene_Top::ReleaseGifts() {
    WorkSpecialGift::ReleaseHeld();
    Work::lobby()->set_specialGifts({});
    Work::gift()->ReleaseFriendsChips();
}

void CasinoLobbySubScene_Top::FinishInfo() {
    static const std::vector<std::string> LOADED_BEHIND{"COMMON_FOR_GAME", "COMMON_FOR_RODODIVI"};
    ReleaseGifts();  // new players see no window for some of them
    Work::account()->ReleaseLoginBonuses();
    if (!Work::tutorial()->IsTutorial() && WorkDailyMission::IsEnableDailyMissionGameFlag())
        Work::dailyMission()->GetServerDailyMissionListAsync(false);  // machines need the list to count
    if (uiTop) uiTop->SetActiveParts(true);
    Work::lobby()->set_isAlreadyIntoLobby(true);
    NoticeGameManager::Setup([] {}, NoticeGameManager::SEQUENCE_ID::NONE);
    for (const std::string& path : PreloadDataManager::GetManualLoadPathList("CasinoLobby", LOADED_BEHIND)) {
        ResourceManager::LoadBehind(path);
    }
    if (stageMap) stageMap->DisplayGuideIfNeeded();
    isCompleteInfo_ = true;
}

}  // namespace Kd384
