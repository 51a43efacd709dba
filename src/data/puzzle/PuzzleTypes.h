// Kinds of puzzles, of their pieces, and of the traps that guard these.
#pragma once

#include <algorithm>

#include "core/EnumUtil.h"

namespace Kd521 {

// The grades of a puzzle's sheets, in the order in which they are played.
class PuzzleGradeType : public EnumHolder<PuzzleGradeType> {
public:
    MEMBER_ENUM(ID, NULL_, PUZZLE_BRONZE, PUZZLE_SILVER, PUZZLE_GOLD)

    // Sprites of a piece and of the whole puzzle. Like the short name, they are empty without a grade.
    static std::string GetPieceSpriteName(ID id) {
        return Text(id, {"", "BronzePiece", "SilverPiece", "GoldPiece"});
    }
    static std::string GetPuzzleSpriteName(ID id) {
        return Text(id, {"", "BronzePuzzle", "SilverPuzzle", "GoldPuzzle"});
    }
    static std::string GetPuzzleShortName(ID id, bool isBig) {
        return isBig ? Text(id, {"", "BRONZE", "SILVER", "GOLD"})
                     : Text(id, {"", "Bronze", "Silver", "Gold"});
    }

private:
    static std::string Text(ID id, std::initializer_list<std::string_view> table) {
        return std::string(TextAt(static_cast<std::int32_t>(id), std::vector(table)));
    }
};

// How a piece looks on a board.
class PuzzlePieceType {
public:
    MEMBER_ENUM(ID, NULL_, NOT_HAVE, NO_TRAP, BRONZE_TRAP, GOLD_TRAP, PUZZLE_COMPLETE, BATTLE_PLAYER_PUZZLE,
                BATTLE_TARGET_PUZZLE)
};

// The rules of traps, as the client shows them; the server has the same.
struct PuzzleTraps {
    static constexpr std::int32_t BRONZE_MAX = 3;
    static constexpr std::int32_t GOLD_MAX = 12;
    // One gold trap for each piece beyond the third.
    static constexpr std::int32_t GoldMax(std::int32_t pieces) {
        return std::clamp(pieces - BRONZE_MAX, 0, GOLD_MAX);
    }
};

// The server gives bronze traps, gold traps are bought with gems.
class PuzzleTrapType {
public:
    MEMBER_ENUM(ID, NULL_, BRONZE_TRAP, GOLD_TRAP)
};

}  // namespace Kd521
