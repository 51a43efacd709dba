// What a spin means beyond its win: the boards at the start of a play, then levels, tournaments and missions.
//
// Each of these states starts its flow once, behind a flag. The flow moves the state on when it ends, and
// after every wait it first asks whether the player is still here.
#include "core/KeyInput.h"
#include "core/rules/Spins.h"
#include "data/Work.h"
#include "data/battle/CurrentBossDataParam.h"
#include "data/event/WorkQuickTournament.h"
#include "data/gift/RoomRequests.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/MissionUtil.h"
#include "data/mission/WorkDailyMission.h"
#include "data/mission/WorkTutorial.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkPlayerLevel.h"
#include "event/UIQuickTournamentResult.h"
#include "lobby/UINewSlotUnlock.h"
#include "mission/UIDailyMissionCompleteWindow.h"
#include "mission/UIMissionComplete.h"
#include "mission/UIMissionSelectWindow.h"
#include "mission/UIMissionStart.h"
#include "net/GameConnectionManager.h"
#include "reward/UICardDetailWindow.h"
#include "reward/UINewCardCollect.h"
#include "slot/WorkSlotServerConnector.h"
#include "slot/scene/SlotHandler.h"
#include "store/UIPlayerLevelUpWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

using Mission = SlotMissionState::ID;

// ---- Start boards

void SlotHandler::DisplayStartBoard() {
    // Coming back from a bonus game shows no board, so BeginPlay is not reached from here and
    // input is switched on directly.
    if (Work::slotStageInfo()->isReturnBonusGame) {
        KeyInput::SetValid(true);
        machineState_ = State::FREE_SPIN;
    } else if (Work::slotStageInfo()->isMissionPlayMode()) {
        DisplayMissionStart();
    } else {
        DisplayFreePlayModeStartAsync();
    }
}

void SlotHandler::DisplayMissionStart() {
    // Closing the board leads through the guide and the tutorial to OnCloseFreePlayModeStart,
    // where missions and free play join.
    UIMissionStart::AddMe(UIMissionStart::MISSION_STATE::START,
                          Callback<>(this, &SlotHandler::OnCloseMissionStart));
}

void SlotHandler::OnCloseMissionStart() {
    if (alive()) StartGuarded(&SlotHandler::OnCloseMissionStartAsync);
}

Task<void> SlotHandler::OnCloseMissionStartAsync() {
    co_await DisplayGuideForMissionPlayAsync();
}

Task<void> SlotHandler::DisplayGuideForMissionPlayAsync() {
    co_await ScenarioAsyncSlotFirstPlay(machine()).PlayScenarioAsync();
    // The scenario can outlast the player's stay, and the window must not open over another scene.
    if (!alive()) co_return;
    DisplayTutorialWindow([self = Ref(this)] {
        if (!self) return;
        self->uiHandler()->RepositBetChange(SlotPanelState::ID::STOP);
        self->OnCloseFreePlayModeStart();
    });
}

// The tutorial of the stage, if it fits the mission that is played: a stage has up to three missions.
std::string SlotHandler::TutorialOfStage() const {
    const auto& stage = Work::slotStageInfo();
    if (!stage->isMissionPlayMode()) return "";
    const std::string name = stage->stageParam().tutoParam();
    // The tutorial for the free highest bet is dropped unless the mission is of that kind.
    if (name == "TUTO_FREE_MAX_BET" && !stage->isFreeMaxBetMission()) return "";
    // This one fits in two cases: a mission that collects item symbols, or a usable switch for
    // scaling progress. It is dropped when both are missing. Other names pass as they are.
    if (name == "TUTO_FEED_SCALE" && !stage->IsItemSymbolCollectMission() &&
        !scaleMissionProgressWithGemEverySpinSwitch_.CanUse())
        return "";
    return name;
}

void SlotHandler::DisplayTutorialWindow(Action onCloseTutorialWindow) {
    WorkTutorial::CreateTutorialWindow(TutorialInfoDataManager::GetTutorialInfoDataParam(TutorialOfStage()),
                                       [onCloseTutorialWindow] { Run(onCloseTutorialWindow); });
}

