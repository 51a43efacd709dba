// Bonus games, from the spin that wins one to the next spin. However they go, both sides own the same
// afterwards.
#include "SlotGame.h"
#include "bonus/BonusGame.h"
#include "bonus/UIBeforeEx.h"
#include "bonus/UIBonusResult.h"
#include "bonus/UIGameOver.h"
#include "data/event/WorkQuickTournament.h"
#include "data/mission/WorkDailyMission.h"
#include "data/store/WorkPlayerLevel.h"
#include "slot/reels/hud/SlotUIHandler.h"

namespace Kd521 {
namespace {

// The grids are written row by row, five symbols to a row, with 0 three times in the first. The
// slot with four rows needs the longer one.
constexpr const char* THREE_ROWS = "0,8,0,10,0, 5,6,7,8,9, 4,5,6,7,8";
constexpr const char* FOUR_ROWS = "0,8,0,10,0, 5,6,7,8,9, 4,5,6,7,8, 9,10,11,12,3";

// The names are put in as raw JSON, so the caller writes their quotes and commas. An empty string
// still gives "bonus": [], a game with nothing drawn, and payout is what the spin itself wins
// besides the game.
std::string BonusSpin(const char* grid, const char* names, std::int32_t payout = 0) {
    return fmt::format(R"({{"reels": [[{}]], "payout": {}, "bonus": [{}]}})", grid, payout, names);
}

class BonusGames : public SlotGame {
protected:
    // Gives null while there is no root, so it can be polled during a change of scene.
    Ref<BonusGame> game() const {
        const ObjectRef& root = Base_Varn::uiRoot();
        return root ? root->GetComponentInChildren<BonusGame>(true) : nullptr;
    }
    // The flag tells a return from a bonus game from a first entry, and the machine has to be
    // ready for the next spin as well.
    bool IsBack() const { return Work::slotStageInfo()->isReturnBonusGame && machine() && CanSpin(); }

    // Shows whether the bet is locked. It is while a bonus spin that the player has seen is still
    // to be played out.
    bool CanRaiseBet() {
        const ObjectRef bet = game_->game.world().Find("bet");
        return !SafeGetComponentInChildren<Button>(bet, "increase_button")->IsProhibited();
    }

