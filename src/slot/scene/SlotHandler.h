// The controller of the slot scene. It stands beside the reels, on the object "Slot", and leads each spin
// from the bet to the payout, on results that the server has dealt ahead of time:
//
//     IDLE -> SPIN_START -> SPINNING -> SPIN_STOPPING -> SPIN_FINISH -> PERFORMANCE -> ... ->
//     MISSIOM_COMPLETE -> IDLE
//
// Each state does its work once a frame and moves on by itself; those that take longer start a flow, which
// moves on when it ends. Machines with ways of their own derive from it.
//
// The class is large, so every topic has a file:
//
//     SlotHandler.cpp             the states of a spin, its bet and its result
//     SlotHandlerSetup.cpp        how the scene is set up, and what it takes over from an earlier one
//     SlotHandlerPerformance.cpp  what is shown of a win
//     SlotHandlerFreeSpin.cpp     free spins
//     SlotHandlerBonusGame.cpp    the way into a bonus game and back
//     SlotHandlerBoss.cpp         bosses: how they come, are attacked, fall and escape
//     SlotHandlerSummon.cpp       how the player calls them for gems
//     SlotHandlerCollect.cpp      symbols that are collected, and fly away
//     SlotHandlerPuzzle.cpp       pieces and traps that a boss has left
//     SlotHandlerPlayUpdate.cpp   the play with the server, failures, and the way out
//     SlotHandlerGem.cpp          spins for gems, and stores for those who cannot pay
//     SlotHandlerMission.cpp      start boards, levels, tournaments and missions
#pragma once

#include <optional>

#include "battle/CollectedSymbolHandler.h"
#include "battle/ScaleSelectModels.h"
#include "battle/SymbolCollectEffectGenerators.h"
#include "core/SoundNames.h"
#include "core/rules/Spins.h"
#include "data/slot/ChipOffsetHandler.h"
#include "data/slot/ISlotHandler.h"
#include "data/slot/SlotPlayParam.h"
#include "data/slot/SlotResults.h"
#include "data/slot/WinLevel.h"
#include "engine/Fields.h"
#include "engine/Task.h"
#include "mission/ScaleMissionProgressWithGemEverySpinSwitch.h"
#include "mission/ScenarioAsyncSlotFirstPlay.h"
#include "mission/SlotMissionHandler.h"
#include "net/ExceptionLogDetailParam.h"
#include "slot/SlotSound.h"
#include "slot/reels/SlotPanel.h"
#include "slot/reels/SpinResultHandler.h"
#include "slot/reels/hud/SlotUIHandler.h"
#include "slot/scene/BackGroundHandler.h"
#include "ui/window/GameManagerHandle.h"

namespace Kd521 {

class CurrentBossDataParam;

class SlotMessageID {
public:
    static constexpr const char* ExtendFreeSpinFailed = "MSG_ID_GAME_GEM_ADD_FREE_SPINS_FAILED";
};

class SlotHandler : public ISlotHandler {
public:
    using State = SlotMachineState::ID;
    using Action = std::function<void()>;
    using SceneID = Rododivi_Name_Type::ID;

    // What of a win is being shown.
    MEMBER_ENUM(PerformanceState, NORMAL, BIGWIN_START, WAIT_BIGWIN, FIVE_OF_A_KIND_START,
                WAIT_FIVE_OF_A_KIND, PAYLINE_START, WAIT_DRAW_PAYLINE, SYMBOL, WAIT_SYMBOL_AHIM, FINISH, NONE)
    MEMBER_ENUM(BonusGameState, NORMAL, START, WAIT_BONUSGAME_AHIM, WAIT_PLAY_UPDATE, BONUSGAME, FINISH, NONE)

    // For machines without music of their own.
    static constexpr const char* BONUS_BGM_DEFAULT = BGMName::Bonus;

    // ---- The machine

    State machineState() const override { return machineState_; }
    void SetMachineState(State next) { machineState_ = next; }
    void SetMachineStateWithAssert(State next, State cur) { machineState_ = next; }
    void SetNextMachineStateWithAssert(State cur) { AdvanceMachineState(); }
    void SetErrorMachineState() override { machineState_ = State::ERROR; }

