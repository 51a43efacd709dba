// The puzzles of events. Each is a group of sheets that are played one after another; a sheet is a picture,
// cut into a square of pieces, and completing it gives something.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/puzzle/PuzzleTypes.h"
#include "data/store/ItemCategory.h"

namespace Kd521 {

class PuzzleProgressParam;
class SlotPuzzleDataParam;

class SlotPuzzleGroupDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, puzzleGroupID)
    JSON_FIELD(std::string, eventID)
    JSON_FIELD(std::string, symbolID)

    const std::string& GetKey() const { return puzzleGroupID(); }
    SlotPuzzleDataParam GetPuzzleParam(std::int32_t sheet) const;
};

// One sheet of a puzzle.
class SlotPuzzleDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, puzzleID)
    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, puzzleGroupID)
    JSON_FIELD(std::int32_t, sheet)                                 // its place in the group, from 1
    JSON_FIELD(std::int32_t, requiredNum)                           // pieces that it consists of
    JSON_FIELD(std::int32_t, nextSheet)                             // 0 after the last one
    JSON_ENUM(ItemCategory::ID, category, ItemCategory::ID::NULL_)  // of the reward
    JSON_FIELD(std::string, itemID)                                 // the reward itself
    JSON_FIELD(std::int32_t, num)
    // The pictures of its pieces are downloaded, not built in.
    bool isAddressable() const { return Get<std::int32_t>("isAddressable") != 0; }

    const std::string& GetKey() const { return puzzleID(); }
    PuzzleGradeType::ID grade() const;  // bronze when the row names none
    std::int32_t size() const;          // pieces in a row of the board
    // Without this, `IsNullOrEmpty` would ask `size`, which is that of the board here.
    bool empty() const { return isEmpty(); }
    std::string spriteName() const;      // of the whole puzzle, by its place in the group
    std::string cardSpriteName() const;  // of the card that it gives, whose picture it shows

    // --- empty when there is none ---
    SlotPuzzleGroupDataParam puzzleGroupDataParam() const;
    SlotPuzzleDataParam nextPuzzle() const;
    SlotPuzzleDataParam prevPuzzle() const;
    PuzzleProgressParam progress() const;  // what the player has of it
};

}  // namespace Kd521
