// Terms: what the server says of them, and what the tables say.
#include "data/event/EventScheduleManager.h"
#include "data/event/ScheduleDataMamager.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;

constexpr std::int64_t MINUTE = TimeUtil::NSEC_MINUITE;
// The server gives times in milliseconds since the Unix epoch, while the schedule compares ticks.
// Ticks(0) is the epoch itself, and adding or taking away 1 moves by the smallest step, which the
// rows below use to probe both sides of a limit.
constexpr std::int64_t Ticks(std::int64_t milliseconds) {
    return TimeUtil::UNIX_EPOCH.ticks() + milliseconds * TimeUtil::MSEC_TO_NSEC;
}

class Schedule : public DataTest {
protected:
    static void Create(const char* json) { Work::schedule()->CreateSchedules(JsonConverter(json)); }
};

// A term is a list of [start, end] pairs, and an end of 0 means that the span stays open. The
// start belongs to the span, the end does not. SALE is open twice over from 2000 ms to 5000 ms,
// and there the first pair decides: one tick before 5000 the time left is 1. At 5000 the second
// pair takes over and gives the code for endless time.
TEST_F(Schedule, TheFirstOpenSpanOfATermCounts) {
    Create(R"({"SALE": [[1000, 5000], ["2000.9", 0]], "LATER": [[9000, 0]], "HALF": [[1], [0, -1]]})");
    const ScheduleWork& schedule = *Work::schedule();
    const struct {
        std::int64_t time;
        bool isValid;
        std::int64_t remaining;
    } rows[] = {{Ticks(1000) - 1, false, 0},
                {Ticks(1000), true, 4000 * TimeUtil::MSEC_TO_NSEC},
                {Ticks(5000) - 1, true, 1},
                {Ticks(5000), true, ScheduleWork::REMAIN_TIME_INFINIT_CODE}};
    for (const auto& row : rows) {
        EXPECT_EQ(schedule.IsValid("SALE", row.time), row.isValid) << row.time;
        EXPECT_EQ(schedule.GetRemainingTime("SALE", row.time), row.remaining) << row.time;
    }
    // The start came as the text "2000.9": text is read as a number, and the part below a
    // millisecond is dropped.
    EXPECT_EQ(schedule.schedules().at("SALE")[1].start, Ticks(2000));
    // Time 0 lies before the lone 1, so it is the pair [0, -1] that opens the term: an end below
    // zero does not close it.
    EXPECT_TRUE(schedule.IsValid("HALF", Ticks(0)));

    // A later answer replaces the spans of the terms it names and leaves the others. SALE loses
    // its endless second pair and is closed at 5000, while LATER is still known.
    Create(R"({"SALE": [[1000, 2000]]})");
    EXPECT_FALSE(schedule.IsValid("SALE", Ticks(5000)));
    EXPECT_TRUE(schedule.IsValid("LATER", Ticks(9000)));
}

TEST_F(Schedule, TheGateIsOpenForWhatNamesNoTerm) {
    // The gate takes no time as an argument, so the clock has to be set first. It stands exactly
    // on the start of NOW, which counts as open.
    clock().SetUtcTicks(Ticks(1000));
    Create(R"({"NOW": [[1000, 3000]]})");
    Frame(0);
    EXPECT_TRUE(EventScheduleManager::IsValid("NOW"));
    EXPECT_EQ(Work::schedule()->GetEndTime("NOW"), Ticks(3000));
    EXPECT_FALSE(EventScheduleManager::IsValid("NEVER"));
    EXPECT_TRUE(EventScheduleManager::IsValid(""));
    // A time left of 0 does not mean closed here: the gate has just said that it is open. Callers
    // have to ask IsValid first.
    EXPECT_EQ(EventScheduleManager::GetRemainingTime(""), 0);
    EXPECT_FALSE(Work::schedule()->IsValid(""));
}

