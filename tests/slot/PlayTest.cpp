// Whole plays against the local server. In the end both sides have counted the same chips, and the client has
// reported nothing.
#include "SlotGame.h"
#include "app/scene/GameSceneTransition.h"
#include "bonus/UIBigwin.h"
#include "bonus/UIFiveOfAKind.h"
#include "data/gift/WorkGift.h"
#include "data/gift/WorkSpecialGift.h"
#include "data/mission/WorkDailyMission.h"
#include "data/store/WorkGem.h"
#include "engine/art/Display.h"
#include "net/GameConnectionManager.h"
#include "server/Database.h"
#include "store/StoreIapManager.h"
#include "store/UIChipStoreWindow.h"

namespace Kd521 {
namespace {

// Plays whole spins through the machine and compares the chips, gems and mission progress that
// client and server arrive at. A test deals the reels, enters the machine, spins, and then leaves
// or ends the program, after which both counts have to meet. Spin() sees a spin through, while
// machine()->Spin() just starts one, so that Until() can catch the machine in a chosen state.
// Finished spins reach the server later, in a PLAY_UPDATE or at the next start, so ServerChips()
// may lag behind until then. GemBets puts bets that cost gems on top of the same fixture.
class SlotPlay : public SlotGame {};

// A bet is told to the server when it changes, not with every spin: one BET_CHANGE for the bet of
// the first seven spins, one for the 500 that the last five are played at.
TEST_F(SlotPlay, TwelveSpinsWithAnotherBetInBetween) {
    Enter();
    for (int i = 0; i < 12; ++i) {
        if (i == 7) machine()->uiHandler()->SetLastPlayBet(BetParam(500, false, 0));
        Spin();
    }
    EXPECT_EQ(std::ranges::count(game_->requests, "BET_CHANGE"), 2);
    Leave();
    ExpectSameChips();
}

TEST_F(SlotPlay, TheLastSpinsAreReportedOnClosingAlsoBehindAnotherCall) {
    Enter();
    Spin();
    // Keeps the connection busy, so that the report on closing has to get past a call that is
    // still open.
    GameConnectionManager::GetGift({});
    // Cleared after the gift call has been made, so that the list below holds just what closing
    // sends.
    game_->requests.clear();
    game_->game.Quit();
    game_->game.RunFrame();
    EXPECT_THAT(game_->requests, testing::ElementsAre("PLAY_UPDATE"));
}

// A refused bet must not be taken for a reported one. Once the server accepts calls again, the
// first of the two spins brings the bet along and the second has nothing left to tell, which makes
// one BET_CHANGE.
TEST_F(SlotPlay, ABetThatTheServerHasRefusedIsReportedWithTheNextSpin) {
    Enter();
    Spin();
    server_->game().Fail("BET_CHANGE", "error:11:2");
    machine()->uiHandler()->SetLastPlayBet(BetParam(500, false, 0));
    Spin();
    server_->game().Fail("BET_CHANGE", "none");
    game_->requests.clear();
    Spin();
    Spin();
    EXPECT_EQ(std::ranges::count(game_->requests, "BET_CHANGE"), 1);
    const std::int64_t before = ServerChips();
    // From here on the dealt reels win nothing, so leaving can lower the server's chips or keep
    // them, but not raise them.
    Deal(R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}])");
    Leave();
    EXPECT_LE(ServerChips(), before);
    EXPECT_EQ(Work::chip()->Total(), ServerChips());
}

TEST_F(SlotPlay, AGemForProgressThatTheServerHasRefusedIsReportedWithTheNextSpin) {
    constexpr const char* SWITCH = "ENABLE_SCALE_MISSION_PROGRESS_WITH_GEM_EVERY_SPIN";
    Enter();
    server_->game().Fail(SWITCH, "error:11:4");
    for (int i = 0; i < 3; ++i) Spin();
    // The refusal stays in force for all three spins. A second call shows that the client has
    // asked again and has not taken the refused switch as done.
    EXPECT_EQ(std::ranges::count(game_->requests, SWITCH), 2);
}

