// What bosses leave of the event's puzzle, and the fights for it. After each, both sides have counted the
// same.
#include <regex>

#include "BattleGame.h"
#include "app/resource/ResourceManager.h"
#include "data/gift/WorkGift.h"
#include "data/puzzle/PuzzleResponseParams.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "engine/ui/Label.h"
#include "net/GameConnectionManager.h"
#include "puzzle/UIPuzzleBattleWindow.h"
#include "puzzle/UIPuzzleComplete.h"
#include "server/Days.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {
namespace {

// Beats bosses on the machine and checks what that does to the event's puzzle, on the client and
// on the server. The grade given to MakePuzzle() or MakeBoss() decides what a beaten boss opens:
// the window with a piece, the fight with a rival, or the one with a trap. A test then enters a
// stage, calls BeatBoss(), answers the windows and calls GoOn() before the next spin.
// ExpectSamePuzzle() compares the progress with a fresh answer of the server, and
// LeaveAndCompare() ends most of the tests.
constexpr std::int32_t PIECE_BOSS = 5, RIVAL_BOSS = 6, TRAP_BOSS = 7;

// Drives bosses and their windows for the tests below. The helpers wait with ASSERT, which on
// failure leaves just the helper: the test itself goes on, and later failures may follow from the
// first.
class PuzzleGame : public BattleGame {
protected:
    // All bosses are of this grade, and missions ask for more of them than ever come.
    void MakePuzzle(std::int32_t grade) {
        MakeBoss(10, 9, grade);
        const std::regex bosses(R"("type": ?8, ?"threshold": ?\d+)");
        device_.SetTable("stage/stageData", std::regex_replace(device_.Table("stage/stageData"), bosses,
                                                               R"("type": 8, "threshold": 1000)"));
        // Grids for one hundred spins. A boss takes two, one that brings it and one that fells it.
        DealGrids(std::vector<std::string>(100, TWO_SWORDS));
    }
    // A boss comes, and falls.
    void BeatBoss() {
        Spin();
        ASSERT_TRUE(boss()->IsInBossBattle());
        // Just starts the second spin, so that the caller can answer the window which opens before
        // the machine is free again. GoOn() has to follow.
        machine()->Spin();
        game_->Frame();
    }
    void WaitForWindow(const std::string& window) {
        ASSERT_TRUE(Until([&] { return BoardManager::IsOpen(window); })) << window;
    }
    void WinPiece() {
        BeatBoss();
        Answer("PuzzlePiecesWindow", "CloseButton");
        GoOn();
    }
    void GoOn() {
        ASSERT_TRUE(Until([&] { return CanSpin(); }, 2));
    }

