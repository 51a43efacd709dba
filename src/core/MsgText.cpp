/*
 * Looks up messages by id and type in the player's language, fills their placeholders and formats
 * numbers and prices for display. CreateDic fills the tables of a MsgText, and AddEnglishMessage
 * then works on the entries it finds there, so it has to come second. Look-ups go through current_
 * and fall back to ownTexts, which also serve while there is no current MsgText.
 */
#include "core/MsgText.h"

#include <algorithm>
#include <cmath>

#include "core/Culture.h"
#include "core/DateText.h"
#include "core/MathUtil.h"
#include "core/Numbers.h"
#include "core/TimeUtil.h"

namespace Kd521 {
namespace {

// The keys of a record's texts, in the order of its pages.
constexpr std::string_view TEXT_KEYS[] = {"jpn", "eng", "esp", "ger", "fre", "ita", "prt", "rus",
                                          "dut", "hin", "ind", "dnk", "fin", "nor", "swe"};

TypedJsonDictionary<MsgData> ownTexts;

LangType::ID DeviceLanguage() {
    return LangType::LOCALE_TO_ID(DeviceCulture().language);
}

}  // namespace

// The search goes on behind each inserted value, so a value that contains the placeholder is not
// replaced again and the loop ends. An empty placeholder would match everywhere without end.
void ReplaceAll(std::string& text, std::string_view placeholder, std::string_view value) {
    if (placeholder.empty()) return;
    for (std::size_t at = 0; (at = text.find(placeholder, at)) != std::string::npos; at += value.size()) {
        text.replace(at, placeholder.size(), value);
    }
}

std::string MsgText::Replace(std::string text, std::string_view placeholder, std::string_view value) {
    ReplaceAll(text, placeholder, value);
    return text;
}

// ---- MsgData

const std::string& MsgData::GetText(LangType::ID language) const {
    using ID = LangType::ID;
    // Japanese, Arabic, the null language and those without a key are shown in English.
    const bool showsEnglish = language == ID::MSG_LANG_TYPE_NULL || language == ID::MSG_LANG_TYPE_JPN ||
                              language == ID::MSG_LANG_TYPE_ARA || LangType::ID_TO_EXT(language).empty();
    return Get<std::string>(showsEnglish ? "eng" : LangType::ID_TO_EXT(language));
}

std::vector<std::string>& MsgData::Pages() {
    // Built at the first use and then kept, so texts added to the record later get no page. Empty
    // texts are left out, so a page number does not tell the language.
    if (!listText_) {
        listText_ = std::make_shared<std::vector<std::string>>();
        for (const std::string_view key : TEXT_KEYS) {
            if (const std::string& text = Get<std::string>(key); !text.empty()) listText_->push_back(text);
        }
    }
    return *listText_;
}

std::int32_t MsgData::numPage() {
    return static_cast<std::int32_t>(Pages().size());
}
std::string MsgData::GetText(std::int32_t page) {
    return page < 0 || page >= numPage() ? std::string() : Pages()[static_cast<std::size_t>(page)];
}
void MsgData::AddPage(std::string text) {
    Pages().push_back(std::move(text));
}

// ---- Look-up

MsgText* MsgText::current_ = nullptr;

MsgText::~MsgText() {
    EndCurrent();
}

MsgData MsgText::GetMsgData(std::string_view id, MsgType::ID type) {
    const auto index = static_cast<std::size_t>(type);
    if (!current_ || id.empty() || index >= current_->tables_.size()) return nullptr;
    return current_->tables_[index].Get(id);
}

std::string MsgText::GetText(std::string_view id, MsgType::ID type) {
    MsgData message = GetMsgData(id, type);
    const bool isOwn = !message;
    // The tables come first; an own text counts only for an id that they lack.
    if (isOwn) message = ownTexts.Get(id);
    if (!message) return {};
    if (message.onlyEng()) return message.GetText(LangType::ID::MSG_LANG_TYPE_ENG);
    const std::string& text = message.GetText(current_ ? current_->langType() : DeviceLanguage());
    // The server puts English texts where a translation is missing; here nobody has.
    return isOwn && text.empty() ? message.GetText(LangType::ID::MSG_LANG_TYPE_ENG) : text;
}

void MsgText::SetOwnTexts(const JsonList<MsgData>& messages) {
    // Replaces the earlier set instead of adding to it.
    ownTexts = {};
    for (const MsgData message : messages) ownTexts.Add(message.nameStr(), message);
}

std::string MsgText::SafeGetText(std::string_view id, std::string_view otherwise) {
    std::string text = GetText(id);
    // The substitute also serves for a message that exists but has an empty text.
    return text.empty() ? std::string(otherwise) : text;
}

void MsgText::CreateDic(std::int32_t index, const JsonList<MsgData>& messages) {
    // The lists count from 0 and the types from 1: list 0 holds the messages of type 1.
    // AddEnglishMessage uses the same shift.
    const auto type = static_cast<MsgType::ID>(index + 1);
    for (MsgData message : messages) {
        message.set_msgType(type);
        message.set_msgLangType(langType());
        if (!message.nameStr().empty())
            tables_.at(static_cast<std::size_t>(type)).Add(message.nameStr(), message);
    }
}

void MsgText::AddEnglishMessage(std::int32_t index, const JsonList<MsgData>& messages) {
    const auto& table = tables_.at(static_cast<std::size_t>(index + 1));
    for (const MsgData english : messages) {
        MsgData message = table.Get(english.nameStr());
        // English texts for ids that the table lacks are passed over, not added.
        if (!message) continue;
        message.Add("eng", english.GetText(LangType::ID::MSG_LANG_TYPE_ENG));
        message.set_onlyEng(english.onlyEng());
    }
}

// ---- Days

std::string MsgText::DayText(const DateTime& date) {
    return Kd521::DayText(date, currentLangType());
}
std::string MsgText::TimeText(const DateTime& date) {
    return Kd521::TimeText(date, currentLangType());
}

const char* MsgText::currentLocale() {
    const char* const locale = LocaleOf(currentLangType());
    return locale ? locale : "en";
}

// ---- Placeholders

std::string MsgText::PlainText(float number) {
    std::string text = ToText(number);
    ReplaceAll(text, ".", DeviceCulture().decimal);
    return text;
}

std::string MsgText::Fill(std::string text, const std::vector<std::string>& values,
                          std::string_view placeholder) {
    // A single value belongs to the placeholder without a number, such as $$_COL_S_$$; from two
    // values on they are numbered from 1, as in $$_COL_S1_$$ and $$_COL_S2_$$.
    if (values.size() == 1) ReplaceAll(text, fmt::format("$$_{}_$$", placeholder), values.front());
    for (std::size_t i = 0; values.size() > 1 && i < values.size(); ++i) {
        ReplaceAll(text, fmt::format("$$_{}{}_$$", placeholder, i + 1), values[i]);
    }
    return text;
}

std::string MsgText::ReplaceColor(std::string text, const std::vector<Color>& colors) {
    std::vector<std::string> codes;
    for (const Color& color : colors) codes.push_back(SysColor::GetTextRGB(color));
    text = Fill(std::move(text), codes, "COL_S");
    // One end code for each colour, so that Fill picks the same numbering for the ends as for the
    // starts.
    return Fill(std::move(text), std::vector<std::string>(colors.size(), "[-]"), "COL_E");
}

// ---- Numbers for display

std::string MsgText::ToSIPrefixStr(std::int64_t number, SIPrefixFormat format) {
    const std::int32_t digits = MathUtil::GetLongDigits(number);
    // Short numbers stay as they are, without a suffix.
    if (digits <= format.intDigits || digits <= format.decimalDigits) return std::to_string(number);

    std::int64_t divisor = 1000;
    std::string_view suffix = "KMGTPE";
    // Moves on by one suffix for every three digits beyond intDigits + 3. With intDigits 3, the 7
    // digits of 1,234,567 exceed 6, so the divisor becomes 1,000,000 and the suffix M. The last
    // suffix is kept however long the number is.
    for (std::int32_t most = format.intDigits + 3; digits > most && suffix.size() > 1; most += 3) {
        divisor *= 1000;
        suffix.remove_prefix(1);
    }
    // A smaller divisor leaves the decimals in the whole quotient: with two of them, 1,234,567 /
    // 10,000 = 123, which becomes 1.23M below. The rest is cut off, not rounded.
    for (std::int32_t i = 0; i < format.decimalDigits; ++i) divisor /= 10;
    std::string text = std::to_string(number / std::max<std::int64_t>(divisor, 1));
    if (format.decimalDigits > 0) {
        const auto fraction = static_cast<std::size_t>(format.decimalDigits);
        const std::size_t sign = number < 0 && text.front() == '-' ? 1 : 0;
        // Adds zeros behind the sign until one digit stands before the point. With intDigits 1 and
        // two decimals, 123 gives 12, then 012 and at last 0.12K.
        if (text.size() - sign <= fraction) text.insert(sign, fraction + 1 - (text.size() - sign), '0');
        const std::size_t point = text.size() - fraction;
        const bool isWhole = text.find_first_not_of('0', point) == std::string::npos;
        // Decimals that are all zero are dropped unless leftZeroPadding is set: 2,000,000 with two
        // decimals gives 2M, or else 2.00M.
        if (isWhole && !format.leftZeroPadding)
            text.resize(point);
        else
            text.insert(point, 1, '.');
    }
    if (format.removeDecimalZero) text = RemoveDecimalZero(std::move(text));
    return text + suffix.front();
}

std::string MsgText::RemoveDecimalZero(std::string number) {
    // Without a point the zeros at the end belong to the number itself: 100 must not become 1.
    if (number.find('.') == std::string::npos) return number;
    number.resize(number.find_last_not_of('0') + 1);
    // 1.50 has become 1.5 by now, but 2.00 has become "2." and still has to lose its point.
    if (number.back() == '.') number.pop_back();
    return number;
}

std::string MsgText::ToCommaSeparatedStr(std::int64_t number) {
    // Negative numbers show as 0 here; ToCommaSeparatedStrForAllNum passes them on to GroupedText.
    return number <= 0 ? "0" : GroupedText(number);
}
std::string MsgText::ToCommaSeparatedStrForAllNum(std::int64_t number) {
    return GroupedText(number);
}
std::string MsgText::GetMultiStr(std::int32_t number) {
    return ToCommaSeparatedStr(number) + "X";
}

std::string MsgText::GetCurrencyUSD(float amount, bool cutOffDecimals) {
    // The cents come from the digits that a price has, not from those of its nearest binary number.
    double price = 0;
    ParseReal(ToText(std::abs(amount)), price);
    const auto cents = Truncate<std::int64_t>(std::round(price * 100));
    // Despite the parameter's name, the dollars are rounded to the nearest: 499 cents give (499 +
    // 50) / 100 = 5, and 149 give 1.
    const std::int64_t dollars = cutOffDecimals ? (cents + 50) / 100 : cents / 100;
    std::string text = std::to_string(dollars);
    // Commas go in from the right, so the places still to come do not shift: 1234567 becomes
    // 1234,567 and then 1,234,567. Three digits or fewer get none.
    for (std::size_t i = text.size(); i > 3;) text.insert(i -= 3, 1, ',');
    if (!cutOffDecimals) text += fmt::format(".{:02}", cents % 100);
    // An amount that rounds to no cents gets no minus sign, so -0.001 shows as $0.00.
    return (amount < 0 && cents != 0 ? "-$" : "$") + text;
}

std::string LongExtension::ToCommaSeparatedString(std::int64_t n) {
    return MsgText::ToCommaSeparatedStr(n);
}

// ---- Other texts

std::string MsgText::GetCardSpriteID(std::string cardID) {
    ReplaceAll(cardID, "CARD_ID_", "");
    return cardID;
}

std::string MsgText::GetFirstName(std::string_view fullName) {
    // Without a space, find returns npos and the whole name is kept.
    return std::string(fullName.substr(0, fullName.find(' ')));
}

std::string MsgText::AddColor(std::string_view text, SysColor::TYPE color) {
    // An empty text stays empty instead of becoming a pair of colour codes, so callers can still
    // test for it.
    return text.empty() ? std::string() : fmt::format("{}{}[-]", SysColor::GetTextRGB(color), text);
}

std::string MsgText::AddDebugLogColor(std::string_view text, DebugLogColor::ID color) {
    return text.empty() ? std::string()
                        : fmt::format("<color={}>{}</color>", DebugLogColor::GetColStr(color), text);
}

std::string MsgText::AddAddressableColor(std::string_view text) {
    return AddDebugLogColor(text, DebugLogColor::ID::ADDRESSABLE);
}
std::string MsgText::AddChipColor(std::string_view text) {
    // The tag goes in before the colour, so even an empty text gives a visible entry, unlike in
    // AddAddressableColor.
    return AddDebugLogColor(fmt::format("[Chip] {}", text), DebugLogColor::ID::CHIP);
}
std::string MsgText::AddQucikTournamentColor(std::string_view text) {
    return AddDebugLogColor(fmt::format("[Quick Tournament] {}", text), DebugLogColor::ID::QUICK_TOURNAMENT);
}

}  // namespace Kd521
