// How far a player is on the map of an event. The same event comes again, and every round begins with its
// first stage.
#pragma once

#include "server/Calendar.h"

namespace server {

class EventStages {
public:
    EventStages(Call& call, const std::string& event);
    EventStages(Call& call, StageEvent event);

    std::int64_t cleared() const { return cleared_; }
    std::string next() const;  // the stage that is open now; none between two rounds
    // Counts one more stage as cleared. The last stage stays open for ever.
    void Clear() { Set(cleared_ + 1); }
    void Set(std::int64_t cleared);

    // How many stages any player or resident has cleared in this round of the event.
    static std::int64_t ClearedBy(Call& call, const StageEvent& event, std::int64_t account);
    // When the round ends, or has ended, in which the player has last been seen.
    static std::int64_t EndOfLastVisit(Call& call, const std::string& event);

    static constexpr const char* TABLES[] = {
        R"(CREATE TABLE IF NOT EXISTS event_stage (account INTEGER REFERENCES account, event TEXT,
           round INTEGER, cleared INTEGER, PRIMARY KEY (account, event)) WITHOUT ROWID)",
        R"(CREATE TABLE IF NOT EXISTS earlier_event_stage (account INTEGER REFERENCES account, event TEXT,
           round INTEGER, cleared INTEGER, PRIMARY KEY (account, event, round)) WITHOUT ROWID)"};

private:
    std::string StageAt(std::int64_t index) const;
    static std::int64_t CountOf(const StageEvent& event);
    void Load();

    Call& call_;
    std::optional<StageEvent> event_;  // none before it has begun, or without its term
    std::int64_t cleared_ = 0;
};

}  // namespace server
