#include <limits>
#include <vector>

#include <gtest/gtest.h>

#include "core/rules/Missions.h"
#include "core/rules/Spins.h"

namespace {

constexpr auto MOST_CHIPS = std::numeric_limits<std::int64_t>::max();

TEST(SpinRules, HoldLargeAmounts) {
    EXPECT_EQ(rules::PercentOf(150, 33), 49);
    EXPECT_EQ(rules::PercentOf(900'000'000'000'000'000, 250), 2'250'000'000'000'000'000);
    EXPECT_EQ(rules::PercentOf(MOST_CHIPS, 101), MOST_CHIPS);

    const struct { std::int64_t win, bet; std::int32_t level; } rows[] = {
        {499, 100, 0}, {500, 100, 1}, {1'500, 100, 2}, {3'000, 100, 3}, {100, 0, 0}, {MOST_CHIPS, MOST_CHIPS / 2, 0},
    };
    for (const auto& row : rows) EXPECT_EQ(rules::WinLevel(row.win, row.bet), row.level) << row.win;
}

TEST(SpinRules, GiveFreeSpinsBeyondTheTable) {
    const std::vector<std::int32_t> table = {0, 0, 0, 8, 12};
    EXPECT_EQ(rules::FreeSpins(table, 2), 0);
    EXPECT_EQ(rules::FreeSpins(table, 3), 8);
    EXPECT_EQ(rules::FreeSpins(table, 100), 12);
    EXPECT_EQ(rules::FreeSpins(table, -1), 0);
    EXPECT_EQ(rules::FreeSpins({}, 3), 0);
}

TEST(MissionRules, CountWhatTheRestrictionLets) {
    using Type = rules::MissionType;
    using Only = rules::MissionRestriction;
    constexpr std::int64_t WIN = 70, DEALT = 4;
    const struct { Type type; Only only; std::int64_t paid, free; } rows[] = {
        {Type::SPIN, Only::NULL_, 1, 1},         {Type::SPIN, Only::FREE_SPIN, 0, 1},
        {Type::SPIN, Only::MAX_BET, 1, 1},       {Type::PAYOUT, Only::NULL_, WIN, WIN},
        {Type::PAYOUT, Only::FREE_SPIN, 0, WIN}, {Type::PAYOUT, Only::BONUS_GAME, 0, 0},
        {Type::PAYOUT, Only::ON_PAYLINE, 0, 0},  {Type::LINE, Only::FREE_SPIN, DEALT, DEALT},
        {Type::SYMBOL, Only::NULL_, 0, 0},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(rules::SpinProgress(row.type, row.only, WIN, DEALT, false), row.paid) << &row - rows;
        EXPECT_EQ(rules::SpinProgress(row.type, row.only, WIN, DEALT, true), row.free) << &row - rows;
    }
}

TEST(MissionRules, EndAtAHundredPercent) {
    EXPECT_EQ(rules::ProgressPercent(1, 4), 25);
    EXPECT_EQ(rules::ProgressPercent(1'500, 1'000), 100);
    EXPECT_EQ(rules::ProgressPercent(0, 0), 0);
    EXPECT_EQ(rules::ProgressPercent(1, 0), 100);
}

}  // namespace