// Lets the two gem counts drift apart on purpose. After SpinOnce() client and server both stand at
// 49; a further Spin() lowers the client's count at once and the server's with the next report.
class GemBets : public SlotPlay {
protected:
    // The player has 50 gems, each spin costs one, and the server has heard of the first.
    void SpinOnce() {
        // Puts a bet of 50000 into the price list, the one that SetLastPlayBet() chooses below.
        device_.ChangeTable("slot/bet/betPriceList", R"({"price": 20000000,)", R"({"price": 50000,)");
        const std::string noWin = R"({"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]})";
        Deal("[" + noWin + "," + noWin + "]");
        Enter();
        server_->game().Set("gems", 50);
        // The client keeps a count of its own, so setting the server's gems is not enough: these
        // two calls bring the client to 50 as well.
        Work::gem()->SetServerGem(50, 0);
        Work::gem()->InitClientGemWithServerGem();
        machine()->uiHandler()->SetLastPlayBet(BetParam(50'000, true, 1));
        Spin();
        // Forces the report now, without waiting for the machine to send it. This is what makes
        // the server know of the first gem.
        machine()->RequestPlayUpdate(true, {});
    }
};

TEST_F(GemBets, APurchaseTakesEachGemOnce) {
    SpinOnce();
    Spin();
    const auto& gem = Work::gem();
    // 50 less the two spins. The server still has 49, as the second spin has not been reported.
    EXPECT_EQ(gem->TotalSubtractedBuffer(), 48);
    // The server's 49 does not include the second spin. Taken as it is, it would give that gem
    // back; the client has to subtract it again, 49 - 1 = 48.
    gem->SetServerGem(49, 0);  // any answer that brings the wallets
    gem->InitClientGemWithServerGem();
    EXPECT_EQ(gem->TotalSubtractedBuffer(), 48) << "what the server has not heard of stays spent";

    game_->game.world().Create("store")->AddComponent<StoreIapInitializer>();
    ASSERT_TRUE(Until(&StoreIapManager::IsInitialized));
    UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, false);
    ASSERT_TRUE(Until([] { return BoardManager::IsOpen("GemStore"); }));
    for (int i = 0; i < 30; ++i) game_->Frame();
    game_->Tap("GemStore/buy");
    ASSERT_TRUE(Until([] { return BoardManager::IsOpen("SimpleMessageWindow"); }));
    const JsonConverter user(server_->game().User());
    // The purchase leaves the free gems at 49, because the second spin is still unreported. The
    // client therefore shows one gem less than the server's sum: 48 plus what was bought.
    EXPECT_EQ(user.Get<std::int64_t>("freeGem"), 49);
    EXPECT_EQ(gem->TotalSubtractedBuffer(), 48 + user.Get<std::int64_t>("purchasedGem"));
}

// Who leaves the lobby before it greets can need for a spin what it would have told of.
TEST_F(GemBets, ArePaidWithWhatTheLobbyHasYetToTellOf) {
    SpinOnce();
    // Marks all 49 gems as not yet shown to the player. The spin needs one of them, so it has to
    // draw on what is held back and end at 48.
    Work::gem()->RegistActingBuffer(WorkSpecialGift::GEMS, 49);
    Spin();
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), 48);
    for (const char* const name : {WorkSpecialGift::CHIPS, "VipLoginBonus", WorkGift::FROM_FRIENDS}) {
        // Holds back as many chips as the scene shows, so the bet cannot be paid from the rest.
        // The spin has to release the buffer, and nothing may stay in it whatever name it was
        // registered under.
        Work::chip()->RegistActingBuffer(name, Work::chip()->GetChipInCurrentScene());
        Spin();
        EXPECT_EQ(Work::chip()->GetTotalActingBuffer(), 0) << name;
    }
}

