// The master data: which tables there are, and what is downloaded beside them.
#include "app/SystemMain.h"
#include "app/remote/AddressableAssetsUtility.h"
#include "app/scene/LoadProgressBarManager.h"
#include "core/KeyInput.h"
#include "core/MouseInput.h"
#include "data/AddressableResourceAddress.h"
#include "data/AtlasTypeDataManager.h"
#include "data/GameDataManager.h"
#include "data/JsonIndexDataManager.h"
#include "data/MsgManager.h"
#include "data/PreloadDataManager.h"
#include "data/SoundDataManager.h"
#include "data/Work.h"
#include "data/battle/BossDataManager.h"
#include "data/battle/BossImageDataManager.h"
#include "data/battle/ItemSymbolDataManager.h"
#include "data/battle/ScaleAttackDataManager.h"
#include "data/battle/ScaleCollectDataManager.h"
#include "data/bonus/BonusGameImageDataManager.h"
#include "data/config/ConfigDataManager.h"
#include "data/event/EventDataManager.h"
#include "data/event/QuickTournamentRankRewardDataManager.h"
#include "data/event/QuickTournamentRoundScaleDataManager.h"
#include "data/event/RankingRewardDataManager.h"
#include "data/event/ScheduleDataMamager.h"
#include "data/event/StageEventRankingDataManager.h"
#include "data/gift/GiftDataManager.h"
#include "data/info/InfoDataManager.h"
#include "data/lobby/DicAreaDataManager.h"
#include "data/lobby/LobbyBannerDataManager.h"
#include "data/lobby/LobbyDataManager.h"
#include "data/lobby/LobbyMapNewSlotListDataManager.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/lobby/RododiviEventManager.h"
#include "data/mission/HowToPlayDataManager.h"
#include "data/mission/MissionIconDataManager.h"
#include "data/mission/SlotStageDataManager.h"
#include "data/mission/TutorialInfoDataManager.h"
#include "data/player/FlagDataManager.h"
#include "data/player/RankDataManager.h"
#include "data/player/WorkUserInfo.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/puzzle/SlotPuzzleGroupDataManager.h"
#include "data/reward/BonusRouletteDataManager.h"
#include "data/reward/CardDataManager.h"
#include "data/reward/CardObtainDataManager.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "data/reward/SpecialCardDataManager.h"
#include "data/slot/FreeSpinExtensionDataManager.h"
#include "data/slot/SlotBetDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/SpinsLeftExtensionDataManager.h"
#include "data/social/FeedDataManager.h"
#include "data/store/ItemDataManager.h"
#include "data/store/PlayerLevelDataManager.h"
#include "data/store/ShopDataManager.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkExpVip.h"
#include "game/GameMain.h"
#include "net/LaunchLogs.h"

