// How a slot scene is set up, and what it takes over from an earlier one.
#include "app/remote/RemoteContent.h"
#include "app/scene/GameSceneTransition.h"
#include "data/Work.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkGem.h"
#include "engine/Game.h"
#include "slot/WorkSlotLog.h"
#include "slot/scene/SlotHandler.h"

namespace Kd521 {

void SlotHandler::OnStart() {
    // Without a player, or for a machine on a stand, there is nothing to control.
    if (!Work::instance() || Work::slot()->HasSlotHandler()) return;
    RegisterToWork();
    // Nothing waits for this task here, so OnStart returns without knowing whether setup has
    // finished; InitAsync handles its own failures and sets isInited_ at its end.
    InitAsync();
}

void SlotHandler::RegisterToWork() {
    Work::slot()->set_slotHandler(this);
}

// The curtain lifts in any case: behind it nobody could see what went wrong.
Task<void> SlotHandler::InitAsync() {
    const auto stage = Work::slotStageInfo();
    // Must come first: the boss, panel and sound steps below all read slotResults_.
    slotResults_ = stage->slotResults();
    try {
        CreateHandle();
        InitChipOffsetHandler();
        Work::slotLog()->ClearAllLogs();
        stage->onBonusGameEnd = [self = Ref(this)] { self->OnEndBonusGame(); };
        const SlotBasicParam basic = machine().basic();
        co_await Work::slot()->InitDefaultSymbolAtlasAsync(&object(), basic);
        if (canPlaySymbolChanges()) co_await Work::slot()->InitSymbolChangeFormAsync(&object(), basic);
        // Bosses leave pieces of the player's present puzzle sheet. The event's map asks for it, too, but not
        // everybody comes by there.
        if (stage->IsDestroyBossMission() || slotResults_->fallenRival())
            co_await Work::puzzleProgress()->UpdatePuzzleProgressAsync();
        // The scene can be closed during any of the waits above, so the object is checked before
        // its panel is touched. The same check follows InitUIAsync and opens both catch blocks.
        if (!alive()) co_return;
        InitSlotPanel();
        co_await InitUIAsync();
        if (!alive()) co_return;
        InitSound();
        // Comes after InitUIAsync, which has already run RestoreAfterBonusGame; only the normal
        // bet price is still to be taken over.
        if (stage->isReturnBonusGame) RestoreStateOnComeBackFromBonusGame();
        // Consumed only after InitSound, which asks IsBossThereAgain itself to choose between boss
        // and normal music.
        if (IsBossThereAgain()) slotResults_->ConsumeBossResult();
        GameSceneTransition::SetReady();
        DisplayStartBoard();
        isInited_ = true;
        // The subscription captures a bare this, so it is tied to the scene object through
        // EndWith.
        if (Game::exists())
            Game::current().leaving().Subscribe([this] { ReportAtClosing(); }).EndWith(object());
    } catch (const RemoteContentError& error) {  // no fault of the machine's: the player may try again
        if (!alive()) co_return;
        // The curtain has to lift before the error window, or the player could not see or answer
        // it.
        GameSceneTransition::SetReady();
        LogWarning(error.what());
        machineState_ = State::ERROR;
        DisplayErrorWindow(ClientLogCode::ID::FILE_LOAD_ERROR);
    } catch (...) {
        if (!alive()) co_return;
        GameSceneTransition::SetReady();
        Fail(std::current_exception());
    }
}

void SlotHandler::CreateHandle() {
    MngHandle().AddBoard<Board2DFafnir01>();
    MngHandle().AddControl<Control2DFafnir01>();
}

void SlotHandler::InitChipOffsetHandler() {
    const auto& stage = Work::slotStageInfo();
    // A return from the bonus game continues the same play: the counters since the last play
    // update keep their values and the stage's chip offset handler is used again. Any other start
    // sets them to zero and takes a new handler.
    if (!stage->isReturnBonusGame) {
        stage->addedSpinNumSinceLastPlayUpdate = 0;
        Work::gem()->gemsSinceLastPlayUpdate = Work::gem()->gemsOfRunningSpin = 0;
    }
    chipOffsetHandler_ =
        stage->isReturnBonusGame ? stage->chipOffsetHandler() : stage->GetNewChipOffsetHandler();
}

void SlotHandler::InitSlotPanel() {
    const auto& stage = Work::slotStageInfo();
    slotPanel()->Init(stage->defaultReelName, machine(), emphasisSymbolList(), symbolChangeBlackList_,
                      canPlaySymbolChanges());
    // Puts back the symbols of the last spin, so the reels look as they did before the bonus game.
    if (stage->isReturnBonusGame) slotPanel()->SetSymbols(slotResults_->lastSpinResultReel());
}

Task<void> SlotHandler::InitUIAsync() {
    co_await bgHandler()->CreateDefaultBackGroundAsync();
    if (!alive()) co_return;
    // Created before the branch below, since both ways of setting up the UI dereference it.
    missionHandler_.emplace();
    const SceneObject& place = *object().parent();
    // Must precede RestoreAfterBonusGame, which already creates a result with this handler.
    spinResultHandler()->Init(paylineDrawInterval_, paylineToSymbolPerfoInterval_, place.scale(),
                              place.position());
    if (Work::slotStageInfo()->isReturnBonusGame)
        RestoreAfterBonusGame();
    else
        uiHandler()->Init(*this, *missionHandler_, false, isAutoSpin_, isFastSpin_);
    symHandler()->Init(place.scale(), place.position());
    ConnectItemCounter();
}

// ---- After a bonus game

void SlotHandler::RestoreAfterBonusGame() {
    const auto& stage = Work::slotStageInfo();
    // The spin flags are copied from the stage before uiHandler()->Init receives them below.
    isAutoSpin_ = stage->isAutoSpin;
    isEndBonusGame_ = true;
    isFastSpin_ = stage->isFastSpin;
    // Set before CreateResult, which rebuilds the last spin's result from it.
    curSlotSpinResultParam_ = slotResults_->lastSpinResultParam();
    scaleMissionProgressWithGemEverySpinSwitch_.RestoreState();
    scaleAttackSelectModel().InitScaleAttackID(stage->scaleAttackID);
    scaleCollectSelectModel().InitScaleCollectID(stage->scaleCollectID);
    missionHandler_->AddBonusPayoutProgress(stage->bonusWinChip);
    uiHandler()->Init(*this, *missionHandler_, true, isAutoSpin_, isFastSpin_);
    uiHandler()->SetUiState(SlotUIHandler::UI_STATE::MISSION_UPDATE);
    uiHandler()->RestoreBetUIState();
    uiHandler()->SetWinChip(stage->bonusWinChip, 0, false);
    spinResultHandler()->CreateResult(freeSpinState_, curSlotSpinResultParam_, 0);
    CalcFreeSpin();
}

void SlotHandler::RestoreStateOnComeBackFromBonusGame() {
    curNomalBetPrice_ = Work::slotStageInfo()->curNomalBetPrice;
}

bool SlotHandler::IsBossThereAgain() const {
    const auto& stage = Work::slotStageInfo();
    // All three must hold: after a bonus game with a boss waiting but no boss status left, this is
    // false. An interrupted boss battle counts by itself.
    const bool hasWaited = stage->isReturnBonusGame && stage->isBossWaiting && slotResults_->HasBossStatus();
    return hasWaited || slotResults_->IsBossBattleResume();
}

// ---- Music

void SlotHandler::InitSound() {
    // A reel the machine does not know gives an empty track name.
    const auto music = [&](const std::string& reelName) {
        const SlotReelParam reel = machine().reels().Get(reelName);
        return reel ? reel.bgm() : "";
    };
    const SlotFreeSpinParam freeSpin = machine().freeSpin();
    const MiniGameParam miniGame = machine().miniGame();
    const auto& stage = Work::slotStageInfo();
    // The stage owns the sound and sound_ is only a bare pointer to it, so a scene that finds one
    // there goes on with the same object.
    if (!stage->sound()) stage->set_sound(std::make_shared<SlotSound>());
    sound_ = stage->sound().get();
    sound_->SetBGMName(music(Work::slotStageInfo()->defaultReelName), freeSpin ? music(freeSpin.reel()) : "",
                       miniGame ? miniGame.bgm() : BONUS_BGM_DEFAULT);
    // Stops what still sounds before the one fitting track starts, so that two do not overlap.
    sound_->StopAllSound(0);
    if (IsBossThereAgain())
        sound_->PlayBossBGM(0);
    else
        sound_->PlayNomalBGM(0);
}

// ---- An interrupted play

void SlotHandler::RestoreLastPlayData() {
    const auto& stage = Work::slotStageInfo();
    auto& gemSwitch = scaleMissionProgressWithGemEverySpinSwitch_;
    const InheritSlotPlayParams play = slotResults_->inheritSlotPlayParams();
    // Without inherited play data, the extension count becomes 0, the gem switch is turned off and
    // the scale choices stay as they are.
    if (play) {
        leftFreeSpinCount_ = static_cast<std::int32_t>(play.freeSpinCount());
        // With 3 free spins left, for example, the machine goes straight to FREE_SPIN and the last
        // NORMAL result, if there is one, is rebuilt; with 0 the state stays untouched.
        if (leftFreeSpinCount_ > 0) {
            canStartFreeSpin_ = inheritStartFreeSpin_ = true;
            curSlotSpinResultParam_ = slotResults_->GetCurSpinResultParam(FreeSpinState::ID::NORMAL);
            if (curSlotSpinResultParam_) {
                spinResultHandler()->CreateResult(freeSpinState_, curSlotSpinResultParam_, 0);
            }
            machineState_ = State::FREE_SPIN;
        }
        stage->set_curFreeSpinExtensionCount(play.freeSpinExtensionCount());
        uiHandler()->SetLastPlayBet(play.bet());
        // The price is read back from the UI, so SetLastPlayBet has to run first. The stage gets a
        // copy because RestoreStateOnComeBackFromBonusGame reads it there.
        curNomalBetPrice_ = stage->curNomalBetPrice = uiHandler()->GetBet().price();
        uiHandler()->KeepBetForBonusGame(play.hasSeenBonusGame());
    } else {
        stage->set_curFreeSpinExtensionCount(0);
    }
    // A saved "on" counts only if the switch can still be turned on now.
    if (play && play.enableScaleMissionProgressWithGemEverySpin() && gemSwitch.CanTurnOn())
        gemSwitch.TurnOn();
    else
        gemSwitch.TurnOff();
    if (play && !play.scaleCollectID().empty())
        scaleCollectSelectModel().InitScaleCollectID(play.scaleCollectID());
    if (play && !play.scaleAttackID().empty())
        scaleAttackSelectModel().InitScaleAttackID(play.scaleAttackID());
    // Comes last, so that the button starts from the settled switch.
    uiHandler()->uiScaleMissionProgressWithGemEverySpinToggleButton()->Init(gemSwitch);
}

}  // namespace Kd521
