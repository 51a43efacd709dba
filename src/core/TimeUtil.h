// The device's clock in UTC ticks of 100 nanoseconds, the server's in milliseconds since 1970, times as texts
// for the player, and routines that call back later.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "core/DateTime.h"
#include "engine/Enum.h"
#include "engine/Routine.h"

namespace PjSystem {

class TimeUtil {
public:
    static constexpr std::int64_t SEC_100_HOUR = 360'000;
    static constexpr std::int64_t MSEC_SECOND = 1000;
    static constexpr std::int64_t MSEC_MINUITE = 60 * MSEC_SECOND;
    static constexpr std::int64_t MSEC_HOUR = 60 * MSEC_MINUITE;
    static constexpr std::int64_t MSEC_DAY = 24 * MSEC_HOUR;
    static constexpr std::int64_t MSEC_TO_NSEC = 10'000;  // ticks, not nanoseconds, as in all these names
    static constexpr std::int64_t NSEC_SECOND = MSEC_SECOND * MSEC_TO_NSEC;
    static constexpr std::int64_t NSEC_MINUITE = MSEC_MINUITE * MSEC_TO_NSEC;
    static constexpr std::int64_t NSEC_HOUR = MSEC_HOUR * MSEC_TO_NSEC;
    static constexpr std::int64_t NSEC_DAY = MSEC_DAY * MSEC_TO_NSEC;
    static constexpr DateTime UNIX_EPOCH{621'355'968'000'000'000};

    // --- clock and conversions ---
    static std::int64_t utcTicks();
    static std::int64_t unixTime() { return ToUnixTime(utcTicks()); }
    static std::int64_t ToUnixTime(std::int64_t ticksUTC) {
        return (ticksUTC - UNIX_EPOCH.ticks()) / MSEC_TO_NSEC;
    }
    static std::int64_t ToDateTime100Nano(std::int64_t unixTimeUTC) {
        return UNIX_EPOCH.ticks() + unixTimeUTC * MSEC_TO_NSEC;
    }
    static DateTime ToDateTime(std::int64_t ticks) { return DateTime(ticks); }
    // The first moment of year 1 when the texts cannot be read.
    static DateTime ToDateTime(std::string_view date, std::string_view time);
    static std::int64_t ToSecond(std::int64_t ticks) { return ticks / NSEC_SECOND; }
    static std::int64_t GetElapsed100NanoTicks(std::int64_t basis) { return utcTicks() - basis; }
    // The last second of the day of `basis`, which keeps its fraction of a second.
    static std::int64_t GetJustNextDay100NanoTics(std::int64_t basis);
    // Tomorrow at this time of day, in UTC.
    static DateTime GetNextDateTime(std::int32_t hour, std::int32_t minute, std::int32_t second);

    // --- spans as texts; a span is read as a date, so that 31 days make a month ---
    static std::string ToStrHMS(DateTime span);  // 25:00:00
    static std::string ToStrHMS(std::int64_t ticks) {
        return ticks < 0 ? "00:00:00" : ToStrHMS(DateTime(ticks));
    }
    static std::string ToStrDHM(DateTime span);  // 2D 03h 04m
    static std::string ToStrDHM(std::int64_t ticks) {
        return ticks < 0 ? "0d 0h 0m" : ToStrDHM(DateTime(ticks));
    }
    static std::string ToStrMDHM(DateTime span);  // 1M 02D 03h 04m
    static std::string ToStrMDHM(std::int64_t ticks) {
        return ticks < 0 ? "0d 0h 0m" : ToStrMDHM(DateTime(ticks));
    }
    static std::string ToStrHM(std::int64_t ticks);  // 03h 04m
    // 120:01, with the second that is running; empty at the end.
    static std::string ToStrTimeSpanMS(std::int64_t ticks);
    static std::string ToStringTimeSpanMS(std::int64_t seconds);        // 05:09 within the hour
    static std::string ToStringTimeSpanHMFormat(std::int64_t seconds);  // 3h 4m within the day

    // --- localised texts ---
    // How long ago a moment was, in days or hours; ToIntervalStrM knows minutes too.
    static std::string ToIntervalStrH(std::int64_t lastLoginTicks);
    static std::string ToIntervalStrM(std::int64_t lastLoginTicks);
    MEMBER_ENUM(NO_TIME_TEXT, NULL_, END, BEFORE)
    static std::string ToStrTimeSpanEx(std::int64_t ticks, NO_TIME_TEXT noTimeText, bool isAddAgo);

    // --- routines on real time ---
    // Calls back at once and then every `seconds`, until the routine is stopped.
    static Routine ExecPerSec(std::function<void()> callback, float seconds);
    static Routine ExecTimeout(std::function<void()> callback, float seconds);
    // Calls back as soon as the predicate holds, which is asked at once and then every frame.
    static Routine ExecOnEdge(std::function<bool()> predicate, std::function<void()> callback);

    // A wait that adds up the frames of `GlobalTimer`: without one it never ends.
    class WaitForSecondsForUnScaled : public WaitBase<WaitForSecondsForUnScaled> {
    public:
        explicit WaitForSecondsForUnScaled(float seconds) : waitSeconds_(seconds) {}
        bool Holds();

    private:
        float timer_ = 0;
        float waitSeconds_;
    };
};

// Waits for so many seconds since it was made, whatever the time scale is.
class UnScaleTimeYield : public WaitBase<UnScaleTimeYield> {
public:
    explicit UnScaleTimeYield(float time) : waitTime_(CurrentFrameTime().real + time) {}
    bool Holds() const { return CurrentFrameTime().real >= waitTime_; }

private:
    double waitTime_;
};

// Waits while the time of the game stands still or is slowed down, as behind a window.
class WaitTimeScaleYield : public WaitBase<WaitTimeScaleYield> {
public:
    bool Holds() const;
};

struct ThrottoleSeconds {
    // Of several notices that a rewarded ad has finished or failed, only the first within this time counts.
    static constexpr double AdsFinishCallbackSuppressedSecond = 1.0;
};

}  // namespace PjSystem
