/*
 * Keeps, for one account and one event, how many stages of the current round are cleared, and
 * carries that count from round to round. A constructor settles which event is meant, Load brings
 * the stored row up to the current round, and Set writes later changes through to event_stage.
 * Without an event the count stays 0, next gives no stage and Set does nothing. Stages are counted
 * from 0 and named by adding the number of the event's first stage.
 */
#include "server/EventStages.h"

#include "core/Numbers.h"
#include "server/play/Contest.h"
#include "server/play/Mission.h"
#include "server/play/Residents.h"

namespace server {
namespace {

// Skips the first character: "E00012" gives 12. The min keeps substr within an empty text.
std::int64_t NumberOf(const std::string& stage) {
    std::int64_t number = 0;
    PjSystem::ParseInteger(std::string_view(stage).substr(std::min<std::size_t>(stage.size(), 1)), number);
    return number;
}

}  // namespace

EventStages::EventStages(Call& call, const std::string& event) : call_(call) {
    for (StageEvent& known : StageEvents(call.world.data, call.now)) {
        if (known.id == event && known.round.span.start <= call.now) event_ = std::move(known);
    }
    if (event_) Load();
}
EventStages::EventStages(Call& call, StageEvent event) : call_(call), event_(std::move(event)) {
    Load();
}

// A new round pays what the one before has left, and drops its begun missions and interrupted plays. How far
// the player was in that round is kept, in case the clock goes back to it.
void EventStages::Load() {
    Database& database = call_.world.database;
    bool isKnown = false;
    {
        auto row = database.Query("SELECT round, cleared FROM event_stage WHERE account = ? AND event = ?",
                                  call_.account.id, event_->id);
        isKnown = row.Next();
        if (isKnown && row.Int(0) == event_->round.number) {
            cleared_ = row.Int(1);
            return;
        }
    }
    // The old round is copied away first, because Set below replaces the one row that event_stage
    // holds for this account and event.
    if (isKnown) {
        database.Run(
            R"(INSERT OR REPLACE INTO earlier_event_stage (account, event, round, cleared)
               SELECT account, event, round, cleared FROM event_stage WHERE account = ? AND event = ?)",
            call_.account.id, event_->id);
        for (std::int64_t index = 0; index < CountOf(*event_); ++index) {
            RunApart(call_, [&] { PayWhatIsLeft(call_, StageAt(index)); });
        }
        for (const char* const drop : {"DELETE FROM mission WHERE account = ? AND stage BETWEEN ? AND ?",
                                       "DELETE FROM play WHERE account = ? AND stage BETWEEN ? AND ?"}) {
            // BETWEEN compares texts, which works because StageAt pads to five digits: E00009
            // sorts before E00010.
            database.Run(drop, call_.account.id, StageAt(0), StageAt(CountOf(*event_) - 1));
        }
    }
    Set(database.Number(
        "SELECT cleared FROM earlier_event_stage WHERE account = ? AND event = ? AND round = ?",
        call_.account.id, event_->id, event_->round.number));
}

std::string EventStages::StageAt(std::int64_t index) const {
    return fmt::format("E{:05}", NumberOf(event_->row.Text("startEventStageID")) + index);
}
// Both ends count: E00101 to E00130 are 30 stages.
std::int64_t EventStages::CountOf(const StageEvent& event) {
    return NumberOf(event.row.Text("endEventStageID")) - NumberOf(event.row.Text("startEventStageID")) + 1;
}

// A resident clears a stage with every SPINS / (LEVEL + level) spins on the event's map.
std::int64_t EventStages::ClearedBy(Call& call, const StageEvent& event, std::int64_t account) {
    constexpr std::int64_t SPINS = 12'000, LEVEL = 40;
    if (FindResident(call.world, account)) {
        const std::int64_t spins = ScoresOf(call, ContestOf(event), {account}).front().spins;
        const std::int64_t level = call.world.accounts.Find(account).value().level;
        // At level 20 a stage takes 12,000 / 60 = 200 spins, so 1,000 spins clear 5.
        return std::min(spins * (LEVEL + level) / SPINS, CountOf(event) - 1);
    }
    return call.world.database.Number(
        "SELECT cleared FROM event_stage WHERE account = ? AND event = ? AND round = ?", account, event.id,
        event.round.number);
}

// Ask this before an EventStages is built for the event, since Load writes the current round over
// the one last seen. From round 5, with 3 seen, the loop steps back through 4 to 3.
std::int64_t EventStages::EndOfLastVisit(Call& call, const std::string& event) {
    const std::int64_t seen = call.world.database.Number(
        "SELECT round FROM event_stage WHERE account = ? AND event = ?", call.account.id, event);
    auto round = FindRound(call.world.data, event, call.now);
    while (round && round->number > seen) round = FindRound(call.world.data, event, round->span.start - 1);
    return round ? round->span.end : call.now;
}

std::string EventStages::next() const {
    return event_ ? StageAt(cleared_) : "";
}

void EventStages::Set(std::int64_t cleared) {
    if (!event_) return;
    // With 30 stages the count runs from 0 to 29, so next stays within the event. The event needs
    // at least one stage, or the upper bound falls below the lower.
    cleared_ = std::clamp<std::int64_t>(cleared, 0, CountOf(*event_) - 1);
    call_.world.database.Run(
        "INSERT OR REPLACE INTO event_stage (account, event, round, cleared) VALUES (?, ?, ?, ?)",
        call_.account.id, event_->id, event_->round.number, cleared_);
}

}  // namespace server