    bool IsAutoSpin() const override { return isAutoSpin_; }
    bool IsAutoPlayMode() const override { return isAutoSpin_ || IsInFreeSpinReel() || isSummonBossMode_; }
    FreeSpinState::ID freeSpinState() const override { return freeSpinState_; }
    std::int32_t leftFreeSpinCount() const override { return leftFreeSpinCount_; }
    std::int32_t restFreeSpinNum() const { return leftFreeSpinCount_; }
    std::int32_t leftFreeSpinCountInSpining() const override;
    bool isSummonBossMode() const override { return isSummonBossMode_; }
    bool useDummyComeBossReel() const override { return useDummyComeBossReel_; }
    bool isClosedMissionStartEffect() const override { return isClosedMissionStartEffect_; }
    bool isInited() const { return isInited_; }

    std::int64_t GetCurrentBet() const override;
    std::int64_t GetCurPayout() const override;
    std::int64_t GetRequiredGemPerSpin();
    // What summoning a boss costs with the next spin. The server takes it when it is asked for the boss.
    std::int64_t GetSummonGem() const;

    // --- its parts, found when they are first needed, and again when one has gone ---
    const SlotMachineParam& machine();
    Ref<SlotPanel> slotPanel() const;
    Ref<SlotUIHandler> uiHandler() const { return Find(uiHandler_, UI_HANDLER); }
    Ref<SpinResultHandler> spinResultHandler() override { return Find(spinResultHandler_, PL_HANDLER); }
    Ref<BackGroundHandler> bgHandler() { return Find(bgHandler_, BG_HANDLER); }
    Ref<CollectedSymbolHandler> symHandler() { return Find(symHandler_, CS_HANDLER); }
    const Ref<ItemSymbolCollectEffectGenerator>& itemSymCollectEffect() {
        return Find(itemSymCollectEffect_);
    }
    const Ref<AttackSymbolCollectEffectWithSpecialEffectGenerator>& attackSymCollectEffect() {
        return Find(attackSymCollectEffect_);
    }
    Ref<BossBattleHandler> bossBattleHandler() override;
    GameManagerHandle& MngHandle();
    SlotSound* sound() override { return sound_; }
    ScaleAttackSelectModel& scaleAttackSelectModel() override;
    ScaleCollectSelectModel& scaleCollectSelectModel() override;
    ScaleMissionProgressWithGemEverySpinSwitch& scaleMissionProgressWithGemEverySpinSwitch() override {
        return scaleMissionProgressWithGemEverySpinSwitch_;
    }
    ScaleMissionProgressWithGemEverySpinSwitch& GetScaleMissionProgressWithGemEverySpinSwitch() {
        return scaleMissionProgressWithGemEverySpinSwitch_;
    }
    const std::vector<std::string>& symbolChangeBlackList() const override { return symbolChangeBlackList_; }
    // Symbols for the reels to point out, once they can; none for most machines.
    virtual const std::vector<std::string>& emphasisSymbolList() { return emphasisSymbolList_; }

    // ---- What the player's buttons do

    void Spin() override;
    void Stop() override;
    void AutoSpin(bool toAuto) override;
    void FastStart() override { isFastSpin_ = true; }
    void FastEnd() override { isFastSpin_ = false; }
    void ProhibitSlotButton() override;
    void UpdateSlotButton() override;
    void SetVolume(float bgmVol, float seVol) override;
    void CheckChip() override;
    void ConsumeGemForSpin(bool playGemConsumeEffect) override;
    void ResetUIButtonIfNeeded();
    void RestoreButtonStateForManualSpin();
    ObjectRef CreateWaitForOrderObject() const;

    // ---- Wins

    WIN_LEVEL GetWinLevel(std::int64_t payout, std::int64_t bet) const;
    std::int32_t GetWinLevelNum(std::int64_t payout, std::int64_t bet) const {
        return static_cast<std::int32_t>(GetWinLevel(payout, bet));
    }
    // Under this name the wallet hides a win that the server has counted, but that is still celebrated.
    static constexpr const char* BIG_WIN_BUFFER = "BigWin";
    void ReportBigWin();
    void DisplayBigWin(bool isBgmBack);
    void Display5ofaKind();

    // ---- The play with the server; callbacks can be empty

