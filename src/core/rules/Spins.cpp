/*
 * Integer arithmetic for percentages, free spins, experience and win levels, without state or
 * floating point, so that equal input gives exactly equal results.
 */
#include "core/rules/Spins.h"

#include <algorithm>
#include <limits>

namespace rules {

std::int64_t PercentOf(std::int64_t amount, std::int64_t percent) {
    using Limits = std::numeric_limits<std::int64_t>;
    const __int128 exact = static_cast<__int128>(amount) * percent / 100;
    return static_cast<std::int64_t>(std::clamp<__int128>(exact, Limits::min(), Limits::max()));
}

std::int32_t FreeSpins(std::span<const std::int32_t> table, std::int64_t symbols) {
    if (table.empty() || symbols < 0) return 0;
    // Numbers past the end use the last entry, and a negative entry gives 0: the table 0, 0, 5, 10
    // gives 10 for 7 symbols.
    return std::max(table[std::min(static_cast<std::size_t>(symbols), table.size() - 1)], 0);
}

std::int64_t ExpOf(std::int64_t bet) {
    constexpr std::int64_t CHIPS_PER_EXP = 1'000'000;
    return bet / CHIPS_PER_EXP;
}

std::int32_t WinLevel(std::int64_t win, std::int64_t bet, const LargeWins& from) {
    if (bet <= 0) return 0;  // before the first bet every win would be the largest
    // The wider product keeps a large bet from overflowing.
    const auto reaches = [&](std::int32_t times) { return win >= static_cast<__int128>(bet) * times; };
    // Levels are tested from the highest down, since an epic win also reaches the lower ones.
    if (reaches(from.epic)) return 3;
    if (reaches(from.mega)) return 2;
    return reaches(from.big) ? 1 : 0;
}

}  // namespace rules
