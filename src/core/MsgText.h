// The texts that the player reads: looked up by message id, their placeholders filled, numbers written for
// display.
//
// `MsgManager` loads the tables and is used everywhere above this room: MsgManager::GetText(id, type). A
// missing text is the empty text.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <ranges>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "core/DateTime.h"
#include "core/JsonConverter.h"
#include "core/LangType.h"
#include "core/SysColor.h"

namespace Kd521 {

// One message in every language.
class MsgData : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, id)
    JSON_FIELD(std::string, nameStr, "name")
    JSON_FIELD(MsgType::ID, msgType, "type")
    JSON_FIELD(LangType::ID, msgLangType, "lang")
    JSON_LOOSE(bool, onlyEng)  // the English text in every language

    // Japanese, Arabic and unknown languages show the English text.
    const std::string& GetText(LangType::ID language) const;

    // All texts of the record one after another, as pages.
    std::int32_t numPage();
    std::string GetText(std::int32_t page);
    void AddPage(std::string text);

private:
    std::vector<std::string>& Pages();
    std::shared_ptr<std::vector<std::string>> listText_;
};

// How far a short number is written out before it gets a suffix.
struct SIPrefixFormat {
    std::int32_t intDigits;
    std::int32_t decimalDigits;
    bool leftZeroPadding;
    bool removeDecimalZero;
};
class SIPrefixParameter {
public:
    static constexpr SIPrefixFormat GetIntDigitsOnly{4, 0, false, true};
    static constexpr SIPrefixFormat GetIntDigitsAndDecimalDigits{3, 2, true, true};
};

// Replaces every occurrence, from the left; what is put in is not searched again.
void ReplaceAll(std::string& text, std::string_view placeholder, std::string_view value);

class MsgText {
public:
    virtual ~MsgText();

    // --- look-up ---
    static std::string GetText(std::string_view id, MsgType::ID type = MsgType::ID::MSG_TYPE_GAME);
    static std::string SafeGetText(std::string_view id, std::string_view otherwise);  // of the game table
    static MsgData GetMsgData(std::string_view id, MsgType::ID type);  // none when there is no such message
    static LangType::ID currentLangType() {
        return current_ ? current_->langType() : LangType::ID::MSG_LANG_TYPE_NULL;
    }

    // --- placeholders: $$_NUM_$$ for one value, $$_NUM1_$$, $$_NUM2_$$ ... for several ---
    template <class... Values>
    static std::string ReplaceNum(std::string text, const Values&... values) {
        std::string_view placeholder = "NUM";
        const auto write = [&](auto number) {
            if (std::is_floating_point_v<decltype(number)>) placeholder = "FLOAT";
            return PlainText(number);
        };
        const auto texts = TextsOf(write, values...);
        return Fill(std::move(text), texts, placeholder);
    }
    template <class... Values>
    static std::string ReplaceNumCommaSep(std::string text, const Values&... values) {
        return Fill(std::move(text), TextsOf(&ToCommaSeparatedStr, values...), "NUM");
    }
    template <class... Values>
    static std::string ReplaceNumSIPrefix(std::string text, std::int32_t intDigits,
                                          std::int32_t decimalDigits, const Values&... values) {
        const SIPrefixFormat format{intDigits, decimalDigits, false, true};
        const auto write = [&](std::int64_t number) { return ToSIPrefixStr(number, format); };
        return Fill(std::move(text), TextsOf(write, values...), "NUM");
    }
    template <class... Names>
    static std::string ReplaceName(std::string text, const Names&... names) {
        return Fill(std::move(text), TextsOf(&SameText, names...), "NAME");
    }
    template <class... Names>
    static std::string ReplaceItem(std::string text, const Names&... names) {
        return Fill(std::move(text), TextsOf(&SameText, names...), "ITEM");
    }
    // Fills any other placeholder.
    static std::string Replace(std::string text, std::string_view placeholder, std::string_view value);
    // The colours of the parts between $$_COL_S_$$ and $$_COL_E_$$.
    static std::string ReplaceColor(std::string text, const std::vector<Color>& colors);

    // --- numbers for display ---
    static std::string ToSIPrefixStr(std::int64_t number, SIPrefixFormat format);
    static std::string ToSIPrefixStr(std::int64_t number, std::int32_t intDigits, std::int32_t decimalDigits,
                                     bool leftZeroPadding, bool removeDecimalZero) {
        return ToSIPrefixStr(number, {intDigits, decimalDigits, leftZeroPadding, removeDecimalZero});
    }
    static std::string RemoveDecimalZero(std::string number);
    static std::string ToCommaSeparatedStr(std::int64_t number);  // "0" for negative ones
    static std::string ToCommaSeparatedStrForAllNum(std::int64_t number);
    static std::string GetMultiStr(std::int32_t number);  // 25X
    static std::string GetCurrencyUSD(float amount, bool cutOffDecimals);

    // --- a day and a time as the language writes them: "Sep. 19", "24. Oktober"; "04:00 AM", "04:00" ---
    static std::string DayText(const DateTime& date);  // never torn in two lines
    static std::string TimeText(const DateTime& date);
    static const char* currentLocale();  // of the language of the texts, such as "fr"

    // --- other texts ---
    static std::string GetCardSpriteID(std::string cardID);
    static std::string GetFirstName(std::string_view fullName);
    static std::string AddColor(std::string_view text, SysColor::TYPE color);
    static std::string AddWarningColor(std::string_view text) { return AddColor(text, SysColor::TYPE::RED); }
    static std::string AddDebugLogColor(std::string_view text, DebugLogColor::ID color);
    static std::string AddAddressableColor(std::string_view text);
    static std::string AddChipColor(std::string_view text);
    static std::string AddQucikTournamentColor(std::string_view text);

    // Texts that are built into the game, for what is shown before the tables are loaded. Once a table has a
    // text, that one is shown.
    static void SetOwnTexts(const JsonList<MsgData>& messages);

    // --- the tables ---
    virtual LangType::ID langType() const = 0;  // in which the texts are shown

protected:
    // From now on all texts come from this object, until it ends or another one takes over.
    void BecomeCurrent() { current_ = this; }
    void EndCurrent() {
        if (current_ == this) current_ = nullptr;
    }

    // The index is that of the file, one below the table's type. Of two records with one name the later one
    // counts.
    void ClearTables() { tables_ = {}; }
    void CreateDic(std::int32_t index, const JsonList<MsgData>& messages);
    // Gives the records that are there already their English texts.
    void AddEnglishMessage(std::int32_t index, const JsonList<MsgData>& messages);

private:
    static std::string PlainText(std::integral auto number) { return std::to_string(number); }
    static std::string PlainText(float number);  // as the player's device writes it

    // The values as texts, whether they are given singly or as one list.
    template <class... Values>
    static std::vector<std::string> TextsOf(const auto& write, const Values&... values) {
        std::vector<std::string> texts;
        const auto add = [&]<class T>(const T& value) {
            if constexpr (std::ranges::range<T> && !std::convertible_to<T, std::string_view>) {
                for (const auto& element : value) texts.push_back(write(element));
            } else {
                texts.push_back(write(value));
            }
        };
        (add(values), ...);
        return texts;
    }
    static std::string SameText(std::string_view text) { return std::string(text); }
    static std::string Fill(std::string text, const std::vector<std::string>& values,
                            std::string_view placeholder);

    static MsgText* current_;
    std::array<TypedJsonDictionary<MsgData>, 9> tables_;  // by type; empty until it is loaded
};

}  // namespace Kd521