// The server takes them with a report, whose answer does not name them.
TEST_F(GemBets, ARefusedPurchaseBringsBackNoGemThatASpinHasCost) {
    SpinOnce();
    bool isAnswered = false;
    server_->game().Fail("EXTEND_FREE_SPIN_WITH_GEM", "error:11:2");
    // The callback runs for a refusal too, so waiting for it is enough to know that the client has
    // dealt with the error.
    Work::slotServerConnector()->ExtendFreeSpinWithGem(5, 5, [&](const auto&) { isAnswered = true; });
    ASSERT_TRUE(Until([&] { return isAnswered; }));
    EXPECT_EQ(JsonConverter(server_->game().User()).Get<std::int64_t>("freeGem"), 49);
    // The first spin's gem is gone on both sides, 50 - 1 = 49. Going back to the 50 set at the
    // start would hand it out again.
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), 49);
}

TEST_F(SlotPlay, LargeWinsAndFreeSpinsAddUp) {
    MakeFreeSpinsFew();
    // A payout is a percentage of the bet. The first grid has four equal symbols in its middle row
    // and names no payout; the sum at the end counts it as 1000. The third has three 1s and starts
    // the free spins, and the two 1s in the second free spin add one more.
    Deal(R"([{"reels": [[7,8,9,10,11, 4,4,4,4,9, 6,5,6,7,8]]},
             {"reels": [[7,8,9,10,4, 11,11,11,11,11, 4,5,6,7,8]], "payout": 300},
             {"reels": [[1,8,9,1,11, 5,1,6,7,9, 4,5,6,7,8]]},
             {"reel": "FREE_SPIN", "reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": 100},
             {"reel": "FREE_SPIN", "reels": [[1,8,9,1,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": 150},
             {"reel": "FREE_SPIN", "reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": 0},
             {"reel": "FREE_SPIN", "reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": 350}])");
    Enter();
    bool hadBigWin = false, hadFive = false;
    std::vector<std::int32_t> freeSpins;  // left, each time that number changes
    // Windows come and go while Spin() runs, so they are looked for in each frame and remembered.
    // Looking after the spin would miss them.
    eachFrame_ = [&] {
        const ObjectRef& root = Base_Varn::uiRoot();
        hadBigWin = hadBigWin || (root && root->FindBelow("BigWin"));
        hadFive = hadFive || (root && root->FindBelow("5ofAKind"));
        if (!machine()) return;
        const std::int32_t left = machine()->leftFreeSpinCount();
        // Zeros before the free spins are skipped; after that a number is noted when it differs
        // from the last one noted.
        if (freeSpins.empty() ? left > 0 : left != freeSpins.back()) freeSpins.push_back(left);
    };
    const std::int64_t before = Work::chip()->Total();
    Spin();
    EXPECT_TRUE(hadBigWin);
    EXPECT_FALSE(hadFive);
    // Reset, or the big win of the first spin would hide what the second one shows. Five of a kind
    // at 300 has its own window and no big win.
    hadBigWin = false;
    Spin();
    EXPECT_TRUE(hadFive);
    EXPECT_FALSE(hadBigWin);
    Spin();
    EXPECT_TRUE(hadBigWin) << "the total of the free spins is six times the bet";
    // Three are granted, two get used up (2, 1), the second of them adds one (2), and the last two
    // count down to 0. That makes the four free spins dealt above.
    EXPECT_THAT(freeSpins, testing::ElementsAre(3, 2, 1, 2, 1, 0));
    // The function refers to variables of this test, so it is taken out before they go.
    eachFrame_ = [] {};
    Leave();
    constexpr std::int64_t BET = 100;
    // Three bets are paid, as free spins cost nothing: -300. The payouts are 1000, 300 and 100 +
    // 150 + 0 + 350 = 600, that is 1900 at a bet of 100. The difference is 1600.
    EXPECT_EQ(Work::chip()->Total() - before, -3 * BET + BET * (1000 + 300 + 600) / 100);
    ExpectSameChips();
}

// Or whoever leaves in time would never lose. What else the server is asked meanwhile makes no difference.
TEST_F(SlotPlay, ABetIsLostAsSoonAsTheReelsTurn) {
    for (const State state : {State::SPINNING, State::SPIN_STOPPING}) {
        Deal(R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}])");
        Enter();
        machine()->uiHandler()->SetLastPlayBet({});
        const std::int64_t before = ServerChips();
        machine()->Spin();
        // The wait for a quiet connection makes the gift call below the one that is open when the
        // scene is left.
        ASSERT_TRUE(Until([&] {
            return machine()->machineState() == state && !Work::slotServerConnector()->IsConnecting();
        }));
        GameConnectionManager::GetGift({});
        Leave();
        // The reels win nothing, so the bet of 100 is the whole difference, although the spin was
        // not played to its end.
        EXPECT_EQ(ServerChips(), before - 100) << SlotMachineState::ID_TO_NAME(state);
        ExpectSameChips();
    }
}

