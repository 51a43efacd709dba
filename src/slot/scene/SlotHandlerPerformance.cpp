// What is shown of a win once the reels rest: the large ones, then the pay lines and their symbols.
#include "bonus/UIBigwin.h"
#include "bonus/UIFiveOfAKind.h"
#include "core/rules/Spins.h"
#include "data/Work.h"
#include "data/gift/RoomRequests.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/mission/WorkDailyMission.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "slot/scene/ReelAnalyzer.h"
#include "slot/scene/SlotHandler.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

using Performance = SlotHandler::PerformanceState;

WIN_LEVEL SlotHandler::GetWinLevel(std::int64_t payout, std::int64_t bet) const {
    // The cast needs the numbers of rules::WinLevel to match the order of WIN_LEVEL. Callers take
    // LV1 and above as a large win.
    return static_cast<WIN_LEVEL>(rules::WinLevel(payout, bet, {bigWinMulti_, megaWinMulti_, epicWinMulti_}));
}

// Presentations can end within the call that starts them, so the state is set first.
void SlotHandler::UpdatePerformance() {
    // Each call takes one step. The waiting states are left by polling or by the callback of a
    // window.
    switch (perfoState_) {
        case Performance::NORMAL:
            // CalcFreeSpin adds to the spins left, so this case must run once for each spin.
            // CalcBigWin comes last, as it leaves NORMAL.
            CalcFreeSpin();
            CalcBonusGame();
            CalcDrawPayLine();
            return CalcBigWin();
        case Performance::BIGWIN_START:
            ReportBigWin();
            perfoState_ = Performance::WAIT_BIGWIN;
            DisplayBigWin(true);
            if (!IsInFreeSpinReel()) SendBigWinInfo(GetCurPayout());
            return;
        case Performance::FIVE_OF_A_KIND_START:
            // Skipped when there is none or it may not be played. The pay lines then start with
            // the next call.
            if (!spinResultHandler()->canStart5ofaKind() || !canPlayFiveOfAKind_) {
                perfoState_ = Performance::PAYLINE_START;
                return;
            }
            perfoState_ = Performance::WAIT_FIVE_OF_A_KIND;
            return Display5ofaKind();
        case Performance::PAYLINE_START:
            return StartPayLine();
        case Performance::WAIT_DRAW_PAYLINE:
            if (spinResultHandler()->IsDrawEnd()) perfoState_ = Performance::SYMBOL;
            return;
        case Performance::SYMBOL:
            return StartSymbolAnimation();
        case Performance::WAIT_SYMBOL_AHIM:
            // Without lines no routine was started, so the end flag would not come. The test for a
            // missing routine keeps the machine from waiting forever.
            if (isEndSymbolAnim_ || !symbolAnimCor_) perfoState_ = Performance::FINISH;
            return;
        case Performance::FINISH:
            // Set before the machine advances, so that the next state finds the bonus game ready.
            if (canPlayBonusGame_) bonusGameState_ = BonusGameState::START;
            return AdvanceMachineState();
        // Nothing to poll here. OnCloseBigWin, for one, moves WAIT_BIGWIN on to PAYLINE_START.
        case Performance::WAIT_BIGWIN:
        case Performance::WAIT_FIVE_OF_A_KIND:
        case Performance::NONE:
            return;
    }
}

// ---- What the spin has won

void SlotHandler::CalcFreeSpin() {
    const std::int32_t won = spinResultHandler()->GetFreeSpinNum(spinResultHandler()->freeSpinSymbolNum());
    if (won < 1) return;
    canStartFreeSpin_ = true;
    // Spins won during free spins extend them: 3 left and 10 won make 13.
    leftFreeSpinCount_ += won;
}

void SlotHandler::CalcBonusGame() {
    canPlayBonusGame_ = spinResultHandler()->canStartMiniGame();
}

void SlotHandler::CalcDrawPayLine() {
    // This one flag later decides about the hit sound, the drawn lines, the animation and the wait
    // for it.
    canPlaySymbolAnim_ = !spinResultHandler()->completePayLineList().empty();
}