void SlotHandler::DisplayFreePlayModeStartAsync() {
    const ScenarioAsyncSlotFirstPlay guide(machine());
    // The guide is handed over by value, since this local one is gone before the started task
    // ends. Without a valid guide play goes on within this call.
    if (guide.IsValid())
        StartGuarded(DisplayGuideForFreePlayModeAsync(guide));
    else
        OnCloseFreePlayModeStart();
}

Task<void> SlotHandler::DisplayGuideForFreePlayModeAsync(ScenarioAsyncSlotFirstPlay guide) {
    co_await guide.PlayScenarioAsync();
    if (alive()) OnCloseFreePlayModeStart();
}

// When the game was closed after a rival had fallen, the player first chooses the piece to steal.
void SlotHandler::OnCloseFreePlayModeStart() {
    constexpr float FADE = 1;
    const CurrentBossStatusResponseParam rival = slotResults_->fallenRival();
    // Without a fallen rival there is nothing to steal, and the music and the controls stay
    // untouched.
    if (!rival) return BeginPlay();
    ControlManager::DisableTop();
    sound_->StopCurBGM(FADE);
    DisplayPuzzelBattleWindow({{}, rival}, {this, [](SlotHandler& self) {
                                                if (!self.alive()) return;
                                                // EnableTop has to come before BeginPlay, which may
                                                // disable the top again for free spins that are left
                                                // over. The other way round, that lock would be
                                                // lifted at once.
                                                ControlManager::EnableTop();
                                                SlotSound::Play(self.sound_->curSlotBGM(), FADE);
                                                self.BeginPlay();
                                            }});
}

void SlotHandler::BeginPlay() {
    RestoreLastPlayData();
    // Free spins that are left over begin with the next frame. Until then a quick tap could still lead away.
    if (canStartFreeSpin_) ControlManager::DisableTop();
    KeyInput::SetValid(true);
    isClosedMissionStartEffect_ = true;
}

// ---- With every spin

void SlotHandler::AddSpinExp() {
    // Spins on the reel of a coming boss bring no experience.
    if (Work::slot()->IsInComeBossReel()) return;
    Work::PlayerLevel()->AddLocalExp(rules::ExpOf(GetCurrentBet()));
    // Remembered until OnPlayerLevelUp clears it, because the level up is shown in a later state
    // of the machine.
    if (Work::PlayerLevel()->IsLocalPlayerLevelUp()) isCurrentLevelUp_ = true;
}

void SlotHandler::AddOneSpinMissionProgress() {
    const auto& stage = Work::slotStageInfo();
    if (!stage->isMissionPlayMode()) return;
    // Symbol missions count what lies on the reels. The others are given the payout and the
    // progress that came with the spin's result.
    if (stage->curMissionType() == SlotMissionType::ID::SYMBOL) {
        AddCollectedSymbol(IsInFreeSpinReel());
    } else {
        missionHandler_->AddOneSpinProgress(stage->curMissionType(), GetCurPayout(),
                                            curSlotSpinResultParam_.missionProgress(), false,
                                            IsInFreeSpinReel());
    }
}

void SlotHandler::PostScaleMissionProgressWithGemEverySpinChangeToServer() {
    scaleMissionProgressWithGemEverySpinSwitch_.PostChangeToServer();
    // The button stays locked after the change is posted. ResurrectFromMissionFailed unlocks it
    // again.
    uiHandler()->uiScaleMissionProgressWithGemEverySpinToggleButton()->DisableClick();
}

// ---- Level up

void SlotHandler::UpdatePlayerLevelUp() {
    // The exchange returns the old value: the first call finds false and starts the flow, later
    // calls find true and do nothing until OnPlayerLevelUp resets the flag.
    if (!std::exchange(isPlayerLevelUpState_, true)) StartGuarded(&SlotHandler::PlayerLevelUpStateAsync);
}

