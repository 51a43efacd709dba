// Lets the reels start and stop faster.
#pragma once

#include "slot/reels/hud/UISpinBase.h"

namespace Kd521 {

// The button state decides which way FastSpin switches, and no separate flag is kept for it.
class UIFastSpin : public UISpinBase {
public:
    void FastSpin();

protected:
    std::string labelLocator() const override { return "l_menu_fast"; }
    std::string idCanUse() const override { return "MSG_ID_GAME_BTN_FAST"; }
    std::string idCanNotUse() const override { return "MSG_ID_GAME_BTN_SLOW"; }
    void OnStart() override;
    // Called for its binding alone; the press does nothing in a state other than NORMAL or
    // PRESSED.
    void SetCallback() override { button()->SetDeleTriggerEvent({this, &UIFastSpin::FastSpin}); }
};

}  // namespace Kd521
