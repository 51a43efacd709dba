// Cards of bonus games and sheets of puzzles, as the tables name them.
#include "data/bonus/BonusGameImageDataManager.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/puzzle/SlotPuzzleGroupDataManager.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using CardTables = DataTest;

// A card is found by machine and score name together, as "WRONG" occurs for both machines. Where
// the same pair is listed twice, the first row holds, so "late" is not used.
TEST_F(CardTables, FindBonusCardsByMachineAndScore) {
    tables["bonusGame/bonusGameImageData"] = R"([
        {"slot": "A", "scoreName": "WRONG", "sprite": "skull"}, {"slot": "B", "scoreName": "WRONG", "sprite": "crab"},
        {"slot": "A", "scoreName": "WRONG", "sprite": "late"}])";
    // Before the table is loaded, the lookup gives an empty record and does not fail.
    EXPECT_EQ(BonusGameImageDataManager::GetImageParam("A", "WRONG").sprite(), "");
    Load<BonusGameImageDataManager>();
    EXPECT_EQ(BonusGameImageDataManager::GetImageParam("A", "WRONG").sprite(), "skull");
    EXPECT_EQ(BonusGameImageDataManager::GetImageParam("B", "WRONG").sprite(), "crab");
    EXPECT_TRUE(BonusGameImageDataManager::GetImageParam("B", "MULTI01").isEmpty());
    EXPECT_TRUE(BonusGameImageDataManager::GetImageParam("C", "WRONG").isEmpty());
}

// The sheets are listed out of order, and one belongs to another group, so the lookups cannot lean
// on the position in the table.
TEST_F(CardTables, FindTheSheetsOfAPuzzle) {
    tables["puzzle/puzzleGroupData"] = R"([{"puzzleGroupID": "G", "eventID": "E"}])";
    tables["puzzle/puzzleData"] = R"([
        {"puzzleID": "P2", "puzzleGroupID": "G", "sheet": 2, "requiredNum": 20, "symbolID": "PUZZLE_SILVER",
         "category": "CARD", "itemID": "CARD_ID_cat"},
        {"puzzleID": "P1", "puzzleGroupID": "G", "sheet": 1, "requiredNum": 16, "symbolID": "?"},
        {"puzzleID": "X1", "puzzleGroupID": "?", "sheet": 1}])";
    Load<SlotPuzzleGroupDataManager>();
    Load<SlotPuzzleDataManager>();

    const auto second = SlotPuzzleDataManager::GetPuzzleDataParamFromItemID("CARD_ID_cat");
    EXPECT_EQ(second.puzzleID(), "P2");
    EXPECT_EQ(second.grade(), PuzzleGradeType::ID::PUZZLE_SILVER);
    EXPECT_EQ(second.size(), 4);
    EXPECT_EQ(second.category(), ItemCategory::ID::CARD);
    // The card's sprite is its item id without the leading "CARD_ID_".
    EXPECT_EQ(second.spriteName() + " " + second.cardSpriteName(), "SilverPuzzle cat");
    // Neighbours go by sheet number within the group: sheet 1 comes before sheet 2 though its row
    // stands later, and there is no sheet 3.
    EXPECT_EQ(second.prevPuzzle().puzzleID(), "P1");
    // The symbol "?" is no known grade and is read as bronze.
    EXPECT_EQ(second.prevPuzzle().grade(), PuzzleGradeType::ID::PUZZLE_BRONZE);
    EXPECT_TRUE(second.nextPuzzle().isEmpty());

    const auto puzzle = SlotPuzzleGroupDataManager::GetPuzzleGroupDataParamFromEventID("E");
    EXPECT_EQ(puzzle.GetPuzzleParam(1).puzzleID(), "P1");
    std::string sheets;
    // The event leads to its group and the group to its sheets, which come in the table's order,
    // not by sheet number.
    for (const auto& row : SlotPuzzleDataManager::GetPuzzleDataParamListFromEventID("E"))
        sheets += row.puzzleID();
    EXPECT_EQ(sheets, "P2P1");
}

}  // namespace
}  // namespace Kd521
