/*
 * Pins the generator's numbers for one seed and checks the ends and the spread of its ranges.
 */
#include "engine/Random.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

namespace engine {
namespace {

TEST(Random, ASeedGivesTheSameNumbersForEver) {
    Random random(7);
    // Braces evaluate the calls from left to right; function arguments would have no fixed order.
    const std::int32_t first[] = {random.Range(0, 1000), random.Range(0, 1000), random.Range(0, 1000)};
    // Players keep what was laid out by these numbers.
    EXPECT_THAT(first, testing::ElementsAre(389, 16, 900));
    random.Seed(7);
    EXPECT_EQ(random.Range(0, 1000), first[0]);
}

TEST(Random, RangesReachTheirEnds) {
    constexpr std::int32_t LOWEST = std::numeric_limits<std::int32_t>::min();
    constexpr std::int32_t HIGHEST = std::numeric_limits<std::int32_t>::max();
    Random random;
    int counts[6] = {};
    // The upper end is excluded: -2 to 3, shifted by 2, gives the indices 0 to 5.
    for (int i = 0; i < 60'000; ++i) ++counts[random.Range(-2, 4) + 2];
    for (const int count : counts) EXPECT_NEAR(count, 10'000, 600);

    bool negative = false;
    bool positive = false;
    for (int i = 0; i < 200; ++i) {
        // This span doesn't fit into a signed 32-bit number.
        const std::int32_t number = random.Range(LOWEST, HIGHEST);
        (number < 0 ? negative : positive) = true;
        const float real = random.Range(-1.0f, 1.0f);
        ASSERT_TRUE(real >= -1 && real <= 1) << real;
    }
    EXPECT_TRUE(negative && positive);
    // An empty or reversed range gives its first argument.
    EXPECT_EQ(random.Range(5, 5), 5);
    EXPECT_EQ(random.Range(5, -5), 5);
}

}  // namespace
}  // namespace engine
