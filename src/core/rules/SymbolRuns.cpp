#include "core/rules/SymbolRuns.h"

#include <algorithm>

namespace rules {
namespace {

using Kind = SymbolRuns::Kind;

bool IsSameInAnyCase(const std::string& a, const std::string& b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

bool StandsFor(const Kind& wild, const std::string& name) {
    return std::ranges::find(wild.wild, name) != wild.wild.end();
}

// The one of these two kinds as which the run goes on; null when it ends.
const Kind* Continue(const Kind& run, const Kind& next) {
    if (IsSameInAnyCase(run.name, next.name) || StandsFor(run, next.name)) return &next;
    if (StandsFor(next, run.name)) return &run;
    // Two wilds go on as the one that stands for less, if they have anything in common.
    const bool haveCommonKind =
        std::ranges::any_of(run.wild, [&](const std::string& name) { return StandsFor(next, name); });
    if (!haveCommonKind) return nullptr;
    return next.wild.size() < run.wild.size() ? &next : &run;
}

}  // namespace

SymbolRuns::SymbolRuns(const std::vector<Kind>& kinds) : kinds_(kinds.size()) {
    for (const Kind& run : kinds) {
        for (const Kind& next : kinds) {
            const Kind* const kind = Continue(run, next);
            after_.push_back(kind ? static_cast<std::int32_t>(kind - kinds.data()) : NONE);
        }
    }
}

}  // namespace rules
