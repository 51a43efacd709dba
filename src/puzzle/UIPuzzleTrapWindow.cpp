/*
 * Opens a board, lets a won bronze trap fly to its piece and marks the piece on arrival. CreateUI
 * sets the puzzle before it builds the board, and the effect needs that board as its destination.
 */
#include "puzzle/UIPuzzleTrapWindow.h"

#include "core/Collections.h"
#include "engine/FieldReader.h"
#include "puzzle/AddTrapEffectGenerator.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleTrapWindow)

Task<void> UIPuzzleTrapWindow::CreateUI(SlotPuzzleDataParam puzzleParam, PuzzleProgressParam progress,
                                        Callback<> onClose) {
    const auto window =
        co_await OpenAsync<UIPuzzleTrapWindow>(WINDOW_NAME, {.nestingPanelNo = 10'500}, onClose);
    if (!window) co_return;
    window->SetPuzzle(puzzleParam, progress);
    window->InitButtons(true);
    if (window->goldTrapButton_) window->goldTrapButton_->object().SetActive(false);
    window->CreateBoard();
    if (window->puzzleBoard_) window->puzzleBoard_->InitWithTrapIconAsync(puzzleParam, progress, true);
    // Without a valid sheet nothing flies, yet the window still opens and closes by itself.
    if (IsValid(puzzleParam)) {
        AddTrapEffectGenerator::GenerateEffect(
            window->puzzleArea_, window->obtainTrapPos_, PuzzleTrapType::ID::BRONZE_TRAP, progress,
            window->puzzleBoard_, {window, &UIPuzzleTrapWindow::OnReachTrapPosition});
    }
    window->StartAutoSkip();
    window->InitCommonParts();
}

void UIPuzzleTrapWindow::OnReachTrapPosition() {
    // The piece is read from the stored progress, and there may be none.
    const auto piece = UIAddTrapEffect::GetTrappedPiece(progress_);
    if (piece && puzzleBoard_) puzzleBoard_->EnableTrap(*piece);
}

}  // namespace Kd521
