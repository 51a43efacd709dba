// Bosses: the four states in which they come, are attacked, fall and escape, and what the player pays to
// fight them. Each state starts its flow once, and the flow ends the state.
#include "app/sound/SoundManager.h"
#include "battle/BossBattleHandler.h"
#include "battle/UIBossCutIn.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/battle/BossDataManager.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkDailyMission.h"
#include "data/puzzle/PuzzleResponseParams.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "puzzle/UIPuzzleBattleWindow.h"
#include "slot/WorkSlotServerConnector.h"
#include "slot/scene/SlotHandler.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

// Takes the machine from BOSS_BATTLE_START through attack, destroy and escape to the bonus game or
// the free spins. Each Update method starts a coroutine when its handle is empty. The On... method
// that closes a state clears the handle and moves machineState_ on, but only while the machine is
// still in that state. A state with nothing to show is passed through without touching controls or
// music. Otherwise the controls are taken away, and GoOnAfterBoss hands them back. The two methods
// at the end post the chosen scales to the server.
void SlotHandler::UpdateBossBattleStart() {
    if (!bossBattleStartAnimCor_) bossBattleStartAnimCor_ = StartGuarded(BossBattleStartCoroutine());
}
void SlotHandler::UpdateBossBattleAttack() {
    if (!bossAttackCor_) bossAttackCor_ = StartGuarded(BossBattleAttackCoroutine());
}
void SlotHandler::UpdateBossBattleDestroy() {
    if (!bossDestroyCor_) bossDestroyCor_ = StartGuarded(BossBattleDestroyCoroutine());
}
void SlotHandler::UpdateBossBattleEscape() {
    if (!bossEscapeCor_) bossEscapeCor_ = StartGuarded(BossBattleEscapeCoroutine());
}

// ---- A boss comes

Routine SlotHandler::BossBattleStartCoroutine() {
    // No boss comes with this spin, so the state is passed on before the controls or the symbols
    // are touched.
    if (!spinResultHandler()->canStartBossBattle()) {
        OnBossBattleStart();
        co_return;
    }
    ControlManager::DisableTop();
    RemoveSymbolAnimation();
    co_await PlaySpecialSymbolAnimCoroutine(spinResultHandler()->bossSymbolList());
}

Routine SlotHandler::PlaySpecialSymbolAnimCoroutine(CellList cells) {
    constexpr float FIRE_DELAY = 0.38F;
    // This status only chooses how the symbols look. The one the battle is built from is read in
    // OnSpecialSymbolAnim, after the animation, and consumed there.
    const CurrentBossStatusResponseParam boss = slotResults_->bossStatusHead();
    sound_->StopSpinLoopSE(0);
    sound_->PlayBonusSE();
    SoundManager::Play(SEName::BossSymbolAnimation, {.delayTime = FIRE_DELAY});
    // The last argument is true both when there is no status at all and when the status belongs to
    // a dummy user.
    slotPanel()->SymbolAnimationForBossBattle(cells, spinResultHandler()->isOnlyTargetSymbol(),
                                              !boss || boss.IsDummyUser());
    co_await GameSeconds(symbolPerformTime_);
    RemoveSymbolAnimation();
    OnSpecialSymbolAnim();
}

void SlotHandler::OnSpecialSymbolAnim() {
    // The status is read before ConsumeBossResult, because the battle data below is built from it.
    // Without one there is no battle to open: the machine goes to ERROR, the music plays on and
    // nothing is consumed.
    const CurrentBossStatusResponseParam status = slotResults_->curBossStatus();
    if (!status) {
        DisplayErrorWindowCommonMessage(ClientLogCode::ID::NO_BOSS_STATUS);
        machineState_ = State::ERROR;
        return;
    }
    sound_->StopCurBGM(0);
    slotResults_->ConsumeBossResult();
    DisplayBossBattleStart({BossDataManager::GetBossCommonParam(status.bossID()), status});
}

void SlotHandler::DisplayBossBattleStart(const CurrentBossDataParam& boss) {
    sound_->BGMSmall();
    ControlManager::DisableTop();
    // The callback captures the boss by value, since the reference passed in may be gone when the
    // player closes the cut-in.
    UIBossCutIn::CreateUI(boss, bossBattleHandler()->bossAtlas(),
                          {this, [boss](SlotHandler& self) { self.OnCloseBossBattleStart(boss); }});
}

