/*
 * Turns ticks into dates and into texts for the player, and runs callbacks after a wait. Moments
 * are measured against utcTicks; the interval texts take the difference, choose a unit and fetch
 * the wording from MsgText by id. Most clock-like texts read a span as a DateTime, whose days,
 * months and years count from 1, and therefore take 1 off.
 */
#include "core/TimeUtil.h"

#include "core/GlobalTimer.h"
#include "core/MsgText.h"
#include "engine/World.h"

namespace PjSystem {
namespace {

std::string Text(std::string_view id) {
    return MsgText::GetText(id);
}
std::string Text(std::string_view id, std::int64_t number) {
    return MsgText::ReplaceNum(Text(id), number);
}

// Callers pass at least one whole day. Longer absences are capped: 45 days read as 30.
std::string DaysAgo(std::int64_t span) {
    constexpr std::int64_t MOST = 30;
    const std::int64_t days = std::min(span / TimeUtil::NSEC_DAY, MOST);
    return days == 1 ? Text("MSG_ID_GAME_LOGIN_DAY_AGO", 1) : Text("MSG_ID_GAME_LOGIN_DAYS_AGO", days);
}

}  // namespace

std::int64_t TimeUtil::utcTicks() {
    // Falls back to the machine's clock, so that times can be had before a world exists.
    return World::exists() ? World::current().clock().utcTicks() : MachineClock::MachineUtcTicks();
}

DateTime TimeUtil::ToDateTime(std::string_view date, std::string_view time) {
    // Without a date there must be no leading space before the time.
    const std::string_view space = date.empty() ? "" : " ";
    return DateTime::Parse(fmt::format("{}{}{}", date, space, time)).value_or(DateTime());
}

std::int64_t TimeUtil::GetJustNextDay100NanoTics(std::int64_t basis) {
    const DateTime time(basis);
    // Fills up each unit: 22:58:57 gets 1 hour, 1 minute and 2 seconds and becomes 23:59:59.
    return basis + (23 - time.hour()) * NSEC_HOUR + (59 - time.minute()) * NSEC_MINUITE +
           (59 - time.second()) * NSEC_SECOND;
}

DateTime TimeUtil::GetNextDateTime(std::int32_t hour, std::int32_t minute, std::int32_t second) {
    // The division drops the time of day, which leaves midnight. The result is tomorrow even when
    // the given time is still ahead today.
    const std::int64_t tomorrow = (utcTicks() / NSEC_DAY + 1) * NSEC_DAY;
    return DateTime(tomorrow + hour * NSEC_HOUR + minute * NSEC_MINUITE + second * NSEC_SECOND);
}

// ---- Spans as texts

std::string TimeUtil::ToStrHMS(DateTime span) {
    // 25 hours read as day 2, 01:00, which gives (2 - 1) * 24 + 1 = 25.
    return fmt::format("{:02}:{:02}:{:02}", (span.day() - 1) * 24 + span.hour(), span.minute(),
                       span.second());
}

std::string TimeUtil::ToStrDHM(DateTime span) {
    return fmt::format("{}D {:02}h {:02}m", span.day() - 1, span.hour(), span.minute());
}

std::string TimeUtil::ToStrMDHM(DateTime span) {
    // 33 days read as 3 February of year 1: one month and two days.
    const std::int32_t months = 12 * (span.year() - 1) + span.month() - 1;
    return fmt::format("{}M {:02}D {:02}h {:02}m", months, span.day() - 1, span.hour(), span.minute());
}

std::string TimeUtil::ToStrHM(std::int64_t ticks) {
    const DateTime span(ticks);
    return fmt::format("{:02}h {:02}m", span.hour(), span.minute());
}

std::string TimeUtil::ToStrTimeSpanMS(std::int64_t ticks) {
    if (ticks <= 0) return {};
    // The second that has begun counts in full: 4.2 seconds left show as 00:05, and the last one
    // as 00:01 until the text goes empty.
    const std::int64_t seconds = ticks / NSEC_SECOND + 1;
    return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

std::string TimeUtil::ToStringTimeSpanMS(std::int64_t seconds) {
    // Whole hours are dropped: 3909 seconds are 65 minutes and 9 seconds and show as 05:09.
    return fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60);
}

std::string TimeUtil::ToStringTimeSpanHMFormat(std::int64_t seconds) {
    return fmt::format("{}h {}m", seconds / 3600 % 24, seconds / 60 % 60);
}

// ---- Localised texts

std::string TimeUtil::ToIntervalStrH(std::int64_t lastLoginTicks) {
    const std::int64_t span = utcTicks() - lastLoginTicks;
    if (span <= 0) return "NOW";
    if (span >= NSEC_DAY) return DaysAgo(span);
    const std::int64_t hours = span / NSEC_HOUR;
    // Less than an hour also reads as one hour; ToIntervalStrM keeps such spans from coming here.
    return hours > 1 ? Text("MSG_ID_GAME_LOGIN_HOURS_AGO", hours) : Text("MSG_ID_GAME_LOGIN_HOUR_AGO", 1);
}

std::string TimeUtil::ToIntervalStrM(std::int64_t lastLoginTicks) {
    const std::int64_t span = utcTicks() - lastLoginTicks;
    // Future moments and spans from an hour up are left to ToIntervalStrH, so only 1 to 59 minutes
    // are worded below, with anything under a minute shown as one.
    if (span <= 0 || span >= NSEC_HOUR) return ToIntervalStrH(lastLoginTicks);
    const std::int64_t minutes = span / NSEC_MINUITE;
    return minutes > 1 ? Text("MSG_ID_GAME_LOGIN_MINUTES_AGO", minutes)
                       : Text("MSG_ID_GAME_LOGIN_MINUTE_AGO", 1);
}

std::string TimeUtil::ToStrTimeSpanEx(std::int64_t ticks, NO_TIME_TEXT noTimeText, bool isAddAgo) {
    const std::int64_t days = ticks / NSEC_DAY;
    const std::int64_t hours = ticks / NSEC_HOUR % 24;
    const std::int64_t minutes = ticks / NSEC_MINUITE % 60;
    const std::int64_t seconds = ticks / NSEC_SECOND % 60;
    std::string text;
    if (days > 0) {
        text = Text("MSG_ID_GAME_LOGIN_DAYS", days);
        // Hours matter only for short spans: 2 days 5 hours show both, 3 days 5 hours just the
        // days. The smaller units are dropped in every case.
        if (days < 3) text += "\u3000" + Text("MSG_ID_GAME_LOGIN_HOURS", hours);
    } else if (hours > 0) {
        text = Text("MSG_ID_GAME_LOGIN_HOURS", hours);
    } else if (minutes > 0) {
        text = Text("MSG_ID_GAME_LOGIN_MINUTES", minutes);
    } else if (seconds > 0) {
        text = Text("MSG_ID_GAME_LOGIN_SECONDS", seconds);
    } else if (noTimeText == NO_TIME_TEXT::NULL_) {
        return {};
    } else {
        // Returned without the "ago" wording, as there is no span to put into it. Negative ticks
        // end here too.
        return Text(noTimeText == NO_TIME_TEXT::BEFORE ? "MSG_ID_GAME_LOGIN_BEFORE"
                                                       : "MSG_ID_GAME_LOGIN_END");
    }
    return isAddAgo ? MsgText::ReplaceName(Text("MSG_ID_GAME_MESSAGE_RECEIVED"), text) : text;
}

// ---- Routines

Routine TimeUtil::ExecPerSec(std::function<void()> callback, float seconds) {
    // An empty callback ends the routine at once instead of waiting forever.
    while (callback) {
        callback();
        co_await WaitForSecondsForUnScaled(seconds);
    }
}

Routine TimeUtil::ExecTimeout(std::function<void()> callback, float seconds) {
    co_await WaitForSecondsForUnScaled(seconds);
    if (callback) callback();
}

Routine TimeUtil::ExecOnEdge(std::function<bool()> predicate, std::function<void()> callback) {
    while (!predicate()) co_await NextFrame();
    if (callback) callback();
}

bool TimeUtil::WaitForSecondsForUnScaled::Holds() {
    // Each call adds a frame, so this must be asked just once per frame.
    timer_ += GlobalTimer::unscaledDeltaTime();
    return timer_ > waitSeconds_;
}

bool WaitTimeScaleYield::Holds() const {
    // A time scale above 1 ends the wait as well.
    return World::current().clock().timeScale() >= 1;
}

}  // namespace PjSystem
