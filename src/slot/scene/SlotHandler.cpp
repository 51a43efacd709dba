/*
 * Runs a slot machine as a state machine: each frame UpdateState calls the step that belongs to
 * machineState_, and the steps move on through AdvanceMachineState or set a state directly. Spin
 * only requests a start; UpdateSpinStart then checks funds and results, takes the bet, fetches the
 * next result and starts the reels, and UpdateSpinFinish counts the win once they rest. The
 * outcome is therefore known before the reels turn. Exceptions from the frame update and from
 * guarded flows end in Fail, which leaves the machine in ERROR.
 */
#include "slot/scene/SlotHandler.h"

#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "battle/BossBattleHandler.h"
#include "core/SoundNames.h"
#include "core/rules/Spins.h"
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/event/WorkQuickTournament.h"
#include "data/gift/WorkGift.h"
#include "data/gift/WorkSpecialGift.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/UserAccountWork.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "net/GameConnectionManager.h"
#include "slot/WorkSlotLog.h"
#include "slot/WorkSlotServerConnector.h"
#include "store/UIChipStoreWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotHandler)

using PanelState = SlotPanelState::ID;

// ---- Its parts

const SlotMachineParam& SlotHandler::machine() {
    // Taken from the stage on first use and then kept, so a machine set there later is not noticed
    // here.
    if (!machine_) machine_ = Work::slotStageInfo()->machine();
    return machine_;
}

Ref<SlotPanel> SlotHandler::slotPanel() const {
    if (!slotPanel_) slotPanel_ = GetComponent<SlotPanel>();
    return slotPanel_;
}

Ref<BossBattleHandler> SlotHandler::bossBattleHandler() {
    return BossBattleHandler::current();
}

// What can be chosen depends on the stage, which is known when the play begins.
ScaleAttackSelectModel& SlotHandler::scaleAttackSelectModel() {
    if (!scaleAttackSelectModel_)
        scaleAttackSelectModel_.emplace(Work::slotStageInfo()->IsEventTutorialStage());
    return *scaleAttackSelectModel_;
}
ScaleCollectSelectModel& SlotHandler::scaleCollectSelectModel() {
    if (!scaleCollectSelectModel_)
        scaleCollectSelectModel_.emplace(Work::slotStageInfo()->IsEventTutorialStage());
    return *scaleCollectSelectModel_;
}

GameManagerHandle& SlotHandler::MngHandle() {
    if (!MngHandle_) MngHandle_.emplace(&object());
    return *MngHandle_;
}

// ---- Questions

// The spin under way still counts.
std::int32_t SlotHandler::leftFreeSpinCountInSpining() const {
    // The comparison relies on the order of the states. With 5 free spins left, a started one
    // lowers the counter to 4, and this still returns 5 until SPIN_FINISH.
    const bool isSpinning = machineState_ >= State::SPIN_START && machineState_ <= State::SPIN_STOPPING;
    return leftFreeSpinCount_ + (isSpinning && IsInFreeSpinReel() ? 1 : 0);
}

// Whoever comes back from a bonus game has begun before it, and sees no start effect that could close.
bool SlotHandler::HasBegunPlay() const {
    return isClosedMissionStartEffect_ || Work::slotStageInfo()->isReturnBonusGame;
}

// The check for enough chips and the charge in BetChip both ask here, so they agree as long as the
// free spin state and the stage do not change between them.
std::int64_t SlotHandler::GetCurrentBet() const {
    const auto& stage = Work::slotStageInfo();
    return uiHandler()->GetBetPrice(freeSpinState_, stage->isBonusStage(), stage->IsInComeBossReel());
}

// Based on curNomalBetPrice_, the price settled at the start of the spin, and not on what the bet
// buttons show by now. Without a result handler the payout is 0.
std::int64_t SlotHandler::GetCurPayout() const {
    const std::int32_t payout = spinResultHandler_ ? spinResultHandler_->payout() : 0;
    return rules::PercentOf(curNomalBetPrice_, payout);
}

std::int64_t SlotHandler::GetSummonGem() const {
    return canConsumeAutoSummonGem() ? GameDataManager::GetParam(GameParamType::ID::REROLL_BOSS_GEMS) : 0;
}

