// What a spin means beyond its win: levels, missions, coupons. None of it may hold up the machine.
#include "SlotGame.h"
#include "app/resource/ResourceManager.h"
#include "data/GameDataManager.h"
#include "data/gift/WorkGift.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkPlayerLevel.h"
#include "engine/ui/Sprite.h"
#include "mission/UIMissionComplete.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {
namespace {

// Unloads the prefab of a message window, given the name under which the window is known. A test
// can so play on without a window that would otherwise cover the machine.
void LoseWindow(const std::string& name) {
    ResourceManager::UnLoad("Scene/Casino000/Prefab/Message/" + name + ".prefab");
}

// ---- Levels

class Levels : public SlotGame {
protected:
    // The filled part of the gauge, from 0 for empty to 1 for full.
    float Gauge() {
        const ObjectRef header = game_->game.world().Find("header");
        return SafeGetComponentInChildren<Sprite>(header, "gauge")->fill();
    }
    std::string Number() {
        return SafeGetComponentInChildren<Label>(game_->game.world().Find("level"), "number")->text();
    }
    bool Sparkles() { return game_->Find("gauge/full") != nullptr; }

    // At a bet that brings a level with two spins, which win nothing.
    void EnterBeforeALevel() {
        // Chips and prices are changed before the machine is entered. The price of 4,000,000 must
        // be in the list to be a possible bet, and 100,000,000 chips pay for all the spins of
        // these tests.
        device_.SetParam("CHIPS_INIT", 100'000'000);
        device_.ChangeTable("slot/bet/betPriceList", R"({"price": 500,)", R"({"price": 4000000,)");
        const std::string noWin = R"({"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]})";
        // Three results without a win, so the chips change only by bets and rewards and can be
        // worked out exactly.
        Deal("[" + noWin + "," + noWin + "," + noWin + "]");
        Enter();
        machine()->uiHandler()->SetLastPlayBet(BetParam(4'000'000, false, 0));
    }
};

// Eight millions of bets make a level, 24 the next one.
TEST_F(Levels, RiseInMidPlay) {
    EnterBeforeALevel();
    Spin();
    // One bet of 4 of the 8 millions that the first level takes.
    EXPECT_TRUE(Until([&] { return Gauge() == 0.5F; }));
    // The second spin completes the level, and the list below should begin with it.
    game_->requests.clear();
    machine()->AutoSpin(true);
    const auto& level = Work::PlayerLevel();
    ASSERT_TRUE(Until([&] { return level->localLevelReactiveProperty() == 2; }));
    EXPECT_THAT(game_->requests, testing::ElementsAre("PLAY_UPDATE", "SEND_ROOM_INFO"))
        << "the server is asked at once, and the others hear of it";
    // Experience counts millions of bets: the third spin brings it to 3 * 4 = 12. It can only come
    // if automatic play has survived the new level.
    ASSERT_TRUE(Until([&] { return level->localExpReactiveProperty() == 12; }))
        << "the machine plays on by itself";
    EXPECT_TRUE(machine()->IsAutoSpin());
    // The gauge begins anew with each level. The second lasts from 8 to 24, so 12 fills (12 - 8) /
    // (24 - 8) = 0.25 of it.
    EXPECT_TRUE(Until([&] { return Gauge() == 0.25F; }));
    machine()->AutoSpin(false);
    // The current spin has to end before the machine is left.
    ASSERT_TRUE(Until([&] { return CanSpin(); }));
    Leave();
    const JsonConverter user(server_->game().User());
    EXPECT_EQ(level->localLevelReactiveProperty(), user.Get<std::int64_t>("level"));
    EXPECT_EQ(level->localExpReactiveProperty(), user.Get<std::int64_t>("exp"));
    ExpectSameChips();
}

