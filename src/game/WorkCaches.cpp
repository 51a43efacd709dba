/*
 * Creates, prepares and destroys the caches that make up the user state. The list WORK_CACHES is
 * expanded once for each of these steps, so a cache added there takes part in all of them. Create
 * comes first; InitByData then waits, frame by frame, for the caches that depend on data.
 */
#include "data/Work.h"

#include "data/config/WorkConfig.h"
#include "data/event/ScheduleWork.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/event/WorkEventList.h"
#include "data/event/WorkQuickTournament.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/WorkGift.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/gift/WorkSpecialGift.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/lobby/WorkSlotLobby.h"
#include "data/mission/WorkDailyMission.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkExpPlayer.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkPlayer.h"
#include "data/player/WorkSystem.h"
#include "data/player/WorkUserInfo.h"
#include "data/puzzle/WorkPuzzleBattle.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/reward/WorkCardDetail.h"
#include "data/reward/WorkExchangePrize.h"
#include "data/reward/WorkRewardedAd.h"
#include "data/reward/WorkTimeBonus.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/social/WorkFacebookAPIFriendList.h"
#include "data/social/WorkFacebookAPIInvitableFriendList.h"
#include "data/social/WorkFriendList.h"
#include "data/social/WorkIngameFriendRequests.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkItem.h"
#include "data/store/WorkPlayerLevel.h"
#include "data/store/WorkStackItemList.h"
#include "data/store/WorkVipPoint.h"
#include "net/WorkNoticeInfo.h"
#include "slot/WorkSlotLog.h"
#include "slot/WorkSlotServerConnector.h"

namespace Kd521 {

// A second call returns the existing state and leaves its caches as they are.
Work* Work::Create() {
    if (!instance_) {
        instance_ = new Work;  // known from here on: caches may ask for those made before them
        instance_->Init();
    }
    return instance_;
}

// Works in two passes: every cache exists before the first Init runs, so an Init may reach caches
// that stand later in the list.
void Work::Init() {
#define MAKE_CACHE(Type, name) name##_ = engine::NewObject<Type>();
    WORK_CACHES(MAKE_CACHE)
#undef MAKE_CACHE
#define INIT_CACHE(Type, name) name##_->Init();
    WORK_CACHES(INIT_CACHE)
#undef INIT_CACHE
}

// Caches go in the order of the list, each set to null right after its Destroy, so a later one
// must not rely on an earlier one here. instance_ stays set during this loop and is cleared just
// before the delete. Without a state, nothing happens.
void Work::Destroy() {
    if (!instance_) return;
#define DESTROY_CACHE(Type, name)  \
    instance_->name##_->Destroy(); \
    instance_->name##_ = nullptr;
    WORK_CACHES(DESTROY_CACHE)
#undef DESTROY_CACHE
    delete std::exchange(instance_, nullptr);
}

void Work::set_account(Ref<UserAccountWork> account) {
    if (!instance_) throw StateError("an account without a user state");
    instance_->account_ = std::move(account);
}

// Asks each waiting cache once per frame; those that return true leave the list, the others are
// asked again. The wait also follows the last pass, so the callback runs a frame later at the
// earliest, even if all are ready at once. One cache that keeps returning false holds it back. The
// callback must not be empty.
Routine Work::InitByData(std::function<void()> callback) {
    std::vector<Ref<WorkBase>> waiting = {player(), chip(),     expPlayer(),     expVip(),
                                          events(), tutorial(), exchangePrize(), lobbyInfo()};
    while (!waiting.empty()) {
        std::erase_if(waiting, [](const auto& cache) { return cache->InitByData(); });
        co_await NextFrame();
    }
    callback();
}

}  // namespace Kd521
