// What the server is told of a play, what the player is told when something fails, and the way back to the
// lobby.
#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/event/WorkQuickTournament.h"
#include "data/gift/WorkGift.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkDailyMission.h"
#include "data/player/LocalDataManager.h"
#include "data/reward/WorkExchangePrize.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkItem.h"
#include "event/UIRankingTimeupWindow.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/ServerErrorWindow.h"
#include "slot/WorkSlotLog.h"
#include "slot/WorkSlotServerConnector.h"
#include "slot/scene/SlotHandler.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/BoardManager.h"
#include "ui/window/TimeScale.h"

namespace Kd521 {

// ---- Reports

// Works after the scene's end too. The callback may run within the call.
void SlotHandler::RequestPlayUpdate(bool doAddSpinResult, Action callback) {
    const std::int32_t spins = std::exchange(Work::slotStageInfo()->addedSpinNumSinceLastPlayUpdate, 0);
    if (spins <= 0) return Run(callback);
    const Ref<WorkGem> gem = Work::gem();
    const std::int64_t gems = std::exchange(gem->gemsSinceLastPlayUpdate, 0);
    gem->gemsOnTheirWay += gems;
    if (machineState_ == State::PERFORMANCE) CountWin();  // the report tells of this spin already
    HoldBonusWin();
    Work::slotServerConnector()->PlayUpdate(slotResults_->playID(), spins, slotResults_, chipOffsetHandler_,
                                            doAddSpinResult, [gem, gems, callback = std::move(callback)] {
                                                gem->gemsOnTheirWay -= gems;
                                                Run(callback);
                                            });
}

// On the map of an event no result of a tournament is shown, and the server tells of none there.
bool SlotHandler::HasRoundResult() {
    const QuickTournamentResultParam result = Work::QuickTournament()->GetCurrentRewardParam();
    return WorkQuickTournament::IsEnableGameFlag() && !Work::lobby()->isEventMap() && result &&
           !result.isEmpty();
}

bool SlotHandler::HasRoundEnded() {
    return Work::QuickTournament()->IsNeedRankingEndPlayUpdate() && !HasRoundResult() &&
           !Work::slotServerConnector()->IsConnecting() && !Work::lobby()->isEventMap();
}

// What has been won counts for the day on which the server hears of it.
bool SlotHandler::IsDayEnding(std::int64_t seconds) {
    return TimeUtil::utcTicks() % TimeUtil::NSEC_DAY > TimeUtil::NSEC_DAY - seconds * TimeUtil::NSEC_SECOND &&
           !Work::slotServerConnector()->IsConnecting();
}

void SlotHandler::PlayUpdateIfNeeded() {
    constexpr std::int64_t LAST_SPIN_SECONDS = 10;
    // What the coming spin brings must not matter here: whoever cuts the line would know it by the report.
    if (Work::slotStageInfo()->addedSpinNumSinceLastPlayUpdate >= PLAY_UPDATE_INTERVAL || HasRoundEnded() ||
        IsDayEnding(LAST_SPIN_SECONDS))
        RequestPlayUpdate(true, {});
}

void SlotHandler::AdjustChipIfOverMax() {
    const auto& chip = Work::chip();
    preOverMaxChip_ = curOverMaxChip_;
    curOverMaxChip_ =
        SaturatedSum(chip->TotalSubtractedBuffer(), chipOffsetHandler_->difference()) >= chip->max();
    if (curOverMaxChip_ && !preOverMaxChip_) RequestPlayUpdate(true, {});
}

// From now on the player sees what the spin brings. So it counts, like those before it, also when the program
// is killed: otherwise it could be played again at another bet, or never. Only a bonus game comes again, at
// the same bet.
void SlotHandler::KeepReport() {
    const bool hasWonBonusGame = spinResultHandler()->canStartMiniGame();
    LocalDataManager::KeepReport(slotResults_->playID(),
                                 Work::slotServerConnector()->reportedSpins() +
                                     Work::slotStageInfo()->addedSpinNumSinceLastPlayUpdate +
                                     (hasWonBonusGame ? 0 : 1),
                                 hasWonBonusGame);
}

// Whoever closes the program in a bonus game may come back on another device. There, too, the spins before it
// are over, and its bet is still the same.
void SlotHandler::TellOfBonusGame() {
    RequestPlayUpdate(true, {});
    BetChangeParam bet;
    bet.set_playID(slotResults_->playID());
    bet.set_bet(uiHandler()->GetBet());
    bet.set_hasSeenBonusGame(true);
    GameConnectionManager::BetChange(bet, {});
}

// Whoever has switched the summoning off while a boss was here, or on its way, means the next play, too.
void SlotHandler::KeepAutoSummonOff() {
    const auto& slot = Work::slot();
    const bool isOnAtServer = slot->canChangeAutoSummonOff() ||
                              GameConnectionManager::HasRequest(GameRequestCode::ID::REROLL_BOSS_WITH_FLAG);
    if (slot->isAutoSummon() || !isOnAtServer) return;
    GameConnectionManager::DisableAutoSummon(slotResults_->playID(), [slot](const GameResponseParam& answer) {
        if (answer && !answer.isError()) slot->set_canChangeAutoSummonOn(true);
    });
}

// The program is closed. The report comes last: calls behind one wait longer than a farewell takes. It tells
// also of a spin that is coming to rest, which the next login would tell on this device alone.
void SlotHandler::ReportAtClosing() {
    KeepAutoSummonOff();
    const bool isStopping = machineState_ == State::SPIN_STOPPING || machineState_ == State::SPIN_FINISH;
    if (isStopping && !spinResultHandler()->canStartMiniGame())
        ++Work::slotStageInfo()->addedSpinNumSinceLastPlayUpdate;
    RequestPlayUpdate(true, {});
}

void SlotHandler::ReqeustPlayEnd(SlotMissionEndState::ID endState,
                                 std::function<void(PlayEndResponse)> callback) {
    KeepAutoSummonOff();
    RequestPlayUpdate(false, [] { Work::slotLog()->SendNotMatchedChipLog({}); });
    Work::slotServerConnector()->PlayEnd(slotResults_->playID(), endState, std::move(callback));
}

// ---- The way out

// The player can leave between the end of a spin and the count of its win. The server counts both or none. A
// spin counts as soon as the reels turn, or whoever left in time would never lose; free spins, and those that
// wait for a boss, come again.
void SlotHandler::CountSpinUnderWay() {
    const bool isTurning = machineState_ == State::SPINNING || machineState_ == State::SPIN_STOPPING;
    // The server still has to hear of earlier spins, of which there is only one report at a time, or of the
    // bet. Until then the reels do not stop, and nobody sees how the spin ends.
    const bool isReporting = machineState_ == State::SPINNING &&
                             (GameConnectionManager::HasRequest(GameRequestCode::ID::PLAY_UPDATE) ||
                              GameConnectionManager::HasRequest(GameRequestCode::ID::BET_CHANGE));
    const bool comesAgain = IsInFreeSpinReel() || Work::slot()->IsInComeBossReel();
    if (isTurning && !isReporting && !comesAgain) {
        KeepReport();  // the player sees what it has won before the server has heard of it
        machineState_ = State::SPIN_FINISH;
    }
    if (machineState_ == State::SPIN_FINISH) UpdateSpinFinish();
    if (machineState_ != State::PERFORMANCE) return;
    const bool isUnseen = perfoState_ <= PerformanceState::PAYLINE_START;
    CountWin();
    if (isUnseen) {
        unseenWin_ = curWinChip_;
        DisplayPayout();  // the player still sees the win
    }
    CalcBonusGame();
}

// Adds the win to the chips, once for each spin.
void SlotHandler::CountWin() {
    if (!std::exchange(isWinCounted_, true)) chipOffsetHandler_->Win(curWinChip_);
}

void SlotHandler::ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID endState, SceneID sceneID) {
    UIWaitForOrderWindow::CreateUI(false, true);
    EndPlayAsync(endState, sceneID);
}