// The full price in gems of one spin with its options, including the summoning of a boss.
// CanStartSpin checks this sum, while ConsumeGemForSpin leaves the summoning out.
std::int64_t SlotHandler::GetRequiredGemPerSpin() {
    return GetSummonGem() + uiHandler()->GetRequiredGemPerSpinForBet() +
           scaleMissionProgressWithGemEverySpinSwitch_.GetConsumedGem() +
           scaleAttackSelectModel().GetConsumedGem() + scaleCollectSelectModel().GetConsumedGem();
}

// ---- Flows

Task<void> SlotHandler::RunGuarded(Task<void> flow) {
    // A cancelled flow must reach its caller as cancelled and is no failure of the machine. Other
    // exceptions end here, and they are reported only if this object has outlived the wait.
    try {
        co_await flow;
    } catch (const Cancelled&) {
        throw;
    } catch (...) {
        if (alive()) Fail(std::current_exception());
    }
}

// The same rules for a Routine.
Routine SlotHandler::RunGuarded(Routine routine) {
    try {
        co_await routine;
    } catch (const Cancelled&) {
        throw;
    } catch (...) {
        if (alive()) Fail(std::current_exception());
    }
}

void SlotHandler::Fail(const std::exception_ptr& exception) {
    const auto [level, text, trace] = Describe(exception);
    LogError("SlotHandler: " + text);
    // The report names the state that failed.
    SendExceptionClientLog(ClientLogCode::ID::EXCEPTION, "SlotHandlerMethod", text, trace);
    // UpdateState does nothing in ERROR, so no further step of the play runs from the frame
    // update.
    machineState_ = State::ERROR;
    DisplayErrorWindow(ClientLogCode::ID::EXCEPTION);
}

// ---- Frames

void SlotHandler::FrameUpdate() {
    if (!Work::instance() || !isInited_) return;
    try {
        UpdateState();
    } catch (...) {
        Fail(std::current_exception());
    }
}

// Runs one step per frame. A state that a step sets is acted on in the next frame, not in this
// one.
void SlotHandler::UpdateState() {
    switch (machineState_) {
        case State::IDLE:
            return UpdateIdle();
        case State::SPIN_START:
            return UpdateSpinStart();
        case State::SPINNING:
            return UpdateSpinning();
        case State::SPIN_STOPPING:
            return UpdateSpinStopping();
        case State::SPIN_FINISH:
            return UpdateSpinFinish();
        case State::PERFORMANCE:
            return UpdatePerformance();
        case State::PLAYER_LEVEL_UP:
            return UpdatePlayerLevelUp();
        case State::QUICK_TOURNAMENT:
            return UpdateQuickTournament();
        case State::BOSS_BATTLE_START:
            return UpdateBossBattleStart();
        case State::BOSS_BATTLE_ATTACK:
            return UpdateBossBattleAttack();
        case State::BOSS_BATTLE_DESTROY:
            return UpdateBossBattleDestroy();
        case State::BOSS_BATTLE_ESCAPE:
            return UpdateBossBattleEscape();
        case State::BONUSGAME:
            return UpdateBonusGame();
        case State::FREE_SPIN:
            return UpdateFreeSpin();
        case State::MISSIOM_COMPLETE:
            return UpdateMissionComplete();
        case State::ERROR:
        case State::NULL_:
            return;
    }
}

// A machine that has failed, or whose play is over, stays as it is, whatever still ends afterwards.
void SlotHandler::AdvanceMachineState() {
    if (machineState_ > State::MISSIOM_COMPLETE) return;
    const bool isLast = machineState_ == State::MISSIOM_COMPLETE;
    // The numeric order of the states is the order of the play, so a new state has to be inserted
    // where it should run. After MISSIOM_COMPLETE the round begins again at IDLE.
    machineState_ = isLast ? State::IDLE : static_cast<State>(static_cast<std::int32_t>(machineState_) + 1);
}

