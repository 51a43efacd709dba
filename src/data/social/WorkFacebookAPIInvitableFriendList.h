// Friends of the social network who could be invited, by the tokens with which that is done.
#pragma once

#include "data/social/WorkFacebookAPIFriendList.h"

namespace Kd521 {

class WorkFacebookAPIInvitableFriendList : public WorkFacebookAPIFriendList {
public:
    // The callback never runs for a player who is not logged in there.
    void ListUpdateWithExcludeIDs(const std::vector<std::string>& excludeIDs, const Outcome& callback);
    void OnGetInvitableFriends(const FacebookAPIFriendsResponseParam& answer, const Outcome& callback);
};

}  // namespace Kd521