// One round takes 60 + 30 = 90 minutes. Unlike the spans of a term, the window leaves out its
// first tick and includes its last: open from 1 tick to 60 minutes after the start, closed up to
// and including 90 minutes, then open again. An end of 0 sets no limit, but a real end closes the
// window on its own tick. With both lengths 0 nothing repeats, and the start itself is open, too.
TEST(RepeatingWindow, OpensJustAfterEachStart) {
    constexpr std::int64_t OPEN = 60 * MINUTE, CLOSED = 30 * MINUTE, START = 1000 * MINUTE;
    const struct {
        std::int64_t since, end, valid, interval;
        bool isOpen;
    } rows[] = {{-1, 0, OPEN, CLOSED, false},
                {0, 0, OPEN, CLOSED, false},
                {1, 0, OPEN, CLOSED, true},
                {OPEN, 0, OPEN, CLOSED, true},
                {OPEN + 1, 0, OPEN, CLOSED, false},
                {OPEN + CLOSED, 0, OPEN, CLOSED, false},
                {OPEN + CLOSED + 1, 0, OPEN, CLOSED, true},
                {OPEN, START + OPEN, OPEN, CLOSED, false},
                {0, 0, 0, 0, true},
                {9 * OPEN, 0, 0, 0, true}};
    for (const auto& row : rows) {
        EXPECT_EQ(
            EventScheduleManager::STP_CheckValid(START + row.since, START, row.end, row.valid, row.interval),
            row.isOpen)
            << row.since;
    }
}

TEST_F(Schedule, TheTablesKnowUnionsAndTimes) {
    // A row with an empty unionID continues the union above it, so p2 belongs to U1. The last row
    // names U1 again after U2 has begun and is not added to it, which is why Dp4 is missing from
    // the expected parts.
    tables["term/termUnionParam"] =
        R"([{"unionID": "U1", "unionType": "ANY", "dataType": "A", "paramID": "p1"},
        {"unionID": "", "dataType": "B", "paramID": "p2"}, {"unionID": "U2", "dataType": "C", "paramID": "p3"},
        {"unionID": "U1", "dataType": "D", "paramID": "p4"}])";
    // The lengths are minutes and may come as text or as a number.
    tables["term/scheduledTimeParam"] = R"([{"timeID": "T", "startDate": "2026/01/01", "startTime": "10:00",
        "endDate": "2026/01/02", "endTime": "", "validTime": "60", "intervalTime": 30}])";
    tables["term/userTermParam"] = R"([{"timeID": "N", "timePoint": "LOGIN", "time": "7"}])";
    Load<ScheduleDataMamager>();

    std::vector<std::string> parts;
    for (const char* const id : {"U1", "U2", "U3"}) {
        const TermUnionParamData terms = ScheduleDataMamager::GetTermUnionParam(id);
        // No row names U3, so its result is null and has no list to walk through.
        if (terms.IsNull()) continue;
        for (const auto data : terms.unionDataList()) parts.push_back(data.dataType() + data.scheduleID());
    }
    EXPECT_THAT(parts, ElementsAre("Ap1", "Bp2", "Cp3"));

    const ScheduledTimeParamData time = ScheduleDataMamager::GetScheduleParam("T");
    // The window opens at 10:00 for 60 minutes, and 11:00 is its last tick. At 11:15, 75 minutes
    // in, the pause runs. Midnight is 840 minutes in, 30 into the tenth round, and would be open,
    // but an end date without a time ends as that day begins.
    EXPECT_TRUE(time.IsValidNow(DateTime(2026, 1, 1, 11, 0)));
    EXPECT_FALSE(time.IsValidNow(DateTime(2026, 1, 1, 11, 15)));
    EXPECT_FALSE(time.IsValidNow(DateTime(2026, 1, 2, 0, 0)));
    EXPECT_EQ(ScheduleDataMamager::GetUserTermParam("N").time(), 7);
}

}  // namespace
}  // namespace Kd521
