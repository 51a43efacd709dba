// Which pieces of a puzzle the player has, and on which sheet that is.
#include "data/event/WorkStageEvent.h"
#include "data/puzzle/PuzzleResponseParams.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/puzzle/SlotPuzzleGroupDataManager.h"
#include "data/puzzle/WorkPuzzleBattle.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

// Checks which pieces a player owns on which sheet, worked out from the seed and number that the
// server sends. The constructor sets up three chained sheets in a running event. Fetch then brings
// in the server's view, and the progress object answers which sheet is current and how far it is.
// Pieces asks for the drawn pieces directly, so that results can be compared with those of stored
// progress.
class Puzzles : public DataTest {
protected:
    Puzzles() {
        tables["puzzle/puzzleGroupData"] = R"([{"puzzleGroupID": "G", "eventID": "E"}])";
        // The rows are not in sheet order; nextSheet links 1 to 2 and 2 to 3, and 3 ends the
        // chain. Puzzles "one" and "two" belong to no known group and serve as the smallest cases
        // for the drawing.
        tables["puzzle/puzzleData"] = R"([
            {"puzzleID": "3", "puzzleGroupID": "G", "sheet": 3, "requiredNum": 16, "symbolID": "PUZZLE_GOLD"},
            {"puzzleID": "1", "puzzleGroupID": "G", "sheet": 1, "requiredNum": 16, "nextSheet": 2},
            {"puzzleID": "2", "puzzleGroupID": "G", "sheet": 2, "requiredNum": 16, "nextSheet": 3},
            {"puzzleID": "one", "puzzleGroupID": "?", "requiredNum": 1}, {"puzzleID": "two", "puzzleGroupID": "?", "requiredNum": 2}])";
        Load<SlotPuzzleGroupDataManager>();
        Load<SlotPuzzleDataManager>();
        Work::stageEvent()->SetCurrentStageEvent(CurrentStageEventResponceParam(
            R"({"eventList": [{"eventID": "E", "startDate": 0, "endDate": 1000000000000}]})"));
    }

    // What the server says of the player.
    void Fetch(const std::string& puzzle) {
        // Copies the text, because the script stays in use after Fetch has returned.
        script = [puzzle](const Call&) { return R"({"result": )" + puzzle + "}"; };
        bool isAnswered = false;
        known().UpdatePuzzleProgress({}, [&](const GetUserPuzzleResponseParam&) { isAnswered = true; });
        // A failed ASSERT leaves Fetch but not the test that called it.
        ASSERT_TRUE(Until([&] { return isAnswered; }));
    }
    static WorkStageEventPuzzleProgress& known() { return *Work::puzzleProgress(); }
    // Takes the number before the seed, while CreatePuzzleProgress wants the seed first.
    static std::vector<std::int32_t> Pieces(const char* sheet, std::int32_t num, std::int32_t seed) {
        return PuzzleProgressParam::CreatePuzzleProgress(sheet, seed, num, 0, 0).ownPieceList().ToVector();
    }
};

// Stored seeds must go on showing the same pieces.
TEST_F(Puzzles, PiecesFollowFromTheSeedAndStay) {
    const std::vector<std::int32_t> all = Pieces("1", 16, 568759);
    EXPECT_EQ(std::set(all.begin(), all.end()).size(), 16U);
    // A smaller number gives the beginning of the full drawing, so a new piece is added at the end
    // and those already owned do not change.
    for (std::int32_t num = 0; num <= 16; ++num)
        EXPECT_EQ(Pieces("1", num, 568759), std::vector(all.begin(), all.begin() + num)) << num;
    EXPECT_NE(Pieces("1", 16, 568760), all);
    EXPECT_EQ(Pieces("two", 2, 7), (std::vector{0, 1}));
    EXPECT_EQ(Pieces("one", 1, 7), std::vector{0});
    // A number above requiredNum is held at the 16 pieces that the sheet has.
    EXPECT_EQ(Pieces("1", 99, 568759), all) << "more than there are";
    EXPECT_TRUE(Pieces("unknown", 5, 7).empty());
}

TEST_F(Puzzles, TheCurrentSheetIsTheFirstThatIsNotComplete) {
    EXPECT_TRUE(known().GetCurrentPuzzle().isEmpty()) << "nobody has asked yet";
    EXPECT_FALSE(known().GetCurrentProgress());
    // withNewPiece is the sheet on which the latest piece was won. With no piece on sheet 2 that
    // piece completed sheet 1, hence "1"; with 3 pieces it is sheet 2 itself. Sheet 3 stays
    // current with all 16, as there is no sheet after it.
    const struct {
        const char* answer;
        const char *sheet, *withNewPiece;
        std::int32_t num;
    } rows[] = {
        {R"({"seedNum": 5, "num": 0, "sheet": 1})", "1", "1", 0},
        {R"({"seedNum": 5, "num": 7, "sheet": 1})", "1", "1", 7},
        {R"({"seedNum": 5, "num": 0, "sheet": 2})", "2", "1", 0},
        {R"({"seedNum": 5, "num": 3, "sheet": 2, "bronzeTrapCount": 2})", "2", "2", 3},
        {R"({"seedNum": 5, "num": 16, "sheet": 3})", "3", "3", 16},
    };
    for (const auto& row : rows) {
        Fetch(row.answer);
        EXPECT_EQ(known().GetCurrentPuzzle().puzzleID(), row.sheet) << row.answer;
        EXPECT_EQ(known().GetCurrentPuzzle(true).puzzleID(), row.withNewPiece) << row.answer;
        EXPECT_EQ(known().GetCurrentProgress().num(), row.num) << row.answer;
    }
    // A null result must not wipe out the progress from the last row.
    Fetch("null");
    EXPECT_EQ(known().GetCurrentPuzzle().puzzleID(), "3") << "without an answer everything stays";
}

