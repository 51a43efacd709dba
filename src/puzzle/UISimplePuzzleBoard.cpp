/*
 * Draws a small board in one of two modes. The player's own board compares its piece count with
 * the known progress on each frame and redraws on a difference, while the revenge board stays as
 * it was drawn.
 */
#include "puzzle/UISimplePuzzleBoard.h"

#include "data/Work.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"

namespace Kd521 {

REGISTER_COMPONENT(UISimplePuzzleBoard)

Task<void> UISimplePuzzleBoard::InitAsync(SlotPuzzleDataParam puzzleParam, PuzzleProgressParam progress,
                                          bool isObtainedPiece, bool initPiece) {
    // Noted here so that FrameUpdate does not redraw what has just been drawn.
    prePieceCount_ = progress.num();
    return UIPuzzleBoard::InitAsync(std::move(puzzleParam), std::move(progress), isObtainedPiece, initPiece);
}

void UISimplePuzzleBoard::InitRevengeConfirmBoardAsync(const SlotPuzzleDataParam& puzzleParam,
                                                       const PuzzleProgressParam& progress,
                                                       bool isObtainedPiece) {
    // Set first, or FrameUpdate could replace the opponent's pieces with the player's.
    isMyPuzzle_ = false;
    InitAsync(puzzleParam, progress, isObtainedPiece, false);
    const auto owned = progress.ownPieceList().ToVector();
    // With 9 pieces required but 6 built, only IDs 0 to 5 are touched.
    const std::int32_t count = std::min(puzzleParam.requiredNum(), static_cast<std::int32_t>(pieces_.size()));
    for (std::int32_t id = 0; id < count; ++id)
        GetPiece(id)->SetSimpleTargetPiece(battleAtlas_, std::ranges::count(owned, id) > 0);
}

void UISimplePuzzleBoard::FrameUpdate() {
    if (!puzzleParam_ || !isMyPuzzle_ || !Work::puzzleProgress() || !Work::puzzleProgress()->isInitPuzzle())
        return;
    const PuzzleProgressParam known = Work::puzzleProgress()->GetPuzzleProgressParam(puzzleParam_.puzzleID());
    if (known.num() == prePieceCount_) return;
    // Drawn with 4 and now 5: the 5 is stored, so the redraw happens once.
    prePieceCount_ = known.num();
    ResetBoard(puzzleParam_, known, false);
}

}  // namespace Kd521
