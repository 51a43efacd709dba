// Shows a player around a machine at the first visit.
#pragma once

#include "data/slot/SlotMachineParam.h"
#include "engine/Task.h"

namespace Kd521 {

class ScenarioAsyncSlotFirstPlay {
public:
    explicit ScenarioAsyncSlotFirstPlay(SlotMachineParam machine) : machine_(std::move(machine)) {}

    bool IsValid() const;
    // Ends when the guide has closed. An interrupted guide does not come again.
    Task<void> PlayScenarioAsync() const;

private:
    SlotMachineParam machine_;
};

}  // namespace Kd521
