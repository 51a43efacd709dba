// A mission, as the machine counts it.
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "data/reward/SpecialCardDataManager.h"
#include "tests/data/slot/SlotTest.h"

namespace Kd521 {
namespace {

// What curSpinsLeft gives when no restriction limits the spins.
constexpr std::int32_t NO_LIMIT = std::numeric_limits<std::int32_t>::max();

// Play builds a stage out of bare mission texts and starts it at the mission asked for, and Spin
// counts one normal spin with a given progress. Neither needs a machine; a test that wants one
// sits down first.
class Mission : public SlotTest {
protected:
    // A stage with missions at machines M0, M1 and so on.
    static void Play(const std::vector<std::string>& missions, std::int32_t index = 0) {
        std::string all;
        for (std::size_t i = 0; i < missions.size(); ++i) {
            // Doubled braces stand for single ones in a format string. Mission i gets machine Mi,
            // so two missions give M0 and M1 with a comma between them.
            all += fmt::format(R"({}{{"slotID": "M{}", "mission": {}}})", i ? "," : "", i, missions[i]);
        }
        const auto stage = R"({"stageID": "S", "eventID": "E", "missions": [)" + all + "]}";
        Stage().StartMissionPlayMode(SlotStageParam(stage), "Win!", "icon", index);
    }
    static void Spin(std::int64_t progress) {
        Stage().AddCurSpinNum(FreeSpinState::ID::NORMAL);
        Stage().AddProgressNum(progress);
        // The percentage comes last, so that it takes in the progress just added.
        Stage().UpdateCurProgressPercent();
    }
};

TEST_F(Mission, CountsProgress) {
    const struct {
        const char* mission;
        std::int64_t progress;
        float percent;
    } rows[] = {
        {R"({"threshold": 8})", 1, 12.5F},
        {R"({"threshold": 8})", 9, 100},
        {R"({"threshold": 8})", std::numeric_limits<std::int64_t>::max(), 100},
        {R"({"threshold": 0})", 0, 0},
        {R"({"threshold": 0})", 1, 100},
    };
    for (const auto& row : rows) {
        Stage().SetNextStageDic();
        Play({row.mission});
        // Every row plays M0 of stage S and has to count from zero: the fourth row expects 0
        // percent right after the largest progress. This first spin brings nothing, so prePercent
        // is 0 after the second.
        Spin(0);
        Spin(row.progress);
        EXPECT_EQ(Stage().CurProgressPercent(), row.percent) << row.mission << row.progress;
        EXPECT_EQ(Stage().prePercent(), 0);
        EXPECT_EQ(Stage().IsCompletedMission(), row.percent == 100);
    }
}

TEST_F(Mission, MultipliesProgress) {
    const auto machine = Sit();
    Play({R"({"threshold": 100})"});
    const auto spin = [](const char* result) {
        Results().SetDefaultSpinResults(
            SlotSpinResultParamList(fmt::format(R"({{"results": [{}]}})", result)));
        // Consuming makes this the last spin result before the progress is added.
        Results().ConsumeSpinResultList();
        Spin(1);
        return Stage().CurProgressNum();
    };
    EXPECT_EQ(spin(R"({"payout": 1})"), 1);
    machine->scaleCollect.set_curScaleCollectDataParam(ScaleCollectDataParam(R"({"scale": 3})"));
    // The scale applies to the new progress alone: 1 + 1 * 3 = 4.
    EXPECT_EQ(spin(R"({"payout": 1})"), 4);
}

TEST_F(Mission, CountsSpinsToItsLimit) {
    const std::string limited = R"({"restrictions": [{"type": "MAX_BET"}, {"type": "SPIN", "param": 3}]})";
    Play({"{}", limited}, 1);
    EXPECT_EQ(Stage().curSlotID(), "M1");
    EXPECT_EQ(Stage().curRestrictionType(), SlotMissionRestrictType::ID::MAX_BET);
    Spin(0);
    Stage().AddCurSpinNum(FreeSpinState::ID::FREE);  // which costs none
    EXPECT_EQ(Stage().curSpinsLeft(), 2);
    Spin(0);
    Spin(0);
    EXPECT_FALSE(Stage().hasSpinsLeft());
    Stage().set_curTotalExtendedSpinsLeft(10);
    EXPECT_EQ(Stage().curSpinsLeft(), 10);
    // The extension is added to the limit, 3 + 10 = 13, and with three spins used 10 are left.
    EXPECT_EQ(Stage().curMaxSpinsLeft(), 13);

    Play({"{}", limited}, 0);  // each mission has a count of its own
    EXPECT_EQ(Stage().curSpinNum(), 0);
    EXPECT_EQ(Stage().GetCurSpinNum(1), 3);
    EXPECT_EQ(Stage().curSpinsLeft(), NO_LIMIT);
    // There are two missions, so an index beyond them ends at the last one.
    Play({"{}", limited}, 7);
    EXPECT_EQ(Stage().curSlotID(), "M1") << "the nearest mission";

    // This stage sets a restriction for the next one to drop.
    Play({limited});
    Play({"{}"});
    EXPECT_EQ(Stage().curRestrictionType(), SlotMissionRestrictType::ID::NULL_) << "of another stage";

    Stage().StartFreePlayMode("SLOT_FAFNIR_01");
    Spin(0);
    EXPECT_EQ(Stage().curSpinNum(), 0);
    EXPECT_EQ(Stage().curSpinsLeft(), NO_LIMIT);
    EXPECT_EQ(Stage().curSlotID(), "SLOT_FAFNIR_01");
    Play({});
    EXPECT_EQ(Stage().curSlotID(), "");

    Stage().set_machine(SlotMachineParam(R"({"slotID": "SLOT_OF_BEFORE"})"));
    Play({"{}"});
    EXPECT_NE(Stage().machine().slotID(), "SLOT_OF_BEFORE");
}

TEST_F(Mission, GoesOnWhereThePlayerLeftIt) {
    script = [](const Call&) {
        return R"({"result": {"stageParam": {"missions": [{"slotID": "M0"}, {"slotID": "M1"}]},
                  "missionProgress": {"M0": {"progress": 5, "spins": 2, "totalExtendedSpinsLeft": 10}}}})";
    };
    Play({R"({"threshold": 10})", "{}"});
    GetStageInfoResponseParam info;
    Stage().GetStageInfoParamFromServer("S", [&](GetStageInfoResponseParam answer) { info = answer; });
    // The callback writes to a local variable, so the test waits here while it is still in scope.
    ASSERT_TRUE(Until([&] { return !info.isEmpty(); }));
    EXPECT_FALSE(Stage().GetStageInfoParamFromCache("S").isEmpty());
    EXPECT_TRUE(Stage().GetStageInfoParamFromCache("T").isEmpty());

    Stage().SetCachedProgressToProperty("S", "M0");
    // Progress 5 from the server against the threshold 10 from Play. The percentage before is 50
    // as well, so taking up an old mission does not look like progress.
    EXPECT_EQ(Stage().CurProgressPercent(), 50);
    EXPECT_EQ(Stage().prePercent(), 50);
    EXPECT_EQ(Stage().curSpinNum(), 2);
    EXPECT_TRUE(Work::missionProgress()->GetMissionProgressParam("S", "M1").isEmpty());

    // Failing clears the progress in the stage and in the stored missions alike.
    Stage().OnMissionFailed();
    EXPECT_EQ(Stage().CurProgressNum(), 0);
    EXPECT_EQ(Work::missionProgress()->GetMissionProgressParam("S", "M0").progress(), 0);

    // After a cleared mission: those that are left, or none.
    Stage().SetCurSpinNum(4);
    using Progress = TypedJsonDictionary<UserMissionProgressParam>;
    Stage().SetUserMissionProgress(Progress(R"({"M1": {"progress": 3}})"), "S");
    EXPECT_EQ(Work::missionProgress()->GetMissionProgressParam("S", "M1").progress(), 3);
    EXPECT_EQ(Stage().curSpinNum(), 4);
    Stage().SetUserMissionProgress(Progress("{}"), "S");
    EXPECT_EQ(Stage().curSpinNum(), 0);

    bool isAnswered = false;
    script = [](const Call&) { return R"({"result": {}})"; };
    Stage().GetStageInfoParamFromServer("X", [&](const GetStageInfoResponseParam& answer) {
        // An answer without content still reaches the callback. The flag is needed because a check
        // in a callback that never runs cannot fail.
        EXPECT_FALSE(answer);
        isAnswered = true;
    });
    EXPECT_TRUE(Until([&] { return isAnswered; }));
}

