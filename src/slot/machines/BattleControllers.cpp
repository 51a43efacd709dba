/*
 * Runs the machines on which a boss is fought, as overrides of steps of SlotHandler. Set-up
 * dresses the reels, moves the mission aside and brings back a boss that was there already;
 * closing the mission start then deals with a reroll. In a spin, PrepareToStart counts down the
 * spins the boss has left and UpdateSpinFinish turns collected attack symbols into damage, both
 * through bossBattleHandler(). The boss's status is read from slotResults_, and reports go to
 * Work::slotLog(). The target variant can put a guide before the play and tells the panel whom the
 * boss stands for.
 */
#include "slot/machines/BattleControllers.h"

#include "battle/BossBattleHandler.h"
#include "battle/UIBattleDress.h"
#include "battle/UIScaleSelectBoxes.h"
#include "bonus/UIWhiteOut.h"
#include "data/Work.h"
#include "data/battle/BossDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/art/Display.h"
#include "engine/ui/Screen.h"
#include "event/UIHowToCollectEventItemWindow.h"
#include "net/GameResponseParam.h"
#include "slot/WorkSlotLog.h"
#include "slot/reels/SlotPanelTarget.h"
#include "ui/dialog/UIGuideWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotHandlerBossBattle)
REGISTER_COMPONENT(SlotHandlerDesertBattle01)
REGISTER_COMPONENT(SlotHandlerHunterBattle01)
REGISTER_COMPONENT(SlotHandlerOceanBattle01)
REGISTER_COMPONENT(SlotHandlerBossBattleTarget)
REGISTER_COMPONENT(SlotHandlerAssassinBattle01)
REGISTER_COMPONENT(SlotHandlerFertilityBattle01)
REGISTER_COMPONENT(SlotHandlerPiratesBattle01)

namespace {

// The wider the screen, the more room there is beside the boss.
void KeepBesideTheBoss(const Ref<UIMission>& mission, float scale) {
    // The subscription ends with the mission, so the captured mission and scale serve no longer
    // than it does.
    Watch(*mission, [] { return Screen::current().canvas().x; })
        .Subscribe([mission, scale](float width) {
            constexpr float OVER_THE_BOSS = 290;
            // Half of the extra width lies on each side, and dividing by the place's scale turns
            // it into the mission's own units. With scale 1 and a canvas 200 wider than the
            // minimum, room is 100 and the mission is shortened by 190; from 580 extra on it keeps
            // its full length, as the result never goes below 0.
            const float room = (width - Display::MIN_WIDTH) / 2 / scale;
            mission->Shorten(std::max(OVER_THE_BOSS - room, 0.0F));
        })
        .EndWith(*mission);
}

}  // namespace

// ---- Set-up

Task<void> SlotHandlerBossBattle::InitUIAsync() {
    // The handler may be gone when an awaited step returns, so alive() is asked before any member
    // is touched again.
    co_await SlotHandler::InitUIAsync();
    if (!alive()) co_return;
    if (const auto reels = GetComponentInChildren<UIBattleReels>(true))
        reels->Dress(Work::slot()->DefaultSymbolAtlas(), machine().basic().slotShortName());
    // Comes before the wait for the boss's atlas, so the mission stands in its place whether or
    // not a boss is loaded.
    MoveMissionAside();
    co_await InitBossBattleAsync();
}

// A boss that had come already is there again, without being announced.
Task<void> SlotHandlerBossBattle::InitBossBattleAsync() {
    if (!IsBossThereAgain()) co_return;
    // Status and boss are locals of the coroutine, so Init gets the same pair that the atlas was
    // loaded for, whatever slotResults_ holds by then.
    const CurrentBossStatusResponseParam status = slotResults_->curBossStatus();
    const BossDataParam boss = BossDataManager::GetBossCommonParam(status.bossID());
    co_await bossBattleHandler()->LoadBossAtlasAsync(boss);
    if (alive()) bossBattleHandler()->Init({boss, status});
}

