#include "data/puzzle/WorkStageEventPuzzleProgress.h"

#include "core/Collections.h"
#include "data/puzzle/PuzzleResponseParams.h"
#include "data/puzzle/SlotPuzzleDataParam.h"

namespace Kd521 {

void WorkStageEventPuzzleProgress::UpdatePuzzleProgress(
    const std::string& eventID, engine::Callback<GetUserPuzzleResponseParam> callback) {
    callback({});
}

void WorkStageEventPuzzleProgress::SetProgress(const std::string& puzzleID,
                                               const PuzzleProgressParam& progress) {
    if (IsNullOrEmpty(progress)) return;
    preProgressDic_.insert_or_assign(puzzleID, GetPuzzleProgressParam(puzzleID));
    progressDic_.insert_or_assign(puzzleID, progress);
}
void WorkStageEventPuzzleProgress::SetProgress(const PuzzleProgressParam& progress) {
    if (!IsNullOrEmpty(progress)) SetProgress(progress.puzzleID(), progress);
}

PuzzleProgressParam WorkStageEventPuzzleProgress::GetPuzzleProgressParam(const std::string& puzzleID) const {
    return GetValueOrDefault(progressDic_, puzzleID);
}
PuzzleProgressParam WorkStageEventPuzzleProgress::GetPrePuzzleProgressParam(
    const std::string& puzzleID) const {
    return GetValueOrDefault(preProgressDic_, puzzleID);
}

SlotPuzzleDataParam WorkStageEventPuzzleProgress::GetCurrentPuzzle(bool isObtainedPiece,
                                                                   const std::string& eventID) const {
    return {};
}
PuzzleProgressParam WorkStageEventPuzzleProgress::GetCurrentProgress(bool isObtainedPiece,
                                                                     const std::string& eventID) const {
    return {};
}

void WorkStageEventPuzzleProgress::UpdateStolenHistory(StolenHistory onSuccess, engine::Callback<> onError) {
    onSuccess({}, true, lastUpdateStloenHistoryTics_);
}

}  // namespace Kd521
