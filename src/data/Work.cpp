/*
 * Makes, starts and takes down the caches of the player's data as one group, by expanding the list
 * WORK_CACHES once for each step. Create comes first and Destroy last; between them InitByData
 * polls the caches that need master data, frame by frame, until each has it.
 */
#include "data/Work.h"

#include "battle/WorkPuzzleBattle.h"
#include "battle/WorkStageEventPuzzleProgress.h"
#include "data/UserAccountWork.h"
#include "data/WorkConfig.h"
#include "data/WorkExpPlayer.h"
#include "data/WorkFlag.h"
#include "data/WorkPlayer.h"
#include "data/WorkSystem.h"
#include "data/WorkUserInfo.h"
#include "event/ScheduleWork.h"
#include "event/WorkDailyGroupRanking.h"
#include "event/WorkEventGroupRanking.h"
#include "event/WorkEventList.h"
#include "event/WorkQuickTournament.h"
#include "event/WorkStageEvent.h"
#include "gift/WorkGift.h"
#include "gift/WorkSlotWithOthers.h"
#include "gift/WorkSpecialGift.h"
#include "lobby/WorkSceneLobby.h"
#include "lobby/WorkSlotLobby.h"
#include "mission/WorkDailyMission.h"
#include "mission/WorkMissionProgress.h"
#include "mission/WorkTutorial.h"
#include "net/WorkNoticeInfo.h"
#include "reward/WorkCardDetail.h"
#include "reward/WorkExchangePrize.h"
#include "reward/WorkRewardedAd.h"
#include "reward/WorkTimeBonus.h"
#include "slot/rules/WorkSlot.h"
#include "slot/rules/WorkSlotLog.h"
#include "slot/rules/WorkSlotServerConnector.h"
#include "slot/rules/WorkSlotStageInfo.h"
#include "social/WorkFacebookAPIFriendList.h"
#include "social/WorkFacebookAPIInvitableFriendList.h"
#include "social/WorkFriendList.h"
#include "social/WorkIngameFriendRequests.h"
#include "store/WorkChip.h"
#include "store/WorkExpVip.h"
#include "store/WorkGem.h"
#include "store/WorkItem.h"
#include "store/WorkPlayerLevel.h"
#include "store/WorkStackItemList.h"
#include "store/WorkVipPoint.h"
#include "ui/dialog/info/WorkLobbyInfoWindow.h"

namespace Kd521 {

Work* Work::Create() {
    if (!instance_) {
        instance_ = new Work;  // known from here on: caches may ask for those made before them
        instance_->Init();
    }
    return instance_;
}

void Work::Init() {
#define MAKE_CACHE(Type, name) name##_ = engine::NewObject<Type>();
    // All caches are made before the first Init runs, so an Init can reach any other cache, though
    // those later in the list haven't had their own Init yet.
    WORK_CACHES(MAKE_CACHE)
#undef MAKE_CACHE
#define INIT_CACHE(Type, name) name##_->Init();
    WORK_CACHES(INIT_CACHE)
#undef INIT_CACHE
}

void Work::Destroy() {
    if (!instance_) return;
// Goes in list order while the instance is still set: a cache being destroyed still finds the
// later ones, but gets none for the earlier ones.
#define DESTROY_CACHE(Type, name)  \
    instance_->name##_->Destroy(); \
    instance_->name##_ = nullptr;
    WORK_CACHES(DESTROY_CACHE)
#undef DESTROY_CACHE
    delete std::exchange(instance_, nullptr);
}

void Work::set_account(engine::Ref<UserAccountWork> account) {
    if (!instance_) throw engine::StateError("an account without a user state");
    instance_->account_ = std::move(account);
}

engine::Routine Work::InitByData(std::function<void()> callback) {
    // Create has to come first, or these would all be none.
    std::vector<engine::Ref<PjSystem::WorkBase>> waiting = {
        player(), chip(), expPlayer(), expVip(), events(), tutorial(), exchangePrize(), lobbyInfo()};
    while (!waiting.empty()) {
        // A cache that answers true is dropped and not asked again; the others get another try in
        // the next frame. The wait below also follows the last success, so the callback comes a
        // frame later at the earliest.
        std::erase_if(waiting, [](const auto& cache) { return cache->InitByData(); });
        co_await engine::NextFrame();
    }
    callback();
}

}  // namespace Kd521
