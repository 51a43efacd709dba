/*
 * Checks the arithmetic helpers: weighted lots, Bezier curves, interpolation of amounts, picks of
 * distinct numbers, angles, and the step counter. Most expectations are exact values that can be
 * worked out by hand. Where the result is random, the tests check what has to hold for any draw,
 * and seeded picks are compared with fixed sequences.
 */
#include <limits>
#include <numeric>

#include <gtest/gtest.h>

#include "core/LotUtil.h"
#include "core/MathUtil.h"
#include "core/Step.h"

using namespace PjSystem;

namespace {

// A double holds each whole number only up to 2^53, so amounts of this size show a loss that
// smaller ones would hide.
constexpr auto MOST = std::numeric_limits<std::int64_t>::max();

TEST(Lottery, GivesEachTargetItsShare) {
    LotUtil<std::string> lottery;
    EXPECT_EQ(lottery.Lot(), "");
    // Without a weight a target counts as 1, and weights of 0 or less take no place. The total is
    // 4: place 0 belongs to "first", places 1 to 3 to "third".
    lottery.Add("first");
    lottery.Add(0, "never");
    lottery.Add(-5, "never");
    lottery.Add(3, "third");
    EXPECT_EQ(lottery.TargetAt(0), "first");
    EXPECT_EQ(lottery.TargetAt(1), "third");
    EXPECT_EQ(lottery.TargetAt(3), "third");
    EXPECT_EQ(LotTarget(5, 2).ToString(), "5:2");
    for (int i = 0; i < 100; ++i) EXPECT_NE(lottery.Lot(), "never");
}

TEST(MathUtil, FindsPlacesOnCurves) {
    const Vec3 a(0, 0, 5), b(1, 0, 5), c(2, 0, 5), d(3, 0, 5);
    // The points lie at z = 5, yet the result has z = 0: the curves are worked out in the plane.
    EXPECT_EQ(MathUtil::GetBezierPosition(a, b, c, d, 1), Vec3(3, 0, 0));
    EXPECT_EQ(MathUtil::GetPointAtTime(a, b, c, d, 0), Vec3(0, -0.15F, 0));
    EXPECT_NEAR(MathUtil::CalcT(a, b, c, d, 10, 0.33F), 0.33F, 1e-5);
    // A curve without length, or one measured in 0 steps as below, gives the share back unchanged.
    EXPECT_EQ(MathUtil::CalcT(a, a, a, a, 10, 0.4F), 0.4F);
    EXPECT_EQ(MathUtil::CalcT(a, b, c, d, 0, 0.4F), 0.4F);

    // Evenly spaced on a curve that starts slowly.
    float before = 0;
    for (int i = 1; i <= 10; ++i) {
        // With three equal points x is 3t^3, so t = 0.5 would reach only 0.375. CalcT has to find
        // the t at which each tenth adds about 0.3.
        const float t = MathUtil::CalcT(a, a, a, d, 200, static_cast<float>(i) / 10);
        const float x = MathUtil::GetBezierPosition(a, a, a, d, t).x;
        EXPECT_NEAR(x - before, 0.3F, 0.01F);
        before = x;
    }
}

TEST(MathUtil, CountsAmountsToTheLastChip) {
    // As a float, 0.1F is slightly more than 0.1 and would give about 1.5 million too much for
    // 10^15; the exact 10^14 is expected. From -5 to 5 a quarter of the way is -2.5, which becomes
    // -2.
    const struct {
        std::int64_t start, last;
        float t;
        std::int64_t amount;
    } rows[] = {
        {0, 100, 0.5F, 50},   {0, MOST, 1, MOST},
        {MOST, 0, 0, MOST},   {MOST - 10, MOST, 0.5F, MOST - 5},
        {-5, 5, 0.25F, -2},   {0, 1'000'000'000'000'000, 0.1F, 100'000'000'000'000},
        {0, MOST, 1e-20F, 0},
    };
    for (const auto& row : rows) EXPECT_EQ(MathUtil::LerpDecimal(row.start, row.last, row.t), row.amount);
    // One and a half times MOST does not fit into 64 bits.
    EXPECT_THROW(MathUtil::LerpDecimal(0, MOST, 1.5F), Error);
    EXPECT_EQ(MathUtil::GetLongDigits(0), 1);
    EXPECT_EQ(MathUtil::GetLongDigits(-10), 2);
    EXPECT_EQ(MathUtil::GetLongDigits(MOST), 19);
    EXPECT_EQ(MathUtil::ClampLong(5, 10, 3), 3);
}

TEST(MathUtil, PicksDistinctNumbers) {
    // Both bounds belong to the range, so five distinct numbers from 0 to 4 are all of them and a
    // sixth cannot be found.
    auto all = MathUtil::GetRandomNumbers(0, 4, 5);
    std::ranges::sort(all);
    EXPECT_EQ(all, (std::vector{0, 1, 2, 3, 4}));
    EXPECT_THROW(MathUtil::GetRandomNumbers(0, 4, 6), ArgumentError);
    EXPECT_THROW(MathUtil::GetRandomNumbers(0, 4, -1), ArgumentError);
    EXPECT_TRUE(MathUtil::GetRandomNumbers(4, 0, 0).empty());
}

// The pieces of a puzzle that a player owns follow from the seed alone: an update must never change them.
TEST(MathUtil, PicksTheSameNumbersForASeedForEver) {
    // With a seed, asking for more numbers than the range holds does not throw but goes on past
    // its upper end.
    EXPECT_EQ(MathUtil::GetRandomNumbers(0, 0, 2, 99), (std::vector{0, 1}));
    EXPECT_EQ(MathUtil::GetRandomNumbers(0, 8, 9, 12345), (std::vector{2, 6, 0, 1, 3, 5, 7, 8, 4}));
    const auto five = MathUtil::GetRandomNumberList(0, 8, 5, 12345);
    const auto six = MathUtil::GetRandomNumberList(0, 8, 6, 12345);
    // A larger count only adds to the end, so numbers picked earlier stay the same when more are
    // asked for.
    EXPECT_TRUE(std::ranges::equal(five, std::span(six).first(5)));
}

TEST(ExtraCalculation, MovesAndMeasures) {
    EXPECT_FLOAT_EQ(ExtraCalculation::Liner(10, 2, 1), 5);
    // Time 9 is past the duration of 2, and the movement stays at its end.
    EXPECT_EQ(ExtraCalculation::Liner(Vec3(0), Vec3(4, 2, 0), 2, 9), Vec3(4, 2, 0));
    const std::vector<Vec3> points{Vec3(0), Vec3(1, 2, 0), Vec3(2, 0, 0)};
    // Halfway the weights are 1/4, 1/2 and 1/4: x is 0.5 + 0.5 and y is 1.
    EXPECT_EQ(ExtraCalculation::BezenV3(points, 2, 1), Vec3(1, 1, 0));
    EXPECT_EQ(ExtraCalculation::BezenV3({}, 2, 1), Vec3(0));
    EXPECT_NEAR(ExtraCalculation::VecToVecAngle2D({1, 0}, {0, 3}), 90, 1e-4);
    EXPECT_NEAR(ExtraCalculation::VecToVecAngle2D({1, 0}, {-1, 0}), 180, 1e-4);
    // A vector of length 0 has no direction; the result is 90 and not NaN.
    EXPECT_NEAR(ExtraCalculation::VecToVecAngle2D({1, 0}, {0, 0}), 90, 1e-4);
    // Half the way is the sine of 45 degrees, 0.7071 of 100.
    EXPECT_NEAR(MathUtil::SinLerp(std::int64_t{0}, std::int64_t{100}, 0.5F), 70.71, 0.01);
    EXPECT_TRUE(PjFloatExtension::IsSameEpsilon(1, 1.0009F));
    EXPECT_FALSE(PjFloatExtension::IsSameEpsilon(1, 1.002F));
}

TEST(Step, StartsOverWithEachStep) {
    enum class Door { Closed, Opening, Open };
    Step<Door> door(Door::Opening);
    EXPECT_TRUE(door.IsPrev(Door::Closed));
    EXPECT_EQ(door.DecCount(), -1);
    door.set_time(2);
    door.set_subStep(4);
    door.IncSubCount();
    // A new substep sets its own counter back to 0 and remembers the 4, but leaves count and time
    // of the step alone.
    door.set_subStep(door.subStep() + 1);
    EXPECT_TRUE(door.IsSubPrev(4));
    EXPECT_EQ(door.subCount(), 0);
    EXPECT_EQ(door.count(), -1);
    EXPECT_EQ(door.time(), 2);

    // Setting the step that is already active still starts it over: the counter, the time and both
    // substeps go back to 0.
    door.set_step(Door::Opening);
    EXPECT_TRUE(door.IsStep(Door::Opening) && door.IsPrev(Door::Opening));
    EXPECT_TRUE(door.IsSubStep(0) && door.IsSubPrev(0));
    EXPECT_EQ(door.count(), 0);
    EXPECT_EQ(door.time(), 0);
}

}  // namespace
