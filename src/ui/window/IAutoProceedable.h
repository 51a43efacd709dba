// Windows that go on by themselves when the player leaves them alone.
#pragma once

#include "core/Names.h"
#include "engine/Task.h"

namespace Kd521 {

class IAutoProceedable {
public:
    virtual ~IAutoProceedable() = default;

    virtual bool IsProceed() const = 0;  // the window has gone on, by itself or by a tap
    virtual Task<void> AutoProceedAsync(Cancellation cancellation) = 0;
};

}  // namespace Kd521
