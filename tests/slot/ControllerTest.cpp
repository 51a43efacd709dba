// The controller of a machine when something is not as usual.
#include "SlotGame.h"
#include "net/UIErrorWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {
namespace {

class Controller : public SlotGame {
protected:
    std::vector<std::string> Requests() { return std::exchange(game_->requests, {}); }
};

TEST_F(Controller, TakesAtLeastAFrameForEachState) {
    Deal(R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}])");
    Enter();
    std::vector<State> states;
    eachFrame_ = [&] {
        if (states.empty() || states.back() != machine()->machineState())
            states.push_back(machine()->machineState());
    };
    Spin();
    eachFrame_ = [] {};
    using enum State;
    EXPECT_THAT(states,
                testing::ElementsAre(SPIN_START, SPINNING, SPIN_STOPPING, SPIN_FINISH, PERFORMANCE,
                                     PLAYER_LEVEL_UP, QUICK_TOURNAMENT, BOSS_BATTLE_START, BOSS_BATTLE_ATTACK,
                                     BOSS_BATTLE_DESTROY, BOSS_BATTLE_ESCAPE, FREE_SPIN, MISSIOM_COMPLETE));
}

TEST_F(Controller, ReportsAfterFiveSpinsAndBeforeAnotherBet) {
    Enter();
    Requests();
    for (int i = 0; i < 6; ++i) Spin();
    EXPECT_THAT(Requests(), testing::ElementsAre("BET_CHANGE", "PLAY_UPDATE"));
    machine()->uiHandler()->SetLastPlayBet(BetParam(500, false, 0));
    Spin();
    EXPECT_THAT(Requests(), testing::ElementsAre("PLAY_UPDATE", "BET_CHANGE"));
    bool isCalled = false;
    machine()->RequestPlayUpdate(true, {});
    machine()->RequestPlayUpdate(true, [&] { isCalled = true; });
    EXPECT_TRUE(isCalled) << "there is nothing left to report";
}

TEST_F(Controller, StopsAutomaticSpinsWithoutChips) {
    Enter();
    Work::chip()->SetChip(250, 0);
    machine()->AutoSpin(true);
    ASSERT_TRUE(Until([&] { return !machine()->IsAutoSpin(); }));
    EXPECT_EQ(machine()->machineState(), State::IDLE);
    EXPECT_LT(Work::chip()->GetChipInCurrentScene(), 100);
}

// A flow that failed would leave its state waiting for ever.
TEST_F(Controller, TellsThePlayerWhenAStateFails) {
    class Broken : public SlotHandler {
    public:
        bool isLate = false;
        using SlotHandler::isInited_;
        using SlotHandler::machineState_;

    protected:
        void UpdatePerformance() override {
            if (!isLate) throw StateError("at once");
            machineState_ = State::NULL_;
            StartGuarded(static_cast<Operation>(&Broken::FailLater));
        }
        Task<void> FailLater() {
            co_await NextFrame();
            throw StateError("later");
        }
    };
    Enter();
    for (const bool isLate : {false, true}) {
        const auto broken = machine()->object().AddComponent<Broken>();
        game_->retries = false;
        broken->isLate = isLate;
        broken->isInited_ = true;
        broken->machineState_ = State::PERFORMANCE;
        ASSERT_TRUE(Until([&] { return UIErrorWindow::IsOpen(); }));
        EXPECT_EQ(broken->machineState(), State::ERROR);
        broken->Destroy();
        game_->Tap("ui_000_045");
        ASSERT_TRUE(Until([&] { return PjSystem::SceneTransitionManager::IsLobbyScene() && !machine(); }))
            << "its button leads to the lobby";
        ASSERT_TRUE(Until([] { return !PjSystem::SceneTransitionManager::IsRun(); }));
        if (!isLate) Enter();
    }
}

TEST_F(Controller, LiftsTheCurtainWhenASceneCannotBeSetUp) {
    Start();
    game_->retries = false;
    eachFrame_ = [&] { SafeDestroy(game_->game.world().Find("Background")); };
    Work::slotStageInfo()->StartFreePlayMode(DRAGON);
    Work::lobby()->ChangeGameSceneDirect(DRAGON, {});
    ASSERT_TRUE(Until([] { return UIErrorWindow::IsOpen(); }));
    EXPECT_EQ(machine()->machineState(), State::ERROR);
    EXPECT_TRUE(Until([] { return !PjSystem::SceneTransitionManager::IsRun(); }));
}

}  // namespace
}  // namespace Kd521
