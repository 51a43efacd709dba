// Opens the player's board of a sheet. It stands on the card that completing the sheet gives, or by itself:
// then it opens the sheet on which the player is, tells how often others have stolen from it, and hides while
// there is no puzzle.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "engine/Fields.h"

namespace Kd521 {

class UIPuzzleProgressWindowButton : public SceneObjectBase {
public:
    const SlotPuzzleDataParam& puzzleParam() const { return puzzleParam_; }
    void set_puzzleParam(SlotPuzzleDataParam puzzle) { puzzleParam_ = std::move(puzzle); }

protected:
    void OnStart() override;

private:
    void OnClickButton();
    void Open() const;
    void ShowThefts(std::int32_t count) const;

    SlotPuzzleDataParam puzzleParam_;
    bool opensCurrentSheet_ = false;
    ObjectRef badge_;  // with the number of thefts that the player has not read about

    TEMPLATE_FIELDS(UIPuzzleProgressWindowButton, opensCurrentSheet_, badge_)
};

}  // namespace Kd521
