// What is open when: stage events, seasons, sales. All of it follows from the time alone.
//
// Rows of the table term/calendar say when a term begins (UTC), how long it lasts and when it returns:
//
//     {"termID": "TERM_SUMMER", "start": "2025-07-01 06:00", "lasts": "14d", "returns": "1y"}
//
// Spans are days ("28d") or hours ("6h"), and "1y" returns on the same day of each year. One without "lasts"
// stays open, one without "returns" comes once. Clients hear of terms when they log in.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/Operation.h"

namespace server {

// One time that a term is open. The next one has the same id: what is stored of an event or a sale belongs to
// id and round, or it begins as the last one ended.
struct Round {
    std::int64_t number = 0;  // from 1
    Term span;
};

// The round that runs at that time or, between two, the last one. None before the first.
std::optional<Round> FindRound(MasterData& data, const std::string& term, std::int64_t time);
// An empty term is always open, one that is not in the calendar never.
bool IsOpen(MasterData& data, const std::string& term, std::int64_t time);
// The same for the term of a row of event/eventParam, such as "EVT_ID_HIGH_ROLLER".
bool IsEventOpen(MasterData& data, std::string_view event, std::int64_t time);
// By term, the spans of the coming weeks as clients know them: lists of start and end.
JsonValue Schedules(MasterData& data, std::int64_t time);

// Its term has its id, and so has its map.
struct StageEvent {
    std::string id;  // "EVENT_0017"
    Round round;     // while it can be played
    Fields row;      // of the table stageEvent/stageEventData

    // Until then it is shown as ended.
    std::int64_t displayEnd() const;
};
// As clients know it.
JsonValue EventRecord(const StageEvent& event);

// Every event as it runs, is shown as ended, or comes next.
std::vector<StageEvent> StageEvents(MasterData& data, std::int64_t time);
// The one of them that has begun last.
std::optional<StageEvent> CurrentStageEvent(MasterData& data, std::int64_t time);

}  // namespace server
