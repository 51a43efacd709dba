// How long it is until something ends, in UTC ticks and as a text.
#pragma once

#include <algorithm>
#include <array>
#include <string>

#include "core/TimeUtil.h"

namespace Kd521 {

// The six digits of a text such as "07:05:09".
using DigitsHHMMSS = std::array<std::string, 6>;
inline DigitsHHMMSS ToDigitsHHMMSS(const std::string& text) {
    constexpr std::size_t PLACES[] = {0, 1, 3, 4, 6, 7};
    DigitsHHMMSS digits;
    for (std::size_t i = 0; i < digits.size(); ++i) digits[i] = text.substr(PLACES[i], 1);
    return digits;
}

class EndTimeLeftTimer {
public:
    using TimeUtil = PjSystem::TimeUtil;

    explicit EndTimeLeftTimer(std::int64_t endTime) : endTime_(endTime) {}

    std::int64_t GetLeftTime() const { return std::max<std::int64_t>(endTime_ - TimeUtil::utcTicks(), 0); }

    // 05:09:30 on the last day, 2D 03h 04m in the last month, 1M 02D 03h 04m before.
    std::string GetLeftTimeText() const {
        const std::int64_t left = GetLeftTime();
        return left < 31 * TimeUtil::NSEC_DAY ? ShortText(left) : TimeUtil::ToStrMDHM(left);
    }
    // 100 hours are "100:00:00".
    std::string GetTimeLeftHHMMSS() const { return TimeUtil::ToStrHMS(GetLeftTime()); }
    DigitsHHMMSS GetTimeLeftHHMMSSEachDigit() const { return ToDigitsHHMMSS(GetTimeLeftHHMMSS()); }

    // As if so many seconds were left; the real time for a negative number.
    std::int64_t GetDebugLeftTime(std::int64_t seconds) const {
        return seconds < 0 ? GetLeftTime() : seconds * TimeUtil::NSEC_SECOND;
    }
    std::string GetDebugLeftTimeText(std::int64_t seconds) const {
        return ShortText(GetDebugLeftTime(seconds));
    }

private:
    static std::string ShortText(std::int64_t left) {
        return left < TimeUtil::NSEC_DAY ? TimeUtil::ToStrHMS(left) : TimeUtil::ToStrDHM(left);
    }

    std::int64_t endTime_;
};

}  // namespace Kd521
