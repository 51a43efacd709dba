// The pieces of a sheet that somebody has. A new record has none, and belongs to no sheet.
//
// The server only counts them; which ones they are follows from the seed, which it keeps for the sheet. The
// pieces stand in the order in which they were won, so one more piece changes nothing about the others.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class SlotPuzzleDataParam;

class PuzzleProgressParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, puzzleID)
    JSON_FIELD(std::int32_t, seed, "seedNum")  // by which pieces are drawn
    JSON_FIELD(std::int32_t, num)              // of pieces
    JSON_FIELD(std::int32_t, bronzeTrapCount)  // traps on the pieces, like the next
    JSON_FIELD(std::int32_t, goldTrapCount)
    JSON_FIELD(std::string, itemID, "itemId")  // what completing the sheet has given, like the next two
    JSON_FIELD(std::int32_t, rewardNum)
    JSON_FIELD(std::string, category)
    JSON_LIST(std::int32_t, ownPieceList, "pieceList")  // their places on the board, the newest last

    static PuzzleProgressParam CreatePuzzleProgress(const std::string& puzzleID, std::int32_t seed,
                                                    std::int32_t num, std::int32_t bronzeTrapCount,
                                                    std::int32_t goldTrapCount);
    static PuzzleProgressParam CreateEmptyPuzzleProgress(const std::string& puzzleID) {
        return CreatePuzzleProgress(puzzleID, 0, 0, 0, 0);
    }
    static PuzzleProgressParam CreateCompletedPuzzleProgress(const SlotPuzzleDataParam& puzzle,
                                                             std::int32_t seed);
    // The progress on the player's current sheet, as an answer tells it. Empty when the answer has none, and
    // while the current sheet is unknown.
    static PuzzleProgressParam CreatePuzzleProgressFromServerResponse(const PuzzleProgressParam& answered);

    bool IsComplete() const;
    bool IsNextProgress() const { return rewardNum() > 0; }  // the sheet is complete, and another one begins
    std::int32_t GetOwnLastPieceID() const { return ownPieceList().empty() ? 0 : ownPieceList().back(); }
    SlotPuzzleDataParam GetSlotPuzzleDataParam() const;
    std::string GetPuzzleGroupID() const;
};

}  // namespace Kd521