// Whatever brings the user's record meanwhile tells the experience from before the last spins.
TEST_F(Levels, RiseThoughTheExperienceWasCountedAnewBetweenTwoReports) {
    EnterBeforeALevel();
    Spin();
    const auto& level = Work::PlayerLevel();
    // Puts the device back to no experience at level 1, while the first spin is still unreported.
    // The second spin then brings it to 4 and no new level, but the server, which hears of both,
    // counts 8.
    level->SetServerDataOverwrite(0, 1);
    Spin();
    machine()->RequestPlayUpdate(true, {});
    ASSERT_TRUE(Until([&] { return level->serverLevel() == 2; }));
    // A bet too small to bring a level by itself: if the device rises with this spin, it is
    // because of what the server has counted.
    machine()->uiHandler()->SetLastPlayBet(BetParam(100, false, 0));
    Spin();
    EXPECT_EQ(level->localLevelReactiveProperty(), 2);
}

// Nobody would hear of it with the login.
TEST_F(Levels, ComeWithTheNextSpinWhenTheProgramWasKilledBefore) {
    EnterBeforeALevel();
    Spin();
    machine()->Spin();
    // By now the spin has its result, but the device has not gone on to present the level.
    ASSERT_TRUE(Until([&] { return machine()->machineState() == State::SPIN_STOPPING; }));
    // Must be set before Start(), which then replaces the running game as if it had been killed,
    // with no chance to say goodbye.
    game_->isKilled = true;
    Start();
    const auto& level = Work::PlayerLevel();
    EXPECT_EQ(level->localLevelReactiveProperty(), 1);
    // The server has taken both bets: 100,000,000 - 2 * 4,000,000. The reward is still missing, as
    // the level has not come yet.
    EXPECT_EQ(ServerChips(), 92'000'000);

    Enter();
    machine()->uiHandler()->SetLastPlayBet(BetParam(100, false, 0));
    Spin();
    EXPECT_EQ(level->localLevelReactiveProperty(), 2);
    // 92,000,000 - 100 for this spin + 4,000,000 for the level.
    EXPECT_EQ(ServerChips(), 95'999'900) << "with its reward";
    Leave();
    ExpectSameChips();
}

TEST_F(Levels, MoveTheGaugeToItsEnd) {
    Enter();
    const auto& level = Work::PlayerLevel();
    // 2 of the 8 that the first level takes: the gauge has to arrive at 0.25, but not within one
    // frame.
    level->AddLocalExp(2);
    game_->Frame();
    EXPECT_LT(Gauge(), 0.25F) << "it takes its time";
    EXPECT_TRUE(Until([&] { return Gauge() == 0.25F; }));
    EXPECT_FALSE(Sparkles());
    // 2 + 7 = 9 is past the end of the level at 8. The gauge stops at 1 and sparkles, and does not
    // start again from the bottom.
    level->AddLocalExp(7);
    EXPECT_TRUE(Until([&] { return Gauge() == 1 && Sparkles(); }))
        << "full before the new level was presented";
    EXPECT_TRUE(Until([&] { return !Sparkles(); }));

    // The third level begins at 24, so 25 is just one step into it.
    level->SetServerDataOverwrite(25, 3);
    EXPECT_TRUE(Until([&] { return Number() == "3" && Gauge() > 0.03F && Gauge() < 0.04F; }));
    // The highest level has nothing to fill up to: the gauge is full at once, with no frame in
    // between.
    level->SetServerDataOverwrite(1'000'000, 100);
    EXPECT_EQ(Number(), "100 [MAX]");
    EXPECT_EQ(Gauge(), 1);
}

// ---- Coupons for the highest bets

class Coupons : public SlotGame {};

