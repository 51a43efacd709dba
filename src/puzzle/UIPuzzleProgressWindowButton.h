// Opens the player's board of a sheet. It stands on the card that completing the sheet gives.
#pragma once

#include "data/puzzle/SlotPuzzleDataParam.h"
#include "engine/Fields.h"

namespace Kd521 {

// Not open yet: nothing happens.
class UIPuzzleProgressWindowButton : public SceneObjectBase {
public:
    const SlotPuzzleDataParam& puzzleParam() const { return puzzleParam_; }
    void set_puzzleParam(SlotPuzzleDataParam puzzle) { puzzleParam_ = std::move(puzzle); }

private:
    SlotPuzzleDataParam puzzleParam_;

    TEMPLATE_FIELDS(UIPuzzleProgressWindowButton)
};

}  // namespace Kd521
