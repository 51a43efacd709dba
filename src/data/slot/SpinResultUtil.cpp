/*
 * Answers questions about a grid by passing the machine's prepared symbols to GridRules, and turns
 * attack symbols into damage. The symbols are shared through SymbolsOf, which prepares them again
 * when another machine is asked about. GetSymbolList and GetAttackSymbolList read from the running
 * play which symbols matter; callers pass such a list back in to find the cells or the damage.
 * Cells are numbered row by row from the top left, so a cell divided by the column count gives the
 * row, and the remainder the column.
 */
#include "data/slot/SpinResultUtil.h"

#include "core/Numbers.h"
#include "core/rules/Battles.h"
#include "data/Work.h"
#include "data/battle/ItemSymbolDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521 {
namespace {

// Keeps the symbols of the last machine only: there is one on the screen at a time.
const MachineSymbols& SymbolsOf(const SlotMachineParam& machine) {
    static SlotMachineParam last(nullptr);
    // The braces matter: with parentheses this line would declare a function instead of an object.
    static MachineSymbols symbols{SlotMachineParam()};
    // A none machine never counts as remembered, so its symbols are prepared again at each call.
    if (!last || !last.IsSame(machine)) {
        symbols = MachineSymbols(machine);
        last = machine;
    }
    // The reference is to the one shared object, which a call with another machine overwrites. Use
    // it at once and do not keep it.
    return symbols;
}

std::int32_t NormalColumns(const SlotMachineParam& machine) {
    const SlotReelParam reel =
        machine.reels() ? machine.reels().Get(WorkSlotStageInfo::defaultReelName) : nullptr;
    // 0 when the machine has no default reels or they have no schema.
    return reel && reel.schema() ? reel.schema().column() : 0;
}

// The damage of all attack symbols together.
std::int32_t CountAttack(const SymbolsByCell& symbols, bool isFreeSpin, std::int64_t percent) {
    std::int64_t items = 0;
    for (const auto& [cell, symbol] : symbols) {
        // Each cell counts as one item, which the symbol's parameters convert to an amount that
        // can depend on free spins. A symbol standing in three cells is therefore added three
        // times.
        items += ItemSymbolDataManager::GetParam(symbol.define()).CalcItemCount(1, isFreeSpin);
    }
    // Scale and percentage are applied once, to the sum and not to each symbol. A running stage is
    // required here.
    return rules::Damage(items, Work::slotStageInfo()->GetAttackScale(), percent);
}

}  // namespace

// ---- Cells

bool SpinResultUtil::HasSpecialSymbol(const SlotGrid& grid, const SlotSymbolExtendParam& specialSymbol,
                                      std::int32_t cell) {
    // The range is tested before the grid is read, so a cell outside it simply gives false.
    return specialSymbol && cell >= 0 && cell < std::ssize(grid) &&
           grid[static_cast<std::size_t>(cell)] == specialSymbol.id();
}

SpinResultUtil::RowsByColumn SpinResultUtil::ConvertResultListToDictionary(const SlotGrid& grid,
                                                                           std::int32_t column) {
    RowsByColumn columns;
    // Creating the entries first gives even an empty grid all its columns, in ascending order.
    for (std::int32_t c = 0; c < column; ++c) columns[c];
    for (std::int32_t cell = 0; cell < std::ssize(grid); ++cell) {
        // With 5 columns, cells 2, 7 and 12 all go to column 2, and the ascending loop keeps them
        // in order from the top. The column count must not be 0 for a grid that has cells.
        columns[cell % column].push_back(grid[static_cast<std::size_t>(cell)]);
    }
    return columns;
}

SpinResultUtil::RowsByColumn SpinResultUtil::ConvertValidSymbolListtoDictionary(const CellList& cells,
                                                                                std::int32_t column,
                                                                                std::int32_t row) {
    RowsByColumn columns;
    for (const std::int32_t cell : cells) {
        // With 5 columns and 3 rows, cell 12 becomes row 2 of column 2, while cell 15 is dropped.
        // The test also protects the division, as no cell passes it when the column count is 0.
        // Unlike above, a column without cells gets no entry.
        if (cell >= 0 && cell < column * row) columns[cell % column].push_back(cell / column);
    }
    return columns;
}

// ---- Symbols

SlotSymbolExtendParam SpinResultUtil::GetExtendParam(const SlotMachineParam& machine, std::int32_t id) {
    const auto* const symbol = SymbolsOf(machine).Find(id);
    return symbol ? symbol->extend : SlotSymbolExtendParam(nullptr);
}

