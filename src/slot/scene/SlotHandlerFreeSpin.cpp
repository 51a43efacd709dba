// Free spins: another set of reels behind a curtain, spins that cost nothing, and their total.
#include "app/sound/SoundManager.h"
#include "battle/BossBattleHandler.h"
#include "bonus/UIBigwin.h"
#include "bonus/UIWhiteOut.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/mission/WorkDailyMission.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "slot/WorkSlotServerConnector.h"
#include "slot/scene/SlotHandler.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

using Free = FreeSpinState::ID;

// Curtains and windows call back, some within the call that opens them, so the state is set first.
void SlotHandler::UpdateFreeSpin() {
    // One round goes from NORMAL over WAIT_FREESPIN_AHIM and a curtain to FREE, then over FINISH
    // and a second curtain back to NORMAL. A big total puts WAIT_TOTAL_BIGWIN before FINISH, and
    // an open connection puts WAIT_CONNECT after a curtain.
    switch (freeSpinState_) {
        case Free::WAIT_WHITEOUT:
            // Nothing to do until the curtain calls back; its callback leaves this state.
            return;
        case Free::WAIT_TOTAL_BIGWIN:
            if (canStartFreeSpin_) AdvanceMachineState();
            return;
        case Free::WAIT_CONNECT:
            // canStartFreeSpin_ tells which curtain has just gone: true on the way into the free
            // spins, false on the way out. The method is called again on each update until the
            // connection is free.
            return canStartFreeSpin_ ? SetAutoSpinMode() : SetNomalSpinMode();
        case Free::NORMAL:
            return canStartFreeSpin_ ? StartNewFreeSpin() : AdvanceMachineState();
        case Free::WAIT_FREESPIN_AHIM:
            if (!canStartFreeSpin_) return AdvanceMachineState();
            if (!isEndFreeSpinStartAnim_) return;
            freeSpinAnimCor_.Stop();
            freeSpinState_ = Free::WAIT_WHITEOUT;
            return PlayFreeSpinStartPerformance();
        case Free::FREE:
            // More spins were won during the free spins, so the panel shows the new count. With 0
            // left and none won the series ends; with 3 left the machine just goes on.
            if (canStartFreeSpin_) {
                SoundManager::Play(SEName::Extend01);
                uiHandler()->SetFreeSpinCount(leftFreeSpinCount_);
            } else if (leftFreeSpinCount_ <= 0) {
                return EndFreeSpins();
            }
            return AdvanceMachineState();
        case Free::FINISH:
            // Spins won at the last moment keep the free spin reels; otherwise the way back
            // begins.
            return canStartFreeSpin_ ? AdvanceMachineState() : CloseFreeSpins();
        default:
            return AdvanceMachineState();
    }
}

// ---- The start

void SlotHandler::StartNewFreeSpin() {
    // Set first, so that the next update waits for the animation and does not start the free spins
    // a second time.
    freeSpinState_ = Free::WAIT_FREESPIN_AHIM;
    RequestPlayUpdate(true, {});
    RegenerateFreeSpinResults();
    RemoveSymbolAnimation();
    Work::slot()->FreeSpinnigChipReactiveProperty() = Work::chip()->GetChipInCurrentScene();
    ControlManager::DisableTop();
    // Free spins that are taken over from before do not count again as a start, neither for the
    // mission nor for the daily mission.
    if (!inheritStartFreeSpin_) {
        missionHandler_->AddFreeSpinStartProgress();
        Work::dailyMission()->AddProgressNum(DailyMissionType::PLAY_FREE_SPIN);
    }
    uiHandler()->SetUiState(SlotUIHandler::UI_STATE::MISSION_UPDATE);
    sound_->StopSpinLoopSE(0);
    sound_->PlayFreeSpinSE();
    freeSpinAnimCor_ = StartGuarded(PlayFreeSpinSymbolAnimation());
    scaleMissionProgressWithGemEverySpinSwitch_.SetFreeSpinState(true);
}

Routine SlotHandler::PlayFreeSpinSymbolAnimation() {
    co_await ShowCells(spinResultHandler()->freeSpinSymbolList());
    // UpdateFreeSpin watches this flag and opens the curtain when it is set.
    isEndFreeSpinStartAnim_ = true;
}

