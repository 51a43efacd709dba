// What can be seen in a grid of symbols: winning pay lines, reach, and cells of one kind. The server has
// decided the spin already; all this serves its presentation.
//
// Lists of cells are ascending. A cell whose id the machine does not know ends every run.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Dictionary.h"
#include "data/slot/MachineSymbols.h"

namespace Kd521 {

using CellList = std::vector<std::int32_t>;
using PayLineList = std::vector<std::vector<std::int32_t>>;  // each with a row for every column
using SymbolsByCell = Dictionary<std::int32_t, SlotSymbolExtendParam>;

class GridRules {
public:
    using Symbol = MachineSymbols::Symbol;

    struct PayLines {
        std::vector<std::int32_t> indexes;  // of the winning lines, the highest multiplier first
        std::int32_t payout = 0;            // the sum of their multipliers
        bool hasFullRun = false;  // a run over at least five columns to the last one, whether it pays or not
    };
    static PayLines FindPayLines(const MachineSymbols& symbols, const PayLineList& payLines,
                                 std::int32_t column, const SlotGrid& grid);
    // Of one pay line, from the left; none when it pays nothing.
    static CellList FindWinningCells(const MachineSymbols& symbols, const std::vector<std::int32_t>& payLine,
                                     std::int32_t column, const SlotGrid& grid);

    // Where the player begins to hope for the last symbol that is missing, and where it lands.
    static constexpr std::int32_t NO_REACH = -1;
    struct Reach {
        std::int32_t start = NO_REACH;
        std::int32_t end = NO_REACH;
    };
    struct Counter {
        std::string name;
        std::int32_t threshold = 0;
    };
    static Reach FindReach(const MachineSymbols& symbols, std::int32_t column, const SlotGrid& grid,
                           const Counter& bonus, const Counter& freeSpin);

    static CellList FindCells(const MachineSymbols& symbols, const SlotGrid& grid,
                              const std::function<bool(const Symbol&)>& belongs);
    static CellList FindCounterCells(const MachineSymbols& symbols, const SlotGrid& grid,
                                     std::string_view counter);
    static CellList FindWildCells(const MachineSymbols& symbols, const SlotGrid& grid);
    static SymbolsByCell FindNamedCells(const MachineSymbols& symbols, const SlotGrid& grid,
                                        const std::vector<std::string>& names);

    // The cells of the most frequent text, which is the definition's name or the sprite. Among equals the
    // first in the grid wins.
    struct MostFrequent {
        std::string text;
        CellList cells;
    };
    static MostFrequent FindMostFrequent(const MachineSymbols& symbols, const SlotGrid& grid,
                                         std::string Symbol::* text);

    static PayLineList ToPayLineList(const SlotReelParam& reel);
};

}  // namespace Kd521
