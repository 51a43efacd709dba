/*
 * Writes the time left of an event into labels, as six digits or as one line, and hides objects
 * while no stage event is valid. Each update builds its timer anew from the event's ID, so the
 * labels keep no time themselves.
 */
#include "event/UIEventTimeLeftTimers.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIEventTimeLeftTimerHHMMSS)
REGISTER_COMPONENT(UIEventTimeLeftTimerOneLineHHMMSS)
REGISTER_COMPONENT(InactiveObjectsIfNoValidEvents)

void UIEventTimeLeftTimerHHMMSS::FrameUpdate() {
    const DigitsHHMMSS digits = EventTimeLeftTimer(eventID).GetTimeLeftHHMMSSEachDigit();
    auto digit = digits.begin();
    for (const auto& label : {h10, h01, m10, m01, s10, s01}) {
        if (label) label->SetText(*digit);
        // Moves on even past a missing label, so that the others keep their own digits.
        ++digit;
    }
}

void UIEventTimeLeftTimerOneLineHHMMSS::FrameUpdate() {
    if (label) label->SetText(EventTimeLeftTimer(eventID).GetTimeLeftHHMMSS());
}

void InactiveObjectsIfNoValidEvents::OnActivate() {
    const bool isAsked = eventTermType != ReferenceEventTermType::ID::NULL_;
    if (!isAsked || !Work::stageEvent() || !Work::stageEvent()->GetValidParam(eventTermType).isEmpty())
        return;
    for (const auto& hidden : std::vector(objects)) SafeSetActive(hidden, false);
}

}  // namespace Kd521
