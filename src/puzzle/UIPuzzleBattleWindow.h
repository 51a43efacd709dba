// Where the player steals a piece from somebody else.
#pragma once

#include "data/puzzle/PuzzleBattleTargetUserParam.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "engine/Callback.h"

namespace Kd521 {

class UIPuzzleBattleWindow {
public:
    static constexpr const char* WINDOW_NAME = "PuzzleBattleWindow";

    // Not open yet: the player goes on at once.
    static void CreateUI(const SlotPuzzleDataParam& puzzleParam,
                         const PuzzleBattleTargetUserParam& targetUserParam,
                         const engine::Callback<>& onClose) {
        onClose();
    }
};

}  // namespace Kd521