// A spin that comes to rest is seen, so it counts: otherwise a bonus game would not be paid, and a loss would
// come back. While earlier spins are being reported it waits for the answer, as the end of the play does.
Task<void> SlotHandler::EndPlayAsync(SlotMissionEndState::ID endState, SceneID sceneID) {
    const auto isReported = [] {
        return !GameConnectionManager::HasRequest(GameRequestCode::ID::PLAY_UPDATE);
    };
    if (machineState_ == State::SPIN_STOPPING && !isReported()) {
        co_await Until(isReported).With(this);
        if (machineState_ == State::NULL_) co_return;  // an error window has led out meanwhile
    }
    CountSpinUnderWay();
    ReqeustPlayEnd(endState, [self = Ref(this), sceneID](const auto&) { self->ChangeToLobbyScene(sceneID); });
    // Whatever the machine still did would belong to a play that is over.
    machineState_ = State::NULL_;
}

void SlotHandler::ChangeToLobbyScene(SceneID sceneID) {
    machineState_ = State::NULL_;
    Work::slot()->set_slotHandler(nullptr);
    StopAllRoutines();
    SoundManager::Stop(SEName::Reach02, SoundManager::DefaultSEFadeTime);
    SoundManager::Stop(SEName::Score01, SoundManager::DefaultSEFadeTime);
    const auto& stage = Work::slotStageInfo();
    stage->set_curPlayMode(GameSlotDefine::PLAY_MODE::NONE);
    stage->set_machine(nullptr);
    Work::gem()->gemsSinceLastPlayUpdate = Work::gem()->gemsOfRunningSpin = 0;
    Work::gem()->InitClientGemWithServerGem();
    // The server has counted both wins, also that of a bonus game that is not played any more.
    Work::dailyMission()->AddPayoutProgressNum(
        SaturatedSum(std::exchange(unseenWin_, 0), Work::chip()->GetActingBuffer(stage->bonusWinBuffer)));
    Work::chip()->ReleaseActingBuffer(stage->bonusWinBuffer);
    Work::chip()->ReleaseActingBuffer(BIG_WIN_BUFFER);

    UIWaitForOrderWindow::CreateUI(false, true);
    const auto leave = [self = Ref(this), sceneID] { self->TransitionToLobby(sceneID); };
    Work::item()->UpdateAll([leave] {
        Work::exchangePrize()->UpdateExchangePrize([leave](bool canUpdateGift) {
            if (canUpdateGift)
                Work::gift()->UpdateReceivedGift(leave);
            else
                leave();
        });
    });
}

