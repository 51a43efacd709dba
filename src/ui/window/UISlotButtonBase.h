// The base of the slot scene's controls.
#pragma once

#include "data/slot/SlotPanelState.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UISlotButtonBase : public UIBase_Varn {
public:
    virtual void UpdateButtonState() {}
    virtual void UpdateButtonState(std::int64_t chip, SlotPanelState::ID spinState) {}
};

}  // namespace Kd521
