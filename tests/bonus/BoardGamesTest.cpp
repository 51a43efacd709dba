// Bonus games on boards, played on their machines: whatever the player taps, client and server own the same
// afterwards.
#include "bonus/BingoSheet.h"
#include "bonus/BonusGame.h"
#include "bonus/ChooseHigherGame.h"
#include "bonus/OpenCardButton.h"
#include "bonus/UIGameOver.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "tests/slot/SlotGame.h"

namespace Kd521 {
namespace {

// The way through a test is EnterBonusGame, which deals a spin and plays it until the bonus game
// is open, then PlayToTheEnd, then Leave. Chips are compared after that, when the spin is settled.
class BoardGames : public SlotGame {
protected:
    // Numbers of one dealt spin, in groups of five. In both grids 0 stands at the first, second
    // and third place of the first three groups and nowhere else. A machine has to be given the
    // grid of its own height, three groups or four.
    static constexpr const char* FIVE_TO_THREE = "0,4,3,5,6, 7,0,8,3,9, 10,9,0,7,11";
    static constexpr const char* FIVE_TO_FOUR = "0,4,3,5,6, 7,0,8,11,9, 10,12,0,3,12, 6,5,4,7,8";

    BoardGames() { device_.SetParam("ENABLE_QUICK_TOURNAMENT", 0); }  // whose prizes are chips, too

    static bool IsBonusGame() { return World::current().FindComponent<BonusGame>().wasSet(); }

    // The names are put into the JSON as they are, so they bring their own quotes and commas; an
    // empty text makes an empty list. The spin has to be dealt before the machine is entered and
    // spun. A failed ASSERT leaves just this method, and the caller runs on.
    void EnterBonusGame(const char* slotID, const char* grid, const std::string& names) {
        Deal(fmt::format(R"([{{"reels": [[{}]], "bonus": [{}]}}])", grid, names));
        Enter(slotID);
        ASSERT_TRUE(Until([&] { return CanSpin(); }));
        machine()->Spin();
        ASSERT_TRUE(Until([] { return IsBonusGame(); }));
    }

