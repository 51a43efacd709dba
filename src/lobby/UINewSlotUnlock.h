// Presents a machine that has just opened.
#pragma once

#include "data/slot/SlotMachineParam.h"
#include "engine/Task.h"

namespace Kd521 {

// There is no such window yet.
class UINewSlotUnlock {
public:
    static engine::Task<void> CreateUIAsync(const SlotMachineParam& machine) { return {}; }
};

}  // namespace Kd521