Task<void> SlotHandler::PlayerLevelUpStateAsync() {
    const auto level = Work::PlayerLevel();
    // Even with nothing to show, the flow leaves through OnPlayerLevelUp. A bare return would
    // leave the flag set and the machine stuck in this state.
    if (!WorkPlayerLevel::IsEnablePlayerLevel() || !isCurrentLevelUp_) co_return OnPlayerLevelUp();

    // The server has to hear of the experience before the flow can tell whether it grants the
    // level.
    PlayUpdateIfLevelUp();
    const auto isPending = [] { return GameConnectionManager::HasRequest(GameRequestCode::ID::PLAY_UPDATE); };
    // The window opens only while a report is under way. RequestPlayUpdate sends none when no
    // spins have been added since the last one.
    if (isPending()) UIWaitForOrderWindow::CreateUI(false, true);
    co_await Until([=] { return !isPending(); });
    // Closed before asking whether the player is still here, so that it does not stay open for one
    // who has left.
    UIWaitForOrderWindow::CloseUI();
    if (!alive()) co_return;

    // If no level up is buffered after the report, the local values give way to those of the
    // server and the window is skipped.
    if (!level->HasLevelUpBuffer()) {
        level->SynchronizeServerDataToLocal();
        co_return OnPlayerLevelUp();
    }
    // The room hears of the level before the window opens, not after the player has closed it.
    if (WorkSlotWithOthers::IsEnableSlotWithOthersSendRoomInfo()) {
        ApiSendRoomInfoRequest::Send(SendRoomInfoRequestParam::CreateLevelUpInfo(level->serverLevel()));
    }
    co_await UIPlayerLevelUpWindow::CreateUIAsync();
    OnPlayerLevelUp();
}

void SlotHandler::PlayUpdateIfLevelUp() {
    // Asks the local level itself, not isCurrentLevelUp_, which stays set until the state ends.
    if (Work::PlayerLevel()->IsLocalPlayerLevelUp()) RequestPlayUpdate(true, {});
}

void SlotHandler::OnPlayerLevelUp() {
    if (!alive()) return;
    // Moves on only from its own state. An error or the way out may have changed the state during
    // the waits, and that must not be overwritten.
    if (machineState_ == State::PLAYER_LEVEL_UP) machineState_ = State::QUICK_TOURNAMENT;
    isPlayerLevelUpState_ = isCurrentLevelUp_ = false;
}

// ---- Quick tournaments

void SlotHandler::UpdateQuickTournament() {
    if (!std::exchange(isQuickTournamentState_, true)) StartGuarded(&SlotHandler::QuickTournamentStateAsync);
}

Task<void> SlotHandler::QuickTournamentStateAsync() {
    // Without a result the state passes straight on. After the window no check is needed here, as
    // OnQuickTournamentState asks for itself whether the player is still here.
    if (HasRoundResult())
        co_await UIQuickTournamentResult::CreateUIAsync(Work::QuickTournament()->GetCurrentRewardParam());
    OnQuickTournamentState();
}

void SlotHandler::OnQuickTournamentState() {
    if (!alive()) return;
    // As with the level up, a state that was set elsewhere meanwhile is kept.
    if (machineState_ == State::QUICK_TOURNAMENT) machineState_ = State::BOSS_BATTLE_START;
    isQuickTournamentState_ = false;
}

// ---- The end of every spin

void SlotHandler::UpdateMissionComplete() {
    // Started once for each spin. The flag falls at the end of the flow, or in
    // DisplayMissionComplete when the flow stops there.
    if (!std::exchange(isMissionCompleteState_, true)) StartGuarded(&SlotHandler::MissionCompleteStateAsync);
}

Task<void> SlotHandler::MissionCompleteStateAsync() {
    // The order matters to the player: daily rewards first, then the symbols and the progress bar
    // come to rest, and after that the mission is judged.
    co_await GetDailyMissionRewardIfNeededAsync();
    if (!alive()) co_return;
    // Repeated after the waits below, since the state of the buttons may have changed while the
    // flow was suspended.
    ResetUIButtonIfNeeded();
    AdjustChipIfOverMax();
    co_await WaitSymbolAnimationIfFneededAsync();
    if (!alive()) co_return;
    ResetUIButtonIfNeeded();
    co_await WaitProgressBarIfFneededAsync();
    if (!alive()) co_return;
    ResetUIButtonIfNeeded();
    // True lets a mission end during free spins too. The question has a side effect: TryMissionEnd
    // marks a failed mission as failed.
    if (missionHandler_->IsEndMission(true)) {
        // Taken before either board opens, so that it holds the chips at the end of the mission.
        Work::slotStageInfo()->totalChips = Work::chip()->GetChipInCurrentScene();
        // A cleared mission leaves the flow here. A failed one shows its banner and goes on to the
        // pause and AdvanceMachineState.
        if (missionHandler_->GetMissionState(false) == Mission::COMPLETED) co_return DisplayMissionComplete();
        DisplayMissionFailed();
    }
    co_await WaitSpinIntervalIfNeededAsync();
    if (!alive()) co_return;
    AdvanceMachineState();
    isMissionCompleteState_ = false;
}

