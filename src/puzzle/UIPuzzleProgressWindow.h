// The player's board of a sheet. A piece that was just won flies to its place.
#pragma once

#include "puzzle/UIPuzzleProgressWindowBase.h"

namespace Kd521 {

class UIPuzzleProgressWindow : public UIPuzzleProgressWindowBase {
public:
    static constexpr const char* WINDOW_NAME = "PuzzlePiecesWindow";

    static Task<void> CreateUI(SlotPuzzleDataParam puzzleParam, PuzzleProgressParam progress,
                               bool isObtainedPiece, bool enableCloseButton, Callback<> onClose);

    // The reward of a complete sheet is fetched first.
    void Close() override;
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void Reset() override;
    void InitButtons(bool enableCloseButton) override;

private:
    Task<void> InitObtainPieceAsync();
    void OnReachPiece();
    // Celebrates once when a new piece has completed the sheet, else gives false.
    bool CelebrateOnce(const Callback<>& onClose);

    Ref<Button> okButton_;
    ObjectRef noPieces_;    // tells on an empty sheet where pieces come from
    ObjectRef firstPiece_;  // tells the same beside the first piece that arrives
    ObjectRef obtainPieceRoot_;
    Ref<Sprite> obtainPiece_;
    Ref<PositionTween> tweenPosition_;
    bool isCelebrated_ = false;
    bool isFetchingReward_ = false;

    TEMPLATE_FIELDS(UIPuzzleProgressWindow, okButton_, noPieces_, firstPiece_, obtainPieceRoot_, obtainPiece_,
                    tweenPosition_)
};

}  // namespace Kd521
