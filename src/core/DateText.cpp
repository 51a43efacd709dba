/*
 * Writes days and times by the rules of a language through ICU, and by `DateTime::ToString` for
 * English or when ICU gives no format. `LocaleOf` makes that choice. `DayText` and `TimeText` hand
 * `WriteDate` both forms: a skeleton, which only names the parts and leaves their order to ICU,
 * and a complete English format.
 */
#include "core/DateText.h"

#include <unicode/datefmt.h>

#include "core/MsgText.h"
#include "core/TimeUtil.h"

namespace Kd521 {

const char* LocaleOf(LangType::ID language) {
    switch (language) {
        using enum LangType::ID;
        case MSG_LANG_TYPE_ESP:
            return "es";
        case MSG_LANG_TYPE_FRE:
            return "fr";
        case MSG_LANG_TYPE_GER:
            return "de";
        case MSG_LANG_TYPE_ITA:
            return "it";
        case MSG_LANG_TYPE_PRT:
            return "pt";
        case MSG_LANG_TYPE_RUS:
            return "ru";
        case MSG_LANG_TYPE_DUT:
            return "nl";
        case MSG_LANG_TYPE_HIN:
            return "hi";
        case MSG_LANG_TYPE_IND:
            return "id";
        case MSG_LANG_TYPE_DNK:
            return "da";
        case MSG_LANG_TYPE_FIN:
            return "fi";
        case MSG_LANG_TYPE_NOR:
            return "nb";
        case MSG_LANG_TYPE_SWE:
            return "sv";
        default:
            return nullptr;  // English, also where the game has no texts of the language
    }
}

namespace {

std::string WriteDate(const DateTime& date, LangType::ID language, const char* parts,
                      std::string_view english) {
    const char* const locale = LocaleOf(language);
    UErrorCode error = U_ZERO_ERROR;
    const std::unique_ptr<icu::DateFormat> format(
        locale ? icu::DateFormat::createInstanceForSkeleton(parts, icu::Locale(locale), error) : nullptr);
    if (!format || U_FAILURE(error)) return date.ToString(english);
    // A new format has the device's time zone, which would shift the hour and sometimes the day of
    // a UTC date.
    format->setTimeZone(*icu::TimeZone::getGMT());
    icu::UnicodeString written;
    std::string text;
    return format->format(static_cast<UDate>(TimeUtil::ToUnixTime(date.ticks())), written).toUTF8String(text);
}

}  // namespace

std::string DayText(const DateTime& date, LangType::ID language) {
    std::string text = WriteDate(date, language, "MMMMd", "MMM. dd");
    // The space keeps 10 to 19 out: "1 janvier" becomes "1er janvier", but "11 janvier" stays.
    if (text.starts_with("1 ")) {  // some languages call it the first
        if (language == LangType::ID::MSG_LANG_TYPE_FRE) text.insert(1, "er");
        if (language == LangType::ID::MSG_LANG_TYPE_PRT) text.insert(1, "\u00BA");
    }
    // Has to follow the test above, which looks for an ordinary space.
    ReplaceAll(text, " ", "\u00A0");
    return text;
}
std::string TimeText(const DateTime& date, LangType::ID language) {
    // The skeleton asks for 24 hours, the English format for twelve: 20:05 is "08:05 PM" there.
    return WriteDate(date, language, "Hm", "hh:mm tt");
}

}  // namespace Kd521