void SlotHandler::CalcBigWin() {
    const bool isBig = GetWinLevel(GetCurPayout(), curNomalBetPrice_) >= WIN_LEVEL::LV1;
    perfoState_ = isBig ? Performance::BIGWIN_START : Performance::FIVE_OF_A_KIND_START;
    // The large win is celebrated in place of the five of a kind, which counts all the same.
    if (isBig && canPlayFiveOfAKind_ && spinResultHandler()->canStart5ofaKind())
        Work::dailyMission()->AddProgressNum(DailyMissionType::GET_FIVE_OF_A_KIND);
}

// ---- Large wins

// The server counts a large win before it is celebrated, so that it cannot be lost. The header counts it
// afterwards.
void SlotHandler::ReportBigWin() {
    // Large wins in free spins are neither reported singly nor held back from the header.
    if (IsInFreeSpinReel()) return;
    // Held back before the report, because RequestPlayUpdate already counts the win into the
    // chips. StartPayLine releases the buffer.
    Work::chip()->RegistActingBuffer(BIG_WIN_BUFFER, curWinChip_);
    RequestPlayUpdate(true, {});
}

void SlotHandler::DisplayBigWin(bool isBgmBack) {
    sound_->BGMSmall();
    // Locked until OnCloseBigWin enables the top again.
    ControlManager::DisableTop();
    // Worked out once and captured, so that the window, the daily mission and the progress on
    // closing use the same level.
    const WIN_LEVEL level = GetWinLevel(GetCurPayout(), curNomalBetPrice_);
    Work::dailyMission()->AddBigWinProgressNum(level);
    UIBigwin::AddMe(GetCurPayout(), {},
                    Callback<>(this,
                               [isBgmBack, level](SlotHandler& self) {
                                   if (isBgmBack) self.sound_->BGMBackup(0);
                                   self.OnCloseBigWin();
                                   // OnCloseBigWin returns silently when the player has left, so
                                   // the question is asked again before the UI is touched.
                                   if (!self.alive()) return;
                                   self.missionHandler_->AddBigWinMissionProgress(level);
                                   self.uiHandler()->SetUiState(SlotUIHandler::UI_STATE::MISSION_UPDATE);
                               }),
                    level);
}

void SlotHandler::OnCloseBigWin() {
    if (!alive()) return;
    perfoState_ = Performance::PAYLINE_START;
    ControlManager::EnableTop();
    // Free spins start by themselves, so the button stays unusable during them.
    uiHandler()->SetSpinButtonUse(!IsInFreeSpinReel());
    uiHandler()->RepositBetChange(SlotPanelState::ID::SPIN);
}

void SlotHandler::Display5ofaKind() {
    sound_->BGMSmall();
    ControlManager::DisableTop();
    // A large win skips this presentation and is counted in CalcBigWin instead, so one spin is not
    // counted twice.
    Work::dailyMission()->AddProgressNum(DailyMissionType::GET_FIVE_OF_A_KIND);
    UIFiveOfAKind::AddMe(Callback<>(this, &SlotHandler::OnClose5ofaKind), spinResultHandler()->curColumn());
}

void SlotHandler::SendBigWinInfo(std::int64_t payout) const {
    if (!WorkSlotWithOthers::IsEnableSlotWithOthersSendRoomInfo()) return;
    ApiSendRoomInfoRequest::Send(
        SendRoomInfoRequestParam::CreateBigWinInfo(GetWinLevel(payout, curNomalBetPrice_), payout));
}

// ---- Pay lines

void SlotHandler::StartPayLine() {
    // Does nothing if a report has counted this win already. The buffer is released after it, when
    // the chips hold the win.
    CountWin();
    Work::chip()->ReleaseActingBuffer(BIG_WIN_BUFFER);
    Work::dailyMission()->AddPayoutProgressNum(curWinChip_);
    DisplayPayout();
    const auto results = spinResultHandler();
    results->SetRemovedPayline(!canPlaySymbolAnim_);
    if (canPlaySymbolAnim_) {
        sound_->PlayHitSE();
        results->DrawPayLine(CurGrid());
    }
    // Without lines the states for drawing and symbols are passed over.
    perfoState_ = canPlaySymbolAnim_ ? Performance::WAIT_DRAW_PAYLINE : Performance::FINISH;
    const bool isBig = GetWinLevel(GetCurPayout(), curNomalBetPrice_) >= WIN_LEVEL::LV1;
    if (isBig && !IsInFreeSpinReel()) Work::SlotWithOthers()->DisplayBigWinNoticeIfNeeded();
}

