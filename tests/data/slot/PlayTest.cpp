// A whole play between the client and the local server.
#include "core/rules/BonusGames.h"
#include "data/slot/SlotBetDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/SpinResultAnalyzer.h"
#include "data/store/WorkChip.h"
#include "net/GameResponseParam.h"
#include "slot/WorkSlotLog.h"
#include "tests/data/TestGame.h"
#include "tests/data/slot/SlotTest.h"

namespace Kd521 {
namespace {

// Plays as the controller of a machine does, only that nothing is to be seen.
class Play : public testing::Test {
protected:
    // The game is built in the body because the device has to know the address of the server
    // first.
    Play() {
        device.settings.UseServer(server.address());
        game.emplace(device);
        game->Start();
    }

    static SlotResults& Results() { return *Work::slotStageInfo()->slotResults(); }
    static WorkSlotServerConnector& Connector() { return *Work::slotServerConnector(); }

    void Start(const std::string& slotID) {
        server.game().OpenMachine(slotID);
        Work::slotStageInfo()->StartFreePlayMode(slotID);
        Connector().SlotStart(slotID, Work::slotStageInfo()->slotResults(), true);
        // The old ID is captured for comparison, because a second machine in the same test starts
        // with the ID of the play before and not with an empty one.
        ASSERT_TRUE(game->Until([before = Results().playID()] { return Results().playID() != before; }));
        machine = SafeCreateSceneObjectAndAddComponent<TestSlotHandler>(nullptr, "Machine");
        Work::slot()->set_slotHandler(machine);
        analyzer = std::make_unique<SpinResultAnalyzer>(Work::slotStageInfo()->machine());
        // An earlier play can leave free spins over, and they are played before a spin costs chips
        // again.
        const InheritSlotPlayParams inherited = Results().inheritSlotPlayParams();
        freeSpins = inherited ? inherited.freeSpinCount() : 0;
    }
    void Bet(const BetParam& bet) {
        bool isDone = false;
        GameConnectionManager::BetChange(Results().playID(), bet, [&](const GameResponseParam& answer) {
            EXPECT_FALSE(answer.isError());
            isDone = true;
        });
        ASSERT_TRUE(game->Until([&] { return isDone; }));
        // Set after the answer, so that the client does not count with a price the server has not
        // taken yet.
        machine->bet = bet.price();
    }
    void Spin() {
        const auto& offsets = Work::slotStageInfo()->chipOffsetHandler();
        // The state of the machine decides which queue the next result comes from, so it is set
        // before the result is read.
        machine->freeSpin = freeSpins > 0 ? FreeSpinState::ID::FREE : FreeSpinState::ID::NORMAL;
        const SlotSpinResultParam result = Results().GetCurSpinResultParamFromWork();
        ASSERT_TRUE(result) << "the queue has run dry";
        if (freeSpins > 0)
            --freeSpins;
        else
            offsets->Bet(machine->bet);
        freeSpinsPlayed += machine->freeSpin == FreeSpinState::ID::FREE ? 1 : 0;
        // New free spins are added after the one in play is taken off. A win on the last one thus
        // goes on without a paid spin between.
        freeSpins += analyzer->GetFreeSpinNum(analyzer->GetFreeSpinCounter(result));
        Results().ConsumeSpinResultList();
        // The payout is in percent of the bet: a bet of 200 with payout 50 wins 100. Dividing
        // first would lose the remainder of the bet.
        offsets->Win(machine->bet * result.payout() / 100);
        if (analyzer->CanStartBonusGame(result)) {
            const auto rules =
                rules::ReadBonusRules(ToJsonValue(Work::slotStageInfo()->machine().miniGame()));
            offsets->Win(
                rules::BonusWin(rules, Results().curBonusResult().results().ToVector(), machine->bet));
            Results().ConsumeBonusResultList();
        }
        ++spins;
    }
    void Update() {
        bool isDone = false;
        // Hands over the spins since the last report, free ones included, and starts again at 0.
        Connector().PlayUpdate(Results().playID(), std::exchange(spins, 0),
                               Work::slotStageInfo()->slotResults(),
                               Work::slotStageInfo()->chipOffsetHandler(), true, [&] { isDone = true; });
        ASSERT_TRUE(game->Until([&] { return isDone; }));
        // Both sides have to have reached the same total, each by its own count.
        ASSERT_EQ(Work::chip()->Total(), ServerChips());
        ASSERT_TRUE(Work::slotLog()->notMatchedChipLogList().empty())
            << Work::slotLog()->notMatchedChipLogList().ToJSON();
    }
    void End() {
        bool isDone = false;
        Connector().PlayEnd(Results().playID(), SlotMissionEndState::ID::NULL_,
                            [&](const PlayEndResponse& end) {
                                EXPECT_TRUE(end);
                                isDone = true;
                            });
        ASSERT_TRUE(game->Until([&] { return isDone; }));
        EXPECT_EQ(Work::chip()->Total(), ServerChips());
        machine->object().Destroy();
    }
    std::int64_t ServerChips() {
        // The server keeps free and purchased chips apart, while the client's total is compared
        // with their sum.
        const JsonConverter user(server.game().User());
        return user.Get<std::int64_t>("freeChip") + user.Get<std::int64_t>("purchasedChip");
    }