// The server has refused to tell of a new event's puzzle, and then the player wins a piece.
TEST_F(Puzzles, AnUnknownSheetIsNotComplete) {
    // Sets sheet 1 without any Fetch, so nothing is known of 2 and 3. The current sheet still has
    // to be 1, with 4 of its 16 pieces.
    known().SetProgress("1", PuzzleProgressParam(R"({"seedNum": 5, "num": 4})"));
    EXPECT_EQ(known().GetCurrentPuzzle().puzzleID(), "1");
    EXPECT_EQ(known().GetCurrentProgress().num(), 4);
}

TEST_F(Puzzles, AnAnswerSpeaksOfTheSheetOnWhichThePlayerIs) {
    const auto create = &PuzzleProgressParam::CreatePuzzleProgressFromServerResponse;
    // Its puzzleID matches no sheet, so the progress can be placed only through the sheet that the
    // player is on, and nothing has been fetched yet.
    const PuzzleProgressParam more(R"({"puzzleID": "?", "seedNum": 5, "num": 4, "bronzeTrapCount": 1})");
    EXPECT_TRUE(create(more).isEmpty()) << "of no sheet that is known";
    EXPECT_TRUE(create(nullptr).isEmpty());

    Fetch(R"({"seedNum": 5, "num": 3, "sheet": 1})");
    // The same answer now belongs to sheet 1. The 3 pieces from before are kept as the previous
    // progress, next to the new 4.
    known().SetProgress(create(more));
    EXPECT_EQ(known().GetPuzzleProgressParam("1").num(), 4);
    EXPECT_EQ(known().GetPrePuzzleProgressParam("1").num(), 3);
    EXPECT_EQ(known().GetPuzzleProgressParam("1").ownPieceList().ToVector(), Pieces("1", 4, 5));

    // All 16 pieces complete sheet 1, but the seed 99 must not replace its 5, or the owned pieces
    // would be drawn differently. Sheet 2 becomes current, and the new piece is still one of sheet
    // 1.
    known().SetProgress(create(PuzzleProgressParam(R"({"seedNum": 99, "num": 16, "rewardNum": 1})")));
    EXPECT_TRUE(known().GetPuzzleProgressParam("1").IsComplete());
    EXPECT_EQ(known().GetPuzzleProgressParam("1").seed(), 5) << "the next sheet's seed is another one";
    EXPECT_EQ(known().GetCurrentPuzzle().puzzleID(), "2");
    EXPECT_EQ(known().GetCurrentPuzzle(true).puzzleID(), "1");
}

TEST_F(Puzzles, OpponentsKeepThePiecesThatChanceHasDrawn) {
    Fetch(R"({"seedNum": 5, "num": 3, "sheet": 1})");
    const PuzzleBattleTargetUserParam thief(R"({"name": "A", "searchID": "a", "puzzleNum": 5})");
    EXPECT_EQ(thief.progress().num(), 5);
    // Asks twice, because a seed drawn anew at each call would show other pieces every time.
    EXPECT_EQ(thief.progress().seed(), thief.progress().seed());
    // The number is drawn by chance, so it is tried 50 times. From 1 to 15 means that there is
    // something to take and that no sheet of 16 is complete.
    for (int i = 0; i < 50; ++i) {
        const auto somebody = PuzzleBattleTargetUserParam::CreateTargetUserParam("", "", "", 0, true, "", "");
        EXPECT_TRUE(somebody.puzzleNum() >= 1 && somebody.puzzleNum() <= 15) << somebody.puzzleNum();
        EXPECT_FALSE(somebody.name().empty());
    }

    // Set before the list arrives: the answer names only "b", yet the current target "a" comes
    // first in it.
    Work::puzzleBattle()->set_currentTarget(thief);
    Work::puzzleBattle()->set_revengeListParam(
        GetRevengeUserListResponseParam(R"({"list": [{"searchID": "b"}]})"));
    EXPECT_EQ(Work::puzzleBattle()->revengeListParam().userList().front().searchID(), "a") << "the way back";
    EXPECT_EQ(PieceStolenHistoryType::StrToID("BROKE_GOLD_TRAP"),
              PieceStolenHistoryType::ID::BROKE_GOLD_TRAP);
    // A text that is not known becomes NULL_ and not some other type.
    EXPECT_EQ(PieceStolenHistoryType::StrToID("SOMETHING_ELSE"), PieceStolenHistoryType::ID::NULL_);
}

}  // namespace
}  // namespace Kd521
