/*
 * Builds a false grid from the dealt one, with a sorted list of the cells that hold false symbols.
 * The first class overwrites the wild cells and sets one wild in a fixed place. The second chooses
 * cells by column or at random, lifts the dealt symbols above them and has the reach calculated on
 * the outcome. Cells are numbered row by row from the top, so a cell is its row times the number
 * of columns, plus its column.
 */
#include "data/slot/DummyResultGenerator.h"

#include <algorithm>

#include "core/Luck.h"
#include "core/MathUtil.h"

namespace Kd521 {
namespace {

// Symbol ids of the two machines below.
constexpr std::int32_t DUMMY = 11, ExpandWildID = 18;
// The third cell of the top row.
constexpr std::size_t FIRST_WILD_CELL = 2;

void PutDummies(SlotGrid& grid, const CellList& cells) {
    for (const std::int32_t cell : cells) grid.at(static_cast<std::size_t>(cell)) = DUMMY;
}

}  // namespace

// ---- ROrevirIze01

DummyResultGeneratorROrevirIze01::DummyResultGeneratorROrevirIze01(const SlotMachineParam& machine,
                                                                   const SlotGrid& grid,
                                                                   const std::string& reelName,
                                                                   CellList wildCells)
    : dummySymbolList_(std::move(wildCells)) {
    std::ranges::sort(dummySymbolList_);
    dummyResultSymbolList_ = GetDummyResultSymbolList(grid, dummySymbolList_);
}

SlotGrid DummyResultGeneratorROrevirIze01::GetDummyResultSymbolList(SlotGrid grid,
                                                                    const CellList& dummyCells) {
    PutDummies(grid, dummyCells);
    // Set after the false symbols, so that the wild stays even when this cell is one of theirs.
    grid.at(FIRST_WILD_CELL) = ExpandWildID;
    return grid;
}

// ---- TorvaneNinja01

DummyResultGeneratorTorvaneNinja01::DummyResultGeneratorTorvaneNinja01(const SlotMachineParam& machine,
                                                                       const SlotGrid& grid,
                                                                       const std::string& reelName,
                                                                       const CellList& wildCells) {
    const SlotReelSchemaParam schema = machine.reels().Get(reelName).schema();
    const std::int32_t column = schema.column(), row = schema.row();
    // Wilds in the result must all be hidden, which fixes the number per column; without wilds the
    // choice is free.
    dummySymbolList_ = wildCells.empty()
                           ? GetDummySymbolListRandom(grid, column, row)
                           : GetDummySymbolListForWild(GetNeedDummyNumList(wildCells, column), column, row);
    std::ranges::sort(dummySymbolList_);
    dummyResultSymbolList_ = GetDummyResultSymbolList(grid, dummySymbolList_, column);

    SpinResultAnalyzer analyzer(machine);
    // The reach is taken from the false grid, since that is where the reels stop first. The two
    // getters below are read after this calculation.
    analyzer.CalcReachNum(dummyResultSymbolList_);
    reachStartReelNum_ = analyzer.reachStartReelNum();
    reachEndReelNum_ = analyzer.reachEndReelNum();
}

std::vector<std::int32_t> DummyResultGeneratorTorvaneNinja01::GetNeedDummyNumList(const CellList& wildCells,
                                                                                  std::int32_t column) {
    // Columns without a wild stay at 0. With five columns, cell 7 lies in column 2, row 1, and
    // needs 2. A later cell overwrites an earlier one of its column, so the cells must come in
    // ascending order for the lowest wild to count.
    std::vector<std::int32_t> needs(static_cast<std::size_t>(column));
    for (const std::int32_t cell : wildCells)
        needs[static_cast<std::size_t>(cell % column)] = cell / column + 1;
    return needs;
}

CellList DummyResultGeneratorTorvaneNinja01::GetDummySymbolListForWild(const std::vector<std::int32_t>& needs,
                                                                       std::int32_t column,
                                                                       std::int32_t row) {
    CellList cells;
    for (std::int32_t c = 0; c < column; ++c) {
        // Which rows are drawn does not matter, as each false symbol pushes one symbol out at the
        // top: two of them remove rows 0 and 1, wherever they stand.
        for (const std::int32_t r :
             MathUtil::GetRandomNumbers(0, row - 1, needs[static_cast<std::size_t>(c)])) {
            cells.push_back(r * column + c);
        }
    }
    return cells;
}

CellList DummyResultGeneratorTorvaneNinja01::GetDummySymbolListRandom(const SlotGrid& grid,
                                                                      std::int32_t column, std::int32_t row) {
    constexpr std::int32_t FEWEST = 2, MOST = 7;
    // The draw adds 0 to 5 to the fewest, which gives 2 to 7 cells.
    return MathUtil::GetRandomNumbers(0, column * row - 1,
                                      FEWEST + static_cast<std::int32_t>(DrawBelow(MOST + 1 - FEWEST)));
}

SlotGrid DummyResultGeneratorTorvaneNinja01::GetDummyResultSymbolList(SlotGrid grid, CellList dummyCells,
                                                                      std::int32_t column) {
    // Lower cells go first. In a column A, B, C with false symbols in rows 1 and 2, this leaves C
    // in the top row; the other way round B would stay there.
    std::ranges::sort(dummyCells, std::greater());
    for (const std::int32_t cell : dummyCells) {
        // Moves the column up by one from its top to this cell: with five columns, cell 12 copies
        // 7 to 2 and then 12 to 7.
        for (std::int32_t upper = cell % column; upper < cell; upper += column) {
            grid.at(static_cast<std::size_t>(upper)) = grid.at(static_cast<std::size_t>(upper + column));
        }
    }
    PutDummies(grid, dummyCells);
    return grid;
}

}  // namespace Kd521
