// The roulette that can be turned for nothing every few hours.
#include "server/Days.h"

namespace server {
namespace {

// It is always one interval away.
JsonValue GetTimeBonuses(Call& call) {
    const std::int64_t next = call.now + call.world.data.Parameter("TIMEBONUS_INTERVAL") * HOUR;
    return Record({
        {"paramList", List({Record({{"id", "LOGIN_RLT_DAILY"}, {"nextBonusTime", next}})})},
        {"now", call.now},
    });
}

void DescribeTimeBonus(Call&, JsonValue& user) {
    user.entries()->Put("timeBonus", Record({{"time", 0}}));
}

}  // namespace

Topic TimeBonusTopic() {
    return {{{47, "GET_USER_TIME_BONUS_LIST", GetTimeBonuses}}, {}, {.user = DescribeTimeBonus}};
}

}  // namespace server
