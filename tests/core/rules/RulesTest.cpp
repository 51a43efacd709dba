/*
 * Checks the arithmetic of spins, missions and bonus games as plain functions: numbers and names
 * go in, and a win, a count or a percentage comes out. The tests are mostly tables of rows, and a
 * failing row is named by its values or its index. Amounts near the largest 64-bit number appear
 * among them, since a product may leave the range even where the result fits or has to be capped.
 */
#include <limits>
#include <vector>

#include <gtest/gtest.h>

#include "core/JsonText.h"
#include "core/rules/BonusGames.h"
#include "core/rules/Missions.h"
#include "core/rules/Spins.h"

namespace {

constexpr auto MOST_CHIPS = std::numeric_limits<std::int64_t>::max();

TEST(SpinRules, HoldLargeAmounts) {
    // 49.5 is rounded down.
    EXPECT_EQ(rules::PercentOf(150, 33), 49);
    // The product before the division, 2.25e20, exceeds 64 bits, though the result fits.
    EXPECT_EQ(rules::PercentOf(900'000'000'000'000'000, 250), 2'250'000'000'000'000'000);
    // A result that does not fit stops at the largest amount.
    EXPECT_EQ(rules::PercentOf(MOST_CHIPS, 101), MOST_CHIPS);

    // The levels begin at 5, 15 and 30 times the bet, so 499 on 100 is still level 0. A bet of
    // zero gives level 0 too. In the last row the win is about twice the bet, but five times that
    // bet would overflow.
    const struct {
        std::int64_t win, bet;
        std::int32_t level;
    } rows[] = {
        {499, 100, 0},   {500, 100, 1}, {1'500, 100, 2},
        {3'000, 100, 3}, {100, 0, 0},   {MOST_CHIPS, MOST_CHIPS / 2, 0},
    };
    for (const auto& row : rows) EXPECT_EQ(rules::WinLevel(row.win, row.bet), row.level) << row.win;
}

TEST(SpinRules, GiveFreeSpinsBeyondTheTable) {
    const std::vector<std::int32_t> table = {0, 0, 0, 8, 12};
    EXPECT_EQ(rules::FreeSpins(table, 2), 0);
    EXPECT_EQ(rules::FreeSpins(table, 3), 8);
    // An index beyond the table takes its last entry; a negative one or an empty table gives 0.
    EXPECT_EQ(rules::FreeSpins(table, 100), 12);
    EXPECT_EQ(rules::FreeSpins(table, -1), 0);
    EXPECT_EQ(rules::FreeSpins({}, 3), 0);
}

TEST(MissionRules, CountWhatTheRestrictionLets) {
    using Type = rules::MissionType;
    using Only = rules::MissionRestriction;
    // The two numbers differ, so a row shows which of them was counted.
    constexpr std::int64_t WIN = 70, DEALT = 4;
    // The last two columns are the progress in a paid and in a free spin. A spin counts 1 and a
    // payout counts the win, and for these two FREE_SPIN turns the paid column to 0.
    const struct {
        Type type;
        Only only;
        std::int64_t paid, free;
    } rows[] = {
        {Type::SPIN, Only::NULL_, 1, 1},         {Type::SPIN, Only::FREE_SPIN, 0, 1},
        {Type::SPIN, Only::MAX_BET, 1, 1},       {Type::PAYOUT, Only::NULL_, WIN, WIN},
        {Type::PAYOUT, Only::FREE_SPIN, 0, WIN}, {Type::PAYOUT, Only::BONUS_GAME, 0, 0},
        {Type::PAYOUT, Only::ON_PAYLINE, 0, 0},  {Type::LINE, Only::FREE_SPIN, DEALT, DEALT},
        {Type::SYMBOL, Only::NULL_, 0, 0},
    };
    for (const auto& row : rows) {
        // The pointer difference is the row's index, printed when the check fails.
        EXPECT_EQ(rules::SpinProgress(row.type, row.only, WIN, DEALT, false), row.paid) << &row - rows;
        EXPECT_EQ(rules::SpinProgress(row.type, row.only, WIN, DEALT, true), row.free) << &row - rows;
    }
}

TEST(MissionRules, CountLargerWinsForSmallerOnes) {
    const struct {
        const char* wanted;
        // A win of level 2 counts for BIG and MEGA but not for EPIC. An empty name matches no
        // level.
        std::int64_t counts[4];  // by the win's level
    } rows[] = {{"BIG", {0, 1, 1, 1}}, {"MEGA", {0, 0, 1, 1}}, {"EPIC", {0, 0, 0, 1}}, {"", {0, 0, 0, 0}}};
    for (const auto& row : rows) {
        for (std::int32_t level = 0; level < 4; ++level)
            EXPECT_EQ(rules::BigWinProgress(row.wanted, level), row.counts[level]) << row.wanted << level;
    }
}

TEST(MissionRules, EndAtAHundredPercent) {
    EXPECT_EQ(rules::ProgressPercent(1, 4), 25);
    EXPECT_EQ(rules::ProgressPercent(1'500, 1'000), 100);
    // With nothing required, no progress is 0 percent and any progress at all is the full 100.
    EXPECT_EQ(rules::ProgressPercent(0, 0), 0);
    EXPECT_EQ(rules::ProgressPercent(1, 0), 100);
}

// "N50" is a card of 50 percent, "M2" one that doubles. One number stands in quotes, as an edited table may
// have it.
rules::BonusRules BonusOf(const std::string& family, std::int32_t setNum, std::int32_t pickMax) {
    // Doubled braces are literal ones for fmt. The types are given by name in some cards and by
    // number in others, 1 for NORMAL and 2 for MULTI, and both have to be read alike.
    return rules::ReadBonusRules(*PjSystem::ReadJson(fmt::format(
        R"({{"family": "{}", "param": {{"setNum": {}, "pickMax": {}, "defines": {{
            "N50": {{"type": "NORMAL", "value": 50}}, "N100": {{"type": 1, "value": 100}},
            "N150": {{"type": "NORMAL", "value": 150}}, "N250": {{"type": "NORMAL", "value": "250"}},
            "M2": {{"type": "MULTI", "value": 2}}, "M3": {{"type": 2, "value": 3}},
            "WRONG": {{"type": "WRONG"}}}}}}}})",
        family, setNum, pickMax)));
}