TEST_F(Coupons, StopAutomaticSpinsWhenTheyEnd) {
    const std::string free = R"({"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]],
                                 "spinCoupon": {"freeGemHigherMaxBet": true}})";
    // Makes the highest bet cheap enough for the chips that a player has at the beginning.
    device_.ChangeTable("slot/bet/betPriceList", R"({"price": 20000000,)", R"({"price": 50000,)");
    Deal("[" + free + "," + free + "]");
    Enter();
    machine()->uiHandler()->SetLastPlayBet(BetParam(50'000, true, 1));
    machine()->AutoSpin(true);
    ASSERT_TRUE(Until([&] { return !machine()->IsAutoSpin(); }));
    // As many spins as results with a coupon were dealt: automatic play used both and stopped
    // before a third.
    EXPECT_EQ(Work::slotStageInfo()->addedSpinNumSinceLastPlayUpdate, 2);
    EXPECT_EQ(machine()->machineState(), State::IDLE);

    const auto message = BoardManager::GetMessageParam(UISimpleMessageWindow::WINDOW_NAME);
    ASSERT_TRUE(message);
    // Closes the message as its own button would, then waits until it is really gone, since the
    // machine has to be free for the spin below.
    message->obj->GetComponent<UIBoardBase>()->Close();
    ASSERT_TRUE(Until([&] { return message->isNull(); }));
    // With an ordinary bet, which needs no coupon, the machine plays on.
    machine()->uiHandler()->SetLastPlayBet(BetParam(100, false, 0));
    Spin();
}

// Free spins may have been dealt before the days of high rollers began.
TEST_F(Coupons, DoNotEndWithFreeSpins) {
    device_.ChangeTable("slot/bet/betPriceList", R"({"price": 20000000,)", R"({"price": 50000,)");
    const std::string coupon = R"("spinCoupon": {"freeGemHigherMaxBet": true})";
    // The coupon comes with the spin that wins the free spins and with one more result, after
    // which there is none.
    Deal(R"([{"reels": [[1,8,9,1,11, 5,1,6,7,9, 4,5,6,7,8]], )" + coupon +
         R"(}, {"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]], )" + coupon + "}]");
    Enter();
    machine()->uiHandler()->SetLastPlayBet(BetParam(50'000, true, 1));
    machine()->AutoSpin(true);
    ASSERT_TRUE(Until([&] { return machine()->IsInFreeSpinReel(); }));
    // Lets a few free spins pass, so that a stop or a message would have had time to come.
    ASSERT_TRUE(Until([&] { return machine()->leftFreeSpinCount() < 5; }));
    EXPECT_TRUE(machine()->IsAutoSpin());
    EXPECT_FALSE(BoardManager::IsOpen(UISimpleMessageWindow::WINDOW_NAME));
}

// ---- Missions

class Missions : public SlotGame {
protected:
    static constexpr const char* NO_WIN = "7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8";

    // A stage whose only mission asks for so many spins.
    std::string Stage(const std::string& id, const std::string& restrictions, int threshold) const {
        // Puts the JSON together from pieces. The restrictions go between the brackets as they
        // are, so an empty string makes a mission without any. canReplay_ and isFree_ are read
        // here and must be set before EnterStage().
        return R"({"stageID": ")" + id +
               R"(", "areaID": "NORMAL", "eventID": "", "title": "", "canReplay": )" +
               (canReplay_ ? "true" : "false") + R"(,
            "rewards": [{"id": "ITEM_FCHIP", "category": 1, "num": 50000}],
            "missions": [{"slotID": "SLOT_FAFNIR_01", "bet": "BET_SMALL", "defaultBet": 100, "isFree": )" +
               (isFree_ ? "true" : "false") + R"(,
                          "mission": {"type": 1, "threshold": )" +
               std::to_string(threshold) + R"(, "restrictions": [)" + restrictions + "]}}]}";
    }
    // Enters the machine for a mission and returns when a spin can be started. The number counts
    // from 1. The progress is what the player brings along, in spins, and the threshold is what
    // the mission asks for.
    void EnterStage(const std::string& restrictions = "", std::size_t number = 1, std::int64_t progress = 0,
                    int threshold = 2) {
        std::vector<std::string> stages;
        // Four stages that differ in nothing but their id, so a test can tell what depends on the
        // place in the row.
        for (const char* const id : {"S00001", "S00002", "S00003", "S00004"})
            stages.push_back(Stage(id, restrictions, threshold));
        device_.SetTable("stage/stageData", fmt::format("[{}]", fmt::join(stages, ",")));
        // The first result can be replaced through firstGrid_, for instance by one that wins free
        // spins.
        Deal(fmt::format(R"([{{"reels": [[{}]]}}, {{"reels": [[{}]]}}])", firstGrid_, NO_WIN));
        Work::slotStageInfo()->StartMissionPlayMode(SlotStageParam(stages.at(number - 1)), "Spin twice", "",
                                                    0);
        Work::slotStageInfo()->SetNextStageDic();
        Work::slotStageInfo()->SetSlotStageParam(Work::slotStageInfo()->stageParam());
        // Must come before the next line, which takes the progress at the beginning from it.
        Progress(progress);
        Work::slotStageInfo()->UpdateInitProgressPrercent();
        Work::lobby()->ChangeGameSceneDirect(DRAGON, {});
        // The mission is announced first, and the machine takes no spin before that has closed.
        ASSERT_TRUE(Until([&] { return machine() && machine()->isClosedMissionStartEffect(); }));
        ASSERT_TRUE(Until([&] { return !SceneTransitionManager::IsRun() && CanSpin(); }));
        // What entering has asked is dropped, so the tests see the requests from the first spin
        // on.
        game_->requests.clear();
    }
    // Begins a spin and returns while it is going on. The frame lets the machine leave IDLE, so
    // that a following wait for CanSpin() does not end on the moment before the spin.
    void StartSpin() {
        machine()->Spin();
        game_->Frame();
    }
    bool IsAsked(const std::string& request) const {
        return std::ranges::count(game_->requests, request) > 0;
    }
    // The requests about the play: the lobby asks for much else.
    std::vector<std::string> AboutPlay() const {
        // The order in which they were asked is kept, as the tests compare the whole list.
        static const std::set<std::string> codes{"BET_CHANGE", "PLAY_UPDATE", "PLAY_END", "GET_STAGE_INFO",
                                                 "GET_STAGE_MISSION_PROGRESS"};
        std::vector<std::string> asked;
        std::ranges::copy_if(game_->requests, std::back_inserter(asked),
                             [](const std::string& code) { return codes.contains(code); });
        return asked;
    }
    static void Progress(std::int64_t spins) {
        // The percentage is derived from the number and has to be brought up to date after it.
        Work::slotStageInfo()->SetProgressNum(spins);
        Work::slotStageInfo()->UpdateCurProgressPercent();
    }
    std::string Percent() {
        const auto label = SafeGetComponentInChildren<Label>(game_->game.world().Find("mission"), "percent");
        // Is asked in frames in which the machine may be gone already, and then gives an empty
        // text.
        return label ? label->text() : "";
    }
    // Collects what there is, and chooses no other mission.
    void TapWhatIsShown() {
        for (const char* const name :
             {"menu_plate", "MissionComplete/collect_button", "CloseButton", "MissionSelect/home"}) {
            const auto button = game_->Find(name);
            // Called again and again while windows come and go, so it taps a button only when one
            // is there and within reach.
            if (button && game_->game.screen().input().FindReach(*button).point) game_->Tap(name);
        }
    }
    // Taps its way out until the machine is gone. The windows appear one after the other, so
    // tapping is part of the condition. In the end nothing may still wait, and device and server
    // must agree on the chips.
    void ExpectLobby() {
        const auto isThere = [&] {
            TapWhatIsShown();
            return !machine() && SceneTransitionManager::IsLobbyScene();
        };
        ASSERT_TRUE(Until(isThere, 5));
        ASSERT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
        EXPECT_FALSE(UIWaitForOrderWindow::IsOpen());
        ExpectSameChips();
    }

    std::string firstGrid_ = NO_WIN;
    bool canReplay_ = false;
    bool isFree_ = false;
};

