/*
 * Checks the conversion and wording of times, the timer managers, and routines and waits that run
 * over frames. A scripted clock stands in for real time: SetNow() fixes the date, Frame() lets
 * seconds pass, and the time scale separates game time from real time. Texts come from a table in
 * which a message reads as its own id, so an expected string shows which message was chosen and
 * with what number.
 */
#include "core/GlobalTimer.h"
#include "core/MsgText.h"
#include "core/Step.h"
#include "core/TimeUtil.h"
#include "tests/engine/TestWorld.h"

using namespace PjSystem;

namespace {

// Every message reads as its own id and a number.
class IdTexts : public MsgText {
public:
    // Builds the table as JSON text. The rows of the loop end in a comma, so the row added after
    // it has to close the list without one.
    IdTexts() {
        std::string rows = "[";
        for (const char* const id : {"BEFORE", "END", "DAYS", "HOURS", "MINUTES", "SECONDS", "DAYS_AGO",
                                     "DAY_AGO", "HOURS_AGO", "HOUR_AGO", "MINUTES_AGO", "MINUTE_AGO"}) {
            // Doubled braces stand for single ones in fmt. DAYS becomes the message
            // MSG_ID_GAME_LOGIN_DAYS with the text "DAYS $$_NUM_$$", whose placeholder takes the
            // number.
            rows += fmt::format(R"({{"name":"MSG_ID_GAME_LOGIN_{}","eng":"{} $$_NUM_$$"}},)", id, id);
        }
        rows += R"({"name":"MSG_ID_GAME_MESSAGE_RECEIVED","eng":"<$$_NAME_$$>"}])";
        CreateDic(0, JsonList<MsgData>(rows));
        BecomeCurrent();
    }
    LangType::ID langType() const override { return LangType::ID::MSG_LANG_TYPE_ENG; }
};

class Time : public TestWorld {
protected:
    void SetNow(DateTime now) { clock_.SetUtcTicks(now.ticks()); }

