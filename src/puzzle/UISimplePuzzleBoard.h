// A small board that cannot be touched. One with the player's own pieces follows whatever changes.
#pragma once

#include "puzzle/UIPuzzleBoard.h"

namespace Kd521 {

class UISimplePuzzleBoard : public UIPuzzleBoard {
public:
    Task<void> InitAsync(SlotPuzzleDataParam puzzleParam, PuzzleProgressParam progress, bool isObtainedPiece,
                         bool initPiece) override;
    // The pieces of somebody else, face down.
    void InitRevengeConfirmBoardAsync(const SlotPuzzleDataParam& puzzleParam,
                                      const PuzzleProgressParam& progress, bool isObtainedPiece);

protected:
    void FrameUpdate() override;

private:
    Ref<Atlas> battleAtlas_;  // the backs of pieces
    bool isMyPuzzle_ = true;
    std::int32_t prePieceCount_ = 0;  // as drawn last

    TEMPLATE_FIELDS(UISimplePuzzleBoard, battleAtlas_)
};

}  // namespace Kd521
