// Curves, interpolation and picks of distinct numbers.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/Geometry.h"

namespace PjSystem {

// Points of cubic Bezier curves lie in the x-y plane; z is 0.
class MathUtil {
public:
    static float CalcBezier(float p0, float p1, float p2, float p3, float t);
    static Vec3 GetBezierPosition(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t);
    // The same a little lower, where the lobby map sets the dots of its routes.
    static Vec3 GetPointAtTime(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t);
    // The curve parameter at the fraction t of the curve's length, which is measured on `div` chords.
    static float CalcT(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, std::int32_t div, float t);

    // Between two amounts, exact to the last chip; the fraction counts with 7 significant digits.
    static std::int64_t LerpDecimal(std::int64_t start, std::int64_t last, float t);
    static std::int32_t GetLongDigits(std::int64_t n);  // the sign does not count

    // `length` distinct numbers from min to max in random order; with a seed the same ones everywhere, and
    // then max is at least min + 1.
    static std::vector<std::int32_t> GetRandomNumbers(std::int32_t min, std::int32_t max,
                                                      std::int32_t length);
    static std::vector<std::int32_t> GetRandomNumbers(std::int32_t min, std::int32_t max, std::int32_t length,
                                                      std::int32_t seed);
    static std::vector<std::int32_t> GetRandomNumberList(std::int32_t min, std::int32_t max,
                                                         std::int32_t length) {
        return GetRandomNumbers(min, max, length);
    }
    static std::vector<std::int32_t> GetRandomNumberList(std::int32_t min, std::int32_t max,
                                                         std::int32_t length, std::int32_t seed) {
        return GetRandomNumbers(min, max, length, seed);
    }

    // Quick at the start, slow at the end.
    static float SinLerp(float start, float end, float ratio);
    static float SinLerp(std::int64_t start, std::int64_t end, float ratio);
    // `max` when `min` is above it.
    static std::int64_t ClampLong(std::int64_t v, std::int64_t min, std::int64_t max);
};

}  // namespace PjSystem

namespace Kestrune {

class ExtraCalculation {
public:
    // How far something that moves evenly for `allTime` has come.
    static float Liner(float distance, float allTime, float nowTime);
    static Vec3 Liner(Vec3 start, Vec3 end, float allTime, float nowTime);
    // The place on a Bezier curve with any number of points.
    static Vec3 BezenV3(std::span<const Vec3> points, float timeMax, float nowTime);
    // The angle between two directions, in degrees.
    static float VecToVecAngle2D(Vec2 a, Vec2 b);
};

}  // namespace Kestrune

namespace Kd521 {

class PjFloatExtension {
public:
    static constexpr float EPSILON = 0.001F;
    static bool IsSameEpsilon(float a, float b, float epsilon = EPSILON);
};

class LongExtension {
public:
    static std::string ToCommaSeparatedString(std::int64_t n);
    static std::int64_t AtLeast(std::int64_t v, std::int64_t min) { return v < min ? min : v; }
    static std::int64_t AtMost(std::int64_t v, std::int64_t max) { return v > max ? max : v; }
    static std::int64_t Clamp(std::int64_t v, std::int64_t min, std::int64_t max) {
        return AtMost(AtLeast(v, min), max);
    }
};

class VectorExtension {
public:
    static float GetLength(Vec3 v);
};

}  // namespace Kd521
