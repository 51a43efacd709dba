#include "data/slot/MachineSymbols.h"

#include <algorithm>

namespace Kd521 {
namespace {

using Symbol = MachineSymbols::Symbol;

bool IsSameNameInAnyCase(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

bool StandsFor(const Symbol& wild, const std::string& name) {
    return std::ranges::find(wild.wild, name) != wild.wild.end();
}

}  // namespace

std::int32_t Symbol::Payout(std::int32_t count) const {
    const JsonConverter table = define ? define.payTable() : nullptr;
    return table ? table.Get<std::int32_t>(std::to_string(count)) : 0;
}

MachineSymbols::MachineSymbols(const SlotMachineParam& machine) {
    const SlotSymbolParam all = machine.symbols();
    if (!all || !all.extend()) return;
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
        symbols_.try_emplace(symbol.id, std::move(symbol));
    }
}

const Symbol* MachineSymbols::Continue(const Symbol* target, const Symbol& next) {
    if (!target) return &next;
    if (target->id == next.id) return target;
    if (IsSameNameInAnyCase(target->name, next.name)) return &next;

    if (StandsFor(*target, next.name)) return &next;
    if (StandsFor(next, target->name)) return target;
    // Two wilds go on as the one that stands for less, if they have anything in common.
    const bool haveCommonName =
        std::ranges::any_of(target->wild, [&](const auto& name) { return StandsFor(next, name); });
    if (!haveCommonName) return nullptr;
    return next.wild.size() < target->wild.size() ? &next : target;
}

}  // namespace Kd521