void SlotHandler::UpdateIdle() {
    scaleMissionProgressWithGemEverySpinSwitch_.TurnOffIfCanNotTurnOn();
    if (missionState_ == SlotMissionState::ID::FAILED) {
        DisplayMissionFailed();
        freeSpinState_ = FreeSpinState::ID::NORMAL;
        // Clearing the state makes the failure a single event; otherwise the display would be
        // requested again in each idle frame.
        missionState_ = SlotMissionState::ID::NULL_;
        isAutoSpin_ = false;
        return;
    }
    if (Work::slotServerConnector()->isEventEnded()) return DisplayTimeUp();
    if (CheckHighRollerEnd() && IsAutoPlayMode()) return AdvanceMachineState();
    if (HasBegunPlay() && Work::chip()->GetChipInCurrentScene() < GetCurrentBet()) {
        // No spin would bring the result of a tournament, whose prize may be all that the player has left.
        if (HasRoundEnded()) RequestPlayUpdate(true, {});
        if (HasRoundResult()) UpdateQuickTournament();
    }
    constexpr std::int64_t LAST_SECONDS = 3;  // an earlier report could hold up the next spin
    if (IsDayEnding(LAST_SECONDS)) RequestPlayUpdate(true, {});
}

// ---- The start of a spin

void SlotHandler::UpdateSpinStart() {
    // A mission that is over goes straight to its end, before any chips or gems are taken.
    if (Work::slotStageInfo()->isMissionPlayMode() && IsEndMission(true, false, false)) {
        machineState_ = State::MISSIOM_COMPLETE;
        return;
    }
    if (!CanStartSpin()) return GiveUpSpin();
    // The steps from here on run only after CanStartSpin has agreed. The bet comes first because
    // it sets the price from which the payout is worked out later, and PrepareToStart must come
    // before SpinStart because it fetches the grid that the reels are to show.
    UpdateBetIfNeeded();
    PostScaleMissionProgressWithGemEverySpinChangeToServer();
    const bool isAttackPaid = TryUpdateScaleAttack();
    UpdateScaleCollectIfNeeded();
    TryAutoSummon();
    DisableAutoSummonIfNeeded();
    LoadBossAtlasIfNeeded();
    PlayUpdateIfNeeded();
    PrepareToStart(isAttackPaid);
    SpinStart();
    AddSpinExp();
    // Without a result SlotPanelStart has not started the reels, so waiting for them to stop would
    // never end.
    if (curSlotSpinResultParam_)
        AdvanceMachineState();
    else
        machineState_ = State::ERROR;
}

// Handles a refused start. If the reels still turn, the request came in the middle of a spin, and
// moving on by one state returns the machine to that spin. In free spins the buttons are left
// alone; otherwise automatic play ends and the player gets the buttons back.
void SlotHandler::GiveUpSpin() {
    if (slotPanel()->IsSpinning()) return AdvanceMachineState();  // the spin under way goes on
    // CanStartSpin may have set ERROR itself, and that must not be turned back into IDLE.
    if (machineState_ != State::ERROR) machineState_ = State::IDLE;
    if (IsInFreeSpinReel()) return;
    isAutoSpin_ = false;
    RestoreButtonStateForManualSpin();
}

// More than a question: it can release held rewards, open a store or set ERROR, so it should run
// once per attempt. It returns true only when play has begun, chips and gems suffice, no
// connection is under way, a result is waiting and the reels rest.
bool SlotHandler::CanStartSpin() {
    // Windows that explain the machine at first may still be open while the buttons answer. What the server
    // remembers of the last play is taken over only after them.
    if (!HasBegunPlay()) return false;
    // These are functions and not stored values because each release below can change the wallet,
    // and the next test has to see the new amount.
    const auto lacksChips = [this] { return Work::chip()->GetChipInCurrentScene() < GetCurrentBet(); };
    const auto lacksGems = [this] { return !Work::gem()->CanPay(GetRequiredGemPerSpin()); };
    // The result of a tournament comes after a spin, and the lobby tells of gifts and bonuses: whoever needs
    // them for this spin gets them before.
    if (lacksChips()) Work::QuickTournament()->ReleaseRewardBeforeResult();
    if (lacksChips() || lacksGems()) WorkSpecialGift::ReleaseHeld();
    if (lacksChips() || lacksGems()) UserAccountWork::ReleaseHeldBonuses();
    if (lacksChips()) Work::gift()->ReleaseFriendsChips();
    // Chips are settled before gems, so at most one store opens per attempt.
    if (lacksChips()) {
        UIChipStoreWindow::CreateUI(ShopSaleStatus::Unknown,
                                    Callback<bool>(this, &SlotHandler::OnCloseLackChipStore), true);
        return false;
    }
    if (lacksGems()) {
        UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown,
                                   Callback<bool>(this, &SlotHandler::OnCloseLackGemStore), true);
        return false;
    }
    // Asked before the results are checked: while the server is still being contacted, an empty
    // list is no error yet and the spin is only put off.
    if (Work::slotServerConnector()->IsConnecting()) return false;
    if (!slotResults_->GetCurSpinResultParamFromWork()) {
        DisplayErrorWindowNoReel();
        machineState_ = State::ERROR;
        return false;
    }
    return !slotPanel()->IsSpinning();
}