    // The order matters: the server is built from the device, and the game, declared after both,
    // is destroyed while they still exist.
    TestDevice device;
    server::GameServer server{ServerOptions(device)};
    std::optional<TestGame> game;
    Ref<TestSlotHandler> machine;
    std::unique_ptr<SpinResultAnalyzer> analyzer;
    std::int64_t freeSpins = 0;
    std::int32_t spins = 0, freeSpinsPlayed = 0;
};

TEST_F(Play, TwelveSpinsAreSettled) {
    Start("SLOT_FAFNIR_01");
    const auto bets = SlotBetDataManager::GetSlotBetListParam(Work::slotStageInfo()->machine().bet()).bets();
    Bet(bets[0]);
    for (int i = 0; i < 6; ++i) Spin();
    Update();
    EXPECT_EQ(Connector().playUpdateNumber(), 1);
    Bet(bets[1]);
    for (int i = 0; i < 6; ++i) Spin();
    // Before the second report, the chips in the scene differ from the settled total by what the
    // last six spins have brought.
    EXPECT_EQ(Work::chip()->GetChipInCurrentScene() - Work::chip()->Total(),
              Work::slotStageInfo()->chipOffsetHandler()->difference());
    Update();
    EXPECT_EQ(Connector().playUpdateNumber(), 2);
    EXPECT_EQ(Work::slotStageInfo()->chipOffsetHandler()->difference(), 0);
    End();
    EXPECT_NE(ServerChips(), 1'000'000);
}

// Long enough for free spins, which are counted by both sides on their own.
TEST_F(Play, BothSidesAgreeAtEveryMachine) {
    for (const std::string& slotID : SlotMachineDataManager::GetAllEnableFreePlaySlotIDs()) {
        SCOPED_TRACE(slotID);
        Start(slotID);
        Bet(SlotBetDataManager::GetSlotBetListParam(Work::slotStageInfo()->machine().bet()).minBet());
        // A failed ASSERT leaves the helper it is in and not the test, so the loop asks for fatal
        // failures before each round.
        for (int update = 0; update < 60 && !HasFatalFailure(); ++update) {
            for (int i = 0; i < ISlotHandler::PLAY_UPDATE_INTERVAL; ++i) Spin();
            Update();
        }
        End();
    }
    // Without a free spin at some machine, the test would have shown nothing about how they are
    // counted.
    EXPECT_GT(freeSpinsPlayed, 0);
}

}  // namespace
}  // namespace Kd521