TEST_F(Missions, EndWhenTheirGaugeIsFull) {
    EnterStage();
    StartSpin();
    // One spin of the two that the mission asks for.
    ASSERT_TRUE(Until([&] { return CanSpin() && Percent() == "50.00%"; }));
    StartSpin();
    std::string percentAtEnd;
    eachFrame_ = [&] {
        // Keeps the text from the first frame in which the end of the play was asked for; later
        // ones would tell of the next screen.
        if (percentAtEnd.empty() && IsAsked("PLAY_END")) percentAtEnd = Percent();
    };
    const std::int64_t before = ServerChips();
    ExpectLobby();
    EXPECT_EQ(percentAtEnd, "100%");
    EXPECT_THAT(AboutPlay(), testing::ElementsAre("BET_CHANGE", "PLAY_UPDATE", "PLAY_END", "GET_STAGE_INFO"));
    // The reward is 50,000 chips. The margin leaves room for the bets.
    EXPECT_GT(ServerChips(), before + 40'000);
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), ServerChips()) << "nothing of the reward is held back";
}

// As they are when the game was closed before it could tell. Here the server has not counted those spins: it
// has nothing to report.
TEST_F(Missions, EndWithTheNextSpinWhenTheyWereComplete) {
    // The progress of 2 already meets the threshold of 2 before the first spin.
    EnterStage("", 1, 2);
    StartSpin();
    ExpectLobby();
    EXPECT_THAT(AboutPlay(), testing::ElementsAre("PLAY_END", "GET_STAGE_MISSION_PROGRESS"));
}