void SlotHandler::DisplayPayout() {
    if (!IsInFreeSpinReel()) {
        uiHandler()->SetWinChip(curWinChip_, 0, false);
        Work::slot()->NotifyChipWarning();
        return;
    }
    // Free spins show their running total: 500 and then 300 give 800, and the level is that of the
    // total. The saturated sum stops at the limit instead of overflowing.
    freeSpinWinChip_ = SaturatedSum(freeSpinWinChip_, curWinChip_);
    uiHandler()->SetWinChip(freeSpinWinChip_, GetWinLevelNum(freeSpinWinChip_, curNomalBetPrice_), true);
}

// ---- The symbols on the pay lines

void SlotHandler::StartSymbolAnimation() {
    if (canPlaySymbolAnim_) symbolAnimCor_ = StartGuarded(PlaySymbolAnimation());
    // The spins won now were added in CalcFreeSpin, so zero left and no new ones mean that the
    // free spins end here.
    const bool isLastFreeSpin = !canStartFreeSpin_ && IsInFreeSpinReel() && leftFreeSpinCount_ == 0;
    const bool isFollowed =
        canPlayBonusGame_ || canStartFreeSpin_ || spinResultHandler()->canStartBossBattle();
    // The machine waits only when a bonus game, free spins, a boss or the end of free spins
    // follows. Otherwise the animation runs on beside the next states.
    perfoState_ = isFollowed || isLastFreeSpin ? Performance::WAIT_SYMBOL_AHIM : Performance::FINISH;
}

// The best lines one after another. The last one stays until the next spin.
Routine SlotHandler::PlaySymbolAnimation() {
    constexpr std::size_t MOST_LINES = 3;
    constexpr float LINE_SECONDS = 1;
    const auto results = spinResultHandler();
    ReelAnalyzer analyzer(CurGrid(), results->reelParam(), machine());
    analyzer.Analyze();
    // A copy, since the routine is suspended between the lines.
    const std::vector<std::int32_t> lines = results->completePayLineList();
    for (std::size_t i = 0; i < std::min(lines.size(), MOST_LINES); ++i) {
        results->HideAllPayLine();
        results->ActivePayLine(static_cast<std::int32_t>(i));
        const CellList cells = analyzer.validPaylines().at(static_cast<std::size_t>(lines[i]));
        slotPanel()->SymbolAnimation(cells, false);
        co_await GameSeconds(LINE_SECONDS);

        const auto isNoWild = [&](std::int32_t cell) { return analyzer.GetSymbolType(cell) != "WILD"; };
        const auto first = std::ranges::find_if(cells, isNoWild);
        // The first symbol that is not wild sets the length. At 2.5 seconds another 1.5 are
        // waited, at 0.8 none, and a line of wilds gets just the one second.
        const float rest = first == cells.end() ? 0 : slotPanel()->GetAnimLength(*first) - LINE_SECONDS;
        if (rest > 0) co_await GameSeconds(rest);
        slotPanel()->StopSymbolAnimation();
    }
    // Ends both WAIT_SYMBOL_AHIM and WaitSymbolAnimationIfFneededAsync.
    isEndSymbolAnim_ = true;
}

void SlotHandler::RemoveSymbolAnimation() {
    // Stopped first, or the routine could light the next line after the lines are removed. A
    // stopped routine does not set its end flag, so the empty handle tells WAIT_SYMBOL_AHIM to go
    // on.
    symbolAnimCor_.Stop();
    symbolAnimCor_ = nullptr;
    spinResultHandler()->RemoveAllPayLine();
    slotPanel()->StopSymbolAnimation();
}

bool SlotHandler::CanWaitSymbolAnimation() const {
    // Spins by hand do not wait, so the player can spin again at once. Before a bonus game the
    // wait has already taken place in WAIT_SYMBOL_AHIM.
    return (IsInFreeSpinReel() || isAutoSpin_) && canPlaySymbolAnim_ && !canPlayBonusGame_;
}

// A player who stops the automatic play meanwhile goes on at once.
Task<void> SlotHandler::WaitSymbolAnimationIfFneededAsync() {
    if (!CanWaitSymbolAnimation()) co_return;
    co_await Until([this] { return isEndSymbolAnim_ || !CanWaitSymbolAnimation(); }).With(this);
}

}  // namespace Kd521
