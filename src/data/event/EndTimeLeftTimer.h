// How long it is until something ends, in UTC ticks and as a text.
#pragma once

#include <algorithm>
#include <string>

#include "core/TimeUtil.h"

namespace Kd521 {

class EndTimeLeftTimer {
public:
    explicit EndTimeLeftTimer(std::int64_t endTime) : endTime_(endTime) {}

    std::int64_t GetLeftTime() const {
        return std::max<std::int64_t>(endTime_ - PjSystem::TimeUtil::utcTicks(), 0);
    }

    // 05:09:30 on the last day, 2D 03h 04m in the last month, 1M 02D 03h 04m before.
    std::string GetLeftTimeText() const {
        using PjSystem::TimeUtil;
        const std::int64_t left = GetLeftTime();
        if (left < TimeUtil::NSEC_DAY) return TimeUtil::ToStrHMS(left);
        return left < 31 * TimeUtil::NSEC_DAY ? TimeUtil::ToStrDHM(left) : TimeUtil::ToStrMDHM(left);
    }

private:
    std::int64_t endTime_;
};

}  // namespace Kd521
