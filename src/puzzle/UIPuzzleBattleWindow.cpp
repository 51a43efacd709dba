/*
 * Runs one battle: it shows the opponent's board and the player's, sends the chosen piece to the
 * server and plays out the answer. CreateUI stores the parameters and UpdateInit builds the screen
 * from them. A click with its confirmation and the automatic choice both lead to OnConfirmPiece.
 * The answer then passes the play update and the waiting overlay before OnSuccessSteal or
 * OnFailureSteal turns the piece over, after which SendConfigIfNeeded saves a changed setting and
 * closes the window. isEnableSelect_ falls with the first confirmed piece and then bars a change
 * of opponent and an automatic choice.
 */
#include "puzzle/UIPuzzleBattleWindow.h"

#include "app/sound/SoundManager.h"
#include "core/Collections.h"
#include "core/SoundNames.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/ResourcesAddress.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/event/WorkStageEvent.h"
#include "data/mission/WorkDailyMission.h"
#include "data/puzzle/WorkPuzzleBattle.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "puzzle/UIPieceStolenHisoryView.h"
#include "puzzle/UIPuzzleComplete.h"
#include "puzzle/UIPuzzleRevengeWindow.h"
#include "puzzle/UIPuzzleTargetProfile.h"
#include "slot/WorkSlotServerConnector.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/dialog/UISimpleConfirmWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleBattleWindow)

namespace {

constexpr const char* MUSIC = BGMName::Bonus;
constexpr float MUSIC_FADE = 1;

// This one flag shows the button, permits the automatic choice and decides whether the check box
// is worth saving.
bool CanStealAutomatically() {
    return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_PUZZLE_AUTO_STEAL);
}

// Goes on when the waiting overlay has gone, or at once without one.
void AfterWaiting(const Callback<>& goOn) {
    GameConnectionManager::CloseWaitForOrder(goOn, EventCallType::ID::ON_DESTROY);
}

}  // namespace

