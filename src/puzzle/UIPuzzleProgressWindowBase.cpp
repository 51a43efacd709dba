/*
 * Holds what the progress windows share: the sheet with its progress and card, the board, the
 * closing by itself after a while, and the purchase of gold traps. SetPuzzle has to come before
 * InitButtons, CreateBoard and InitCommonParts, which read the records that it stores. A purchase
 * goes from the button through the gem confirmation to the server; its answer updates gems and
 * trap counts first, then plays an effect, and the board is laid out again when that effect calls
 * back.
 */
#include "puzzle/UIPuzzleProgressWindowBase.h"

#include "core/Collections.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/puzzle/PuzzleResponseParams.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/reward/CardDataManager.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "puzzle/AddTrapEffectGenerator.h"
#include "puzzle/UIPieceStolenHisoryView.h"
#include "store/UIGemUseConfirmWindow.h"
#include "store/UIGemUseFailureWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleProgressWindowBase)

void UIPuzzleProgressWindowBase::Reset() {
    UICommonWindow::Reset();
    const ObjectRef root(&object());
    closeLocator_ = SafeFindChildren(root, "CloseBtn");
    puzzleArea_ = SafeFindChildren(root, "PuzzleArea");
    trapInfoButton_ = SafeGetComponentInChildren<Button>(root, "HelpButton");
    goldTrapButton_ = SafeGetComponentInChildren<Button>(root, "AddGoldTrapButton");
    stolenHisoryView_ = SafeGetComponentInChildren<UIPieceStolenHisoryView>(root, "PieceStolenHistoryArea");
    commonParts_ =
        SafeGetComponentInChildren<PuzzleProgressWindowCommonParts>(root, "PuzzleProgressWindowCommon");
}

void UIPuzzleProgressWindowBase::SetPuzzle(const SlotPuzzleDataParam& puzzleParam,
                                           const PuzzleProgressParam& progress) {
    puzzleParam_ = puzzleParam;
    progress_ = progress;
    // Without a sheet there is no item to look up, so the card is an empty one.
    cardParam_ = puzzleParam ? CardDataManager::GetCard(puzzleParam.itemID()) : CardDataParam();
}

void UIPuzzleProgressWindowBase::CreateBoard() {
    // Create gives none when the template cannot be had, so users of puzzleBoard_ have to check
    // it.
    puzzleBoard_ = UIPuzzleBoard::Create<UIPuzzleBoard>(PUZZLE_BOARD_PATH, puzzleParam_, puzzleArea_);
}

void UIPuzzleProgressWindowBase::InitCommonParts() {
    if (commonParts_) commonParts_->SetPuzzle(puzzleParam_, progress_);
}

// ---- Buttons

void UIPuzzleProgressWindowBase::InitButtons(bool enableCloseButton) {
    if (closeLocator_) closeLocator_->SetActive(enableCloseButton);
    InitGoldTrapButton();
    InitTrapInfoButton();
}

void UIPuzzleProgressWindowBase::InitGoldTrapButton() {
    if (!goldTrapButton_) return;
    // Only the first state; UpdateStay keeps it up to date, so the button goes away once the sheet
    // has all the gold traps it can take.
    goldTrapButton_->object().SetActive(CanAddGoldTrap());
    goldTrapButton_->AddDeleTriggerEvent({this, &UIPuzzleProgressWindowBase::OnClickGoldTrapButton});
}

void UIPuzzleProgressWindowBase::InitTrapInfoButton() {
    if (trapInfoButton_)
        trapInfoButton_->AddDeleTriggerEvent({this, &UIPuzzleProgressWindowBase::StopAutoSkip});
}

void UIPuzzleProgressWindowBase::UpdateStay() {
    UpdateGoldTrapButton();
}

void UIPuzzleProgressWindowBase::UpdateGoldTrapButton() {
    if (goldTrapButton_) goldTrapButton_->object().SetActive(CanAddGoldTrap());
}

void UIPuzzleProgressWindowBase::StartAutoSkip() {
    // A complete sheet gets no timer and stays until it is closed in another way.
    if (!IsComplete()) autoSkipCor_ = StartRoutine(AutoSkip());
}