TEST_F(Missions, LetFreeSpinsEndFirst) {
    firstGrid_ = "1,8,9,1,11, 5,1,6,7,9, 4,5,6,7,8";
    EnterStage();
    StartSpin();
    ASSERT_TRUE(Until([&] { return machine()->leftFreeSpinCount() == 6; }));
    // Completes the mission in the middle of the free spins, with six of them still to play.
    Progress(2);
    std::int32_t left = -1;
    eachFrame_ = [&] {
        // -1 stands for not yet seen, so the count is taken once, when the play is ended. It must
        // be 0: no free spin was cut off.
        if (left < 0 && IsAsked("PLAY_END")) left = machine()->leftFreeSpinCount();
    };
    ExpectLobby();
    EXPECT_EQ(left, 0);
}

// The last spin has won free spins, and the player goes home before they begin.
TEST_F(Missions, TellWhatFreeSpinsHaveWonThatWereLeft) {
    firstGrid_ = "1,8,9,1,11, 5,1,6,7,9, 4,5,6,7,8";
    // One spin is enough for the mission, and the same spin wins the free spins.
    EnterStage("", 1, 0, 1);
    StartSpin();
    ASSERT_TRUE(Until([&] { return machine()->machineState() == State::PERFORMANCE; }));
    Leave();
    // The chips of the spins that were not played are not lost but wait as a gift.
    EXPECT_TRUE(Until([] { return Work::gift()->ContainsChip(); }));
}

// Or whoever leaves in time would play only those that win.
TEST_F(Missions, CountASpinThatCostsNothingAsSoonAsTheReelsTurn) {
    isFree_ = true;
    // The threshold of 9 keeps the mission open, so leaving is up to the player.
    EnterStage("", 1, 0, 9);
    Spin();
    StartSpin();
    // Leaves in the middle of the second spin, before its result is shown. It must count like the
    // first, which makes 2.
    ASSERT_TRUE(Until([&] { return machine()->machineState() == State::SPINNING; }));
    Leave();
    EXPECT_EQ(Work::missionProgress()->GetMissionProgressParam("S00001", DRAGON).spins(), 2);
}

// The failure is announced after the spin and again by the idle machine, but the play ends once.
TEST_F(Missions, FailOnce) {
    for (const bool isCovered : {true, false}) {
        // The restriction allows two spins, and nine are asked for: the mission must fail with the
        // second.
        EnterStage(R"({"type": 6, "param": 2})", 1, 0, 9);
        Spin();
        // In the second round the waiting window cannot cover the machine, which then goes on and
        // meets the failure a second time.
        if (!isCovered) LoseWindow(UIWaitForOrderWindow::WINDOW_NAME);
        StartSpin();
        // Automatic play would start another spin, and with it another failure, if the end did not
        // hold it.
        machine()->AutoSpin(true);
        ExpectLobby();
        EXPECT_THAT(AboutPlay(), testing::ElementsAre("BET_CHANGE", "PLAY_UPDATE", "PLAY_END",
                                                      "GET_STAGE_MISSION_PROGRESS"))
            << isCovered;
    }
}