    void RequestPlayUpdate(bool doAddSpinResult, Action callback) override;
    void ReqeustPlayEnd(SlotMissionEndState::ID endState, std::function<void(PlayEndResponse)> callback);
    // Reports the spins when the chips have just reached the most that a player can have.
    void AdjustChipIfOverMax();
    void RequestExtendFreeSpinWithGem(std::int64_t useGem, std::int32_t freeSpinCnt,
                                      Action callback) override;
    void RequestExtendSpinsLeftWithGem(std::int64_t useGem, std::int32_t obtainedSpinsLeft,
                                       Action onSuccess) override;
    void RerollBossWithFlag(bool enable, Action onComplete) override;
    void DisableAutoSummon(Action onComplete) override;
    void OnSummonConfirm(Action callback) override;
    void OnBossBattleAttack() override;
    virtual void OnEndBonusGame();

    // ---- The way out

    void ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID endState, SceneID sceneID) override;
    void ChangeToLobbyScene(SceneID sceneID) override;

    // ---- Failures

    void SendClientLog(ClientLogCode::ID id, const JsonConverter& log) override;
    virtual void SendClientLog(ClientLogCode::ID id) { SendClientLog(id, JsonConverter()); }
    virtual void SendExceptionClientLog(ClientLogCode::ID id, const std::string& className,
                                        const std::string& logString, const std::string& stackTrace);
    void DisplayErrorWindowNoReel();
    void DisplayErrorWindowNoFreeSpinReel() {
        DisplayErrorWindowCommonMessage(ClientLogCode::ID::NO_FREE_SPIN_REEL);
    }
    void DisplayErrorWindowNoDefaultReel() {
        DisplayErrorWindowCommonMessage(ClientLogCode::ID::NO_DEFAULT_REEL);
    }
    void DisplayErrorWindowException(const std::string& className, const std::string& logString,
                                     const std::string& stackTrace) override;

    // ---- Missions

    SlotMissionEndState::ID GetMissionEndState() const override;
    // The player has bought more spins for a mission that had failed.
    void ResurrectFromMissionFailed() override;
    std::int32_t middleItemCollectCount() const override { return middleItemCollectCount_; }
    std::int32_t bigItemCollectCount() const override { return bigItemCollectCount_; }

    // ---- For developers: grids to start from, row by row

    std::vector<std::string> GetDebugSpinResult() override { return {"1,2,3,4,5", "6,7,8,9,8", "2,4,6,8,6"}; }
    std::vector<std::string> GetFreeSpin3SpinResult() override;
    std::vector<std::string> GetBonus3SpinResult() override;
    std::string GetTemplateSpinResultExplainMessage() override { return "Set Template Spin Result"; }

protected:
    void OnStart() override;
    void FrameUpdate() override;

    // ---- Set-up

    virtual void CreateHandle();
    virtual Task<void> InitUIAsync();
    // A boss that had come is there again: after an interrupted play, or a bonus game.
    bool IsBossThereAgain() const;
    // Only a machine on which symbols change has an effect for that.
    bool canPlaySymbolChanges() const {
        return canPlayNormalSpinSymbolChange_ || canPlayFreeSpinSymbolChange_;
    }
    virtual void InitSlotPanel();
    virtual void RestoreLastPlayData();

    // ---- A spin

