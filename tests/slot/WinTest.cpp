// What is shown of a win, and when it ends.
#include "SlotGame.h"
#include "app/resource/ResourceManager.h"
#include "bonus/UIBigwin.h"
#include "bonus/UIFiveOfAKind.h"
#include "bonus/UIMegaBonus.h"
#include "bonus/UIWhiteOut.h"
#include "data/MsgManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "slot/scene/ReelAnalyzer.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {
namespace {

// Shows wins of several kinds at a real machine and checks their grade, length, sounds, taps and
// callbacks. The constructor enters the machine, so each test begins there with big wins set to
// skip by themselves. Most tests hand a callback to AddMe, let frames pass with Until, and look at
// what the callback has recorded; work to be done in each frame goes through eachFrame_.
class Wins : public SlotGame {
protected:
    Wins() { Enter(); }

    double Now() { return game_->game.world().clock().unscaledTime(); }
    // Seconds until the callback of a presentation has run.
    double Lasts(
        const std::function<void(Callback<>)>& show, const std::function<void()>& meanwhile = [] {}) {
        bool isOver = false;
        const double start = Now();
        // The callback may run at once or many frames later; it writes to a local, which is why
        // this method waits for it before returning.
        show([&] { isOver = true; });
        eachFrame_ = meanwhile;
        EXPECT_TRUE(Until([&] { return isOver; }));
        // The hook may refer to locals of the caller, so it must not outlive this call.
        eachFrame_ = [] {};
        return Now() - start;
    }
};

TEST_F(Wins, AreGradedByTheBet) {
    // The grades begin at 5, 15 and 30 times the bet: 4,999 for 1,000 is none, 5,000 is the first.
    // A negative bet gives none. The last row pays about 1.1 bets, but 15 times its bet would no
    // longer fit into 64 signed bits.
    const struct {
        std::int64_t payout, bet;
        WIN_LEVEL level;
    } rows[] = {
        {4'999, 1'000, WIN_LEVEL::NONE},
        {5'000, 1'000, WIN_LEVEL::LV1},
        {14'999, 1'000, WIN_LEVEL::LV1},
        {15'000, 1'000, WIN_LEVEL::LV2},
        {30'000, 1'000, WIN_LEVEL::LV3},
        {0, -1, WIN_LEVEL::NONE},
        {999'999'999'999'999'999, 900'000'000'000'000'000, WIN_LEVEL::NONE},
    };
    for (const auto& row : rows)
        EXPECT_EQ(machine()->GetWinLevel(row.payout, row.bet), row.level) << row.payout;
}

TEST_F(Wins, StayAsLongAsTheirLevelAsksFor) {
    // The third level has no row without skipping, because it then waits for a tap and would never
    // end here.
    const struct {
        WIN_LEVEL level;
        bool isBrief;
        double seconds;
    } rows[] = {
        {WIN_LEVEL::LV1, false, 14},   {WIN_LEVEL::LV1, true, 7.33}, {WIN_LEVEL::LV2, false, 26},
        {WIN_LEVEL::LV2, true, 12.67}, {WIN_LEVEL::LV3, true, 18},
    };
    for (const auto& row : rows) {
        Work::config()->isAutoSkipBigWin = row.isBrief;
        const auto show = [&](const Callback<>& end) { UIBigwin::AddMe(1'700, {}, end, row.level); };
        constexpr double FADE = 0.6;
        // The window is centred half a fade late: for 14 seconds, anything from 13.7 to 14.9
        // passes.
        EXPECT_NEAR(Lasts(show), row.seconds + FADE / 2, FADE) << static_cast<int>(row.level) << row.isBrief;
    }
}

TEST_F(Wins, GoByTwoTaps) {
    Work::config()->isAutoSkipBigWin = false;
    bool isOver = false;
    UIBigwin::AddMe(1'700, {}, [&] { isOver = true; }, WIN_LEVEL::LV3);
    // Few enough frames that the number is still counting up when it is read.
    for (int i = 0; i < 10; ++i) game_->Frame();
    const auto number = SafeGetComponentInChildren<Label>(Base_Varn::uiRoot()->FindBelow("Score"), "number");
    EXPECT_NE(number->text(), "1,700");
    game_->Tap("fullscreen_button");
    // The first tap only brings the number to its end; the second one closes the window.
    EXPECT_TRUE(Until([&] { return number->text() == "1,700"; }));
    for (int i = 0; i < 40 * 30; ++i) game_->Frame();
    EXPECT_FALSE(isOver) << "the largest ones wait for the player";
    game_->Tap("fullscreen_button");
    EXPECT_TRUE(Until([&] { return isOver; }));
}

TEST_F(Wins, AreHeardOnceAtEachLevel) {
    using testing::ElementsAre;
    const auto end = [](const Callback<>& over) { UIBigwin::AddMe(1'700, {}, over, WIN_LEVEL::LV2); };
    // Throws away what has begun while entering, so that the next call returns the sounds of the
    // win alone.
    Sounds();
    Lasts(end);
    EXPECT_THAT(Sounds(), ElementsAre("SD_COIN01", "SE_RESULT01", "SE_RESULT02", "SE_RESULT03"));

    bool isOver = false;
    end([&] { isOver = true; });
    for (int i = 0; i < 20; ++i) game_->Frame();
    game_->Tap("fullscreen_button");
    EXPECT_TRUE(Until([&] { return isOver; }));
    // A tap during the count leaves out the sound of the level in between, but not the final one.
    EXPECT_THAT(Sounds(), ElementsAre("SD_COIN01", "SE_RESULT01", "SE_RESULT03"));
}

// Whoever touches the box is still reading: the window stays, and only a changed choice is saved. Settings
// above the window can change the choice meanwhile, and save it themselves.
TEST_F(Wins, StayWhileThePlayerChoosesHowLong) {
    // One tap changes the choice, two bring it back, and in the last case the choice has already
    // been turned from outside before the tap.
    for (const auto [isSetMeanwhile, taps] : {std::pair(false, 1), {false, 2}, {true, 1}}) {
        game_->requests.clear();
        bool isOver = false;
        UIBigwin::AddMe(1'700, {}, [&] { isOver = true; }, WIN_LEVEL::LV1);
        ASSERT_TRUE(Until([&] { return bool(game_->game.world().Find("CheckBox")); }));
        if (isSetMeanwhile) {
            Work::config()->isAutoSkipBigWin = !Work::config()->isAutoSkipBigWin;
            game_->Frame();
        }
        const bool before = Work::config()->isAutoSkipBigWin;
        for (int i = 0; i < taps; ++i) game_->Tap("CheckBox");
        // One tap must turn the value around and two must leave it: with before true, one tap
        // expects false, two expect true.
        EXPECT_EQ(Work::config()->isAutoSkipBigWin, (taps == 1) != before);
        const double start = Now();
        // A first level win ends by itself after 14 seconds at most, so still being open after 20
        // shows that the touch holds it.
        EXPECT_TRUE(Until([&] { return isOver || Now() - start > 20; }));
        EXPECT_FALSE(isOver);
        EXPECT_EQ(GetAnimator(game_->game.world().Find("green250x75"))->state(), "shining");
        game_->Tap("green250x75");
        EXPECT_TRUE(Until([&] { return isOver; }));
        for (int i = 0; i < 5; ++i) game_->Frame();
        // The bool counts as 1 or 0: exactly one save after one tap, none after two.
        EXPECT_EQ(std::ranges::count(game_->requests, "SAVE_CONFIG"), taps == 1);
    }
}

TEST_F(Wins, OfOneKindAreNeverShownTwiceAtATime) {
    std::string ended;
    // The letter is captured by value, since the callback runs after this parameter is gone.
    const auto end = [&](char name) { return Callback<>([&ended, name] { ended += name; }); };
    UIBigwin::AddMe(10, {}, end('a'), WIN_LEVEL::LV1);
    UIBigwin::AddMe(20, {}, end('b'), WIN_LEVEL::LV1);
    // The kinds differ in who gives way: a new big win ends the older one at once, while a second
    // five of a kind has its own callback run at once and the first goes on.
    EXPECT_EQ(ended, "a");
    UIFiveOfAKind::AddMe(end('c'), 5);
    UIFiveOfAKind::AddMe(end('d'), 5);
    EXPECT_EQ(ended, "ad");
    UIWhiteOut::AddMe(end('e'), end('f'));
    UIWhiteOut::AddMe(end('g'), end('h'));
    EXPECT_EQ(ended, "adh");
    UIWhiteOut::AddMe(end('i'), end('j'));
    EXPECT_TRUE(Until([&] { return ended == "adhij"; })) << ended;
}

TEST_F(Wins, ThatCannotBeShownHoldNobodyUp) {
    for (const std::string path :
         {UIBigwin::MY_PATH, UIFiveOfAKind::MY_PATH, UIWhiteOut::MY_PATH, UIFog::MY_PATH}) {
        // With its resource unloaded a window cannot be made, yet each callback has to run, in
        // order and before any frame passes, or the game would wait forever.
        ResourceManager::UnLoad(Base_Varn::BASE_PATH + path);
    }
    std::string ended;
    const auto end = [&](char name) { return Callback<>([&ended, name] { ended += name; }); };
    UIBigwin::AddMe(10, {}, end('a'), WIN_LEVEL::LV1);
    UIFiveOfAKind::AddMe(end('b'), 5);
    UIWhiteOut::AddMe(end('c'), end('d'));
    UIFog::AddMe(end('e'), end('f'));
    EXPECT_EQ(ended, "abcdef");
}

TEST_F(Wins, OfFiveOfAKindGoByThemselvesOrByATap) {
    constexpr double IN = 0.6, OUT = 0.35;
    const auto show = [](const Callback<>& end) { UIFiveOfAKind::AddMe(end, 5); };
    // Fading in, three seconds of standing and fading out make 3.95 seconds.
    EXPECT_NEAR(Lasts(show), IN + 3 + OUT, 0.3);
    EXPECT_EQ(Loudness("BGM_SLOT01"), 100) << "the music is back";

    bool isOver = false;
    show([&] { isOver = true; });
    for (int i = 0; i < 30; ++i) game_->Frame();
    const double start = Now();
    game_->Tap(Base_Varn::uiRoot()->GetComponent<UIFiveOfAKind>()->fullScreenBtn()->object().name());
    EXPECT_TRUE(Until([&] { return isOver; }));
    // After a tap only the fading out is left.
    EXPECT_NEAR(Now() - start, OUT, 0.2);
}

TEST_F(Wins, OfSixOfAKindShowASix) {
    for (const auto& [columns, sprite] : {std::pair(6, "s_5ofAKind_6"), std::pair(7, "s_5ofAKind_5")}) {
        bool isOver = false;
        UIFiveOfAKind::AddMe([&] { isOver = true; }, columns);
        // The object keeps its name whatever sprite it shows, so it is found as the five even when
        // it shows a six. Seven columns fall back to the five.
        const auto number = SafeGetComponentInChildren<Sprite>(Base_Varn::uiRoot(), "s_5ofAKind_5");
        EXPECT_EQ(number->sprite(), sprite);
        // The next round needs this one over, since a second window is not shown beside the first.
        EXPECT_TRUE(Until([&] { return isOver; }));
    }
}

TEST_F(Wins, OfBonusGamesNeverPassTheMostChips) {
    const std::int64_t most = Work::chip()->max();
    // Only 500 chips fit below the limit, so a win of 2,000 has to stop at the limit.
    Work::slotStageInfo()->totalChips = most - 500;
    std::string total;
    const auto watch = [&] {
        if (const auto label = SafeGetComponentInChildren<Label>(Base_Varn::uiRoot(), "l_UiChips_number")) {
            // Keeps the last text seen, because the label may be gone once the callback has run.
            total = label->text();
        }
    };
    Lasts([](const Callback<>& end) { UIMegaBonus::AddMe(2'000, end); }, watch);
    EXPECT_EQ(total, MsgManager::ToCommaSeparatedStr(most));
}

TEST_F(Wins, OfBonusGamesEndTheirSoundWithThem) {
    std::string ended;
    UIMegaBonus::AddMe(2'000, [&] { ended += 'a'; });
    ASSERT_TRUE(Until([&] { return Loudness("SE_SCORE01").has_value(); }));
    UIMegaBonus::AddMe(3'000, [&] { ended += 'b'; });
    // The second call runs its own callback at once, while the first one's has not run yet.
    EXPECT_EQ(ended, "b");
    EXPECT_TRUE(Until([&] { return !Loudness("SE_SCORE01"); }));
}

// The best three, once, and the last of them stays until the next spin.
TEST_F(Wins, OnManyLinesLightUpInTurn) {
    Deal(R"([{"reels": [[9,11,9,9,7, 9,9,10,9,6, 4,9,9,10,8]], "payout": 230}])");
    Leave();
    Enter();
    std::vector<std::size_t> lit;  // whenever a single one is
    std::size_t most = 0;
    eachFrame_ = [&] {
        const ObjectRef lines = game_->game.world().Find("lines");
        if (!lines) return;
        std::vector<std::size_t> shown;
        for (std::size_t i = 0; i < lines->children().size(); ++i) {
            if (lines->children()[i]->active()) shown.push_back(i);
        }
        most = std::max(most, shown.size());
        // Single lines count only after several were lit together, and a line that stays lit over
        // many frames is noted once.
        if (most > 1 && shown.size() == 1 && (lit.empty() || lit.back() != shown.front())) {
            lit.push_back(shown.front());
        }
    };
    Spin();
    // Goes on watching well after the spin, so that a second round of lights would show up in lit.
    for (int i = 0; i < 300; ++i) game_->Frame();
    eachFrame_ = [] {};
    EXPECT_GT(most, 3);
    EXPECT_THAT(lit, testing::ElementsAre(0, 1, 2));
}

// Line 0 is the middle row, line 3 runs down and up again.
TEST_F(Wins, StandOnTheirCells) {
    const SlotMachineParam record = SlotMachineDataManager::GetSlotMachineParam(DRAGON);
    // Cells are counted row by row, five to a row, so cell 6 is the second of the middle row. That
    // row reads 3, 2, 3, 9, 10: the 2 is wild and joins the threes, and the 9 in cell 8 ends the
    // line.
    const SlotGrid grid = {11, 8, 7, 6, 5, 3, 2, 3, 9, 10, 6, 5, 2, 7, 1};
    ReelAnalyzer analyzer(grid, record.reels().Get("DEFAULT"), record);
    analyzer.Analyze();
    EXPECT_EQ(analyzer.validPaylines().at(0), (CellList{5, 6, 7}));
    EXPECT_TRUE(analyzer.validPaylines().at(1).empty());
    EXPECT_EQ(analyzer.validPaylines().at(3), (CellList{0, 6, 12}));
    EXPECT_EQ(analyzer.GetSymbolType(6), "WILD");
    EXPECT_EQ(analyzer.counterMap().at("FREE_SPIN"), 1);
    EXPECT_FALSE(analyzer.validCelMap().at(8));
}

}  // namespace
}  // namespace Kd521
