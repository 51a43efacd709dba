/*
 * Passes questions and orders on to the machine's handler, testing before each use that one is
 * set. Whether a boss is coming or being fought is asked of WorkSlotStageInfo instead, which in
 * turn asks this class about free spins. The two summoning requests flip canChangeAutoSummonOn_
 * when their callbacks run, and that flag steers the next reroll. Chip warnings are brought down
 * to a number of spins before they are emitted.
 */
#include "data/slot/WorkSlot.h"

#include "data/Work.h"
#include "data/slot/SlotUtil.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"

namespace Kd521 {

using State = SlotMachineState::ID;

// ---- Questions

State WorkSlot::GetMachineState() const {
    return HasSlotHandler() ? slotHandler_->machineState() : State::NULL_;
}
std::int64_t WorkSlot::GetCurrentBet() const {
    return HasSlotHandler() ? slotHandler_->GetCurrentBet() : 0;
}
std::int64_t WorkSlot::GetCurrentPayout() const {
    return HasSlotHandler() ? slotHandler_->GetCurPayout() : 0;
}
SlotMissionEndState::ID WorkSlot::GetMissionEndState() const {
    return HasSlotHandler() ? slotHandler_->GetMissionEndState() : SlotMissionEndState::ID::NULL_;
}
bool WorkSlot::IsInFreeSpinReel() const {
    return HasSlotHandler() && slotHandler_->IsInFreeSpinReel();
}
bool WorkSlot::IsInComeBossReel() const {
    return Work::slotStageInfo()->IsInComeBossReel();
}
bool WorkSlot::IsInBossBattle() const {
    return Work::slotStageInfo()->IsInBossBattle();
}
bool WorkSlot::IsSummonBossMode() const {
    return HasSlotHandler() && slotHandler_->isSummonBossMode();
}

// Stopping counts as spinning too, so this turns false only when the machine has left both states.
bool WorkSlot::IsSpinning() const {
    const State state = GetMachineState();
    return state == State::SPINNING || state == State::SPIN_STOPPING;
}
bool WorkSlot::IsAutoSpin() const {
    return HasSlotHandler() && slotHandler_->IsAutoSpin();
}
bool WorkSlot::IsAttacking() const {
    const State state = GetMachineState();
    // Relies on the order in which the states are declared: whatever stands between these two
    // counts as attacking. Moving or inserting a state there changes the answer.
    return state >= State::SPIN_FINISH && state <= State::BOSS_BATTLE_ESCAPE;
}

bool WorkSlot::IsUsingDummyComeBossReel() const {
    // Unlike the questions around it, this one is answered with true when there is no machine.
    return !HasSlotHandler() || slotHandler_->useDummyComeBossReel();
}
bool WorkSlot::IsClosedMissionStartEffect() const {
    return HasSlotHandler() && slotHandler_->isClosedMissionStartEffect();
}

// ---- Orders

void WorkSlot::Spin() {
    if (HasSlotHandler()) slotHandler_->Spin();
}
void WorkSlot::Stop() {
    if (HasSlotHandler()) slotHandler_->Stop();
}
void WorkSlot::AutoSpin(bool toAuto) {
    if (HasSlotHandler()) slotHandler_->AutoSpin(toAuto);
}
void WorkSlot::UpdateSlotButton() {
    if (HasSlotHandler()) slotHandler_->UpdateSlotButton();
}
void WorkSlot::ProhibitSlotButton() {
    if (HasSlotHandler()) slotHandler_->ProhibitSlotButton();
}
void WorkSlot::SetVolume(float bgmVol, float seVol) {
    if (HasSlotHandler()) slotHandler_->SetVolume(bgmVol, seVol);
}
void WorkSlot::CheckChip() {
    if (HasSlotHandler()) slotHandler_->CheckChip();
}
void WorkSlot::ConsumeGemForSpin() {
    if (HasSlotHandler()) slotHandler_->ConsumeGemForSpin(true);
}

// The fallback call keeps a caller going that continues in its callback. An empty callback is
// tested only on that path; with a machine it is handed over as it is.
void WorkSlot::RequestPlayUpdate(bool doAddSpinResult, std::function<void()> callback) {
    if (HasSlotHandler())
        slotHandler_->RequestPlayUpdate(doAddSpinResult, std::move(callback));
    else if (callback)
        callback();
}

// ---- Leaving

void WorkSlot::ChangeToLobbyScene() {
    if (HasSlotHandler()) slotHandler_->ChangeToLobbyScene(SlotUtil::GetReturnLobbySceneID());
}

void WorkSlot::ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID endState) {
    if (HasSlotHandler())
        slotHandler_->ChangeToLobbySceneAfterPlayEnd(endState, SlotUtil::GetReturnLobbySceneID());
}