void SlotHandler::OnCloseBossBattleStart(const CurrentBossDataParam& boss) {
    if (!alive()) return;
    isSummonBossMode_ = false;
    // Init comes before the state moves on, because the attack flow asks this handler whether a
    // battle is on and counts no damage if it is not.
    bossBattleHandler()->Init(boss);
    OnBossBattleStart();
    GoOnAfterBoss(IsInFreeSpinReel() ? &SlotSound::PlayFreeSpinBGM : &SlotSound::PlayBossBGM);
}

// Reached without a boss and also after the cut-in. The check of the state keeps NULL_ or ERROR
// from being overwritten by a callback that comes late.
void SlotHandler::OnBossBattleStart() {
    if (!alive()) return;
    bossBattleStartAnimCor_ = nullptr;
    if (machineState_ == State::BOSS_BATTLE_START) machineState_ = State::BOSS_BATTLE_ATTACK;
}

// The player gets the controls back, and other music unless the present one stays.
void SlotHandler::GoOnAfterBoss(void (SlotSound::*music)(float fade)) {
    constexpr float FADE = 0.3F;
    if (machineState_ == State::NULL_) return;  // the player is on the way out
    ControlManager::EnableTop();
    // A null pointer means that the present music stays, as when the boss has survived.
    if (music) (sound_->*music)(FADE);
    // On the free spin reels the button stays unusable, because those spins run without the
    // player.
    uiHandler()->SetSpinButtonUse(!IsInFreeSpinReel());
    uiHandler()->RepositBetChange(SlotPanelState::ID::SPIN);
}

// ---- A boss is attacked

// The boss has lost its hit points already: this shows it. A blow that ends the battle is seen to the end,
// and the last weapon that strikes moves the state on.
Routine SlotHandler::BossBattleAttackCoroutine() {
    const auto battle = bossBattleHandler();
    // Damage is the number of collected attack symbols, with the special effect counted in. It is
    // 0 without a battle, and then the state is passed on with nothing launched and nothing
    // scored.
    const std::int32_t damage = battle && battle->IsInBossBattle()
                                    ? spinResultHandler()->collectedAttackSymbolNumWithSpecialEffect()
                                    : 0;
    if (damage <= 0) {
        OnBossBattleAttack();
        co_return;
    }
    LaunchCollectedAttackSymbolEffect(IsInFreeSpinReel());
    co_await NextFrame();
    // The same number goes to the event items and to the group ranking: a damage of 5 adds 5 to
    // each.
    Work::slotStageInfo()->AddEventItemAfterAttack(damage);
    Work::eventGroupRanking()->AddPlayerItemCollectScore(Work::lobby()->lobbyMapID(), damage);
    // The state moves on here while the boss still stands, or when there is no effect object. In
    // the latter case no weapon would ever strike, and the machine would stay in this state.
    if (!battle->IsBattleEnd() || !attackSymCollectEffect()) OnBossBattleAttack();
}

void SlotHandler::OnBossBattleAttack() {
    if (!alive()) return;
    bossAttackCor_ = nullptr;
    if (machineState_ == State::BOSS_BATTLE_ATTACK) machineState_ = State::BOSS_BATTLE_DESTROY;
}

// ---- A boss falls

Routine SlotHandler::BossBattleDestroyCoroutine() {
    const auto battle = bossBattleHandler();
    if (battle && battle->IsBossDestroy()) {
        // A copy, because the boss data is used after the wait for the server and again in
        // callbacks that run after the fall has been shown.
        const CurrentBossDataParam boss = *battle->bossParam();
        ControlManager::DisableTop();
        // For a target boss the wait ends with the puzzle progress, which the window after the
        // fall reads. For other bosses the play update itself ends it, so that BossDestroyIfDied
        // sees the hit points as they are after the answer.
        co_await WaitForServer([this, boss](const Action& goOn) {
            if (!boss.commonData.IsTargetBoss()) return RequestPlayUpdate(true, goOn);
            RequestPlayUpdate(true, {});  // the server must know first that the boss fell
            Work::puzzleProgress()->UpdatePuzzleProgress(
                {}, [goOn](const GetUserPuzzleResponseParam&) { goOn(); });
        });
        // A target boss falls without another look at its hit points; the others are checked once
        // more.
        if (boss.commonData.IsTargetBoss())
            PlayBossDestroyAnim(boss);
        else
            BossDestroyIfDied(boss);
    } else {
        // No boss has fallen. The next state finds out whether it escapes.
        SetBossBattleEscapeStateWithWait();
    }
    // What ends this state can take its time. Until then this flow stays, so that no second one begins.
    while (machineState_ == State::BOSS_BATTLE_DESTROY) co_await NextFrame();
}

