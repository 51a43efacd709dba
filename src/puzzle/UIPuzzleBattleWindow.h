// Where the player steals a piece from somebody else. The player only chooses which piece is turned over: the
// server decides what comes of it, and which piece is won.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "data/puzzle/PuzzleResponseParams.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "puzzle/UITargetPuzzleBoard.h"
#include "social/UIFacebookIcon.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// Only a Ref to it is held here, so the full type is needed just in the source file.
class UIPieceStolenHisoryView;

// One window serves one theft, though the opponent can change before a piece is confirmed.
// CreateUI is the way in, as it supplies the parameters that the set-up reads.
class UIPuzzleBattleWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "PuzzleBattleWindow";
    static constexpr std::int32_t ICON_SIZE = 148;

    // Without a sheet to win pieces of the player goes on at once.
    static Task<void> CreateUI(SlotPuzzleDataParam puzzleParam, PuzzleBattleTargetUserParam targetUserParam,
                               Callback<> onClose);

    // May be called repeatedly; once the window is destroyed it does nothing.
    void Close() override;
    std::string windowName() const override { return WINDOW_NAME; }

    void OpenDummyRevengeWindow();  // for debugging

protected:
    void UpdateInit() override;

private:
    using PieceRef = Ref<UIPuzzlePiece>;

    void InitButtons();
    void InitBoards();
    void InitTitle();
    void InitAutoSelect();

    // --- the choice ---
    bool isAutoSelect() const { return autoSelectCheckBox_ && autoSelectCheckBox_->activeSelf(); }
    // Does nothing without the game flag, without a target board or after a piece has been
    // confirmed.
    void AutoSelectPiece();
    void OnClickAutoSelect();
    void OnClickPiece(const PieceRef& piece);
    // Takes a null piece and then does nothing. After the event's end it closes the window instead
    // of sending the piece.
    void OnConfirmPiece(const PieceRef& piece);
    void ProhibitRevenge();

    // --- the result ---
    void OnConnectStealPiece(const StealPieceResponseParam& answer, const PieceRef& piece);
    // Leaves the opponent and the boards as they are.
    void OnErrorSteal();
    void OnSuccessSteal(const StealPieceResponseParam& answer, const PieceRef& piece);
    void OnFailureSteal(const StealPieceResponseParam& answer, const PieceRef& piece);
    void OnReachPiece();
    // Both results end here, and it leads to Close with or without a save in between.
    void SendConfigIfNeeded();

    // --- another opponent ---
    void OnClickRevenge();
    void OnGetRevengeList(const GetRevengeUserListResponseParam& answer);
    void OpenRevengeWindow(const GetRevengeUserListResponseParam& list);
    void OnCloseRevengeWindow(const PuzzleBattleTargetUserParam& target);
    void ChangeTarget(const PuzzleBattleTargetUserParam& target);

    // These members, down to autoSelectCheckBox_, are filled from the template and may be left
    // empty there.
    ObjectRef targetPuzzleArea_, playerPuzzleArea_;
    Ref<MsgSetterForUILabel> targetUserNameMsgSetter_;
    Ref<UIFacebookIcon> facebookIcon_;
    RefList<Sprite> titlePuzzles_;
    Ref<Sprite> dummyTargetIcon_;
    Ref<Button> revengeButton_;
    ObjectRef revengeButtonRoot_;
    Ref<Button> autoSelectButton_;
    ObjectRef thiefChara_;
    Ref<UIPieceStolenHisoryView> pieceStolenHisoryView_;
    // Its active state is the choice itself; there is no separate flag for it.
    ObjectRef autoSelectCheckBox_;

    SlotPuzzleDataParam puzzleParam_{nullptr};
    // Stays as it was when the window opened, even after a successful theft.
    PuzzleProgressParam playerProgress_{nullptr};
    // Replaced when the player picks somebody from the revenge list.
    PuzzleBattleTargetUserParam targetUserParam_{nullptr};
    // Both boards are null if none could be created for the sheet.
    Ref<UIPuzzleBoard> playerPuzzleBoard_;
    Ref<UITargetPuzzleBoard> puzzleTargetBoard_;
    // Goes false with the first confirmed piece and is not raised again by a failed call.
    bool isEnableSelect_ = true;

    TEMPLATE_FIELDS(UIPuzzleBattleWindow, targetPuzzleArea_, playerPuzzleArea_, targetUserNameMsgSetter_,
                    facebookIcon_, titlePuzzles_, dummyTargetIcon_, revengeButton_, revengeButtonRoot_,
                    autoSelectButton_, thiefChara_, pieceStolenHisoryView_, autoSelectCheckBox_)
    TEMPLATE_OPERATIONS(UIPuzzleBattleWindow, OpenDummyRevengeWindow)
};

}  // namespace Kd521
