// How a mission counts what is played. The client shows its progress spin by spin; the server counts for
// itself, and a mission is only cleared when both agree that it is.
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/Enum.h"

namespace rules {

ENUM(MissionType, NULL_, SPIN, PAYOUT, FREE_SPIN, BONUS, SYMBOL, LINE, BIG_WIN, DESTROY_BOSS)

// TIME and SPIN limit how long a player may try, the others what counts.
ENUM(MissionRestriction, NULL_, MAX_BET, FREE_SPIN, BONUS_GAME, ON_PAYLINE, TIME, SPIN)

constexpr bool IsLimit(MissionRestriction restriction) {
    return restriction == MissionRestriction::TIME || restriction == MissionRestriction::SPIN;
}

// What a spin counts by its win and the progress that was dealt with it. What it leads to, such as a bonus
// game, counts when it begins, and collected symbols count by themselves.
std::int64_t SpinProgress(MissionType type, MissionRestriction restriction, std::int64_t win,
                          std::int64_t dealt, bool isFreeSpin);

// What a bonus game counts besides: that it begins, or what it wins. Those that spins win run on paid reels.
std::int64_t BonusGameProgress(MissionType type, MissionRestriction restriction, std::int64_t win,
                               bool isFreeSpin);

// What a win that is celebrated counts where large ones are wanted: "BIG", "MEGA" or "EPIC", and all that are
// larger. Its level is that of `WinLevel`.
std::int64_t BigWinProgress(std::string_view wanted, std::int32_t level);

// By how much a spin counts that was dealt with a bonus: missions that cost nothing, or ask for spins, take
// no part.
std::int64_t BonusProgressScale(MissionType type, bool isFree, std::int64_t dealt);

// The same for a gem with every spin. Symbols that are worth an item count more.
constexpr std::int64_t GemProgressScale(bool collectsItems) {
    return collectsItems ? 10 : 2;
}

// From 0 to 100, where the mission is complete.
float ProgressPercent(std::int64_t progress, std::int64_t threshold);

}  // namespace rules
