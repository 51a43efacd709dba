// What a spin is worth. The server settles by these rules, and the client counts along by them: the smallest
// difference would show as a wallet that jumps.
#pragma once

#include <cstdint>
#include <span>

namespace rules {

// Rounded towards zero. What no amount can hold becomes the largest one.
std::int64_t PercentOf(std::int64_t amount, std::int64_t percent);

// Free spins for so many of their symbols; the table's last entry serves all larger numbers.
std::int32_t FreeSpins(std::span<const std::int32_t> table, std::int64_t symbols);

// What a bet adds to the player's experience.
std::int64_t ExpOf(std::int64_t bet);

// From how many times the bet on a win is celebrated.
struct LargeWins {
    std::int32_t big = 5;
    std::int32_t mega = 15;
    std::int32_t epic = 30;
};
// 0 for an ordinary win, 1 for a big, 2 for a mega and 3 for an epic one.
std::int32_t WinLevel(std::int64_t win, std::int64_t bet, const LargeWins& from = {});

}  // namespace rules
