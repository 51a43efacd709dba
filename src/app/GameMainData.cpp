// The master data: which tables there are, and what is downloaded beside them.
#include "app/GameMain.h"
#include "app/SystemMain.h"
#include "app/remote/AddressableAssetsUtility.h"
#include "app/remote/AddressableResourceAddress.h"
#include "app/scene/LoadProgressBarManager.h"
#include "battle/BossDataManager.h"
#include "battle/BossImageDataManager.h"
#include "battle/ItemSymbolDataManager.h"
#include "battle/ScaleAttackDataManager.h"
#include "battle/ScaleCollectDataManager.h"
#include "battle/SlotPuzzleDataManager.h"
#include "battle/SlotPuzzleGroupDataManager.h"
#include "bonus/BonusGameImageDataManager.h"
#include "core/KeyInput.h"
#include "core/MouseInput.h"
#include "data/AtlasTypeDataManager.h"
#include "data/ConfigDataManager.h"
#include "data/FlagDataManager.h"
#include "data/GameDataManager.h"
#include "data/JsonIndexDataManager.h"
#include "data/MsgManager.h"
#include "data/PreloadDataManager.h"
#include "data/RankDataManager.h"
#include "data/SoundDataManager.h"
#include "data/Work.h"
#include "data/WorkUserInfo.h"
#include "event/EventDataManager.h"
#include "event/QuickTournamentRankRewardDataManager.h"
#include "event/QuickTournamentRoundScaleDataManager.h"
#include "event/RankingRewardDataManager.h"
#include "event/ScheduleDataMamager.h"
#include "event/StageEventRankingDataManager.h"
#include "gift/GiftDataManager.h"
#include "lobby/DicAreaDataManager.h"
#include "lobby/LobbyBannerDataManager.h"
#include "lobby/LobbyDataManager.h"
#include "lobby/LobbyMapNewSlotListDataManager.h"
#include "lobby/RododiviDataManager.h"
#include "lobby/RododiviEventManager.h"
#include "mission/HowToPlayDataManager.h"
#include "mission/MissionIconDataManager.h"
#include "mission/SlotStageDataManager.h"
#include "mission/TutorialInfoDataManager.h"
#include "net/LaunchLogs.h"
#include "reward/BonusRouletteDataManager.h"
#include "reward/CardDataManager.h"
#include "reward/CardObtainDataManager.h"
#include "reward/ExchangePrizeDataManager.h"
#include "reward/SpecialCardDataManager.h"
#include "slot/reels/FreeSpinExtensionDataManager.h"
#include "slot/reels/SpinsLeftExtensionDataManager.h"
#include "slot/rules/SlotBetDataManager.h"
#include "slot/rules/SlotMachineDataManager.h"
#include "social/FeedDataManager.h"
#include "store/ItemDataManager.h"
#include "store/PlayerLevelDataManager.h"
#include "store/ShopDataManager.h"
#include "store/VIPDataManager.h"
#include "store/WorkExpVip.h"
#include "ui/dialog/info/InfoDataManager.h"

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
    // There are three ways through: with clearJsonCache the managers are destroyed and built anew,
    // even on a restart; at a first start they are built once; a plain restart keeps the tables
    // that are loaded.
    if (clearJsonCache) {
        co_await ResetupDataManager();
        co_await SetupDataManager();
        // What is known of the player was made for the tables of before.
        co_await Work::InitByData([] {});
        Work::userInfo()->SetUserInfo(userData_);
    } else if (!isRestart) {
        co_await SetupDataManager();
    }
    // Reached on all three ways, also when nothing had to be loaded, so that whoever waits for
    // this sub-step can go on after a plain restart.
    CompleteSubStep(SUB_STEP::DATA_MANAGER);
}