// The parameters are taken by value because they are used after the wait for the window, when a
// caller's references may no longer hold.
Task<void> UIPuzzleBattleWindow::CreateUI(SlotPuzzleDataParam puzzleParam,
                                          PuzzleBattleTargetUserParam targetUserParam, Callback<> onClose) {
    if (IsNullOrEmpty(puzzleParam) || IsNullOrEmpty(targetUserParam)) co_return onClose();
    const auto window =
        co_await OpenAsync<UIPuzzleBattleWindow>(WINDOW_NAME, {.nestingPanelNo = 10'500}, onClose);
    if (!window) co_return;
    // UpdateInit reads these three, so they have to be set before it runs.
    window->puzzleParam_ = puzzleParam;
    // This is the progress before the theft, and OnReachPiece counts from it.
    window->playerProgress_ = Work::puzzleProgress()->GetCurrentProgress();
    window->targetUserParam_ = targetUserParam;
}

void UIPuzzleBattleWindow::UpdateInit() {
    SoundManager::Play(MUSIC, {.fadeTime = MUSIC_FADE});
    // The shared record has to name the same opponent as targetUserParam_; ChangeTarget keeps the
    // two in step.
    Work::puzzleBattle()->set_currentTarget(targetUserParam_);
    isEnableSelect_ = true;
    InitButtons();
    InitBoards();
    // The window can be closed once the call for a piece has failed, or if no board has the sheet's size.
    if (closeButton()) closeButton()->object().SetActive(!puzzleTargetBoard_);
    InitTitle();
    UIPuzzleTargetProfile::Show(targetUserParam_, facebookIcon_, targetUserNameMsgSetter_, dummyTargetIcon_);
    UICommonWindow::UpdateInit();
    // Goes last, because it may confirm a piece at once, and that needs the boards and the buttons
    // in place.
    InitAutoSelect();
}

void UIPuzzleBattleWindow::InitButtons() {
    if (revengeButtonRoot_)
        revengeButtonRoot_->SetActive(
            GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_PUZZLE_REVENGE));
    if (revengeButton_) revengeButton_->AddDeleTriggerEvent({this, &UIPuzzleBattleWindow::OnClickRevenge});
    if (!autoSelectButton_) return;
    autoSelectButton_->object().SetActive(CanStealAutomatically());
    autoSelectButton_->AddDeleTriggerEvent({this, &UIPuzzleBattleWindow::OnClickAutoSelect});
}

void UIPuzzleBattleWindow::InitBoards() {
    // Only the opponent's board gets this handler; the player's board is given an empty one.
    const auto onClick = UIPuzzlePiece::OnClick(
        this, [](UIPuzzleBattleWindow& self, PieceRef piece) { self.OnClickPiece(piece); });
    // The board may come back null, for which the rest of the window is prepared.
    puzzleTargetBoard_ = UIPuzzleBoard::Create<UITargetPuzzleBoard>(ResourcesAddress::TargetPuzzleBoard,
                                                                    puzzleParam_, targetPuzzleArea_);
    if (puzzleTargetBoard_)
        puzzleTargetBoard_->InitForBattleAsync(puzzleParam_, targetUserParam_.progress(), false,
                                               PuzzlePieceType::ID::BATTLE_TARGET_PUZZLE,
                                               puzzleParam_.grade(), onClick);
    // NULL_ as the grade tells the board that these are the player's own pieces, which it sets up
    // with InitPiece instead of CreateTargetPiece.
    playerPuzzleBoard_ = UIPuzzleBoard::Create<UIPuzzleBoard>(ResourcesAddress::PlayerPuzzleBoard,
                                                              puzzleParam_, playerPuzzleArea_);
    if (playerPuzzleBoard_)
        playerPuzzleBoard_->InitForBattleAsync(puzzleParam_, playerProgress_, false,
                                               PuzzlePieceType::ID::BATTLE_PLAYER_PUZZLE,
                                               PuzzleGradeType::ID::NULL_, {});
}

void UIPuzzleBattleWindow::InitTitle() {
    for (const auto& sprite : titlePuzzles_) {
        if (sprite) sprite->SetSprite(PuzzleGradeType::GetPuzzleSpriteName(puzzleParam_.grade()));
    }
}

void UIPuzzleBattleWindow::InitAutoSelect() {
    if (!CanStealAutomatically()) return;
    // The box starts out equal to the stored setting, so a difference at the end means that the
    // player changed it.
    if (autoSelectCheckBox_) autoSelectCheckBox_->SetActive(Work::config()->isAutoSteal);
    // With the setting on, a piece is chosen as the window opens, without a confirmation.
    if (Work::config()->isAutoSteal) AutoSelectPiece();
}

// ---- The choice

void UIPuzzleBattleWindow::AutoSelectPiece() {
    // isEnableSelect_ lets this happen once. It stays false after a failed call as well, so a new
    // try then takes a click on a piece.
    if (!CanStealAutomatically() || !isEnableSelect_ || !puzzleTargetBoard_) return;
    // Takes the first piece that the opponent owns: a list of 4 and 7 gives piece 4. An empty list
    // gives piece 0, which is enough as the server decides the outcome.
    const auto pieces = targetUserParam_.progress().ownPieceList();
    OnConfirmPiece(puzzleTargetBoard_->GetPiece(pieces.empty() ? 0 : pieces.front()));
    // OnConfirmPiece does this too, but not when it returns early.
    ProhibitRevenge();
}

void UIPuzzleBattleWindow::OnClickAutoSelect() {
    if (!autoSelectCheckBox_) return;
    autoSelectCheckBox_->SetActive(!autoSelectCheckBox_->activeSelf());
    // Switching the box on chooses a piece straight away. Switching it off takes back no choice
    // already made and only changes what is saved at the end.
    if (isAutoSelect()) AutoSelectPiece();
}

void UIPuzzleBattleWindow::OnClickPiece(const PieceRef& piece) {
    // Nothing is sent and nothing is locked until the player agrees. The piece travels inside the
    // callback, so no member has to remember it.
    UISimpleConfirmWindow::CreateUI(
        {.text = MsgManager::GetText("MSG_ID_GAME_EVENT_PUZZLEBATTLE_PIECE_CONFIRM"),
         .onOK = Callback<>(this, [piece](UIPuzzleBattleWindow& self) { self.OnConfirmPiece(piece); }),
         .charactor = thiefChara_});
}

void UIPuzzleBattleWindow::ProhibitRevenge() {
    if (revengeButton_) revengeButton_->SetStateToProhibit(true, ButtonProhibitSource::ID::COMPONENT);
}

void UIPuzzleBattleWindow::OnConfirmPiece(const PieceRef& piece) {
    // The confirmation can be answered after this window has gone, and an empty board gives a null
    // piece.
    if (!alive() || !piece) return;
    isEnableSelect_ = false;
    // The window may have stood open beyond the event's end: the machine tells of it before the next spin.
    if (WorkStageEvent::IsAfterEvent()) {
        Work::slotServerConnector()->EndEvent();
        return Close();
    }
    // Clicks are barred before the request leaves, so that no second piece can be sent while the
    // first is under way. OnErrorSteal allows them again.
    if (puzzleTargetBoard_) puzzleTargetBoard_->DisableClickPieces();
    ProhibitRevenge();
    UIWaitForOrderWindow::CreateUI();
    const auto onConnect = [self = Ref(this)](const ResultRecord& answer, const PieceRef& turned) {
        self->OnConnectStealPiece(answer, turned);
    };
    // The request names the current play, the opponent's revenge ID and the piece. The piece comes
    // back to onConnect with the answer, so the one that was sent is the one that turns.
    GameConnectionManager::StealPiece(Work::slotStageInfo()->slotResults()->playID(),
                                      targetUserParam_.revengeID(), piece, onConnect,
                                      {this, &UIPuzzleBattleWindow::OnErrorSteal});
}

// ---- The result

void UIPuzzleBattleWindow::OnConnectStealPiece(const StealPieceResponseParam& answer, const PieceRef& piece) {
    // The play is brought up to date first, then the overlay goes, and only then does the piece
    // move, so that its turn is not hidden behind the overlay.
    Work::slot()->RequestPlayUpdate(true, [self = Ref(this), answer, piece] {
        // The strip stays in sight, but its profile buttons are switched off while the result is
        // played.
        if (self->pieceStolenHisoryView_) self->pieceStolenHisoryView_->DisableView();
        AfterWaiting([self, answer, piece] {
            // The window may have been closed during the two waits.
            if (!self->alive()) return;
            // A missing answer is treated as a failure, and OnFailureSteal is ready for a null
            // one.
            if (answer && answer.isSuccess())
                self->OnSuccessSteal(answer, piece);
            else
                self->OnFailureSteal(answer, piece);
        });
    });
}

// The player can try again, or leave: then the next play on the event's map begins with the choice.
void UIPuzzleBattleWindow::OnErrorSteal() {
    if (UIWaitForOrderWindow::IsOpen()) UIWaitForOrderWindow::CloseUI();
    if (!alive()) return;
    if (puzzleTargetBoard_) puzzleTargetBoard_->EnableClickPieces();
    if (closeButton()) closeButton()->object().SetActive(true);
}

void UIPuzzleBattleWindow::OnSuccessSteal(const StealPieceResponseParam& answer, const PieceRef& piece) {
    const auto progress = PuzzleProgressParam::CreatePuzzleProgressFromServerResponse(answer.progress());
    // The last argument says that a piece has just been won: the board leaves it out for now, as
    // the turned piece is still on its way there.
    if (playerPuzzleBoard_) playerPuzzleBoard_->ResetBoardForBattle(puzzleParam_, progress, true);
    // The shared record moves on here while playerProgress_ keeps the state before the theft,
    // which OnReachPiece relies on.
    Work::puzzleProgress()->SetProgress(progress);
    if (puzzleTargetBoard_) puzzleTargetBoard_->DisableClickPieces();
    Work::dailyMission()->AddProgressNum(DailyMissionType::GET_PUZZLE_PIECE);
    piece->Turn(true, {this, &UIPuzzleBattleWindow::OnReachPiece}, playerPuzzleBoard_, isAutoSelect());
}

void UIPuzzleBattleWindow::OnFailureSteal(const StealPieceResponseParam& answer, const PieceRef& piece) {
    // Without an answer the board is drawn again from the progress known when the window opened.
    const auto progress = answer
                              ? PuzzleProgressParam::CreatePuzzleProgressFromServerResponse(answer.progress())
                              : playerProgress_;
    if (playerPuzzleBoard_) playerPuzzleBoard_->ResetBoardForBattle(puzzleParam_, progress, false);
    if (puzzleTargetBoard_) puzzleTargetBoard_->DisableClickPieces();
    // Nothing was won, so the check for a completed sheet in OnReachPiece is passed over.
    piece->Turn(false, {this, &UIPuzzleBattleWindow::SendConfigIfNeeded}, playerPuzzleBoard_, isAutoSelect());
}

void UIPuzzleBattleWindow::OnReachPiece() {
    const std::int32_t before = playerProgress_ ? playerProgress_.num() : 0;
    // The won piece is added to the old count. With 9 required, 7 before makes 8 and the window
    // goes on to close, while 8 before makes 9 and the completion is shown first.
    if (before + 1 < puzzleParam_.requiredNum()) return SendConfigIfNeeded();
    UIPuzzleComplete::CreateUI(puzzleParam_.grade(), {this, &UIPuzzleBattleWindow::SendConfigIfNeeded});
}

void UIPuzzleBattleWindow::SendConfigIfNeeded() {
    if (!alive()) return;
    // A request is made only if the box differs from the stored setting; otherwise the window
    // closes at once.
    if (!CanStealAutomatically() || isAutoSelect() == Work::config()->isAutoSteal) return Close();
    UIWaitForOrderWindow::CreateUI();
    // The box must not change any more once its state has been taken over for saving.
    if (autoSelectButton_) autoSelectButton_->Disable(true);
    // SaveCurConfig is given no value, so the setting has to be changed before the call.
    Work::config()->isAutoSteal = isAutoSelect();
    // The content of the answer is not looked at: the window closes on it either way.
    GameConnectionManager::SaveCurConfig([self = Ref(this)](const GameResponseParam&) { self->Close(); });
}

void UIPuzzleBattleWindow::Close() {
    // A late callback can call this again, and the steps below should run once.
    if (isDestroy()) return;
    if (UIWaitForOrderWindow::IsOpen()) UIWaitForOrderWindow::CloseUI();
    UICommonWindow::Close();
    // The battle record and the music do not belong to the window, so closing it has to end them
    // as well.
    if (Work::puzzleBattle()) Work::puzzleBattle()->CloseBattle();
    SoundManager::Stop(MUSIC, MUSIC_FADE);
}

// ---- Another opponent

void UIPuzzleBattleWindow::OnClickRevenge() {
    // The list is fetched once: a first answer is kept in the battle record, and later clicks open
    // the window from there.
    if (const auto& known = Work::puzzleBattle()->revengeListParam()) return OpenRevengeWindow(known);
    GameConnectionManager::GetRevengeUserListWithWaitForOrder(
        [self = Ref(this)](const GameResponseParam& answer) {
            if (self->alive()) self->OnGetRevengeList(answer.result<GetRevengeUserListResponseParam>());
        },
        {});
}

void UIPuzzleBattleWindow::OnGetRevengeList(const GetRevengeUserListResponseParam& answer) {
    // A null answer is not stored, so the next click asks the server again.
    if (!answer) return;
    Work::puzzleBattle()->set_revengeListParam(answer);
    OpenRevengeWindow(answer);
}

void UIPuzzleBattleWindow::OpenDummyRevengeWindow() {
    OpenRevengeWindow(GetRevengeUserListResponseParam::CreateDummyParam());
}

void UIPuzzleBattleWindow::OpenRevengeWindow(const GetRevengeUserListResponseParam& list) {
    UIPuzzleRevengeWindow::CreateUI(
        list, {this, [](UIPuzzleBattleWindow& self, PuzzleBattleTargetUserParam target) {
                   self.OnCloseRevengeWindow(target);
               }});
}

void UIPuzzleBattleWindow::OnCloseRevengeWindow(const PuzzleBattleTargetUserParam& target) {
    // An empty target means that nobody was picked. The choice is tested again because a piece may
    // have been confirmed while the list was open.
    if (alive() && isEnableSelect_ && !IsNullOrEmpty(target)) ChangeTarget(target);
}

// Exchanges only the opponent's side; the sheet and the player's own board remain.
void UIPuzzleBattleWindow::ChangeTarget(const PuzzleBattleTargetUserParam& target) {
    targetUserParam_ = target;
    Work::puzzleBattle()->set_currentTarget(target);
    if (facebookIcon_) facebookIcon_->Init(target.facebookID(), ICON_SIZE, ICON_SIZE, 0, true);
    if (targetUserNameMsgSetter_) targetUserNameMsgSetter_->SetNameParams({target.name()});
    if (dummyTargetIcon_) {
        dummyTargetIcon_->SetSprite(target.dummySpriteName());
        // The sprite is set for any opponent but shown only for a dummy.
        dummyTargetIcon_->object().SetActive(target.isDummyUser());
    }
    if (!puzzleTargetBoard_) return;
    // The click handler is passed anew, as the pieces are set up again for this opponent.
    puzzleTargetBoard_->ResetBoard(
        target, PuzzlePieceType::ID::BATTLE_TARGET_PUZZLE, puzzleParam_.grade(),
        UIPuzzlePiece::OnClick(this,
                               [](UIPuzzleBattleWindow& self, PieceRef piece) { self.OnClickPiece(piece); }));
}

}  // namespace Kd521
