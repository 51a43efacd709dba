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

// How much a spin adds to a mission, by its win and by `dealt`, the progress that its result names. What a
// spin leads to, such as a bonus game, and collected symbols are counted separately.
std::int64_t SpinProgress(MissionType type, MissionRestriction restriction, std::int64_t win,
                          std::int64_t dealt, bool isFreeSpin);

// How much a bonus game adds: 1 to a mission that counts bonus games, its win to one that counts payouts.
// That win never counts as one of free spins.
std::int64_t BonusGameProgress(MissionType type, MissionRestriction restriction, std::int64_t win,
                               bool isFreeSpin);

// 1 when a win counts for a mission that wants large ones: "BIG", "MEGA" or "EPIC", and all that are larger.
// The level is that of `WinLevel`.
std::int64_t BigWinProgress(std::string_view wanted, std::int32_t level);

// By how much a spin's progress is multiplied when its result names the bonus `dealt`. Missions that cost
// nothing, or count spins, get no bonus.
std::int64_t BonusProgressScale(MissionType type, bool isFree, std::int64_t dealt);

// The same while the player pays a gem with every spin. Missions that collect items get more.
constexpr std::int64_t GemProgressScale(bool collectsItems) {
    return collectsItems ? 10 : 2;
}

// From 0 to 100, where the mission is complete.
float ProgressPercent(std::int64_t progress, std::int64_t threshold);

}  // namespace rules
