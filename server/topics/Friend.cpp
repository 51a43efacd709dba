// Friends inside the game and from the social network, and what is told of them.
#include "server/topics/UserRecord.h"

namespace server {
namespace {

JsonValue GetFriends(Call& call) {
    return Record({
        {"friends", Record({{"users", List()}})},
        {"fbFriends", Record({{"users", List()}})},
        {"user", UserRecord(call)},
    });
}

// Who has been invited already.
JsonValue GetExcludedTokens(Call&) {
    return Record({{"tokens", List()}});
}

JsonValue GetRequests(Call&) {
    return Record({{"requestedUserList", List()}});
}

// What others achieve in the next minutes.
JsonValue GetPopUps(Call&) {
    return Record({{"popUpList", List()}});
}

void DescribeFriends(Call&, JsonValue& user) {
    user.entries()->Put("friendCount", 0);
}

}  // namespace

Topic FriendTopic() {
    return {
        {
            {6, "GET_FRIENDS", GetFriends},
            {7, "GET_EXCLUDE_TOKEN", GetExcludedTokens},
            {100, "GET_INGAME_POP_UP_INFO", GetPopUps},
            {107, "GET_FRIEND_REQUESTS", GetRequests, Operation::Is::Transaction},
        },
        {},
        {.user = DescribeFriends},
    };
}

}  // namespace server
