// What a spin does to a boss. The server settles by this rule, and the client shows by it how the gauge
// falls.
#pragma once

#include <cstdint>

namespace rules {

// `percent` of the count, rounded up. The percent are 100 and what the player's cards of the event add.
std::int64_t WithCards(std::int64_t count, std::int64_t percent);

// The damage of attack symbols that are worth `items`, for a player who attacks with the strength `scale`.
std::int32_t Damage(std::int64_t items, std::int64_t scale, std::int64_t percent);

}  // namespace rules
