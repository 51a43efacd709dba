/*
 * Pins down how values turn into text and back where other code depends on the exact result: the
 * sorted text of a record, loose conversions, enum members by index, and rows of JSON. Much of it
 * concerns the edges, such as null against empty, numbers out of range, unknown names and rows
 * that are no objects.
 */
#include <gtest/gtest.h>

#include "core/Collections.h"
#include "core/Dictionary.h"
#include "core/HashText.h"
#include "core/JsonRows.h"

using namespace PjSystem;

namespace {

// Declared out of order, so that a test can tell the order of values from that of declaration.
// HIDDEN is negative and still comes last: the indices are EARLY 0, LATE 1, HIDDEN 2.
ENUM(Slot, LATE = 30, EARLY = 10, HIDDEN = -1)

TEST(HashText, FollowsEveryRule) {
    const JsonDictionary record(
        R"({"code":21,"id":"x7","param":{"slotID":"S01","bet":100,"auto":true,"lines":[1,2,20],"memo":null,"Z":""}})");
    // Names are sorted at each level, capitals first, and followed directly by their values. Lists
    // keep their order, so [1,2,20] becomes 1220; null and empty texts leave the bare name.
    EXPECT_EQ(ToSortedString(record), "code21idx7paramZautoTRUEbet100lines1220memoslotIDS01");

    const struct {
        const char* json;
        const char* text;
    } rows[] = {
        {"{}", ""},
        {R"({"a":null})", "a"},
        {R"({"b":1,"B":2,"_":3,"a":4})", "B2_3a4b1"},
        {R"({"ab":1,"a":2})", "a2ab1"},
        {R"({"a":[[],[1,[2]],{}]})", "a12"},
        {R"({"a":false,"b":"false"})", "aFALSEbfalse"},
        {R"({"a":0.1,"b":-2.5,"c":5.0,"d":0.33333333333333331})", "a0.1b-2.5c5d0.333333333333333"},
        {R"({"\uFFFD":1,"😀":2,"é":3,"a":4})", "a4é3😀2\uFFFD1"},
    };
    // The last row shows that names are compared by UTF-16 units: the emoji begins with a
    // surrogate, which is smaller than U+FFFD, although its code point is larger. Comparing UTF-8
    // bytes would swap the two.
    for (const auto& row : rows) EXPECT_EQ(ToSortedString(JsonDictionary(row.json)), row.text) << row.json;
    EXPECT_EQ(ToSortedString(nullptr), "");
    EXPECT_EQ(ToJoinedString(std::vector{1, 2}, ","), "1,2");
    EXPECT_EQ(ToJoinedString(std::vector<std::string>{}, ","), "");
}

// What is written in single precision arrives as a double, and half a character as U+FFFD: the texts of both
// sides must agree.
TEST(HashText, IsTheSameOnBothEndsOfTheWire) {
    JsonDictionary sent;
    sent.Add("third", 1.0F / 3);
    sent.Add("tenth", 0.1F);
    sent.Add("large", 2e7F);
    sent.Add("zero", -0.0);
    sent.Add("cut", "caf\xC3");
    // One text is made before sending and one from the JSON that arrives.
    EXPECT_EQ(ToSortedString(JsonDictionary(sent.ToJSON())), ToSortedString(sent));
}

TEST(ImpOperator, ReadsTextsAsWhateverIsNeeded) {
    const auto loose = [](const JsonValue& value) { return ImpOperator::Cast(value); };
    const struct {
        JsonValue value;
        std::int32_t number;
        bool flag;
    } rows[] = {
        {nullptr, 0, false},
        {"12.9", 12, false},
        {"-12.9", -12, false},
        {"abc", 0, false},
        {"true", 0, true},
        {true, 0, true},
        {" 2 ", 2, true},
        {"-1", -1, true},
        {"F", 0, false},
        {"yes", 0, false},
        {"1,234.5", 1234, false},
        {5'000'000'000, 2147483647, false},
        {Slot::LATE, 0, false},
        {"1e999", 0, false},
        {JsonList<int>{1}, 0, false},
        {"-1e300", -2147483647 - 1, false},
    };
    // Fractions are cut off towards zero, and numbers that are too large stop at the limits of the
    // type. As a flag, a text has to say true or hold a whole number other than 0, so 12.9 is
    // false. A real true, however, counts as 0 when a number is wanted.
    for (const auto& row : rows) {
        EXPECT_EQ(static_cast<std::int32_t>(loose(row.value)), row.number) << row.value.ToText();
        EXPECT_EQ(static_cast<bool>(loose(row.value)), row.flag) << row.value.ToText();
    }
    // Narrow types keep the low bits instead of stopping at their limits: 300 - 256 = 44.
    EXPECT_EQ(static_cast<std::uint8_t>(loose("-1")), 255);
    EXPECT_EQ(static_cast<std::uint32_t>(loose("-1")), 4294967295U);
    EXPECT_EQ(static_cast<std::int8_t>(loose("300")), 44);
    EXPECT_EQ(static_cast<std::uint64_t>(loose("18446744073709551615")), 18446744073709551615U);
    // This is 2^53 + 1, which a double cannot hold, so the value must not pass through one.
    EXPECT_EQ(static_cast<std::int64_t>(loose(9'007'199'254'740'993)), 9'007'199'254'740'993);
    EXPECT_EQ(static_cast<double>(loose("2.5")), 2.5);
    std::string name;
    name = loose(Slot::LATE);
    EXPECT_EQ(name, "LATE");
}

TEST(EnumUtil, CountsMembersByValue) {
    using Util = EnumUtil<Slot>;
    EXPECT_EQ(Util::IdxToName(0), "EARLY");
    EXPECT_EQ(Util::EnumToIdx(Slot::HIDDEN), 2);
    EXPECT_EQ(Util::IdxToName(-1), "");
    EXPECT_EQ(Util::NameToIdx("late"), -1);
    EXPECT_EQ(Util::NameToEnum("30"), Slot::LATE);
    // Several names are joined bit by bit: 10 | 30 = 30.
    EXPECT_EQ(Util::NameToEnum("EARLY, LATE"), static_cast<Slot>(30));
    EXPECT_EQ(Util::NameToEnum("x", Slot::EARLY), Slot::EARLY);

    EXPECT_EQ(DataPrimitiveType::NAME_TO_IDX("LONG"), 3);
    EXPECT_EQ(DataPrimitiveType::IDX_TO_ID(9), DataPrimitiveType::ID::NULL_);
}

TEST(Dictionary, KeepsTheOrderOfItsKeys) {
    for (const int count : {10, 100}) {
        Dictionary<std::string, int> numbers;
        for (int i = 0; i < count; ++i) numbers[std::to_string(i)] = i;
        // SafeAdd leaves an existing value alone, AddOrUpdate replaces it, and Update adds no new
        // key. The size is therefore one less than count after the erase.
        SafeAdd(numbers, "3", 0);
        AddOrUpdate(numbers, "4", -4);
        Update(numbers, "none", 1);
        EXPECT_EQ(numbers.erase("0"), 1u);
        EXPECT_EQ(GetValueOrDefault(numbers, "3"), 3);
        EXPECT_EQ(GetValueOrDefault(numbers, "none", 7), 7);
        EXPECT_EQ(numbers.size(), static_cast<std::size_t>(count - 1));
        int next = 1;
        ForEach(numbers, [&](const std::string& key, int value) {
            EXPECT_EQ(key, std::to_string(next++));
            // The order is that of insertion, so 10 follows 9 and not 1. The counter has already
            // moved on, hence next - 1, and abs is there for the -4 stored above.
            EXPECT_EQ(std::abs(value), next - 1);
        });
    }
}

TEST(Collections, TellNoneFromEmpty) {
    EXPECT_TRUE(IsNull(JsonList<int>(nullptr)));
    EXPECT_FALSE(IsNull(JsonList<int>()));
    EXPECT_TRUE(IsNullOrEmpty(JsonDictionary()));
    EXPECT_TRUE(IsValid(std::string("x")));
    EXPECT_FALSE(Contains(std::vector<int>()));
}

TEST(JsonRows, HandOutCopies) {
    JsonListConverter rows(R"([{"a":"LATE"},5])");
    // Changes a copy of the row; the list below is still as it was.
    rows[0].Add("a", 2);
    EXPECT_EQ(rows.ToJSON(), R"([{"a":"LATE"},5])");
    // A row that is no object becomes an empty one.
    EXPECT_EQ(rows.ToJsonList<JsonConverter>().ToJSON(), R"([{"a":"LATE"},{}])");
    EXPECT_EQ(JsonListConverter("{}").Count(), 0u);

    const JsonData data(rows.ToJSON());
    EXPECT_EQ(data.GetData(0, "a", Slot::EARLY), Slot::LATE);
    // Row 1 is a bare number, so the default is returned. A row past the end throws instead.
    EXPECT_EQ(data.GetData(1, "a", Slot::EARLY), Slot::EARLY);
    EXPECT_THROW(data.GetData(2, "a"), ArgumentError);
    // JsonData insists on a list, whereas JsonListConverter above takes the same text as no rows.
    EXPECT_THROW(JsonData("{}"), CastError);
}

}  // namespace
