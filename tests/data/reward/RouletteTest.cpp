// The table of the bonus roulette, and what a spin is worth.
#include "data/reward/BonusRouletteDataManager.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using Roulette = DataTest;
using Type = BonusRouletteParamData::TYPE;

// Reads a flat table in which the order of rows carries the structure, and works out the worth of
// a spin. A ROOT row opens a roulette, and the SCALE and REWARD rows below it are its pieces until
// the next ROOT; lookups then go by roulette, type and name.
TEST_F(Roulette, HasThePiecesBelowItsRow) {
    // The piece named lost stands above the first ROOT and belongs to no roulette. The second A
    // keeps its row's 7 to itself but adds x5 to the pieces of the first, which makes two SCALE
    // pieces; B's x3 must not replace A's.
    tables["bonusRoulette/bonusRouletteParam"] = R"([
        {"dataType": "SCALE", "name": "lost"},
        {"dataType": "ROOT", "name": "A", "canRespin": true, "requiredGemForRespin": 50, "respinMultiplier": 2},
        {"dataType": "SCALE", "name": "x3", "locName": "s1", "value": 3}, {"name": "?"}, {"dataType": "OTHER", "name": "?"},
        {"dataType": "REWARD", "name": "1000", "locName": "r1", "value": 1000, "isRare": true},
        {"dataType": "ROOT", "name": "B"}, {"dataType": "SCALE", "name": "x3", "locName": "b1"},
        {"dataType": "ROOT", "name": "A", "respinMultiplier": 7}, {"dataType": "SCALE", "name": "x5", "value": 5}])";
    Load<BonusRouletteDataManager>();
    const auto roulette = BonusRouletteDataManager::GetBonusRouletteParam("A");
    EXPECT_EQ(roulette.respinParam().respinMultiplier(), 2) << "the first row of a name counts";
    EXPECT_EQ(roulette.respinParam().requiredGemForRespin(), 50);
    ASSERT_EQ(roulette.GetRouletteParam(Type::SCALE).size(), 2U);
    EXPECT_EQ(roulette.GetRouletteParam(Type::SCALE)[1].id(), "x5");
    EXPECT_EQ(roulette.GetRouletteParam(Type::SCALE, "x3").locName(), "s1");
    EXPECT_TRUE(roulette.GetRouletteParam(Type::REWARD, "1000").isRare());
    // The name exists, but as a SCALE: the type is part of the key.
    EXPECT_FALSE(roulette.GetRouletteParam(Type::REWARD, "x3"));
    EXPECT_TRUE(BonusRouletteDataManager::GetBonusRouletteParam("?").paramList().empty());
}

// The percentage is taken of the product, not of the chips alone: 1000 * 3 = 3000, and 10 % more
// is 3300. 1001 with 12.5 % gives 1126.125, paid as 1126. The last total lies above 2^53, from
// where a double no longer holds every integer.
TEST_F(Roulette, PaysChipsTimesMultiplierAndWhatTheRankAdds) {
    const struct {
        std::int64_t chips, scale;
        const char* bonus;
        std::int64_t total;
    } rows[] = {
        {1000, 3, "10", 3300},
        {1000, 3, "0", 3000},
        {1001, 1, "12.5", 1126},
        {500'000'000'000'003, 20, "10", 11'000'000'000'000'066},
    };
    for (const auto& row : rows) {
        const BonusRouletteSpinResultParam result(
            fmt::format(R"({{"REWARD": {{"value": {}}}, "SCALE": {{"value": {}}}}})", row.chips, row.scale));
        const VIPRankParamData rank(std::string(R"({"loginBonus": )") + row.bonus + "}");
        EXPECT_EQ(result.GetTotalReward(rank), row.total);
    }
}

}  // namespace
}  // namespace Kd521
