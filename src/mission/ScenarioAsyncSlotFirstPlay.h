// Shows a player around a machine at the first visit.
#pragma once

#include "data/slot/SlotMachineParam.h"
#include "engine/Task.h"

namespace Kd521 {

// There are no such guides yet.
class ScenarioAsyncSlotFirstPlay {
public:
    explicit ScenarioAsyncSlotFirstPlay(const SlotMachineParam& machine) {}

    bool IsValid() const { return false; }
    engine::Task<void> PlayScenarioAsync() { return {}; }
};

}  // namespace Kd521
