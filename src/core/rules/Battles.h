// What a spin does to a boss. The server settles by this rule, and the client shows by it how the gauge
// falls.
#pragma once

#include <cstdint>

namespace rules {

// Rounded up. The percent are 100 and what the player's cards of the event add to it.
std::int64_t WithCards(std::int64_t count, std::int64_t percent);

// Of attack symbols that are worth so many items, for a player who attacks with that strength.
std::int32_t Damage(std::int64_t items, std::int64_t scale, std::int64_t percent);

}  // namespace rules
