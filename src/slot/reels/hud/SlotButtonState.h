// What a spin control offers.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

class SlotButtonState : public EnumHolder<SlotButtonState> {
public:
    MEMBER_ENUM(ID, NULL_, NORMAL, PRESSED, DONT_PUSH)  // to start, to stop what is running, nothing
};

}  // namespace Kd521
