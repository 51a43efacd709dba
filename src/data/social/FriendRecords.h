// Friends inside the game as the server tells of them: the list, requests, and others who can be asked.
#pragma once

#include "data/player/AbstractPlayerData.h"

namespace Kd521 {

// --- the list ---

class GetFriendRequestParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(std::string, fbIDs)  // friends of the social network; no list without any
    void AddFbID(const std::string& id) {
        if (!fbIDs()) set_fbIDs({});
        fbIDs().Add(id);
    }
};

class FriendsDataResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(UserDataParamList, friends)    // made in the game
    JSON_FIELD(UserDataParamList, fbFriends)  // those of the last `fbIDs` who play
    JSON_FIELD(UserDataParam, user)           // the player
};

// --- requests ---

class FriendRequestUserParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, name)
    JSON_FIELD(std::int64_t, vipPoint)
    JSON_FIELD(std::string, searchID)
    JSON_FIELD(std::string, facebookID)
};

class GetFriendRequestsResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(FriendRequestUserParam, requestedUserList)
};

// The answer to most changes of the relation between two players.
class RelationResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isSuccess)
    JSON_FIELD(std::string, result)  // why it has failed, such as "FRIEND_MAX"
};

class SendFriendRequestResponseParam : public RelationResponseParam {
public:
    using RelationResponseParam::RelationResponseParam;

    JSON_FIELD(UserDataParam, userData)  // the new friend
};

using AcceptFriendRequestResponseParam = RelationResponseParam;
using RejectFriendRequestResponseParam = RelationResponseParam;
using DeleteFriendResponseParam = RelationResponseParam;
using BlockUserResponseParam = RelationResponseParam;
using LikeProfileResponseParam = RelationResponseParam;

// --- others ---

// Somebody who can be invited into the player's room.
class InvitableUserParam : public JsonConverter, public IUserBasicParam {
public:
    using JsonConverter::JsonConverter;

    const std::string& name() const override { return Get<std::string>("name"); }
    const std::string& searchID() const override { return Get<std::string>("searchID"); }
    const std::string& facebookID() const override { return Get<std::string>("facebookID"); }
    JSON_FIELD(std::int64_t, vipPoint)
    JSON_FIELD(std::int64_t, freeVipPoint)
};

}  // namespace Kd521
