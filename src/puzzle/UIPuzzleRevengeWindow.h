// Those who have stolen from the player. One of them can be chosen in place of the opponent behind the boss.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "data/puzzle/PuzzleResponseParams.h"
#include "event/UIUserContent.h"
#include "puzzle/UISimplePuzzleBoard.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// Three types pass one choice along: the window owns the list and the result, a row decides
// whether its thief can be picked, and the confirm window asks before anything is stored. A row
// knows the window only through the OnChosen callback that it is given. The result leaves through
// the callback given to CreateUI, once the window closes.
class UIPuzzleRevengeWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "RevengeWindow";

    using OnChosen = Callback<PuzzleBattleTargetUserParam>;  // none when nobody was chosen

    // The list is taken by value, since the coroutine may still need it after the caller has moved
    // on.
    static Task<void> CreateUI(GetRevengeUserListResponseParam list, OnChosen onClose);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;
    void UpdateClose() override { CloseBoard(); }

private:
    void CreateRows();
    void AddRow(const UISimpleScrollView::Location& cell, const PuzzleBattleTargetUserParam& entry);
    void OnSetRevengeUser(PuzzleBattleTargetUserParam target);

    // The pattern for the rows, and a loading sign that UpdateInit hides before it builds them.
    ObjectRef contentForm_, loadingEffect_;
    Ref<UISimpleScrollView> simpleScrollView_;
    GetRevengeUserListResponseParam revengeParam_{nullptr};
    // Null until a row is confirmed.
    PuzzleBattleTargetUserParam revengeUserParam_{nullptr};

    TEMPLATE_FIELDS(UIPuzzleRevengeWindow, contentForm_, loadingEffect_, simpleScrollView_)
};

// The row of such a player.
class UIPuzzleRevengeUserContent : public UIUserContent {
public:
    using UIUserContent::InitUserContentAsync;
    // This overload would hide those of the base class, hence the using declaration above.
    void InitUserContentAsync(const PuzzleBattleTargetUserParam& entry,
                              const UIPuzzleRevengeWindow::OnChosen& onConfirmRevenge);

private:
    void InitRevengeButton(const PuzzleBattleTargetUserParam& entry);
    static std::string GetGradeText();

    // Stands in for the button: InitRevengeButton shows exactly one of the two, if both are set.
    Ref<MsgSetterForUILabel> selectedLabel_;
    Ref<Button> revengeButton_;
    Ref<Sprite> dummyUserIcon_;

    TEMPLATE_FIELDS(UIPuzzleRevengeUserContent, selectedLabel_, revengeButton_, dummyUserIcon_)
};

// Shows the chosen player and which pieces there are to win, and asks.
class UIPuzzleRevengeConfirmWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "RevengeConfirmWindow";

    // onOK runs from the OK button, while onClose belongs to the closing of the window.
    static void CreateUI(const PuzzleBattleTargetUserParam& target, const Callback<>& onOK,
                         const Callback<>& onClose);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;

private:
    // Empty until CreateUI has filled it, then read by UpdateInit.
    PuzzleBattleTargetUserParam targetUserParam_{nullptr};
    Ref<UIFacebookIcon> facebookIcon_;
    Ref<MsgSetterForUILabel> nameMsgSetter_;
    Ref<Sprite> dummyTargetIcon_;
    Ref<UISimplePuzzleBoard> puzzleBoard_;
    Ref<Button> okButton_;

    TEMPLATE_FIELDS(UIPuzzleRevengeConfirmWindow, facebookIcon_, nameMsgSetter_, dummyTargetIcon_,
                    puzzleBoard_, okButton_)
};

}  // namespace Kd521