TEST(BonusRules, PayEachFamilyInItsWay) {
    // First row: 250 and 150 percent of 1000 make 4000, and M3 triples the sum although it came
    // before N150; WRONG ends the game, so N100 is not paid. With pickMax 3, three picks count and
    // WRONG does not end them: 50 * 2 = 100. CHIPS_MULTIPLIER pays 150 * 3 and ignores the later
    // cards. CONCENTRATION pays pairs: 1000 + 500, doubled by M2, is 3000. In its set of three
    // without a pair, N50 comes last and is paid as 50 * 2 * 3 = 300.
    const struct {
        const char* family;
        std::int32_t setNum, pickMax;
        std::vector<std::string> results;
        std::int64_t bet, win;
    } rows[] = {
        {"OPEN_CARD", 6, 0, {"N250", "M3", "N150", "WRONG", "N100"}, 1000, 12'000},
        {"OPEN_CARD", 6, 0, {"N150", "N150"}, 1, 2},                    // each is rounded for itself
        {"OPEN_CARD", 6, 0, {"N50", "WRONG", "WRONG"}, 100, 50},        // nothing is left to win
        {"OPEN_CARD", 6, 3, {"WRONG", "N50", "M2", "N100"}, 100, 100},  // picks that go on
        {"OPEN_CARD", 6, 3, {"N50"}, 100, 50},
        {"OPEN_CARD", 6, 0, {}, 100, 0},
        {"OPEN_CARD", 6, 0, {"N250", "M3"}, MOST_CHIPS, MOST_CHIPS},
        {"CHIPS_MULTIPLIER", 6, 0, {"N150", "M3", "N250", "M2"}, 100, 450},
        {"CONCENTRATION", 6, 2, {"N100", "N50", "M2", "N100", "N50", "WRONG"}, 1000, 3000},
        {"CONCENTRATION", 6, 3, {"N50", "N50", "N50", "M2"}, 100, 150},  // the third makes two pairs more
        {"CONCENTRATION", 3, 3, {"M2", "M3", "N50"}, 100, 300},          // the last card counts
        {"CONCENTRATION", 3, 3, {"N50", "N100", "M3"}, 100, 3},
        {"CONCENTRATION", 6, 1, {"N150", "WRONG", "N150"}, 1, 1},
        {"unknown", 6, 0, {"N50"}, 100, 0},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(rules::BonusWin(BonusOf(row.family, row.setNum, row.pickMax), row.results, row.bet),
                  row.win)
            << &row - rows;
    }
}

}  // namespace
