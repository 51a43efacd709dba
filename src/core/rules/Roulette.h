// What a spin of the bonus roulette brings.
#pragma once

#include <cstdint>

#include "core/MathUtil.h"

namespace rules {

// The chips of the outer ring times the multiplier of the inner one, and `morePercent` on top, in whole
// chips.
inline std::int64_t RouletteChips(std::int64_t chips, std::int64_t scale, float morePercent) {
    return PjSystem::MathUtil::LerpDecimal(0, chips * scale, (morePercent + 100) / 100);
}

}  // namespace rules
