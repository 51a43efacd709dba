#include "event/MsgSetterForEventLabel.h"

#include <unicode/datefmt.h>
#include <unicode/unistr.h>

#include <memory>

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

const char* LocaleOf(LangType::ID language) {
    switch (language) {
        using enum LangType::ID;
        case MSG_LANG_TYPE_JPN: return "ja";
        case MSG_LANG_TYPE_ESP: return "es";
        case MSG_LANG_TYPE_FRE: return "fr";
        case MSG_LANG_TYPE_GER: return "de";
        case MSG_LANG_TYPE_ITA: return "it";
        case MSG_LANG_TYPE_ARA: return "ar";
        case MSG_LANG_TYPE_PRT: return "pt";
        case MSG_LANG_TYPE_RUS: return "ru";
        case MSG_LANG_TYPE_DUT: return "nl";
        case MSG_LANG_TYPE_HIN: return "hi";
        case MSG_LANG_TYPE_IND: return "id";
        case MSG_LANG_TYPE_DNK: return "da";
        case MSG_LANG_TYPE_FIN: return "fi";
        case MSG_LANG_TYPE_NOR: return "nb";
        case MSG_LANG_TYPE_SWE: return "sv";
        default: return nullptr;  // English
    }
}

// "Oct. 24", "24. Oktober", "24 октября".
std::string DayOf(std::int64_t ticks) {
    const char* const locale = LocaleOf(MsgText::currentLangType());
    UErrorCode error = U_ZERO_ERROR;
    const std::unique_ptr<icu::DateFormat> format(
        locale ? icu::DateFormat::createInstanceForSkeleton("MMMMd", icu::Locale(locale), error) : nullptr);
    if (!format || U_FAILURE(error)) return PjSystem::TimeUtil::ToDateTime(ticks).ToString("MMM. dd");
    format->setTimeZone(*icu::TimeZone::getGMT());
    icu::UnicodeString written;
    std::string text;
    return format->format(static_cast<UDate>(PjSystem::TimeUtil::ToUnixTime(ticks)), written).toUTF8String(text);
}

}  // namespace

void MsgSetterForEventLabel::SetMessage(const std::string& text) {
    StageEventParam event = Work::stageEvent() ? Work::stageEvent()->GetValidParam() : StageEventParam();
    // One that has ended is still shown for two days.
    if (Work::stageEvent() && event.isEmpty()) event = Work::stageEvent()->GetValidDisplayParam();
    const std::string item = MsgText::GetText(event.itemMessageID(), MsgType::ID::MSG_TYPE_GAME);
    std::string message = text;
    ReplaceAll(message, "$$_EVENT_ITEM_$$", item);
    ReplaceAll(message, "$$_EVENT_ITEM_UPPER_$$", ToUpper(item));
    ReplaceAll(message, "$$_EVENT_TITLE_$$", EventTitle(event.eventID(), event.eventTitleTextID()));
    ReplaceAll(message, "$$_EVENT_START_$$", DayOf(event.startDate()));
    ReplaceAll(message, "$$_EVENT_DISTRIBUTE_$$", DayOf(event.distributeDate()));
    ReplaceAll(message, "$$_EVENT_END_$$", DayOf(event.endDateOneMinuteBefore()));
    MsgSetterForUILabel::SetMessage(message);
}

}  // namespace Kd521
