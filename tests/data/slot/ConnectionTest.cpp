// What a play and its server tell each other.
#include "data/GameDataManager.h"
#include "data/GlobalValueManager.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "slot/WorkSlotLog.h"
#include "tests/data/slot/SlotTest.h"
#include "tests/ui/dialog/DialogTest.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;

// Plays the server's part through scripted answers and checks what WorkSlotServerConnector makes
// of them: starting a play, reporting spins, refilling the queue of results, buying extensions and
// ending a mission. Bets and wins gather in the stage's chip offset handler, and an update settles
// them against the wallet in Work::chip(); a difference that nothing explains goes to WorkSlotLog.
// The fixture enters free play on one machine, and its helpers set the answer before the request
// goes out.
class Connection : public SlotTest {
protected:
    Connection() {
        tables["game/gameParam"] = R"([{"type": "SLOT_REEL_LOG_MAX", "value": 3}])";
        Load<GameDataManager>();
        Stage().StartFreePlayMode("SLOT_FAFNIR_01");
    }

    static WorkSlotServerConnector& Connector() { return *Work::slotServerConnector(); }
    static const WorkSlotLog& Log() { return *Work::slotLog(); }
    void Say(const std::string& answer) {
        // The answer is captured by value, since the script runs on later calls, when the argument
        // of Say may be gone.
        script = [answer](const Call&) { return answer; };
    }
    void Start(const std::function<bool()>& isDone) {
        Connector().SlotStart("SLOT_FAFNIR_01", Stage().slotResults(), true);
        EXPECT_TRUE(Until(isDone));
    }
    // Tells whether the callback came, not whether the server agreed: an error answer gives true
    // as well. The play is "p" throughout, and the chips won or lost so far travel along in the
    // offset handler.
    bool Update(std::int32_t spins, const std::string& answer) {
        Say(answer);
        bool isDone = false;
        Connector().PlayUpdate("p", spins, Stage().slotResults(), Stage().chipOffsetHandler(), true,
                               [&] { isDone = true; });
        return Until([&] { return isDone; });
    }
};

constexpr const char* ERROR = R"({"error": {"code": 7, "reaction": 4}})";

class RefusedStarts : public DialogTest {};

// A start can fail in three ways: the server refuses with a code that has a message, it refuses
// with an unknown code or none, or it agrees to a machine this client cannot run. The first opens
// a window, the others pass silently, and in the end the lobby must be free again.
TEST_F(RefusedStarts, LeaveTheLobbyUsable) {
    Preload({"WaitForOrder", "SimpleMessageWindow"});
    tables["slot/machine/slotParam_001"] = R"([{"slotID": "SLOT_000", "miniGame": {"type": "PICK"}}])";
    Load<SlotMachineDataManager>();
    const struct {
        const char* answer;
        bool hasWindow;
        const char* slotID = "SLOT_FAFNIR_01";
        bool isMission = false;
    } rows[] = {
        {R"({"result": {"playEnable": false, "restrictionCode": "NEED_VIP_RANK"}})", true},
        {R"({"result": {"playEnable": false, "restrictionCode": "EVENT_ENDED"}})", true},
        {R"({"result": {"playEnable": false, "restrictionCode": "SOMETHING_NEW"}})", false},
        {R"({"result": {"playEnable": false}})", false},
        {R"({"result": {"playEnable": true, "playID": "p"}})", false, "SLOT_AFTER_THIS_CLIENT"},
        {R"({"result": {"playEnable": true, "playID": "p"}})", false, "SLOT_AFTER_THIS_CLIENT", true},
        {R"({"result": {"playEnable": true, "playID": "p"}})", false, "SLOT_000"},  // its bonus game is newer
    };
    for (const auto& row : rows) {
        script = [&](const Call&) { return row.answer; };
        // This is the state in which a start is made: the waiting window is open and the boards
        // are disabled. A failed start has to undo it without help.
        UIWaitForOrderWindow::CreateUI();
        BoardManager::AllBoardToDisable();
        const auto& results = Work::slotStageInfo()->slotResults();
        if (row.isMission)
            Work::slotServerConnector()->StageStart("S1", row.slotID, 0, results, true);
        else
            Work::slotServerConnector()->SlotStart(row.slotID, results, true);
        // The start calls take no callback, so frames are counted instead: 20 for the answer and
        // its window, 12 more for closing.
        Frames(20);
        EXPECT_EQ(IsOpen("SimpleMessageWindow"), row.hasWindow) << row.answer;
        if (row.hasWindow) Press("button");
        Frames(12);
        EXPECT_FALSE(IsOpen("SimpleMessageWindow") || IsOpen("WaitForOrder")) << row.answer;
        // Time must run at its normal pace again, or the lobby would stay slowed or frozen.
        EXPECT_EQ(timeScale(), 1);
    }
    EXPECT_EQ(Work::slotStageInfo()->slotResults()->playID(), "");
}

