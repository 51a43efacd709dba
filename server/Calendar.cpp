/*
 * Works out from calendar rows and a given time which round of a term runs, which ones come soon
 * and which stage event is current. A row is parsed into a Cycle, whose NumberAt turns a time into
 * a round number and whose At turns a number into a span. Nothing is stored, so the same rows and
 * time give the same answer. Times are in milliseconds since 1970, and an end of 0 means that the
 * term does not close.
 */
#include "server/Calendar.h"

#include <charconv>
#include <chrono>

#include "core/JsonText.h"
#include "core/TimeUtil.h"
#include "engine/Log.h"
#include "server/Days.h"
#include "server/Report.h"

namespace server {
namespace {

constexpr std::int64_t ANNOUNCED = 28 * DAY;
constexpr std::int64_t SHOWN_AS_ENDED = 2 * DAY;

// Never returns; the result type lets it stand in the expressions of its callers.
std::int64_t Unreadable(const Fields& row, const char* key) {
    throw engine::ArgumentError(
        fmt::format("the calendar cannot read \"{}\" of {}: {}", key, row.Text("termID"), row.Text(key)));
}

// "10d" or "6h"; 0 when there is none.
std::int64_t Duration(const Fields& row, const char* key) {
    const std::string& text = row.Text(key);
    if (text.empty()) return 0;
    std::int64_t count = 0;
    const char* const end = text.data() + text.size();
    const char* const unit = std::from_chars(text.data(), end, count).ptr;
    // The unit must be the last character: for "10d" from_chars stops at "d" with 10, while "10",
    // "10dx" and "0d" are refused. Testing unit + 1 == end first keeps *unit from reading past the
    // text.
    if (count > 0 && unit + 1 == end && *unit == 'd') return count * DAY;
    if (count > 0 && unit + 1 == end && *unit == 'h') return count * HOUR;
    return Unreadable(row, key);
}

// The same day and time of a later year.
std::int64_t AfterYears(std::int64_t time, std::int64_t count) {
    using namespace std::chrono;
    const sys_days day = floor<days>(sys_time<milliseconds>(milliseconds(time)));
    year_month_day date = year_month_day(day) + years(count);
    // A year after 2024-02-29 this gives 2025-02-28. The count runs from the first round, so 2028
    // has the 29th again.
    if (!date.ok()) date = date.year() / date.month() / last;  // February 29
    return time + (sys_days(date) - day).count() * DAY;
}

// A row of the calendar.
struct Cycle {
    // Members are initialized in the order of their declaration, so isYearly must stay declared
    // before returns, which reads it.
    explicit Cycle(const Fields& row)
        : term(row.Text("termID")),
          lasts(Duration(row, "lasts")),
          isYearly(row.Text("returns") == "1y"),
          returns(isYearly ? LONGEST_YEAR : Duration(row, "returns")) {
        const auto date = PjSystem::DateTime::Parse(row.Text("start"));
        start = date ? PjSystem::TimeUtil::ToUnixTime(date->ticks()) : Unreadable(row, "start");
    }

    bool HasRound(std::int64_t number) const { return number == 1 || (number > 1 && returns > 0); }
    Round At(std::int64_t number) const {
        // Round 1 begins at start itself: with "7d", round 3 begins 14 days later.
        const std::int64_t begin = isYearly ? AfterYears(start, number - 1) : start + (number - 1) * returns;
        return {number, {begin, lasts == 0 ? 0 : begin + lasts}};
    }
    // The number of the last round that has begun; 0 before the first.
    std::int64_t NumberAt(std::int64_t time) const {
        if (time < start) return 0;
        // For yearly terms the division by 366 days can only come out too low, and the loop below
        // makes up for it. From 2025-07-01 to 2027-07-01 are 730 days: 730 / 366 + 1 is 2, but
        // round 3 has just begun, so the result is 3.
        std::int64_t number = returns == 0 ? 1 : (time - start) / returns + 1;
        while (isYearly && At(number + 1).span.start <= time) ++number;
        return number;
    }

    static constexpr std::int64_t LONGEST_YEAR = 366 * DAY;

