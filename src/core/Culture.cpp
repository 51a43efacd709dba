/*
 * Asks ICU for a locale's separators and English language name and keeps them in one culture for
 * the whole process. `Current` fills it from the device's locale at first use, `SetDeviceCulture`
 * overwrites it in place, and `GroupedText` reads it at each call. A reference from
 * `DeviceCulture` therefore shows later changes too.
 */
#include "core/Culture.h"

#include <unicode/dcfmtsym.h>
#include <unicode/locid.h>

namespace PjSystem {
namespace {

std::string LanguageOf(const icu::Locale& locale) {
    const std::string_view code = locale.getLanguage();
    const bool isNorwegian = code == "nb" || code == "nn";  // both are written forms of it
    icu::UnicodeString name;
    (isNorwegian ? icu::Locale("no") : locale).getDisplayLanguage(icu::Locale::getEnglish(), name);
    std::string text;
    return name.toUTF8String(text);
}

Culture CultureOf(const icu::Locale& locale) {
    Culture culture{",", ".", LanguageOf(locale)};
    UErrorCode error = U_ZERO_ERROR;
    const icu::DecimalFormatSymbols symbols(locale, error);
    if (U_FAILURE(error)) return culture;
    // `toUTF8String` appends, so the defaults have to go first; they stay when ICU fails.
    culture.group.clear();
    culture.decimal.clear();
    symbols.getConstSymbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol).toUTF8String(culture.group);
    symbols.getConstSymbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol).toUTF8String(culture.decimal);
    return culture;
}

Culture& Current() {
    static Culture culture = CultureOf(icu::Locale::getDefault());
    return culture;
}

}  // namespace

const Culture& DeviceCulture() {
    return Current();
}

void SetDeviceCulture(const std::string& locale) {
    Current() =
        CultureOf(locale.empty() ? icu::Locale::getDefault() : icu::Locale::createCanonical(locale.c_str()));
}

std::string GroupedText(std::int64_t number) {
    std::string text = std::to_string(number);
    const std::size_t sign = number < 0 ? 1 : 0;
    // Going from the end keeps the places further left valid: -1234567 gets separators at 5 and
    // then at 2, and -123 gets none.
    for (std::size_t i = text.size(); i > sign + 3;) {
        i -= 3;
        text.insert(i, Current().group);
    }
    return text;
}

}  // namespace PjSystem
