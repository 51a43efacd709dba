// The button of a spin control. It stays down while what it has started goes on.
#pragma once

#include "slot/reels/hud/SlotButtonState.h"
#include "ui/window/Button.h"

namespace Kd521 {

class ButtonSlot : public Button_Box {
public:
    SlotButtonState::ID spinBtuttonState() const { return spinBtuttonState_; }
    void set_spinBtuttonState(SlotButtonState::ID state) { spinBtuttonState_ = state; }

    void PlayReleaseAnim() override;
    void SetStateToRelease() override;
    void SetStateToNormal() override;

private:
    void ShowSpinState();

    SlotButtonState::ID spinBtuttonState_ = SlotButtonState::ID::NORMAL;
};

}  // namespace Kd521