    // Returns a copy, so a value kept by a test does not change with later answers.
    static PuzzleProgressParam Own() { return Work::puzzleProgress()->GetCurrentProgress(); }
    // Compares what the client shows with what the server says.
    void ExpectSamePuzzle() {
        const auto own = Own();
        // Written down before the update, because the server's answer replaces the current
        // progress. Afterwards there would be nothing to compare it with.
        const std::string shown = fmt::format("{} {} {} {} {}", own.puzzleID(), own.seed(), own.num(),
                                              own.bronzeTrapCount(), own.goldTrapCount());
        bool isAnswered = false;
        Work::puzzleProgress()->UpdatePuzzleProgress(
            {}, [&](const GetUserPuzzleResponseParam&) { isAnswered = true; });
        ASSERT_TRUE(Until([&] { return isAnswered; }));
        const auto told = Own();
        EXPECT_EQ(shown, fmt::format("{} {} {} {} {}", told.puzzleID(), told.seed(), told.num(),
                                     told.bronzeTrapCount(), told.goldTrapCount()));
    }
};

TEST_F(PuzzleGame, BossesLeavePiecesUntilTheSheetIsComplete) {
    MakePuzzle(PIECE_BOSS);
    EnterStage("E00010");
    BeatBoss();
    WaitForWindow("PuzzlePiecesWindow");
    EXPECT_EQ(Own().num(), 1);
    GoOn();  // it closes by itself
    ExpectSamePuzzle();
    // Fourteen more after the first make 15, one short of the 16 that the first sheet requires.
    for (int piece = 2; piece < 16; ++piece) WinPiece();
    EXPECT_EQ(Own().num(), 15);

    BeatBoss();
    Answer("PuzzlePiecesWindow", "CloseButton");  // the piece is still on its way
    Answer("mission_allcomp", "fullscreen_button");
    GoOn();
    // The sixteenth piece fills the sheet, so the count starts again at 0 on sheet 2.
    EXPECT_EQ(Own().num(), 0) << "the next sheet";
    EXPECT_EQ(Work::puzzleProgress()->GetCurrentPuzzle().sheet(), 2);
    WinPiece();
    EXPECT_EQ(Own().num(), 1);
    ExpectSamePuzzle();
    LeaveAndCompare();
    EXPECT_TRUE(Work::gift()->ContainsCard("CARD_ID_corsair"));
}

TEST_F(PuzzleGame, TheGoldenSheetCompletesThePuzzle) {
    Enter();
    bool isOver = false;
    UIPuzzleComplete::CreateUI(PuzzleGradeType::ID::PUZZLE_GOLD, [&] { isOver = true; });
    // Gives an empty text while the board does not exist, so that Until() can go on asking.
    const auto text = [] {
        const ObjectRef board = BoardManager::GetMessageParam("mission_allcomp")->obj;
        return board ? SafeGetComponentInChildren<Label>(board, "text_mission")->text() : std::string();
    };
    ASSERT_TRUE(Until([&] { return text() == "Gold puzzle complete!"; }));
    Answer("mission_allcomp", "fullscreen_button");
    ASSERT_TRUE(Until([&] { return text() == "Every puzzle complete!"; }));
    // The first tap leads on to the second message. The callback has to wait until that one is
    // closed too.
    EXPECT_FALSE(isOver);
    Answer("mission_allcomp", "fullscreen_button");
    EXPECT_TRUE(Until([&] { return isOver; }));
}

TEST_F(PuzzleGame, TrapsGuardPieces) {
    MakePuzzle(PIECE_BOSS);
    GiveGems(100);
    EnterStage("E00010");
    // Three pieces and the one of the next boss make four, the number that allows a gold trap.
    for (int i = 0; i < 3; ++i) WinPiece();
    BeatBoss();
    Answer("PuzzlePiecesWindow", "AddGoldTrapButton");
    Answer("GemUseConfirmWindow", "ok");
    // The trap costs 30 of the 100 gems. The number shown changes after the server has answered,
    // hence the wait.
    ASSERT_TRUE(Until([&] { return Work::gem()->displayNum() == 70; }));
    const ObjectRef window = BoardManager::GetMessageParam("PuzzlePiecesWindow")->obj;
    EXPECT_TRUE(Until([&] { return !SafeFindChildren(window, "AddGoldTrapButton")->active(); }))
        << "one for the fourth piece";
    const auto piece = window->GetComponentInChildren<UIPuzzleBoard>(true)->GetPiece(
        Own().ownPieceList().ToVector().front());
    // Looks at sixty frames in a row, since a piece that vanishes for a moment would escape a
    // single look.
    for (int i = 0; i < 60; ++i, game_->Frame()) EXPECT_TRUE(piece->pieceSprite()->active()) << i;
    Answer("PuzzlePiecesWindow", "CloseButton");
    GoOn();
    LeaveAndCompare();

    // The mission table is changed already, so just the grade of the boss is set anew, and the
    // program starts again with it.
    MakeBoss(10, 9, TRAP_BOSS);
    Start();
    EnterStage("E00004");
    BeatBoss();
    WaitForWindow("PuzzleTrapWindow");
    EXPECT_EQ(Own().bronzeTrapCount(), 1);
    // The boss adds a bronze trap and leaves the gold one where it is.
    EXPECT_EQ(Own().goldTrapCount(), 1);
    Answer("PuzzleTrapWindow", "CloseButton");
    GoOn();
    ExpectSamePuzzle();
    LeaveAndCompare();

    device_.unixTime += server::DAY;
    Start();
    EnterStage("E00004");
    // A day later the thief has used up the gold trap and taken nothing: the 3 + 1 pieces are all
    // there.
    EXPECT_EQ(Own().num(), 4);
    EXPECT_EQ(Own().goldTrapCount(), 0) << "a thief has met it";
}

// A fight for each rival that falls: the server decides, and the machine goes on in any case.
TEST_F(PuzzleGame, PiecesAreStolenFromRivals) {
    MakePuzzle(RIVAL_BOSS);
    EnterStage("E00009");
    std::int32_t won = 0, lost = 0;
    // The server decides who wins, so this goes on until both outcomes have been seen. Even 45
    // fights need just 90 of the 100 grids.
    for (int i = 0; i < 45 && (won == 0 || lost == 0); ++i) {
        const std::int32_t before = Own().num();
        BeatBoss();
        WaitForWindow("PuzzleBattleWindow");
        // The choice is kept in the configuration, so the later fights run without an answer from
        // here.
        if (i == 0) {
            Answer("PuzzleBattleWindow", "auto");  // from now on the game chooses
        }
        GoOn();
        (Own().num() > before ? won : lost) += 1;
        // A fight brings one piece at most.
        EXPECT_LE(Own().num(), before + 1);
        ExpectSamePuzzle();
    }
    EXPECT_GT(won, 0);
    EXPECT_GT(lost, 0);
    EXPECT_TRUE(Work::config()->isAutoSteal);
    LeaveAndCompare();
}

TEST_F(PuzzleGame, TheftsAreAvenged) {
    MakePuzzle(PIECE_BOSS);
    EnterStage("E00010");
    for (int i = 0; i < 8; ++i) WinPiece();
    const std::int32_t before = Own().num();
    LeaveAndCompare();

    MakeBoss(10, 9, RIVAL_BOSS);
    device_.unixTime += 2 * server::DAY;
    Start();
    // Dealt again after the new start, as the fights below need up to 24 grids.
    DealGrids(std::vector<std::string>(100, TWO_SWORDS));
    EnterStage("E00009");
    EXPECT_LT(Own().num(), before) << "somebody came by night";
    // The count after the theft is the one that revenge has to improve on, not the eight from
    // before.
    const std::int32_t left = Own().num();
    for (int i = 0; i < 12 && Own().num() == left; ++i) {
        BeatBoss();
        WaitForWindow("PuzzleBattleWindow");
        Answer("PuzzleBattleWindow", "revenge");
        Answer("RevengeWindow", "revenge");
        Answer("RevengeConfirmWindow", "ok");
        // The fight's window lies beneath, so the one for revenge has to be gone before the next
        // button is pressed.
        ASSERT_TRUE(Until([] { return !BoardManager::IsOpen("RevengeWindow"); }));
        Answer("PuzzleBattleWindow", "auto");
        GoOn();
        // Pressing the button has turned on automatic choice. Left on, it would decide the next
        // fight before revenge can be asked for.
        Work::config()->isAutoSteal = false;
    }
    // The loop ends at the first change of the count, so a successful revenge means exactly one
    // more. A loss would end it too and fail here.
    EXPECT_EQ(Own().num(), left + 1);
    ExpectSamePuzzle();
    LeaveAndCompare();
}

// Whatever a client asks for.
TEST_F(PuzzleGame, NothingIsWonWithoutABoss) {
    MakePuzzle(PIECE_BOSS);
    GiveGems(100);
    EnterStage("E00010");
    WinPiece();
    bool isRefused = false, isFull = false;
    // The play is a real one, but it has no rival that fell, so the server has to refuse. The
    // refusal comes through the last callback.
    GameConnectionManager::StealPiece(Work::slotStageInfo()->slotResults()->playID(), "", 0, {},
                                      [&] { isRefused = true; });
    ASSERT_TRUE(Until([&] { return isRefused; }));
    // With 100 gems the price is no obstacle; one piece is too few for a gold trap. This comes as
    // an ordinary answer with a message, not as an error.
    GameConnectionManager::AddGoldTrapWithWaitForOrder(
        {}, [&](AddGoldTrapResponseParam answer) { isFull = answer.message() == "MAX_TRAPS"; }, {});
    ASSERT_TRUE(Until([&] { return isFull; }));
    ExpectSamePuzzle();
    EXPECT_EQ(Own().num(), 1);
    LeaveAndCompare();
}

// Windows that cannot be opened do not hold up the machine, nor does a server that refuses.
TEST_F(PuzzleGame, FailuresDoNotHoldUpTheMachine) {
    MakePuzzle(RIVAL_BOSS);
    EnterStage("E00009");
    server_->game().Fail("STEAL_PIECE", "error:11:4");
    BeatBoss();
    Answer("PuzzleBattleWindow", "auto");
    // The waiting window has to go even though the call failed, or it would cover the button
    // pressed next.
    ASSERT_TRUE(Until([&] { return !UIWaitForOrderWindow::IsOpen(); }));
    Answer("PuzzleBattleWindow", "CloseButton");
    GoOn();
    server_->game().Fail("ALL", "none");
    EXPECT_EQ(Own().num(), 0);

    // Takes the window's template out of memory, so that opening the window depends on loading it
    // anew.
    ResourceManager::UnLoad(BoardManager::GetLoadPath("PuzzleBattleWindow", true));
    BeatBoss();
    WaitForWindow("PuzzleBattleWindow");  // its template is loaded again
    Answer("PuzzleBattleWindow", "auto");
    GoOn();
    LeaveAndCompare();
}

TEST_F(PuzzleGame, ASheetWithoutABoardHoldsNobodyUp) {
    // Asks for 25 pieces on the first sheet, a number without a board. The fight's window must
    // still open and close.
    device_.ChangeTable("puzzle/puzzleData", R"("sheet": 1, "requiredNum": 16)",
                        R"("sheet": 1, "requiredNum": 25)");
    MakePuzzle(RIVAL_BOSS);
    EnterStage("E00009");
    BeatBoss();
    Answer("PuzzleBattleWindow", "CloseButton");
    GoOn();
    LeaveAndCompare();
}

// Also when a message is open already, and no other can say so.
TEST_F(PuzzleGame, TheEndOfTheEventEndsTheChoice) {
    EnterStage("E00009");
    // This message occupies the place in which the end of the event would otherwise be announced.
    UISimpleMessageWindow::CreateUI({.text = "Hello"});
    auto rival = PuzzleBattleTargetUserParam::CreateDummyParam("", "", true, "", "");
    rival.set_progress(Own());
    UIPuzzleBattleWindow::CreateUI(Work::puzzleProgress()->GetCurrentPuzzle(), rival, {});
    // Changed once the choice is on screen, so the event ends between opening the window and
    // pressing the button. The window then has to close without a fight.
    Work::lobby()->set_lobbyMapID("EVENT_THAT_IS_OVER");
    Answer("PuzzleBattleWindow", "auto");
    EXPECT_TRUE(Until([] { return !BoardManager::IsOpen("PuzzleBattleWindow"); }));
}

}  // namespace
}  // namespace Kd521
