// A trap that the player has won flies to the piece that it guards.
#pragma once

#include "puzzle/UIPuzzleProgressWindowBase.h"

namespace Kd521 {

class UIPuzzleTrapWindow : public UIPuzzleProgressWindowBase {
public:
    static constexpr const char* WINDOW_NAME = "PuzzleTrapWindow";

    static Task<void> CreateUI(SlotPuzzleDataParam puzzleParam, PuzzleProgressParam progress,
                               Callback<> onClose);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateGoldTrapButton() override {}  // the button stays hidden

private:
    void OnReachTrapPosition();

    Vec2 obtainTrapPos_{236, 15};  // where the trap sets out

    TEMPLATE_FIELDS(UIPuzzleTrapWindow, obtainTrapPos_)
};

}  // namespace Kd521
