// False grids on which two machines stop first, and the cells that then turn into what the server has dealt.
#pragma once

#include "data/slot/SpinResultAnalyzer.h"

namespace Kd521 {

// False symbols hide the wilds of the result, and a first wild stands on the centre reel.
class DummyResultGeneratorROrevirIze01 {
public:
    DummyResultGeneratorROrevirIze01(const SlotMachineParam& machine, const SlotGrid& grid,
                                     const std::string& reelName, CellList wildCells);

    const SlotGrid& dummyResultSymbolList() const { return dummyResultSymbolList_; }
    const CellList& dummySymbolList() const { return dummySymbolList_; }

    static SlotGrid GetDummyResultSymbolList(SlotGrid grid, const CellList& dummyCells);

private:
    CellList dummySymbolList_;
    SlotGrid dummyResultSymbolList_;
};

// False symbols push those of the result up. Once they break, everything falls into place.
class DummyResultGeneratorTorvaneNinja01 {
public:
    DummyResultGeneratorTorvaneNinja01(const SlotMachineParam& machine, const SlotGrid& grid,
                                       const std::string& reelName, const CellList& wildCells);

    const SlotGrid& dummyResultSymbolList() const { return dummyResultSymbolList_; }
    const CellList& dummySymbolList() const { return dummySymbolList_; }
    std::int32_t reachStartReelNum() const { return reachStartReelNum_; }  // of the false grid
    std::int32_t reachEndReelNum() const { return reachEndReelNum_; }

    // For each column, how many false symbols it takes to cover its lowest wild.
    static std::vector<std::int32_t> GetNeedDummyNumList(const CellList& wildCells, std::int32_t column);
    static CellList GetDummySymbolListForWild(const std::vector<std::int32_t>& needs, std::int32_t column,
                                              std::int32_t row);
    static CellList GetDummySymbolListRandom(const SlotGrid& grid, std::int32_t column, std::int32_t row);
    static SlotGrid GetDummyResultSymbolList(SlotGrid grid, CellList dummyCells, std::int32_t column);

private:
    CellList dummySymbolList_;
    SlotGrid dummyResultSymbolList_;
    std::int32_t reachStartReelNum_;
    std::int32_t reachEndReelNum_;
};

}  // namespace Kd521