// A machine that could not be set up is left while the curtain still lifts.
Task<void> SlotHandler::TransitionToLobby(SceneID sceneID) {
    using PjSystem::SceneTransitionManager;
    if (SceneTransitionManager::IsRun())
        co_await Until([] { return !SceneTransitionManager::IsRun(); }).With(this);
    UIWaitForOrderWindow::CloseUI();
    TimeScale::TimeScaleReset(1, TimeScale::TIME_SCALE_FLAG::NONE);
    if (sceneID == SceneID::LOBBY) Work::lobby()->EnterMainLobby();  // also from an event that is over
    GameSceneTransition::ReqNextScene(sceneID, std::nullopt, true);
    Work::lobby()->ChangeGameToGame(sceneID);
}

// The message waits for another one, and the machine with it.
void SlotHandler::DisplayTimeUp() {
    if (BoardManager::IsOpen(UISimpleMessageWindow::WINDOW_NAME)) return;
    machineState_ = State::NULL_;
    UIRankingTimeupWindow::CreateUI([] { Work::slot()->ToOtherSceneEndPocessing(SceneID::LOBBY); });
}

// ---- The pause between automatic spins

bool SlotHandler::CanWaitSpinInterval() const {
    if (IsInFreeSpinReel()) return isWaitInFreeSpin_;
    return isAutoSpin_ && (isEndBonusGame_ || !isEndFreeSpin_);
}

// A player who stops the automatic play meanwhile goes on at once.
Task<void> SlotHandler::WaitSpinIntervalIfNeededAsync() {
    if (!CanWaitSpinInterval()) co_return;
    TimedWait pause = GameSeconds(nextSpinWaitTime_);
    pause.Begin();
    co_await Until([&] { return pause.Holds() || !CanWaitSpinInterval(); }).With(this);
}

// ---- Reports of failures

void SlotHandler::SendClientLog(ClientLogCode::ID id, const JsonConverter& log) {
    GameConnectionManager::SendClientLog(id, log);
}

void SlotHandler::SendExceptionClientLog(ClientLogCode::ID id, const std::string& className,
                                         const std::string& logString, const std::string& stackTrace) {
    GameConnectionManager::SendClientExceptionLog(GetExceptionLog(className, logString, stackTrace));
}

ExceptionLogDetailParam SlotHandler::GetExceptionLog(const std::string& className,
                                                     const std::string& logString,
                                                     const std::string& stackTrace) const {
    ExceptionLogDetailParam log;
    log.set_logString(logString);
    log.set_stackTrace(stackTrace);
    log.set_className(className);
    log.set_reel(Work::slotStageInfo()->curReelName());
    if (alive()) log.set_machineState(SlotMachineState::ID_TO_NAME(machineState_));
    return log;
}

// ---- What the player sees of failures: a window whose only way leads to the lobby

void SlotHandler::DisplayErrorWindowNoReel() {
    using ID = ClientLogCode::ID;
    if (Work::slot()->IsInComeBossReel()) return DisplayErrorWindowCommonMessage(ID::NO_COME_BOSS_REEL);
    DisplayErrorWindowCommonMessage(IsInFreeSpinReel() ? ID::NO_FREE_SPIN_REEL : ID::NO_DEFAULT_REEL);
}

void SlotHandler::DisplayErrorWindowException(const std::string& className, const std::string& logString,
                                              const std::string& stackTrace) {
    DisplayErrorWindowCommonMessage(ClientLogCode::ID::EXCEPTION, className, logString, stackTrace);
}

void SlotHandler::DisplayErrorWindowCommonMessage(ClientLogCode::ID id) {
    SendClientLog(id);
    DisplayErrorWindow(id);
}

void SlotHandler::DisplayErrorWindowCommonMessage(ClientLogCode::ID id, const std::string& className,
                                                  const std::string& logString,
                                                  const std::string& stackTrace) {
    SendExceptionClientLog(id, className, logString, stackTrace);
    DisplayErrorWindow(id);
}

// The window does not open once the player is on the way out.
void SlotHandler::DisplayErrorWindow(ClientLogCode::ID errorID) {
    ServerErrorWindow::OpenErrorWindow(
        errorID, [] { Work::slot()->ToOtherSceneEndPocessing(SceneID::LOBBY); },
        [self = Ref(this)] { return self && self->machineState_ != State::NULL_; });
}

}  // namespace Kd521
