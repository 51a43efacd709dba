/*
 * Puts a copy of the board template at the locator and hands the sheet and the progress to the
 * board component found in that copy, which then draws itself.
 */
#include "puzzle/SimplePuzzleBoardGenerator.h"

#include "core/Collections.h"
#include "engine/FieldReader.h"
#include "puzzle/UISimplePuzzleBoard.h"

namespace Kd521 {

REGISTER_COMPONENT(SimplePuzzleBoardGenerator)

void SimplePuzzleBoardGenerator::Generate(const SlotPuzzleDataParam& puzzle,
                                          const PuzzleProgressParam& progress) {
    if (!simplePuzzleBoard_ || !locator_ || IsNullOrEmpty(puzzle) || IsNullOrEmpty(progress)) return;
    const ObjectRef made = ShowCopy(*simplePuzzleBoard_, locator_);
    // A copy without such a component stays in its place unfilled.
    if (const auto board = made->GetComponentInChildren<UISimplePuzzleBoard>(true))
        board->InitAsync(puzzle, progress, false, true);
}

}  // namespace Kd521
