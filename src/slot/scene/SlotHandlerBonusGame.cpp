// The way from a slot machine into its bonus game, which has a scene of its own, and back.
#include "app/scene/GameSceneTransition.h"
#include "core/rules/BonusGames.h"
#include "data/Work.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkDailyMission.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "slot/scene/SlotHandler.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

void SlotHandler::UpdateBonusGame() {
    if (bonusGameState_ == BonusGameState::START) {
        RemoveSymbolAnimation();
        ControlManager::DisableTop();
        missionHandler_->AddBonusStartProgress(true, IsInFreeSpinReel());
        uiHandler()->SetUiState(SlotUIHandler::UI_STATE::MISSION_UPDATE);
        sound_->StopSpinLoopSE(0);
        sound_->PlayBonusSE();
        bonusGameState_ = BonusGameState::WAIT_BONUSGAME_AHIM;
        bonusGameAnimCor_ = StartGuarded(PlayBonusSymbolAnimation());
    } else if (bonusGameState_ == BonusGameState::WAIT_BONUSGAME_AHIM && isEndBonusGameStartAnim_) {
        bonusGameAnimCor_.Stop();
        bonusGameState_ = BonusGameState::BONUSGAME;
        BonusGame();
    }
}

Routine SlotHandler::PlayBonusSymbolAnimation() {
    co_await ShowCells(spinResultHandler()->bonusSymbolList());
    isEndBonusGameStartAnim_ = true;
}

Routine SlotHandler::ShowCells(CellList cells) {
    slotPanel()->SymbolAnimation(cells, false);
    co_await GameSeconds(symbolPerformTime_);
    slotPanel()->StopSymbolAnimation();
}

void SlotHandler::BonusGame() {
    KeepAutoSummonOff();  // the player may close the game there
    const auto& stage = Work::slotStageInfo();
    stage->isAutoSpin = isAutoSpin_;
    stage->isFastSpin = isFastSpin_;
    stage->scaleAttackID = scaleAttackSelectModel().current().scaleAttackID();
    stage->scaleCollectID = scaleCollectSelectModel().current().scaleCollectID();
    uiHandler()->BackupBetUIState();
    scaleMissionProgressWithGemEverySpinSwitch_.BackupState();
    stage->totalChips = Work::chip()->GetChipInCurrentScene();
    constexpr float FADE = 0.3F;
    sound_->PlayBonusBGM(FADE);
    stage->curNomalBetPrice = curNomalBetPrice_;
    stage->isBossWaiting = stage->IsInBossBattle();
    Work::lobby()->ChangeGameSceneDirect("BONUS_GAME_" + stage->curSlotID(), {});
}

// A report pays for the spin's bonus game, too. One that goes out before the game is played, as it does for a
// new level, must not tell how it ends: the win counts with the report, and shows when the game is over.
void SlotHandler::HoldBonusWin() {
    if (!canPlayBonusGame_ || bonusGameState_ == BonusGameState::BONUSGAME) return;
    const auto& chip = Work::chip();
    const auto& stage = Work::slotStageInfo();
    if (chip->HasActingBuffer(stage->bonusWinBuffer)) return;
    const std::int64_t win =
        rules::BonusWin(rules::ReadBonusRules(ToJsonValue(machine().miniGame())),
                        slotResults_->curBonusResult().results().ToVector(), curNomalBetPrice_);
    chipOffsetHandler_->Win(win);
    chip->RegistActingBuffer(stage->bonusWinBuffer, win);
}

// This scene has gone by now. What is still needed of it lives in the stage, so the report goes out all the
// same.
void SlotHandler::OnEndBonusGame() {
    Work::slotStageInfo()->isReturnBonusGame = true;
    UIWaitForOrderWindow::CreateUI(false, true);
    RequestPlayUpdate(true, [ranking = rankingOfSpin_] {
        const auto& stage = Work::slotStageInfo();
        UIWaitForOrderWindow::CloseUI();
        // The ranking of a new day has come with a report of the spin, and counts the win already.
        if (Work::ranking()->rankId() == ranking) Work::ranking()->AddBonusGameScore(stage->bonusWinChip);
        Work::eventGroupRanking()->AddPlayerTotalPayoutScore(Work::lobby()->lobbyMapID(),
                                                             stage->bonusWinChip);
        Work::dailyMission()->AddPayoutProgressNum(stage->bonusWinChip);
        const auto scene = Rododivi_Name_Type::NAME_TO_ID(stage->curSlotID());
        GameSceneTransition::ReqNextScene(scene, std::nullopt, true);
        Work::lobby()->ChangeGameToGame(scene);
        ControlManager::EnableTop();
    });
}

}  // namespace Kd521
