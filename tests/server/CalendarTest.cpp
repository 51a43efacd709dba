// What the calendar says of a year.
#include "server/Calendar.h"

#include <gtest/gtest.h>

#include <fstream>

#include "core/JsonText.h"
#include "core/TimeUtil.h"
#include "server/Days.h"
#include "tests/engine/TemporaryFolder.h"

using namespace server;

namespace {

// Turns a written date into the unix time that the calendar works with. The tests write a calendar
// file, open a Bucket and MasterData on it, and ask which terms are open at a time, in which
// round, and which stage event is the current one. The files must be written before the Bucket is
// opened. The last test reads the server's own tables instead.
std::int64_t Time(std::string_view date) {
    return PjSystem::TimeUtil::ToUnixTime(PjSystem::DateTime::Parse(date).value().ticks());
}

TEST(Calendar, OpensTermsAndNumbersTheirRounds) {
    const engine::TemporaryFolder folder;
    std::filesystem::create_directories(folder.path() / "data/term");
    // A term without "returns" comes once, and one without "lasts" does not end. "1y" goes by the
    // calendar: 40 years after 2025-05-01 is 2065-05-01, round 41, although ten leap days lie in
    // between.
    std::ofstream(folder.path() / "data/term/calendar.json") << R"([
        {"termID": "SALE", "start": "2026-01-30", "lasts": "3d", "returns": "28d"},
        {"termID": "HOUR", "start": "2026-02-01 18:00", "lasts": "1h", "returns": "1d"},
        {"termID": "ONCE", "start": "2026-06-01", "lasts": "10d"},
        {"termID": "EVER", "start": "2026-06-01"},
        {"termID": "YEAR", "start": "2025-05-01", "lasts": "14d", "returns": "1y"}
    ])";
    Bucket bucket(folder.path() / "data");
    MasterData data(bucket);
    // SALE begins on 01-30 and again 28 days later, on 02-27, with round 2. On 12-31, 335 days
    // have passed: 11 whole returns, so round 12, and the 27 days left over are past the three on
    // which it is open.
    const struct {
        const char* term;
        const char* time;
        bool isOpen;
        // 0 before the first start. A round keeps its number after it has closed, until the next
        // one begins.
        std::int64_t round;
    } rows[] = {
        {"SALE", "2026-01-29 23:59:59", false, 0},
        {"SALE", "2026-01-30", true, 1},
        {"SALE", "2026-02-01 23:59:59", true, 1},
        {"SALE", "2026-02-02", false, 1},
        {"SALE", "2026-02-27", true, 2},
        {"SALE", "2026-12-31", false, 12},
        {"HOUR", "2026-03-01 18:30", true, 29},
        {"HOUR", "2026-03-01 19:00", false, 29},
        {"ONCE", "2026-06-10", true, 1},
        {"ONCE", "2026-06-11", false, 1},
        {"EVER", "2026-05-31", false, 0},
        {"EVER", "2026-12-31", true, 1},
        {"YEAR", "2026-04-30 23:59:59", false, 1},
        {"YEAR", "2028-04-30 23:59:59", false, 3},
        {"YEAR", "2028-05-01", true, 4},
        {"YEAR", "2065-05-14", true, 41},
        {"", "2026-01-01", true, 0},
        {"NONE", "2026-01-01", false, 0},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(IsOpen(data, row.term, Time(row.time)), row.isOpen) << row.term << " " << row.time;
        const auto round = FindRound(data, row.term, Time(row.time));
        // A term that has not begun, or that the calendar does not know, has no round, which the
        // rows write as 0.
        EXPECT_EQ(round ? round->number : 0, row.round) << row.term << " " << row.time;
    }

    // Spans that run now or begin within about 28 days. SALE has the one that is open and the one
    // of 02-27, but not that of 03-27; HOUR has a start on each day from 02-01 to 02-28; ONCE, in
    // June, is too far off.
    const Fields schedules(Schedules(data, Time("2026-02-01")));
    const auto spans = [&](const char* term) { return PjSystem::WriteJson(List(schedules.Items(term))); };
    EXPECT_EQ(spans("SALE"), fmt::format("[[{},{}],[{},{}]]", Time("2026-01-30"), Time("2026-02-02"),
                                         Time("2026-02-27"), Time("2026-03-02")));
    EXPECT_EQ(schedules.Items("HOUR").size(), 28U);
    EXPECT_EQ(spans("ONCE"), "[]");
    // An end of 0 means that the term has none.
    EXPECT_EQ(PjSystem::WriteJson(Schedules(data, Time("2026-12-01")).entries()->Find("EVER")[0]),
              fmt::format("[[{},0]]", Time("2026-06-01")));

    std::ofstream(folder.path() / "data/term/calendar.json") << R"([
        {"termID": "SALE", "start": "soon"}, {"termID": "EVER", "start": "2026-06-01"}
    ])";
    // A new Bucket, since the file has been replaced. A start that cannot be read closes that term
    // alone, and the other one is still listed.
    Bucket faulty(folder.path() / "data");
    MasterData unreadable(faulty);
    EXPECT_FALSE(IsOpen(unreadable, "SALE", Time("2026-12-01")));
    EXPECT_EQ(Schedules(unreadable, Time("2026-12-01")).entries()->list.size(), 1U) << "without the other";
}

