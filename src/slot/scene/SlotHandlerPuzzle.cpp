// What a fallen boss leaves of the event's puzzle: a piece that the player has won, or a trap that guards
// one.
#include "slot/scene/SlotHandler.h"

namespace Kd521 {

void SlotHandler::DisplayPuzzleProgressWindowAfterPlayUpdate() {
    OnClosePuzzleWindow();
}
void SlotHandler::DisplayPuzzleTrapWindowAfterPlayUpdate() {
    OnClosePuzzleWindow();
}
void SlotHandler::DisplayPuzzleProgressWindow(const PuzzleProgressParam& progress,
                                              const Callback<>& callback) {
    callback();
}
void SlotHandler::DisplayPuzzleTrapWindow(const PuzzleProgressParam& progress, const Callback<>& callback) {
    callback();
}

void SlotHandler::OnClosePuzzleWindow() {
    if (!alive()) return;
    ResetSlotButtonAfterBossDestroy(true);
    SetBossBattleEscapeStateWithWait();
}

}  // namespace Kd521