void SlotHandler::PlayFreeSpinStartPerformance() {
    constexpr float FADE = 1;
    spinResultHandler()->RemoveAllPayLine();
    // Free spins can begin with or without a boss battle, so both kinds of music are stopped.
    sound_->StopNomalBGM(FADE);
    sound_->StopBossBGM(FADE);
    PerformFreeSpinStartEffect();
}

void SlotHandler::PerformFreeSpinStartEffect() {
    UIWhiteOut::AddFreeSpins(leftFreeSpinCount_,
                             Callback<>(this, &SlotHandler::SetFreeSpinSlotAsync).BoundTo(*this),
                             Callback<>(this, &SlotHandler::SetAutoSpinMode).BoundTo(*this));
}

Task<void> SlotHandler::ChangeToFreeSpinReels() {
    // The player is on the way out: nobody would stop the music.
    if (machineState_ == State::NULL_) co_return;
    sound_->PlayFreeSpinBGM(0);
    // Holds back WaitForConnection until the reels are exchanged, even if the curtain has gone
    // before the background is there.
    isChangingReels_ = true;
    co_await bgHandler()->CreateFreeSpinBackGroundAsync();
    // The scene may have been left while the background was loading; its panels must not be
    // touched then.
    if (!alive()) co_return;
    uiHandler()->SetFreeSpinPanelActive(true);
    uiHandler()->SetFreeSpinCount(leftFreeSpinCount_);
    slotPanel()->ChangeReel(machine().freeSpin().reel());
    isChangingReels_ = false;
}

// The overlay leaves the game's clock alone here: the reels and their effects go on behind it. A background
// can still be on its way when the curtain has gone, and the reels change only after it.
bool SlotHandler::WaitForConnection() {
    // Both have to be over: the requests to the server and the exchange of the reels.
    if (!Work::slotServerConnector()->IsConnecting() && !isChangingReels_) {
        UIWaitForOrderWindow::CloseUI();
        return false;
    }
    UIWaitForOrderWindow::CreateUI(false, false);
    World::current().clock().SetTimeScale(1);
    // A result of true tells the caller to stop. UpdateFreeSpin calls it again from this state,
    // and the overlay closes on the first try that succeeds.
    freeSpinState_ = Free::WAIT_CONNECT;
    return true;
}

void SlotHandler::SetAutoSpinMode() {
    if (WaitForConnection()) return;
    ControlManager::EnableTop();
    uiHandler()->SetSpinButtonUse(false);
    // The bet stays as it was when the free spins were won; SetNomalSpinMode allows changes again.
    uiHandler()->ProhibitBetChange();
    uiHandler()->UpdateScaleAttackButton();
    uiHandler()->UpdateSummonButton();
    AdvanceMachineState();
    freeSpinState_ = Free::FREE;
}

// ---- The end

void SlotHandler::EndFreeSpins() {
    Work::slot()->IsEndedFreeSpinReactiveProperty() = true;
    RequestPlayUpdate(true, {});
    // A total below every win level gets no window, so the state goes straight to FINISH.
    if (GetWinLevel(freeSpinWinChip_, curNomalBetPrice_) == WIN_LEVEL::NONE) {
        freeSpinState_ = Free::FINISH;
        return;
    }
    // The window may call back within AddMe and set FINISH. Set after that, this state would
    // overwrite it, and the machine would wait for a window that has closed.
    freeSpinState_ = Free::WAIT_TOTAL_BIGWIN;
    // Copied before the window opens, so the notice carries this total whatever the callback leads
    // to.
    const std::int64_t total = freeSpinWinChip_;
    DisplayFreeSpinTotalBigWin();
    SendBigWinInfo(total);
}