void SlotHandler::UpdateBetIfNeeded() {
    const BetParam bet = uiHandler()->GetBet();
    // The refusal flag is read and cleared only when the price is unchanged. If a bet of 100 was
    // refused, the next spin at 100 finds the flag, clears it and sends the bet again; the spin
    // after that returns here, unless the answer set the flag once more.
    if (bet.price() == curNomalBetPrice_ && !std::exchange(isBetRefused_, false)) return;
    curNomalBetPrice_ = Work::slotStageInfo()->curNomalBetPrice = bet.price();
    // The play so far is reported before the new bet is sent.
    RequestPlayUpdate(true, {});
    GameConnectionManager::BetChange(slotResults_->playID(), bet,
                                     [self = Ref(this)](const GameResponseParam& answer) {
                                         // The answer can come after this object is gone, hence
                                         // the test of the reference. No answer counts as a
                                         // refusal.
                                         if (self) self->isBetRefused_ = !answer || answer.isError();
                                     });
}

// The order matters: the traces of the last spin are cleared first, because CreateResult puts the
// new result into the same handler. The stake is taken before that result is fetched.
void SlotHandler::PrepareToStart(bool playGemConsumeEffect) {
    ResetFlags();
    ResetPayLine();
    BetChip();
    ConsumeGemForSpin(playGemConsumeEffect);
    DecrementFreeSpinCount();
    CreateResult();
}

// UpdateSlotButton reads some of these flags. A bonus game or free spins left over from the last
// spin would keep the bet locked during this one.
void SlotHandler::ResetFlags() {
    perfoState_ = PerformanceState::NORMAL;
    bonusGameState_ = BonusGameState::NORMAL;
    canPlaySymbolAnim_ = canStartFreeSpin_ = canPlayBonusGame_ = false;
    inheritStartFreeSpin_ = isEndFreeSpin_ = isEndBonusGame_ = false;
    isEndBonusGameStartAnim_ = isEndFreeSpinStartAnim_ = isCheckedHighRollerEnd_ = isWinCounted_ = false;
}

void SlotHandler::ResetPayLine() {
    spinResultHandler()->RemoveAllPayLine();
    spinResultHandler()->SetRemovedPayline(false);
    RemoveSymbolAnimation();
    isEndSymbolAnim_ = false;
}

void SlotHandler::BetChip() {
    chipOffsetHandler_->Bet(GetCurrentBet());
    // In free spins the label goes back to the total won so far, otherwise to 0.
    uiHandler()->RemoveWinChip(IsInFreeSpinReel() ? freeSpinWinChip_ : 0);
    NotifyChipWarningForBet();
    uiHandler()->ProhibitBetChange();
    if (Work::slot()->IsInDefaultReel()) uiHandler()->KeepBetForBonusGame(false);
}

void SlotHandler::NotifyChipWarningForBet() {
    const auto& chip = Work::chip();
    const std::int64_t bet = GetCurrentBet();
    std::int64_t left = SaturatedSum(chip->TotalSubtractedBuffer(), chipOffsetHandler_->difference());
    // Outside free spins the amount is also capped so that the bet fits below the maximum. With
    // 5000 chips, no difference, a maximum of 5000 and a bet of 200, the warning is given 4800.
    if (freeSpinState_ != FreeSpinState::ID::FREE) left = std::min(left, chip->max() - bet);
    Work::slot()->NotifyChipWarning(left, bet);
}

// When the level of attack has changed, the gems are taken with the answer of the server. A boss that was
// summoned is paid for already.
void SlotHandler::ConsumeGemForSpin(bool playGemConsumeEffect) {
    const std::int64_t gems = GetRequiredGemPerSpin() - GetSummonGem();
    // The gems are noted only if the payment succeeded. UpdateSpinFinish later moves the note into
    // the sum for the next report.
    if (playGemConsumeEffect && Work::gem()->Pay(gems)) Work::gem()->gemsOfRunningSpin = gems;
}