    virtual void UpdateSpinFinish();
    virtual void PrepareToStart(bool playGemConsumeEffect);
    virtual void CreateResult();
    virtual bool CanPlaySymbolChange(bool flag);
    bool DecideSymbolChange();  // for the spin that begins
    bool isFastStart() const { return IsInFreeSpinReel() || isFastSpin_; }
    virtual void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd);
    virtual void RandomRemoveQuestionSymbol(CellList& questionSymbolList, std::int32_t num);
    void ResetFlags();
    void ResetPayLine();
    void BetChip();
    void DecrementFreeSpinCount();
    bool CanStartSpin();
    SlotGrid CurGrid() const;  // on which the reels stop

    // ---- Its presentation

    virtual void UpdatePerformance();
    virtual void CalcBigWin();
    void OnCloseBigWin();
    void OnClose5ofaKind() { OnCloseBigWin(); }
    void RemoveSymbolAnimation();

    // ---- Free spins

    virtual void UpdateFreeSpin();
    virtual void PlayFreeSpinStartPerformance();
    virtual void PerformFreeSpinStartEffect();
    virtual void PlayFreeSpinEndPerformance();
    virtual void PerformFreeSpinEndEffect();
    virtual void SetAutoSpinMode();
    void SetNomalSpinMode();
    void SetFreeSpinSlotAsync() { StartGuarded(&SlotHandler::ChangeToFreeSpinReels); }
    void SetNomalSpinSlotAsync() { StartGuarded(&SlotHandler::ChangeToNormalReels); }

    // ---- Bonus games

    virtual void BonusGame();

    // ---- Bosses: what each of the four states does, and what ends it. Without a boss each ends at once

    Routine BossBattleStartCoroutine();
    Routine PlaySpecialSymbolAnimCoroutine(CellList cells);
    void OnSpecialSymbolAnim();
    void DisplayBossBattleStart(const CurrentBossDataParam& boss);
    void OnCloseBossBattleStart(const CurrentBossDataParam& boss);
    void OnBossBattleStart();

    Routine BossBattleAttackCoroutine();

    Routine BossBattleDestroyCoroutine();
    void BossDestroyIfDied(const CurrentBossDataParam& boss);
    void PlayBossDestroyAnim(const CurrentBossDataParam& boss);
    void DisplayWindowAfterBossDestroy(const CurrentBossDataParam& boss);
    void DisplayPuzzleBattleWindowAfterDestroyAnim(const CurrentBossDataParam& boss);
    void DisplayPuzzelBattleWindow(const CurrentBossDataParam& boss, const Callback<>& onClose);
    Routine WaitPlayUpdateCoroutine(Callback<> onWait);  // while a report is on its way
    void ResetSlotButtonAfterBossDestroy(bool resetBGM);
    void SetBossBattleEscapeStateWithWait();
    void OnBossBattleDestroy();

    Routine BossBattleEscapeCoroutine();
    void OnWaitPlayUpdateAfterBossEscape(bool resetBGM);
    void OnBossBattleEscape();

    // ---- Pieces and traps that a boss has left, once the server has told. Without any the play goes on

    void DisplayPuzzleProgressWindowAfterPlayUpdate();
    void DisplayPuzzleTrapWindowAfterPlayUpdate();
    void DisplayPuzzleProgressWindow(const PuzzleProgressParam& progress, const Callback<>& callback);
    void DisplayPuzzleTrapWindow(const PuzzleProgressParam& progress, const Callback<>& callback);
    void OnClosePuzzleWindow();

    // ---- Collected symbols

    using CollectedSymbols = CollectedSymbolHandler::CollectedSymbols;

    void ConnectItemCounter();  // with whatever flies to it
    void AddCollectedSymbol(bool isFreeSpin);
    void LaunchCollectedSymbolEffect(bool isFreeSpin);
    void LaunchCollectedItemSymbolEffect(bool isFreeSpin);
    void LaunchCollectedNormalSymbolEffect();
    void LaunchCollectedAttackSymbolEffect(bool isFreeSpin);
    CollectedSymbols GetCollectedSymbolWorldPosList();
    CollectedSymbols GetCollectedSymbolLocalPosList();  // in the layer of the pay lines
    CollectedSymbols GetCollectedAttackSymbolWorldPosList();

    // ---- Missions

    virtual void AddOneSpinMissionProgress();
    virtual bool CheckHighRollerEnd();
    bool CheckHighRollerEnd(const SlotSpinResultParam& next);  // the next spin; none is a failure
    void ReleaseAutoSpinOnHighRollerEnd(const SpinCoupon& prev, const SpinCoupon& next);
    std::string TutorialOfStage() const;
    virtual void DisplayTutorialWindow(Action onCloseTutorialWindow);
    virtual Task<void> OnCloseMissionStartAsync();

    // ---- Answers of the server

    virtual void OnExtendFreeSpinWithGem(const Action& callback,
                                         const ExtendFreeSpinWithGemResponseParam& res);
    virtual void OnRerollBoss(const GameResponseParam& res, const Action& callback);
    static void OnFailureRerollBoss(const Action& callback);
    void OnSuccessRerollBossWithFlag(const GameResponseParam& res, const Action& callback);

    ExceptionLogDetailParam GetExceptionLog(const std::string& className, const std::string& logString,
                                            const std::string& stackTrace) const;

    // ---- Flows

    // Starts an operation that takes some frames. Whatever it throws is handled like a failure of a state:
    // otherwise the state that waits for it would wait for ever.
    using Operation = Task<void> (SlotHandler::*)();
    void StartGuarded(Operation operation) { StartGuarded((this->*operation)()); }
    void StartGuarded(Task<void> flow) { RunGuarded(std::move(flow)); }
    RoutineHandle StartGuarded(Routine routine) { return StartRoutine(RunGuarded(std::move(routine))); }
    void Fail(const std::exception_ptr& exception);

    static void Run(const Action& action) {
        if (action) action();
    }

