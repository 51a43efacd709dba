// The event that runs on a map of its own, and with it everything that is open for a while.
#include "server/EventStages.h"
#include "server/play/Mission.h"

namespace server {
namespace {

// The client asks once and plays on for days, so it hears of the next event too. An event that was over
// before the account was created is left out.
JsonValue GetStageEvents(Call& call) {
    std::vector<JsonValue> events;
    for (const StageEvent& event : StageEvents(call.world.data, call.now)) {
        if (event.round.span.end > call.account.created) events.push_back(EventRecord(event));
    }
    return Record({{"eventList", List(std::move(events))}});
}

void TellTerms(Call& call, JsonValue& login) {
    login.entries()->Put("schedules", Schedules(call.world.data, call.now));
}

// Spins that are dealt during TERM_HIGH_ROLLER cost no gems at the highest bets.
void WaiveGems(Call& call, Play&, JsonValue& result) {
    if (Fields(result).Has("spinCoupon") || !IsOpen(call.world.data, "TERM_HIGH_ROLLER", call.now)) return;
    result.entries()->Put("spinCoupon", Record({{"freeGemHigherMaxBet", true}}));
}

void TellEnd(Call& call, Play& play, const std::vector<PlayedSpin>&, JsonValue& answer) {
    const auto mission = MissionOf(call.world.data, play);
    answer.entries()->Put("isEventEnded", mission && !IsOpen(call.world.data, mission->event(), call.now));
}

void DescribeEvents(Call& call, JsonValue& user) {
    std::vector<JsonValue> stages;
    for (const StageEvent& event : StageEvents(call.world.data, call.now)) {
        if (event.round.span.start > call.now) continue;
        stages.push_back(Record({{"eventId", event.id}, {"stage", EventStages(call, event).cleared()}}));
    }
    user.entries()->Put("eventStage", List(std::move(stages)));
    user.entries()->Put("eventItemNum", 0);
}

}  // namespace

Topic StageEventTopic() {
    return {
        {{54, "GET_CURRENT_STAGE_EVENT", GetStageEvents}},
        {std::begin(EventStages::TABLES), std::end(EventStages::TABLES)},
        {.user = DescribeEvents, .login = TellTerms, .dealt = WaiveGems, .update = TellEnd},
    };
}

}  // namespace server