CellList SpinResultUtil::GetSpecialSymbolList(const SlotMachineParam& machine, const SlotGrid& grid,
                                              std::string_view counter) {
    return GridRules::FindCounterCells(SymbolsOf(machine), grid, counter);
}
CellList SpinResultUtil::GetWildSymbolList(const SlotMachineParam& machine, const SlotGrid& grid) {
    return GridRules::FindWildCells(SymbolsOf(machine), grid);
}
CellList SpinResultUtil::GetMostCollectedSymbolList(const SlotMachineParam& machine, const SlotGrid& grid) {
    // Only the cells are returned; the analyzer's version also remembers which name won.
    return GridRules::FindMostFrequent(SymbolsOf(machine), grid, &MachineSymbols::Symbol::name).cells;
}
CellList SpinResultUtil::GetMostCollectedSpriteNameList(const SlotMachineParam& machine,
                                                        const SlotGrid& grid) {
    return GridRules::FindMostFrequent(SymbolsOf(machine), grid, &MachineSymbols::Symbol::sprite).cells;
}

std::vector<std::int32_t> SpinResultUtil::GetCompletePayLineList(const SlotMachineParam& machine,
                                                                 const PayLineList& payLineList,
                                                                 const SlotGrid& grid) {
    // The column count is that of the normal reels, so the pay lines passed in have to belong to
    // them too.
    return GridRules::FindPayLines(SymbolsOf(machine), payLineList, NormalColumns(machine), grid).indexes;
}

std::pair<std::int32_t, std::int32_t> SpinResultUtil::CalcReachNum(const SlotMachineParam& machine,
                                                                   const SlotGrid& grid) {
    const std::string freeSpinCounter = machine.freeSpin() ? machine.freeSpin().counter() : "";
    const auto reach = GridRules::FindReach(SymbolsOf(machine), NormalColumns(machine), grid,
                                            {"BONUS", THRESHOLD}, {freeSpinCounter, THRESHOLD});
    // First the reel where the reach starts, then the one where it ends.
    return {reach.start, reach.end};
}

// ---- The running play

std::vector<std::string> SpinResultUtil::GetSymbolList() {
    const auto& stage = Work::slotStageInfo();
    // Other kinds of mission collect no symbols, and the same empty list serves when no play is
    // running.
    if (!stage || stage->curMissionType() != SlotMissionType::ID::SYMBOL) return {};
    const JsonConverter param = stage->missionParam().mission().param();
    return param ? param.Get<JsonList<std::string>>("symbols").ToVector() : std::vector<std::string>();
}

std::vector<std::string> SpinResultUtil::GetAttackSymbolList() {
    const auto& stage = Work::slotStageInfo();
    // No stage and another kind of mission both lead to a default event, so the one test for an
    // empty event below covers these cases as well.
    const StageEventParam event =
        stage && stage->IsDestroyBossMission() ? stage->curStageEventParam() : StageEventParam();
    if (event.isEmpty()) return {};
    const ItemSymbolDataParam item = ItemSymbolDataManager::GetParamFromItemID(event.itemID());
    // The event names an item, and the item its symbol, so the list holds one symbol at most.
    return item.IsNull() ? std::vector<std::string>() : std::vector{item.symbolID()};
}

SymbolsByCell SpinResultUtil::GetCollectedSymbolDic(const SlotMachineParam& machine, const SlotGrid& grid,
                                                    const std::vector<std::string>& symbolList) {
    return GridRules::FindNamedCells(SymbolsOf(machine), grid, symbolList);
}

std::int32_t SpinResultUtil::GetCollectedAttackSymbolNum(const SlotMachineParam& machine,
                                                         const SlotGrid& grid,
                                                         const std::vector<std::string>& symbolList,
                                                         bool isFreeSpin) {
    // A percentage: 100 stands for no addition, where the variant with cards passes the stage's
    // SpecialEffectPercent.
    constexpr std::int64_t WITHOUT_CARDS = 100;
    return CountAttack(GetCollectedAttackSymbolDic(machine, grid, symbolList), isFreeSpin, WITHOUT_CARDS);
}

std::int32_t SpinResultUtil::GetCollectedAttackSymbolNumWithSpecialEffect(
    const SlotMachineParam& machine, const SlotGrid& grid, const std::vector<std::string>& symbolList,
    bool isFreeSpin) {
    // Leaves before the stage is asked for its percentage, so without attack symbols no running
    // stage is needed.
    if (symbolList.empty()) return 0;
    return CountAttack(GetCollectedAttackSymbolDic(machine, grid, symbolList), isFreeSpin,
                       Work::slotStageInfo()->SpecialEffectPercent());
}

// ---- The server's decisions

std::int32_t SpinResultUtil::CounterOf(const SlotSpinResultParam& result, const char* counter) {
    // A none or empty result, or one without counters, counts as 0 and so stays below the
    // threshold of 3 in the CanStart methods.
    const JsonConverter counters = result && !result.isEmpty() ? result.counters() : nullptr;
    return counters ? counters.Get<std::int32_t>(counter) : 0;
}

}  // namespace Kd521
