// The slot play that is running, and the mission of its stage.
#pragma once

#include "core/WorkBase.h"
#include "slot/rules/SlotMachineParam.h"

namespace Kd521 {

class WorkSlotStageInfo : public PjSystem::WorkBase {
public:
    const SlotMachineParam& machine() const { return machine_; }
    void set_machine(SlotMachineParam machine) { machine_ = std::move(machine); }

private:
    SlotMachineParam machine_;
};

}  // namespace Kd521