void SlotHandler::DecrementFreeSpinCount() {
    // Spins on the reel of an arriving boss do not use up free spins, and the counter does not
    // fall below 0.
    if (Work::slot()->IsInComeBossReel() || leftFreeSpinCount_ <= 0) return;
    uiHandler()->SetFreeSpinCount(--leftFreeSpinCount_);
}

void SlotHandler::CreateResult() {
    curSlotSpinResultParam_ = slotResults_->GetCurSpinResultParamFromWork();
    if (curSlotSpinResultParam_) {
        spinResultHandler()->CreateResult(freeSpinState_, curSlotSpinResultParam_, 0);
        // The result is removed only after it has been handed on. The test for the last free spin
        // must follow, since it asks whether anything is left after this spin.
        slotResults_->ConsumeSpinResultList();
    }
    // The reels stop by themselves only while results are left, and here no more are on their way.
    const bool isLastFreeSpin = IsInFreeSpinReel() && slotResults_->IsFreeSpinResultsEmpty() &&
                                !Work::slotServerConnector()->IsConnecting();
    if (!curSlotSpinResultParam_ || isLastFreeSpin) DisplayErrorWindowNoFreeSpinReel();
}

// ---- The reels

SlotGrid SlotHandler::CurGrid() const {
    // Only the first grid of the result is shown; without any grid the list of cells is empty.
    const auto grids = curSlotSpinResultParam_.reels();
    return grids.empty() ? SlotGrid() : grids.front().ToVector();
}

void SlotHandler::SpinStart() {
    SlotPanelStart(spinResultHandler()->reachStartReelNum(), spinResultHandler()->reachEndReelNum());
}

void SlotHandler::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    if (!curSlotSpinResultParam_) return;
    slotPanel()->StartSpin(CurGrid(), isFastStart(), reachStart, reachEnd, DecideSymbolChange(),
                           spinResultHandler()->collectedWildList());
}

bool SlotHandler::DecideSymbolChange() {
    return CanPlaySymbolChange(IsInFreeSpinReel() ? canPlayFreeSpinSymbolChange_
                                                  : canPlayNormalSpinSymbolChange_);
}

bool SlotHandler::CanPlaySymbolChange(bool flag) {
    const auto cells = std::ssize(spinResultHandler()->mostCollectedSymbolList());
    // The number is drawn last, so nothing is drawn when the flag is off or too few cells were
    // collected. A probability of 30 lets the numbers 0 to 29 pass.
    return flag && cells >= symbolOpenThreshold_ &&
           Game::current().devices().random->Range(0, 100) < symbolChangeProbability_;
}

// Shortens the caller's list at random places. With a threshold of 3, a list of 2 stays as it is,
// while a list of 5 with num at 2 keeps 3. A num larger than the list empties it.
void SlotHandler::RandomRemoveQuestionSymbol(CellList& questionSymbolList, std::int32_t num) {
    if (std::ssize(questionSymbolList) < symbolOpenThreshold_) return;
    for (; num > 0 && !questionSymbolList.empty(); --num) {
        const auto last = static_cast<std::int32_t>(questionSymbolList.size());
        // The upper bound must be exclusive, as an index equal to the size would lie behind the
        // last entry.
        questionSymbolList.erase(questionSymbolList.begin() +
                                 Game::current().devices().random->Range(0, last));
    }
}

void SlotHandler::UpdateSpinning() {
    const PanelState state = slotPanel()->state();  // after a long frame the reels can rest already
    if (state == PanelState::STOPPING || state == PanelState::STOP) BeginStopping();
}

// Reached from UpdateSpinning when the reels stop by themselves and from Stop when they are
// stopped by hand, so both ways keep the report and announce a bonus game.
void SlotHandler::BeginStopping() {
    KeepReport();
    if (spinResultHandler()->canStartMiniGame()) TellOfBonusGame();
    machineState_ = State::SPIN_STOPPING;
}

// A spin that has won a bonus game waits for the answer to the report of those before it. It would come too
// late otherwise, and take back what this spin has done to the wallet or a boss.
void SlotHandler::UpdateSpinStopping() {
    const bool isReporting = GameConnectionManager::HasRequest(GameRequestCode::ID::PLAY_UPDATE);
    if (slotPanel()->state() == PanelState::STOP && !isReporting) AdvanceMachineState();
    if (slotPanel()->state() == PanelState::SYMBOL_CHANGE) uiHandler()->OnStopSlotReel();
}

