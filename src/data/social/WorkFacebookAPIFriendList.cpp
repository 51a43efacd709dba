/*
 * Fetches friends from the social network through FacebookManager and files them by id.
 * UpdateFriendsWithFacebookAPIAsync turns the callback into a task, and the invitable list passes
 * its result on to a callback. Both end in Replace, which swaps the whole content, but they differ
 * in when an empty answer may do so.
 */
#include "data/social/WorkFacebookAPIFriendList.h"

#include "core/TextOrder.h"
#include "data/social/FacebookManager.h"
#include "data/social/WorkFacebookAPIInvitableFriendList.h"

namespace Kd521 {

// ---- Those who play

std::vector<FacebookAPIUserParam> WorkFacebookAPIFriendList::GetFacebookFriendListOrderByName() const {
    std::vector<FacebookAPIUserParam> sorted;
    for (const auto& [id, user] : friendDic_) sorted.push_back(user);
    std::ranges::stable_sort(sorted, [](const FacebookAPIUserParam& a, const FacebookAPIUserParam& b) {
        // A positive result puts a first, which turns the order round.
        return CompareTexts(a.name(), b.name()) > 0;
    });
    return sorted;
}

std::vector<std::string> WorkFacebookAPIFriendList::GetFacebookIDList() const {
    std::vector<std::string> ids;
    for (const auto& [id, user] : friendDic_) ids.push_back(id);
    return ids;
}

Task<bool> WorkFacebookAPIFriendList::UpdateFriendsWithFacebookAPIAsync() {
    struct Completion {
        FacebookAPIFriendsResponseParam answer{nullptr};
        bool isComplete = false;
    };
    // Shared with the callback, so a late answer still has a place to go if the waiting task has
    // ended.
    const auto completion = std::make_shared<Completion>();
    FacebookManager::GetFriends(
        [completion](FacebookAPIFriendsResponseParam answer) {
            completion->answer = answer;
            // Set after the answer, since the waiting side reads that as soon as this is true.
            completion->isComplete = true;
        },
        true);
    co_await Until([completion] { return completion->isComplete; });
    OnGetFacebookAPIResponse(completion->answer);
    // An answer with an empty friend list still counts as success.
    co_return completion->answer && !completion->answer.isEmpty();
}

void WorkFacebookAPIFriendList::OnGetFacebookAPIResponse(const FacebookAPIFriendsResponseParam& answer,
                                                         const Outcome& callback) {
    const bool isAnswer = answer && !answer.isEmpty();
    if (isAnswer && !answer.data().empty()) Replace(answer.data());
    if (callback) callback(isAnswer);
}

void WorkFacebookAPIFriendList::Replace(const JsonList<FacebookAPIUserParam>& users) {
    // Clearing first drops those who are no longer in the answer. If an id comes twice, its first
    // entry stays.
    Clear();
    for (const FacebookAPIUserParam user : users) friendDic_.try_emplace(user.facebookID(), user);
}

// ---- Those who could be invited

void WorkFacebookAPIInvitableFriendList::ListUpdateWithExcludeIDs(const std::vector<std::string>& excludeIDs,
                                                                  const Outcome& callback) {
    // The lambda holds a Ref, so this list lives until the answer has come.
    FacebookManager::GetInvitableFriends(
        [self = Ref(this), callback](FacebookAPIFriendsResponseParam answer) {
            self->OnGetInvitableFriends(answer, callback);
        },
        excludeIDs);
}

void WorkFacebookAPIInvitableFriendList::OnGetInvitableFriends(const FacebookAPIFriendsResponseParam& answer,
                                                               const Outcome& callback) {
    // Here an empty list is taken over too and empties the dictionary, unlike in
    // OnGetFacebookAPIResponse.
    if (answer && answer.data()) Replace(answer.data());
    if (callback) callback(static_cast<bool>(answer));
}

}  // namespace Kd521
