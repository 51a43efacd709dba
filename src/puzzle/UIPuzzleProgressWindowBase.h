// The base of the windows that show the player's own board of a sheet. Gold traps are bought here.
#pragma once

#include "data/ResourcesAddress.h"
#include "data/reward/CardDataParam.h"
#include "puzzle/PuzzleProgressWindowCommonParts.h"
#include "puzzle/UIPuzzleBoard.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class AddGoldTrapResponseParam;
class UIPieceStolenHisoryView;

class UIPuzzleProgressWindowBase : public UICommonWindow {
public:
    static constexpr const char* PUZZLE_BOARD_PATH = ResourcesAddress::PlayerPuzzleBoard;

protected:
    void Reset() override;
    void UpdateStay() override;

    virtual void InitButtons(bool enableCloseButton);
    virtual void InitCommonParts();
    virtual void InitGoldTrapButton();
    virtual void InitTrapInfoButton();
    virtual void UpdateGoldTrapButton();

    void SetPuzzle(const SlotPuzzleDataParam& puzzleParam, const PuzzleProgressParam& progress);
    void CreateBoard();
    void StartAutoSkip();  // closes by itself, unless the sheet is complete or the player does something
    void StopAutoSkip() { StopRoutine(autoSkipCor_); }
    bool IsComplete() const {
        return puzzleParam_ && progress_ && puzzleParam_.requiredNum() == progress_.num();
    }

    ObjectRef closeLocator_, puzzleArea_;
    Ref<Button> trapInfoButton_, goldTrapButton_;
    Ref<UIPieceStolenHisoryView> stolenHisoryView_;
    Ref<PuzzleProgressWindowCommonParts> commonParts_;
    SlotPuzzleDataParam puzzleParam_{nullptr};
    CardDataParam cardParam_{nullptr};  // that completing the sheet gives
    PuzzleProgressParam progress_{nullptr};
    Ref<UIPuzzleBoard> puzzleBoard_;
    bool isObtainedPiece_ = false;  // a new piece is delivered

private:
    bool IsEmptyPuzzle() const;
    bool CanAddGoldTrap() const;
    void OnClickGoldTrapButton();
    void OnAllowUseGem();
    void OnSuccessAddGoldTrap(const AddGoldTrapResponseParam& answer);
    static void OnFailureAddGoldTrap(const AddGoldTrapResponseParam& answer);
    Routine AutoSkip();

    RoutineHandle autoSkipCor_;

    TEMPLATE_FIELDS(UIPuzzleProgressWindowBase, closeLocator_, puzzleArea_, trapInfoButton_, goldTrapButton_,
                    stolenHisoryView_, commonParts_)
};

}  // namespace Kd521