    // Returns while the bonus game is open and the machine is gone, so callers can look at both
    // sides before the game ends. PlayToTheEnd then waits for the way back.
    void WinGame() {
        ASSERT_TRUE(Until([&] { return CanSpin(); }));
        machine()->Spin();
        ASSERT_TRUE(Until([&] { return !machine() && game(); }, 2));
    }
    void PlayToTheEnd() {
        ASSERT_TRUE(Until([&] { return IsBack(); }, 5));
    }
};

TEST_F(BonusGames, PayWhatTheServerHasDrawn) {
    // The percentages refer to the bet. NORMAL04 alone wins 300 in the tests below, so MULTI02
    // triples it to 900 here, and NORMAL01 after WRONG adds nothing. In the last row two names
    // before WRONG still pay 0, so what counts depends on the slot.
    const struct {
        const char *slot, *grid, *names;
        std::int64_t percent;
    } rows[] = {
        {"SLOT_FAFNIR_01", THREE_ROWS, R"("NORMAL04", "MULTI02", "WRONG", "NORMAL01")", 900},
        {"SLOT_FAFNIR_01", THREE_ROWS, R"("WRONG", "NORMAL01")", 0},
        {"SLOT_FAFNIR_01", THREE_ROWS, "", 0},
        {"SLOT_TDRAGON_01", THREE_ROWS,
         R"("NORMAL03", "MULTI02", "NORMAL01", "MULTI01", "NORMAL02", "MULTI03")", 1800},
        {"SLOT_LEVIATHAN_01", FOUR_ROWS,
         R"("NORMAL03", "MULTI01", "NORMAL01", "NORMAL03", "NORMAL01", "WRONG")", 1000},
        {"SLOT_LEVIATHAN_01", FOUR_ROWS, R"("NORMAL03", "NORMAL01", "WRONG")", 0},
    };
    for (const auto& row : rows) {
        Start();
        Deal("[" + BonusSpin(row.grid, row.names) + "]");
        Enter(row.slot);
        WinGame();
        PlayToTheEnd();
        const auto& stage = Work::slotStageInfo();
        // Multiplied before dividing, so that the integer division loses nothing early: 100 * 900
        // / 100 = 900.
        EXPECT_EQ(stage->bonusWinChip, stage->curNomalBetPrice * row.percent / 100) << row.names;
        Leave();
        ExpectSameChips();
    }
}

TEST_F(BonusGames, SurviveACutConnectionAndASuddenEnd) {
    Start();
    Deal("[" + BonusSpin(THREE_ROWS, R"("NORMAL04", "WRONG")") + "]");
    Enter();
    WinGame();
    for (int i = 0; i < 60; ++i) game_->Frame();
    Start();  // without any farewell
    // Read after the sudden end. From here on one bet of 100 and one win of 300 may be booked,
    // even though the spin is shown a second time and its report gets lost.
    const std::int64_t before = ServerChips();
    Enter();
    EXPECT_FALSE(CanRaiseBet());
    WinGame();  // the same spin again
    server_->game().Fail("PLAY_UPDATE", "lost");
    PlayToTheEnd();
    EXPECT_TRUE(CanRaiseBet());
    Leave();
    EXPECT_EQ(ServerChips(), before - 100 + 300);
    ExpectSameChips();
}

// Whoever knew of it in time would raise the bet for bonus games only.
TEST_F(BonusGames, AreNotForetold) {
    Deal(R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]},)" +
         BonusSpin(THREE_ROWS, R"("NORMAL04", "WRONG")") + "]");
    Enter();
    Spin();
    // Drops the calls of the plain spin, so whatever is in the list afterwards comes from the
    // bonus spin.
    game_->requests.clear();
    machine()->Spin();
    ASSERT_TRUE(Until([&] { return machine()->machineState() == State::SPINNING; }));
    EXPECT_THAT(game_->requests, testing::IsEmpty()) << "a cut line would hold up this spin alone";
    game_->isKilled = true;
    Start();

    Enter();
    EXPECT_TRUE(CanRaiseBet());
    // Both calls fail from before the spin until after the next Start, so the lock seen below must
    // not depend on an undisturbed report.
    for (const char* const call : {"PLAY_UPDATE", "BET_CHANGE"}) server_->game().Fail(call, "cut", 1);
    machine()->Spin();
    ASSERT_TRUE(Until([&] { return machine()->machineState() == State::SPIN_STOPPING; }));
    game_->isKilled = true;
    Start();
    for (const char* const call : {"PLAY_UPDATE", "BET_CHANGE"}) server_->game().Fail(call, "none");
    Enter();
    EXPECT_FALSE(CanRaiseBet()) << "this time the player has seen it";
}

// A late answer would take back what the spin has done meanwhile: a large win, or the fall of a boss.
TEST_F(BonusGames, WaitUntilTheSpinsBeforeAreReported) {
    Deal(R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]},)" +
         BonusSpin(THREE_ROWS, R"("NORMAL04", "WRONG")") + "]");
    Enter();
    Spin();
    server_->game().Fail("PLAY_UPDATE", "delay:60");
    machine()->Spin();
    ASSERT_TRUE(Until([&] { return machine()->machineState() == State::SPINNING; }));
    machine()->Stop();
    for (int i = 0; i < 60; ++i) game_->game.RunFrame();  // goes on without the answer
    // The reels stand still, yet the machine stays in SPIN_STOPPING: the delayed report holds back
    // the bonus game, not the picture of the reels.
    EXPECT_FALSE(machine()->slotPanel()->IsSpinning());
    EXPECT_EQ(machine()->machineState(), State::SPIN_STOPPING);
    game_->isKilled = true;
}

