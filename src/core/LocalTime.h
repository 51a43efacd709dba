// The time in the time zone of the player's device.
#pragma once

#include <ctime>

#include "core/TimeUtil.h"

namespace PjSystem {

inline DateTime ToLocalTime(std::int64_t utcTicks) {
    const std::time_t seconds = (utcTicks - TimeUtil::UNIX_EPOCH.ticks()) / TimeUtil::NSEC_SECOND;
    std::tm local{};
    localtime_r(&seconds, &local);
    return DateTime(utcTicks + local.tm_gmtoff * TimeUtil::NSEC_SECOND);
}

}  // namespace PjSystem
