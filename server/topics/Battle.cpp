// Battles with bosses on event maps.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue GetBossStatus(Call&) {
    return Record({{"boss", Record()}});
}

}  // namespace

Topic BattleTopic() {
    return {{{77, "GET_BOSS_STATUS", GetBossStatus}}};
}

}  // namespace server
