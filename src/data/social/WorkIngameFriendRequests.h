// Players who want to be friends, by search id. They stay until the player has answered.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/social/FriendRecords.h"

namespace Kd521 {

class WorkIngameFriendRequests : public WorkBase {
public:
    using Requests = Dictionary<std::string, FriendRequestUserParam>;

    const Requests& friendRequestDic() const { return friendRequestDic_; }

    std::int32_t Count() const { return static_cast<std::int32_t>(friendRequestDic_.size()); }
    bool ContainsKey(const std::string& searchID) const { return friendRequestDic_.contains(searchID); }
    std::vector<FriendRequestUserParam> GetFriendRequestList() const;

    // Adds the requests to those that are known.
    void SetFriendRequests(const JsonList<FriendRequestUserParam>& requests);
    void RemoveFriendRequest(const std::string& searchID) { friendRequestDic_.erase(searchID); }
    void AcceptFriendRequest(const std::string& searchID) { RemoveFriendRequest(searchID); }
    void RejectFriendRequest(const std::string& searchID) { RemoveFriendRequest(searchID); }

private:
    Requests friendRequestDic_;
};

}  // namespace Kd521