TEST_F(BonusGames, ThatCannotBeShownPayAllTheSame) {
    // Changed before Start, so the game begins with a name that has no bonus game to show. The win
    // must stay the same 300.
    device_.ChangeTable("slot/machine/slotParam_001", R"("slotShortName": "fnr01")",
                        R"("slotShortName": "none")");
    Start();
    Deal("[" + BonusSpin(THREE_ROWS, R"("NORMAL04", "WRONG")") + "]");
    Enter();
    const std::int64_t before = ServerChips();
    WinGame();
    PlayToTheEnd();
    Leave();
    EXPECT_EQ(ServerChips(), before - 100 + 300);
}

// Without chips no spin would bring it.
TEST_F(BonusGames, LetTheResultOfATournamentComeToWhoHasRunDry) {
    Start();
    Deal("[" + BonusSpin(THREE_ROWS, R"("WRONG")") + "]");
    Enter();
    WinGame();
    PlayToTheEnd();
    Work::chip()->SetChip(100, 0);
    Work::QuickTournament()->RegistRewardBuffers(
        QuickTournamentResultParam(R"({"rankingID": 7, "chip": 100})"));
    // No spin follows, so the 100 chips of the result have to arrive while the frames merely run
    // on.
    EXPECT_TRUE(Until([] { return Work::chip()->GetChipInCurrentScene() == 100; }));
}

// The server is told of the spin before its game is played, and pays for both.
TEST_F(BonusGames, TellNothingOfTheirEndWhenALevelComesFirst) {
    device_.SetParam("CHIPS_INIT", 100'000'000);
    device_.ChangeTable("slot/bet/betPriceList", R"({"price": 500,)", R"({"price": 8000000,)");
    Start();
    Deal("[" + BonusSpin(THREE_ROWS, R"("NORMAL04", "WRONG")") + "]");
    Enter();
    machine()->uiHandler()->SetLastPlayBet(BetParam(8'000'000, false, 0));
    game_->requests.clear();
    machine()->AutoSpin(true);
    ASSERT_TRUE(Until([&] { return !machine() && game(); }, 2));
    EXPECT_THAT(game_->requests, testing::Contains("PLAY_UPDATE"));
    // The bet of 8,000,000 leaves 92,000,000 of the 100,000,000. The new level gives 4,000,000 and
    // the game three times the bet. The server has booked all of it when the game opens, while the
    // client holds back the win until the game has shown it.
    constexpr std::int64_t LEFT = 92'000'000, LEVEL = 4'000'000, WIN = 24'000'000;
    EXPECT_EQ(ServerChips(), LEFT + LEVEL + WIN);
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), LEFT + LEVEL);
    ASSERT_TRUE(Until([&] { return machine() && machine()->isInited(); }, 3));
    EXPECT_EQ(Work::chip()->GetChipInCurrentScene(), LEFT + LEVEL + WIN);
    machine()->AutoSpin(false);
    ASSERT_TRUE(Until([&] { return CanSpin(); }, 2));
    Leave();
    ExpectSameChips();
}

TEST_F(BonusGames, TellNothingOfTheirEndWhenADailyMissionComesFirst) {
    // Lowered to 100, these missions are met by the payout of 100 from the spin itself, before its
    // bonus game begins.
    for (const char* const wins : {"100000000", "60000000", "180000000"}) {
        device_.ChangeTable("mission/dailyMission", fmt::format(R"("requiredNum": {})", wins),
                            R"("requiredNum": 100)");
    }
    Start();
    Deal("[" + BonusSpin(THREE_ROWS, R"("NORMAL04", "WRONG")", 100) + "]");
    Work::dailyMission()->GetServerDailyMissionListAsync(false);
    ASSERT_TRUE(Until([] { return Work::dailyMission()->IsExist(); }));
    Enter();
    game_->requests.clear();
    WinGame();
    EXPECT_THAT(game_->requests, testing::Contains("PLAY_UPDATE"));
    // The win of 3 * 100 waits in its own buffer while the game runs. It has to be gone after the
    // return, or it would stay missing from the chips shown.
    EXPECT_EQ(Work::chip()->GetActingBuffer(WorkSlotStageInfo::bonusWinBuffer), 300);
    PlayToTheEnd();
    EXPECT_FALSE(Work::chip()->HasActingBuffer(WorkSlotStageInfo::bonusWinBuffer));
    Leave();
    ExpectSameChips();
}

