// Luck that players see, from the game's own random numbers, so that a seed repeats it. What nobody may guess
// comes from CipherManager.
#pragma once

#include <cstdint>

namespace PjSystem {

// From 0 up to, but not including, the end, which is above 0. For the game's own thread.
std::int64_t DrawBelow(std::int64_t end);

}  // namespace PjSystem