// Also where the next try begins at once, with all of its spins.
TEST_F(Missions, TellAtTheirEndHowManySpinsWereLeft) {
    canReplay_ = true;
    EnterStage(R"({"type": 6, "param": 9})");
    // Behind the last stage, where others can be played again.
    server_->game().Set("stage", 1 + GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT));
    // The device needs the server's new stage before the mission ends, as it decides what can be
    // played again.
    Work::userInfo()->SetUserInfo(UserDataParam(server_->game().User()));
    Spin();
    StartSpin();
    ASSERT_TRUE(Until([&] { return game_->Find("MissionComplete/text_label_02") != nullptr; }));
    // Two of the nine spins were used. The window must still say 7, although the next try has
    // already put the count back to 9.
    EXPECT_EQ(Work::slotStageInfo()->curSpinsLeft(), 9);
    EXPECT_THAT(game_->Find("MissionComplete/text_label_02")->GetComponent<Label>()->text(),
                testing::HasSubstr("7"));
    ExpectLobby();
}

// As on weekends on which missions pay more.
TEST_F(Missions, ShowWhatMultipliesTheirReward) {
    Enter();
    const auto texts = [&] {
        std::vector<std::string> amounts;
        // Collects the amounts in the order of the items on the screen.
        for (const auto& reward : game_->game.world().FindComponents<UIMissionCompleteRewardItem>()) {
            amounts.push_back(SafeGetComponentInChildren<Label>(&reward->object())->text());
        }
        return amounts;
    };
    UIMissionComplete::CreateUIAsync(
        SlotMissionClearReport(
            R"({"reward": {"totalBonusScale": 3, "rewardItems": [{"id": "ITEM_FCHIP", "num": 5000}, {"id": "CARD", "num": 9},
                                                             {"id": "ITEM_FGEM", "num": 20}]}})"),
        "");
    ASSERT_TRUE(Until([&] { return !texts().empty(); }));
    // The chips were given first and are shown last, and the card does not appear. The amounts
    // first stand as they are.
    EXPECT_THAT(texts(), testing::ElementsAre("20", "5000"));
    // Then they are multiplied by 3: 20 becomes 60, and 5000 becomes 15,000, written as 15K.
    EXPECT_TRUE(Until([&] { return texts() == std::vector<std::string>{"60", "15K"}; }));
    game_->Tap("MissionComplete/collect_button");
    EXPECT_TRUE(Until([&] { return texts().empty(); }));
}

// The banner of a failed mission sells spins, and then the machine is free again.
TEST_F(Missions, GoOnWithBoughtSpins) {
    EnterStage(R"({"type": 6, "param": 2})", 1, 0, 9);
    Spin();
    // Puts the machine out of play, as it is while the banner of a failed mission is shown.
    machine()->SetMachineState(State::NULL_);
    Work::slotStageInfo()->set_curTotalExtendedSpinsLeft(1);
    machine()->ResurrectFromMissionFailed();
    Spin();
    // Two spins and one bought make 3, of which two are played.
    EXPECT_EQ(Work::slotStageInfo()->curSpinsLeft(), 1);
    EXPECT_EQ(machine()->GetMissionEndState(), SlotMissionEndState::ID::NULL_);
}