// Two hundred spins bring many reports that can be lost or repeated. One that is missing or
// counted twice would show as a difference in the chips after leaving.
TEST_F(SlotPlay, TwoHundredAutomaticSpinsOverABadConnection) {
    Enter();
    server_->game().Fail("ALL", "cut", 10);
    SpinAutomatically(200);
    Leave();
    ExpectSameChips();
}

TEST_F(SlotPlay, GoesOnWhereTheProgramWasKilled) {
    Deal(
        R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}, {"reels": [[1,8,9,1,11, 5,1,6,7,9, 4,5,6,7,8]]}])");
    Enter();
    machine()->uiHandler()->SetLastPlayBet(BetParam(500, false, 0));
    Spin();
    machine()->Spin();
    game_->Frame();
    // The program ends in the middle of the free spins, with six of them left and nothing said to
    // the machine beforehand.
    ASSERT_TRUE(Until([&] { return machine()->IsInFreeSpinReel() && machine()->leftFreeSpinCount() == 6; }));

    Start();
    eachFrame_ = [&] {  // an impatient player, whose key does not reach through the curtain
        using enum PlatformEvent::Kind;
        for (const auto kind : {KeyDown, KeyUp}) {
            game_->game.screen().display().Push({.kind = kind, .text = "Space"});
        }
    };
    Enter();
    // The keys stop here, or they would go on playing while the state is checked.
    eachFrame_ = [] {};
    EXPECT_EQ(machine()->uiHandler()->GetBet().price(), 500);
    // At least the six that were left have to come back; fewer would mean that the restart had
    // swallowed some.
    EXPECT_GE(machine()->leftFreeSpinCount(), 6);
    ASSERT_TRUE(Until([&] { return machine()->IsInFreeSpinReel(); }));
    // The free spins first play themselves out, so this wait gets a longer limit.
    ASSERT_TRUE(Until([&] { return CanSpin(); }, 20));
    Spin();
    Leave();
    ExpectSameChips();
}

// Whoever kills the program could play them again otherwise, at another bet or never.
TEST_F(SlotPlay, SpinsThatWereSeenCountWhenTheProgramEnds) {
    const std::string lost = R"({"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]})";
    Deal("[" + lost + R"(, {"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": 300},)" + lost + "," +
         lost + "]");
    Enter();
    machine()->uiHandler()->SetLastPlayBet(BetParam(500, false, 0));
    const std::int64_t before = ServerChips();
    Spin();
    Spin();
    EXPECT_EQ(ServerChips(), before) << "nothing has been reported";
    for (int i = 0; i < 2; ++i) {
        // Ends the program without the closing that would send a report. The spins then have to
        // reach the server through the next start.
        game_->isKilled = true;
        Start();
        // Two bets of 500 and one payout of 300 percent: -1000 + 1500 = 500. The second start must
        // find the same, or the spins would have been counted again.
        EXPECT_EQ(ServerChips(), before + 500);
    }

    Enter();
    Spin();
    machine()->Spin();
    ASSERT_TRUE(Until([&] { return machine()->machineState() == State::SPIN_STOPPING; }));
    Start();  // the window is closed while the last reels still turn
    // Two more losses at 500 take the 500 won down to -500. The second of them counts although its
    // reels had not come to rest.
    EXPECT_EQ(ServerChips(), before - 500);
}