void SlotHandler::Stop() {
    const PanelState state = slotPanel()->state();
    // Relies on the order of the panel states: a press before the start or after the reels have
    // begun to stop does nothing.
    if (state < PanelState::START || state > PanelState::SPINING) return;
    // The reels stop by themselves as soon as they may.
    if (Work::slotServerConnector()->IsConnecting() || useDummyComeBossReel_ ||
        Work::slot()->IsLoadingBossAtlas()) {
        slotPanel()->isClickedStop_ = true;
        return;
    }
    slotPanel()->StopSpin();
    BeginStopping();
}

// ---- The end of a spin

void SlotHandler::UpdateSpinFinish() {
    const auto& stage = Work::slotStageInfo();
    // Read before AddPayoutToWork adds the win of this spin to the ranking.
    rankingOfSpin_ = Work::ranking()->rankId();
    ++stage->addedSpinNumSinceLastPlayUpdate;
    // Moves the gems and leaves 0 behind, so they are counted once. With 20 since the last report
    // and 10 for this spin, the sum becomes 30.
    Work::gem()->gemsSinceLastPlayUpdate += std::exchange(Work::gem()->gemsOfRunningSpin, 0);
    Work::slot()->set_isRestoreFirstAutoSummon(false);
    Work::slotLog()->AddSpinResultLog(*slotResults_, leftFreeSpinCount_);
    AddOneSpinMissionProgress();
    stage->AddCurSpinNum(freeSpinState_);
    uiHandler()->SetUiState(SlotUIHandler::UI_STATE::MISSION_UPDATE);
    AddPayoutToWork();
    uiHandler()->OnStopSlotReel();
    AdvanceMachineState();
}

void SlotHandler::AddPayoutToWork() {
    // Set before the test, so a spin without a win also overwrites the amount of the one before.
    // Only a real win reaches the three scores.
    curWinChip_ = GetCurPayout();
    if (curWinChip_ <= 0) return;
    Work::ranking()->AddPlayerTotalPayoutScore(curWinChip_);
    Work::eventGroupRanking()->AddPlayerTotalPayoutScore(Work::lobby()->lobbyMapID(), curWinChip_);
    Work::QuickTournament()->AddPlayerScore(curWinChip_);
}

// ---- Buttons

// A machine that has failed, or whose play is over, never turns again. Keys reach it behind windows, too.
void SlotHandler::Spin() {
    // The escape of a boss is shown to its end first: it moves the state on, and a spin that began now would
    // be lost.
    if (machineState_ == State::BOSS_BATTLE_ESCAPE && bossBattleHandler() &&
        bossBattleHandler()->IsBossEscape())
        return;
    // Only asks for a spin; UpdateSpinStart decides in a later frame whether it may begin.
    if (machineState_ <= State::MISSIOM_COMPLETE) machineState_ = State::SPIN_START;
}

// Between two spins the player takes over at once, otherwise when the one under way has ended.
void SlotHandler::AutoSpin(bool toAuto) {
    const bool isBetweenSpins = machineState_ == State::MISSIOM_COMPLETE || machineState_ == State::IDLE;
    // Switched off in the middle of a spin, the button is still told true. ResetUIButtonIfNeeded
    // passes false once neither automatic nor free spins hold it back.
    uiHandler()->OnPressAutoSpinButton(toAuto || !isBetweenSpins);
    if (isBetweenSpins) {
        uiHandler()->RepositBetChange(slotPanel()->state());
        uiHandler()->uiScaleMissionProgressWithGemEverySpinToggleButton()->UnDisableClick();
    }
    isAutoSpin_ = !isAutoSpin_;
}

void SlotHandler::ProhibitSlotButton() {
    SoundManager::Stop(SEName::Score01, SoundManager::DefaultSEFadeTime);
    ControlManager::DisableTop();
}

