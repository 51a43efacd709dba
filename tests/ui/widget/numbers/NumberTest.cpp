// Labels that count.
#include "core/Culture.h"
#include "tests/ui/widget/WidgetTest.h"
#include "ui/widget/numbers/Number.h"
#include "ui/widget/numbers/NumberFormat.h"
#include "ui/widget/numbers/UIAffixNumber.h"

namespace Kd521 {
namespace {

using Kd384varn::Number;
using testing::ElementsAre;

// Checks how numbers are written and how labels count to a new value, with a callback at the end.
// Most tests set a start with InitText, give a target and a duration to SetText or SetChips, and
// step frames while Seen collects the texts until isDirty() is false. Hear makes callbacks that
// add their word to heard_, so that string shows which ends were reported and in what order.
class NumberTest : public WidgetTest {
protected:
    Ref<Number> MakeNumber(const std::string& fields) {
        return MakeWith<Number>("components: [ Label, Number: {" + fields + "} ]");
    }
    Ref<UIAffixNumber> MakeAffix(const std::string& fields) {
        return MakeWith<UIAffixNumber>("components: [ Label, UIAffixNumber: {" + fields + "} ]");
    }
    // What the label shows in the next frames, until it rests.
    std::vector<std::string> Seen(const ObjectRef& label, double seconds, std::size_t most = 100) {
        std::vector<std::string> texts;
        const auto number = label->GetComponent<CountingLabel>();
        do {
            Frame(seconds);
            texts.push_back(TextOf(label));
        } while (number->isDirty() && texts.size() < most);
        return texts;
    }
};

TEST_F(NumberTest, WritesNumbersAsTheFormatSays) {
    // The whole column is cut to an integer first, so -0.5 becomes 0 without a minus. Exact halves
    // do not round up here (0.25 gives 0.2), and the sign is not one of the three digits of D3.
    const struct {
        double number;
        const char *format, *whole, *real;
    } rows[] = {
        {1234.5, "", "1234", "1234.5"},
        {1234.5, "N0", "1,234", "1,234"},
        {-1234.5, "F2", "-1234.00", "-1234.50"},
        {7, "D3", "007", "007"},
        {-7, "D3", "-007", "-007"},
        {0.25, "N1", "0.0", "0.2"},
        {-0.5, "N2", "0.00", "-0.50"},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(FormatNumber(static_cast<std::int64_t>(row.number), row.format), row.whole);
        EXPECT_EQ(FormatNumber(static_cast<float>(row.number), row.format), row.real);
    }
}

TEST_F(NumberTest, CountsEvenlyToTheNewValue) {
    const auto number = MakeNumber("numType: INT, format: N0");
    const ObjectRef label = &number->object();
    number->InitText(1000);
    EXPECT_EQ(TextOf(label), "1,000");
    number->SetText(1000, 1);
    EXPECT_FALSE(number->isDirty());
    number->SetText(2000, 1);
    // Steps of 200, yet the last frame goes from 1,600 to 2,000: a count ends as soon as no more
    // than one step would remain.
    EXPECT_THAT(Seen(label, 0.2), ElementsAre("1,200", "1,400", "1,600", "2,000"));

    number->SetText(1500, Number::LAST_TIME);  // down again, as fast as before
    EXPECT_THAT(Seen(label, 0.25), ElementsAre("1,875", "1,750", "1,500"));

    // Another one takes over from where the first would have led.
    number->SetText(2000, 1);
    Frame(0.1);
    EXPECT_EQ(TextOf(label), "1,550");
    number->SetText(3000, 1);
    Frame(0.1);
    // The second count starts at 2,000, not at the 1,550 on show, and adds a tenth of 1,000.
    EXPECT_EQ(TextOf(label), "2,100");
    number->SetText(std::int64_t{7}, 0);
    Frame(0.1);
    EXPECT_EQ(TextOf(label), "7");
}

TEST_F(NumberTest, ReturnsToTheValueFromWhichItHasSetOut) {
    const auto number = MakeNumber("numType: INT");
    number->InitText(100);
    number->SetText(50, 1);
    Frame(0.5);
    // The target equals the value from which the running count started. Comparing with that one
    // would drop the call and let the label go on to 50.
    number->SetText(100, 1);
    EXPECT_EQ(Seen(&number->object(), 0.5).back(), "100");
}

// Steps of 3 are lost in a single-precision number of this size.
TEST_F(NumberTest, EndsSmallChangesOfLargeAmounts) {
    const auto number = MakeAffix("numType: LONG, format: N0, prefix: <, surffix: '>'");
    // Floats near 100,000,000 lie 8 apart, so adding 100 / 30 would change nothing and the count
    // would stand still.
    for (const std::int64_t target : {100'000'100, 99'999'900}) {
        number->InitText(std::int64_t{100'000'000});
        number->SetText(target, 1, 0, Hear("done "));
        EXPECT_THAT(Seen(&number->object(), 1.0 / 30), testing::SizeIs(testing::Le(31)));
        EXPECT_EQ(TextOf(&number->object()), "<" + FormatNumber(target, "N0") + ">");
    }
    EXPECT_EQ(heard_, "done done ");
}

TEST_F(NumberTest, RestsWhileItIsHiddenAndRunsWhileTheGameIsHeld) {
    clock_.SetTimeScale(0);
    const auto number = MakeNumber("numType: INT");
    number->SetText(100, 1);
    Frame(0.1);
    number->object().SetActive(false);
    Frames(5);
    number->object().SetActive(true);
    // The hidden frames add nothing: 10 before and 10 after make 20.
    Frame(0.1);
    EXPECT_EQ(TextOf(&number->object()), "20");
}

TEST_F(NumberTest, PlaysTheAnimationOfARise) {
    Write("rise.yaml",
          "parameters: { trigger: [change] }\nstates: { rest: { on: { change: risen } }, risen: {} }");
    // The animator begins disabled, so the number has to switch it on for the trigger to have an
    // effect.
    const auto number = MakeWith<Number>(
        "components: [ Label, Number: { numType: INT }, Animator: { controller: rise, enabled: false } ]");
    const auto animator = number->GetComponent<Animator>();
    number->InitText(5);
    number->SetText(2, 1);
    Frames(2);
    EXPECT_EQ(animator->state(), "rest");
    number->SetText(9, 1);
    Frames(3);
    EXPECT_EQ(animator->state(), "risen");
}

TEST_F(NumberTest, CountsChipsToTheLastOne) {
    constexpr std::int64_t MOST = std::numeric_limits<std::int64_t>::max();
    const auto number = MakeNumber("isChip: true");
    const ObjectRef label = &number->object();
    number->SetChips(MOST, 1, Hear("lost "));
    // Chips spend one frame at the old value first. Half of 2^63 - 1 is cut to an end of 903,
    // exact to the last digit, where a double would give 904.
    EXPECT_THAT(Seen(label, 0.5, 2), ElementsAre("0", "4,611,686,018,427,387,903"));
    number->SetChips(10, 1, Hear("shown "));  // from the target of the first
    EXPECT_EQ(Seen(label, 0.25).back(), "10");

    number->SetChips(20, 0.1F, Hear("drawn "), true);
    // With true as the last argument the callback comes one frame after the final text.
    Frames(2, 0.1);
    EXPECT_EQ(TextOf(label), "20");
    EXPECT_EQ(heard_, "shown ");
    Frame();
    EXPECT_EQ(heard_, "shown drawn ");

    label->SetActive(false);
    // A hidden label does not count: text and callback come at once. An amount below zero shows as
    // 0.
    number->SetChips(-5, 1, Hear("hidden "));
    EXPECT_EQ(number->uiLabel()->text(), "0");
    EXPECT_EQ(heard_, "shown drawn hidden ");
    number->SetSIPrefix(true, 3, 1, false, true);
    EXPECT_EQ(number->GetConvertNumText(12'500'000), "12.5M");
}

TEST_F(NumberTest, AnEndCanBeginTheNextCount) {
    const auto number = MakeNumber("");
    // The callback starts a new count on the same number. The first one must be settled before the
    // call, or its end would wipe out the second.
    number->SetChips(10, 0.1F, [&] { number->SetChips(30, 0.1F, Hear("both")); });
    Frames(6, 0.1);
    EXPECT_EQ(heard_, "both");
    EXPECT_EQ(TextOf(&number->object()), "30");
    EXPECT_FALSE(number->isDirty());
}

TEST_F(NumberTest, AffixedDecimalsAreCutOffAndEaseOut) {
    const auto number = MakeAffix("decimalDigit: 2, prefix: +, surffix: '%'");
    // Digits after the second are cut, not rounded: 8.2F is stored as about 8.1999998 and gives
    // 8.19. What is cut to zero loses its minus.
    const struct {
        float value;
        const char* text;
    } rows[] = {
        {45.678F, "+45.67%"}, {45.5F, "+45.50%"}, {45, "+45.00%"},
        {1.005F, "+1.00%"},   {8.2F, "+8.19%"},   {-0.001F, "+0.00%"},
    };
    // German writes a decimal comma, but the texts keep the point on such a device too.
    for (const char* const device : {"de_DE", ""}) {
        SetDeviceCulture(device);
        for (const auto& row : rows) EXPECT_EQ(number->GetConvertNumText(row.value), row.text);
        EXPECT_EQ(FormatPercent(12.5F, "F2"), "12.50%");
    }

    number->InitText(0.0F);
    number->SetText(100.0F, 1, 0.5F, Hear("done"));
    // The same target again is ignored with its callback, and the delay of the first call still
    // holds.
    number->SetText(100.0F, 1, 0, Hear("ignored"));
    // Two frames of delay, then 100 * sin(t * 90 degrees): a quarter of the way gives 38.268, cut
    // to 38.26.
    EXPECT_THAT(Seen(&number->object(), 0.25),
                ElementsAre("+0.00%", "+0.00%", "+38.26%", "+70.71%", "+92.38%", "+100.00%"));
    EXPECT_EQ(heard_, "done");
    EXPECT_EQ(number->curFloatNum(), 100);
    // Without duration and delay the callback runs within the call, before any frame.
    number->SetText(5.0F, 0, 0, Hear(" at once"));
    EXPECT_EQ(heard_, "done at once");
}

}  // namespace
}  // namespace Kd521
