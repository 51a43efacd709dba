// What a spin control offers.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

class SlotButtonState : public EnumHolder<SlotButtonState> {
public:
    // NORMAL: to start. PRESSED: to stop what is running. DONT_PUSH: nothing.
    MEMBER_ENUM(ID, NULL_, NORMAL, PRESSED, DONT_PUSH)
};

}  // namespace Kd521
