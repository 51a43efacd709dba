// All that is known of the player, from a login to the next restart:
//
//     Work::chip()->SetChip(free, purchased);
//
// Each kind of data has a cache of its own, made in the order of this list. A new cache gets its line here
// and its header in game/WorkCaches.cpp; its class derives from `WorkBase` and stands in data/<subject>/.
// Before `Create` and after `Destroy` every cache is none.
#pragma once

#include <functional>

#include "core/WorkBase.h"
#include "engine/Routine.h"

#define WORK_CACHES(CACHE)                                       \
    CACHE(WorkSystem, system)                                    \
    CACHE(WorkConfig, config)                                    \
    CACHE(UserAccountWork, account)                              \
    CACHE(WorkSceneLobby, lobby)                                 \
    CACHE(WorkFlag, flag)                                        \
    CACHE(WorkChip, chip)                                        \
    CACHE(WorkGem, gem)                                          \
    CACHE(WorkItem, item)                                        \
    CACHE(WorkTimeBonus, timeBonus)                              \
    CACHE(WorkPlayer, player)                                    \
    CACHE(WorkFriendList, friends)                               \
    CACHE(WorkDailyGroupRanking, ranking)                        \
    CACHE(WorkExpVip, expVip)                                    \
    CACHE(WorkExpPlayer, expPlayer)                              \
    CACHE(WorkExpPlayer_Game, expPlayerGame)                     \
    CACHE(WorkFacebookAPIFriendList, facebookFriends)            \
    CACHE(WorkFacebookAPIInvitableFriendList, fbInvitableFriend) \
    CACHE(WorkStackItemList, stackItems)                         \
    CACHE(WorkEventList, events)                                 \
    CACHE(ScheduleWork, schedule)                                \
    CACHE(WorkGift, gift)                                        \
    CACHE(WorkSlotStageInfo, slotStageInfo)                      \
    CACHE(WorkSlot, slot)                                        \
    CACHE(WorkUserInfo, userInfo)                                \
    CACHE(WorkSlotLobby, slotLobby)                              \
    CACHE(WorkSlotServerConnector, slotServerConnector)          \
    CACHE(WorkTutorial, tutorial)                                \
    CACHE(WorkStageEvent, stageEvent)                            \
    CACHE(WorkMissionProgress, missionProgress)                  \
    CACHE(WorkEventGroupRanking, eventGroupRanking)              \
    CACHE(WorkExchangePrize, exchangePrize)                      \
    CACHE(WorkSpecialGift, specialGift)                          \
    CACHE(WorkStageEventPuzzleProgress, puzzleProgress)          \
    CACHE(WorkSlotLog, slotLog)                                  \
    CACHE(WorkCardDetail, cardDetail)                            \
    CACHE(WorkTerm, term)                                        \
    CACHE(WorkPuzzleBattle, puzzleBattle)                        \
    CACHE(WorkLobbyInfoWindow, lobbyInfo)                        \
    CACHE(WorkNoticeInfo, notice)                                \
    CACHE(WorkVipPoint, vipPoint)                                \
    CACHE(WorkDailyMission, dailyMission)                        \
    CACHE(WorkPlayerLevel, PlayerLevel)                          \
    CACHE(WorkQuickTournament, QuickTournament)                  \
    CACHE(WorkIngameFriendRequests, FriendRequests)              \
    CACHE(WorkSlotWithOthers, SlotWithOthers)                    \
    CACHE(WorkRewardedAd, rewardedAdStatus)

namespace Kd521 {

#define DECLARE_CACHE(Type, name) class Type;
WORK_CACHES(DECLARE_CACHE)
#undef DECLARE_CACHE

class Work {
public:
    static Work* Create();  // the one that there is, or a new one
    static void Destroy();
    static Work* instance() { return instance_; }

    // Calls back when every cache that waits for master data has it. To be run by a component.
    static Routine InitByData(std::function<void()> callback);

#define CACHE_PROPERTY(Type, name) \
    static const engine::Ref<Type>& name() { return Get(&Work::name##_); }
    WORK_CACHES(CACHE_PROPERTY)
#undef CACHE_PROPERTY

    // For a restart that keeps the login.
    static void set_account(Ref<UserAccountWork> account);

private:
    Work() = default;
    void Init();

    template <class T>
    static const Ref<T>& Get(Ref<T> Work::* cache) {
        static const Ref<T> NONE;
        return instance_ ? instance_->*cache : NONE;
    }

    inline static Work* instance_ = nullptr;

#define CACHE_FIELD(Type, name) engine::Ref<Type> name##_;
    WORK_CACHES(CACHE_FIELD)
#undef CACHE_FIELD
};

}  // namespace Kd521