void SlotHandler::DisplayFreeSpinTotalBigWin() {
    sound_->BGMSmall();
    ControlManager::DisableTop();
    // The level is measured against the bet and handed to the callback by value, so the daily
    // mission, the window and the slot mission all use the same one.
    const WIN_LEVEL level = GetWinLevel(freeSpinWinChip_, curNomalBetPrice_);
    Work::dailyMission()->AddBigWinProgressNum(level);
    UIBigwin::AddMe(freeSpinWinChip_, {},
                    Callback<>(this,
                               [level](SlotHandler& self) {
                                   constexpr float FADE = 0.3F;
                                   self.sound_->BGMBackup(FADE);
                                   // The window is the only way out of WAIT_TOTAL_BIGWIN. The
                                   // controls are still disabled here; SetNomalSpinMode enables
                                   // them after the curtain.
                                   self.freeSpinState_ = Free::FINISH;
                                   self.missionHandler_->AddBigWinMissionProgress(level);
                                   self.uiHandler()->SetUiState(SlotUIHandler::UI_STATE::MISSION_UPDATE);
                                   Work::SlotWithOthers()->DisplayBigWinNoticeIfNeeded();
                               })
                        .BoundTo(*this),
                    level);
}

void SlotHandler::CloseFreeSpins() {
    isEndFreeSpin_ = true;
    Work::slotStageInfo()->set_curFreeSpinExtensionCount(0);
    freeSpinState_ = Free::WAIT_WHITEOUT;
    RemoveSymbolAnimation();
    PlayFreeSpinEndPerformance();
    // The total starts from 0 for the next series. By now the big win window and the notice have
    // had their share of it.
    freeSpinWinChip_ = 0;
    scaleMissionProgressWithGemEverySpinSwitch_.SetFreeSpinState(false);
    RegenerateDefaultSpinResults();
}

void SlotHandler::PlayFreeSpinEndPerformance() {
    constexpr float FADE = 1;
    ControlManager::DisableTop();
    spinResultHandler()->RemoveAllPayLine();
    // A win still counting up on the panel must not run on behind the curtain.
    uiHandler()->ResetWinChipAnimation();
    sound_->StopFreeSpinBGM(FADE);
    PerformFreeSpinEndEffect();
}

void SlotHandler::PerformFreeSpinEndEffect() {
    UIWhiteOut::AddMe(Callback<>(this, &SlotHandler::SetNomalSpinSlotAsync).BoundTo(*this),
                      Callback<>(this, &SlotHandler::SetNomalSpinMode).BoundTo(*this));
}

Task<void> SlotHandler::ChangeToNormalReels() {
    if (machineState_ == State::NULL_) co_return;
    // A boss battle can outlast the free spins, and then the boss music comes back instead of the
    // normal one.
    const auto battle = bossBattleHandler();
    if (battle && battle->IsInBossBattle())
        sound_->PlayBossBGM(0);
    else
        sound_->PlayNomalBGM(0);
    // As on the way in, the flag covers the whole exchange, and the scene is checked again after
    // the wait.
    isChangingReels_ = true;
    co_await bgHandler()->CreateDefaultBackGroundAsync();
    if (!alive()) co_return;
    uiHandler()->SetFreeSpinPanelActive(false);
    slotPanel()->ChangeReel(WorkSlotStageInfo::defaultReelName);
    isChangingReels_ = false;
}

void SlotHandler::SetNomalSpinMode() {
    if (WaitForConnection()) return;
    ControlManager::EnableTop();
    // NORMAL is set before the machine advances, so the next visit to the free spin state can
    // start a new series.
    freeSpinState_ = Free::NORMAL;
    AdvanceMachineState();
    uiHandler()->SetSpinButtonUse(true);
    uiHandler()->RepositBetChange(SlotPanelState::ID::SPIN);
}

// ---- Results: during an event the dealt ones are kept

void SlotHandler::RegenerateFreeSpinResults() {
    // StartNewFreeSpin comes here for free spins that are taken over as well, since this does not
    // depend on inheritStartFreeSpin_.
    if (!Work::stageEvent()->IsInEvent()) Work::slotServerConnector()->RegenerateFreeSpinResults();
}
void SlotHandler::RegenerateDefaultSpinResults() {
    if (!Work::stageEvent()->IsInEvent()) Work::slotServerConnector()->RegenerateDefaultSpinResults();
}

}  // namespace Kd521
