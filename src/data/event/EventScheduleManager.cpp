/*
 * Works out where a moment falls in a repeating cycle, and from that whether its window is open.
 */
#include "data/event/EventScheduleManager.h"

namespace Kd521 {
namespace {

constexpr std::int64_t FOREVER = std::numeric_limits<std::int64_t>::max();

}  // namespace

bool EventScheduleManager::STP_CheckValid(std::int64_t now, std::int64_t start, std::int64_t validTime,
                                          std::int64_t intervalTime) {
    // With validTime 10 and intervalTime 5 the period is 15: 25 ticks after the start give offset
    // 10, still open; 27 give 12, closed.
    const std::int64_t offset = STP_TimeRemain(now, start, validTime, intervalTime);
    return offset != 0 && offset <= (validTime > 0 ? validTime : FOREVER);
}

std::int64_t EventScheduleManager::STP_TimeRemain(std::int64_t timeFromStart, std::int64_t validTime,
                                                  std::int64_t intervalTime) {
    if (timeFromStart < 0) return 0;
    const std::int64_t period = validTime + intervalTime;
    return period <= 0 ? FOREVER : timeFromStart % period;
}

}  // namespace Kd521
