// Labels that follow the time.
#include "core/MsgText.h"
#include "core/TimeUtil.h"
#include "tests/ui/widget/WidgetTest.h"
#include "ui/widget/numbers/UICountDownTimer.h"
#include "ui/widget/numbers/UIDotCountingLabel.h"
#include "ui/widget/numbers/UITimerLabelForEndTime.h"

namespace Kd521 {
namespace {

// Checks labels driven by time: one that runs to an end time, one that counts seconds down and one
// that moves dots. End times are absolute ticks that In() makes from the test clock, and the
// frames move that clock on. So a test starts a label, steps frames and compares the text, or the
// words that callbacks left in heard_.
constexpr std::int64_t SECOND = TimeUtil::NSEC_SECOND, HOUR = TimeUtil::NSEC_HOUR, DAY = TimeUtil::NSEC_DAY;

class TimerTest : public WidgetTest {
protected:
    Ref<UITimerLabelForEndTime> MakeTimer(const std::string& fields = "") {
        return MakeWith<UITimerLabelForEndTime>("components: [ Label, UITimerLabelForEndTime: { label: ., " +
                                                fields + "} ]");
    }
    // Reads the clock at the moment of the call, so an end made within a callback counts from
    // then.
    std::int64_t In(std::int64_t ticks) const { return clock_.utcTicks() + ticks; }
};

TEST_F(TimerTest, ShowsWhatIsLeftAndTurnsRedTowardsTheEnd) {
    // The limit is 2 hours, with the -5 minutes counting as 0. Taken as they are, they would move
    // it to 1:55:00 and leave 01:59:59 white. Exactly 2 hours is not red yet.
    const auto timer = MakeTimer("hurryUpDay: 0, hurryUpHour: 2, hurryUpMinute: -5");
    EXPECT_EQ(timer->leftTime(), 0);
    const struct {
        std::int64_t left;
        const char* text;
        bool isRed;
    } rows[] = {
        {2 * HOUR, "02:00:00", false},         {2 * HOUR - SECOND, "01:59:59", true},
        {2 * DAY + HOUR, "2D 01h 00m", false}, {0, "00:00:00", false},
        {-5 * SECOND, "00:00:00", false},
    };
    for (const auto& row : rows) {
        // One timer serves all the rows, so a start must also turn a red label white again.
        timer->StartTimer(In(row.left));
        EXPECT_EQ(TextOf(&timer->object()), row.text);
        EXPECT_EQ(timer->GetComponent<Label>()->color(),
                  row.isRed ? UITimerLabelForEndTime::HURRY_RED : WHITE)
            << row.text;
    }
}

TEST_F(TimerTest, OneRoutineTicksAndCallsBackOnce) {
    clock_.SetTimeScale(0);
    const auto timer = MakeTimer();
    timer->StartTimer(In(2 * SECOND), Hear("replaced "));
    timer->StartTimer(In(3 * SECOND), [&] {
        heard_ += "first ";
        // This start comes from within the end of the count before and must survive it. 3 + 2
        // seconds fit into the 10 that follow.
        timer->StartTimer(In(2 * SECOND), Hear("second "));
    });
    Frames(20, 0.5);
    EXPECT_EQ(heard_, "first second ");

    // An end that has already come calls back within StartTimer.
    timer->StartTimer(In(0), Hear("at once "));
    EXPECT_EQ(heard_, "first second at once ");
    timer->object().SetActive(false);
    timer->StartTimer(In(HOUR), Hear("hidden "));
    EXPECT_EQ(timer->leftTime(), HOUR);
}

TEST_F(TimerTest, AWatchedTimerGoesOnWhileItIsHidden) {
    const auto timer = MakeTimer();
    timer->StartTimerObservable(In(HOUR), Hear("first "));
    // A second call during a count moves the end to 3 seconds but keeps the first callback. With
    // the end still an hour away, nothing would be heard in the 5 seconds below.
    timer->StartTimerObservable(In(3 * SECOND), Hear("never "));
    timer->object().SetActive(false);
    Frames(10, 0.5);
    EXPECT_EQ(heard_, "first ");
    // Once the count has ended, a new callback is taken, even though the label is still hidden.
    timer->StartTimerObservable(In(SECOND), Hear("again "));
    Frames(10, 0.5);
    EXPECT_EQ(heard_, "first again ");
}

TEST_F(TimerTest, CountsWholeSecondsDown) {
    const auto make = [&](const char* fields) {
        const auto timer = MakeWith<UICountDownTimer>(
            fmt::format("components: [ Label, UICountDownTimer: {{ countTime: 2, {} }} ]", fields));
        timer->StartCountDown(Hear("over "));
        EXPECT_EQ(TextOf(&timer->object()), "2");
        return timer;
    };
    const auto game = make("useScaledTime: true"), real = make("useScaledTime: false");
    clock_.SetTimeScale(0);
    std::string seen;
    // Seconds are rounded up: 1.5 shows 2, while 1 and 0.5 show 1. The frames after the end stay
    // at 0 and do not call back again.
    for (int i = 0; i < 6; ++i) {
        Frame(0.5);
        seen += TextOf(&real->object());
    }
    EXPECT_EQ(seen, "211000");
    EXPECT_EQ(heard_, "over ");
    EXPECT_EQ(TextOf(&game->object()), "2");
}

TEST_F(TimerTest, DotsGoOnWhereTheyWere) {
    // Holds the one text that the label looks up. It is the current dictionary until the test
    // ends.
    struct Texts : MsgText {
        Texts() {
            BecomeCurrent();
            CreateDic(0, JsonList<MsgData>(R"([{"name":"WAIT","type":1,"eng":"Wait"}])"));
        }
        ~Texts() override { EndCurrent(); }
        LangType::ID langType() const override { return LangType::ID::MSG_LANG_TYPE_ENG; }
    } texts;
    const auto dots =
        MakeWith<UIDotCountingLabel>("components: [ Label: { text: '-' }, UIDotCountingLabel ]");
    const ObjectRef label = &dots->object();
    Frame();
    // Without a message the label keeps its own text.
    EXPECT_EQ(TextOf(label), "-");
    dots->set_messageID("WAIT");
    const auto next = [&] {
        Frame(0.5);
        return TextOf(label);
    };
    // Spaces fill the three places, so the text keeps its length while the dots change.
    EXPECT_EQ(next(), "Wait   ");
    EXPECT_EQ(next(), "Wait.  ");
    label->SetActive(false);
    Frame();
    label->SetActive(true);
    // Hidden after one dot, it goes on with two instead of beginning again.
    EXPECT_EQ(next(), "Wait.. ");
    EXPECT_EQ(next(), "Wait...");
    EXPECT_EQ(next(), "Wait   ");
}

}  // namespace
}  // namespace Kd521