// Adds the index, then the tables, then the messages, and returns when every listed manager is
// complete. The order of adding is the order in listDataManager_, on which the progress count
// rests.
Routine GameMain::SetupDataManager() {
    NanoTermLogParam time = LaunchLogs::loginLogParam().gameMain().dataManagerSetUpTime();
    time.set_start(TimeUtil::utcTicks());
    ExternalInput::CreateIns<KeyInput>(&object());
    ExternalInput::CreateIns<MouseInput>(&object());

    AddDataManager<JsonIndexDataManager>("JsonIndexDataManager");
    co_await Until(&JsonIndexDataManager::IsComplete);
// The # turns the class name into text, so the entry BossDataManager creates that class under the
// name "BossDataManager". A new table needs just its entry in the list above and its include.
#define ADD(Manager) AddDataManager<Manager>(#Manager);
    DATA_MANAGERS(ADD)
#undef ADD
    const auto count = static_cast<std::int32_t>(listDataManager_.size()) + 1;
    // If each one was created, the list holds the index and 49 tables here, and the 1 added stands
    // for the messages, which join below: the bar runs to 51. Another manager added after this
    // point would have to be counted here as well.
    LoadProgressBarManager::Setup(count, [this] { return GetCompletedDataManagersCount(); });

    // Only the messages wait for this; tables added above may still be loading when it is done.
    co_await WaitUntilCompleted(SUB_STEP::USER_CONFIG);  // which says the language
    AddDataManager<MsgManager>("MsgManager");
    // The list has the messages in it by now, so this waits for them as well as for the tables.
    co_await Until([this] { return GetCompletedDataManagersCount() == std::ssize(listDataManager_); });

    Work::expVip()->ReleaseFirstVipToLevel();
    time.set_end(TimeUtil::utcTicks());
    // Comes after the wait, when the tables are complete, and after the end time is taken, so that
    // saving does not count as set-up time.
    LocalDataManager::SaveJsonCaches();
}

template <class T>
void GameMain::AddDataManager(const char* name) {
    const Ref<T> manager = SafeCreateSceneObjectAndAddComponent<T>(&object(), name);
    // A null must stay out of the list, because the count and the clean-up call each entry without
    // a check.
    if (manager) listDataManager_.push_back(manager);  // a second one of its kind has gone already
}

// One that is complete does not count before those in front of it are.
std::int32_t GameMain::GetCompletedDataManagersCount() const {
    // The count is the index of the first manager still loading. With complete, complete, loading,
    // complete it is 2. With none loading, find_if returns the end and the count is the size of
    // the list, which is what SetupDataManager waits for.
    const auto isLoading = [](const auto& manager) { return !manager->isComplete(); };
    return static_cast<std::int32_t>(std::ranges::find_if(listDataManager_, isLoading) -
                                     listDataManager_.begin());
}

Routine GameMain::ResetupDataManager() {
    for (const auto& manager : listDataManager_) manager->object().Destroy();
    listDataManager_.clear();
    // The caller builds managers of the same kinds right after this, and AddDataManager does not
    // list a second one of a kind. The frame keeps the destroying and the building apart.
    co_await NextFrame();
}

// ---- What the running stage event shows from its first moment on

Task<void> GameMain::DownloadCardAtlasAsync() {
    // The name is the event's theme in small letters with the year behind it. The function
    // captures nothing, as DownloadAsync takes a plain function pointer.
    return DownloadAsync(AddressableResourceAddress::CardAtlas, [](const StageEventClientConfigParam& look) {
        std::string theme = look.theme();
        // Changes just the ASCII letters A to Z, whatever the locale: "Winter" becomes "winter",
        // and other bytes stay as they are.
        for (char& c : theme) c = 'A' <= c && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
        return theme + look.year();
    });
}

Task<void> GameMain::DownloadLoadingScreenAsync() {
    return DownloadAsync(AddressableResourceAddress::LoadingScreen,
                         [](const StageEventClientConfigParam& look) { return look.loadingBG(); });
}

// Both downloads come through here; name picks the text from the event's settings that ReplaceName
// gets together with label. As label is taken by value, the coroutine has its own copy while it
// waits.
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
    // Runs whether the assets were downloaded, were not asked for or failed, so the start moves on
    // in each case.
    NextPhase();
}

}  // namespace Kd384
