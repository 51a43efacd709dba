// Whether something that is bound to a term is open now, and for how long:
//
//     if (EventScheduleManager::IsValid(banner.termID())) Show(banner);
//
// Time is that of the device. All times are in ticks.
#pragma once

#include "data/Work.h"
#include "data/event/ScheduleWork.h"

namespace Kd521 {

class EventScheduleManager {
public:
    static std::int64_t now() { return TimeUtil::utcTicks(); }

    // What names no term is always open.
    static bool IsValid(const std::string& termID, std::int64_t time = now()) {
        return termID.empty() || (Work::schedule() && Work::schedule()->IsValid(termID, time));
    }
    // REMAIN_TIME_INFINIT_CODE without an end, 0 for what is closed or names no term.
    static std::int64_t GetRemainingTime(const std::string& termID) {
        return Work::schedule() ? Work::schedule()->GetRemainingTime(termID) : 0;
    }

    // --- windows that come again: open for `validTime`, closed for `intervalTime`, from the start on ---
    // An end of 0 means none. A window opens just after its start and includes its last tick; one without a
    // length stays open.
    static bool STP_CheckStartToEnd(std::int64_t start, std::int64_t end, std::int64_t now) {
        return now >= start && (end <= 0 || now < end);
    }
    static bool STP_CheckValid(std::int64_t now, std::int64_t start, std::int64_t end, std::int64_t validTime,
                               std::int64_t intervalTime) {
        return STP_CheckStartToEnd(start, end, now) && STP_CheckValid(now, start, validTime, intervalTime);
    }
    static bool STP_CheckValid(std::int64_t now, std::int64_t start, std::int64_t validTime,
                               std::int64_t intervalTime);

    // The time since the last window opened.
    static std::int64_t STP_TimeRemain(std::int64_t now, std::int64_t start, std::int64_t validTime,
                                       std::int64_t intervalTime) {
        return now < start ? 0 : STP_TimeRemain(now - start, validTime, intervalTime);
    }
    static std::int64_t STP_TimeRemain(std::int64_t timeFromStart, std::int64_t validTime,
                                       std::int64_t intervalTime);
};

}  // namespace Kd521
