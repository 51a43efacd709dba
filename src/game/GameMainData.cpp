// The master data: which tables there are, and what is downloaded beside them.
#include "app/SystemMain.h"
#include "app/remote/AddressableAssetsUtility.h"
#include "app/scene/LoadProgressBarManager.h"
#include "core/CommonMessageID.h"
#include "core/KeyInput.h"
#include "core/MouseInput.h"
#include "data/AddressableResourceAddress.h"
#include "data/AtlasTypeDataManager.h"
#include "data/GameDataManager.h"
#include "data/GlobalValueManager.h"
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
#include "data/event/StageEventClientConfigDataManager.h"
#include "data/event/StageEventRankingDataManager.h"
#include "data/gift/GiftDataManager.h"
#include "data/info/InfoDataManager.h"
#include "data/info/UpdateInfoDataManager.h"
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
#include "data/player/LocalDataManager.h"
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
#include "game/Managers.h"
#include "net/LaunchLogs.h"

namespace Kd384 {

// ---- Tables

template <class... Tables>
void GameMain::AddDataManagers() {
    // The fold over the comma runs from left to right, so the list keeps the order of the template
    // arguments, on which GetCompletedDataManagersCount builds. Nulls are left out because that
    // count dereferences each entry.
    const auto add = [this](const Ref<SceneObjectBase>& table) {
        if (table) listDataManager_.push_back(table);  // null for a second table of one kind
    };
    (add(CreateManager<Tables>(&object())), ...);
}

// All tables but the index, which comes before them, and the messages, which come after them. The loading bar
// counts them in this order.
void GameMain::AddTables() {
    // A table that is added here enters the loading bar's total by itself, as SetupDataManager
    // takes the total from the list afterwards.
    AddDataManagers<
        SoundDataManager, GameDataManager, FlagDataManager, ItemDataManager, FeedDataManager, GiftDataManager,
        RankDataManager, VIPDataManager, ShopDataManager, ScheduleDataMamager, RododiviDataManager,
        InfoDataManager, RododiviEventManager, LobbyDataManager, PreloadDataManager, EventDataManager,
        BonusRouletteDataManager, RankingRewardDataManager, SlotStageDataManager, SlotMachineDataManager,
        SlotBetDataManager, CardDataManager, MissionIconDataManager, BonusGameImageDataManager,
        ConfigDataManager, SpinsLeftExtensionDataManager, FreeSpinExtensionDataManager, UpdateInfoDataManager,
        CardObtainDataManager, ItemSymbolDataManager, ExchangePrizeDataManager, StageEventRankingDataManager,
        BossDataManager, ScaleAttackDataManager, ScaleCollectDataManager, LobbyBannerDataManager,
        StageEventClientConfigDataManager, SpecialCardDataManager, SlotPuzzleDataManager,
        SlotPuzzleGroupDataManager, TutorialInfoDataManager, BossImageDataManager, HowToPlayDataManager,
        DicAreaDataManager, LobbyMapNewSlotListDataManager, AtlasTypeDataManager, PlayerLevelDataManager,
        QuickTournamentRankRewardDataManager, QuickTournamentRoundScaleDataManager>();
}

// Clearing the cache outweighs isRestart: the tables are then destroyed and built again. Without
// it, a first start builds them and a restart keeps them, looking only at the language. Each way
// ends with the DATA_MANAGER flag, without which UpdateInit does not leave its SETUP phase.
Routine GameMain::SetupJsonDataCoroutine(bool isRestart, bool clearJsonCache) {
    co_await NextFrame();
    if (clearJsonCache) {
        co_await ResetupDataManager();
        co_await SetupDataManager();
        // What is known of the player was made for the former tables.
        co_await Work::InitByData([] {});
        // Hands over the server's last answer once more, now that the new tables are complete;
        // nothing is asked of the server here.
        GlobalValueManager::SetUserData(userData_);
    } else if (!isRestart) {
        co_await SetupDataManager();
    } else {
        co_await FollowLanguage();
    }
    CompleteSubStep(SUB_STEP::DATA_MANAGER);
}

// Reads the messages anew if whoever plays after a restart has chosen another language than whoever played
// before.
Task<void> GameMain::FollowLanguage() {
    // Before the settings are loaded, the current language may still be that of the former player,
    // and the comparison below would find no change.
    co_await WaitUntilCompleted(SUB_STEP::USER_CONFIG);
    // One message stands for all of them: its language tells in which one the messages were read.
    // If it is not found, or its language is the current one, they stay as they are.
    const MsgData known = MsgManager::GetMsgData(CommonMessageID::ButtonOK, MsgType::ID::MSG_TYPE_GAME);
    if (!known || known.msgLangType() == MsgManager::currentLangType()) co_return;
    MsgManager::ReloadDic();
    // Holds back the DATA_MANAGER flag, which the caller sets next, until the messages are there
    // in the new language.
    co_await Until(&MsgManager::IsComplete);
}

// Builds in three stages: the index, the tables, the messages. The list must be empty at the
// start, so a second run needs ResetupDataManager before it.
Routine GameMain::SetupDataManager() {
    NanoTermLogParam time = LaunchLogs::loginLogParam().gameMain().dataManagerSetUpTime();
    // The time taken runs until every table is complete, and so includes the wait for the
    // settings.
    time.set_start(TimeUtil::utcTicks());
    ExternalInput::CreateIns<KeyInput>(&object());
    ExternalInput::CreateIns<MouseInput>(&object());

    AddDataManagers<JsonIndexDataManager>();
    co_await Until(&JsonIndexDataManager::IsComplete);
    LocalDataManager::GetJsonTextsCache();  // a frame before the tables ask for it, as unpacking takes long
    AddTables();
    // The one on top is for MsgManager, which joins the list only later. With the index, the 49
    // tables of AddTables and the messages the total is 51, if none came back null. Without it the
    // bar would be full at 50, before the messages are read.
    const auto count = static_cast<std::int32_t>(listDataManager_.size()) + 1;
    LoadProgressBarManager::Setup(count, [this] { return GetCompletedDataManagersCount(); });

    co_await WaitUntilCompleted(SUB_STEP::USER_CONFIG);  // which says the language
    AddDataManagers<MsgManager>();
    // The size is read anew at each check and now includes the messages. The two are equal only
    // when no entry is still loading.
    co_await Until([this] { return GetCompletedDataManagersCount() == std::ssize(listDataManager_); });

    Work::expVip()->ReleaseFirstVipToLevel();
    time.set_end(TimeUtil::utcTicks());
    // Comes after the end of the measured time, so that saving does not count in it.
    LocalDataManager::SaveJsonCaches();
}

// Tables count in their order: one that is complete does not count before those in front of it are.
std::int32_t GameMain::GetCompletedDataManagersCount() const {
    const auto isLoading = [](const auto& manager) { return !manager->isComplete(); };
    // If the first, second and fourth of four tables are complete, this gives 2; once the third is
    // complete too, it jumps to 4. With none loading the search ends at the end of the list and
    // gives its size, which is 0 for an empty list.
    return static_cast<std::int32_t>(std::ranges::find_if(listDataManager_, isLoading) -
                                     listDataManager_.begin());
}

Routine GameMain::ResetupDataManager() {
    for (const auto& manager : listDataManager_) manager->object().Destroy();
    // Entries left here would be counted along with the new tables, and the destroyed ones would
    // be asked whether they are complete.
    listDataManager_.clear();
    // The new tables are thus created a frame after the old ones were destroyed. A kind that still
    // existed would give null and be missing from the list.
    co_await NextFrame();
}

// ---- What the running stage event shows from its first moment on

Task<void> GameMain::DownloadCardAtlasAsync() {
    return DownloadAsync(AddressableResourceAddress::CardAtlas, [](const StageEventClientConfigParam& look) {
        std::string theme = look.theme();
        // Lowers only the letters A to Z and leaves other characters alone, whatever the locale. A
        // theme "SnowDay" with the year "31" gives "snowday31".
        for (char& c : theme) c = 'A' <= c && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
        return theme + look.year();
    });
}

// Unlike the card atlas, the loading screen's name goes into the label as it is written in the
// data.
Task<void> GameMain::DownloadLoadingScreenAsync() {
    return DownloadAsync(AddressableResourceAddress::LoadingScreen,
                         [](const StageEventClientConfigParam& look) { return look.loadingBG(); });
}

// The label is taken by value so that the coroutine has its own copy while it waits for the
// download. The name comes from a plain function pointer, so the lambdas passed here can't capture
// anything.
Task<void> GameMain::DownloadAsync(std::string label,
                                   std::string (*name)(const StageEventClientConfigParam& look)) {
    const auto look = StageEventClientConfigDataManager::GetValidStageEventClientConfigParam();
    if (look.isAddressable())
        co_await AddressableAssetsUtility::DownloadAssetsWhenLabelExistsAsync(
            MsgManager::ReplaceName(label, name(look)));
    // Reached also when there is nothing to download. UpdateInit raises the phase once itself and
    // each of the two downloads once, in any order: from DOWNLOAD, 2, to READY, 5. A further
    // download would need a higher READY.
    NextPhase();
}

}  // namespace Kd384
