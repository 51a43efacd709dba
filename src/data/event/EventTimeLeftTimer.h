// How long a timed event still runs.
#pragma once

#include "data/event/EndTimeLeftTimer.h"
#include "data/event/EventDataManager.h"
#include "data/event/EventScheduleManager.h"

namespace Kd521 {

class EventTimeLeftTimer {
public:
    explicit EventTimeLeftTimer(EventParamNameType::ID eventID) : eventID_(eventID) {}

    // In ticks; -1 without an end, 0 when it is closed.
    std::int64_t GetTimeLeft() const {
        return EventScheduleManager::GetRemainingTime(EventDataManager::GetRootParam(eventID_).termID());
    }
    // Never longer than "99:99:99", which stands for 100 hours and more.
    std::string GetTimeLeftHHMMSS() const {
        constexpr std::int64_t TOO_LONG = 100 * TimeUtil::NSEC_HOUR;
        const std::int64_t left = GetTimeLeft();
        return left < TOO_LONG ? TimeUtil::ToStrHMS(left) : "99:99:99";
    }
    DigitsHHMMSS GetTimeLeftHHMMSSEachDigit() const { return ToDigitsHHMMSS(GetTimeLeftHHMMSS()); }

private:
    EventParamNameType::ID eventID_;
};

}  // namespace Kd521
