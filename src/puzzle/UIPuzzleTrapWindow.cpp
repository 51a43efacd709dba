#include "puzzle/UIPuzzleTrapWindow.h"

#include "core/Collections.h"
#include "engine/FieldReader.h"
#include "puzzle/AddTrapEffectGenerator.h"
#include "puzzle/PuzzleWindows.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleTrapWindow)

void UIPuzzleTrapWindow::CreateUI(const SlotPuzzleDataParam& puzzleParam, const PuzzleProgressParam& progress,
                                  const Callback<>& onClose) {
    const auto onOpen = [=](UIPuzzleTrapWindow& window) {
        window.onClose.AddOnce(onClose);
        window.SetPuzzle(puzzleParam, progress);
        window.InitButtons(true);
        if (window.goldTrapButton_) window.goldTrapButton_->object().SetActive(false);
        window.CreateBoard();
        if (window.puzzleBoard_) window.puzzleBoard_->InitWithTrapIconAsync(puzzleParam, progress, true);
        if (IsValid(puzzleParam)) {
            AddTrapEffectGenerator::GenerateEffect(window.puzzleArea_, window.obtainTrapPos_, PuzzleTrapType::ID::BRONZE_TRAP,
                                                   progress, window.puzzleBoard_,
                                                   {&window, &UIPuzzleTrapWindow::OnReachTrapPosition});
        }
        window.StartAutoSkip();
        window.InitCommonParts();
    };
    PuzzleWindows::Open<UIPuzzleTrapWindow>(WINDOW_NAME, PuzzleWindows::PANELS, onOpen, onClose);
}

void UIPuzzleTrapWindow::OnReachTrapPosition() {
    const auto piece = UIAddTrapEffect::GetTrappedPiece(progress_);
    if (piece && puzzleBoard_) puzzleBoard_->EnableTrap(*piece);
}

}  // namespace Kd521
