// Machines on the client: their tables, random grids to spin past, sounds, false grids, and what a result is
// looked at for.
#include "data/battle/ItemSymbolDataManager.h"
#include "data/slot/DummyResultGenerator.h"
#include "data/slot/SlotBetDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/SlotMachineParamHandler.h"
#include "data/slot/SpinResultUtil.h"
#include "tests/data/slot/SlotTest.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The fixture loads the shipped machine and bet tables, so its tests judge the real data and fail
// when an edit breaks it. Both tables are in place before the two managers load.
class MachineTables : public SlotTest {
protected:
    MachineTables() {
        for (const char* const path : {"slot/machine/slotParam_001", "slot/bet/betPriceList"}) {
            tables[path] = Shipped(path);
        }
        Load<SlotMachineDataManager>();
        Load<SlotBetDataManager>();
    }
};

TEST_F(MachineTables, LeaveOutAMachineThatCannotTurn) {
    const LogCatcher log;
    // A reference, so it shows the dictionary as it is after each rebuild below. The count and the
    // first ID are copied, as clearing the dictionary takes its keys away.
    const auto& machines = SlotMachineDataManager::GetAllSlotMachineParam();
    const std::size_t all = machines.size();
    const std::string first = machines.begin()->first;
    for (const char* const columns : {"0", "-5", "2000000000"}) {
        std::string table = Shipped("slot/machine/slotParam_001");
        const std::string key = "\"column\":";
        // The edit hits the first "column" in the text, from behind its colon to the next comma or
        // brace. The machine found missing is the first in the dictionary, so the first machine in
        // the text has to come first there as well.
        const auto at = table.find(key) + key.size();
        table.replace(at, table.find_first_of(",}", at) - at, columns);
        SlotMachineDataManager::instance()->ClearAllDic();
        SlotMachineDataManager::instance()->CreateDic(0, *ReadJson(table));
        EXPECT_EQ(machines.size(), all - 1) << columns;
        EXPECT_FALSE(machines.contains(first));
    }
}

TEST_F(MachineTables, HoldTogether) {
    const auto& machines = SlotMachineDataManager::GetAllSlotMachineParam();
    // Battle machines are in the table but not among the IDs for free play. At least one other
    // machine has to exist, or the comparison would be between nothing and nothing.
    const auto battles = std::ranges::count_if(
        machines, [](const auto& entry) { return entry.second.basic().isBattleSlot(); });
    ASSERT_GT(std::ssize(machines), battles);
    EXPECT_EQ(std::ssize(SlotMachineDataManager::GetAllEnableFreePlaySlotIDs()),
              std::ssize(machines) - battles)
        << "battles are fought in stages only";
    for (const auto& [slotID, machine] : machines) {
        SCOPED_TRACE(slotID);
        EXPECT_NE(Rododivi_Name_Type::NAME_TO_ID(slotID), Rododivi_Name_Type::ID::NONE);
        const auto bets = SlotBetDataManager::GetSlotBetListParam(machine.bet()).bets();
        ASSERT_FALSE(bets.empty());
        for (std::size_t i = 1; i < bets.size(); ++i) EXPECT_GT(bets[i].price(), bets[i - 1].price());

        // Whatever is drawn can be shown and paid.
        for (const char* const reelName : {"DEFAULT", "FREE_SPIN"}) {
            const SlotReelSchemaParam schema = machine.reels().Get(reelName).schema();
            for (const RateParam rate : machine.rates()) {
                SlotMachineParamHandler handler(machine, rate.val());
                handler.ChangeReel(reelName);
                // The grids are random, so each pair of reel and rate is drawn twenty times. An
                // empty name would mean a symbol without a sprite, as GetSymbolSpriteName gives
                // for an unknown ID.
                for (int i = 0; i < 20; ++i) {
                    const auto sprites = handler.GetReelPanel();
                    ASSERT_EQ(std::ssize(sprites), schema.row() * schema.column());
                    EXPECT_THAT(sprites, testing::Each(testing::Ne("")));
                }
            }
            for (const auto& line : GridRules::ToPayLineList(machine.reels().Get(reelName))) {
                ASSERT_EQ(std::ssize(line), schema.column());
                for (std::int32_t column = 0; column < schema.column(); ++column) {
                    // A line holds one row for each column, and cells are numbered row by row.
                    // With two columns, the line [2, 2] runs through cells 2 * 2 + 0 = 4 and 2 * 2
                    // + 1 = 5.
                    const std::int32_t row = line[static_cast<std::size_t>(column)];
                    EXPECT_FALSE(machine.reels().Get(reelName).IsInvalidCell(row * schema.column() + column));
                }
            }
        }
    }
    EXPECT_TRUE(SlotMachineDataManager::GetSlotMachineParam("SLOT_000").isEmpty());
}