Routine UIPuzzleProgressWindowBase::AutoSkip() {
    constexpr double LOOK = 10;
    co_await RealSeconds(LOOK);
    // Close is virtual, so when the ten seconds are over a derived window still goes through its
    // own steps before it closes.
    Close();
}

// ---- Gold traps

bool UIPuzzleProgressWindowBase::IsEmptyPuzzle() const {
    return IsNullOrEmpty(puzzleParam_) || IsNullOrEmpty(progress_) || puzzleParam_.num() == 0;
}

bool UIPuzzleProgressWindowBase::CanAddGoldTrap() const {
    // The empty check stands first, so that the counts are not asked of a missing record. With
    // exactly BRONZE_MAX pieces the answer is still no; one piece more makes gold traps possible.
    if (IsEmptyPuzzle() || IsComplete() || progress_.num() <= PuzzleTraps::BRONZE_MAX) return false;
    return progress_.goldTrapCount() != PuzzleTraps::GoldMax(progress_.num());
}

void UIPuzzleProgressWindowBase::OnClickGoldTrapButton() {
    // Stopped before the confirmation opens, or the timer could close this window while the player
    // is still deciding.
    StopAutoSkip();
    UIGemUseConfirmWindow::CreateUI(GameDataManager::GetParam(GameParamType::ID::PUT_TRAP_GEMS, 0),
                                    {this, &UIPuzzleProgressWindowBase::OnAllowUseGem});
}

void UIPuzzleProgressWindowBase::OnAllowUseGem() {
    // The Ref keeps the window object for the answer, even if the window is closed meanwhile. The
    // failure handler needs no window and captures nothing.
    const auto onSuccess = [self = Ref(this)](const ResultRecord& answer) {
        self->OnSuccessAddGoldTrap(answer);
    };
    const auto onFailure = [](const ResultRecord& answer) { OnFailureAddGoldTrap(answer); };
    GameConnectionManager::AddGoldTrapWithWaitForOrder(onSuccess, onFailure, {});
}

void UIPuzzleProgressWindowBase::OnSuccessAddGoldTrap(const AddGoldTrapResponseParam& answer) {
    // Gems are booked before anything that depends on the window, so the balance is right even
    // when the window has closed. An answer without a balance leaves it as it was.
    if (const UserBalanceParam balance = answer.balance()) {
        Work::gem()->SetServerGem(balance.freeGem(), balance.purchasedGem());
        // Has to follow SetServerGem, since the client's count is taken from the server's.
        Work::gem()->InitClientGemWithServerGem();
    }
    if (!progress_) return;
    // Both records need the new counts: a report may have replaced that of the window, which may have closed.
    for (PuzzleProgressParam record :
         {progress_, Work::puzzleProgress()->GetPuzzleProgressParam(progress_.puzzleID())}) {
        record.set_goldTrapCount(answer.goldTrapCount());
        record.set_bronzeTrapCount(answer.bronzeTrapCount());
    }
    // The counts above are stored in any case; only the effect needs a window that is still there.
    if (!alive()) return;
    AddTrapEffectGenerator::GenerateEffect(
        puzzleArea_, {0, 0}, PuzzleTrapType::ID::GOLD_TRAP, progress_, puzzleBoard_,
        Callback<>(this, [](UIPuzzleProgressWindowBase& self) {
            // The board is laid out again only when the effect calls back, with the counts that
            // were stored before it began.
            if (self.puzzleBoard_)
                self.puzzleBoard_->ResetBoard(self.puzzleParam_, self.progress_, self.isObtainedPiece_);
        }));
}

// The reason that the server gives only chooses among the texts that are there.
void UIPuzzleProgressWindowBase::OnFailureAddGoldTrap(const AddGoldTrapResponseParam& answer) {
    constexpr const char* MESSAGES = "MSG_ID_GAME_EVENT_PUZZLETRAP_ADD_FAILURE_";
    const auto text = [](const std::string& reason) { return MsgManager::GetText(MESSAGES + reason); };
    // A missing answer, or a reason whose text comes back empty, leads to the text of OTHER.
    const std::string known = answer ? text(answer.message()) : "";
    UIGemUseFailureWindow::CreateUI(known.empty() ? text("OTHER") : known);
}

}  // namespace Kd521
