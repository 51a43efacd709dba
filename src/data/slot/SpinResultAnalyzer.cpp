/*
 * Takes one machine's thresholds and symbols at construction and answers questions about grids and
 * spin results with them. Searches in a grid go to GridRules, while the server's decisions are
 * read from a result's counters and compared with the thresholds. The methods for pay lines, reach
 * and most collected symbols also store part of what they find, so the matching getters speak of
 * the last grid given to them. Pay lines and reach depend on the column count, which
 * SetPayLineData has to renew when the reel set changes.
 */
#include "data/slot/SpinResultAnalyzer.h"

#include "core/rules/Spins.h"
#include "data/Work.h"
#include "data/battle/BossDataManager.h"
#include "data/slot/SpinResultUtil.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521 {
namespace {

std::int32_t Threshold(const SlotMachineParam& machine, const char* counter) {
    // A machine that has no counters, or none of this name, falls back to 3, the threshold that
    // SpinResultUtil uses throughout.
    const SlotCounterParam known = machine.counters() ? machine.counters().Get(counter) : nullptr;
    return known ? known.threshold() : SpinResultUtil::THRESHOLD;
}

// Whether a boss of that grade is on its way.
bool IsBossComing(BossGradeType::ID grade) {
    const auto& stage = Work::slotStageInfo();
    // The order matters: the stage is tested before it is used, and the boss list before its head
    // is read for the id below.
    if (!stage || !stage->IsInComeBossReel() || !stage->slotResults()->HasBossStatus()) return false;
    const std::string bossID = stage->slotResults()->bossStatusHead().bossID();
    return BossDataManager::GetBossCommonParam(bossID).GetGradeType() == grade;
}

}  // namespace

// Members are initialised in the order of their declaration, so machine_ has to stay declared
// first: the symbols, counters and thresholds all read it after the parameter has been moved away.
// The two target lists are taken from the play that runs at this moment and are not refreshed
// later.
SpinResultAnalyzer::SpinResultAnalyzer(SlotMachineParam machine)
    : machine_(std::move(machine)),
      symbols_(machine_),
      miniGame_{"BONUS", Threshold(machine_, "BONUS")},
      freeSpin_{machine_.freeSpin() ? machine_.freeSpin().counter() : "", Threshold(machine_, "FREE_SPIN")},
      bossBattleThreshold_(Threshold(machine_, "BOSS")),
      targetSymbolList_(SpinResultUtil::GetSymbolList()),
      targetAttackSymbolList_(SpinResultUtil::GetAttackSymbolList()) {
    const SlotReelParam reel =
        machine_.reels() ? machine_.reels().Get(WorkSlotStageInfo::defaultReelName) : nullptr;
    // Without default reels there are no pay lines and the column count stays 0 until
    // SetPayLineData is called.
    if (reel) SetPayLineData(GridRules::ToPayLineList(reel), reel.schema().column(), reel.schema().row());
}

// Lines and column count belong together, as GetCompletePayLineList passes both to the search.
// Payout, reach and the other stored findings are not reset here and still describe the last grid.
void SpinResultAnalyzer::SetPayLineData(PayLineList payLineList, std::int32_t column, std::int32_t row) {
    payLineList_ = std::move(payLineList);
    column_ = column;
    row_ = row;
}

std::vector<std::int32_t> SpinResultAnalyzer::GetCompletePayLineList(const SlotGrid& grid) {
    auto found = GridRules::FindPayLines(symbols_, payLineList_, column_, grid);
    canStart5ofaKind_ = found.hasFullRun;
    payout_ = found.payout;
    // A member of a local object is copied by a plain return, hence the explicit move. The flag
    // and the sum have been stored before it.
    return std::move(found.indexes);
}

void SpinResultAnalyzer::CalcReachNum(const SlotGrid& grid) {
    // Uses the machine's own thresholds, so the reach can differ from that of
    // SpinResultUtil::CalcReachNum, which takes 3 for both counters.
    reach_ = GridRules::FindReach(symbols_, column_, grid, miniGame_, freeSpin_);
}

// ---- Cells

CellList SpinResultAnalyzer::GetSpecialSymbolList(const SlotGrid& grid, std::string_view counter) const {
    return GridRules::FindCounterCells(symbols_, grid, counter);
}

CellList SpinResultAnalyzer::CalcMostCollectedSymbolList(const SlotGrid& grid) {
    // The member pointer selects what is counted, here the name and in the next method the sprite.
    // Each method keeps its winner in a field of its own, so neither overwrites the other's.
    auto found = GridRules::FindMostFrequent(symbols_, grid, &MachineSymbols::Symbol::name);
    mostCollectSymbolDefine_ = std::move(found.text);
    return std::move(found.cells);
}

CellList SpinResultAnalyzer::CalcMostCollectedSpriteNameList(const SlotGrid& grid) {
    auto found = GridRules::FindMostFrequent(symbols_, grid, &MachineSymbols::Symbol::sprite);
    mostCollectSpriteName_ = std::move(found.text);
    return std::move(found.cells);
}

// ---- Missions and bosses