// Takes the scene from the caller, where the two functions above go to the lobby scene that
// SlotUtil names. Free play has no mission to end, so NULL_ is passed instead of the handler's end
// state.
void WorkSlot::ToOtherSceneEndPocessing(Rododivi_Name_Type::ID sceneID) {
    if (!HasSlotHandler()) return;
    const bool isFreePlay = Work::slotStageInfo()->isFreePlayMode();
    slotHandler_->ChangeToLobbySceneAfterPlayEnd(
        isFreePlay ? SlotMissionEndState::ID::NULL_ : slotHandler_->GetMissionEndState(), sceneID);
}

// ---- Summoning

void WorkSlot::RequestRerollBossWithFlag(std::function<void()> onConnect) {
    if (!HasSlotHandler()) return;
    // True only outside free spins and while the flag is set. After ResetParam, a first call
    // outside free spins sends true; once its callback has run, further calls send false until
    // RequestDisableAutoSummon has completed.
    const bool enable = !IsInFreeSpinReel() && canChangeAutoSummonOn_;
    slotHandler_->RerollBossWithFlag(enable, [work = Ref(this), onConnect = std::move(onConnect)] {
        // The caller's function runs before the flag changes, so it still reads the old value of
        // canChangeAutoSummonOn.
        if (onConnect) onConnect();
        work->canChangeAutoSummonOn_ = false;
    });
}

void WorkSlot::RequestDisableAutoSummon(std::function<void()> onConnect) {
    if (!HasSlotHandler()) return;
    // The counterpart of the reroll: its callback allows automatic summoning to be turned on
    // again, also after the caller's function has run.
    slotHandler_->DisableAutoSummon([work = Ref(this), onConnect = std::move(onConnect)] {
        if (onConnect) onConnect();
        work->canChangeAutoSummonOn_ = true;
    });
}

// ---- Chips

void WorkSlot::NotifyChipWarning() {
    // Without a machine the bet is 0, so the overload below reports ENOUGH spins.
    NotifyChipWarning(Work::chip()->GetChipInCurrentScene(), GetCurrentBet());
}

void WorkSlot::NotifyChipWarning(std::int64_t chip, std::int64_t bet) {
    constexpr std::int64_t ENOUGH = 1000;  // for a bet that costs nothing
    // The test also keeps a bet of 0 from being divided by. The division drops the rest: 2500
    // chips at a bet of 400 give 6 spins.
    NotifyChipWarning(bet < 1 ? ENOUGH : chip / bet);
}

void WorkSlot::AddBufferToFreeSpinningChip(std::int64_t addedChip) {
    // Chips that arrive outside free spins are not added. The sum saturates, so a huge win can't
    // overflow it.
    if (IsInFreeSpinReel()) freeSpinnigChip_ = SaturatedSum(freeSpinnigChip_, addedChip);
}

// The handler, the free spin chips and the flag for ended free spins are left as they are.
void WorkSlot::ResetParam() {
    canChangeAutoSummonOn_ = true;
    isAutoSummon_ = isRestoreFirstAutoSummon_ = false;
    defaultSymbolAtlas_ = nullptr;
    symbolChangeForm_ = nullptr;
}

}  // namespace Kd521
