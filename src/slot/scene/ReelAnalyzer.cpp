/*
 * Evaluates one grid of symbol ids against the pay lines of its reel. AnalyzePayline and
 * AnalyzePanel each clear and refill their own results, so they can run again or separately; until
 * then the results are empty. Symbol lookups work without either.
 */
#include "slot/scene/ReelAnalyzer.h"

namespace Kd521 {

ReelAnalyzer::ReelAnalyzer(SlotGrid reel, const SlotReelParam& reelParam, const SlotMachineParam& param)
    : reel_(std::move(reel)),
      paylines_(GridRules::ToPayLineList(reelParam)),
      column_(reelParam.schema().column()),
      symbols_(param) {}

// A cell outside the grid and an id that the machine does not know both give null, which callers
// must expect.
const ReelAnalyzer::Symbol* ReelAnalyzer::At(std::int32_t cell) const {
    return cell >= 0 && cell < std::ssize(reel_) ? symbols_.Find(reel_[static_cast<std::size_t>(cell)])
                                                 : nullptr;
}

void ReelAnalyzer::AnalyzePayline() {
    validPaylines_.clear();
    validCelMap_.assign(reel_.size(), false);
    for (const auto& rows : paylines_) {
        CellList run = GridRules::FindWinningCells(symbols_, rows, column_, reel_);
        // The cells are marked before the run is moved into the list, as it can't be read
        // afterwards.
        for (const std::int32_t cell : run) validCelMap_[static_cast<std::size_t>(cell)] = true;
        validPaylines_.push_back(std::move(run));
    }
}

void ReelAnalyzer::AnalyzePanel() {
    counterMap_.clear();
    for (std::int32_t cell = 0; cell < std::ssize(reel_); ++cell) {
        const Symbol* const symbol = At(cell);
        // Three cells whose symbols share a counter name add up to 3 under that name.
        if (symbol && !symbol->counter.empty()) counterMap_.add(symbol->counter, 1);
    }
}

std::string ReelAnalyzer::GetSymbolType(std::int32_t cell) const {
    const Symbol* const symbol = At(cell);
    return symbol ? symbol->name : "";
}

std::string ReelAnalyzer::GetSymbolSpriteName(std::int32_t id) const {
    const Symbol* const symbol = symbols_.Find(id);
    return symbol ? symbol->sprite : "";
}

}  // namespace Kd521