    IdTexts texts_;
};

// These count in the same ticks as DateTime::ticks(), so they can be added to one another and to
// dates.
constexpr std::int64_t SECOND = TimeUtil::NSEC_SECOND;
constexpr std::int64_t MINUTE = TimeUtil::NSEC_MINUITE;
constexpr std::int64_t HOUR = TimeUtil::NSEC_HOUR;
constexpr std::int64_t DAY = TimeUtil::NSEC_DAY;

TEST_F(Time, ConvertsClocks) {
    // A millisecond has 10,000 ticks, so 9999 ticks after the epoch still round down to 0.
    EXPECT_EQ(TimeUtil::ToUnixTime(TimeUtil::UNIX_EPOCH.ticks() + 9999), 0);
    EXPECT_EQ(TimeUtil::ToDateTime100Nano(1000), TimeUtil::UNIX_EPOCH.ticks() + SECOND);
    SetNow(DateTime(2026, 3, 5, 23));
    EXPECT_EQ(TimeUtil::GetNextDateTime(0, 0, 0), DateTime(2026, 3, 6));
    SetNow(DateTime(2026, 3, 6, 0, 30));
    // The date is that of the day after now. At 00:30 on the 6th, 04:00 therefore means the 7th,
    // though the 6th has its 04:00 still to come.
    EXPECT_EQ(TimeUtil::GetNextDateTime(4, 0, 0), DateTime(2026, 3, 7, 4));
    // The half second shows that the hour, minute and second are replaced while the fraction below
    // them is kept.
    const std::int64_t basis = DateTime(2026, 3, 5, 10, 20, 30).ticks() + SECOND / 2;
    EXPECT_EQ(TimeUtil::GetJustNextDay100NanoTics(basis),
              DateTime(2026, 3, 5, 23, 59, 59).ticks() + SECOND / 2);
}

TEST_F(Time, ReadsAndWritesDates) {
    SetNow(DateTime(2026, 3, 6, 12));
    // An empty date means today by the clock, which is why now is fixed above. Two empty texts, a
    // day that the calendar lacks (29 February 2025), an hour of 24 or trailing characters give a
    // default DateTime.
    const struct {
        const char* date;
        const char* time;
        DateTime read;
    } rows[] = {
        {"2026/1/31", "8:05", {2026, 1, 31, 8, 5}},
        {"01/31/2026", "", {2026, 1, 31}},
        {"2024-02-29", "20:00:01", {2024, 2, 29, 20, 0, 1}},
        {"", "8:05 PM", {2026, 3, 6, 20, 5}},
        {"2026-01-31T10:00:00Z", "", {2026, 1, 31, 10}},
        {"", "", {}},
        {"2025-02-29", "", {}},
        {"2025-258-20", "", {}},
        {"2025-02-20", "24:00", {}},
        {"soon", "", {}},
        {"2025-02-20x", "", {}},
    };
    for (const auto& row : rows)
        EXPECT_EQ(TimeUtil::ToDateTime(row.date, row.time), row.read) << row.date << row.time;
    const DateTime date(2026, 3, 5, 4, 6, 7);
    EXPECT_EQ(date.ToString("MMM. dd yyyy-MM-dd  HH:mm:ss"), "Mar. 05 2026-03-05  04:06:07");
    // The default format has to be one that Parse() reads back without loss for whole seconds.
    EXPECT_EQ(DateTime::Parse(date.ToString()), date);
}

TEST_F(Time, WritesSpans) {
    // Hours run on past 24 here, as a day and an hour make 25.
    EXPECT_EQ(TimeUtil::ToStrHMS(DAY + HOUR), "25:00:00");
    // The 225 hours are 9 * 24 + 9: of the 40 days, the 31 of a first month are not counted.
    EXPECT_EQ(TimeUtil::ToStrHMS(40 * DAY + 9 * HOUR), "225:00:00");
    EXPECT_EQ(TimeUtil::ToStrHMS(-1), "00:00:00");
    EXPECT_EQ(TimeUtil::ToStrDHM(2 * DAY + 3 * HOUR + 4 * MINUTE), "2D 03h 04m");
    EXPECT_EQ(TimeUtil::ToStrDHM(-1), "0d 0h 0m");
    // Months are counted as on a calendar that begins in January: 33 days are 31 and 2 more, and
    // 365 days are twelve months with no day left over.
    EXPECT_EQ(TimeUtil::ToStrMDHM(33 * DAY), "1M 02D 00h 00m");
    EXPECT_EQ(TimeUtil::ToStrMDHM(365 * DAY), "12M 00D 00h 00m");
    EXPECT_EQ(TimeUtil::ToStrHM(DAY + 3 * HOUR), "03h 00m");
    EXPECT_EQ(TimeUtil::ToStrTimeSpanMS(0), "");
    // The text is a second ahead, cut to whole seconds: 0.5 + 1 gives 1, 59.5 + 1 gives 60 or
    // "01:00", and two hours give 7201 seconds or "120:01". Zero is a case of its own and gives an
    // empty text.
    EXPECT_EQ(TimeUtil::ToStrTimeSpanMS(SECOND / 2), "00:01");
    EXPECT_EQ(TimeUtil::ToStrTimeSpanMS(SECOND * 119 / 2), "01:00");
    EXPECT_EQ(TimeUtil::ToStrTimeSpanMS(2 * HOUR), "120:01");
    // This one takes seconds and drops whole hours: 3709 - 3600 leaves 109, or 1:49. The next
    // drops whole days in the same way.
    EXPECT_EQ(TimeUtil::ToStringTimeSpanMS(3709), "01:49");
    EXPECT_EQ(TimeUtil::ToStringTimeSpanHMFormat(25 * 3600 + 240), "1h 4m");
}

TEST_F(Time, TellsThePlayerHowLongAgo) {
    SetNow(DateTime(2026, 3, 6, 12));
    // The first text has hours as its smallest unit, the second minutes, and a positive time below
    // that unit counts as 1. Ninety minutes are cut to one hour, 45 days are held at 30, and a
    // moment still to come reads as NOW.
    const struct {
        std::int64_t ago;
        const char* hours;
        const char* minutes;
    } rows[] = {
        {-SECOND, "NOW", "NOW"},
        {SECOND, "HOUR_AGO 1", "MINUTE_AGO 1"},
        {2 * MINUTE, "HOUR_AGO 1", "MINUTES_AGO 2"},
        {90 * MINUTE, "HOUR_AGO 1", "HOUR_AGO 1"},
        {5 * HOUR, "HOURS_AGO 5", "HOURS_AGO 5"},
        {DAY, "DAY_AGO 1", "DAY_AGO 1"},
        {30 * DAY, "DAYS_AGO 30", "DAYS_AGO 30"},
        {45 * DAY, "DAYS_AGO 30", "DAYS_AGO 30"},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(TimeUtil::ToIntervalStrH(TimeUtil::utcTicks() - row.ago), row.hours) << row.ago;
        EXPECT_EQ(TimeUtil::ToIntervalStrM(TimeUtil::utcTicks() - row.ago), row.minutes) << row.ago;
    }
    using No = TimeUtil::NO_TIME_TEXT;
    // Without the last flag the largest unit alone is written. With it, days and hours are joined
    // by a wide space and put into the message that the fixture writes in angle brackets.
    EXPECT_EQ(TimeUtil::ToStrTimeSpanEx(3 * DAY + HOUR, No::END, false), "DAYS 3");
    EXPECT_EQ(TimeUtil::ToStrTimeSpanEx(DAY + HOUR, No::END, true), "<DAYS 1\u3000HOURS 1>");
    EXPECT_EQ(TimeUtil::ToStrTimeSpanEx(MINUTE + SECOND, No::END, false), "MINUTES 1");
    EXPECT_EQ(TimeUtil::ToStrTimeSpanEx(SECOND, No::END, false), "SECONDS 1");
    // No number belongs to a finished time, so the placeholder stays in the test's text.
    EXPECT_EQ(TimeUtil::ToStrTimeSpanEx(0, No::END, true), "END $$_NUM_$$");
    EXPECT_EQ(TimeUtil::ToStrTimeSpanEx(-SECOND, No::NULL_, true), "");
}

TEST_F(Time, FirstManagerStaysAndLaterOnesRemoveThemselves) {
    // Before a manager exists, the static calls have to answer with empty values.
    EXPECT_FALSE(GlobalTimer::instance());
    EXPECT_EQ(GlobalTimer::unscaledDeltaTime(), 0);
    EXPECT_EQ(GlobalTimer::CreateSubTimer("load"), nullptr);

    const auto first = world_.Create("timer");
    first->AddComponent<GlobalTimer>();
    first->AddComponent<GameTime>();
    EXPECT_TRUE(GlobalTimer::CreateSubTimer("load"));
    const auto second = world_.Create("another");
    second->AddComponent<GlobalTimer>();
    // Adding a second manager destroys the object that carries it, within the call itself and
    // without waiting for a frame.
    EXPECT_FALSE(second);
    EXPECT_EQ(&GlobalTimer::instance()->object(), first.get());
    EXPECT_TRUE(GlobalTimer::GetSubTimer("load"));

    // One that is on its way out makes room, and has finished before the next begins.
    first->Destroy();
    const auto third = world_.Create("third");
    third->AddComponent<GlobalTimer>();
    // Sub timers belong to their manager, so the third starts without the first one's "load".
    EXPECT_FALSE(GlobalTimer::GetSubTimer("load"));
    Frame();
    EXPECT_EQ(&GlobalTimer::instance()->object(), third.get());
    // The GameTime went away with the first object, and the third was given none.
    EXPECT_EQ(GameTime::ticks(), 0);
    world_.Quit();
    EXPECT_FALSE(GlobalTimer::instance());
}

TEST_F(Time, FramesHaveOneTimeForAll) {
    const auto object = world_.Create("timer");
    object->AddComponent<GlobalTimer>();
    object->AddComponent<GameTime>();
    const auto real = GlobalTimer::CreateSubTimer("real");
    const auto game = GlobalTimer::CreateSubTimer("game");
    // A synced timer follows the time scale: three frames of 0.1 at half speed make 0.15, against
    // 0.3 of real time.
    game->set_isSyncTime(true);
    clock_.SetTimeScale(0.5);
    Step<std::int32_t> step;
    // The render rate is drawn frames over the frame's real time, 1 / 0.1 = 10. The second frame
    // below has no drawn frame counted and therefore gives 0.
    clock_.CountDrawnFrame();
    Frame(0.1);
    EXPECT_FLOAT_EQ(GlobalTimer::fpsRender(), 10);
    Frame(0.1);
    EXPECT_EQ(GlobalTimer::fpsRender(), 0);
    clock_.CountDrawnFrame();
    Frame(0.1);
    EXPECT_FLOAT_EQ(GlobalTimer::fpsRender(), 10);
    EXPECT_FLOAT_EQ(GlobalTimer::fpsUpdate(), 10);
    EXPECT_FLOAT_EQ(real->time(), 0.3F);
    EXPECT_FLOAT_EQ(game->time(), 0.15F);
    // The step covers the last frame alone, in scaled time: 0.1 * 0.5.
    EXPECT_FLOAT_EQ(step.CalcTime_DeltaTime(), 0.05F);
    EXPECT_EQ(GameTime::ticks(), clock_.utcTicks());
}

class Caller : public SceneObjectBase {};

TEST_F(Time, RoutinesCallBackOnRealTime) {
    const auto object = world_.Create("timer");
    object->AddComponent<GlobalTimer>();
    const auto caller = object->AddComponent<Caller>();
    std::string heard;
    bool open = false;
    // With game time standing still, whatever is heard below must have been timed by real time.
    clock_.SetTimeScale(0);
    caller->StartRoutine(TimeUtil::ExecPerSec([&] { heard += 's'; }, 1));
    caller->StartRoutine(TimeUtil::ExecTimeout([&] { heard += 't'; }, 2));
    caller->StartRoutine(TimeUtil::ExecOnEdge([&] { return open; }, [&] { heard += 'e'; }));
    // A missing callback starts no routine, so the caller gets an empty result.
    EXPECT_FALSE(caller->StartRoutine(TimeUtil::ExecPerSec(nullptr, 1)));
    // The repeating routine calls once as it starts, before a second has passed.
    EXPECT_EQ(heard, "s");
    // The frames end at 0.6, 1.2, 1.8, 2.4 and 3.0. The repeating call comes at 1.2 and 2.4, and
    // the timeout of 2 also falls due at 2.4, after the routine that was started before it.
    for (int i = 0; i < 5; ++i) Frame(0.6);
    EXPECT_EQ(heard, "ssst");
    open = true;
    Frame(0.1);
    EXPECT_EQ(heard, "ssste");
}

TEST_F(Time, WaitsFollowTheirClock) {
    std::string heard;
    // The string is passed as a parameter because a coroutine keeps its parameters in its own
    // frame, while captures would stay in the lambda object.
    const auto wait = [](std::string* heard) -> Task<> {
        co_await UnScaleTimeYield(1);
        *heard += "real ";
        co_await WaitTimeScaleYield();
        *heard += "resumed";
    };
    clock_.SetTimeScale(0);
    wait(&heard);
    Frame(0.9);
    EXPECT_EQ(heard, "");
    Frame(0.2);
    // The first wait ended at 0.9 + 0.2 seconds. However long this frame is, the second wait goes
    // on until the time scale leaves zero.
    Frame(5);
    EXPECT_EQ(heard, "real ");
    clock_.SetTimeScale(1);
    Frame();
    EXPECT_EQ(heard, "real resumed");
}

}  // namespace
