// Finds the cells of each winning line in one grid, for whoever animates their symbols.
#pragma once

#include "data/slot/GridRules.h"

namespace Kd521 {

// Numbers by name.
class SlotCounter : public Dictionary<std::string, std::int32_t> {
public:
    void add(const std::string& key, std::int32_t n) { (*this)[key] += n; }
};

class ReelAnalyzer {
public:
    using Symbol = MachineSymbols::Symbol;

    ReelAnalyzer(SlotGrid reel, const SlotReelParam& reelParam, const SlotMachineParam& param);

    void Analyze() { AnalyzePayline(), AnalyzePanel(); }
    void AnalyzePayline();
    void AnalyzePanel();

    // --- what was found ---
    // For each pay line the cells that have won; none when it pays nothing.
    const std::vector<CellList>& validPaylines() const { return validPaylines_; }
    const std::vector<bool>& validCelMap() const { return validCelMap_; }  // cells that are part of a win
    const SlotCounter& counterMap() const { return counterMap_; }          // special symbols, by counter

    // --- symbols; empty or none for what the machine does not know ---
    std::string GetSymbolType(std::int32_t cell) const;  // the name of its definition
    std::string GetSymbolSpriteName(std::int32_t id) const;
    const Symbol* GetExtendSymbolParam(std::int32_t id) const { return symbols_.Find(id); }

private:
    const Symbol* At(std::int32_t cell) const;

    SlotGrid reel_;
    PayLineList paylines_;
    std::int32_t column_;
    MachineSymbols symbols_;
    std::vector<CellList> validPaylines_;
    std::vector<bool> validCelMap_;
    SlotCounter counterMap_;
};

}  // namespace Kd521
