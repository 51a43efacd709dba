// What is open when: stage events, seasons, sales. All of it follows from the time alone.
//
// Rows of the table term/calendar say when a term begins (UTC), how long it lasts and when it returns:
//
//     {"termID": "TERM_SUMMER", "start": "2025-07-01 06:00", "lasts": "14d", "returns": "1y"}
//
// Spans are days ("28d") or hours ("6h"), and "1y" returns on the same day of each year. A term without
// "lasts" stays open, one without "returns" comes once. Clients hear of terms when they log in.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/Operation.h"

namespace server {

// One of the times that a term is open. All rounds have the same id, so whatever is stored of an event or a
// sale is stored by id and round.
struct Round {
    std::int64_t number = 0;  // from 1
    Term span;
};

// The round that runs at that time or, between two, the last one. None before the first.
std::optional<Round> FindRound(MasterData& data, const std::string& term, std::int64_t time);
// An empty term is always open, one that is not in the calendar never.
bool IsOpen(MasterData& data, const std::string& term, std::int64_t time);
// Whether the term of an event is open. Events are rows of event/eventParam, such as "EVT_ID_HIGH_ROLLER".
bool IsEventOpen(MasterData& data, std::string_view event, std::int64_t time);
// By term, the spans of the coming weeks as clients know them: lists of start and end.
JsonValue Schedules(MasterData& data, std::int64_t time);

// An event with a map of its own. Its term and its map have the same id.
struct StageEvent {
    std::string id;  // "EVENT_0017"
    Round round;     // while it can be played
    Fields row;      // of the table stageEvent/stageEventData

    // From the end of its round until then, the event is shown as ended.
    std::int64_t displayEnd() const;
};
// The event as clients know it.
JsonValue EventRecord(const StageEvent& event);

// Every event as it runs, is shown as ended, or comes next.
std::vector<StageEvent> StageEvents(MasterData& data, std::int64_t time);
// The event that has begun last, also while it is shown as ended.
std::optional<StageEvent> CurrentStageEvent(MasterData& data, std::int64_t time);

}  // namespace server
