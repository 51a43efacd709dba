// The event that runs on a map of its own.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue GetStageEvents(Call&) {
    return Record({{"eventList", List()}});
}

void DescribeEvents(Call&, JsonValue& user) {
    user.entries()->Put("eventStage", List());
    user.entries()->Put("eventItemNum", 0);
}

}  // namespace

Topic StageEventTopic() {
    return {{{54, "GET_CURRENT_STAGE_EVENT", GetStageEvents}}, {}, {.user = DescribeEvents}};
}

}  // namespace server