// Two columns of three rows. TALL starts at the first row, wherever it is drawn.
constexpr auto SMALL = R"({"slotID": "S",
    "reels": {"DEFAULT": {"schema": {"row": 3, "column": 2, "paylines": [[0, 0], [2, 2]]}, "rates": {
        "tall": {"rates": [{"rates": [{"val": "TALL", "rate": 1}]},
                           {"rates": [{"val": "A", "rate": 1}, {"val": "B", "rate": 0}]}]},
        "free": {"rates": [{"rates": [{"val": "A", "rate": 1}]},
                           {"rates": [{"val": "F", "rate": 1}, {"val": "A", "rate": 9}]}]}}}},
    "symbols": {"define": {"A": {"payTable": {"2": 5}}, "B": {}, "F": {"option": {"counter": "FREE_SPIN"}}, "T": {}},
                "extend": {"A": {"id": 1, "define": "A", "num": 1, "sprite": "a"},
                           "B": {"id": 2, "define": "B", "num": 1, "sprite": "b"},
                           "F": {"id": 3, "define": "F", "num": 1, "sprite": "f"},
                           "TALL": {"id": 4, "define": "T", "num": 1, "sprite": "t", "vertical": 2, "fix": true}}},
    "counters": {"FREE_SPIN": {"threshold": 3}}, "freeSpin": {"counter": "FREE_SPIN", "spinsTable": [0, 0, 0, 8, 12]}})";

TEST(SlotMachineParamHandler, DrawsGridsToSpinPast) {
    SlotMachineParamHandler handler(SlotMachineParam(SMALL), "tall");
    handler.ChangeReel("DEFAULT");
    // Weights of 1 and 0 leave one choice for each column, so the random grid is known beforehand.
    // TALL fills the first column through all three rows, though it is two high, and the second
    // column shows A.
    EXPECT_THAT(handler.GetReelPanel(), ElementsAre("t", "a", "t", "a", "t", "a"))
        << "also where it is drawn beyond its own place";
    // With this rate the second column draws F or A at 1 to 9, so the check looks at a cell of the
    // first column, where A is the one choice.
    handler.set_machineRateID("free");
    EXPECT_EQ(handler.GetReelPanel()[0], "a");
    // An unknown rate is accepted here and fails when a grid is drawn.
    handler.set_machineRateID("none");
    EXPECT_THROW(handler.GetReelPanel(), ArgumentError);

    EXPECT_EQ(handler.GetSymbolSpriteName(9), "");
    EXPECT_FALSE(handler.GetExtendSymbolbySprite("x"));
    EXPECT_EQ(handler.GetDefinedSymbolbySprite("a").payTable().ToJSON(), R"({"2":5})");
    handler.SetBlackList({"B", "B", "unknown"});
    EXPECT_TRUE(handler.InBlackList("b") && !handler.InBlackList("a"));
}

TEST(SlotMachineParamHandler, ChoosesTheSoundsOfStops) {
    SlotMachineParamHandler handler(SlotMachineParam(SMALL), "free");
    handler.ChangeReel("DEFAULT");
    const auto sounds = [&](const SlotGrid& grid) {
        std::string all;
        for (const auto& [column, names] : handler.GetStopSEs(grid))
            all += fmt::format("{} {} ", column, fmt::join(names, "+"));
        return all;
    };
    EXPECT_EQ(sounds({3, 1, 1, 1, 1, 1}), "0 SD_SCATTER01 ");
    // The number in the name follows the running total of F, which has ID 3: two in column 0, then
    // the third in column 1, which reaches the threshold.
    EXPECT_EQ(sounds({3, 1, 3, 1, 1, 3}), "0 SD_SCATTER02 1 SD_SCATTER03 ");
    EXPECT_EQ(sounds({1, 3, 1, 1, 1, 1}), "") << "after the last column there is nothing to hope for";
}

