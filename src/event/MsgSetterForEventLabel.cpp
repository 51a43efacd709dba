/*
 * Replaces the event placeholders in a label's text before the base class sets it. The running
 * event is preferred, and one that is merely still on display is the fallback.
 */
#include "event/MsgSetterForEventLabel.h"

#include <unicode/unistr.h>

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "engine/FieldReader.h"
#include "event/EventTitle.h"

namespace Kd521 {

REGISTER_COMPONENT(MsgSetterForEventLabel)

namespace {

std::string ToUpper(const std::string& text) {
    std::string upper;
    // ICU maps whole Unicode text, which a change byte by byte would break in UTF-8. The result
    // may be longer: "ß" becomes "SS".
    icu::UnicodeString::fromUTF8(text).toUpper().toUTF8String(upper);
    return upper;
}

std::string DayOf(std::int64_t ticks) {
    return MsgManager::DayText(TimeUtil::ToDateTime(ticks));
}

}  // namespace

void MsgSetterForEventLabel::SetMessage(const std::string& text) {
    StageEventParam event = Work::stageEvent() ? Work::stageEvent()->GetValidParam() : StageEventParam();
    // An event that has ended is still shown for two days.
    if (Work::stageEvent() && event.isEmpty()) event = Work::stageEvent()->GetValidDisplayParam();
    const std::string item = MsgManager::GetText(event.itemMessageID());
    std::string message = text;
    ReplaceAll(message, "$$_EVENT_ITEM_$$", item);
    ReplaceAll(message, "$$_EVENT_ITEM_UPPER_$$", ToUpper(item));
    ReplaceAll(message, "$$_EVENT_TITLE_$$", EventTitle(event.eventID(), event.eventTitleTextID()));
    ReplaceAll(message, "$$_EVENT_START_$$", DayOf(event.startDate()));
    ReplaceAll(message, "$$_EVENT_DISTRIBUTE_$$", DayOf(event.distributeDate()));
    // The end is taken one minute early, so an event that closes at midnight as the 5th begins is
    // shown as ending on the 4th.
    ReplaceAll(message, "$$_EVENT_END_$$", DayOf(event.endDateOneMinuteBefore()));
    MsgSetterForUILabel::SetMessage(message);
}

}  // namespace Kd521