// It has been prolonged, and is still shown as ended.
TEST(Calendar, OpensTheNextEventBesideTheLastOne) {
    const engine::TemporaryFolder folder;
    for (const char* const part : {"term", "stageEvent"})
        std::filesystem::create_directories(folder.path() / "data" / part);
    std::ofstream(folder.path() / "data/term/calendar.json") << R"([
        {"termID": "FIRST", "start": "2026-01-01", "lasts": "12d"},
        {"termID": "NEXT", "start": "2026-01-13", "lasts": "10d"}
    ])";
    std::ofstream(folder.path() / "data/stageEvent/stageEventData.json")
        << R"([{"eventID": "FIRST"}, {"eventID": "NEXT"}])";
    Bucket bucket(folder.path() / "data");
    MasterData data(bucket);
    // Twelve days from the 1st end with the 12th. On the 13th the first event could still be shown
    // as ended, but the one that is open goes before it.
    EXPECT_EQ(CurrentStageEvent(data, Time("2026-01-12"))->id, "FIRST");
    EXPECT_EQ(CurrentStageEvent(data, Time("2026-01-13"))->id, "NEXT");
}

TEST(Calendar, AlwaysHasAnEventAndAnnouncesTheNext) {
    Bucket bucket(SOURCE_ROOT "/server/data");
    MasterData data(bucket);
    std::set<std::pair<std::string, std::int64_t>> rounds;
    // The start of the round that runs on New Year's Day, so that day 0 below is the first day of
    // a round.
    const std::int64_t first = CurrentStageEvent(data, Time("2026-01-01"))->round.span.start;
    for (std::int64_t day = 0; day < 360; ++day) {
        const std::int64_t time = first + day * DAY;
        const auto event = CurrentStageEvent(data, time);
        ASSERT_TRUE(event) << day;
        rounds.emplace(event->id, event->round.number);
        // Ten days open and two more on which the event is still the current one but closed: days
        // 10 and 11 of each twelve.
        EXPECT_EQ(IsOpen(data, event->id, time), day % 12 < 10) << day;

        const auto events = StageEvents(data, time);
        // Some event has to begin at the very moment at which the current one is no longer shown,
        // so there is no gap.
        EXPECT_TRUE(std::ranges::any_of(events, [&](const auto& next) {
            return next.round.span.start == event->displayEnd();
        })) << day;
    }
    // 360 / 12 = 30. The number of the round is part of the pair because an event comes back under
    // the same id.
    EXPECT_EQ(rounds.size(), 30U) << "twelve days each";
}

}  // namespace
