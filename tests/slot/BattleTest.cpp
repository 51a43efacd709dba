// Battles with bosses against the local server. After each, both sides have counted the same.
#include <fstream>
#include <regex>

#include "BattleGame.h"
#include "core/TimeUtil.h"
#include "engine/art/Display.h"
#include "engine/art/Text.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "net/GameConnectionManager.h"
#include "reward/UIItemCollectGauge1.h"

namespace Kd521 {
namespace {

using Battles = BattleGame;

// One battle runs across a proper leave and then a kill, so hp and turns have to come back from
// what was kept after the last spin. The hp go 60, 40, 20, 0, with no blow lost or counted twice.
TEST_F(Battles, ABossFallsOverSeveralPlays) {
    MakeBoss(60, 9);
    DealGrids({TWO_SWORDS, NOTHING, TWO_SWORDS, TWO_SWORDS});
    EnterStage("E00004");
    EXPECT_FALSE(boss()->IsInBossBattle());
    Spin();
    ASSERT_TRUE(boss()->IsInBossBattle()) << "it comes at once, and costs nothing";
    Spin();
    Spin();
    // The first spin brings the boss without hurting it. The second shows no pair of swords and
    // the third does, so 60 - 20 = 40 hp, while both used up a turn: 9 - 2 = 7.
    EXPECT_EQ(boss()->hp(), 40);
    EXPECT_EQ(boss()->leftSpin(), 7);
    LeaveAndCompare();

    DealGrids({TWO_SWORDS, TWO_SWORDS});
    EnterStage("E00004");
    ASSERT_TRUE(boss()->IsInBossBattle()) << "it is still there";
    EXPECT_EQ(boss()->hp(), 40);
    EXPECT_EQ(boss()->leftSpin(), 7);
    Spin();
    // The kill is marked while the game still exists. EnterStage starts a new one when game_ is
    // empty, and the blow just struck must have been kept: 40 - 20 = 20.
    game_->isKilled = true;
    game_.reset();

    EnterStage("E00004");
    EXPECT_EQ(boss()->hp(), 20);
    Spin();
    EXPECT_FALSE(boss()->IsInBossBattle());
    EXPECT_EQ(Progress(), 1);
    // Three blows of 20 give 60 items, as many as the damage, and the fall adds the 7 from
    // MakeBoss.
    EXPECT_EQ(Work::item()->Get("ITEM_CITEM_0010").count(), 60 + 7) << "each blow breaks something loose";
    Spin();
    EXPECT_TRUE(boss()->IsInBossBattle()) << "the next one";
    LeaveAndCompare();
}

// Though nobody has drawn a weapon for the event.
TEST_F(Battles, ABossFlees) {
    // The temporary stream is closed at the end of this statement, so the picture without shapes
    // is complete on disk before EnterStage starts the game.
    std::ofstream(device_.assets / "Ember/Common/Slot/Weapons.svg")
        << R"(<svg xmlns="http://www.w3.org/2000/svg"/>)";
    MakeBoss(1000, 2);
    DealGrids({TWO_SWORDS, NOTHING});
    EnterStage("E00004");
    Spin();
    Spin();
    Spin();
    // The first spin brings the boss and the next two use up its 2 turns. It goes with hp left, so
    // the mission still stands at 0.
    EXPECT_FALSE(boss()->IsInBossBattle());
    EXPECT_EQ(Progress(), 0);
    Spin();
    EXPECT_EQ(boss()->hp(), 1000) << "another one";
    LeaveAndCompare();
}

// It was drawn before somebody took it out of the table.
TEST_F(Battles, ABossWithoutANameOrPictureIsFought) {
    MakeBoss(1000, 9);
    EnterStage("E00004");
    Leave();
    // The first visit has to come before the change, so that the player already has BOSS_0001 when
    // the table no longer lists it.
    device_.ChangeTable("battle/bossData", "BOSS_0001", "BOSS_0002");
    Start();
    EnterStage("E00004");
    Spin();
    EXPECT_TRUE(boss()->IsInBossBattle());
}

// Stopped sooner, they would bring a boss that nobody sees.
TEST_F(Battles, ReelsWaitForThePictureOfABoss) {
    MakeBoss(1000, 1);
    EnterStage("E00004");
    Spin();
    // With a single turn the first boss is gone after this spin, so the next one has to bring
    // another and load its picture.
    Spin();
    machine()->Spin();
    game_->Frame();
    // Both halves matter: once the connection is idle, the picture is what still holds the reels.
    // Otherwise a Stop without effect could be due to an open request.
    ASSERT_TRUE(boss()->IsLoadingBossAtlas() && !Work::slotServerConnector()->IsConnecting());
    machine()->Stop();
    EXPECT_LT(machine()->slotPanel()->state(), SlotPanelState::ID::DECELERATION);
    ASSERT_TRUE(Until([&] { return boss()->IsInBossBattle(); }));
}

TEST_F(Battles, StrikeHarderForGems) {
    MakeBoss(1000, 9);
    DealGrids({TWO_SWORDS, TWO_SWORDS, TWO_SWORDS});
    GiveGems(20);
    EnterStage("E00004");
    Spin();
    auto& scale = machine()->scaleAttackSelectModel();
    scale.IncreaseIndex();
    scale.IncreaseIndex();
    EXPECT_EQ(scale.current().scale(), 5);
    Spin();
    Spin();
    // Two steps up multiply a blow by 5: 20 * 5 = 100 hp for 2 gems a spin. Back at the lowest
    // level a blow takes 20 hp and no gems, so 780 hp and 16 gems are left.
    EXPECT_EQ(boss()->hp(), 1000 - 2 * 100);
    EXPECT_EQ(Work::gem()->displayNum(), 20 - 2 * 2);
    scale.SetLowestIndex();
    Spin();
    EXPECT_EQ(boss()->hp(), 1000 - 2 * 100 - 20);
    EXPECT_EQ(Work::gem()->displayNum(), 16);
    LeaveAndCompare();
}

// While the server confirms a new level of attack, the player switches the summoning on.
TEST_F(Battles, SummonAndPayFromTheNextSpinOn) {
    GiveGems(20);
    EnterStage("E00004");
    machine()->scaleAttackSelectModel().IncreaseIndex();
    machine()->Spin();
    // The switch must flip after the spin has begun and while the request for the level is open.
    // Flipped before the spin, it would belong to it and cost 3 gems, as in the next test.
    ASSERT_TRUE(
        Until([] { return GameConnectionManager::HasRequest(GameRequestCode::ID::UPDATE_SCALE_ATTACK); }));
    Work::slot()->set_isAutoSummon(true);
    ASSERT_TRUE(Until([&] { return CanSpin(); }));
    EXPECT_EQ(Work::gem()->displayNum(), 20);
    LeaveAndCompare();
}

TEST_F(Battles, SummonForOnePriceWhenTheServerRefusesANewLevelOfAttack) {
    GiveGems(20);
    EnterStage("E00004");
    Work::slot()->set_isAutoSummon(true);
    machine()->scaleAttackSelectModel().IncreaseIndex();
    server_->game().Fail("UPDATE_SCALE_ATTACK", "error:11:4");
    Spin();
    // The summon takes 3 gems, 20 - 3 = 17. The refused level must not be charged on top, nor may
    // its refusal stop the summon.
    EXPECT_EQ(Work::gem()->displayNum(), 17);
    LeaveAndCompare();
}

// It is refused in a message, which stays open while a boss is summoned and paid for.
TEST_F(Battles, SummonForOnePriceWhenTheTableHasLostANewLevelOfAttack) {
    MakeBoss(1000, 9, 1, "ITEM_CITEM_0011");
    device_.unixTime = HARVEST;
    GiveGems(20);
    EnterStage("E00020");
    // The change comes after EnterStage, so the game has entered with the old level and its loss
    // shows at the spin, not in the choice of levels.
    device_.ChangeTable("battle/scaleAttackData", "SCALE_ATTACK_10", "SCALE_ATTACK_20");
    bool isRead = false;
    // The callback writes to a local by reference, so the test must not go on before the answer is
    // in. The spin then starts after the server has answered a request sent later than the change.
    game_->game.devices().http->Send({server_->address() + "/json/android/default/jsonIndex/jsonIndex.json"},
                                     [&](const HttpAnswer&) { isRead = true; });
    ASSERT_TRUE(Until([&] { return isRead; }));
    Work::slot()->set_isAutoSummon(true);
    machine()->scaleAttackSelectModel().SetHighestIndex();
    machine()->Spin();
    Answer("SimpleMessageWindow", "button");
    ASSERT_TRUE(Until([&] { return boss()->IsInBossBattle() && CanSpin(); }));
    EXPECT_EQ(Work::gem()->displayNum(), 17);
    LeaveAndCompare();
}

// Where the player learns to, it costs nothing.
TEST_F(Battles, StrikeWithAllStrengthInTheTutorial) {
    MakeBoss(1000, 9);
    DealGrids({TWO_SWORDS});
    Start();
    // EnterStage would not do here: it waits until the machine can spin, and the guide window has
    // to be answered first.
    Work::slotStageInfo()->GetStageInfoParamFromServer(
        "E00003", [this](const GetStageInfoResponseParam& info) { StartStage(info.stageParam()); });
    Answer("GuideWindow", "button");
    ASSERT_TRUE(Until([] { return !BoardManager::IsOpen("GuideWindow"); }));
    Spin();
    Spin();
    // The blow is ten times the usual 20, though no gems are owned, so the strength comes from the
    // stage and not from a level that was paid for.
    EXPECT_EQ(boss()->hp(), 1000 - 200);
    EXPECT_EQ(Work::gem()->displayNum(), 0);
    LeaveAndCompare();
}

// Not even by a quick tap in the frame between the banner and them.
TEST_F(Battles, NobodyLeavesBeforeFreeSpinsThatAreLeft) {
    MakeBoss(1000, 9);
    const std::string won = R"({"counters": {"FREE_SPIN": 3}, "reels": [[3,7,8,3, 4,5,6,7, 8,9,10,11]]})";
    Deal("[" + won + "," + won + "]");
    EnterStage("E00004");
    Spin();
    machine()->Spin();
    ASSERT_TRUE(Until([&] { return machine()->IsInFreeSpinReel(); }));
    game_->isKilled = true;
    Start();
    // The button is looked up anew in every frame, because it may not exist yet or may be covered,
    // and without a point nothing is pushed. Press and release go in together, so a single frame
    // is enough for a tap.
    eachFrame_ = [&] {
        const ObjectRef home = machine() ? game_->game.world().Find("home") : nullptr;
        const auto point = home ? game_->game.screen().input().FindReach(*home).point : std::nullopt;
        using enum PlatformEvent::Kind;
        for (const auto kind : {PointerDown, PointerUp}) {
            if (point) game_->game.screen().display().Push({.kind = kind, .position = *point});
        }
    };
    // EnterStage would wait for a machine that can spin, whereas here the free spins have to begin
    // by themselves under the taps.
    Work::slotStageInfo()->GetStageInfoParamFromServer(
        "E00004", [this](const GetStageInfoResponseParam& info) { StartStage(info.stageParam()); });
    EXPECT_TRUE(Until([&] { return machine() && machine()->IsInFreeSpinReel(); }));
    eachFrame_ = [] {};
}

TEST_F(Battles, SummonABossOnce) {
    MakeBoss(1000, 9);
    GiveGems(10);
    EnterStage("E00004");
    Spin();
    Spin();
    EXPECT_FALSE(boss()->currentData().isReroll());
    game_->Tap("call_boss");
    Answer("SummonConfirmWindow", "ok");
    // The boss from the first spin is still there, so IsInBossBattle alone would be true at once.
    // isReroll tells the summoned one from it.
    ASSERT_TRUE(Until([&] { return boss()->IsInBossBattle() && boss()->currentData().isReroll(); }))
        << "it comes by itself";
    // A summoned boss carries twice the reward, 2 * 7 = 14, and costs 3 gems: 10 - 3 = 7.
    EXPECT_EQ(boss()->currentData().rewardNum(), 14);
    ASSERT_TRUE(Until([&] { return CanSpin(); }));
    EXPECT_EQ(Work::gem()->displayNum(), 7);
    LeaveAndCompare();
}

// Two fingers press both buttons at once.
TEST_F(Battles, WhoeverSpinsSummonsNobody) {
    MakeBoss(1000, 9);
    DealGrids({TWO_SWORDS, TWO_SWORDS});
    GiveGems(10);
    EnterStage("E00004");
    Spin();
    using enum PlatformEvent::Kind;
    for (const auto kind : {PointerDown, PointerUp}) {
        // The count starts again for the release, so pointer 0 lifts from the spin button and
        // pointer 1 from call_boss, as they were pressed. Both events of a kind are queued before
        // the one Frame, so neither finger is a frame ahead.
        std::int32_t finger = 0;
        for (const char* const button : {"spin/button", "call_boss"}) {
            const auto reach = game_->game.screen().input().FindReach(*game_->Find(button));
            ASSERT_TRUE(reach.point) << reach.obstacle;
            game_->game.screen().display().Push(
                {.kind = kind, .pointer = finger++, .position = *reach.point});
        }
        game_->Frame();
    }
    ASSERT_TRUE(Until([&] { return CanSpin(); }));
    EXPECT_FALSE(BoardManager::IsOpen("SummonConfirmWindow"));
    // One blow of 20 shows that the spin went through, so the window is not missing merely because
    // both presses were dropped.
    EXPECT_EQ(boss()->hp(), 1000 - 20);
    LeaveAndCompare();
}

TEST_F(Battles, ABossIsTooDear) {
    // A summon costs 3 gems, so the player is one short: 2 - 3 = -1.
    GiveGems(2);
    EnterStage("E00004");
    game_->Tap("call_boss");
    ASSERT_TRUE(Until([] { return BoardManager::IsOpen("SummonConfirmWindow"); }));
    const ObjectRef board = BoardManager::GetMessageParam("SummonConfirmWindow")->obj;
    EXPECT_TRUE(SafeFindChildren(board, "short")->active());
    EXPECT_FALSE(SafeFindChildren(board, "enough")->active()) << "there would be less than nothing left";
    Answer("SummonConfirmWindow", "ok");
    EXPECT_TRUE(Until([] { return BoardManager::IsOpen("GemStore"); }));
}

TEST_F(Battles, SummonWithEverySpinUntilSwitchedOff) {
    // A single blow of 20 fells this boss, so the spins alternate between bringing one and felling
    // it.
    MakeBoss(20, 9, 1, "ITEM_CITEM_0011");
    device_.unixTime = HARVEST;
    DealGrids({TWO_SWORDS, TWO_SWORDS, TWO_SWORDS});
    GiveGems(10);
    EnterStage("E00020");
    Work::slot()->set_isAutoSummon(true);
    Spin();
    EXPECT_TRUE(boss()->currentData().isReroll());
    EXPECT_EQ(Work::gem()->displayNum(), 7);
    Spin();
    EXPECT_EQ(Work::gem()->displayNum(), 7) << "while one is there nothing is summoned";

    // One that the server refuses costs nothing, and the spin goes on.
    server_->game().Fail("REROLL_BOSS_WITH_FLAG", "error:11:4");
    machine()->Spin();
    Answer("SimpleMessageWindow", "button");
    ASSERT_TRUE(Until([&] { return boss()->IsInBossBattle() && CanSpin(); }));
    server_->game().Fail("ALL", "none");
    EXPECT_FALSE(boss()->currentData().isReroll());
    EXPECT_EQ(Work::gem()->displayNum(), 7);
    Spin();
    Work::slot()->set_isAutoSummon(false);
    // Cleared after the switch, so DISABLE_AUTO_SUMMON has to be sent with the spin that follows
    // and cannot be left over from earlier.
    game_->requests.clear();
    Spin();
    EXPECT_THAT(game_->requests, testing::Contains("DISABLE_AUTO_SUMMON"));
    EXPECT_FALSE(boss()->currentData().isReroll());
    LeaveAndCompare();
    EnterStage("E00020");
    EXPECT_FALSE(Work::slot()->isAutoSummon());
}

// The operator has changed the levels since the game was closed.
TEST_F(Battles, WhoeverHasALostLevelOfAttackStrikesWithoutOne) {
    MakeBoss(1000, 9);
    DealGrids({TWO_SWORDS, TWO_SWORDS});
    GiveGems(20);
    EnterStage("E00004");
    Spin();
    machine()->scaleAttackSelectModel().SetHighestIndex();
    Spin();
    // The game has to be gone before the table changes. The next one then starts without the row
    // for the level that the player chose last, and must still be able to spin.
    game_.reset();
    device_.ChangeTable("battle/scaleAttackData", "SCALE_ATTACK_10", "SCALE_ATTACK_20");
    EnterStage("E00004");
    Spin();
    LeaveAndCompare();
}

TEST_F(Battles, SummoningThatIsSwitchedOffStaysOff) {
    // One turn for a boss lets the last spin of a pass clear the place, so the next pass can
    // summon again. Two passes cost 2 * 3 = 6 of the 10 gems.
    MakeBoss(1000, 1, 1, "ITEM_CITEM_0011");
    device_.unixTime = HARVEST;
    GiveGems(10);
    EnterStage("E00020");
    const std::function<void()> ways[] = {[this] { LeaveAndCompare(); }, [this] { game_.reset(); }};
    for (const auto& goAway : ways) {
        Work::slot()->set_isAutoSummon(true);
        Spin();
        ASSERT_TRUE(boss()->IsInBossBattle());
        Work::slot()->set_isAutoSummon(false);
        goAway();
        EnterStage("E00020");
        EXPECT_FALSE(Work::slot()->isAutoSummon());
        Spin();  // and the boss runs away
    }
}

// The reels still wait for the boss that this spin has summoned.
TEST_F(Battles, SummoningThatIsSwitchedOffDuringASummonStaysOff) {
    MakeBoss(1000, 9, 1, "ITEM_CITEM_0011");
    device_.unixTime = HARVEST;
    GiveGems(10);
    EnterStage("E00020");
    Work::slot()->set_isAutoSummon(true);
    machine()->Spin();
    ASSERT_TRUE(
        Until([] { return GameConnectionManager::HasRequest(GameRequestCode::ID::REROLL_BOSS_WITH_FLAG); }));
    Work::slot()->set_isAutoSummon(false);
    LeaveAndCompare();
    EnterStage("E00020");
    EXPECT_FALSE(Work::slot()->isAutoSummon());
}

// Whoever plays that game to its end can switch the summoning on again.
TEST_F(Battles, SummoningThatIsSwitchedOffBeforeABonusGameStaysOff) {
    MakeBoss(1000, 1, 1, "ITEM_CITEM_0011");
    device_.unixTime = HARVEST;
    GiveGems(10);
    const auto enter = [this] {
        Deal(R"([{"payout": 0, "bonus": [], "reels": [[16,16,16,5, 4,5,6,7, 8,9,10,11]]}])");
        EnterStage("E00020");
    };
    const auto switchOffAndWinGame = [this] {
        // The switch goes off just before the spin that wins, so this has to outlast the change
        // from the machine to the bonus game. The wait ends when the machine is gone.
        Work::slot()->set_isAutoSummon(false);
        machine()->Spin();
        ASSERT_TRUE(Until([&] { return !machine(); }));
    };
    enter();
    Work::slot()->set_isAutoSummon(true);
    Spin();
    switchOffAndWinGame();
    ASSERT_TRUE(Until([&] { return machine() && machine()->isInited() && CanSpin(); }, 5));
    Work::slot()->set_isAutoSummon(true);
    Spin();
    LeaveAndCompare();
    enter();
    // It was on at the last leave and still is, so the false at the end comes from switching it
    // off and not from entering again.
    EXPECT_TRUE(Work::slot()->isAutoSummon());
    switchOffAndWinGame();
    game_.reset();
    enter();
    EXPECT_FALSE(Work::slot()->isAutoSummon());
}

// The boss is paid for, but has not come yet.
TEST_F(Battles, ASummonIsPaidForOnceWhenTheGameIsKilled) {
    MakeBoss(1000, 9, 1, "ITEM_CITEM_0011");
    device_.unixTime = HARVEST;
    GiveGems(10);
    EnterStage("E00020");
    Work::slot()->set_isAutoSummon(true);
    machine()->Spin();
    constexpr auto SUMMON = GameRequestCode::ID::REROLL_BOSS_WITH_FLAG;
    ASSERT_TRUE(Until([] { return GameConnectionManager::HasRequest(SUMMON); }));
    // The request has to appear and then be gone, which means that the summon has been dealt with
    // before the kill. Its absence alone would also be true before it was sent.
    ASSERT_TRUE(Until([] { return !GameConnectionManager::HasRequest(SUMMON); }));
    game_->isKilled = true;
    game_.reset();
    EnterStage("E00020");
    Spin();
    EXPECT_TRUE(boss()->currentData().isReroll());
    // One price, 10 - 3 = 7. A second payment after the restart would leave 4.
    EXPECT_EQ(Work::gem()->displayNum(), 7);
    LeaveAndCompare();
}

// The machine has stood there for days.
TEST_F(Battles, ASummonAfterTheEventCostsNothing) {
    device_.unixTime = HARVEST;
    GiveGems(10);
    EnterStage("E00020");
    Work::slot()->set_isAutoSummon(true);
    // The cast throws if the world runs on another kind of clock. Time moves after entering, so
    // the machine was opened during the event, and one frame passes at the new time before the
    // spin.
    auto& clock = dynamic_cast<ManualClock&>(World::current().clock());
    clock.SetUtcTicks(clock.utcTicks() + 10 * TimeUtil::NSEC_DAY);
    game_->Frame();
    machine()->Spin();
    Answer("SimpleMessageWindow", "button");
    ASSERT_TRUE(Until([&] { return boss()->IsInBossBattle(); }));
    EXPECT_FALSE(boss()->currentData().isReroll());
    EXPECT_EQ(Work::gem()->displayNum(), 10);
}

// Their missions count items, more of them for gems.
TEST_F(Battles, ItemsAreCollected) {
    constexpr const char* TWO_ITEMS = "3,7,8,3, 4,5,6,7, 8,9,10,11";
    DealGrids({TWO_ITEMS, TWO_ITEMS, TWO_ITEMS, NOTHING});
    GiveGems(10);
    EnterStage("E00008");
    Spin();
    EXPECT_EQ(Progress(), 2);
    machine()->scaleCollectSelectModel().IncreaseIndex();
    machine()->scaleCollectSelectModel().IncreaseIndex();
    machine()->Spin();
    // The level is lowered while the reels turn, and the running spin must keep the one it began
    // with: 2 items * 5 = 10, for 2 gems.
    ASSERT_TRUE(Until([&] { return machine()->machineState() == State::SPINNING; }));
    machine()->scaleCollectSelectModel().DecreaseIndex();  // for the next spin
    ASSERT_TRUE(Until([&] { return CanSpin(); }));
    EXPECT_EQ(Progress(), 2 + 10);
    machine()->scaleCollectSelectModel().IncreaseIndex();
    EXPECT_EQ(Work::gem()->displayNum(), 8);

    // A level that the server refuses neither counts nor costs anything.
    machine()->scaleCollectSelectModel().IncreaseIndex();
    // The level before stays in force when the higher one is refused: again 2 * 5 = 10 items for 2
    // gems, so 12 + 10 = 22 and 8 - 2 = 6.
    server_->game().Fail("UPDATE_SCALE_COLLECT", "error:11:4");
    Spin();
    EXPECT_EQ(Progress(), 12 + 10);
    EXPECT_EQ(Work::gem()->displayNum(), 6);
    LeaveAndCompare();
    EnterStage("E00008");
    EXPECT_EQ(Progress(), 22) << "the server has counted as many";
}

// However wide the window is, and however often that changes.
TEST_F(Battles, TheMissionIsReadableBesideTheBoss) {
    EnterStage("E00008");
    const auto sentence = game_->Find("mission_all/text")->GetComponent<Label>();
    const auto panel = game_->Find("mission_all/panel")->GetComponent<Sprite>();
    sentence->SetText("Соберите осколки углей: 40");  // longer than the English one
    // The first width comes again at the end, so a layout that kept anything from a wider window
    // would show it.
    for (const float width : {1280, 1707, 1400, 1280}) {
        game_->game.screen().display().SetCanvas({width, 960});
        for (int i = 0; i < 3; ++i) game_->Frame();
        const Placement placement = PlacementOf(panel->object());
        // The font size times the length of the vertical axis gives the size on the canvas. The
        // limit for the right edge moves with half the width: at 1280 it is 640 - 285 = 355.
        EXPECT_GE(sentence->layout().fontSize() * glm::length(placement.y), 16) << width;
        EXPECT_LE(placement.Cover(panel->box()).max().x, width / 2 - 285) << width;
    }
}

TEST_F(Battles, WhoeverRunsOutOfGemsCollectsOnForNothing) {
    constexpr const char* TWO_ITEMS = "3,7,8,3, 4,5,6,7, 8,9,10,11";
    DealGrids({TWO_ITEMS, TWO_ITEMS});
    GiveGems(2);
    EnterStage("E00008");
    ScaleCollectSelectModel& level = machine()->scaleCollectSelectModel();
    level.IncreaseIndex();
    level.IncreaseIndex();
    Spin();
    EXPECT_EQ(Work::gem()->displayNum(), 0);
    level.DecreaseIndex();
    level.DecreaseIndex();
    // Even the way down is refused now, with no gems left for the old level. The spin has to count
    // as at the lowest level: 10 + 2 = 12 items.
    server_->game().Fail("UPDATE_SCALE_COLLECT", "error:11:4");
    Spin();
    EXPECT_EQ(Progress(), 10 + 2);
    LeaveAndCompare();
}

// What the blows break loose arrives at the counter, and the gauge beside the reels follows it.
TEST_F(Battles, TheGaugeLeadsFromPrizeToPrize) {
    MakeBoss(1000, 99);
    DealGrids(std::vector<std::string>(16, TWO_SWORDS));
    EnterStage("E00004");
    const auto gauge = World::current().FindComponent<ItemCollectGauge>();
    ASSERT_TRUE(gauge);
    EXPECT_EQ(gauge->EndItemCount, 100);
    // The first spin brings the boss and the other 16 strike: 16 * 20 = 320 items. That is less
    // than its 1000 hp and 16 is less than its 99 turns, so it stays throughout.
    for (int i = 0; i < 17; ++i) Spin();
    EXPECT_EQ(Work::item()->Get("ITEM_CITEM_0010").count(), 320);
    EXPECT_TRUE(Until([&] { return machine()->uiHandler()->uiTotalItem()->GetItemCount() == 320; }));
    // 320 lies past the prize at 300 and short of the one at 700, so the gauge has to run between
    // those two.
    EXPECT_TRUE(Until([&] { return gauge->BeginItemCount == 300; }));
    EXPECT_EQ(gauge->EndItemCount, 700);

    const auto shown = [this] {
        return SafeGetComponentInChildren<Label>(&machine()->uiHandler()->uiTotalItem()->object(), "count")
            ->text();
    };
    EXPECT_TRUE(Until([&] { return shown() == "320"; }));
    machine()->uiHandler()->uiTotalItem()->AddItemCount(100);
    EXPECT_TRUE(Until([&] { return shown() != "320"; }));
    EXPECT_NE(shown(), "420") << "the number counts there";
    EXPECT_TRUE(Until([&] { return shown() == "420"; }));
    LeaveAndCompare();
}

// Whatever chance brings, over a bad connection: bosses, free spins, large wins.
TEST_F(Battles, TwoHundredAutomaticSpinsOnBothMachines) {
    const std::regex bosses(R"("type": ?8, ?"threshold": ?\d+)");  // so many that no mission ends
    // All matches are replaced and the rest is copied, so missions of other types keep their
    // thresholds. The pattern allows for a blank after the colon or none.
    device_.SetTable("stage/stageData", std::regex_replace(device_.Table("stage/stageData"), bosses,
                                                           R"("type": 8, "threshold": 1000)"));
    for (const char* const stage : {"E00010", "E00009"}) {
        EnterStage(stage);
        Work::config()->isAutoSteal = true;  // or a fallen rival waits for the player's choice
        server_->game().Fail("ALL", "cut", 9);
        SpinAutomatically(100);
        // The failures end before the leave, so a difference found there is one of counting and
        // not of a lost answer.
        server_->game().Fail("ALL", "none");
        EXPECT_GT(Progress(), 2) << stage;
        LeaveAndCompare();
    }
}

}  // namespace
}  // namespace Kd521