private:
    template <class T>
    static const Ref<T>& Find(Ref<T>& part, const std::string& name) {
        if (!part) part = FindComponentByName<T>(name);
        return part;
    }
    template <class T>
    static const Ref<T>& Find(Ref<T>& part) {
        if (!part) part = World::current().FindComponent<T>();
        return part;
    }
    Task<void> RunGuarded(Task<void> flow);
    Routine RunGuarded(Routine routine);

    // ---- Set-up

    Task<void> InitAsync();
    void RegisterToWork();
    void InitChipOffsetHandler();
    void RestoreAfterBonusGame();
    void InitSound();
    void RestoreStateOnComeBackFromBonusGame();

    // ---- The states of a spin

    bool HasBegunPlay() const;
    void UpdateState();
    void AdvanceMachineState();
    void UpdateIdle();
    void UpdateSpinStart();
    void UpdateSpinning();
    void BeginStopping();
    void UpdateSpinStopping();

    void GiveUpSpin();
    void UpdateBetIfNeeded();
    void NotifyChipWarningForBet();
    void SpinStart();
    void AddPayoutToWork();
    std::vector<std::string> TemplateFor(std::vector<std::string> of3x5, std::vector<std::string> of3x6,
                                         std::vector<std::string> of4x5);

    // ---- Its presentation

    void CalcFreeSpin();
    void CalcBonusGame();
    void CalcDrawPayLine();
    void StartPayLine();
    void DisplayPayout();
    void StartSymbolAnimation();
    Routine PlaySymbolAnimation();
    bool CanWaitSymbolAnimation() const;
    Task<void> WaitSymbolAnimationIfFneededAsync();
    void SendBigWinInfo(std::int64_t payout) const;

    // ---- Free spins

    void StartNewFreeSpin();
    void EndFreeSpins();
    void CloseFreeSpins();
    void DisplayFreeSpinTotalBigWin();
    void RegenerateFreeSpinResults();
    void RegenerateDefaultSpinResults();
    Routine PlayFreeSpinSymbolAnimation();
    Task<void> ChangeToFreeSpinReels();
    Task<void> ChangeToNormalReels();
    bool WaitForConnection();  // also for other reels; false when nothing is to come

    // ---- Bonus games

    void UpdateBonusGame();
    Routine PlayBonusSymbolAnimation();
    void HoldBonusWin();
    // Plays the win animations of the cells for a while.
    Routine ShowCells(CellList cells);

    // ---- Bosses

    void UpdateBossBattleStart();
    void UpdateBossBattleAttack();
    void UpdateBossBattleDestroy();
    void UpdateBossBattleEscape();
    // True when the next spin pays its gems at once, otherwise with the server's answer.
    bool TryUpdateScaleAttack();
    void TryAutoSummon();
    void UpdateScaleCollectIfNeeded();
    void DisableAutoSummonIfNeeded();
    void LoadBossAtlasIfNeeded();
    void LoadQueuedBossAtlas();
    void GoOnAfterBoss(void (SlotSound::*music)(float fade));  // null keeps the music
    Routine WaitForServer(std::function<void(const Action& goOn)> ask);
    void ApplySummon(const GameResponseParam& res);
    bool CanAutoSummon() const;  // with the next spin
    bool canConsumeAutoSummonGem() const;

    // ---- The play with the server

    // A result of the tournament is still to be shown here: the next report says that it has been.
    static bool HasRoundResult();
    static bool HasRoundEnded();                    // and the server has not told how
    static bool IsDayEnding(std::int64_t seconds);  // in so many
    void PlayUpdateIfNeeded();
    void KeepReport();
    void TellOfBonusGame();
    void KeepAutoSummonOff();
    void ReportAtClosing();
    void CountSpinUnderWay();
    void CountWin();
    Task<void> EndPlayAsync(SlotMissionEndState::ID endState, SceneID sceneID);
    Task<void> TransitionToLobby(SceneID sceneID);
    bool CanWaitSpinInterval() const;
    Task<void> WaitSpinIntervalIfNeededAsync();
    void DisplayErrorWindowCommonMessage(ClientLogCode::ID id);
    void DisplayErrorWindowCommonMessage(ClientLogCode::ID id, const std::string& className,
                                         const std::string& logString, const std::string& stackTrace);
    void DisplayErrorWindow(ClientLogCode::ID errorID);
    void DisplayTimeUp();  // of the stage's event
    void OnCloseLackGemStore(bool isPurchased);
    void OnCloseLackChipStore(bool isPurchased);

    // ---- Start boards

    void DisplayStartBoard();
    void DisplayMissionStart();
    void OnCloseMissionStart();
    Task<void> DisplayGuideForMissionPlayAsync();
    void DisplayFreePlayModeStartAsync();
    Task<void> DisplayGuideForFreePlayModeAsync(ScenarioAsyncSlotFirstPlay guide);
    void OnCloseFreePlayModeStart();
    void BeginPlay();

    // ---- Levels, tournaments and missions

    void AddSpinExp();
    void UpdatePlayerLevelUp();
    Task<void> PlayerLevelUpStateAsync();
    void PlayUpdateIfLevelUp();
    void OnPlayerLevelUp();
    void UpdateQuickTournament();
    Task<void> QuickTournamentStateAsync();
    void OnQuickTournamentState();
    void UpdateMissionComplete();
    Task<void> MissionCompleteStateAsync();
    void DisplayMissionComplete();
    Task<void> MissionCompleteAsync(SlotMissionClearReport report, std::string limit);
    Task<void> GetDailyMissionRewardIfNeededAsync();
    Task<void> GetCardRewardIfNeededAsync(SlotMissionClearReport report);
    Task<void> UnlockSlotIfNeededAsync(SlotMissionClearReport report);
    Task<void> GetDailyMissionsIfNeededAsync(SlotMissionClearReport report);
    Task<GetStageInfoResponseParam> GetStageInfoAsync(std::string stageID);
    void OpenMissionWindow(const std::string& stageID, const GetStageInfoResponseParam& stageInfo);
    void DisplayMissionFailed();
    bool IsEndMission(bool checkInFreeSpin, bool checkClear, bool checkFailed);
    bool TryMissionEnd(bool checkClear, bool checkFailed);
    bool CanWaitProgressBar() { return IsEndMission(true, false, false); }
    Task<void> WaitProgressBarIfFneededAsync();
    void DisplayHighRollerEndMessageWindow();
    void PostScaleMissionProgressWithGemEverySpinChangeToServer();

