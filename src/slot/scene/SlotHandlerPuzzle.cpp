// What a fallen boss leaves of the event's puzzle: a piece that the player has won, or a trap that guards
// one.
#include "core/Collections.h"
#include "data/Work.h"
#include "data/mission/WorkDailyMission.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "puzzle/UIPuzzleProgressWindow.h"
#include "puzzle/UIPuzzleTrapWindow.h"
#include "slot/scene/SlotHandler.h"

namespace Kd521 {

void SlotHandler::DisplayPuzzleProgressWindowAfterPlayUpdate() {
    // The progress is read inside the callback, once the wait for the play update is over, so the
    // window shows what the server reported for this play and not an older state.
    waitPlayUpdateCor_ = StartGuarded(WaitPlayUpdateCoroutine(
        {this, [](SlotHandler& self) {
             const PuzzleProgressParam progress = Work::slotStageInfo()->serverPuzzleProgress();
             // An empty progress means no piece was won, so the daily mission counts only real
             // pieces.
             if (!IsNullOrEmpty(progress))
                 Work::dailyMission()->AddProgressNum(DailyMissionType::GET_PUZZLE_PIECE);
             // OnClosePuzzleWindow goes along even when there is nothing to show:
             // DisplayPuzzleProgressWindow then calls it directly.
             self.DisplayPuzzleProgressWindow(progress, {&self, &SlotHandler::OnClosePuzzleWindow});
         }}));
}

void SlotHandler::DisplayPuzzleTrapWindowAfterPlayUpdate() {
    waitPlayUpdateCor_ =
        StartGuarded(WaitPlayUpdateCoroutine({this, [](SlotHandler& self) {
                                                  self.DisplayPuzzleTrapWindow(
                                                      Work::slotStageInfo()->serverPuzzleProgress(),
                                                      {&self, &SlotHandler::OnClosePuzzleWindow});
                                              }}));
}

void SlotHandler::DisplayPuzzleProgressWindow(const PuzzleProgressParam& progress,
                                              const Callback<>& callback) {
    // The callback has to run on this path too, since it resets the slot button and starts the
    // boss's escape; a bare return would leave the play waiting for a window that never opens.
    if (IsNullOrEmpty(progress)) return callback();
    UIPuzzleProgressWindow::CreateUI(Work::puzzleProgress()->GetCurrentPuzzle(true), progress, true, true,
                                     callback);
}

// Only a trap that the player did not have before is shown.
void SlotHandler::DisplayPuzzleTrapWindow(const PuzzleProgressParam& progress, const Callback<>& callback) {
    if (IsNullOrEmpty(progress)) return callback();
    const std::int32_t bronze = progress.bronzeTrapCount();
    // The count from the earlier progress of the same puzzle, to compare with the one just
    // received.
    const std::int32_t before =
        Work::puzzleProgress()->GetPrePuzzleProgressParam(progress.puzzleID()).bronzeTrapCount();
    // Bronze and gold traps together must fit on the sheet. With 2 bronze and 1 gold, a num of 3
    // passes (3 <= 3) and a num of 2 does not; no bronze trap at all fails as well.
    const bool isPossible = 1 <= bronze && bronze <= PuzzleTraps::BRONZE_MAX &&
                            bronze + progress.goldTrapCount() <= progress.num();
    const bool isFull = before == bronze && (bronze == PuzzleTraps::BRONZE_MAX || bronze == progress.num());
    if (!isPossible || isFull) return callback();
    UIPuzzleTrapWindow::CreateUI(Work::puzzleProgress()->GetCurrentPuzzle(), progress, callback);
}

void SlotHandler::OnClosePuzzleWindow() {
    // The window may outlive the scene object, and then there is no button or state left to
    // change.
    if (!alive()) return;
    ResetSlotButtonAfterBossDestroy(true);
    SetBossBattleEscapeStateWithWait();
}

}  // namespace Kd521
