/*
 * Picks the event whose look applies now: that of the mission stage in play, else the one
 * WorkStageEvent reports.
 */
#include "data/event/StageEventClientConfigDataManager.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521 {

StageEventClientConfigParam StageEventClientConfigDataManager::GetValidStageEventClientConfigParam() {
    const auto& play = Work::slotStageInfo();
    const std::string played = play && play->isMissionPlayMode() ? play->stageParam().eventID() : "";
    // Outside mission play, or on a stage without an event, the id is empty and the search goes
    // on.
    if (!played.empty()) return GetStageEventClientConfigParam(played);
    const StageEventParam event =
        Work::stageEvent() ? Work::stageEvent()->GetValidParam() : StageEventParam();
    return GetStageEventClientConfigParam(event.eventID());
}

}  // namespace Kd521
