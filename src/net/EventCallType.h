// When the callback runs that was given to a window.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

class EventCallType : public EnumHolder<EventCallType> {
public:
    MEMBER_ENUM(ID, NULL_, ON_CLOSE, ON_DESTROY)
};

}  // namespace Kd521
