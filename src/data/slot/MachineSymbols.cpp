/*
 * Builds the table of symbols once, in the constructor, and answers later questions from it.
 * Symbols with the same definition name share a kind, a number that indexes both payouts_ and the
 * kinds given to SymbolRuns, so those two lists must grow in step. FindRun maps a pay line to
 * cells, lets SymbolRuns match them and has Payout turn the length into a multiplier.
 */
#include "data/slot/MachineSymbols.h"

#include <algorithm>

#include "core/Numbers.h"

namespace Kd521 {
namespace {

using Payouts = MachineSymbols::Payouts;

// Keys that are not integers are skipped. A missing definition or pay table gives an empty map, so
// that kind pays 0.
Payouts ReadPayouts(const SlotSymbolDefineParam& define) {
    const JsonConverter table = define ? define.payTable() : nullptr;
    Payouts payouts;
    if (!table) return payouts;
    for (const auto& [text, payout] : table) {
        std::int32_t length = 0;
        if (PjSystem::ParseInteger(text, length) == PjSystem::Parsed::Ok)
            payouts[length] = table.Get<std::int32_t>(text);
    }
    return payouts;
}

}  // namespace

MachineSymbols::MachineSymbols(const SlotMachineParam& machine) {
    const SlotSymbolParam all = machine.symbols();
    if (!all || !all.extend()) return;
    std::vector<rules::SymbolRuns::Kind> kinds;
    for (const auto& [instance, value] : all.extend()) {
        Symbol symbol;
        symbol.extend = all.extend().Get(instance);
        symbol.name = symbol.extend.define();
        symbol.define = all.define() ? all.define().Get(symbol.name) : nullptr;
        symbol.sprite = symbol.extend.sprite();
        symbol.id = symbol.extend.id();
        symbol.num = symbol.extend.num();
        if (symbol.define) {
            symbol.wild = symbol.define.wild().ToVector();
            if (const auto option = symbol.define.option()) symbol.counter = option.counter();
        }
        // For a new name the search ends at kinds.end(), whose distance is the index the name is
        // about to get: names A, B, A become kinds 0, 1, 0.
        const auto known = std::ranges::find(kinds, symbol.name, &rules::SymbolRuns::Kind::name);
        symbol.kind = static_cast<std::int32_t>(known - kinds.begin());
        if (known == kinds.end()) {
            kinds.push_back({symbol.name, symbol.wild});
            payouts_.push_back(ReadPayouts(symbol.define));
        }
        symbols_.try_emplace(symbol.id, std::move(symbol));
    }
    runs_ = rules::SymbolRuns(kinds);
}

// The kind is used as an index unchecked, so it must come from this machine. Lengths match
// exactly: with entries for 3 and 4 alone, 5 pays 0.
std::int32_t MachineSymbols::Payout(std::int32_t kind, std::int32_t count) const {
    const Payouts& payouts = payouts_[static_cast<std::size_t>(kind)];
    const auto found = payouts.find(count);
    return found == payouts.end() ? 0 : found->second;
}

MachineSymbols::Run MachineSymbols::FindRun(const std::vector<std::int32_t>& payLine, std::int32_t column,
                                            const SlotGrid& grid) const {
    const auto columns = std::min(column, static_cast<std::int32_t>(payLine.size()));
    const auto run = runs_.Find(columns, [&](std::int32_t c) -> rules::SymbolRuns::Cell {
        const std::int32_t cell = column * payLine[static_cast<std::size_t>(c)] + c;
        const bool isInside = cell >= 0 && cell < std::ssize(grid);
        const Symbol* const symbol = isInside ? Find(grid[static_cast<std::size_t>(cell)]) : nullptr;
        return symbol ? rules::SymbolRuns::Cell{symbol->kind, symbol->num} : rules::SymbolRuns::Cell();
    });
    // Without a run there is no kind to look up, so Payout must not be reached.
    if (run.columns == 0) return {};
    return {run.columns, Payout(run.kind, run.length)};
}

}  // namespace Kd521
