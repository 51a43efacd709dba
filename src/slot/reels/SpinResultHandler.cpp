/*
 * Examines one grid of a spin result and stores the findings in members, which the getters hand
 * out until the next result. OnStart must run before CreateResult, because it creates the
 * analyzer. SelectReel gives the analyzer the pay lines and size of the current reels, so it comes
 * before any judging of a grid. The grid and free spin state are remembered as well, which lets
 * UpdateScaleAttack repeat its part alone.
 */
#include "slot/reels/SpinResultHandler.h"

#include "data/Work.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SpinResultHandler)

void SpinResultHandler::OnStart() {
    const auto& stage = Work::slotStageInfo();
    machine_ = SlotMachineDataManager::GetSlotMachineParam(stage->curSlotID());
    analyzer_ = std::make_unique<SpinResultAnalyzer>(machine_);
    // The default reels go first as a fallback: if the machine lacks the current name, the second
    // call changes nothing and the default's lines and size remain.
    SelectReel(WorkSlotStageInfo::defaultReelName);
    SelectReel(stage->curReelName());
}

void SpinResultHandler::Init(float paylineDrawInterval, float paylineToSymbolPerfoInterval, Vec3 size,
                             Vec3 position) {
    drawer_->SetTime(paylineDrawInterval, paylineToSymbolPerfoInterval);
    object().SetScale(size);
    object().SetPosition(position);
}

// A set of reels that the machine lacks leaves everything as it was.
void SpinResultHandler::SelectReel(const std::string& reelName) {
    const SlotReelParam reel = machine_.reels() ? machine_.reels().Get(reelName) : nullptr;
    if (!reel) return;
    reelParam_ = reel;
    row_ = reel.schema().row();
    column_ = reel.schema().column();
    payLineList_ = GridRules::ToPayLineList(reel);
    analyzer_->SetPayLineData(payLineList_, column_, row_);
}

void SpinResultHandler::CreateResult(FreeSpinState::ID freeSpinState, const SlotSpinResultParam& result,
                                     std::int32_t gridNumber) {
    const auto grids = result ? result.reels() : nullptr;
    // Leaves before anything is stored, so a bad number keeps the previous outcome whole. With 3
    // grids, 0 to 2 pass, and -1 and 3 do not.
    if (gridNumber < 0 || gridNumber >= std::ssize(grids)) return;
    const SlotGrid grid = grids[static_cast<std::size_t>(gridNumber)].ToVector();
    preResultSymbols_ = grid;
    preFreestate_ = freeSpinState;
    preReelName_ = Work::slotStageInfo()->curReelName();
    // The reels may differ from those of the last spin, so the analyzer needs their pay lines,
    // columns and rows before it sees the grid.
    SelectReel(preReelName_);

    isOnlyTargetSymbol_ = analyzer_->IsOnlyTargetSymbol(grid);
    isOnlyTrapSymbol_ = analyzer_->IsOnlyTrapSymbol(grid);
    bonusSymbolList_ = analyzer_->GetBonusSymbolList(grid);
    freeSpinSymbolList_ = analyzer_->GetSpecialSymbolList(grid, "FREE_SPIN");
    bossSymbolList_ = analyzer_->GetSpecialSymbolList(grid, "BOSS");

    completePayLineList_ = analyzer_->GetCompletePayLineList(grid);
    // This getter takes no grid and reports what the analyzer holds, as do the two reach getters
    // below. They are therefore read after the calls that were given this grid.
    canStart5ofaKind_ = analyzer_->canStart5ofaKind();
    analyzer_->CalcReachNum(grid);
    reachStartReelNum_ = analyzer_->reachStartReelNum();
    reachEndReelNum_ = analyzer_->reachEndReelNum();

    collectedSymbolDic_ = analyzer_->GetCollectedSymbolDic(grid);
    // Works on preResultSymbols_ and preFreestate_, which is why both are set at the top.
    UpdateScaleAttack();
    collectedWildList_ = analyzer_->GetWildSymbolList(grid);
    mostCollectedSymbolList_ = analyzer_->CalcMostCollectedSymbolList(grid);
    mostCollectedSpriteNameList_ = analyzer_->CalcMostCollectedSpriteNameList(grid);

    // These answers, like the payout, are drawn from the whole result and not from the single
    // grid.
    canStartMiniGame_ = analyzer_->CanStartBonusGame(result);
    freeSpinSymbolNum_ = analyzer_->GetFreeSpinCounter(result);
    canStartBossBattle_ = analyzer_->CanStartBossBattle(result);
    payout_ = result.payout();
}

void SpinResultHandler::UpdateScaleAttack() {
    // Uses nothing but remembered values, so a new attack strength can be applied between spins
    // without touching the other findings.
    collectedAttackSymbolDic_ = analyzer_->GetCollectedAttackSymbolDic(preResultSymbols_);
    attackSymbolNum_ = analyzer_->GetCollectedAttackSymbolNumWithSpecialEffect(
        preResultSymbols_, preFreestate_ == FreeSpinState::ID::FREE);
}

void SpinResultHandler::RemoveAllPayLine() {
    // The exchange sets the flag and returns its old value, so repeated calls do nothing until
    // SetRemovedPayline(false) arms it again.
    if (std::exchange(removedPayline_, true)) return;
    drawer_->RemoveAllPayLine();
}

}  // namespace Kd521
