// Shows a player around a machine at the first visit.
#pragma once

#include "engine/Task.h"
#include "slot/rules/SlotMachineParam.h"

namespace Kd521 {

// There are no such guides yet.
class ScenarioAsyncSlotFirstPlay {
public:
    explicit ScenarioAsyncSlotFirstPlay(const SlotMachineParam& machine) {}

    bool IsValid() const { return false; }
    engine::Task<void> PlayScenarioAsync() { return {}; }
};

}  // namespace Kd521