// All tables but the index, which comes before them, and the messages, which come after them. The loading bar
// counts them in this order.
#define DATA_MANAGERS(MANAGER)                    \
    MANAGER(SoundDataManager)                     \
    MANAGER(GameDataManager)                      \
    MANAGER(FlagDataManager)                      \
    MANAGER(ItemDataManager)                      \
    MANAGER(FeedDataManager)                      \
    MANAGER(GiftDataManager)                      \
    MANAGER(RankDataManager)                      \
    MANAGER(VIPDataManager)                       \
    MANAGER(ShopDataManager)                      \
    MANAGER(ScheduleDataMamager)                  \
    MANAGER(RododiviDataManager)                  \
    MANAGER(InfoDataManager)                      \
    MANAGER(RododiviEventManager)                 \
    MANAGER(LobbyDataManager)                     \
    MANAGER(PreloadDataManager)                   \
    MANAGER(EventDataManager)                     \
    MANAGER(BonusRouletteDataManager)             \
    MANAGER(RankingRewardDataManager)             \
    MANAGER(SlotStageDataManager)                 \
    MANAGER(SlotMachineDataManager)               \
    MANAGER(SlotBetDataManager)                   \
    MANAGER(CardDataManager)                      \
    MANAGER(MissionIconDataManager)               \
    MANAGER(BonusGameImageDataManager)            \
    MANAGER(ConfigDataManager)                    \
    MANAGER(SpinsLeftExtensionDataManager)        \
    MANAGER(FreeSpinExtensionDataManager)         \
    MANAGER(UpdateInfoDataManager)                \
    MANAGER(CardObtainDataManager)                \
    MANAGER(ItemSymbolDataManager)                \
    MANAGER(ExchangePrizeDataManager)             \
    MANAGER(StageEventRankingDataManager)         \
    MANAGER(BossDataManager)                      \
    MANAGER(ScaleAttackDataManager)               \
    MANAGER(ScaleCollectDataManager)              \
    MANAGER(LobbyBannerDataManager)               \
    MANAGER(StageEventClientConfigDataManager)    \
    MANAGER(SpecialCardDataManager)               \
    MANAGER(SlotPuzzleDataManager)                \
    MANAGER(SlotPuzzleGroupDataManager)           \
    MANAGER(TutorialInfoDataManager)              \
    MANAGER(BossImageDataManager)                 \
    MANAGER(HowToPlayDataManager)                 \
    MANAGER(DicAreaDataManager)                   \
    MANAGER(LobbyMapNewSlotListDataManager)       \
    MANAGER(AtlasTypeDataManager)                 \
    MANAGER(PlayerLevelDataManager)               \
    MANAGER(QuickTournamentRankRewardDataManager) \
    MANAGER(QuickTournamentRoundScaleDataManager)

namespace Kd384 {

// ---- Tables

Routine GameMain::SetupJsonDataCoroutine(bool isRestart, bool clearJsonCache) {
    co_await NextFrame();
    if (clearJsonCache) {
        co_await ResetupDataManager();
        co_await SetupDataManager();
        // What is known of the player was made for the tables of before.
        co_await Work::InitByData([] {});
        Work::userInfo()->SetUserInfo(userData_);
    } else if (!isRestart) {
        co_await SetupDataManager();
    }
    CompleteSubStep(SUB_STEP::DATA_MANAGER);
}

Routine GameMain::SetupDataManager() {
    NanoTermLogParam time = LaunchLogs::loginLogParam().gameMain().dataManagerSetUpTime();
    time.set_start(TimeUtil::utcTicks());
    ExternalInput::CreateIns<KeyInput>(&object());
    ExternalInput::CreateIns<MouseInput>(&object());

    AddDataManager<JsonIndexDataManager>("JsonIndexDataManager");
    co_await Until(&JsonIndexDataManager::IsComplete);
#define ADD(Manager) AddDataManager<Manager>(#Manager);
    DATA_MANAGERS(ADD)
#undef ADD
    const auto count = static_cast<std::int32_t>(listDataManager_.size()) + 1;
    LoadProgressBarManager::Setup(count, [this] { return GetCompletedDataManagersCount(); });

    co_await WaitUntilCompleted(SUB_STEP::USER_CONFIG);  // which says the language
    AddDataManager<MsgManager>("MsgManager");
    co_await Until([this] { return GetCompletedDataManagersCount() == std::ssize(listDataManager_); });

    Work::expVip()->ReleaseFirstVipToLevel();
    time.set_end(TimeUtil::utcTicks());
    LocalDataManager::SaveJsonCaches();
}

template <class T>
void GameMain::AddDataManager(const char* name) {
    const Ref<T> manager = SafeCreateSceneObjectAndAddComponent<T>(&object(), name);
    if (manager) listDataManager_.push_back(manager);  // a second one of its kind has gone already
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
                MsgText::ReplaceName(label, name(look)));
        } catch (...) {  // the game can go on without it
            LogException(std::current_exception(), "a download at the start");
        }
    }
    NextPhase();
}

}  // namespace Kd384
