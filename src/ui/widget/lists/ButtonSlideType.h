// Where something that slides in and out stands, and what a click would do to it.
#pragma once

#include "core/Names.h"
#include "engine/Enum.h"

namespace Kd521 {

struct ButtonSlideType {
    MEMBER_ENUM(ID, NULL_, STOP_OUTER_ENABLE_SLIDE_IN, SLIDING_IN_ENABLE_SLIDE_OUT,
                STOP_INNER_ENABLE_SLIDE_OUT, SLIDING_OUT_ENABLE_SLIDE_IN)
};

}  // namespace Kd521
