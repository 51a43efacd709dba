// For what depends on dates and tables, and need not be looked at in every frame.
#pragma once

#include <utility>

#include "core/TimeUtil.h"

namespace PjSystem {

class EachSecond {
public:
    // True when it is asked for the first time in a second of the device's clock.
    bool Begins() {
        const std::int64_t now = TimeUtil::ToSecond(TimeUtil::utcTicks());
        return std::exchange(second_, now) != now;
    }

private:
    std::int64_t second_ = -1;
};

}  // namespace PjSystem