SymbolsByCell SpinResultAnalyzer::GetCollectedSymbolDic(const SlotGrid& grid) const {
    return GridRules::FindNamedCells(symbols_, grid, targetSymbolList_);
}
SymbolsByCell SpinResultAnalyzer::GetCollectedAttackSymbolDic(const SlotGrid& grid) const {
    return GridRules::FindNamedCells(symbols_, grid, targetAttackSymbolList_);
}
std::int32_t SpinResultAnalyzer::GetCollectedAttackSymbolNum(const SlotGrid& grid, bool isFreeSpin) const {
    // The result is damage, not a number of cells: SpinResultUtil adds up the items behind the
    // symbols and applies the stage's attack scale.
    return SpinResultUtil::GetCollectedAttackSymbolNum(machine_, grid, targetAttackSymbolList_, isFreeSpin);
}
std::int32_t SpinResultAnalyzer::GetCollectedAttackSymbolNumWithSpecialEffect(const SlotGrid& grid,
                                                                              bool isFreeSpin) const {
    return SpinResultUtil::GetCollectedAttackSymbolNumWithSpecialEffect(machine_, grid,
                                                                        targetAttackSymbolList_, isFreeSpin);
}

bool SpinResultAnalyzer::IsOnlyTargetSymbol(const SlotGrid& grid) const {
    // Either sign is enough: a symbol in this grid, or a boss of the same grade already known
    // while the boss reels turn.
    return !GridRules::FindNamedCells(symbols_, grid, {"TARGET"}).empty() ||
           IsBossComing(BossGradeType::ID::TARGET);
}
bool SpinResultAnalyzer::IsOnlyTrapSymbol(const SlotGrid& grid) const {
    return !GridRules::FindNamedCells(symbols_, grid, {"TRAP_BRONZE"}).empty() ||
           IsBossComing(BossGradeType::ID::TRAP);
}

// ---- The server's decisions

bool SpinResultAnalyzer::CanStartBonusGame(const SlotSpinResultParam& result) const {
    // The threshold is inclusive: at 3, a counter of 3 starts the game and 2 does not. Testing the
    // counters first matters because CounterOf gives 0 without them, which would satisfy a
    // threshold of 0.
    return result && result.counters() && SpinResultUtil::CounterOf(result, "BONUS") >= miniGame_.threshold;
}
bool SpinResultAnalyzer::CanStartBossBattle(const SlotSpinResultParam& result) const {
    return result && result.counters() && SpinResultUtil::CounterOf(result, "BOSS") >= bossBattleThreshold_;
}
std::int32_t SpinResultAnalyzer::GetFreeSpinCounter(const SlotSpinResultParam& result) const {
    // This is the number of symbols; GetFreeSpinNum turns such a number into spins.
    return SpinResultUtil::CounterOf(result, "FREE_SPIN");
}

std::int32_t SpinResultAnalyzer::GetFreeSpinNum(std::int32_t count) const {
    if (!machine_.freeSpin()) return 0;
    return rules::FreeSpins(machine_.freeSpin().spinsTable().ToVector(), count);
}

bool SpinResultAnalyzer::CanStartDebugBonusGame(const SlotGrid& grid) const {
    // Counts the symbols in the grid instead of asking the server's counters. std::ssize is
    // signed, like the threshold, so the comparison does not mix signs.
    return std::ssize(GetBonusSymbolList(grid)) >= miniGame_.threshold;
}
bool SpinResultAnalyzer::CanStartDebugBossBattle(const SlotGrid& grid) const {
    return std::ssize(GetSpecialSymbolList(grid, "BOSS")) >= bossBattleThreshold_;
}
std::int32_t SpinResultAnalyzer::GetDebugFreeSpinCounter(const SlotGrid& grid) const {
    return static_cast<std::int32_t>(GetSpecialSymbolList(grid, "FREE_SPIN").size());
}

// ---- Symbols

SlotSymbolExtendParam SpinResultAnalyzer::GetExtendParam(std::int32_t id) const {
    const auto* const symbol = symbols_.Find(id);
    return symbol ? symbol->extend : SlotSymbolExtendParam(nullptr);
}
SlotSymbolDefineParam SpinResultAnalyzer::GetDefinedParam(std::int32_t id) const {
    const auto* const symbol = symbols_.Find(id);
    return symbol ? symbol->define : SlotSymbolDefineParam(nullptr);
}
SlotSymbolDefineParam SpinResultAnalyzer::GetDefinedParam(const std::string& name) const {
    // Looks in the machine's definitions directly, by name, while the overload above goes through
    // the prepared symbols by id.
    const SlotSymbolParam symbols = machine_.symbols();
    return symbols && symbols.define() ? symbols.define().Get(name) : nullptr;
}

bool SpinResultAnalyzer::CanGetPayout(std::int32_t count, const SlotSymbolExtendParam& symbol) const {
    const SlotSymbolDefineParam define = symbol ? GetDefinedParam(symbol.define()) : nullptr;
    // The pay table is keyed by the count as text, so four symbols in a row look for the key "4".
    return define && define.payTable() && define.payTable().ContainsKey(std::to_string(count));
}
std::int32_t SpinResultAnalyzer::GetPayout(std::int32_t count, const SlotSymbolExtendParam& symbol) const {
    // Only the id of the given record is used; the kind that decides the payout comes from the
    // prepared symbols.
    const auto* const known = symbol ? symbols_.Find(symbol.id()) : nullptr;
    return known ? symbols_.Payout(known->kind, count) : 0;
}

}  // namespace Kd521
