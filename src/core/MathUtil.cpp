/*
 * Computes curve points, eased and exact interpolation, random picks and angles, without keeping
 * state between calls. The two picks share NumbersFrom and FirstOf and differ in how they shuffle:
 * one draws from the game's luck, the other from a generator made from the seed. CalcT is meant to
 * run before GetBezierPosition, as it turns a fraction of the length into the parameter that the
 * curve takes.
 */
#include "core/MathUtil.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

#include <fmt/format.h>
#include <glm/geometric.hpp>

#include "core/Luck.h"
#include "core/Names.h"
#include "engine/Log.h"
#include "engine/Random.h"

namespace PjSystem {
namespace {

struct OverflowError : Error {
    explicit OverflowError(const std::string& text) : Error("OverflowError", text) {}
};

std::vector<std::int32_t> NumbersFrom(std::int32_t min, std::int32_t max) {
    // The count is taken in 64 bits, since the span between two 32-bit numbers can exceed 32 bits.
    // A max below min gives an empty list.
    std::vector<std::int32_t> numbers(max < min ? 0 : static_cast<std::size_t>(std::int64_t{max} - min + 1));
    std::iota(numbers.begin(), numbers.end(), min);
    return numbers;
}

std::vector<std::int32_t> FirstOf(std::vector<std::int32_t> numbers, std::int32_t length) {
    if (length < 0 || length > std::ssize(numbers)) {
        throw ArgumentError(fmt::format("{} distinct numbers of {}", length, numbers.size()));
    }
    numbers.resize(static_cast<std::size_t>(length));
    return numbers;
}

}  // namespace

float MathUtil::CalcBezier(float p0, float p1, float p2, float p3, float t) {
    const float u = 1 - t;
    return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

Vec3 MathUtil::GetBezierPosition(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t) {
    return {CalcBezier(p0.x, p1.x, p2.x, p3.x, t), CalcBezier(p0.y, p1.y, p2.y, p3.y, t), 0};
}

Vec3 MathUtil::GetPointAtTime(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t) {
    return GetBezierPosition(p0, p1, p2, p3, t) - Vec3(0, 0.15F, 0);
}

// Even steps of the curve parameter are not even steps along the curve, so this finds the chord
// that holds the fraction t and interpolates inside it. With div 2 and chords of 3 and 1, t =
// 0.375 lies halfway along the first chord, which ends at 0.75, and gives (0 + 0.5) / 2 = 0.25.
float MathUtil::CalcT(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, std::int32_t div, float t) {
    if (div < 1) return t;
    std::vector<float> lengths{0};  // from the start to the end of each chord
    Vec3 before = GetBezierPosition(p0, p1, p2, p3, 0);
    for (std::int32_t i = 1; i <= div; ++i) {
        const Vec3 point = GetBezierPosition(p0, p1, p2, p3, static_cast<float>(i) / static_cast<float>(div));
        lengths.push_back(lengths.back() + glm::distance(before, point));
        before = point;
    }
    const float whole = lengths.back();
    for (std::size_t i = 0; i + 1 < lengths.size(); ++i) {
        const float low = lengths[i] / whole;
        const float high = lengths[i + 1] / whole;
        // Written as a negation so that NaN skips the chord too: a curve of no length divides 0 by
        // 0 here, and t comes back unchanged.
        if (!(low <= t && t <= high)) continue;
        // The lower bound on the divisor avoids 0 / 0 for a chord whose ends coincide.
        return (static_cast<float>(i) + (t - low) / std::max(high - low, 0.001F)) / static_cast<float>(div);
    }
    return t;
}

std::int64_t MathUtil::LerpDecimal(std::int64_t start, std::int64_t last, float t) {
    using Wide = __int128;
    constexpr std::int64_t ONE = 1'000'000'000'000'000;  // the fraction counts in these parts
    // The negated test also rejects NaN. The limit keeps the share below within 10^18, which fits
    // 64 bits.
    if (!(std::abs(t) < 1000)) throw OverflowError("an amount between two others at " + std::to_string(t));
    // Scales t so that seven significant digits stand before the point; 0 has no logarithm and is
    // set apart. For t = 0.25 the step is 10^7, the rounded value 2,500,000 and the share
    // 250,000,000,000,000, so that 100 and 200 give 125.
    const double step = t == 0 ? 1 : std::pow(10.0, 6 - std::floor(std::log10(std::abs(double{t}))));
    const auto share = static_cast<std::int64_t>(std::round(std::round(t * step) * (ONE / step)));
    // The products need 128 bits. The division drops any fraction towards zero.
    const Wide amount = (Wide{start} * (ONE - share) + Wide{last} * share) / ONE;
    if (amount != static_cast<std::int64_t>(amount)) throw OverflowError("an amount beyond 64 bits");
    return static_cast<std::int64_t>(amount);
}

std::int32_t MathUtil::GetLongDigits(std::int64_t n) {
    // Starting at 1 gives 0 one digit. Dividing the signed number avoids taking the absolute value
    // of the lowest one, which would overflow.
    std::int32_t digits = 1;
    while (n /= 10) ++digits;
    return digits;
}

std::vector<std::int32_t> MathUtil::GetRandomNumbers(std::int32_t min, std::int32_t max,
                                                     std::int32_t length) {
    auto numbers = NumbersFrom(min, max);
    // Shuffles from the back: each place swaps with a random one at or before it, itself included,
    // which keeps all orders equally likely. The whole range is shuffled even for a short pick.
    for (std::int32_t left = static_cast<std::int32_t>(numbers.size()); left > 1; --left) {
        std::swap(numbers[static_cast<std::size_t>(left - 1)],
                  numbers[static_cast<std::size_t>(DrawBelow(left))]);
    }
    return FirstOf(std::move(numbers), length);
}

std::vector<std::int32_t> MathUtil::GetRandomNumbers(std::int32_t min, std::int32_t max, std::int32_t length,
                                                     std::int32_t seed) {
    const std::int32_t last = std::max(max, min + 1);
    Random random(seed);  // of its own: neither disturbs other draws nor is disturbed
    std::vector<std::pair<std::int32_t, std::int32_t>> keyed;
    for (const std::int32_t number : NumbersFrom(min, last))
        keyed.emplace_back(random.Range(min, last), number);
    // Keys can repeat. The stable sort leaves numbers with equal keys in ascending order, so the
    // result for a seed does not depend on the library's sort.
    std::ranges::stable_sort(keyed, {}, [](const auto& entry) { return entry.first; });
    std::vector<std::int32_t> numbers;
    for (const auto& [key, number] : keyed) numbers.push_back(number);
    return FirstOf(std::move(numbers), length);
}

float MathUtil::SinLerp(float start, float end, float ratio) {
    // A ratio of 1/3 gives sin 30° = 0.5, half the way. Beyond 1 the sine falls again, so the end
    // is held only up to there.
    const float share = std::clamp(std::sin(ratio * std::numbers::pi_v<float> / 2), 0.0F, 1.0F);
    return start + (end - start) * share;
}

float MathUtil::SinLerp(std::int64_t start, std::int64_t end, float ratio) {
    // A float holds whole numbers exactly only up to 16,777,216; larger amounts may be rounded,
    // unlike in LerpDecimal.
    return SinLerp(static_cast<float>(start), static_cast<float>(end), ratio);
}

std::int64_t MathUtil::ClampLong(std::int64_t v, std::int64_t min, std::int64_t max) {
    return LongExtension::Clamp(v, min, max);
}

}  // namespace PjSystem

namespace Kestrune {

float ExtraCalculation::Liner(float distance, float allTime, float nowTime) {
    // The inner max keeps the bounds of std::clamp in order when allTime is negative. A distance
    // of 10 over 4 gives 7.5 at time 3.
    return distance / allTime * std::clamp(nowTime, 0.0F, std::max(allTime, 0.0F));
}

Vec3 ExtraCalculation::Liner(Vec3 start, Vec3 end, float allTime, float nowTime) {
    return start + (end - start) / allTime * std::clamp(nowTime, 0.0F, std::max(allTime, 0.0F));
}

Vec3 ExtraCalculation::BezenV3(std::span<const Vec3> points, float timeMax, float nowTime) {
    if (points.empty()) return Vec3(0);
    const float u = std::clamp(nowTime / timeMax, 0.0F, 1.0F);
    std::vector<Vec3> level(points.begin(), points.end());
    while (level.size() > 1) {  // replaces the points by points between neighbours
        // Going upwards, level[i + 1] still holds its old value when it is read. The values 0, 10,
        // 10 at u = 0.5 become 5, 10 and then 7.5.
        for (std::size_t i = 0; i + 1 < level.size(); ++i) level[i] += (level[i + 1] - level[i]) * u;
        level.pop_back();
    }
    return level.front();
}

float ExtraCalculation::VecToVecAngle2D(Vec2 a, Vec2 b) {
    const auto normalised = [](Vec2 v) { return glm::length(v) > 0.00001F ? glm::normalize(v) : Vec2(0); };
    // Rounding can push the cosine slightly past 1, where acos gives NaN. A vector of nearly no
    // length counts as zero, which makes the angle 90 degrees.
    const float cosine = std::clamp(glm::dot(normalised(a), normalised(b)), -1.0F, 1.0F);
    return std::acos(cosine) * 180 / std::numbers::pi_v<float>;
}

}  // namespace Kestrune

namespace Kd521 {

bool PjFloatExtension::IsSameEpsilon(float a, float b, float epsilon) {
    return std::abs(a - b) <= epsilon;
}
float VectorExtension::GetLength(Vec3 v) {
    return glm::length(v);
}

}  // namespace Kd521