Task<void> SlotHandler::WaitProgressBarIfFneededAsync() {
    if (!CanWaitProgressBar()) co_return;
    // The wait is tied to this handler, whose UI the condition reads.
    co_await Until([this] { return uiHandler()->IsEndedProgressBarMove(); }).With(this);
}

// ---- A mission is cleared

// Callbacks may run within the call, so the state is set first.
void SlotHandler::DisplayMissionComplete() {
    UIWaitForOrderWindow::CreateUI(false, true);
    // The flow that called returns without reaching its own reset, so the flag is cleared here.
    // NULL_ then keeps the machine from playing on while the server is asked.
    isMissionCompleteState_ = false;
    machineState_ = State::NULL_;
    const auto onEnd = [self = Ref(this),
                        limit = Work::slotStageInfo()->GetLimitText()](const PlayEndResponse& response) {
        // Closed before self is tested, so that the window goes even when the handler has gone.
        UIWaitForOrderWindow::CloseUI();
        if (!self) return;
        // A failed answer and an answer without a report are treated alike: the player returns to
        // the lobby without a reward board.
        const SlotMissionClearReport report = response ? response.missionClearReport() : nullptr;
        if (report)
            self->StartGuarded(self->MissionCompleteAsync(report, limit));
        else
            Work::slot()->ChangeToLobbyScene();
    };
    // The end of the play is sent from the callback of the report, so that the last spins are told
    // first. With no spins to report the callback runs within this call.
    RequestPlayUpdate(true, [self = Ref(this), onEnd] {
        if (self) self->ReqeustPlayEnd(SlotMissionEndState::ID::COMPLETE, onEnd);
    });
}

// Both parameters are taken by value, because the task lives on after the callback that started it
// has returned.
Task<void> SlotHandler::MissionCompleteAsync(SlotMissionClearReport report, std::string limit) {
    sound_->BGMClean();
    co_await UIMissionComplete::CreateUIAsync(report, std::move(limit));
    if (!alive()) co_return;
    const std::string next = MissionUtil::GetNextStageID(report);
    // Asked for before the remaining rewards, so that the answer is at hand when the mission
    // window opens last. The windows between come one after another, and a player who leaves ends
    // the chain.
    const GetStageInfoResponseParam nextInfo = co_await GetStageInfoAsync(next);
    if (!alive()) co_return;
    co_await GetDailyMissionRewardIfNeededAsync();
    if (!alive()) co_return;
    co_await GetCardRewardIfNeededAsync(report);
    if (!alive()) co_return;
    co_await UnlockSlotIfNeededAsync(report);
    if (!alive()) co_return;
    co_await GetDailyMissionsIfNeededAsync(report);
    // When the connector refuses because an event is over, no further mission is offered.
    if (alive() && !WorkSlotServerConnector::RefuseAfterEvent()) OpenMissionWindow(next, nextInfo);
}

// Asks also for a stage that is known already: by that the server knows that the reward has been seen.
Task<GetStageInfoResponseParam> SlotHandler::GetStageInfoAsync(std::string stageID) {
    // Shared with both callbacks, which may come after this task has ended. An empty optional
    // means no answer yet; one that holds a null parameter means that the request failed.
    const auto answer = std::make_shared<std::optional<GetStageInfoResponseParam>>();
    Work::slotStageInfo()->GetStageInfoParamFromServer(
        stageID, [answer](const GetStageInfoResponseParam& stageInfo) { *answer = stageInfo; },
        [answer] { answer->emplace(nullptr); });
    co_await Until([answer] { return answer->has_value(); }).With(this);
    // A wait that ended without an answer gives the same null result as a failure, so callers have
    // one case to test.
    co_return answer->value_or(nullptr);
}

Task<void> SlotHandler::GetDailyMissionRewardIfNeededAsync() {
    co_await UIDailyMissionCompleteWindow::CreateUIsIfNeededAsync(true);
}