TEST_F(Connection, StartOpensTheMachine) {
    // Must exist before the start, which enters the scene of the machine in it.
    const auto scene = Add<GlobalValueManager>();
    Say(
        R"({"result": {"playEnable": true, "playID": "p", "autoSummon": 1,
              "balance": {"freeChip": 70, "purchasedChip": 7},
              "results": {"spinResults": {"DEFAULT": {"results": [{"payout": 1}]}}}}})");
    // The play's ID serves as the sign that the answer has been taken in; the checks below do not
    // wait again.
    Start([] { return Results().playID() == "p"; });
    EXPECT_FALSE(Results().IsDefaultSpinResultsEmpty());
    // 70 free and 7 purchased chips.
    EXPECT_EQ(Work::chip()->Total(), 77);
    // An autoSummon of 1 from the server switches it on and leaves the player no way to change
    // that.
    EXPECT_TRUE(Work::slot()->isAutoSummon() && !Work::slot()->canChangeAutoSummonOn());
    EXPECT_EQ(scene->GetSceneID(), Rododivi_Name_Type::ID::SLOT_FAFNIR_01);
}

// The server's balance is compared with the wallet as it is when the answer comes, less the
// offsets reported. Here the wallet grows from 1500 to 3500 during the call; 3500 - 400 = 3100 is
// what the server says, so nothing is logged. Against the old 1500 there would be a gap of 2000.
TEST_F(Connection, OnlyWhatIsUnexplainedIsAMismatch) {
    const auto machine = Sit();
    Work::chip()->SetChip(1000, 500);
    const auto& offsets = Stage().chipOffsetHandler();
    offsets->Bet(400);
    bool isDone = false;
    script = [](const Call&) {
        Work::chip()->SetChip(3000, 500);  // what a purchase before this report has brought
        return R"({"result": {"freeChips": 2600, "purchasedChips": 500}})";
    };
    Connector().PlayUpdate("p", 1, Stage().slotResults(), offsets, true, [&] { isDone = true; });
    ASSERT_TRUE(Until([&] { return isDone; }));
    EXPECT_TRUE(Log().notMatchedChipLogList().empty());

    // The reels turn for nothing, while the next spin will cost something again.
    machine->state = SlotMachineState::ID::SPINNING;
    // The machine's bet says what a spin costs, the handler what was really paid. With 0 paid,
    // nothing may be set aside for the running spin; taking the 100 from here would log a
    // mismatch.
    machine->bet = 100;
    offsets->Bet(0);
    ASSERT_TRUE(Update(0, R"({"result": {"freeChips": 2600, "purchasedChips": 500}})"));
    EXPECT_TRUE(Log().notMatchedChipLogList().empty());
    EXPECT_EQ(Work::chip()->GetChipInCurrentScene(), 3100);
}

