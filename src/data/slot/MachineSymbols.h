// The symbols of one machine by the ids that stand in grids, with what the rules ask of them in every cell.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/rules/SymbolRuns.h"
#include "data/slot/SlotMachineParam.h"

namespace Kd521 {

class MachineSymbols {
public:
    struct Symbol {
        SlotSymbolExtendParam extend;
        SlotSymbolDefineParam define;  // none when the machine lacks it
        std::string name;              // of the definition
        std::string sprite;
        std::string counter;            // empty for ordinary symbols
        std::vector<std::string> wild;  // empty unless it is a wild
        std::int32_t id = 0;
        std::int32_t num = 0;
        std::int32_t kind = 0;  // the same for all symbols of one definition
    };
    using Payouts = std::unordered_map<std::int32_t, std::int32_t>;  // multipliers by the length of a run

    explicit MachineSymbols(const SlotMachineParam& machine);

    // None for an id that no symbol has. Of several symbols with one id the first counts.
    const Symbol* Find(std::int32_t id) const {
        const auto found = symbols_.find(id);
        return found == symbols_.end() ? nullptr : &found->second;
    }

    // The multiplier of a run of that length; 0 when it pays nothing.
    std::int32_t Payout(std::int32_t kind, std::int32_t count) const;

    struct Run {
        std::int32_t columns = 0;  // that it reaches over, from the left
        std::int32_t payout = 0;   // its multiplier
    };
    // On a pay line, which has a row for every column.
    Run FindRun(const std::vector<std::int32_t>& payLine, std::int32_t column, const SlotGrid& grid) const;

private:
    std::unordered_map<std::int32_t, Symbol> symbols_;
    std::vector<Payouts> payouts_;  // by kind
    rules::SymbolRuns runs_;
};

}  // namespace Kd521