    std::string term;
    std::int64_t start = 0;
    std::int64_t lasts = 0;
    bool isYearly = false;
    std::int64_t returns = 0;
};

// A term whose row cannot be read never opens, but fails no call. The log tells of it with each login.
std::optional<Cycle> ReadCycle(const Fields& row, bool isLogin = false) {
    std::string fault;
    try {
        return Cycle(row);
    } catch (const Refusal&) {
        fault = "the calendar has a number in place of a text: " + PjSystem::WriteJson(row.record());
    } catch (const engine::ArgumentError& error) {
        fault = error.what();
    }
    if (isLogin) Report(fault);
    return std::nullopt;
}

std::optional<Cycle> FindCycle(MasterData& data, const std::string& term) {
    const Fields row = data.Find("term/calendar", "termID", term);
    return row ? ReadCycle(row) : std::nullopt;
}

bool IsOver(const Term& span, std::int64_t time) {
    // The end is the first moment outside the span.
    return span.end != 0 && span.end <= time;
}

}  // namespace

std::optional<Round> FindRound(MasterData& data, const std::string& term, std::int64_t time) {
    const auto cycle = FindCycle(data, term);
    const std::int64_t number = cycle ? cycle->NumberAt(time) : 0;
    return number == 0 ? std::nullopt : std::optional(cycle->At(number));
}

bool IsOpen(MasterData& data, const std::string& term, std::int64_t time) {
    if (term.empty()) return true;
    const auto round = FindRound(data, term, time);
    // FindRound also gives a round that has ended, hence the second test.
    return round && !IsOver(round->span, time);
}

bool IsEventOpen(MasterData& data, std::string_view event, std::int64_t time) {
    const Fields row = data.Find("event/eventParam", "name", event);
    return row && IsOpen(data, row.Text("termID"), time);
}

JsonValue Schedules(MasterData& data, std::int64_t time) {
    JsonValue schedules = Record();
    for (const Fields& row : data.Rows("term/calendar")) {
        const auto cycle = ReadCycle(row, true);
        if (!cycle) continue;
        std::vector<JsonValue> spans;
        // Starts with the round that began last, or with round 1 before the first. With "returns"
        // of 7d and "lasts" of 2d, at day 10 round 2 (days 7 to 9) is over, rounds 3 to 6 (from
        // days 14 to 35) are listed, and round 7 at day 42 lies beyond day 38.
        for (std::int64_t number = std::max<std::int64_t>(cycle->NumberAt(time), 1); cycle->HasRound(number);
             ++number) {
            const Term span = cycle->At(number).span;
            if (span.start >= time + ANNOUNCED) break;
            if (!IsOver(span, time)) spans.push_back(List({span.start, span.end}));
        }
        schedules.entries()->Put(cycle->term, List(std::move(spans)));
    }
    return schedules;
}

std::int64_t StageEvent::displayEnd() const {
    return round.span.end + SHOWN_AS_ENDED;
}

JsonValue EventRecord(const StageEvent& event) {
    JsonValue record = Record({
        {"startDate", event.round.span.start},
        {"endDate", event.round.span.end},
        {"distributeDate", event.round.span.end},
        {"displayEndDate", event.displayEnd()},
    });
    for (const auto& entry : event.row.record().entries()->list)
        record.entries()->Put(entry.key->text, entry.value);
    return record;
}

std::vector<StageEvent> StageEvents(MasterData& data, std::int64_t time) {
    std::vector<StageEvent> events;
    for (const Fields& row : data.Rows("stageEvent/stageEventData")) {
        const std::string& id = row.Text("eventID");
        const auto cycle = FindCycle(data, id);
        if (!cycle) continue;
        std::int64_t number = std::max<std::int64_t>(cycle->NumberAt(time), 1);
        // An event of 14 days gives way to its next round 16 days after its start. One that comes
        // once has no further round then and drops out.
        if (StageEvent{id, cycle->At(number), row}.displayEnd() <= time) ++number;
        if (cycle->HasRound(number)) events.push_back({id, cycle->At(number), row});
    }
    return events;
}

std::optional<StageEvent> CurrentStageEvent(MasterData& data, std::int64_t time) {
    std::optional<StageEvent> current;
    for (StageEvent& event : StageEvents(data, time)) {
        const std::int64_t start = event.round.span.start;
        // The list also holds coming events, which are skipped here. Of two that began together,
        // the first in the list stays.
        if (start <= time && (!current || current->round.span.start < start)) current = std::move(event);
    }
    return current;
}

}  // namespace server
