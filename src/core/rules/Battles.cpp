/*
 * Works out boss damage in integers: items are multiplied by the strength, then scaled by the
 * percent and rounded up once at the end, and a result too large for its type is held at that
 * type's maximum.
 */
#include "core/rules/Battles.h"

#include <algorithm>
#include <limits>

namespace rules {
namespace {

// Rounds an amount that is given in hundredths up to a whole one.
std::int64_t WholeUp(__int128 hundredths) {
    // 7 items at 150 percent are 1050 hundredths: 10 whole and a remainder, so 11.
    const __int128 whole = hundredths / 100 + (hundredths % 100 > 0 ? 1 : 0);
    return static_cast<std::int64_t>(std::min<__int128>(whole, std::numeric_limits<std::int64_t>::max()));
}

}  // namespace

std::int64_t WithCards(std::int64_t count, std::int64_t percent) {
    return WholeUp(static_cast<__int128>(count) * percent);
}

std::int32_t Damage(std::int64_t items, std::int64_t scale, std::int64_t percent) {
    std::int64_t attack = 0;
    // The builtin reports an overflow by returning true, and the wrapped product must be replaced
    // before the percent is applied.
    if (__builtin_mul_overflow(items, scale, &attack)) attack = std::numeric_limits<std::int64_t>::max();
    return static_cast<std::int32_t>(
        std::min<std::int64_t>(WithCards(attack, percent), std::numeric_limits<std::int32_t>::max()));
}

}  // namespace rules
