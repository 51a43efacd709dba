// Starts a spin, and stops it. The space key does the same.
#pragma once

#include "core/SoundNames.h"
#include "slot/reels/hud/UISpinBase.h"

namespace Kd521 {

// One button serves both actions: NORMAL starts a spin and becomes PRESSED, PRESSED stops it and
// becomes DONT_PUSH, where further presses do nothing until the state is set anew.
class UISpin : public UISpinBase {
public:
    static constexpr const char* SE_SPIN = SEName::Click01;
    static constexpr const char* SE_STOP = SEName::BetDown01;

    void SpinStart();
    void SetSpinButtonState(SlotButtonState::ID state) override;

protected:
    std::string labelLocator() const override { return "l_menu_spin"; }
    std::string idCanUse() const override { return "MSG_ID_GAME_BTN_SPIN"; }
    std::string idCanNotUse() const override { return "MSG_ID_GAME_BTN_STOP"; }
    void OnStart() override;
    void SetCallback() override { button()->SetDeleTriggerEvent({this, &UISpin::SpinStart}); }

private:
    void OnKey();
    // Checked in SpinStart, so a press and the key obey the same rules.
    bool CanTap();
    void SetTriggerSound();
};

}  // namespace Kd521