// Where the mission and the news stand on other machines, the boss looks over the reels.
void SlotHandlerBossBattle::MoveMissionAside() {
    // Each pair names the part to move, looked up under the UI handler, and the place for it,
    // looked up under this machine. A template without one of the two keeps that part where it
    // was.
    for (const auto& [name, aside] : {std::pair("mission", "mission_place"), {"pop_ups", "news_place"}}) {
        const ObjectRef moved = SafeFindChildren(&uiHandler()->object(), name);
        const ObjectRef place = SafeFindChildren(&object(), aside);
        if (!moved || !place) continue;
        moved->SetParent(place.get(), SceneObject::Place::KeepLocal);
        moved->SetPosition({0, 0, 0});
        // Only a part that carries a UIMission is shortened; the others are just moved.
        if (const auto mission = moved->GetComponent<UIMission>())
            KeepBesideTheBoss(mission, place->scale().x);
    }
}

Task<void> SlotHandlerBossBattle::OnCloseMissionStartAsync() {
    co_await SlotHandler::OnCloseMissionStartAsync();
    if (!alive()) co_return;
    const CurrentBossStatusResponseParam boss = slotResults_->bossStatusHead();
    // The boss is replaced only when its status asks for a reroll and results for a coming boss
    // are waiting. Without such results the old boss stays, since summon mode would have nothing
    // to play.
    if (boss && boss.isReroll() && !slotResults_->IsComeBossSpinResultsEmpty()) {
        bossBattleHandler()->ForceEndBoss();
        isSummonBossMode_ = true;
        Work::slot()->set_isRestoreFirstAutoSummon(true);
    }
    // Asked apart from the reroll, so the switch is also turned on when the boss stays as it is.
    if (Work::slot()->isAutoSummon()) uiHandler()->ForceTurnOnSummonOn();
}

// ---- A spin

void SlotHandlerBossBattle::PrepareToStart(bool playGemConsumeEffect) {
    // The base version is not called, so a step added there has to be added here as well. The last
    // line is the battle's own: every spin started costs the boss one of the spins it has left.
    ResetFlags();
    ResetPayLine();
    BetChip();
    ConsumeGemForSpin(playGemConsumeEffect);
    CreateResult();
    DecrementFreeSpinCount();
    bossBattleHandler()->DecLeftSpinCount();
}

bool SlotHandlerBossBattle::CheckHighRollerEnd() {
    // Once the flag is set the answer stays true and the current result is not looked up again.
    return isCheckedHighRollerEnd_ || CheckHighRollerEnd(slotResults_->GetCurSpinResultParamFromWork());
}

void SlotHandlerBossBattle::UpdatePerformance() {
    // FINISH is kept from the base and leads to the PERFORMANCE machine state; every other value
    // takes the usual way.
    if (perfoState_ == PerformanceState::FINISH)
        SetNextMachineStateWithAssert(State::PERFORMANCE);
    else
        SlotHandler::UpdatePerformance();
}

void SlotHandlerBossBattle::UpdateSpinFinish() {
    SlotHandler::UpdateSpinFinish();
    // Asked after the base has finished the spin, so the battle counts as it stands then. The
    // damage is the number of attack symbols collected, with special effects included.
    if (Work::slotStageInfo()->IsInBossBattle())
        bossBattleHandler()->DamageHP(spinResultHandler()->collectedAttackSymbolNumWithSpecialEffect());
}

void SlotHandlerBossBattle::OnExtendFreeSpinWithGem(const Action& callback,
                                                    const ExtendFreeSpinWithGemResponseParam& res) {
    // Logged before the base handles the answer, so the entry holds the number of free spins left
    // before that handling.
    Work::slotLog()->AddExtendFreeSpinLog(leftFreeSpinCountInSpining(), res);
    SlotHandler::OnExtendFreeSpinWithGem(callback, res);
}

// ---- Reports: with what the spins before have done to the boss