protected:
    // ---- Names of objects in the scene

    std::string UI_HANDLER = "base_game01";
    std::string PL_HANDLER = "PayLine";
    std::string BG_HANDLER = "Background";
    std::string CS_HANDLER = "CollectedSymbolArea";

    // ---- What a machine's template sets; times in seconds

    bool canPlayFiveOfAKind_ = true;
    std::int32_t bigItemCollectCount_ = 20;
    std::int32_t middleItemCollectCount_ = 10;
    float paylineDrawInterval_ = 0.1F;
    float paylineToSymbolPerfoInterval_ = 0.1F;
    float symbolPerformTime_ = 1.5F;  // of the symbols that bring free spins, a bonus game or a boss
    float nextSpinWaitTime_ = 0.5F;   // between automatic spins
    bool isWaitInFreeSpin_ = true;
    std::int32_t epicWinMulti_ = rules::LargeWins().epic;  // a win is that large from so many bets on
    std::int32_t megaWinMulti_ = rules::LargeWins().mega;
    std::int32_t bigWinMulti_ = rules::LargeWins().big;
    bool canPlayNormalSpinSymbolChange_ = false;
    bool canPlayFreeSpinSymbolChange_ = false;
    std::int32_t symbolChangeProbability_ = 100;  // percent
    std::vector<std::string> symbolChangeBlackList_{"BONUS", "SCATTER", "WILD"};
    std::int32_t symbolOpenThreshold_ = 2;  // cells that a reveal needs at least

    // ---- The play

    State machineState_ = State::IDLE;
    bool isInited_ = false;
    bool isAutoSpin_ = false;
    bool isFastSpin_ = true;
    FreeSpinState::ID freeSpinState_ = FreeSpinState::ID::NORMAL;
    bool isChangingReels_ = false;  // to those of free spins, or back
    std::int32_t leftFreeSpinCount_ = 0;
    std::int64_t freeSpinWinChip_ = 0;    // of the running free spins
    std::int64_t curNomalBetPrice_ = -1;  // on which wins are paid; unknown before the first spin
    bool isBetRefused_ = false;           // then the next spin reports it again
    std::int64_t curWinChip_ = 0;
    std::shared_ptr<ChipOffsetHandler> chipOffsetHandler_;
    std::shared_ptr<SlotResults> slotResults_;
    SlotSpinResultParam curSlotSpinResultParam_{nullptr};
    SlotMachineParam machine_{nullptr};
    SlotSound* sound_ = nullptr;
    std::optional<SlotMissionHandler> missionHandler_;

    // ---- The spin, forgotten when the next one starts

    PerformanceState perfoState_ = PerformanceState::NORMAL;
    BonusGameState bonusGameState_ = BonusGameState::NORMAL;
    bool canPlaySymbolAnim_ = false;     // a line has won
    bool canStartFreeSpin_ = false;      // free spins have been won
    bool canPlayBonusGame_ = false;      // so has a bonus game
    bool inheritStartFreeSpin_ = false;  // the free spins come from an interrupted play
    bool isEndFreeSpin_ = false;         // the last free spin is over
    bool isEndBonusGame_ = false;        // the scene has been entered again after a bonus game
    bool isEndSymbolAnim_ = false;
    bool isEndBonusGameStartAnim_ = false;
    bool isEndFreeSpinStartAnim_ = false;
    bool isCheckedHighRollerEnd_ = false;
    bool isWinCounted_ = false;       // of this spin
    std::int64_t unseenWin_ = 0;      // of a spin whose lines the player has not waited for
    std::int32_t rankingOfSpin_ = 0;  // that of the day in which the last spin ended
    RoutineHandle symbolAnimCor_, bonusGameAnimCor_, freeSpinAnimCor_;

    // ---- Between two spins

    SlotMissionState::ID missionState_ = SlotMissionState::ID::NULL_;
    bool isPlayerLevelUpState_ = false;  // whether the flow of that state runs, like the next two
    bool isQuickTournamentState_ = false;
    bool isMissionCompleteState_ = false;
    bool isCurrentLevelUp_ = false;
    bool isClosedMissionStartEffect_ = false;    // nothing of the start covers the machine any more
    SlotSpinResultParam lastPaidSpin_{nullptr};  // whose bet had a price
    bool preOverMaxChip_ = false;
    bool curOverMaxChip_ = false;
    bool isSummonBossMode_ = false;
    bool useDummyComeBossReel_ = false;
    RoutineHandle bossBattleStartAnimCor_, bossAttackCor_, bossDestroyCor_, bossEscapeCor_;
    RoutineHandle waitPlayUpdateCor_, waitPlayUpdateCorBBE_;  // after a boss has fallen, or escaped

    std::vector<std::string> emphasisSymbolList_;

