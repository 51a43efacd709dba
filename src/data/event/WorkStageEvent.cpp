/*
 * Keeps the stage events the server has told of, by event id, and answers which of them is open or
 * shown. CreateStageEventDic asks the server and passes the answer to SetCurrentStageEvent; the
 * look-ups read only what is stored by then.
 */
#include "data/event/WorkStageEvent.h"

#include "core/Numbers.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

// Gives the number before the event's first stage: "E12" becomes 12 and yields 11. An id that is
// no number without its 'E' yields 0.
std::int32_t StageEventParam::firstStageNum() const {
    std::string digits = startEventStageID();
    std::erase(digits, 'E');
    std::int32_t number = 0;
    return ParseInteger(digits, number) == Parsed::Ok ? number - 1 : 0;
}

void WorkStageEvent::SetCurrentStageEvent(const CurrentStageEventResponceParam& response) {
    if (!response) return;
    // Known events are replaced by the newer record; events the answer leaves out stay stored.
    for (const StageEventParam event : response.eventList()) events_.insert_or_assign(event.eventID(), event);
}

void WorkStageEvent::CreateStageEventDic(Callback<> callback) {
    // The captured Ref keeps this object alive until the answer arrives.
    GameConnectionManager::GetCurrentStageEvent(
        [work = Ref(this), callback = std::move(callback)](const GameResponseParam& response) {
            work->SetCurrentStageEvent(response.result<CurrentStageEventResponceParam>());
            callback();
        });
}

StageEventParam WorkStageEvent::GetStageEventParam(const std::string& lobbyMapID) const {
    // The id of an event's map serves as the event id here.
    const auto event = events_.find(lobbyMapID);
    return event == events_.end() ? StageEventParam() : event->second;
}

StageEventParam WorkStageEvent::Find(bool (StageEventParam::*holds)() const) const {
    for (const auto& [eventID, event] : events_) {
        if ((event.*holds)()) return event;
    }
    return {};
}

std::vector<StageEventParam> WorkStageEvent::GetValidDisplayParamList() const {
    std::vector<StageEventParam> shown;
    for (const auto& [eventID, event] : events_) {
        if (event.IsInDisplayTerm()) shown.push_back(event);
    }
    return shown;
}

bool WorkStageEvent::IsAfterEvent() {
    const auto& lobby = Work::lobby();
    return lobby->isEventMap() &&
           !Work::stageEvent()->GetStageEventParam(lobby->lobbyMapID()).IsInValidTerm();
}

}  // namespace Kd521