TEST(DummyResults, HideWhatIsToCome) {
    const SlotGrid grid = {1, 2, 3, 4, 5, 6, 7, 8, 9};
    using Ninja = DummyResultGeneratorTorvaneNinja01;
    EXPECT_THAT(Ninja::GetDummyResultSymbolList({1, 2, 3, 4}, {1, 3}, 1), ElementsAre(3, 11, 4, 11));
    // In three columns, cell 3 lies in column 0 and cells 1 and 7 in column 1. A column with such
    // cells needs one more than it has, an empty one needs none: 1 + 1, 2 + 1 and 0.
    EXPECT_THAT(Ninja::GetNeedDummyNumList({1, 3, 7}, 3), ElementsAre(2, 3, 0));
    for (int i = 0; i < 200; ++i) {
        // Here the list is a number of cells for each column, 1 + 3 + 0 = 4, in the form that
        // GetNeedDummyNumList returns. The picks are random, hence the 200 rounds.
        const CellList forWild = Ninja::GetDummySymbolListForWild({1, 3, 0}, 3, 3);
        EXPECT_EQ(forWild.size(), 4U);
        const CellList random = Ninja::GetDummySymbolListRandom(grid, 3, 3);
        EXPECT_TRUE(random.size() >= 2 && random.size() <= 7);
        for (const auto& cells : {forWild, random}) {
            EXPECT_THAT(cells, testing::Each(testing::AllOf(testing::Ge(0), testing::Lt(9))));
            // A set drops doubles, so equal sizes mean that no cell was picked twice.
            EXPECT_EQ(std::set(cells.begin(), cells.end()).size(), cells.size());
        }
    }
    EXPECT_THAT(DummyResultGeneratorROrevirIze01::GetDummyResultSymbolList(grid, {4, 8}),
                ElementsAre(1, 2, 18, 4, 11, 6, 7, 8, 11));
}

class SpinResults : public SlotTest {
protected:
    SpinResults() {
        tables["slot/machine/slotParam_001"] = fmt::format("[{}]", SMALL);
        tables["Item/ItemSymbolData"] =
            R"([{"symbolID": "B", "itemID": "I", "baseScale": 2, "freeSpinScale": 3}])";
        Load<SlotMachineDataManager>();
        Load<ItemSymbolDataManager>();
        Stage().StartFreePlayMode("S");
    }
};

TEST_F(SpinResults, AreLookedAtOnce) {
    const auto handler = Add<SpinResultHandler>();
    Frame();
    const SlotSpinResultParam result(
        R"({"reels": [[1, 1, 3, 2, 2, 1], [2, 2, 2, 2, 2, 2]], "payout": 5, "counters": {"FREE_SPIN": 4}})");
    handler->CreateResult(FreeSpinState::ID::NORMAL, result, 0);
    EXPECT_THAT(handler->completePayLineList(), ElementsAre(0));
    EXPECT_THAT(handler->freeSpinSymbolList(), ElementsAre(2));
    EXPECT_EQ(handler->mostCollectedSymbolDefine(), "A");
    EXPECT_EQ(handler->payout(), 5);
    EXPECT_EQ(handler->freeSpinSymbolNum(), 4);
    EXPECT_EQ(handler->GetFreeSpinNum(4), 12);
    handler->CreateResult(FreeSpinState::ID::NORMAL, result, 2);
    EXPECT_THAT(handler->completePayLineList(), ElementsAre(0)) << "there is no such grid";
    // Grid 1 is all B, which has no pay table, so neither line completes.
    handler->CreateResult(FreeSpinState::ID::NORMAL, result, 1);
    EXPECT_THAT(handler->completePayLineList(), IsEmpty());
}

TEST_F(SpinResults, CountAttackSymbols) {
    const SlotMachineParam machine = SlotMachineDataManager::GetSlotMachineParam("S");
    const auto attack = [&](const SlotGrid& grid, bool isFreeSpin) {
        return SpinResultUtil::GetCollectedAttackSymbolNum(machine, grid, {"B"}, isFreeSpin);
    };
    EXPECT_EQ(attack({2, 2, 1, 1, 1, 2}, false), 6);
    // Three B at the base scale 2 make 6, and a free spin multiplies that by its own scale: 3 * 2
    // * 3 = 18.
    EXPECT_EQ(attack({2, 2, 1, 1, 1, 2}, true), 18);
    Sit()->scaleAttack.set_curScaleAttackDataParam(ScaleAttackDataParam(R"({"scale": 5})"));
    // One B at the base scale, times the attack scale of the machine: 1 * 2 * 5 = 10.
    EXPECT_EQ(attack({2, 1, 1, 1, 1, 1}, false), 10);
    // Another machine with the same ids.
    const SlotMachineParam other(
        R"({"symbols": {"define": {"C": {}}, "extend": {"C": {"id": 2, "define": "C"}}}})");
    // Both machines use ID 2 for different symbols, so an answer remembered by ID alone would fail
    // one of these checks.
    EXPECT_EQ(SpinResultUtil::GetExtendParam(other, 2).define(), "C");
    EXPECT_EQ(SpinResultUtil::GetExtendParam(machine, 2).define(), "B");
}

}  // namespace
}  // namespace Kd521
