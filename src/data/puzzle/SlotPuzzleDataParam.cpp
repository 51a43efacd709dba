/*
 * Answers what a row does not hold itself, such as its group, its neighbours and the player's
 * progress, by asking the managers and the work data. Nothing of this is kept in the row, so each
 * call looks it up again.
 */
#include "data/puzzle/SlotPuzzleDataParam.h"

#include <cmath>

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/puzzle/SlotPuzzleGroupDataManager.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"

namespace Kd521 {

SlotPuzzleDataParam SlotPuzzleGroupDataParam::GetPuzzleParam(std::int32_t sheet) const {
    return SlotPuzzleDataManager::GetPuzzleDataParam(puzzleGroupID(), sheet);
}

PuzzleGradeType::ID SlotPuzzleDataParam::grade() const {
    return SafeGetEnumValue("symbolID", PuzzleGradeType::ID::PUZZLE_BRONZE);
}

std::int32_t SlotPuzzleDataParam::size() const {
    // The root is cut to a whole number: 9 pieces give 3, and so do 10. Counts below 1 are taken
    // as 1, so the size is at least 1.
    return static_cast<std::int32_t>(std::sqrt(std::max(requiredNum(), 1)));
}

std::string SlotPuzzleDataParam::spriteName() const {
    // The place in the group serves as the grade here, not grade(): sheet 2 gives SilverPuzzle.
    return PuzzleGradeType::GetPuzzleSpriteName(static_cast<PuzzleGradeType::ID>(sheet()));
}

std::string SlotPuzzleDataParam::cardSpriteName() const {
    return MsgManager::GetCardSpriteID(itemID());
}

SlotPuzzleGroupDataParam SlotPuzzleDataParam::puzzleGroupDataParam() const {
    return SlotPuzzleGroupDataManager::GetPuzzleGroupDataParam(puzzleGroupID());
}
SlotPuzzleDataParam SlotPuzzleDataParam::nextPuzzle() const {
    return SlotPuzzleDataManager::GetPuzzleDataParam(puzzleGroupID(), sheet() + 1);
}
SlotPuzzleDataParam SlotPuzzleDataParam::prevPuzzle() const {
    // Sheets count from 1, so the first one asks for sheet 0 and gets an empty row.
    return SlotPuzzleDataManager::GetPuzzleDataParam(puzzleGroupID(), sheet() - 1);
}

PuzzleProgressParam SlotPuzzleDataParam::progress() const {
    return Work::puzzleProgress() ? Work::puzzleProgress()->GetPuzzleProgressParam(puzzleID())
                                  : PuzzleProgressParam();
}

}  // namespace Kd521
