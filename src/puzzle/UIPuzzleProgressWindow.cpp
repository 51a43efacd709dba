/*
 * Opens the player's board of a sheet and, when a piece has just been won, lets it fly to its
 * place and celebrates if it completes the sheet. CreateUI stores the puzzle first, because the
 * buttons, the board and the flight all read it. The celebration starts when the piece lands or
 * when the window is closed, whichever comes first, and isCelebrated_ keeps it from coming twice.
 * Close may therefore run several times: to celebrate, to fetch the reward, and at last to close.
 */
#include "puzzle/UIPuzzleProgressWindow.h"

#include "app/sound/SoundManager.h"
#include "core/Collections.h"
#include "data/Work.h"
#include "data/gift/WorkGift.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "puzzle/UIPieceStolenHisoryView.h"
#include "puzzle/UIPuzzleComplete.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleProgressWindow)

Task<void> UIPuzzleProgressWindow::CreateUI(SlotPuzzleDataParam puzzleParam, PuzzleProgressParam progress,
                                            bool isObtainedPiece, bool enableCloseButton,
                                            Callback<> onClose) {
    const auto window =
        co_await OpenAsync<UIPuzzleProgressWindow>(WINDOW_NAME, {.nestingPanelNo = 10'500}, onClose);
    if (!window) co_return;
    window->SetPuzzle(puzzleParam, progress);
    window->isObtainedPiece_ = isObtainedPiece;
    window->InitButtons(enableCloseButton);
    window->CreateBoard();
    // Neither this task nor the one for the new piece is awaited, so the rest of the window is set
    // up without waiting for them to finish.
    if (window->puzzleBoard_) window->puzzleBoard_->InitAsync(puzzleParam, progress, isObtainedPiece, true);
    window->InitObtainPieceAsync();
    if (isObtainedPiece) window->StartAutoSkip();
    window->InitCommonParts();
    if (window->noPieces_) window->noPieces_->SetActive(!IsValid(progress) || progress.num() == 0);
    // A first piece that was won earlier does not count: with num() at 1 the hint still needs
    // isObtainedPiece.
    if (window->firstPiece_) window->firstPiece_->SetActive(isObtainedPiece && progress.num() == 1);
    if (window->stolenHisoryView_) window->stolenHisoryView_->object().SetActive(!isObtainedPiece);
}

void UIPuzzleProgressWindow::Reset() {
    UIPuzzleProgressWindowBase::Reset();
    const ObjectRef root(&object());
    okButton_ = SafeGetComponentInChildren<Button>(root, "OKBtn");
    noPieces_ = SafeFindChildren(root, "NoPieces");
    firstPiece_ = SafeFindChildren(root, "FirstPiece");
    obtainPieceRoot_ = SafeFindChildren(root, "ObtainPiece");
    obtainPiece_ = SafeGetComponentInChildren<Sprite>(obtainPieceRoot_, "PieceSprite");
    // The tween sits on the root of the new piece, so everything below it moves along.
    tweenPosition_ = SafeGetComponent<PositionTween>(obtainPieceRoot_);
}

void UIPuzzleProgressWindow::InitButtons(bool enableCloseButton) {
    UIPuzzleProgressWindowBase::InitButtons(enableCloseButton);
    if (!okButton_) return;
    okButton_->object().SetActive(IsComplete());
    okButton_->AddDeleTemproaryTriggerEvent({this, &UIPuzzleProgressWindow::Close});
}

// ---- A new piece

Task<void> UIPuzzleProgressWindow::InitObtainPieceAsync() {
    if (!obtainPieceRoot_ || IsNullOrEmpty(puzzleParam_)) co_return;
    obtainPieceRoot_->SetActive(isObtainedPiece_);
    if (!isObtainedPiece_) co_return;

    const std::int32_t pieceID = progress_.GetOwnLastPieceID();
    const std::string card = puzzleParam_.cardSpriteName();
    const auto atlas = co_await UIPuzzleBoard::GetPuzzlePieceAtlasAsync(puzzleParam_, card, &object());
    // The window may have been closed while the atlas was loading, so its fields must not be used
    // before this check.
    if (!alive()) co_return;
    if (obtainPiece_ && atlas) {
        obtainPiece_->SetAtlas(atlas);
        UISpriteUtil::ChangeSprite(obtainPiece_, UIPuzzlePiece::GetSpriteName(card, pieceID),
                                   UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE);
    }
    // A missing atlas does not stop the flight, but a missing tween or board does. OnReachPiece is
    // then not called, and the celebration is left to Close.
    if (!tweenPosition_ || !puzzleBoard_) co_return;
    tweenPosition_->SetTo(puzzleBoard_->GetPieceLocalPos(pieceID));
    tweenPosition_->onFinish().AddOnce({this, &UIPuzzleProgressWindow::OnReachPiece});
    tweenPosition_->PlayForward();
}

void UIPuzzleProgressWindow::OnReachPiece() {
    SoundManager::Play(UIPuzzlePiece::SE_ATARI);
    // No callback is passed, so the board stays open after the celebration.
    if (alive()) CelebrateOnce({});
}

bool UIPuzzleProgressWindow::CelebrateOnce(const Callback<>& onClose) {
    // The exchange stands last, so that the flag is used up only when there is something to
    // celebrate.
    if (!isObtainedPiece_ || !IsComplete() || std::exchange(isCelebrated_, true)) return false;
    UIPuzzleComplete::CreateUI(puzzleParam_.grade(), onClose);
    return true;
}

// ---- The end

// Players who close the window before the last piece has landed are told all the same what it has won.
void UIPuzzleProgressWindow::Close() {
    // Close passes itself on as the callback. When the celebration ends it runs again, gets false
    // here and goes on below.
    if (CelebrateOnce({this, &UIPuzzleProgressWindow::Close})) return;
    const bool isOwned = IsValid(cardParam_) && cardParam_.IsOwned();
    if (isOwned || !IsComplete()) return UICommonWindow::Close();
    // Further calls while the gifts are being fetched end here, so only one request is made.
    if (std::exchange(isFetchingReward_, true)) return;
    UIWaitForOrderWindow::CreateUI();
    Work::gift()->UpdateReceivedGift([self = Ref(this)] {
        // Calls the base directly: the Close of this class would return at isFetchingReward_ and
        // leave the window open.
        GameConnectionManager::CloseWaitForOrder([self] { self->UICommonWindow::Close(); },
                                                 EventCallType::ID::ON_DESTROY);
    });
}

}  // namespace Kd521