// Or whoever ends the program at the right moment would see how a spin ends before it costs anything.
TEST_F(SlotPlay, WhatWasSeenCountsOnceHoweverTheLineIsCut) {
    // What happens once the moment of the row is reached: nothing, a change of scene, or a forced
    // report.
    enum Deed { WAITS, LEAVES, REPORTS };
    using enum State;
    const struct {
        const char* line;  // from the last spin on
        int spinsBefore;
        std::int64_t bet;  // of the last spin
        State moment;
        Deed deed;  // then the program is killed
        // Decides whether the last spin belongs in the expected chips.
        bool isLastSeen;
    } rows[] = {
        // The reels turn until the server has answered.
        {"cut", 5, 100, SPINNING, WAITS, false},
        {"lost", 5, 100, SPINNING, WAITS, false},
        {"cut", 1, 100, SPINNING, LEAVES, true},
        // The server has not heard of the bet.
        {"cut", 0, 500, SPINNING, LEAVES, false},
        {"none", 1, 100, SPIN_STOPPING, REPORTS, true},
    };
    // Percentages of the bet, in the order of the spins. Six are needed: up to five before the
    // last spin, and the last one itself.
    constexpr std::int64_t PAYOUTS[] = {0, 300, 0, 250, 0, 0};
    std::string spins;
    for (const std::int64_t payout : PAYOUTS)
        spins += fmt::format(R"({}{{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": {}}})",
                             spins.empty() ? "" : ", ", payout);
    Start();
    server::Database players(device_.folder.path() / "players.db");
    for (const auto& row : rows) {
        SCOPED_TRACE(fmt::format("{}, {} spins before", row.line, row.spinsBefore));
        // A machine goes on with the play it finds, so that of the row before has to go, along
        // with its bet. The earlier spins are counted at 100.
        players.Run("DELETE FROM play");
        Deal("[" + spins + "]");
        Enter();
        std::int64_t expected = ServerChips();
        for (int i = 0; i < row.spinsBefore; ++i) {
            Spin();
            expected += PAYOUTS[i] - 100;
        }
        // For one spin before and a bet of 100 the last spin pays 300: 100 * (300 - 100) / 100 =
        // 200, less the 100 lost earlier, so the server gains 100.
        if (row.isLastSeen) expected += row.bet * (PAYOUTS[row.spinsBefore] - 100) / 100;
        for (const char* const call : {"PLAY_UPDATE", "BET_CHANGE"}) server_->game().Fail(call, row.line, 1);
        machine()->uiHandler()->SetLastPlayBet(BetParam(row.bet, false, 0));
        machine()->Spin();
        ASSERT_TRUE(Until([&] { return machine()->machineState() == row.moment; }));
        if (row.deed == LEAVES) Work::slot()->ToOtherSceneEndPocessing(Rododivi_Name_Type::ID::LOBBY);
        if (row.deed == REPORTS) machine()->RequestPlayUpdate(true, {});
        // A few frames let the calls go out before the program dies.
        for (int i = 0; i < 3; ++i) game_->Frame();
        game_->isKilled = true;
        // The old program goes before the faults are lifted; otherwise it could still repeat its
        // report over a working line.
        game_.reset();
        for (const char* const call : {"PLAY_UPDATE", "BET_CHANGE"}) server_->game().Fail(call, "none");
        server_->game().Fail("LOGIN", "lost", 2);
        for (int i = 0; i < 2; ++i) {  // one of them comes twice, as its answer is lost
            Start();
            // The same sum after both starts: a report that arrives again must not be counted
            // again.
            EXPECT_EQ(ServerChips(), expected);
        }
        server_->game().Fail("LOGIN", "none");
    }
}

