// The master data: which tables there are, and what is downloaded beside them.
#include "app/SystemMain.h"
#include "app/remote/AddressableAssetsUtility.h"
#include "app/scene/LoadProgressBarManager.h"
#include "core/CommonMessageID.h"
#include "core/KeyInput.h"
#include "core/MouseInput.h"
#include "data/AddressableResourceAddress.h"
#include "data/GlobalValueManager.h"
#include "data/JsonIndexDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/LocalDataManager.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkExpVip.h"
#include "game/GameMain.h"
#include "net/LaunchLogs.h"

namespace Kd384 {

// ---- Tables

// All tables but the index, which comes before them, and the messages, which come after them. Each is created by the
// name under which its source file registers it; the loading bar counts them in this order.
constexpr const char* DATA_MANAGERS[] = {
    "SoundDataManager",
    "GameDataManager",
    "FlagDataManager",
    "ItemDataManager",
    "FeedDataManager",
    "GiftDataManager",
    "RankDataManager",
    "VIPDataManager",
    "ShopDataManager",
    "ScheduleDataMamager",
    "RododiviDataManager",
    "InfoDataManager",
    "RododiviEventManager",
    "LobbyDataManager",
    "PreloadDataManager",
    "EventDataManager",
    "BonusRouletteDataManager",
    "RankingRewardDataManager",
    "SlotStageDataManager",
    "SlotMachineDataManager",
    "SlotBetDataManager",
    "CardDataManager",
    "MissionIconDataManager",
    "BonusGameImageDataManager",
    "ConfigDataManager",
    "SpinsLeftExtensionDataManager",
    "FreeSpinExtensionDataManager",
    "UpdateInfoDataManager",
    "CardObtainDataManager",
    "ItemSymbolDataManager",
    "ExchangePrizeDataManager",
    "StageEventRankingDataManager",
    "BossDataManager",
    "ScaleAttackDataManager",
    "ScaleCollectDataManager",
    "LobbyBannerDataManager",
    "StageEventClientConfigDataManager",
    "SpecialCardDataManager",
    "SlotPuzzleDataManager",
    "SlotPuzzleGroupDataManager",
    "TutorialInfoDataManager",
    "BossImageDataManager",
    "HowToPlayDataManager",
    "DicAreaDataManager",
    "LobbyMapNewSlotListDataManager",
    "AtlasTypeDataManager",
    "PlayerLevelDataManager",
    "QuickTournamentRankRewardDataManager",
    "QuickTournamentRoundScaleDataManager",
};

Routine GameMain::SetupJsonDataCoroutine(bool isRestart, bool clearJsonCache) {
    co_await NextFrame();
    if (clearJsonCache) {
        co_await ResetupDataManager();
        co_await SetupDataManager();
        // What is known of the player was made for the tables of before.
        co_await Work::InitByData([] {});
        GlobalValueManager::SetUserData(userData_);
    } else if (!isRestart) {
        co_await SetupDataManager();
    } else {
        co_await FollowLanguage();
    }
    CompleteSubStep(SUB_STEP::DATA_MANAGER);
}

// Who plays after a restart may have chosen another language than whoever played before.
Task<void> GameMain::FollowLanguage() {
    co_await WaitUntilCompleted(SUB_STEP::USER_CONFIG);
    const MsgData known = MsgManager::GetMsgData(CommonMessageID::ButtonOK, MsgType::ID::MSG_TYPE_GAME);
    if (!known || known.msgLangType() == MsgManager::currentLangType()) co_return;
    MsgManager::ReloadDic();
    co_await Until(&MsgManager::IsComplete);
}

Routine GameMain::SetupDataManager() {
    NanoTermLogParam time = LaunchLogs::loginLogParam().gameMain().dataManagerSetUpTime();
    time.set_start(TimeUtil::utcTicks());
    ExternalInput::CreateIns<KeyInput>(&object());
    ExternalInput::CreateIns<MouseInput>(&object());

    AddDataManager("JsonIndexDataManager");
    co_await Until(&JsonIndexDataManager::IsComplete);
    for (const char* name : DATA_MANAGERS) AddDataManager(name);
    const auto count = static_cast<std::int32_t>(listDataManager_.size()) + 1;
    LoadProgressBarManager::Setup(count, [this] { return GetCompletedDataManagersCount(); });

    co_await WaitUntilCompleted(SUB_STEP::USER_CONFIG);  // which says the language
    AddDataManager("MsgManager");
    co_await Until([this] { return GetCompletedDataManagersCount() == std::ssize(listDataManager_); });

    Work::expVip()->ReleaseFirstVipToLevel();
    time.set_end(TimeUtil::utcTicks());
    LocalDataManager::SaveJsonCaches();
}

void GameMain::AddDataManager(const char* name) {
    const ObjectRef place = World::current().Create(name);
    SafeAddChild(&object(), place);
    const auto manager = place->AddComponent(name);
    if (!manager.wasSet()) throw StateError(std::string("no source file registers the table ") + name);
    if (manager) listDataManager_.push_back(place->GetComponent<SceneObjectBase>());  // else a second one of its kind
}

// One that is complete does not count before those in front of it are.
std::int32_t GameMain::GetCompletedDataManagersCount() const {
    const auto isLoading = [](const auto& manager) { return !manager->isComplete(); };
    return static_cast<std::int32_t>(std::ranges::find_if(listDataManager_, isLoading) -
                                     listDataManager_.begin());
}

Routine GameMain::ResetupDataManager() {
    for (const auto& manager : listDataManager_) manager->object().Destroy();
    listDataManager_.clear();
    co_await NextFrame();
}

// ---- What the running stage event shows from its first moment on

Task<void> GameMain::DownloadCardAtlasAsync() {
    return DownloadAsync(AddressableResourceAddress::CardAtlas, [](const StageEventClientConfigParam& look) {
        std::string theme = look.theme();
        for (char& c : theme) c = 'A' <= c && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
        return theme + look.year();
    });
}

Task<void> GameMain::DownloadLoadingScreenAsync() {
    return DownloadAsync(AddressableResourceAddress::LoadingScreen,
                         [](const StageEventClientConfigParam& look) { return look.loadingBG(); });
}

Task<void> GameMain::DownloadAsync(std::string label,
                                   std::string (*name)(const StageEventClientConfigParam& look)) {
    const auto look = StageEventClientConfigDataManager::GetValidStageEventClientConfigParam();
    if (look.isAddressable()) {
        try {
            co_await AddressableAssetsUtility::DownloadAssetsWhenLabelExistsAsync(
                MsgManager::ReplaceName(label, name(look)));
        } catch (...) {  // the game can go on without it
            LogException(std::current_exception(), "a download at the start");
        }
    }
    NextPhase();
}

}  // namespace Kd384
