/*
 * Checks the message texts and the way numbers, prices, dates and names are written for the
 * player's language. A LanguageTexts object becomes the current table when it is created, and the
 * static functions of MsgText then answer in its language, so creating one is what switches the
 * language in a test. Decimal signs follow the device culture instead, which the fixture fixes and
 * resets. The last tests compare shipped texts with the date in the code, and sort and search
 * names by the rules of a language.
 */
#include <fstream>
#include <limits>

#include <gmock/gmock.h>

#include "app/ServiceEndConstant.h"
#include "core/Culture.h"
#include "core/MsgText.h"
#include "core/TextOrder.h"

using namespace Kd521;

namespace {

// The two methods take JSON text where those of the base take a list. They hide the base
// functions, so the calls inside have to name MsgText.
class LanguageTexts : public MsgText {
public:
    explicit LanguageTexts(LangType::ID language) : language_(language) { BecomeCurrent(); }
    LangType::ID langType() const override { return language_; }
    void CreateDic(std::int32_t index, std::string_view json) {
        MsgText::CreateDic(index, JsonList<MsgData>(json));
    }
    void AddEnglishMessage(std::int32_t index, std::string_view json) {
        MsgText::AddEnglishMessage(index, JsonList<MsgData>(json));
    }

private:
    LangType::ID language_;
};

class Msg : public testing::Test {
protected:
    // Fixes the culture so that the results do not depend on the machine that runs the tests.
    Msg() { SetDeviceCulture("en_US"); }
    ~Msg() override { SetDeviceCulture(""); }
};

TEST_F(Msg, ShowsThePlayersLanguageAndEnglishOnlyWhereItIsMarked) {
    EXPECT_EQ(MsgText::SafeGetText("OK", "otherwise"), "otherwise");
    LanguageTexts texts(LangType::ID::MSG_LANG_TYPE_ESP);
    // Of two entries with the same name the later one wins. The last entry has no name and must
    // not disturb the others.
    texts.CreateDic(
        0,
        R"([{"name":"OK","esp":"No"},{"name":"OK","esp":"Bueno"},{"name":"LOGO","esp":"Logotipo"},{"esp":"x"}])");
    // English replaces the Spanish text only for LOGO, which is marked. NEW has no Spanish text
    // and stays empty, and the English of OK is kept in its record without being shown.
    texts.AddEnglishMessage(
        0,
        R"([{"name":"LOGO","eng":"Logo","onlyEng":true},{"name":"NEW","eng":"New"},{"name":"OK","eng":"Fine"}])");

    EXPECT_EQ(MsgText::GetText("OK"), "Bueno");
    EXPECT_EQ(MsgText::GetText("LOGO"), "Logo");
    EXPECT_EQ(MsgText::GetText("NEW"), "");
    EXPECT_EQ(MsgText::GetText("OK", MsgType::ID::MSG_TYPE_NULL), "");
    EXPECT_EQ(MsgText::GetText("OK", static_cast<MsgType::ID>(77)), "");
    const MsgData record = MsgText::GetMsgData("OK", MsgType::ID::MSG_TYPE_GAME);
    EXPECT_EQ(record.msgLangType(), LangType::ID::MSG_LANG_TYPE_ESP);
    // The record has no Arabic text and gives its English one, not the Spanish of the table.
    EXPECT_EQ(record.GetText(LangType::ID::MSG_LANG_TYPE_ARA), "Fine");
    EXPECT_EQ(MsgData(record).numPage(), 2);
}

TEST_F(Msg, LanguagesKnowTheirFilesAndLabels) {
    EXPECT_EQ(LangType::ID_TO_EXT(LangType::ID::MSG_LANG_TYPE_SWE), "swe");
    EXPECT_EQ(static_cast<int>(LangType::ID::MSG_LANG_TYPE_SWE), 16) << "stored: new ones come last";
    EXPECT_EQ(LangType::LOCALE_TO_ID("Spanish"), LangType::ID::MSG_LANG_TYPE_ESP);
    // The label ends in SPN although the file extension is esp, so one cannot be derived from the
    // other.
    EXPECT_EQ(LangType::ID_TO_MESSAGE(LangType::ID::MSG_LANG_TYPE_ESP), "MSG_ID_GAME_SETTING_LANGUAGE_SPN");
    EXPECT_EQ(LangType::EXT_TO_IDX("xyz"), -1);
    // The placeholder for the language stays in the name and still has to be replaced.
    EXPECT_EQ(MsgType::ID_TO_FILE(MsgType::ID::MSG_TYPE_TUTO),
              "Json/Message/MessageData_tutorial_$$LANG_TYPE$$");
}

TEST_F(Msg, FillsPlainPlaceholdersForOneValueAndNumberedOnesForSeveral) {
    const std::string text = "$$_NUM_$$ $$_NUM1_$$ $$_NUM2_$$ $$_NUM1_$$";
    // One value fills only the plain placeholder and two values only the numbered ones, at each
    // place where they occur. A vector of two works like two arguments, and an empty one changes
    // nothing.
    EXPECT_EQ(MsgText::ReplaceNum(text, -5), "-5 $$_NUM1_$$ $$_NUM2_$$ $$_NUM1_$$");
    EXPECT_EQ(MsgText::ReplaceNum(text, 1, 2000), "$$_NUM_$$ 1 2000 1");
    EXPECT_EQ(MsgText::ReplaceNum(text, std::vector{1, 2}), "$$_NUM_$$ 1 2 1");
    EXPECT_EQ(MsgText::ReplaceNum(text, std::vector<int>()), text);
    EXPECT_EQ(MsgText::ReplaceNumCommaSep("$$_NUM_$$", 1234567), "1,234,567");
    EXPECT_EQ(MsgText::ReplaceNumSIPrefix("$$_NUM_$$", 3, 0, 1'234'567), "1M");
    EXPECT_EQ(MsgText::ReplaceName("$$_NAME1_$$ & $$_NAME2_$$", "Ann", std::string("Bob")), "Ann & Bob");
    EXPECT_EQ(MsgText::ReplaceItem("$$_ITEM_$$", "Gem"), "Gem");
    EXPECT_EQ(MsgText::ReplaceColor("$$_COL_S_$$x$$_COL_E_$$", {Color::Rgb(0xFF8000)}), "[FF8000]x[-]");
    SetDeviceCulture("de_DE");
    // A float has a placeholder of its own and leaves the one for whole numbers alone. The comma
    // comes from the German culture.
    EXPECT_EQ(MsgText::ReplaceNum("$$_FLOAT_$$ $$_NUM_$$", 2.5F), "2,5 $$_NUM_$$");
}

TEST_F(Msg, WritesShortNumbers) {
    // The first number of the format limits the digits before the point: with 4, 1'234'567 fits as
    // 1234K, but 12'345'678 would need five and becomes 12M. The second limits the decimals, which
    // are cut and not rounded: 12.345678 gives 12.34M. The last flag drops zeros at the end, as in
    // 1.5K against 10.00M. The smallest 64-bit number has no positive counterpart, so it cannot
    // simply be negated.
    const struct {
        std::int64_t number;
        SIPrefixFormat format;
        const char* text;
    } rows[] = {
        {9'999, {4, 0, false, true}, "9999"},
        {12'345, {4, 0, false, true}, "12K"},
        {1'234'567, {4, 0, false, true}, "1234K"},
        {12'345'678, {4, 0, false, true}, "12M"},
        {-12'345, {4, 0, false, true}, "-12K"},
        {1'234, {3, 2, false, true}, "1.23K"},
        {1'500, {3, 2, false, true}, "1.5K"},
        {1'000, {3, 2, false, true}, "1K"},
        {999, {3, 2, false, true}, "999"},
        {1'000'000, {3, 2, true, true}, "1M"},
        {10'000'000, {4, 2, true, false}, "10.00M"},
        {12'345'678, {4, 2, true, false}, "12.34M"},
        {123'456, {4, 1, false, true}, "123.4K"},
        {12'345, {1, 3, false, true}, "0.012M"},
        {std::numeric_limits<std::int64_t>::max(), {4, 0, false, true}, "9223P"},
        {std::numeric_limits<std::int64_t>::min(), {3, 2, true, true}, "-9.22E"},
    };
    for (const auto& row : rows)
        EXPECT_EQ(MsgText::ToSIPrefixStr(row.number, row.format), row.text) << row.number;
}

TEST_F(Msg, WritesAmountsAndPrices) {
    // This one shows negative amounts as 0; the ForAllNum form keeps them.
    EXPECT_EQ(MsgText::ToCommaSeparatedStr(-5), "0");
    EXPECT_EQ(MsgText::ToCommaSeparatedStrForAllNum(-1234), "-1,234");
    // The sign must not count as a digit, or a comma would follow it directly.
    EXPECT_EQ(MsgText::ToCommaSeparatedStrForAllNum(-123), "-123");
    EXPECT_EQ(MsgText::GetMultiStr(2500), "2,500X");
    // As a float this is slightly less than 1234.99, so cutting off after two decimals would show
    // 98 cents.
    EXPECT_EQ(MsgText::GetCurrencyUSD(1234.99F, false), "$1,234.99");
    EXPECT_EQ(MsgText::GetCurrencyUSD(0.99F, false), "$0.99");
    // The half goes up here, not to the even neighbour as in the JSON conversions.
    EXPECT_EQ(MsgText::GetCurrencyUSD(2.5F, true), "$3");
    EXPECT_EQ(MsgText::GetFirstName("Ann Lee"), "Ann");
    EXPECT_EQ(MsgText::GetCardSpriteID("CARD_ID_007"), "007");
    EXPECT_EQ(MsgText::AddWarningColor("low"), "[FF0000]low[-]");
    // An empty text gets no colour marks, so it stays empty.
    EXPECT_EQ(MsgText::AddColor("", SysColor::TYPE::CYAN), "");
    EXPECT_EQ(MsgText::AddChipColor("x"), "<color=#fbbd1f>[Chip] x</color>");
}

TEST_F(Msg, KeepsDatesTogetherAsTheLanguageWritesThem) {
    const DateTime first(2026, 10, 1);
    const struct {
        LangType::ID language;
        const char* day;
    } rows[] = {
        {LangType::ID::MSG_LANG_TYPE_ENG, "Oct.\u00A001"},
        {LangType::ID::MSG_LANG_TYPE_FRE, "1er\u00A0octobre"},
        {LangType::ID::MSG_LANG_TYPE_ESP, "1\u00A0de\u00A0octubre"},
        {LangType::ID::MSG_LANG_TYPE_ITA, "1\u00A0ottobre"},
        {LangType::ID::MSG_LANG_TYPE_ARA, "Oct.\u00A001"},  // beside English texts
        {LangType::ID::MSG_LANG_TYPE_PRT, "1\u00BA\u00A0de\u00A0outubro"},
    };
    for (const auto& row : rows) {
        LanguageTexts texts(row.language);
        EXPECT_EQ(MsgText::DayText(first), row.day);
    }
}

// English stands in the code, too, for whoever has no texts yet.
TEST_F(Msg, NamesTheDayOnWhichTheServiceEnds) {
    std::ifstream file(SOURCE_ROOT "/assets/Json/Message/start.json");
    MsgText::SetOwnTexts(JsonList<MsgData>(std::string(std::istreambuf_iterator<char>(file), {})));
    std::int32_t translations = 0;
    for (const auto& member : EnumMembers<LangType::ID>()) {
        LanguageTexts texts(LangType::ID{member.value});
        const std::string text = MsgText::GetText("MSG_ID_GAME_SERVICE_END");
        // A language that shows the English text from the code has no translation of its own and
        // is passed over, as English itself is.
        if (text == ServiceEndConstant::Text) continue;
        std::string day = MsgText::DayText(ServiceEndConstant::EndDateTime());
        // The shipped texts are compared with ordinary spaces, so the no-break ones of DayText
        // have to go first.
        ReplaceAll(day, "\u00A0", " ");
        EXPECT_THAT(text, testing::AllOf(testing::HasSubstr(day), testing::HasSubstr("9999"))) << member.name;
        ++translations;
    }
    MsgText::SetOwnTexts({});
    // Without this count the test would also pass if each language had been passed over.
    EXPECT_GE(translations, 13);
}

TEST(TextOrder, FollowsTheLanguageOfTheGame) {
    {
        // The block ends the German table before the Swedish one becomes current.
        LanguageTexts german(LangType::ID::MSG_LANG_TYPE_GER);
        EXPECT_LT(CompareTexts("\u00C5sa", "Zoe"), 0);
        // Comparing bytes would put the small "a" after the capital "B".
        EXPECT_LT(CompareTexts("anna", "Bert"), 0);
    }
    LanguageTexts swedish(LangType::ID::MSG_LANG_TYPE_SWE);
    // Swedish has this letter after Z, while German sorts it with A.
    EXPECT_GT(CompareTexts("\u00C5sa", "Zoe"), 0);
}

TEST(TextOrder, FindsNamesInAnyScriptWithoutCapitals) {
    // Capitals are matched in Cyrillic and in accented letters too, and an empty part is found in
    // a name.
    const struct {
        const char* name;
        const char* part;
        bool isFound;
    } rows[] = {{"Alexand", "XAN", true},
                {"Alexand", "ina", false},
                {"Иван", "иВ", true},
                {"Élodie", "éL", true},
                {"Zoe", "", true}};
    for (const auto& row : rows)
        EXPECT_EQ(ContainsText(row.name, row.part), row.isFound) << row.name << row.part;
}

}  // namespace
