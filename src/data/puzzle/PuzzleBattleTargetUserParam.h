// Somebody whose pieces the player can steal: a player behind a boss, or one on whom revenge can be taken.
#pragma once

#include "data/puzzle/PuzzleProgressParam.h"

namespace Kd521 {

class PuzzleBattleTargetUserParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, facebookID)
    JSON_FIELD(std::string, searchID)
    JSON_FIELD(std::string, favoriteCardID, "cardID")
    JSON_FIELD(bool, isDummyUser)  // no real player
    JSON_FIELD(std::string, dummySpriteName)
    JSON_FIELD(std::int32_t, puzzleNum)  // how many pieces they have
    // Which pieces these are: drawn at random at the first call, and the same from then on.
    PuzzleProgressParam progress() const;
    void set_progress(PuzzleProgressParam value) { Add("progress", value); }
    JSON_FIELD(std::string, revengeID)  // of the theft that is avenged
    JSON_FIELD(bool, revenged)          // whether it has been avenged
    JSON_FIELD(std::int64_t, time)      // of the theft

    // 0 pieces stand for a random number.
    static PuzzleBattleTargetUserParam CreateTargetUserParam(const std::string& name,
                                                             const std::string& facebookID,
                                                             const std::string& favoriteCardID,
                                                             std::int32_t puzzleProgressNum, bool isDummyUser,
                                                             const std::string& dummySpriteName,
                                                             const std::string& searchID);
    // With a random card and a random number of pieces.
    static PuzzleBattleTargetUserParam CreateDummyParam(const std::string& name,
                                                        const std::string& facebookID, bool isDummyUser,
                                                        const std::string& dummySpriteName,
                                                        const std::string& searchID);

private:
    static PuzzleProgressParam CreateProgress(std::int32_t pieces);
    static std::int32_t DrawPieces();
};

}  // namespace Kd521
