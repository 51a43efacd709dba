/*
 * Fills the friend list from the server and answers questions about it. A refresh first brings the
 * social network's ids up to date, sends them to the server, and rebuilds the dictionary from the
 * answer in Apply. Changes the player has just made go straight into the dictionary without a
 * request. Each way of changing it raises changes_, by which others notice that their view is old.
 */
#include "data/social/WorkFriendList.h"

#include "core/TextOrder.h"
#include "core/TimeUtil.h"
#include "data/GameDataManager.h"
#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/social/WorkFacebookAPIFriendList.h"
#include "data/social/WorkIngameFriendRequests.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

void WorkFriendList::Init() {
    Clear();
    // Zero stands for a list that has never come: HasNoFriends reads it so, and the next
    // UpdateFriendListAsync does not take the list for fresh.
    lastUpdate100NanoTicks_ = 0;
}

// ---- Questions

WorkFriendList::Friend WorkFriendList::GetFriend(const std::string& searchID) const {
    const auto entry = friendDic_.find(searchID);
    return entry == friendDic_.end() ? nullptr : entry->second;
}

WorkFriendList::Friend WorkFriendList::GetFriendFromFacebookID(const std::string& facebookID) const {
    // The dictionary is keyed by search id, so a social id has to be looked for one by one.
    for (const auto& [searchID, one] : friendDic_) {
        if (one->facebookID() == facebookID) return one;
    }
    return nullptr;
}

bool WorkFriendList::IsFacebookFriend(const std::string& searchID, const std::string& facebookID) const {
    // Both must hold: the player is on this list, and the social id is among the network's
    // friends.
    return ContainsKey(searchID) && Work::facebookFriends()->ContainsKey(facebookID);
}

std::vector<WorkFriendList::Friend> WorkFriendList::GetSortedFriendList(FriendSortType::ID sortType) const {
    std::vector<Friend> sorted;
    for (const auto& [searchID, one] : friendDic_) sorted.push_back(one);
    // Greater puts the largest key first, and the stable sort keeps equals in dictionary order:
    // levels 10, 30, 30 become 30, 30, 10.
    const auto sortBy = [&](auto key) { std::ranges::stable_sort(sorted, std::greater(), key); };
    switch (sortType) {
        using enum FriendSortType::ID;
        case PLAYER_LEVEL:
            sortBy([](const Friend& one) { return one->playerLevel(); });
            break;
        case TOTAL_CHIP:
            sortBy([](const Friend& one) { return one->chip(); });
            break;
        case LAST_LOGIN:
            sortBy([](const Friend& one) { return one->lastLoginTime(); });
            break;
        case STAGE:
            sortBy([](const Friend& one) { return one->GetNormalStage(); });
            break;
        case EVENT_ITEM:
            sortBy([](const Friend& one) { return one->eventItemCount(); });
            break;
        case NAME:
            // Names go through CompareTexts instead of the plain string comparison that sortBy
            // would use.
            std::ranges::stable_sort(sorted, [](const Friend& a, const Friend& b) {
                return CompareTexts(a->name(), b->name()) > 0;
            });
            break;
    }
    return sorted;
}

std::vector<std::string> WorkFriendList::GetFrinedSearchIDList() const {
    std::vector<std::string> ids;
    for (const auto& [searchID, one] : friendDic_) ids.push_back(searchID);
    return ids;
}

std::int32_t WorkFriendList::GetFirstFriendCount() const {
    // The count starts at -1, which means not told yet. If 12 was told and the list is still
    // empty, the answer is 12; with the game flag off it is 0, the list's own count.
    const bool isKnown = GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_INGAME_FRIEND) &&
                         getMyDataFriendCount_ >= 0;
    return isKnown ? getMyDataFriendCount_ : Count();
}

void WorkFriendList::SetFriendCountFromGetMyData(std::int32_t count) {
    IsInitUpdate = true;
    getMyDataFriendCount_ = count;
}

// ---- From the server

Task<bool> WorkFriendList::UpdateFriendListAsync(bool isUpdateWithFBFriend, ObjectRef caller,
                                                 Callback<> onCallerDestroy) {
    // Within the hour nothing is asked, and onCallerDestroy does not run either.
    if (TimeUtil::GetElapsed100NanoTicks(lastUpdate100NanoTicks_) < TimeUtil::NSEC_HOUR) co_return true;
    if (!co_await ForceUpdateFriendListNoCallerAsync(isUpdateWithFBFriend)) co_return false;
    // Only a caller that was given and has gone during the wait counts; one that was never set
    // does not trigger the callback.
    if (caller.wasSet() && !caller) onCallerDestroy();
    co_return true;
}

// A restart can make a new list while this one waits for its answer, which is dropped then.
Task<bool> WorkFriendList::ForceUpdateFriendListNoCallerAsync(bool isUpdateWithFBFriend) {
    // Held for the whole wait, so the ids sent below come from the list that was updated.
    const Ref network = Work::facebookFriends();
    // Must come before the request to the server, which is sent the ids known by then. Without the
    // flag, those from earlier are sent.
    if (isUpdateWithFBFriend && !co_await network->UpdateFriendsWithFacebookAPIAsync()) co_return false;
    const GameResponseParam answer =
        co_await GameConnectionManager::GetFriendsDataAsync(network->GetFacebookIDList());
    const auto friends = answer.result<FriendsDataResponse>();
    if (friends && Work::friends() == Ref(this)) Apply(friends);
    // True even if the server's answer held no friends data; the time of the last update then
    // stays, so the next call asks again.
    co_return true;
}

void WorkFriendList::Apply(const FriendsDataResponse& answer) {
    Clear();
    if (const UserDataParamList made = answer.friends()) {
        for (const UserDataParam user : made.users()) {
            const Friend& entered = Enter(user);
            entered->set_isGameFriend(true);
            entered->set_isFacebookFriend(Work::facebookFriends()->ContainsKey(entered->facebookID()));
        }
    }
    // Runs after the first loop on purpose: somebody in both lists is entered anew, and the record
    // with isFacebookFriend set to true is the one that stays.
    if (const UserDataParamList found = answer.fbFriends()) {
        for (const UserDataParam user : found.users()) {
            const Friend& entered = Enter(user);
            entered->set_isGameFriend(true);
            entered->set_isFacebookFriend(true);
        }
    }
    // At a machine the client counts ahead of the server: there only the play's answers change the wallets.
    if (!Work::slot()->HasSlotHandler()) GlobalValueManager::SetUserData(answer.user());
    IsInitUpdate = true;
    lastUpdate100NanoTicks_ = TimeUtil::utcTicks();
}

// Puts a new object in place of any known one with the same search id, so a Friend held elsewhere
// keeps the old data. The returned reference points into the dictionary; use it before the next
// change there.
const WorkFriendList::Friend& WorkFriendList::Enter(const UserDataParam& user) {
    const Friend entered = FriendPlayerData::Create();
    entered->SetUserData(user);
    ++changes_;
    return friendDic_[entered->searchID()] = entered;
}

// ---- What the player has just done

void WorkFriendList::AddFriendFromRelationAPI(const UserDataParam& user) {
    if (!user || user.isEmpty()) return;
    Enter(user)->set_isGameFriend(true);
    Work::FriendRequests()->AcceptFriendRequest(user.searchID());  // their own request, if any, is settled
}

void WorkFriendList::DeleteFriendFromRelationAPI(const std::string& searchID) {
    friendDic_.erase(searchID);
    // Raised even when the id was not on the list.
    ++changes_;
}

}  // namespace Kd521