// Asks the server, and shows the player a sign until the answer is there, which can be at once.
Routine SlotHandler::WaitForServer(std::function<void(const Action& goOn)> ask) {
    // The flag is shared with the callback, so an answer that arrives after this coroutine has
    // gone still writes to live memory.
    const auto isOver = std::make_shared<bool>(false);
    ask([isOver] { *isOver = true; });
    if (*isOver) co_return;
    const ObjectRef sign = CreateWaitForOrderObject();
    while (!*isOver) co_await NextFrame();
    SafeDestroy(sign);
}

// By the count of the server the boss may still live; then the battle goes on.
void SlotHandler::BossDestroyIfDied(const CurrentBossDataParam& boss) {
    // With 0 hit points left the fall is played. With 120 left no mission is counted, the state
    // moves on and the controls come back under the same music.
    if (bossBattleHandler()->hp() <= 0) {
        PlayBossDestroyAnim(boss);
    } else {
        SetBossBattleEscapeStateWithWait();
        ResetSlotButtonAfterBossDestroy(false);
    }
}

void SlotHandler::PlayBossDestroyAnim(const CurrentBossDataParam& boss) {
    constexpr float FADE = 2;
    // The missions are counted before the animation starts, so they do not depend on its callback.
    missionHandler_->AddDestroyBossMissionProgress();
    Work::dailyMission()->AddProgressNum(DailyMissionType::TAME_CAT);
    uiHandler()->SetUiState(SlotUIHandler::UI_STATE::MISSION_UPDATE);
    sound_->StopCurBGM(FADE);
    bossBattleHandler()->PlayBossDestroyAnim({this, [boss](SlotHandler& self) {
                                                  if (self.alive()) self.DisplayWindowAfterBossDestroy(boss);
                                              }});
}

// Grades without a window of their own take the default: they wait until no connection is open,
// then go to OnClosePuzzleWindow, where the puzzle battle window of a target boss ends, too.
void SlotHandler::DisplayWindowAfterBossDestroy(const CurrentBossDataParam& boss) {
    switch (boss.commonData.GetGradeType()) {
        case BossGradeType::ID::PIECE:
            return DisplayPuzzleProgressWindowAfterPlayUpdate();
        case BossGradeType::ID::TARGET:
            return DisplayPuzzleBattleWindowAfterDestroyAnim(boss);
        case BossGradeType::ID::TRAP:
            return DisplayPuzzleTrapWindowAfterPlayUpdate();
        default:
            waitPlayUpdateCor_ =
                StartGuarded(WaitPlayUpdateCoroutine({this, &SlotHandler::OnClosePuzzleWindow}));
    }
}

void SlotHandler::DisplayPuzzleBattleWindowAfterDestroyAnim(const CurrentBossDataParam& boss) {
    DisplayPuzzelBattleWindow(boss, Callback<>(this, &SlotHandler::OnClosePuzzleWindow));
}

void SlotHandler::DisplayPuzzelBattleWindow(const CurrentBossDataParam& boss, const Callback<>& onClose) {
    const SlotPuzzleDataParam puzzle = Work::puzzleProgress()->GetCurrentPuzzle();
    const PuzzleProgressParam progress = Work::puzzleProgress()->GetCurrentProgress();
    // A next sheet of 0 or less marks the last one. If that sheet is complete, the window is
    // skipped and onClose runs after the play update. If the next sheet is 4, or the puzzle is
    // empty, the window opens even when the progress is complete.
    const bool isLastSheet = !puzzle.isEmpty() && puzzle.nextSheet() <= 0;
    if (isLastSheet && progress && progress.IsComplete()) {  // nothing is left to win
        RequestPlayUpdate(true, {});
        waitPlayUpdateCor_ = StartGuarded(WaitPlayUpdateCoroutine(onClose));
        return;
    }
    UIPuzzleBattleWindow::CreateUI(puzzle, boss.currentData.targetUserParam(), onClose);
}

// The callback is taken by value, so it lives in the coroutine for as long as the wait lasts. The
// wait is for the connector to be idle, not for one particular request.
Routine SlotHandler::WaitPlayUpdateCoroutine(Callback<> onWait) {
    const auto isConnecting = [] { return Work::slotServerConnector()->IsConnecting(); };
    // Without an open connection no window appears, and the callback runs at once.
    if (isConnecting()) {
        UIWaitForOrderWindow::CreateUI(false, true);
        while (isConnecting()) co_await NextFrame();
        UIWaitForOrderWindow::CloseUI();
    }
    onWait();
}

