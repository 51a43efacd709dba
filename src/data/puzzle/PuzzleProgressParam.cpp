/*
 * Turns a count of pieces and a seed into the actual places on a sheet. The other two creators end
 * in CreatePuzzleProgress, so the same sheet, seed and count lead to the same call for the pieces.
 * The sheet's size is looked up by its id whenever it is needed and is not stored in the record.
 */
#include "data/puzzle/PuzzleProgressParam.h"

#include "core/Collections.h"
#include "core/MathUtil.h"
#include "data/Work.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"

namespace Kd521 {

PuzzleProgressParam PuzzleProgressParam::CreatePuzzleProgress(const std::string& puzzleID, std::int32_t seed,
                                                              std::int32_t num, std::int32_t bronzeTrapCount,
                                                              std::int32_t goldTrapCount) {
    PuzzleProgressParam progress;
    progress.set_puzzleID(puzzleID);
    progress.set_seed(seed);
    progress.set_num(num);
    progress.set_bronzeTrapCount(bronzeTrapCount);
    progress.set_goldTrapCount(goldTrapCount);
    const std::int32_t most = SlotPuzzleDataManager::GetPuzzleDataParam(puzzleID).requiredNum();
    // Only the list is limited to the sheet; num keeps the given value. With 12 pieces on a sheet
    // of 9, num stays 12 and the list holds 9 places, from 0 to 8.
    const std::int32_t owned = std::min(num, most);
    progress.set_ownPieceList({});
    // Skipped for no pieces, which also avoids the range 0 to -1 when the sheet's size is 0.
    if (owned > 0) progress.set_ownPieceList(MathUtil::GetRandomNumberList(0, most - 1, owned, seed));
    return progress;
}

PuzzleProgressParam PuzzleProgressParam::CreateCompletedPuzzleProgress(const SlotPuzzleDataParam& puzzle,
                                                                       std::int32_t seed) {
    return CreatePuzzleProgress(puzzle.puzzleID(), seed, puzzle.requiredNum(), 0, 0);
}

PuzzleProgressParam PuzzleProgressParam::CreatePuzzleProgressFromServerResponse(
    const PuzzleProgressParam& answered) {
    if (IsNullOrEmpty(answered)) return {};
    const SlotPuzzleDataParam sheet = Work::puzzleProgress()->GetCurrentPuzzle();
    if (IsNullOrEmpty(sheet)) return {};
    // A reward in the answer means the sheet is finished, so the full sheet is built with the seed
    // already known for it, not with the seed and count of the answer. The reward fields are not
    // copied, so they must be read from the answer itself.
    if (answered.IsNextProgress())
        return CreateCompletedPuzzleProgress(
            sheet, Work::puzzleProgress()->GetPuzzleProgressParam(sheet.puzzleID()).seed());
    return CreatePuzzleProgress(sheet.puzzleID(), answered.seed(), answered.num(), answered.bronzeTrapCount(),
                                answered.goldTrapCount());
}

bool PuzzleProgressParam::IsComplete() const {
    // Without the first test an empty record could pass as complete if its sheet required 0
    // pieces.
    return !isEmpty() && num() >= GetSlotPuzzleDataParam().requiredNum();
}
SlotPuzzleDataParam PuzzleProgressParam::GetSlotPuzzleDataParam() const {
    return SlotPuzzleDataManager::GetPuzzleDataParam(puzzleID());
}
std::string PuzzleProgressParam::GetPuzzleGroupID() const {
    return GetSlotPuzzleDataParam().puzzleGroupID();
}

}  // namespace Kd521
