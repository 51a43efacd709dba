/*
 * Orders and searches UTF-8 names through ICU. Sorting follows the language that MsgText reports,
 * searching does not depend on it.
 */
#include "core/TextOrder.h"

#include <unicode/coll.h>
#include <unicode/unistr.h>

#include <memory>
#include <string>

#include "core/MsgText.h"

namespace PjSystem {

std::int32_t CompareTexts(std::string_view a, std::string_view b) {
    static std::string language;
    static std::unique_ptr<icu::Collator> collator;
    // Creating a collator is costly for a sort, so it is kept until the language changes.
    if (const char* const current = Kd521::MsgText::currentLocale(); language != current) {
        UErrorCode error = U_ZERO_ERROR;
        language = current;
        collator.reset(icu::Collator::createInstance(icu::Locale(current), error));
    }
    // ICU gives no collator when creation fails; the order is then that of the bytes.
    if (!collator) return a.compare(b);
    UErrorCode error = U_ZERO_ERROR;
    const auto text = [](std::string_view part) {
        return icu::StringPiece(part.data(), static_cast<std::int32_t>(part.size()));
    };
    return collator->compareUTF8(text(a), text(b), error);
}

bool ContainsText(std::string_view text, std::string_view part) {
    const auto fold = [](std::string_view one) {
        return icu::UnicodeString::fromUTF8(
                   icu::StringPiece(one.data(), static_cast<std::int32_t>(one.size())))
            .foldCase();
    };
    // Folding may lengthen a text: "ß" becomes "ss", so "STRASSE" contains "straße".
    return part.empty() || fold(text).indexOf(fold(part)) >= 0;
}

}  // namespace PjSystem
