// Lets the machine spin on by itself.
#pragma once

#include "slot/reels/hud/UISpinBase.h"

namespace Kd521 {

// Adds the press handler, the label and the message ids to the spin button base, whose button
// state is the only record kept here of whether automatic play is on.
class UIAutoSpin : public UISpinBase {
public:
    void AutoSpinStart();
    // Must call the base first, because the sound is chosen from the new state.
    void SetSpinButtonState(SlotButtonState::ID state) override;

protected:
    std::string labelLocator() const override { return "l_menu_auto"; }
    std::string idCanUse() const override { return "MSG_ID_GAME_BTN_AUTO"; }
    std::string idCanNotUse() const override { return "MSG_ID_GAME_BTN_STOP"; }
    void OnStart() override;
    void SetCallback() override;

private:
    void SetTriggerSound();
};

}  // namespace Kd521
