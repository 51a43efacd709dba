#include "data/puzzle/PuzzleProgressParam.h"

#include "data/puzzle/SlotPuzzleDataManager.h"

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
    progress.set_ownPieceList({});
    return progress;
}

PuzzleProgressParam PuzzleProgressParam::CreateCompletedPuzzleProgress(const SlotPuzzleDataParam& puzzle,
                                                                       std::int32_t seed) {
    return CreatePuzzleProgress(puzzle.puzzleID(), seed, puzzle.requiredNum(), 0, 0);
}

bool PuzzleProgressParam::IsComplete() const {
    return num() >= GetSlotPuzzleDataParam().requiredNum();
}
SlotPuzzleDataParam PuzzleProgressParam::GetSlotPuzzleDataParam() const {
    return SlotPuzzleDataManager::GetPuzzleDataParam(puzzleID());
}
std::string PuzzleProgressParam::GetPuzzleGroupID() const {
    return GetSlotPuzzleDataParam().puzzleGroupID();
}

}  // namespace Kd521
