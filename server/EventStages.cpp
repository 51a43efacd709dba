#include "server/EventStages.h"

#include "core/Numbers.h"

namespace server {
namespace {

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

// What is left of an earlier round is gone with it: half a mission, and a play that was broken off.
void EventStages::Load() {
    auto row =
        call_.world.database.Query("SELECT round, cleared FROM event_stage WHERE account = ? AND event = ?",
                                   call_.account.id, event_->id);
    const bool is_known = row.Next();
    if (is_known && row.Int(0) == event_->round.number) {
        cleared_ = row.Int(1);
        return;
    }
    if (is_known) {
        for (const char* const drop : {"DELETE FROM mission WHERE account = ? AND stage BETWEEN ? AND ?",
                                       "DELETE FROM play WHERE account = ? AND stage BETWEEN ? AND ?"}) {
            call_.world.database.Run(drop, call_.account.id, StageAt(0), StageAt(count() - 1));
        }
    }
    Set(0);
}

std::string EventStages::StageAt(std::int64_t index) const {
    return fmt::format("E{:05}", NumberOf(event_->row.Text("startEventStageID")) + index);
}
std::int64_t EventStages::count() const {
    return NumberOf(event_->row.Text("endEventStageID")) - NumberOf(event_->row.Text("startEventStageID")) +
           1;
}

std::string EventStages::next() const {
    return event_ ? StageAt(cleared_) : "";
}

void EventStages::Set(std::int64_t cleared) {
    if (!event_) return;
    cleared_ = std::clamp<std::int64_t>(cleared, 0, count() - 1);
    call_.world.database.Run(
        "INSERT OR REPLACE INTO event_stage (account, event, round, cleared) VALUES (?, ?, ?, ?)",
        call_.account.id, event_->id, event_->round.number, cleared_);
}

}  // namespace server