// Also where spins cost nothing.
TEST_F(Missions, LeaveAutomaticPlayOffWithBoughtSpins) {
    for (const bool isFree : {false, true}) {
        isFree_ = isFree;
        EnterStage(R"({"type": 6, "param": 2})", 1, 0, 9);
        const auto automatic = game_->game.world().FindComponent<UIAutoSpin>();
        automatic->AutoSpinStart();
        // Automatic play uses up both spins by itself, and then the offer appears.
        ASSERT_TRUE(Until([&] { return game_->Find("mission_comp/continue/buy") != nullptr; }));
        // Stands for a purchase: the banner has to notice the new spins and close without a tap.
        Work::slotStageInfo()->set_curTotalExtendedSpinsLeft(3);
        ASSERT_TRUE(Until([&] { return game_->Find("mission_comp") == nullptr && CanSpin(); }));
        EXPECT_FALSE(machine()->IsAutoSpin());
        // Besides the machine, the button must know that automatic play is off, or the next tap on
        // it would do the opposite of what it shows.
        EXPECT_EQ(automatic->GetButtonState(), SlotButtonState::ID::NORMAL) << isFree;
        Leave();
    }
}

TEST_F(Missions, ShowNoSpinsThatTheServerHasNotSold) {
    EnterStage(R"({"type": 6, "param": 2})", 1, 0, 9);
    const auto plate = [&] {
        return SafeGetComponentInChildren<Label>(game_->game.world().Find("mission"), "limit")->text();
    };
    const std::string before = plate();
    server_->game().Set("gems", 50);
    // Gives the device the same gems as the server, so that a difference at the end could come
    // only from the purchase.
    Work::gem()->SetServerGem(50, 0);
    Work::gem()->InitClientGemWithServerGem();
    server_->game().Fail("EXTEND_SPINS_LEFT_WITH_GEM", "error:11:2");
    machine()->RequestExtendSpinsLeftWithGem(3, 10, {});
    // The spins are shown before the server has answered. When it refuses, both the plate and the
    // gems have to go back.
    EXPECT_NE(plate(), before);
    EXPECT_TRUE(Until([&] { return plate() == before; }));
    EXPECT_EQ(Work::gem()->Total(), 50);
}

TEST_F(Missions, OfferSpinsAgainThatTheServerHasNotSold) {
    // The single spin that is allowed uses up the limit, so the offer comes right after it.
    EnterStage(R"({"type": 6, "param": 1})", 1, 0, 9);
    const auto isOffered = [&] { return game_->Find("mission_comp/continue/buy") != nullptr; };
    StartSpin();
    ASSERT_TRUE(Until(isOffered));
    Work::gem()->Add(50);
    server_->game().Fail("EXTEND_SPINS_LEFT_WITH_GEM", "error:11:4");
    machine()->RequestExtendSpinsLeftWithGem(3, 10, {});
    // The banner closes and the machine can be played again, though the spins were refused. The
    // next attempt must lead back to the offer and not end the play.
    ASSERT_TRUE(Until([&] { return !isOffered() && CanSpin(); }));
    StartSpin();
    EXPECT_TRUE(Until(isOffered));
    EXPECT_FALSE(IsAsked("PLAY_END"));
    ExpectLobby();
}

TEST_F(Missions, GoOnWhereTheyWereLeftThoughTheServerHasRefusedTheEnd) {
    EnterStage();
    Spin();
    // The server refuses the report that the play has ended, which is sent on leaving. The one
    // spin of progress must be kept on the device all the same.
    server_->game().Fail("PLAY_END", "error:11:4");
    Leave();
    const auto progress = Work::missionProgress()->GetMissionProgressParam("S00001", DRAGON);
    ASSERT_TRUE(progress);
    EXPECT_EQ(progress.progress(), 1);
}

TEST_F(Missions, BringTheDailyOnesAfterTheFourthStage) {
    for (const std::size_t stage : {1, 2, 3, 4}) {
        // The requests are cleared on entering, so the check below speaks of this stage alone. Two
        // spins complete it.
        EnterStage("", stage);
        Spin();
        StartSpin();
        ExpectLobby();
        EXPECT_EQ(IsAsked("GET_DAILY_MISSION_LIST"), stage == 4) << stage;
    }
}

}  // namespace
}  // namespace Kd521