// Whoever leaves between the spin and its game gets the win without it.
TEST_F(BonusGames, PayThoseWhoDoNotStay) {
    Start();
    Work::dailyMission()->GetServerDailyMissionListAsync(false);
    ASSERT_TRUE(Until([] { return Work::dailyMission()->IsExist(); }));
    std::int64_t won = 0;
    for (const State moment : {State::SPIN_STOPPING, State::PERFORMANCE}) {
        SCOPED_TRACE(SlotMachineState::ID_TO_NAME(moment));
        Deal(R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]},)" +
             BonusSpin(THREE_ROWS, R"("NORMAL04", "WRONG")", 50) + "]");
        Enter();
        const std::int64_t before = ServerChips();
        Spin();  // which is still being reported when the reels begin to stop
        machine()->Spin();
        ASSERT_TRUE(Until([&] { return machine()->machineState() == moment; }));
        std::int64_t lastShown = 0;
        // The callback writes to a local of this pass, so it has to be replaced before the pass
        // ends. It keeps the last number seen because the display goes away with the machine.
        eachFrame_ = [&] {
            for (const auto& win : game_->game.world().FindComponents<UIWinChips>())
                lastShown = win->GetWinChip();
        };
        Leave();
        eachFrame_ = [] {};
        EXPECT_EQ(lastShown, 50) << "a last sight of what the spin has won";
        // Two bets of 100, a payout of 50 and a bonus win of 300 make 150 more than before. The
        // mission adds up the winnings without the bets: 350 after the first pass and 700 after
        // the second.
        EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), before - 200 + 50 + 300);
        ExpectSameChips();
        won += 350;
        for (const auto& mission : Work::dailyMission()->GetDailyMissionProgressList()) {
            if (mission.missionType() == DailyMissionType::PAYOUT_CHIP) EXPECT_EQ(mission.progress(), won);
        }
    }
}

TEST_F(BonusGames, EndWithABannerThatATapLetsGo) {
    Enter("SLOT_LEVIATHAN_01");
    for (const bool isTapped : {false, true}) {
        bool isOver = false;
        // Unscaled time is not changed by a faster or slower game, so the two lengths can be
        // compared: about 2.7 when left alone and 1.4 when tapped after 30 frames.
        const double start = game_->game.world().clock().unscaledTime();
        UIGameOver::AddMe(BonusGame::BONUS_RESULT_MESSAGE::GREAT, [&] { isOver = true; });
        for (int i = 0; i < 30; ++i) game_->Frame();
        if (isTapped) game_->Tap("fullscreen_button");
        ASSERT_TRUE(Until([&] { return isOver; }));
        EXPECT_NEAR(game_->game.world().clock().unscaledTime() - start, isTapped ? 1.4 : 2.7, 0.2);
    }
    bool isOver = false;
    UIBonusResult::AddMe(500, [&] { isOver = true; });
    ASSERT_TRUE(Until([&] { return isOver; }));
}

TEST_F(BonusGames, CanWaitBehindAnOverlayUntilAllIsLoaded) {
    Enter();
    const auto isShown = [&] { return game_->Find(UIBeforeEx::ANIMATION_NAME) != nullptr; };
    UIBeforeEx::AddMe({0, 0, 0});
    // The overlay must not end by itself, however long the loading takes. CompleteMe is what lets
    // it go, and it may need some frames to vanish.
    for (int i = 0; i < 90; ++i) game_->Frame();
    EXPECT_TRUE(isShown());
    UIBeforeEx::CompleteMe();
    EXPECT_TRUE(Until([&] { return !isShown(); }));
}

}  // namespace
}  // namespace Kd521