TEST_F(Mission, RoundsUpWhatCardsAdd) {
    tables["stageEvent/stageEventSpecialCard"] =
        R"([{"specialCardID": "1", "eventID": "E", "cardID": "a", "num": 20},
        {"specialCardID": "2", "eventID": "E", "cardID": "b", "num": 30},
        {"specialCardID": "3", "eventID": "E", "cardID": "not owned", "num": 100},
        {"specialCardID": "4", "eventID": "another", "cardID": "a", "num": 100}])";
    tables["card/cardData"] = R"([{"cardID": "a"}, {"cardID": "b"}, {"cardID": "not owned"}])";
    Load<CardDataManager>();
    Load<SpecialCardDataManager>();
    Work::stageEvent()->SetCurrentStageEvent(
        CurrentStageEventResponceParam(R"({"eventList": [{"eventID": "E"}]})"));
    Work::userInfo()->SetUserInfo(UserDataParam(R"({"cards": {"a": 1, "b": 2}})"));
    EXPECT_EQ(Stage().GetSymbolCountCalcSpecialEffect(3), 3) << "outside the event";
    Play({"{}"});
    // The owned cards of event E add 20 and 30 percent, which gives 1.5; owning b twice adds
    // nothing more. 3 * 1.5 = 4.5 is rounded up to 5, while 4 * 1.5 = 6 is exact.
    EXPECT_EQ(Stage().GetSpecialEffectScale(), 1.5);
    EXPECT_EQ(Stage().GetSymbolCountCalcSpecialEffect(3), 5);
    EXPECT_EQ(Stage().GetSymbolCountCalcSpecialEffect(4), 6);
}

