/*
 * Derives lists of cells and line indexes from a grid and keeps no state between calls. The pay
 * line functions leave the matching to MachineSymbols::FindRun and then collect, order or convert
 * the runs it reports. The remaining searches look cells up through SymbolAt and pass over those
 * without a known symbol. FindCells is the scan shared by the counter, wild and named searches,
 * which differ in the predicate they hand it.
 */
#include "data/slot/GridRules.h"

#include <algorithm>

namespace Kd521 {
namespace {

constexpr std::int32_t FULL_RUN = 5;

// Null stands both for a cell outside the grid and for an id the machine does not know, so one
// check covers both. The pointer leads into symbols and must not outlive it.
const MachineSymbols::Symbol* SymbolAt(const MachineSymbols& symbols, const SlotGrid& grid,
                                       std::int32_t cell) {
    return cell >= 0 && cell < std::ssize(grid) ? symbols.Find(grid[static_cast<std::size_t>(cell)])
                                                : nullptr;
}

}  // namespace

GridRules::PayLines GridRules::FindPayLines(const MachineSymbols& symbols, const PayLineList& payLines,
                                            std::int32_t column, const SlotGrid& grid) {
    struct Win {
        std::int32_t index;
        std::int32_t multiplier;
    };
    std::vector<Win> wins;
    PayLines found;
    for (std::int32_t i = 0; i < std::ssize(payLines); ++i) {
        const auto run = symbols.FindRun(payLines[static_cast<std::size_t>(i)], column, grid);
        // Has to stand before the payout check, which would skip runs that pay nothing. With fewer
        // than five columns the flag stays false even when a line matches throughout.
        if (column >= FULL_RUN && run.columns == column) found.hasFullRun = true;
        if (run.payout < 1) continue;
        wins.push_back({i, run.payout});
        found.payout += run.payout;
    }
    std::ranges::stable_sort(wins, std::greater(), &Win::multiplier);
    for (const Win& win : wins) found.indexes.push_back(win.index);
    return found;
}

CellList GridRules::FindWinningCells(const MachineSymbols& symbols, const std::vector<std::int32_t>& payLine,
                                     std::int32_t column, const SlotGrid& grid) {
    const auto run = symbols.FindRun(payLine, column, grid);
    CellList cells;
    for (std::int32_t c = 0; run.payout > 0 && c < run.columns; ++c) {
        // Turns the line's row in column c into a cell: with five columns, row 2 in column 3 is
        // cell 13. The cells follow the columns, so their numbers can fall where the line climbs.
        cells.push_back(column * payLine[static_cast<std::size_t>(c)] + c);
    }
    return cells;
}

// Walks the grid column by column, each from the top, and counts both kinds of symbols separately,
// yet they share one reach: the first to lack a single symbol sets the start, the first to be
// complete sets the end. With a threshold of 3 and symbols in columns 0, 2 and 4 of five, start is
// 2 and end is 4; without the last one, end stays NO_REACH.
GridRules::Reach GridRules::FindReach(const MachineSymbols& symbols, std::int32_t column,
                                      const SlotGrid& grid, const Counter& bonus, const Counter& freeSpin) {
    Reach reach;
    std::int32_t bonusCount = 0, freeSpinCount = 0;
    for (std::int32_t c = 0; c < column; ++c) {
        for (std::int32_t cell = c; cell < std::ssize(grid); cell += column) {
            const Symbol* const symbol = SymbolAt(symbols, grid, cell);
            // Without the test for an empty counter, ordinary symbols would count toward a Counter
            // whose name is empty.
            if (!symbol || symbol->counter.empty()) continue;
            const bool isBonus = symbol->counter == bonus.name;
            if (!isBonus && symbol->counter != freeSpin.name) continue;

            const std::int32_t count = isBonus ? ++bonusCount : ++freeSpinCount;
            const std::int32_t threshold = isBonus ? bonus.threshold : freeSpin.threshold;
            // The last column never starts a reach, since no reel is left to wait for.
            if (count == threshold - 1 && c != column - 1 && reach.start == NO_REACH) {
                reach.start = c;
            } else if (count == threshold) {
                reach.end = c;
                return reach;
            }
        }
    }
    return reach;
}

CellList GridRules::FindCells(const MachineSymbols& symbols, const SlotGrid& grid,
                              const std::function<bool(const Symbol&)>& belongs) {
    CellList cells;
    for (std::int32_t cell = 0; cell < std::ssize(grid); ++cell) {
        const Symbol* const symbol = SymbolAt(symbols, grid, cell);
        if (symbol && belongs(*symbol)) cells.push_back(cell);
    }
    return cells;
}

CellList GridRules::FindCounterCells(const MachineSymbols& symbols, const SlotGrid& grid,
                                     std::string_view counter) {
    return FindCells(symbols, grid, [&](const Symbol& symbol) {
        return !symbol.counter.empty() && symbol.counter == counter;
    });
}

CellList GridRules::FindWildCells(const MachineSymbols& symbols, const SlotGrid& grid) {
    return FindCells(symbols, grid, [](const Symbol& symbol) { return !symbol.wild.empty(); });
}

SymbolsByCell GridRules::FindNamedCells(const MachineSymbols& symbols, const SlotGrid& grid,
                                        const std::vector<std::string>& names) {
    SymbolsByCell found;
    if (names.empty()) return found;
    const auto isNamed = [&](const Symbol& symbol) {
        return std::ranges::find(names, symbol.name) != names.end();
    };
    for (const std::int32_t cell : FindCells(symbols, grid, isNamed)) {
        // SymbolAt cannot be null here, because FindCells returns only cells that hold a known
        // symbol.
        found.try_emplace(cell, SymbolAt(symbols, grid, cell)->extend);
    }
    return found;
}

GridRules::MostFrequent GridRules::FindMostFrequent(const MachineSymbols& symbols, const SlotGrid& grid,
                                                    std::string Symbol::* text) {
    std::vector<MostFrequent> groups;  // in order of first occurrence
    for (std::int32_t cell = 0; cell < std::ssize(grid); ++cell) {
        const Symbol* const symbol = SymbolAt(symbols, grid, cell);
        if (!symbol) continue;
        auto group = std::ranges::find(groups, symbol->*text, &MostFrequent::text);
        // Inserting may move the vector's elements, so group is taken anew from the result of
        // insert.
        if (group == groups.end()) group = groups.insert(groups.end(), {symbol->*text, {}});
        group->cells.push_back(cell);
    }
    // max_element returns the first of equally large groups, which is the one seen earliest. Texts
    // A, B, B, A give A with cells 0 and 3.
    const auto largest =
        std::ranges::max_element(groups, {}, [](const auto& group) { return group.cells.size(); });
    return largest == groups.end() ? MostFrequent() : *largest;
}

PayLineList GridRules::ToPayLineList(const SlotReelParam& reel) {
    PayLineList lines;
    if (!reel || !reel.schema()) return lines;
    for (const auto line : reel.schema().paylines()) lines.push_back(line.ToVector());
    return lines;
}

}  // namespace Kd521
