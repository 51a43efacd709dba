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
    icu::UnicodeString::fromUTF8(text).toUpper().toUTF8String(upper);
    return upper;
}

// Names of items begin with a capital, which only German keeps within a sentence.
std::string WithinSentence(const std::string& name) {
    if (MsgManager::currentLangType() == LangType::ID::MSG_LANG_TYPE_GER) return name;
    auto text = icu::UnicodeString::fromUTF8(name);
    const std::int32_t first = text.moveIndex32(0, 1);
    text.replace(0, first, icu::UnicodeString(text, 0, first).toLower());
    std::string written;
    return text.toUTF8String(written);
}

std::string DayOf(std::int64_t ticks) {
    return MsgManager::DayText(TimeUtil::ToDateTime(ticks));
}

}  // namespace

void MsgSetterForEventLabel::SetMessage(const std::string& text) {
    StageEventParam event = Work::stageEvent() ? Work::stageEvent()->GetValidParam() : StageEventParam();
    // One that has ended is still shown for two days.
    if (Work::stageEvent() && event.isEmpty()) event = Work::stageEvent()->GetValidDisplayParam();
    const std::string item = MsgManager::GetText(event.itemMessageID());
    std::string message = text;
    ReplaceAll(message, "$$_EVENT_ITEM_$$", WithinSentence(item));
    ReplaceAll(message, "$$_EVENT_ITEM_UPPER_$$", ToUpper(item));
    ReplaceAll(message, "$$_EVENT_TITLE_$$", EventTitle(event.eventID(), event.eventTitleTextID()));
    ReplaceAll(message, "$$_EVENT_START_$$", DayOf(event.startDate()));
    ReplaceAll(message, "$$_EVENT_DISTRIBUTE_$$", DayOf(event.distributeDate()));
    ReplaceAll(message, "$$_EVENT_END_$$", DayOf(event.endDateOneMinuteBefore()));
    MsgSetterForUILabel::SetMessage(message);
}

}  // namespace Kd521
