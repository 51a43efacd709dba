// Rooms in which a few players play side by side.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue GetInvitablePlayers(Call&) {
    return Record({{"users", List()}});
}

}  // namespace

Topic RoomTopic() {
    return {{{122, "GET_INVITABLE_FRIENDS", GetInvitablePlayers, Operation::Is::Transaction}}};
}

}  // namespace server
