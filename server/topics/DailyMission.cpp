// Small missions that are new each day.
#include "server/Days.h"

namespace server {
namespace {

JsonValue GetDailyMissions(Call& call) {
    return Record({{"dailyMissions", List()}, {"dateID", ""}, {"limit", (call.now / DAY + 1) * DAY}});
}

}  // namespace

Topic DailyMissionTopic() {
    return {{{102, "GET_DAILY_MISSION_LIST", GetDailyMissions}}};
}

}  // namespace server