// Follows one wallet through three updates: a settled spin, one still running, and one where the
// server disagrees.
TEST_F(Connection, UpdatesSettleTheWallet) {
    const auto machine = Sit();
    Work::chip()->SetChip(1000, 500);
    const auto& offsets = Stage().chipOffsetHandler();
    offsets->Bet(400);
    offsets->Win(150);
    EXPECT_EQ(Work::chip()->GetChipInCurrentScene(), 1250);
    ASSERT_TRUE(Update(2, R"({"result": {"freeChips": 750, "purchasedChips": 500}})"));
    // 1500 - 400 + 150 = 1250 before the update and after it: the wallet takes over the 250 lost
    // and the offsets are emptied. Doing just one of the two would count the loss twice or not at
    // all.
    EXPECT_EQ(Work::chip()->GetChipInCurrentScene(), 1250);
    EXPECT_TRUE(Log().notMatchedChipLogList().empty());

    // The next spin runs already: it is paid, and the server knows it.
    machine->state = SlotMachineState::ID::SPINNING;
    machine->bet = 100;
    offsets->Bet(100);
    // The server still says 1250, without the running spin's bet of 100. That bet is left out of
    // the comparison and stays in the offsets, so the scene shows 1150.
    ASSERT_TRUE(Update(1, R"({"result": {"freeChips": 750, "purchasedChips": 500}})"));
    EXPECT_TRUE(Log().notMatchedChipLogList().empty());
    EXPECT_EQ(Work::chip()->GetChipInCurrentScene(), 1150) << "its bet is still to be settled";
    // From here the bet of 100 belongs to a finished spin and is settled with the next update.
    machine->state = SlotMachineState::ID::IDLE;

    offsets->Win(30);
    // Expected are 1250 - 100 + 30 = 1180, the server says 651 + 500 = 1151. Its figure is
    // adopted, and the difference of 29 is logged.
    ASSERT_TRUE(Update(1, R"({"result": {"freeChips": 651, "purchasedChips": 500,
                             "history": {"spin": [{"curReel": "DEFAULT"}, {"curReel": "FREE_SPIN"}]}}})"));
    EXPECT_EQ(Work::chip()->Total(), 1151) << "the server is right";
    ASSERT_EQ(Log().notMatchedChipLogList().size(), 1U);
    const auto entry = Log().notMatchedChipLogList().front().As<NotMachedChipLogParam>();
    EXPECT_EQ(entry.diff().diff(), "29");
    // The log also holds how many spins the server counted on each reel, taken from the history in
    // its answer; FREE_SPIN occurs there once.
    EXPECT_EQ(entry.consumedReelCount().Get<JsonConverter>("server").Get<std::int32_t>("FREE_SPIN"), 1);

    // Read before the log is sent, as that adds a call of its own.
    std::vector<std::int32_t> numbers;
    for (const Call& call : calls) numbers.push_back(call.param.Get<std::int32_t>("number"));
    EXPECT_THAT(numbers, testing::ElementsAre(1, 2, 3));
    EXPECT_EQ(Log().spinLogList().size(), 4U) << "three, and the new one";

    int sent = 0;
    Work::slotLog()->SendNotMatchedChipLog([&] { ++sent; });
    // With the first request still under way, this callback runs at once and makes sent 1; the
    // first one's follows with the answer and makes it 2.
    Work::slotLog()->SendNotMatchedChipLog([&] { ++sent; });
    EXPECT_EQ(sent, 1) << "what is on its way is not sent again";
    EXPECT_TRUE(Until([&] { return sent == 2; }));
    EXPECT_EQ(calls.back().param.Get<std::string>("title"), "NOT_MATCH_CHIPS");
}

TEST_F(Connection, QueuesAreFilledAnew) {
    Results().SetDefaultSpinResults(SlotSpinResultParamList(R"({"results": [{"payout": 1}]})"));
    const auto regenerate = [&](const std::string& answer) {
        Say(answer);
        Connector().RegenerateDefaultSpinResults();
        // Regenerating takes no callback, so the end of the connection is awaited.
        EXPECT_TRUE(Until([&] { return !GameConnectionManager::IsConnecting(); }));
        return Results().curDefaultSpinResult().payout();
    };
    EXPECT_EQ(regenerate(ERROR), 1) << "nobody is left without spins";
    // A good answer replaces the queue rather than adding to it: the old payout of 1 is gone and
    // two results remain.
    EXPECT_EQ(regenerate(R"({"result": {"spinResults": {"results": [{"payout": 2}, {"payout": 3}]}}})"), 2);
    EXPECT_EQ(Results().defaultSpinResultList().size(), 2U);
    EXPECT_EQ(calls.back().param.Get<std::int32_t>("spinCount"), 10);
}