// Free spins and bonus games keep the bet that has won them, also while windows still stand before them.
// Until the win has been counted, any spin may have won them.
void SlotHandler::UpdateSlotButton() {
    const bool isOpen = machineState_ < State::PERFORMANCE ||
                        (machineState_ == State::PERFORMANCE && perfoState_ == PerformanceState::NORMAL);
    const bool keepsBet =
        isOpen || isAutoSpin_ || canStartFreeSpin_ || canPlayBonusGame_ || IsInFreeSpinReel();
    // In IDLE nothing counts as running, even with automatic play on, and the state of the panel
    // decides. After a spin without free spins or a bonus game, the bet is likewise released once
    // the performance has left NORMAL, unless automatic play or free spins go on.
    const bool isRunning = machineState_ > State::IDLE && keepsBet;
    uiHandler()->RepositBetChange(isRunning ? PanelState::SPIN : slotPanel()->state());
    uiHandler()->SetSpinButtonUse(!IsInFreeSpinReel());
}

void SlotHandler::SetVolume(float bgmVol, float seVol) {
    if (sound_) sound_->SetVolume(bgmVol, seVol);
}

void SlotHandler::CheckChip() {
    // Automatic spins, free spins, bonus stages and a spin under way are left alone, so newly
    // gained chips bring the buttons back only when the player is to press them.
    const bool isManual = machineState_ == State::IDLE && !isAutoSpin_ && !IsInFreeSpinReel();
    if (!isManual || Work::slotStageInfo()->isBonusStage()) return;
    if (Work::chip()->GetChipInCurrentScene() >= GetCurrentBet()) uiHandler()->OnEnoughChip();
}

void SlotHandler::ResetUIButtonIfNeeded() {
    // Outside mission play the mission can't be over. Within it, any mission state but PLAYING
    // leaves the buttons as they are.
    const bool isOver = Work::slotStageInfo()->isMissionPlayMode() &&
                        missionHandler_->GetMissionState(false) != SlotMissionState::ID::PLAYING;
    if (isOver || isAutoSpin_ || canStartFreeSpin_ || IsInFreeSpinReel()) return;
    uiHandler()->RepositBetChange(PanelState::STOP);
    uiHandler()->uiScaleMissionProgressWithGemEverySpinToggleButton()->UnDisableClick();
    uiHandler()->OnPressAutoSpinButton(false);
}

// Does the same without conditions and does not touch the automatic button; GiveUpSpin has checked
// for free spins before it calls this.
void SlotHandler::RestoreButtonStateForManualSpin() {
    uiHandler()->RepositBetChange(PanelState::STOP);
    uiHandler()->OnEnoughChip();
    uiHandler()->uiScaleMissionProgressWithGemEverySpinToggleButton()->UnDisableClick();
}

ObjectRef SlotHandler::CreateWaitForOrderObject() const {
    return ResourceManager::CreateObject("Scene/Casino000/Prefab/Message/WaitForOrder.prefab",
                                         object().parent());
}

// ---- For developers

std::vector<std::string> SlotHandler::TemplateFor(std::vector<std::string> of3x5,
                                                  std::vector<std::string> of3x6,
                                                  std::vector<std::string> of4x5) {
    // The size comes from the reel in use now, which can differ from the machine's other reels. A
    // size other than the three known ones gives an empty list.
    const SlotReelSchemaParam schema = machine().reels().Get(Work::slotStageInfo()->curReelName()).schema();
    const auto is = [&](std::int32_t rows, std::int32_t columns) {
        return schema.row() == rows && schema.column() == columns;
    };
    if (is(3, 5)) return of3x5;
    if (is(3, 6)) return of3x6;
    return is(4, 5) ? of4x5 : std::vector<std::string>();
}

std::vector<std::string> SlotHandler::GetFreeSpin3SpinResult() {
    // One string is one row and holds one number per column, so 3 rows by 6 columns take three
    // strings of six numbers.
    return TemplateFor({"1,3,4,5,6", "1,6,5,4,3", "1,3,4,5,6"}, {"1,3,4,5,6,7", "1,7,6,5,4,3", "1,3,4,5,6,7"},
                       {"1,3,4,5,6", "1,6,5,4,3", "1,3,4,5,6", "2,6,5,4,3"});
}

std::vector<std::string> SlotHandler::GetBonus3SpinResult() {
    // Laid out by row and column like the lists above, but with 0 at the start of each row.
    return TemplateFor({"0,3,4,5,6", "0,6,5,4,3", "0,3,4,5,6"}, {"0,3,4,5,6,7", "0,7,6,5,4,3", "0,3,4,5,6,7"},
                       {"0,3,4,5,6", "0,6,5,4,3", "0,3,4,5,6", "0,3,4,5,6"});
}

}  // namespace Kd521
