/*
 * Pins down how records built on JsonConverter read, convert, store and share JSON. TossParam
 * declares one field for each kind of accessor, and the tests build it from literal text, read a
 * field and compare the text it writes afterwards. Reading is not passive: a converted or replaced
 * value goes back into the record, so the order of reading and writing out matters. Conversion
 * failures reach a global hook, which the fixture turns into a list that tests can compare. The
 * later tests work on the dictionaries and lists underneath, including merging, YAML input, key
 * order and keyed tables.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/Errors.h"
#include "core/JsonConverter.h"

using namespace PjSystem;

namespace {

// The values count up from 0, so HEADS is 1 and TAILS is 2, which the combined and numeric cases
// below rely on.
ENUM(Side, NULL_, HEADS, TAILS)

class TossParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // Each macro makes a reader with the name of the field. JSON_FIELD_OR and JSON_ENUM take a
    // value to fall back on, and JSON_LOOSE here reads the key "text" a second time as a number.
    JSON_FIELD(std::int32_t, n)
    JSON_FIELD(std::int64_t, chips)
    JSON_FIELD(bool, b)
    JSON_FIELD(double, real)
    JSON_FIELD(float, single)
    JSON_FIELD(std::string, text)
    JSON_FIELD(std::string, searchID, "userID")
    JSON_FIELD(Side, side)
    JSON_FIELD(TossParam, next)
    JSON_LIST(TossParam, history)
    JSON_LIST(std::int32_t, lines)
    JSON_FIELD_OR(std::int32_t, speed, 7)
    JSON_ENUM(Side, landed, Side::TAILS)
    JSON_LOOSE(std::int32_t, loose, "text")
};

// Collects failures instead of logging them.
class Json : public testing::Test {
protected:
    Json() {
        SetJsonFailureHook(
            [this](const std::string& key, const std::string& failure, const JsonDictionary& record) {
                // Keeps the key, the kind of failure up to its first colon, and the record as it
                // is at that moment, for example: n FormatError {"n":""}.
                failures.push_back(key + " " + failure.substr(0, failure.find(':')) + " " + record.ToJSON());
            });
    }
    // The hook holds a pointer to this fixture, so it has to go before the list does.
    ~Json() override { SetJsonFailureHook(nullptr); }

    std::vector<std::string> failures;
};

TEST_F(Json, ConvertsOnceAndStoresTheResult) {
    // Halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4 and -2.5 gives -2. Texts may have
    // spaces and a plus sign. Null and a missing key both read as 0 but stay as they are in the
    // record.
    const struct {
        const char* json;
        std::int32_t read;
        const char* stored;
    } rows[] = {
        {R"({"n":5})", 5, R"({"n":5})"},       {R"({"n":" +5 "})", 5, R"({"n":5})"},
        {R"({"n":2.5})", 2, R"({"n":2})"},     {R"({"n":3.5})", 4, R"({"n":4})"},
        {R"({"n":-2.5})", -2, R"({"n":-2})"},  {R"({"n":true})", 1, R"({"n":1})"},
        {R"({"n":null})", 0, R"({"n":null})"}, {"{}", 0, "{}"},
    };
    for (const auto& row : rows) {
        const TossParam toss(row.json);
        EXPECT_EQ(toss.n(), row.read) << row.json;
        // Has to come after n(), since it is the read that puts the converted number into the
        // record.
        EXPECT_EQ(toss.ToJSON(), row.stored);
    }
    EXPECT_EQ(TossParam(R"({"real":"1,000.5"})").real(), 1000.5);
    EXPECT_EQ(TossParam(R"({"text":1e20})").text(), "1E+20");
    EXPECT_EQ(TossParam(R"({"text":true})").text(), "True");
    EXPECT_TRUE(TossParam(R"({"b":" TRUE"})").b());
    EXPECT_TRUE(TossParam(R"({"b":1})").b());
    // The loose field cuts "12.9" down to 12, where a plain integer field refuses even "5.0".
    EXPECT_EQ(TossParam(R"({"text":"12.9"})").loose(), 12);
    EXPECT_TRUE(failures.empty());
}

TEST_F(Json, ReportsWhatItCannotConvertOnce) {
    const struct {
        const char* json;
        const char* failure;
    } rows[] = {
        {R"({"n":"5.0"})", "FormatError"},
        {R"({"n":""})", "FormatError"},
        {R"({"n":3000000000})", "OverflowError"},
        {R"({"n":"99999999999999999999"})", "OverflowError"},
        {R"({"n":1e300})", "OverflowError"},
        {R"({"n":[1]})", "CastError"},
        {R"({"n":{}})", "CastError"},
    };
    for (const auto& row : rows) {
        const TossParam toss(row.json);
        // Taken before the first read, because a failed conversion overwrites the value with 0.
        // The hook is expected to get this earlier state.
        const std::string before = toss.ToJSON();
        failures.clear();
        EXPECT_EQ(toss.n(), 0) << row.json;
        // The second read finds the stored 0, so the failure is not reported again.
        EXPECT_EQ(toss.n(), 0);
        EXPECT_EQ(failures, std::vector{std::string("n ") + row.failure + " " + before});
        EXPECT_EQ(toss.ToJSON(), R"({"n":0})");
    }
    failures.clear();
    // The number 1 is true, but the text "1" is a failure. A number in place of a record gives
    // none, and one bad element empties the whole list.
    EXPECT_FALSE(TossParam(R"({"b":"1"})").b());
    EXPECT_FALSE(TossParam(R"({"next":5})").next());
    EXPECT_TRUE(TossParam(R"({"lines":[1,"x"]})").lines().empty());
    EXPECT_EQ(failures.size(), 3u);
}

TEST_F(Json, GivesDefaultsForWhatIsMissing) {
    EXPECT_EQ(TossParam("{}").speed(), 7);
    // An empty text counts as missing here and is not reported; only "fast" below is a failure.
    EXPECT_EQ(TossParam(R"({"speed":""})").speed(), 7);
    const TossParam broken(R"({"speed":"fast"})");
    EXPECT_EQ(broken.speed(), 7);
    EXPECT_EQ(broken.ToJSON(), R"({"speed":7})");
    EXPECT_EQ(failures.size(), 1u);
}

TEST_F(Json, ReadsEnumerations) {
    TossParam toss(R"({"side":"TAILS","landed":"EDGE"})");
    EXPECT_EQ(toss.side(), Side::TAILS);
    EXPECT_EQ(toss.landed(), Side::TAILS);
    // The read of landed has replaced "EDGE" by its default, written as a name. Setting a value,
    // as below, stores its number instead.
    EXPECT_EQ(toss.Copy().ToJSON(), R"({"side":"TAILS","landed":"TAILS"})");
    toss.set_side(Side::HEADS);
    EXPECT_EQ(toss.ToJSON(), R"({"side":1,"landed":"TAILS"})");
    EXPECT_EQ(toss.side(), Side::HEADS);

    EXPECT_EQ(TossParam(R"({"side":""})").side(), Side::NULL_);
    // Names separated by commas are combined bit by bit: 1 | 2 is 3.
    EXPECT_EQ(TossParam(R"({"side":"HEADS, TAILS"})").side(), static_cast<Side>(3));
    EXPECT_EQ(TossParam(R"({"side":9})").side(), static_cast<Side>(9));
    EXPECT_EQ(TossParam(R"({"landed":1})").landed(), Side::HEADS);
    // A field with a default falls back for an undefined number, while side above hands on the 9
    // unchanged.
    EXPECT_EQ(TossParam(R"({"landed":9})").landed(), Side::TAILS);
    for (const char* const json : {R"({"side":"EDGE"})", R"({"side":1.5})"}) {
        const TossParam wrong(json);
        // Unlike a number that cannot be converted, an enumeration without a default throws and
        // leaves the record untouched.
        EXPECT_THROW((void)wrong.side(), ArgumentError);
        EXPECT_EQ(wrong.ToJSON(), json);
    }
}

TEST_F(Json, SharesNestedRecordsAndLists) {
    const TossParam toss(R"({"next":{"n":1},"history":[{"n":2}],"lines":["3"]})");
    // Nested records and lists are views of the same data, so changes made through them show in
    // the outer record.
    toss.next().set_n(10);
    toss.history()[0].set_n(20);
    toss.history().Add(TossParam(R"({"n":21})"));
    toss.lines().Add(30);
    EXPECT_EQ(toss.ToJSON(), R"({"next":{"n":10},"history":[{"n":20},{"n":21}],"lines":[3,30]})");

    // Copying the object shares the record, so n becomes 1 in both. ToSubClass separates the top
    // level, and Copy separates the nested records too, which is why the later changes do not
    // reach toss.
    TossParam other(toss);
    other.set_n(1);
    EXPECT_EQ(toss.n(), 1);
    auto own = toss.ToSubClass<JsonConverter>();
    own.Add("n", 2);
    auto deep = toss.Copy<TossParam>();
    deep.next().set_n(11);
    EXPECT_EQ(toss.n(), 1);
    EXPECT_EQ(toss.next().n(), 10);
}

TEST_F(Json, TellsNoneFromEmpty) {
    // A default object is an empty record, while nullptr makes none. A missing nested record reads
    // as none, but a missing list reads as an empty one.
    const TossParam empty;
    TossParam none = nullptr;
    EXPECT_TRUE(empty);
    EXPECT_FALSE(none);
    EXPECT_FALSE(empty.next());
    EXPECT_EQ(empty.history().size(), 0u);
    EXPECT_THAT([&] { (void)none.n(); },
                testing::ThrowsMessage<NoReferenceError>(testing::HasSubstr(": n of a record that is none")));
    EXPECT_THROW(none.set_n(1), NoReferenceError);
    EXPECT_THROW(empty.history().Add(none), NoReferenceError);
}

TEST_F(Json, MergesInPlace) {
    JsonDictionary record(R"({"a":1,"b":2})");
    // A known key keeps its place and gets the new value; a new key goes to the end. That leaves
    // "a" first although it comes last in the merged text.
    record.MergeJSON(R"({"c":3,"a":{"x":[]}})");
    record.MergeJSON("");
    EXPECT_EQ(record.ToJSON(), R"({"a":{"x":[]},"b":2,"c":3})");
    EXPECT_THROW(record.MergeJSON("[1]"), CastError);
    // Read as YAML this is a plain scalar, so the error is about its kind, as with the list above,
    // and not about the format.
    EXPECT_THROW(record.MergeJSON("<html>"), CastError);

    // YAML steps in where the text is not JSON, and its scalars are texts.
    record = JsonDictionary("a: 1\nlist: [x, {y: '2'}]\n");
    EXPECT_EQ(record.ToJSON(), R"({"a":"1","list":["x",{"y":"2"}]})");
    EXPECT_EQ(JsonDictionary(record.ToYAML()), record);
    // An integer too large for 64 bits keeps its digits as text.
    EXPECT_EQ(JsonDictionary(R"({"big":123456789012345678901234567890})").Get<std::string>("big"),
              "123456789012345678901234567890");
    // Aliases, tags and complex keys are refused although YAML knows them; the third text is
    // simply unfinished.
    for (const char* const text : {"a: &x 1\nb: *x", "a: !!int 1", "a: [", "? [a]\n: b"}) {
        EXPECT_THROW(JsonDictionary{text}, FormatError) << text;
    }
    // Nesting this deep has to end in an error before a recursive reader runs out of stack.
    const std::string deep(100'000, '[');
    EXPECT_THROW(JsonDictionary("{\"a\":" + deep), FormatError);
}

TEST_F(Json, ReadsAndWritesEveryKindOfValue) {
    const std::string json =
        R"({"text":"a\"\\\n\u0001ü😀","int":-9223372036854775808,"real":0.1,"third":0.33333333333333331,)"
        R"("small":1E-07,"list":[null,true,{}]})";
    EXPECT_EQ(JsonDictionary(json).ToJSON(), json);
    // For a repeated key the last value wins, at the place of the first.
    EXPECT_EQ(JsonDictionary(R"({"a":1,"b":2,"a":3})").ToJSON(), R"({"a":3,"b":2})");

    JsonDictionary record;
    // A float is written with the digits that a float needs, so this is 0.1 and not the longer
    // number it becomes as a double.
    record.Add("single", 0.1F);
    record.Add("third", 1.0F / 3);
    record.Add("none", std::optional<std::int32_t>());
    record.Add("nan", std::nan(""));
    // Half of a two-byte character is not valid UTF-8, and the replacement character is written
    // for it.
    record.Add("cut", std::string_view("ü").substr(0, 1));
    EXPECT_EQ(record.ToJSON(),
              "{\"single\":0.1,\"third\":0.333333343,\"none\":null,\"nan\":null,\"cut\":\"\uFFFD\"}");
}

TEST_F(Json, KeepsOrderAndFindsKeysInLargeDictionaries) {
    JsonDictionary record;
    for (int i = 0; i < 1000; ++i) record.Add(std::to_string(i), i);
    // Takes out the even keys, so the 500 odd ones must remain in their old order: the expected
    // key climbs by 2 from 1 and ends at 1001.
    for (int i = 0; i < 1000; i += 2) EXPECT_TRUE(record.Remove(std::to_string(i)));
    const JsonDictionary read(record.ToJSON());
    EXPECT_EQ(read, record);
    std::int64_t expected = 1;
    for (const auto& [key, value] : read) {
        EXPECT_EQ(key, std::to_string(expected));
        EXPECT_EQ(read.Get<std::int64_t>(key), expected);
        expected += 2;
    }
    EXPECT_EQ(expected, 1001);
    EXPECT_FALSE(read.ContainsKey("500"));
    EXPECT_FALSE(read == JsonDictionary("{}"));

    // One that has become small grows again.
    for (int i = 5; i < 1000; i += 2) EXPECT_TRUE(record.Remove(std::to_string(i)));
    for (int i = 5; i < 100; ++i) {
        // Checked before each Add, so that a removed key that could still be found would show.
        // Keys 1 and 3 are left, and 95 new ones make 97.
        EXPECT_FALSE(record.ContainsKey(std::to_string(i)));
        record.Add(std::to_string(i), i);
    }
    EXPECT_EQ(record.size(), 97u);
}

TEST_F(Json, KeyedTablesMakeWhatTheyAreAskedFor) {
    TypedJsonDictionary<TossParam> table(R"({"a":{"n":1}})");
    auto named = table.GetAsNamedDictonary("a");
    EXPECT_EQ(named.name(), "a");
    // Renaming does not move the entry in the table; the Add below files the record under the new
    // name.
    named.set_name("b");
    table.Add(named);
    EXPECT_EQ(table.Get("b").n(), 1);
    EXPECT_FALSE(table.GetAsNamedDictonary("c"));

    NamedDictionary<TossParam> fresh;
    // Asking for param creates the missing record, so the value set on it arrives in the outer
    // one.
    fresh.param().set_n(3);
    EXPECT_EQ(fresh.ToJSON(), R"({"param":{"n":3}})");
}

TEST_F(Json, ListsTakeAllElementsOfATextOrNone) {
    JsonList<std::int32_t> list("[1,2]");
    // One element of the wrong kind keeps the whole text out, so 3 is not taken either. This and
    // the object below are passed over without an exception, while a text that is no number
    // throws.
    list.MergeJSON("[3,[4]]");
    list.MergeJSON("{}");
    list.MergeJSON("[\"5\"]");
    EXPECT_EQ(list.ToJSON(), "[1,2,5]");
    EXPECT_THROW(list.MergeJSON("[6"), FormatError);
    EXPECT_THROW(list.MergeJSON("[\"x\"]"), Error);
    // The failed merges above have added nothing, so index 3 is still past the end.
    EXPECT_THROW((void)list[3], ArgumentError);
}

}  // namespace