Task<void> SlotHandler::GetCardRewardIfNeededAsync(SlotMissionClearReport report) {
    const auto card = MissionUtil::GetMissionCardReward(
        Work::slotStageInfo()->GetStageInfoParamFromCache(report.StageID()));
    // Not each mission has a card. The test also guards the dereferences below.
    if (!card) co_return;
    co_await UINewCardCollect::CreateUIAsync(*card);
    // The second window shows the same card in detail and must not open once the player has left
    // during the first.
    if (!alive()) co_return;
    constexpr std::int32_t NESTING_PANEL = 100;
    co_await UICardDetailWindow::CreateUIAsync(*card, true, true, NESTING_PANEL, true);
}

Task<void> SlotHandler::UnlockSlotIfNeededAsync(SlotMissionClearReport report) {
    const SlotMachineParam unlocked =
        MissionUtil::GetUnlockedNewSlot(Work::slotStageInfo()->stageParam().lobbyMapID(), report);
    if (unlocked) co_await UINewSlotUnlock::CreateUIAsync(unlocked);
}

// From now on daily missions are counted, and the next mission may complete one before the player comes to
// the lobby.
Task<void> SlotHandler::GetDailyMissionsIfNeededAsync(SlotMissionClearReport report) {
    constexpr const char* STAGE_WITH_DAILY_MISSIONS = "S00004";  // daily missions begin after it
    // Both conditions must hold: another stage, or daily missions switched off, ends here without
    // a request or a wait window.
    if (report.StageID() != STAGE_WITH_DAILY_MISSIONS || !WorkDailyMission::IsEnableDailyMissionGameFlag())
        co_return;
    UIWaitForOrderWindow::CreateUI(false, true);
    co_await Work::dailyMission()->GetServerDailyMissionListAsync(false);
    // Closed without asking for the player first. MissionCompleteAsync does that right after this
    // returns.
    UIWaitForOrderWindow::CloseUI();
}

void SlotHandler::OpenMissionWindow(const std::string& stageID, const GetStageInfoResponseParam& stageInfo) {
    // A player whom the map still guides has to go on with a mission. When the server has told none, the only
    // way is back.
    const bool canClose = !Work::tutorial()->IsStageGuideTutorial() || Work::lobby()->isEventMap() ||
                          !stageInfo || stageInfo.isEmpty();
    UIMissionSelectWindow::CreateUI(stageID, stageInfo, true, canClose);
}

// ---- A mission has failed

// Called twice for one failure. The banner comes once, and only when no overlay darkens it any more.
void SlotHandler::DisplayMissionFailed() {
    // The second call for a failure ends here while the banner is shown, before it could open
    // another wait window or send a report.
    if (UIMissionStart::IsShown()) return;
    UIWaitForOrderWindow::CreateUI(false, true);
    const auto showBanner = [self = Ref(this)] {
        if (!self) return;
        self->sound_->BGMClean();
        UIMissionStart::AddMe(UIMissionStart::MISSION_STATE::FAIL, {});
    };
    // Asked before the request, whose callback may run at once. If the overlay is open, the banner
    // waits for its closing; if not, no closing would ever call it, so it is shown directly.
    const bool isCovered = UIWaitForOrderWindow::IsOpen();
    RequestPlayUpdate(true, [showBanner, isCovered] {
        if (isCovered)
            UIWaitForOrderWindow::CloseUI(showBanner);
        else
            showBanner();
    });
}

void SlotHandler::ResurrectFromMissionFailed() {
    // Takes back what the failure has changed: the music that showBanner cleared, the machine, the
    // mark set by TryMissionEnd and the buttons. Automatic play stays as the player had it.
    sound_->BGMBackup(0);
    sound_->PlayNomalBGM(0);
    machineState_ = State::IDLE;
    missionState_ = Mission::PLAYING;
    uiHandler()->ResetSpinButtonState(isAutoSpin_);
    uiHandler()->uiScaleMissionProgressWithGemEverySpinToggleButton()->UnDisableClick();
}

// ---- Whether a mission is over; asking marks one that has failed

