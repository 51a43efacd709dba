/*
 * Gathers friend requests by search id, so each sender appears once however often the server
 * repeats the request.
 */
#include "data/social/WorkIngameFriendRequests.h"

#include "data/Work.h"
#include "data/player/WorkUserInfo.h"

namespace Kd521 {

std::vector<FriendRequestUserParam> WorkIngameFriendRequests::GetFriendRequestList() const {
    std::vector<FriendRequestUserParam> list;
    for (const auto& [searchID, request] : friendRequestDic_) list.push_back(request);
    return list;
}

void WorkIngameFriendRequests::SetFriendRequests(const JsonList<FriendRequestUserParam>& requests) {
    for (const FriendRequestUserParam request : requests) {
        // The player's own id is skipped, so nobody is asked to befriend themselves.
        if (request.searchID() == Work::userInfo()->searchID()) continue;
        // A newer request replaces the known one.
        friendRequestDic_.insert_or_assign(request.searchID(), request);
    }
}

}  // namespace Kd521