private:
    mutable Ref<SlotPanel> slotPanel_;
    mutable Ref<SlotUIHandler> uiHandler_;
    Ref<SpinResultHandler> spinResultHandler_;
    Ref<BackGroundHandler> bgHandler_;
    Ref<CollectedSymbolHandler> symHandler_;
    Ref<ItemSymbolCollectEffectGenerator> itemSymCollectEffect_;
    Ref<AttackSymbolCollectEffectWithSpecialEffectGenerator> attackSymCollectEffect_;
    std::optional<GameManagerHandle> MngHandle_;
    std::optional<ScaleAttackSelectModel> scaleAttackSelectModel_;
    std::optional<ScaleCollectSelectModel> scaleCollectSelectModel_;
    ScaleMissionProgressWithGemEverySpinSwitch scaleMissionProgressWithGemEverySpinSwitch_;

    TEMPLATE_FIELDS(SlotHandler, canPlayFiveOfAKind_, bigItemCollectCount_, middleItemCollectCount_,
                    paylineDrawInterval_, paylineToSymbolPerfoInterval_, symbolPerformTime_,
                    nextSpinWaitTime_, isWaitInFreeSpin_, epicWinMulti_, megaWinMulti_, bigWinMulti_,
                    canPlayNormalSpinSymbolChange_, canPlayFreeSpinSymbolChange_, symbolChangeProbability_,
                    symbolChangeBlackList_, symbolOpenThreshold_)
};

}  // namespace Kd521