TEST_F(Connection, FailedPurchasesAreTakenBack) {
    const auto& gem = Work::gem();
    gem->SetServerGem(50, 0);
    // The gems and both counters are booked before the server is asked, as a purchase does it. The
    // error must therefore give back the 20, from 30 to 50, and take the counters from 1 and 10 to
    // 0.
    gem->Pay(20);
    Stage().set_curSpinsLeftExtensionCount(1);
    Stage().set_curTotalExtendedSpinsLeft(10);
    Say(ERROR);
    Connector().ExtendSpinsLeftWithGem(20, 10, false, [] { ADD_FAILURE() << "nothing was bought"; });
    ASSERT_TRUE(Until([&] { return gem->TotalSubtractedBuffer() == 50; }));
    EXPECT_EQ(Stage().curSpinsLeftExtensionCount(), 0);
    EXPECT_EQ(Stage().curTotalExtendedSpinsLeft(), 0);

    int answers = 0;
    // Unlike the purchase above, this one calls back on failure too, so the caller has to look at
    // isSuccess. The scripted error is still in force.
    Connector().ExtendFreeSpinWithGem(20, 5, [&](const ExtendFreeSpinWithGemResponseParam& extension) {
        EXPECT_FALSE(extension.isSuccess());
        ++answers;
    });
    ASSERT_TRUE(Until([&] { return answers == 1; }));
    EXPECT_EQ(gem->TotalSubtractedBuffer(), 50);
}

TEST_F(Connection, EndOfAMission) {
    Stage().StartMissionPlayMode(
        SlotStageParam(R"({"stageID": "S", "missions": [{"slotID": "M0", "mission": {"threshold": 1}}]})"),
        "", "", 0);
    // A failed report still calls back and still counts in the update number, which goes back to 0
    // when the play ends.
    ASSERT_TRUE(Update(1, ERROR));
    EXPECT_EQ(Connector().playUpdateNumber(), 1);

    // A cleared mission in a stage that is not: the server tells what is left of it.
    script = [](const Call& call) {
        // A mission's end leads to a second request, for the progress of the stage, so the script
        // answers by the code of the call.
        return call.code == PLAY_END
                   ? R"({"result": {"user": {"core": {"free": 5}}, "missionClearReport": {"reward":
                   {"bonusScaleAppliedRewardItems": [{"id": "ITEM_FCHIP", "num": 3}, {"id": "ITEM_FGEM", "num": 2}]}}}})"
                   : R"({"result": {"M1": {"progress": 9}}})";
    };
    int ends = 0;
    const auto end = [&](SlotMissionEndState::ID state) {
        // A good answer adds 1 and a failed one 100, so that the sum of 101 at the end means one
        // of each.
        Connector().PlayEnd("p", state, [&](const PlayEndResponse& response) { ends += response ? 1 : 100; });
        // The old count is taken after PlayEnd has returned; the wait relies on the callback
        // coming later and not from within that call.
        EXPECT_TRUE(Until([&, before = ends] { return ends != before; }));
    };
    end(SlotMissionEndState::ID::COMPLETE);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Connector().playUpdateNumber(), 0);
    // The balance of 5 already contains the reward of 3, which is held back: 5 - 3 = 2.
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), 2) << "the rest comes with its window";
    EXPECT_EQ(Work::missionProgress()->GetMissionProgressParam("S", "M1").progress(), 9);

    Say(ERROR);
    end(SlotMissionEndState::ID::TIME_OUT);
    EXPECT_EQ(ends, 101);
}

}  // namespace
}  // namespace Kd521