// Windows and effects ask without knowing whether the player sits at a machine.
TEST_F(Mission, NeedsNoMachine) {
    WorkSlot& slot = *Work::slot();
    EXPECT_EQ(slot.GetMachineState(), SlotMachineState::ID::NULL_);
    EXPECT_TRUE(slot.IsInDefaultReel() && slot.IsUsingDummyComeBossReel());
    EXPECT_FALSE(slot.IsSpinning() || slot.IsAttacking() || slot.IsInFreeSpinReel() || slot.IsInBossBattle());
    slot.Spin();
    slot.BGMSmall();
    slot.ToOtherSceneEndPocessing(Rododivi_Name_Type::ID::LOBBY);
    int updates = 0;
    slot.RequestPlayUpdate(true, [&] { ++updates; });
    slot.RequestRerollBossWithFlag([&] { ++updates; });
    // Without a machine, one of the two requests still calls back, and at once, as no frame has
    // passed.
    EXPECT_EQ(updates, 1);

    const auto machine = Sit();
    machine->state = SlotMachineState::ID::SPIN_STOPPING;
    EXPECT_TRUE(slot.IsSpinning());
    slot.AutoSpin(true);
    slot.RequestRerollBossWithFlag([&] { EXPECT_TRUE(slot.canChangeAutoSummonOn()); });
    slot.RequestRerollBossWithFlag({});
    slot.ToOtherSceneEndPocessing(Rododivi_Name_Type::ID::LOBBY);
    Stage().StartFreePlayMode("SLOT_FAFNIR_01");
    slot.ToOtherSceneEndPocessing(Rododivi_Name_Type::ID::LOBBY);
    slot.ChangeToLobbyScene();
    // Six calls leave six orders. The reroll without a callback goes down as one by hand, and the
    // end is TIME_OUT before free play starts and NULL after it.
    EXPECT_THAT(machine->orders, testing::ElementsAre("auto", "reroll", "reroll by hand", "end as TIME_OUT",
                                                      "end as NULL", "to LOBBY"));

    std::vector<std::int64_t> left;
    const auto subscription =
        slot.ChipWarningNotifiedAsObservable().Subscribe([&](std::int64_t n) { left.push_back(n); });
    slot.NotifyChipWarning(900, 200);
    slot.NotifyChipWarning(900, 0);
    // 900 / 200 = 4.5 is cut to 4. For 0 there is no quotient, and 1000 is reported instead.
    EXPECT_THAT(left, testing::ElementsAre(4, 1000));
    machine->object().Destroy();
    Frame();
    EXPECT_FALSE(slot.HasSlotHandler()) << "it went with its scene";
}

}  // namespace
}  // namespace Kd521