void SlotHandlerBossBattle::SendClientLog(ClientLogCode::ID id, const JsonConverter& log) {
    Work::slotLog()->SendSpinResultLog(id, log);
}
void SlotHandlerBossBattle::SendClientLog(ClientLogCode::ID id) {
    Work::slotLog()->SendSpinResultLog(id);
}
void SlotHandlerBossBattle::SendExceptionClientLog(ClientLogCode::ID id, const std::string& className,
                                                   const std::string& logString,
                                                   const std::string& stackTrace) {
    Work::slotLog()->SendExceptionLog(GetExceptionLog(className, logString, stackTrace));
}

// ---- Fog

void SlotHandlerHunterBattle01::PerformFreeSpinStartEffect() {
    // Nothing is switched here: the fog is given the change of reels and the change of mode as two
    // callbacks. The machine depends on both being run, or the reels and the spin mode would not
    // fit together.
    UIFog::AddMe(Callback<>(this, &SlotHandlerHunterBattle01::SetFreeSpinSlotAsync).BoundTo(*this),
                 Callback<>(this, &SlotHandlerHunterBattle01::SetAutoSpinMode).BoundTo(*this));
}
void SlotHandlerHunterBattle01::PerformFreeSpinEndEffect() {
    UIFog::AddMe(Callback<>(this, &SlotHandlerHunterBattle01::SetNomalSpinSlotAsync).BoundTo(*this),
                 Callback<>(this, &SlotHandlerHunterBattle01::SetNomalSpinMode).BoundTo(*this));
}

// ---- Bosses that stand for others

void SlotHandlerBossBattleTarget::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    if (!curSlotSpinResultParam_) return;
    const auto panel = Cast<SlotPanelTarget>(slotPanel());
    // A template with another kind of panel still spins, but learns nothing of the boss's target.
    if (!panel) return SlotHandler::SlotPanelStart(reachStart, reachEnd);
    const CurrentBossStatusResponseParam boss = slotResults_->bossStatusHead();
    // The last argument is true for a dummy user and also without a boss; testing the boss first
    // keeps an empty status from being asked.
    panel->StartSpin(CurGrid(), isFastStart(), reachStart, reachEnd, DecideSymbolChange(),
                     spinResultHandler()->collectedWildList(), slotResults_->curBossTargetFacebookID(),
                     !boss || boss.IsDummyUser());
}

Task<void> SlotHandlerBossBattleTarget::OnCloseMissionStartAsync() {
    const auto& stage = Work::slotStageInfo();
    // Guides are shown only while the stage has no progress, and the first stage of an event goes
    // before the tutorial stage. With a guide this task ends at once, and the rest of the start
    // waits for goOn.
    const bool isUntouched = stage->CurProgressNum() == 0;
    const Callback<> goOn =
        Callback<>(this, [](SlotHandlerBossBattleTarget& self) { self.GoOnAfterGuide(); }).BoundTo(*this);
    if (isUntouched && stage->IsEventFirstStage()) {
        UIHowToCollectEventItemWindow::CreateUI(goOn);
    } else if (isUntouched && stage->IsEventTutorialStage()) {
        ShowScaleAttackGuide(goOn);
    } else {
        co_await SlotHandlerBossBattle::OnCloseMissionStartAsync();
    }
}

// The player learns to attack with all strength, which costs nothing here. The play begins when the guide has
// closed: closing frees the buttons, also those that interrupted free spins lock.
void SlotHandlerBossBattleTarget::ShowScaleAttackGuide(const Callback<>& onClose) {
    // Shared by the button in the guide and by the fallback below, so both ways select the highest
    // scale and then lock the box, if there is one.
    const auto attack = [](SlotHandlerBossBattleTarget& self) {
        self.scaleAttackSelectModel().SetHighestIndex();
        if (const auto& box = self.uiHandler()->uiScaleAttackSelectBox())
            box->DisableClick(ButtonProhibitSource::ID::TUTORIAL);
    };
    const ObjectRef guide = UIGuideWindow::CreateUIButtonInWindow(
        {.guideWindowPath = GUIDE_PATH, .pivot = &object(), .onClose = onClose}, false,
        Callback<>(this, attack).BoundTo(*this));
    // Without a window there is no button to press, so the scale is selected right away.
    if (!guide) attack(*this);
}

}  // namespace Kd521
