/*
 * Plays the theft of a piece from the opponent's board. Turn flips the piece, ShowBack reveals the
 * outcome, and TellAsync opens the message a second later. After a success MovePiece flies the
 * piece to the player's board before onTurnEnd runs; after a failure onTurnEnd runs as the message
 * closes.
 */
#include "puzzle/UITargetPuzzleBoard.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "engine/FieldReader.h"
#include "puzzle/UIPuzzleStealMessageWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/pictures/UISpriteUtil.h"
#include "ui/window/DeleNotify.h"

namespace Kd521 {

REGISTER_COMPONENT(UITargetPuzzleBoard)
REGISTER_COMPONENT(UITargetPuzzlePiece)

void UITargetPuzzleBoard::ResetBoard(const PuzzleBattleTargetUserParam& targetUser,
                                     PuzzlePieceType::ID pieceType, PuzzleGradeType::ID puzzleGrade,
                                     UIPuzzlePiece::OnClick onClickPiece) {
    // The old pieces go first; the sheet stays, and only the opponent's progress on it is new.
    for (const auto& piece : pieces_) piece->DeletePiece();
    InitForBattleAsync(puzzleParam_, targetUser.progress(), false, pieceType, puzzleGrade,
                       std::move(onClickPiece));
}

// ---- A piece

void UITargetPuzzlePiece::Reset() {
    pieceLocator_ = object().FindBelow("PieceLoc");
    trapLocator_ = object().FindBelow("TrapLoc");
    handLocator_ = object().FindBelow("HandLoc");
}

void UITargetPuzzlePiece::CreateTargetPiece(const Content& content) {
    UIPuzzlePiece::CreateTargetPiece(content);
    // Kept for ShowBack, which needs the name after the content is gone.
    spriteName_ = content.spriteName;
    backSprite_ = SafeGetComponentInChildren<Sprite>(pieceObj_, "s_cardBack");
    backTrapSprite_ = SafeGetComponentInChildren<Sprite>(pieceObj_, "s_cardBackTrap");
    if (backSprite_) backSprite_->SetAtlas(content.atlas);
}

namespace {

// The won piece is taken to be the last one in the player's own progress, so that has to be up to
// date before the turn starts.
std::int32_t NewestPiece() {
    const PuzzleProgressParam own = Work::puzzleProgress()->GetCurrentProgress(true);
    return own ? own.GetOwnLastPieceID() : 0;
}

}  // namespace

// The animator turns the piece: the first notice shows its other side, the second one ends the turn.
void UITargetPuzzlePiece::Turn(bool isSuccess, Callback<> onTurnEnd, Ref<UIPuzzleBoard> board,
                               bool isAutoSelect) {
    // A second tap during the turn would start it again.
    DisableClick();
    SoundManager::Play(SEName::Mekuru01);
    const auto animator = GetAnimator(pieceObj_);
    const auto turned = animator ? animator->Behaviour<DeleNotify1>() : nullptr;
    const auto over = animator ? animator->Behaviour<DeleNotify2>() : nullptr;
    // Without an animator that has both notices, the outcome is shown at once, so the turn still
    // reaches its end.
    if (!turned || !over) {
        ShowBack(isSuccess);
        TellAsync(isSuccess, std::move(onTurnEnd), std::move(board), isAutoSelect);
        return;
    }
    // Both notices are set before the trigger below starts the animation that fires them.
    turned->SetEnterTemporaryNotify(
        Callback<>(this, [isSuccess](UITargetPuzzlePiece& piece) { piece.ShowBack(isSuccess); }));
    over->SetEnterTemporaryNotify(Callback<>(this, [=](UITargetPuzzlePiece& piece) {
        piece.TellAsync(isSuccess, onTurnEnd, board, isAutoSelect);
    }));
    EnableWithSetTrigger(animator, "SELECTED");
}

void UITargetPuzzlePiece::ShowBack(bool isSuccess) {
    SoundManager::Play(isSuccess ? SE_ATARI : SE_HAZURE);
    if (isSuccess) {
        UISpriteUtil::ChangeSprite(backSprite_, GetSpriteName(spriteName_, NewestPiece()),
                                   UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE);
    }
    SafeSetActive(isSuccess ? backSprite_ : backTrapSprite_, true);
}

Task<void> UITargetPuzzlePiece::TellAsync(bool isSuccess, Callback<> onTurnEnd, Ref<UIPuzzleBoard> board,
                                          bool isAutoSelect) {
    co_await RealSeconds(1);
    // The piece may have been destroyed during the wait.
    if (!alive()) co_return;
    const Callback<> onClose =
        isSuccess ? Callback<>(this, [=](UITargetPuzzlePiece& piece) { piece.MovePiece(onTurnEnd, board); })
                  : onTurnEnd;
    UIPuzzleStealMessageWindow::CreateUI(isSuccess, backSprite_, isAutoSelect, onClose,
                                         EventCallType::ID::ON_CLOSE);
}

// Both boards stand in areas of one parent, each with a place and a size of its own.
void UITargetPuzzlePiece::MovePiece(const Callback<>& onTurnEnd, const Ref<UIPuzzleBoard>& board) {
    constexpr float FLIGHT = 2;
    const SceneObject* const pieces = object().parent();
    const SceneObject* const targetBoard = pieces ? pieces->parent() : nullptr;
    const SceneObject* const from = targetBoard ? targetBoard->parent() : nullptr;
    const SceneObject* const to = board ? board->object().parent() : nullptr;
    // Without both areas there is no path to fly, but the caller must still go on.
    if (!from || !to) return onTurnEnd();

    const Vec3 place = board->GetPieceLocalPos(NewestPiece());
    const float scaleFrom = from->scale().x, scaleTo = to->scale().x;
    // Carries the slot into the parent's space, then into that of the opponent's area. With scales
    // 0.5 from and 1 to, a slot at x 100 and areas at x 0 and 50, the end is (100 + 50 - 0) / 0.5
    // = 300. Only the x scale is read, so the areas must be scaled evenly.
    const Vec3 end = (scaleTo * place + to->position() - from->position()) / scaleFrom;
    StartTween<PositionTween>(object(), end, FLIGHT)->SetCurve(Ease::EaseInOut);
    // The same scales make the piece grow by 1 / 0.5 = 2, to the size it has on the other board.
    const auto growth = StartTween<ScaleTween>(object(), scaleTo / scaleFrom * object().scale(), FLIGHT);
    growth->SetCurve(Ease::EaseInOut);
    // The callback goes in as a parameter, which the coroutine keeps. A capture would die with the
    // temporary lambda during the wait.
    growth->onFinish().AddOnce([onTurnEnd] {
        [](Callback<> goOn) -> Task<void> {
            co_await RealSeconds(1);
            goOn();
        }(onTurnEnd);
    });
}

}  // namespace Kd521