void SlotHandler::ResetSlotButtonAfterBossDestroy(bool resetBGM) {
    // The free spin reels have their own music, which must come back instead of the normal one
    // when a boss goes during free spins.
    void (SlotSound::* const music)(float) =
        IsInFreeSpinReel() ? &SlotSound::PlayFreeSpinBGM : &SlotSound::PlayNomalBGM;
    GoOnAfterBoss(resetBGM ? music : nullptr);
}

// When the fall of the boss has completed the mission, the player has a moment to see that.
void SlotHandler::SetBossBattleEscapeStateWithWait() {
    constexpr float LOOK = 1.5F;
    const bool isComplete = Work::slotStageInfo()->IsDestroyBossMission() && !IsInFreeSpinReel() &&
                            missionHandler_->GetMissionState(false) == SlotMissionState::ID::COMPLETED;
    // This delay is not awaited by the caller. The destroy flow stays in its loop until
    // OnBossBattleDestroy changes the state, 1.5 seconds later. On the free spin reels, or with
    // the mission still open, that happens immediately.
    if (isComplete)
        StartRoutine(TimeUtil::ExecTimeout([this] { OnBossBattleDestroy(); }, LOOK));
    else
        OnBossBattleDestroy();
}

void SlotHandler::OnBossBattleDestroy() {
    if (!alive()) return;
    // Two flows can belong to this state: its own, and the wait for the play update after a fall.
    bossDestroyCor_ = waitPlayUpdateCor_ = nullptr;
    if (machineState_ == State::BOSS_BATTLE_DESTROY) machineState_ = State::BOSS_BATTLE_ESCAPE;
}

// ---- A boss escapes

Routine SlotHandler::BossBattleEscapeCoroutine() {
    constexpr float FADE = 1, LAST_BLOW = 0.5F;
    const auto battle = bossBattleHandler();
    if (!battle || !battle->IsBossEscape()) {
        OnBossBattleEscape();
        co_return;
    }
    ControlManager::DisableTop();
    co_await WaitForServer([this](const Action& goOn) { RequestPlayUpdate(true, goOn); });
    // Asked a second time, because the answer of the server may have changed it. If the boss no
    // longer escapes, the controls come back, the music is left alone and no animation plays.
    if (battle->IsBossEscape()) {
        // The last blow has only just struck, and is still being counted.
        if (spinResultHandler()->collectedAttackSymbolNumWithSpecialEffect() > 0)
            co_await GameSeconds(LAST_BLOW);
        sound_->StopCurBGM(FADE);
        // True asks for new music, since the boss music has just been stopped.
        battle->PlayBossEscapeAnim(
            {this, [](SlotHandler& self) { self.OnWaitPlayUpdateAfterBossEscape(true); }});
    } else {
        OnWaitPlayUpdateAfterBossEscape(false);
    }
    while (machineState_ == State::BOSS_BATTLE_ESCAPE) co_await NextFrame();
}

void SlotHandler::OnWaitPlayUpdateAfterBossEscape(bool resetBGM) {
    if (!alive()) return;
    // The controls and the music are settled while the machine is still in the escape state; only
    // then does the next state begin.
    ResetSlotButtonAfterBossDestroy(resetBGM);
    OnBossBattleEscape();
}

void SlotHandler::OnBossBattleEscape() {
    if (!alive()) return;
    bossEscapeCor_ = waitPlayUpdateCorBBE_ = nullptr;
    // Leaving here also protects bonusGameState_: a late callback must not start a bonus game.
    if (machineState_ != State::BOSS_BATTLE_ESCAPE) return;
    // A bonus game goes ahead of free spins. Its own state has to be START by the time the machine
    // enters BONUSGAME, since UpdateBonusGame begins from there.
    if (canPlayBonusGame_) bonusGameState_ = BonusGameState::START;
    machineState_ = canPlayBonusGame_ ? State::BONUSGAME : State::FREE_SPIN;
}

// ---- Before each spin: what the player has chosen to pay for

bool SlotHandler::TryUpdateScaleAttack() {
    // The change is posted under the play ID of the present results, and the last index is updated
    // after that. The caller gets what the post returned.
    const bool isPaidAtOnce = scaleAttackSelectModel().PostChangeToServer(slotResults_->playID());
    scaleAttackSelectModel().UpdateLastIndex();
    return isPaidAtOnce;
}

void SlotHandler::UpdateScaleCollectIfNeeded() {
    // Same order as for the attack scale, but the result of the post is not passed on.
    scaleCollectSelectModel().PostChangeToServer(slotResults_->playID());
    scaleCollectSelectModel().UpdateLastIndex();
}

}  // namespace Kd521