bool SlotHandler::IsEndMission(bool checkInFreeSpin, bool checkClear, bool checkFailed) {
    if (Work::slotStageInfo()->isFreePlayMode()) return false;
    // Outside free spins the arguments do not count, and both ends are looked for. With three
    // times false, a completed mission still gives true on the normal reel, but false during free
    // spins.
    if (!IsInFreeSpinReel()) return TryMissionEnd(true, true);
    return checkInFreeSpin && TryMissionEnd(checkClear, checkFailed);
}

bool SlotHandler::TryMissionEnd(bool checkClear, bool checkFailed) {
    // Completion comes before failure: a completed mission is not looked at for failure, even when
    // checkClear is false and the answer is therefore no.
    if (Work::slotStageInfo()->IsCompletedMission()) return checkClear;
    // With checkFailed false the function returns here and marks nothing, so such a question
    // changes no state.
    if (!checkFailed || missionHandler_->GetMissionState(false) != Mission::FAILED) return false;
    missionState_ = Mission::FAILED;
    uiHandler()->SetUiState(SlotUIHandler::UI_STATE::MISSION_UPDATE);
    return true;
}

SlotMissionEndState::ID SlotHandler::GetMissionEndState() const {
    // The handler may be left before a mission handler exists. Such a play ends with NULL_,
    // neither cleared nor failed.
    const Mission state = missionHandler_ ? missionHandler_->GetMissionState(false) : Mission::NULL_;
    if (state == Mission::FAILED) return SlotMissionEndState::ID::TIME_OUT;
    // In the error state a completed mission is not reported as cleared, while a failed one is
    // still reported as timed out.
    const bool isComplete = state == Mission::COMPLETED && machineState_ != State::ERROR;
    return isComplete ? SlotMissionEndState::ID::COMPLETE : SlotMissionEndState::ID::NULL_;
}

// ---- The end of a coupon that has paid for the highest bets

bool SlotHandler::CheckHighRollerEnd() {
    // Once the check has passed, the answer is true without reading the result again, until the
    // flag is reset.
    return isCheckedHighRollerEnd_ || CheckHighRollerEnd(slotResults_->GetCurSpinResultParam(freeSpinState_));
}

bool SlotHandler::CheckHighRollerEnd(const SlotSpinResultParam& next) {
    // Without a result there is nothing to spin. The flag stays unset, and the caller learns by
    // false that it must not go on.
    if (!next) {
        DisplayErrorWindowNoReel();
        machineState_ = State::ERROR;
        return false;
    }
    // Set before the early return, so that spins that cost nothing count as checked too.
    isCheckedHighRollerEnd_ = true;
    // Spins that cost nothing may have been dealt before the coupon came or went.
    if (IsInFreeSpinReel() || Work::slot()->IsInComeBossReel()) return true;
    // The first paid spin has no predecessor here and is compared with the last known result. If
    // that is missing as well, nothing is compared.
    const SlotSpinResultParam last = lastPaidSpin_ ? lastPaidSpin_ : slotResults_->lastSpinResultParam();
    // Free spins return above and do not come here, so the comparison reaches across them: a paid
    // spin with the coupon, ten free ones, then a paid one without it still shows the end.
    lastPaidSpin_ = next;
    if (last) ReleaseAutoSpinOnHighRollerEnd(last.spinCoupon(), next.spinCoupon());
    return true;
}

void SlotHandler::ReleaseAutoSpinOnHighRollerEnd(const SpinCoupon& prev, const SpinCoupon& next) {
    // True when the last coupon covered the higher bets and the next spin has none, or one that
    // does not. Without a coupon before, nothing can end.
    const bool isEnd = prev && prev.freeGemHigherMaxBet() && !(next && next.freeGemHigherMaxBet());
    // At a lower bet the coupon made no difference, so automatic play runs on without a message.
    if (!isEnd || !uiHandler()->GetBet().higherMaxBet()) return;
    // Automatic play would otherwise go on at the high bet without the coupon. The player has to
    // start the next spin by hand.
    RestoreButtonStateForManualSpin();
    DisplayHighRollerEndMessageWindow();
    isAutoSpin_ = false;
}

void SlotHandler::DisplayHighRollerEndMessageWindow() {
    // This message has no callback: nothing waits for its closing.
    UISimpleMessageWindow::CreateUIFromMsgID({.text = "MSG_ID_GAME_HIGH_ROLLER_ENDED"});
}

}  // namespace Kd521
