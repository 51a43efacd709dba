// For code that depends on dates and tables, and need not run in every frame.
#pragma once

#include <utility>

#include "core/TimeUtil.h"

namespace PjSystem {

class EachSecond {
public:
    // True at the first call in each second of the device's clock.
    bool Begins() {
        const std::int64_t now = TimeUtil::ToSecond(TimeUtil::utcTicks());
        return std::exchange(second_, now) != now;
    }

private:
    std::int64_t second_ = -1;
};

}  // namespace PjSystem
