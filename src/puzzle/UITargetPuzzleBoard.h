// The board of an opponent: the pieces lie face down, and the one that the player takes is turned over.
#pragma once

#include "data/puzzle/PuzzleBattleTargetUserParam.h"
#include "puzzle/UIPuzzleBoard.h"

namespace Kd521 {

class UITargetPuzzleBoard : public UIPuzzleBoard {
public:
    // Another opponent's pieces, of the same sheet.
    void ResetBoard(const PuzzleBattleTargetUserParam& targetUser, PuzzlePieceType::ID pieceType,
                    PuzzleGradeType::ID puzzleGrade, UIPuzzlePiece::OnClick onClickPiece);
};

class UITargetPuzzlePiece : public UIPuzzlePiece {
public:
    void CreateTargetPiece(const Content& content) override;
    // A piece that was won flies to its place on the player's board, after a window has told of it.
    void Turn(bool isSuccess, Callback<> onTurnEnd, Ref<UIPuzzleBoard> board, bool isAutoSelect) override;

protected:
    void Reset() override;

private:
    void ShowBack(bool isSuccess);
    Task<void> TellAsync(bool isSuccess, Callback<> onTurnEnd, Ref<UIPuzzleBoard> board, bool isAutoSelect);
    void MovePiece(const Callback<>& onTurnEnd, const Ref<UIPuzzleBoard>& board);

    Ref<Sprite> backSprite_, backTrapSprite_;
    std::string spriteName_;
};

}  // namespace Kd521
