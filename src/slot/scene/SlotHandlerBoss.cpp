// Bosses: the four states in which they come, are attacked, fall and escape, and what the player pays to
// fight them. Each state starts its flow once, and the flow ends the state.
#include "data/Work.h"
#include "data/battle/CurrentBossDataParam.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "puzzle/UIPuzzleBattleWindow.h"
#include "slot/scene/SlotHandler.h"

namespace Kd521 {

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

engine::Routine SlotHandler::BossBattleStartCoroutine() {
    OnBossBattleStart();
    co_return;
}

engine::Routine SlotHandler::PlaySpecialSymbolAnimCoroutine(CellList cells) {
    OnSpecialSymbolAnim();
    co_return;
}

void SlotHandler::OnSpecialSymbolAnim() {
    OnBossBattleStart();
}
void SlotHandler::DisplayBossBattleStart(const CurrentBossDataParam& boss) {
    OnCloseBossBattleStart(boss);
}
void SlotHandler::OnCloseBossBattleStart(const CurrentBossDataParam& boss) {
    OnBossBattleStart();
}

void SlotHandler::OnBossBattleStart() {
    bossBattleStartAnimCor_ = nullptr;
    if (machineState_ == State::BOSS_BATTLE_START) machineState_ = State::BOSS_BATTLE_ATTACK;
}

// ---- It is attacked

engine::Routine SlotHandler::BossBattleAttackCoroutine() {
    OnBossBattleAttack();
    co_return;
}

void SlotHandler::OnBossBattleAttack() {
    bossAttackCor_ = nullptr;
    if (machineState_ == State::BOSS_BATTLE_ATTACK) machineState_ = State::BOSS_BATTLE_DESTROY;
}

// ---- It falls

engine::Routine SlotHandler::BossBattleDestroyCoroutine() {
    SetBossBattleEscapeStateWithWait();
    co_return;
}

void SlotHandler::BossDestroyIfDied(const CurrentBossDataParam& boss) {
    PlayBossDestroyAnim(boss);
}
void SlotHandler::PlayBossDestroyAnim(const CurrentBossDataParam& boss) {
    DisplayWindowAfterBossDestroy(boss);
}
void SlotHandler::DisplayWindowAfterBossDestroy(const CurrentBossDataParam& boss) {
    OnClosePuzzleWindow();
}
void SlotHandler::DisplayPuzzleBattleWindowAfterDestroyAnim(const CurrentBossDataParam& boss) {
    DisplayPuzzelBattleWindow(boss, Callback<>(this, &SlotHandler::OnClosePuzzleWindow));
}
void SlotHandler::DisplayPuzzelBattleWindow(const CurrentBossDataParam& boss, const Callback<>& onClose) {
    UIPuzzleBattleWindow::CreateUI(Work::puzzleProgress()->GetCurrentPuzzle(),
                                   boss.currentData.targetUserParam(), onClose);
}

engine::Routine SlotHandler::WaitPlayUpdateCoroutine(Callback<> onWait) {
    onWait();
    co_return;
}

void SlotHandler::ResetSlotButtonAfterBossDestroy(bool resetBGM) {}

void SlotHandler::SetBossBattleEscapeStateWithWait() {
    OnBossBattleDestroy();
}

void SlotHandler::OnBossBattleDestroy() {
    bossDestroyCor_ = waitPlayUpdateCor_ = nullptr;
    if (machineState_ == State::BOSS_BATTLE_DESTROY) machineState_ = State::BOSS_BATTLE_ESCAPE;
}

// ---- It escapes

engine::Routine SlotHandler::BossBattleEscapeCoroutine() {
    OnBossBattleEscape();
    co_return;
}

void SlotHandler::OnWaitPlayUpdateAfterBossEscape(bool resetBGM) {
    OnBossBattleEscape();
}

void SlotHandler::OnBossBattleEscape() {
    bossEscapeCor_ = waitPlayUpdateCorBBE_ = nullptr;
    if (machineState_ != State::BOSS_BATTLE_ESCAPE) return;
    if (canPlayBonusGame_) bonusGameState_ = BonusGameState::START;
    machineState_ = canPlayBonusGame_ ? State::BONUSGAME : State::FREE_SPIN;
}

// ---- Before each spin: what the player has chosen to pay for

bool SlotHandler::TryUpdateScaleAttack() {
    const bool isPaidAtOnce = scaleAttackSelectModel_.PostChangeToServer(slotResults_->playID());
    scaleAttackSelectModel_.UpdateLastIndex();
    return isPaidAtOnce;
}

void SlotHandler::UpdateScaleCollectIfNeeded() {
    scaleCollectSelectModel_.PostChangeToServer(slotResults_->playID());
    scaleCollectSelectModel_.UpdateLastIndex();
}

}  // namespace Kd521