    // Presses whatever can be pressed, one card a frame.
    void PlayToTheEnd() {
        // Goes round the cards: with three of them the places are 1, 2, 0, 1 and so on. A card
        // that does not react therefore holds nothing up. The list is fetched anew because cards
        // come and go, and an empty one would mean a division by zero.
        eachFrame_ = [&, frame = 0]() mutable {
            const auto cards = game_->game.world().FindComponents<OpenCardButton>();
            if (!IsBonusGame() || cards.empty()) return;
            const auto& card = cards[static_cast<std::size_t>(++frame) % cards.size()];
            card->OnPress(true);
            // The press may have destroyed the card, so the reference is tested again before the
            // release.
            if (card) card->OnPress(false);
        };
        // The machine can be absent while the game changes over, so it is tested before it is
        // asked anything.
        EXPECT_TRUE(Until([&] { return machine() && machine()->isInited() && CanSpin(); }, 10));
        eachFrame_ = [] {};
    }
};

TEST_F(BoardGames, PayWhatTheServerHasDrawn) {
    const struct {
        const char* slotID;
        const char* grid;
        const char* names;
        std::int64_t percent;
    } games[] = {
        {"SLOT_MFOUNTAIN_01", FIVE_TO_FOUR, R"("NORMAL01")", 300},
        {"SLOT_MFOUNTAIN_01", FIVE_TO_FOUR, R"("NORMAL09")", 15000},
        {"SLOT_HSTRIKE_01", FIVE_TO_FOUR, R"("NORMAL07")", 20000},
        {"SLOT_LORDSUN_01", FIVE_TO_THREE, R"("NORMAL04")", 10000},
        {"SLOT_TNINJA_01", FIVE_TO_THREE, R"("NORMAL02")", 1800},
        {"SLOT_TPIRATES_01", FIVE_TO_THREE,
         R"("NORMAL04", "MULTI01", "NORMAL04", "NORMAL01", "NORMAL01", "WRONG")", 2200},
        {"SLOT_LORDSUN_01", FIVE_TO_THREE, R"("NORMAL20")", 700},  // for which there is no picture
        {"SLOT_TNINJA_01", FIVE_TO_THREE, R"("WRONG")", 0},        // nobody is caught
        // Nothing was drawn: the game is over at once.
        {"SLOT_LORDSUN_01", FIVE_TO_THREE, "", 0},
        {"SLOT_HSTRIKE_01", FIVE_TO_FOUR, "", 0},
    };
    // A row that is known to be in the table serves as the anchor: it is replaced by itself and a
    // new row behind it. The value is a percentage of the bet, so 700 pays seven bets. The table
    // has to be changed before Start.
    constexpr const char* LAST = R"("NORMAL04": {"type": "NORMAL", "value": 10000})";
    device_.ChangeTable("slot/machine/slotParam_001", LAST,
                        std::string(LAST) + R"(, "NORMAL20": {"type": "NORMAL", "value": 700})");
    Start();
    for (const auto& game : games) {
        for (const bool playsByItself : {false, true}) {
            SCOPED_TRACE(
                fmt::format("{} {} {}", game.slotID, game.names, playsByItself ? "by itself" : "by hand"));
            // PlayToTheEnd presses cards in both cases, so the automatic play is also tested with
            // a player who interferes.
            Work::config()->isAutoSkipBonusGame = playsByItself;
            const std::int64_t before = Work::chip()->Total();
            EnterBonusGame(game.slotID, game.grid, game.names);
            const std::int64_t bet = Work::slotStageInfo()->curNomalBetPrice;
            PlayToTheEnd();
            EXPECT_EQ(Work::slotStageInfo()->bonusWinChip, bet * game.percent / 100);
            Leave();
            // The bet was taken after the first count, so it goes off the prize: 300 percent
            // leaves two bets more than before, and 0 percent one bet less.
            EXPECT_EQ(Work::chip()->Total() - before, bet * game.percent / 100 - bet);
            ExpectSameChips();
            // The rounds share one running game. After a failure the later ones would start from a
            // wrong state and report errors that mean nothing.
            if (HasFailure()) return;
        }
    }
}

// The spin was not reported yet. It is dealt again, and its game with it.
TEST_F(BoardGames, ComeAgainAfterASuddenEnd) {
    Start();
    const std::int64_t before = Work::chip()->Total();
    EnterBonusGame("SLOT_TNINJA_01", FIVE_TO_THREE, R"("NORMAL03")");
    const std::int64_t bet = Work::slotStageInfo()->curNomalBetPrice;
    // Starts the game anew while the bonus game is still open. The bet must be back afterwards.
    Start();
    EXPECT_EQ(Work::chip()->Total(), before);
    Enter("SLOT_TNINJA_01");
    ASSERT_TRUE(Until([&] { return CanSpin(); }));
    // Nothing is dealt this time: the bonus game has to come from the spin that was broken off.
    machine()->Spin();
    ASSERT_TRUE(Until([] { return IsBonusGame(); }));
    server_->game().Fail("PLAY_UPDATE", "lost");
    PlayToTheEnd();
    Leave();
    // Fifty bets won and one paid: 49 in all. Two would be missing if the broken spin had been
    // charged as well.
    EXPECT_EQ(Work::chip()->Total() - before, 50 * bet - bet);
    ExpectSameChips();
}

// It can be left while it opens, and then closes again for the next pick.
TEST_F(BoardGames, LiftABoxOnlyUnderThePointer) {
    Start();
    // Otherwise the game would pick a box by itself.
    Work::config()->isAutoSkipBonusGame = false;
    EnterBonusGame("SLOT_RIZOZAZ_02", FIVE_TO_THREE, R"("NORMAL01")");
    const auto box = game_->game.world().FindComponent<OpenCardButton>();
    const ObjectRef picture = box->object().FindBelow("box");
    const auto isLifted = [&] { return picture->scale().x > 1; };
    // The pointer is put on the box again at every check, so the test need not know from which
    // frame on the box takes notice.
    ASSERT_TRUE(Until([&] {
        box->OnHover(true);
        return isLifted();
    }));
    box->OnPress(true);
    EXPECT_TRUE(box->isUsed());
    box->OnHover(false);
    // The box is already used when the pointer leaves it, and its picture must shrink back
    // nevertheless.
    for (int i = 0; i < 30; ++i) game_->Frame();
    EXPECT_FALSE(isLifted());
}

// Also when they play by themselves: the picked card keeps its number, and the others are turned after it.
TEST_F(BoardGames, TurnEveryCardOfARound) {
    Start();
    for (int round = 0; round < 4; ++round) {  // any of three cards is picked
        EnterBonusGame("SLOT_MFOUNTAIN_01", FIVE_TO_FOUR, R"("NORMAL01")");
        const auto cards = game_->game.world().FindComponents<ChooseHigherButton>();
        const auto isOpen = [](const auto& card) { return card->isUsed(); };
        ASSERT_TRUE(Until([&] { return std::ranges::any_of(cards, isOpen); }));
        // A card is known to be open here, so the search cannot come back empty. Its number is
        // noted before the others are turned and compared once the game is over.
        const auto picked = *std::ranges::find_if(cards, isOpen);
        const std::string number = picked->scoreName();
        ASSERT_TRUE(Until([] { return World::current().FindComponent<UIGameOver>().wasSet(); }));
        EXPECT_TRUE(std::ranges::all_of(cards, isOpen));
        EXPECT_EQ(picked->scoreName(), number);
        PlayToTheEnd();
        Leave();
    }
}

// As many lines as wanted, or as near to that as any balls come.
TEST_F(BoardGames, DrawBallsForSoManyLines) {
    Start();
    EnterBonusGame("SLOT_HSTRIKE_01", FIVE_TO_FOUR, R"("NORMAL01")");
    constexpr std::int32_t BALLS = 6, MIN = 1, MAX = 15, FREE = 3, TRIES = 200;
    const auto sheet = game_->game.world().FindComponent<BingoSheet>();
    ASSERT_TRUE(sheet && Until([&] { return sheet->isComplete(); }));
    // A fixed seed, so that the balls drawn for comparison are the same in each run.
    Random random(4);
    for (std::int32_t round = 0; round < 30; ++round) {
        sheet->InitCells(FREE, MIN, MAX);
        EXPECT_EQ(sheet->GetBingoCount(), 0) << "free cells alone";
        for (const std::int32_t wanted : {0, 1, 2, 3, 4, 5, 6, 8}) {
            const auto balls = sheet->CreateScoreValueList(wanted, BALLS, MIN, MAX);
            ASSERT_EQ(std::set(balls.begin(), balls.end()).size(), 6U);
            // How far the proposed balls are from the wanted number of lines. If they miss it, up
            // to 200 random draws try to come closer: with 4 lines for a wanted 6 the gap is 2,
            // and a draw with 5, 6 or 7 lines would fail the test.
            const std::int32_t gap = std::abs(sheet->GetBingoCount(balls) - wanted);
            for (std::int32_t i = 0; gap > 0 && i < TRIES; ++i) {
                BingoSheet::Values others;
                while (std::ssize(others) < BALLS) {
                    // The upper end of Range is exclusive, hence MAX + 1.
                    const std::int32_t ball = random.Range(MIN, MAX + 1);
                    if (std::ranges::find(others, ball) == others.end()) others.push_back(ball);
                }
                ASSERT_LE(gap, std::abs(sheet->GetBingoCount(others) - wanted)) << wanted;
            }
            // Three free cells and six balls fill nine cells, and these hold three rows, three
            // columns and two diagonals: eight lines can be reached.
            if (wanted == 8) EXPECT_EQ(gap, 0);
        }
    }
}

}  // namespace
}  // namespace Kd521
