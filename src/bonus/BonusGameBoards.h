// The games of single machines that are played on boards: each only decides how good a result is. The
// templates of the machines name these classes.
#pragma once

#include "bonus/BingoGame.h"
#include "bonus/ChooseHigherGame.h"
#include "bonus/PuzzleGame.h"

namespace Kd521 {

// ---- Bingo: the lines

class BonusGameZiriZeroda01 : public BingoGame {
protected:
    bool IsAwesome() const override { return bingoLineCount() == 8; }
    bool IsGreat() const override { return bingoLineCount() >= 5 && bingoLineCount() < 8; }
    bool IsGood() const override { return bingoLineCount() >= 3 && bingoLineCount() < 5; }
};

// ---- Puzzles: the picture that is complete

class BonusGameBehemoth01PuzzleGame : public PuzzleGame {
protected:
    bool IsAwesome() const override { return IsComplete(4); }
    bool IsGreat() const override { return IsComplete(3); }
    bool IsGood() const override { return IsComplete(2); }
};
class BonusGameLordSea01PuzzleGame : public BonusGameBehemoth01PuzzleGame {};
class BonusGameLordSun01 : public BonusGameBehemoth01PuzzleGame {};

// ---- Higher or lower: how far up the ladder

class BonusGameDeziridaDoroveva01 : public ChooseHigherGame {
protected:
    std::string shortName() const override { return "wrs01"; }
    bool IsAwesome() const override { return finalWinLevel_ >= topLevel(); }
    bool IsGreat() const override { return IsBelowTop(1, 3); }
    bool IsGood() const override { return IsBelowTop(4, 6); }

private:
    bool IsBelowTop(std::int32_t least, std::int32_t most) const {
        const std::int32_t below = topLevel() - finalWinLevel_;
        return below >= least && below <= most;
    }
};
class BonusGameViduZazador01 : public BonusGameDeziridaDoroveva01 {};

}  // namespace Kd521