// What has been spun counts on both sides, however little of it has been shown.
TEST_F(SlotPlay, CanBeLeftInMidSpin) {
    using enum State;
    Start();
    server_->game().Set("stage", 5);  // by then there are missions of the day
    Work::dailyMission()->GetServerDailyMissionListAsync(false);
    ASSERT_TRUE(Until([] { return Work::dailyMission()->IsExist(); }));
    server::Database players(device_.folder.path() / "players.db");
    // One spin is complete and one is cut off at the given moment. Progress adds up over the three
    // rounds, so it is compared with the database and not with a fixed number.
    for (const State moment : {SPINNING, SPIN_FINISH, PERFORMANCE}) {
        SCOPED_TRACE(SlotMachineState::ID_TO_NAME(moment));
        const std::string win = R"({"reels": [[11,11,11,9,10, 5,6,7,8,9, 4,5,6,7,8]]})";
        Deal("[" + win + "," + win + "]");
        Enter();
        Spin();
        machine()->Spin();
        ASSERT_TRUE(Until([&] { return machine()->machineState() == moment; }));
        Leave();
        ExpectSameChips();
        auto won = players.Query("SELECT progress FROM daily_mission WHERE id LIKE 'DM_PAYOUT%'");
        ASSERT_TRUE(won.Next());
        for (const auto& mission : Work::dailyMission()->GetDailyMissionProgressList()) {
            if (mission.missionType() == DailyMissionType::PAYOUT_CHIP)
                EXPECT_EQ(mission.progress(), won.Int(0));
        }
    }
}

// The bonus game has taken the machine's place. When it ends, the spins before it are reported, and a new
// machine goes on where that one was.
TEST_F(SlotPlay, GoesOnAfterABonusGame) {
    Deal(
        R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}, {"reels": [[11,11,11,9,10, 5,6,7,8,9, 4,5,6,7,8]]}])");
    Enter();
    machine()->uiHandler()->SetLastPlayBet(BetParam(500, false, 0));
    Spin();
    Spin();
    const auto& stage = Work::slotStageInfo();
    stage->isAutoSpin = true;
    // Keeps the bet of 500 for the machine to come, as this one is destroyed with its scene.
    machine()->uiHandler()->BackupBetUIState();
    GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::LOBBY, std::nullopt, true);
    ASSERT_TRUE(Until([&] { return !machine() && !SceneTransitionManager::IsRun(); }));

    ASSERT_TRUE(Until([] { return !Work::slotServerConnector()->IsConnecting(); }))
        << "the lobby asks for much";
    // Has to wait for the lobby's own calls to end, or they would mix with the single report
    // expected below.
    game_->requests.clear();
    stage->onBonusGameEnd();
    ASSERT_TRUE(Until([&] { return machine() && machine()->isInited(); }));
    EXPECT_THAT(game_->requests, testing::ElementsAre("PLAY_UPDATE"));
    EXPECT_EQ(machine()->uiHandler()->GetBet().price(), 500);
    EXPECT_TRUE(machine()->IsAutoSpin());
    SlotPanel& panel = *machine()->slotPanel();
    // The new machine must show the result of the last spin and not some other grid. Index 3 is
    // the fourth cell of the first row, hence cell 0 of reel 3.
    const auto symbols = panel.paramHandler().GetReelPanel(stage->slotResults()->lastSpinResultReel());
    EXPECT_EQ(panel.reels()[3]->GetSymbolSpriteName(panel.reels()[3]->ConvertCellIndexToSymbolIndex(0)),
              symbols[3]);

    // No spin is started here: the automatic play that was on before has to go on by itself.
    ASSERT_TRUE(Until([&] { return machine()->machineState() == State::SPINNING; }))
        << SlotMachineState::ID_TO_NAME(machine()->machineState());
    // Automatic play would start the next spin at once, so it is turned off before waiting for a
    // machine that can be left at rest.
    machine()->AutoSpin(false);
    ASSERT_TRUE(Until([&] { return CanSpin(); }));
    Leave();
    ExpectSameChips();
}

}  // namespace
}  // namespace Kd521
