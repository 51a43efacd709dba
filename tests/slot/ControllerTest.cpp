// The controller of a machine when something is not as usual.
#include "SlotGame.h"
#include "data/event/WorkQuickTournament.h"
#include "net/GameConnectionManager.h"
#include "net/UIErrorWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {
namespace {

// The tests play a machine through the fixture's helpers and watch it from eachFrame_, a callback
// that runs while they wait. What lasts a few frames is therefore noted as it passes, and the
// expectations come after the wait. Requests() tells what the server was asked.
class Controller : public SlotGame {
protected:
    // The request with which the server hears, at the first spin, whether gems double the mission.
    static constexpr const char* FIRST_SPIN = "ENABLE_SCALE_MISSION_PROGRESS_WITH_GEM_EVERY_SPIN";

    // Takes the recorded requests and leaves an empty list behind, so the result covers the time
    // since the call before. Where a test ignores the result, the call merely clears the list.
    std::vector<std::string> Requests() { return std::exchange(game_->requests, {}); }
};

TEST_F(Controller, TakesAtLeastAFrameForEachState) {
    Deal(R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}])");
    Enter();
    std::vector<State> states;
    // Notes a state when it differs from the last one noted: a state that lasts many frames counts
    // once, while one that begins and ends between two frames would be missing from the list.
    eachFrame_ = [&] {
        if (states.empty() || states.back() != machine()->machineState())
            states.push_back(machine()->machineState());
    };
    Spin();
    // The callback refers to a list that lives in this test, so it is replaced once the spin is
    // over.
    eachFrame_ = [] {};
    using enum State;
    // The order must match exactly. A spin that brings no level, tournament or battle still passes
    // through the states for them.
    EXPECT_THAT(states,
                testing::ElementsAre(SPIN_START, SPINNING, SPIN_STOPPING, SPIN_FINISH, PERFORMANCE,
                                     PLAYER_LEVEL_UP, QUICK_TOURNAMENT, BOSS_BATTLE_START, BOSS_BATTLE_ATTACK,
                                     BOSS_BATTLE_DESTROY, BOSS_BATTLE_ESCAPE, FREE_SPIN, MISSIOM_COMPLETE));
}

TEST_F(Controller, ReportsAfterFiveSpinsAndBeforeAnotherBet) {
    Enter();
    // Drops what entering the machine has asked, so that the comparison begins with the first
    // spin.
    Requests();
    // The report goes out after five spins, so the sixth is still unreported when the bet changes.
    // That is why the next list has PLAY_UPDATE before BET_CHANGE: the sixth spin has to be
    // reported under the bet it was played with.
    for (int i = 0; i < 6; ++i) Spin();
    EXPECT_THAT(Requests(), testing::ElementsAre("BET_CHANGE", FIRST_SPIN, "PLAY_UPDATE"));
    machine()->uiHandler()->SetLastPlayBet(BetParam(500, false, 0));
    Spin();
    EXPECT_THAT(Requests(), testing::ElementsAre("PLAY_UPDATE", "BET_CHANGE"));
    bool isCalled = false;
    // The first call reports the spin at 500. The second finds nothing to send and must run its
    // callback before it returns, since no frame passes before the check.
    machine()->RequestPlayUpdate(true, {});
    machine()->RequestPlayUpdate(true, [&] { isCalled = true; });
    EXPECT_TRUE(isCalled) << "there is nothing left to report";
}

TEST_F(Controller, ReportsOnceWhenThePlayerCanHaveNoMoreChips) {
    constexpr const char* WIN = R"({"reels": [[3,3,3,9,10, 5,6,7,8,9, 4,5,6,7,8]]})";
    Deal(fmt::format("[{0}, {0}, {0}]", WIN));
    Enter();
    Requests();
    // Chips are put back to their maximum in each frame, so no win can add to them. Three spins
    // are fewer than the five that bring a report by themselves: the single PLAY_UPDATE below
    // comes from the full purse, and the later spins do not repeat it.
    eachFrame_ = [] { Work::chip()->SetChip(Work::chip()->max(), 0); };
    for (int i = 0; i < 3; ++i) Spin();
    EXPECT_THAT(Requests(), testing::ElementsAre("BET_CHANGE", FIRST_SPIN, "PLAY_UPDATE"));
}

TEST_F(Controller, StopsAutomaticSpinsWithoutChips) {
    Enter();
    // At a bet of 100 and without wins, 250 chips become 150 and then 50, which no longer pays for
    // a spin.
    Work::chip()->SetChip(250, 0);
    const auto automatic = game_->game.world().FindComponent<UIAutoSpin>();
    automatic->AutoSpinStart();
    ASSERT_TRUE(Until([&] { return !machine()->IsAutoSpin(); }));
    EXPECT_EQ(machine()->machineState(), State::IDLE);
    EXPECT_LT(Work::chip()->GetChipInCurrentScene(), 100);
    automatic->GetComponentInChildren<Button>(true)->PlayTriggerSoundList();
    EXPECT_TRUE(Until([&] { return Loudness(SEName::Click01).has_value(); })) << "it starts them again";
}

// Its result comes after a spin, for which the player needs it.
TEST_F(Controller, SpinsWithAPrizeThatIsStillToBeShown) {
    Enter();
    // The prize of 100 is already among the 150 chips but has not been shown, so the player sees
    // 150 - 100 = 50. That is less than the bet of 100, and the spin must start nevertheless.
    Work::chip()->SetChip(150, 0);
    Work::QuickTournament()->RegistRewardBuffers(
        QuickTournamentResultParam(R"({"rankingID": 7, "chip": 100})"));
    EXPECT_EQ(Work::chip()->GetChipInCurrentScene(), 50);
    machine()->Spin();
    EXPECT_TRUE(Until([&] { return machine()->machineState() == State::SPINNING; }));
}

// A request can begin at any moment: here in the frame in which the next spin was due.
TEST_F(Controller, StartsNoSpinWhileTheServerIsAsked) {
    Enter();
    // A spin by hand and automatic play take different ways into SPIN_START, and both have to give
    // up there.
    for (const bool isAutomatic : {false, true}) {
        bool isAsked = false, hasSpun = false;
        eachFrame_ = [&] {
            const State state = machine()->machineState();
            // The exchange is reached only in SPIN_START and yields false just once, so each round
            // sends one request, in the first frame of that state.
            if (state == State::SPIN_START && !std::exchange(isAsked, true))
                GameConnectionManager::BetChange(Work::slotStageInfo()->slotResults()->playID(),
                                                 machine()->uiHandler()->GetBet(), {});
            // Keeps a SPINNING seen in some earlier frame; by the end of the wait the machine is
            // idle again and would not tell.
            hasSpun |= state == State::SPINNING;
        };
        if (isAutomatic)
            machine()->AutoSpin(true);
        else
            machine()->Spin();
        // IDLE alone would not do, as the machine can still be idle before the spin has begun.
        EXPECT_TRUE(Until([&] { return isAsked && machine()->machineState() == State::IDLE; }));
        EXPECT_FALSE(hasSpun);
        EXPECT_FALSE(machine()->IsAutoSpin());
    }
    eachFrame_ = [] {};
}

// Whenever automatic play is stopped, the next spin can be started by hand, and ends.
TEST_F(Controller, LetsThePlayerTakeOverAtAnyTime) {
    Deal(
        R"([{"reels": [[11,11,11,9,10, 5,6,7,8,9, 4,5,6,7,8]]}, {"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}])");
    Enter();
    const auto spin = game_->game.world().FindComponent<UISpin>();
    const auto automatic = game_->game.world().FindComponent<UIAutoSpin>();
    // The machine and the button have states of their own, so both are asked.
    const auto isReady = [&] { return CanSpin() && spin->GetButtonState() == SlotButtonState::ID::NORMAL; };
    using enum State;
    for (const State moment : {MISSIOM_COMPLETE, IDLE, SPIN_START, SPINNING, PERFORMANCE}) {
        SCOPED_TRACE(SlotMachineState::ID_TO_NAME(moment));
        automatic->AutoSpinStart();
        // Waits for the end of a first automatic spin. Without this, IDLE or SPIN_START would be
        // met before anything was played. PERFORMANCE and MISSIOM_COMPLETE then belong to the same
        // spin, the other moments lie around the next one.
        ASSERT_TRUE(Until([&] { return machine()->machineState() == SPIN_FINISH; }));
        ASSERT_TRUE(Until([&] { return machine()->machineState() == moment; }));
        // The call that started automatic play also ends it when it is running.
        automatic->AutoSpinStart();
        ASSERT_TRUE(Until(isReady));
        // The spin by hand must finish and leave everything ready, which is also where the next
        // moment starts from.
        spin->SpinStart();
        ASSERT_TRUE(Until([&] { return machine()->machineState() == SPIN_FINISH; }));
        ASSERT_TRUE(Until(isReady));
    }
}

TEST_F(Controller, KeepsFreeSpinsGoingWhileTheServerIsAsked) {
    // Three 1s, spread over the first two rows, win the free spins.
    Deal(R"([{"reels": [[1,8,9,1,11, 5,1,6,7,9, 4,5,6,7,8]]}])");
    Enter();
    const auto spin = game_->game.world().FindComponent<UISpin>();
    game_->game.world().FindComponent<UIAutoSpin>()->AutoSpinStart();
    std::int32_t waits = 0;
    bool isLocked = true;
    eachFrame_ = [&] {
        if (!machine()->IsInFreeSpinReel()) return;
        // Once the button has been seen as NORMAL during free spins, this stays false.
        isLocked = isLocked && spin->GetButtonState() != SlotButtonState::ID::NORMAL;
        if (machine()->machineState() != State::SPIN_START) return;
        machine()->RequestPlayUpdate(true, {});
        // Adds 1 for a frame in which the request is under way, so waits counts frames in
        // SPIN_START and not spins.
        waits += Work::slotServerConnector()->IsConnecting();
    };
    ASSERT_TRUE(Until([&] { return machine()->IsInFreeSpinReel(); }));
    ASSERT_TRUE(Until([&] { return !machine()->IsInFreeSpinReel(); }, 20));
    EXPECT_GE(waits, 5);
    EXPECT_TRUE(isLocked);
    EXPECT_TRUE(machine()->IsAutoSpin());
}

// A flow that failed would leave its state waiting for ever.
TEST_F(Controller, TellsThePlayerWhenAStateFails) {
    // A handler that can fail in three ways: directly in the update of its state, in a task which
    // that update has started, or in a task that belongs to no state. The using declarations let
    // the test put it into a state without playing up to there.
    class Broken : public SlotHandler {
    public:
        bool isLate = false;
        using SlotHandler::isInited_;
        using SlotHandler::machineState_;

        void FailAfterThePlay() { StartGuarded(FailLater()); }

    protected:
        void UpdatePerformance() override {
            if (!isLate) throw StateError("at once");
            // The update may come again while the task is waiting for its frame, and must not
            // start a second one.
            if (!std::exchange(isStarted_, true)) StartGuarded(static_cast<Operation>(&Broken::FailLater));
        }
        // The exception is thrown after the first wait, so it does not reach whoever started the
        // task and has to be caught where the task is resumed.
        Task<void> FailLater() {
            co_await NextFrame();
            throw StateError("later");
        }

    private:
        bool isStarted_ = false;
    };
    for (const char* const when : {"at once", "later", "after the play"}) {
        Enter();
        const auto broken = machine()->object().AddComponent<Broken>();
        // Leaves the error window open, so that its text can be read and its button tapped below.
        game_->retries = false;
        // Compares the texts, as one side is a std::string; two plain pointers would be compared
        // by address.
        broken->isLate = when != std::string("at once");
        broken->isInited_ = true;
        broken->machineState_ = State::PERFORMANCE;
        if (when == std::string("after the play")) {  // as when a mission's reward is shown
            // With NULL_ no update of PERFORMANCE runs, so the error can come only from the task
            // started here.
            broken->machineState_ = State::NULL_;
            broken->FailAfterThePlay();
        }
        ASSERT_TRUE(Until([&] { return UIErrorWindow::IsOpen(); }));
        const auto message = game_->game.world().Find("s_UiInformationMessageWindowTxt_label");
        EXPECT_THAT(message->GetComponentInChildren<Label>()->text(), testing::HasSubstr("2007"));
        EXPECT_EQ(broken->machineState(), State::ERROR);
        broken->Spin();
        EXPECT_EQ(broken->machineState(), State::ERROR) << "keys work behind windows, too";
        broken->Destroy();
        game_->Tap("ui_000_045");
        ASSERT_TRUE(Until([&] { return SceneTransitionManager::IsLobbyScene() && !machine(); }))
            << "its button leads to the lobby";
        // The next round enters a machine again, which needs the change of scene to be over.
        ASSERT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
    }
    // One report for each round, in their order. The first and third are known by the state in
    // which they happened, the second by the text of its error.
    EXPECT_THAT(
        server_->game().Logs(static_cast<std::int32_t>(GameRequestCode::ID::SEND_CLIENT_EXCEPTION_LOG)),
        testing::ElementsAre(testing::HasSubstr(R"("machineState":"PERFORMANCE")"),
                             testing::HasSubstr("StateError: later"),
                             testing::HasSubstr(R"("machineState":"NULL")")));
}

// Takes away what a machine needs, before it has set itself up.
class Thief : public Component {
    // The thief is created before the machine's scene is, so it has to keep looking for the
    // Background until it appears.
    void AfterUpdate() override { SafeDestroy(World::current().Find("Background")); }
};

TEST_F(Controller, LiftsTheCurtainWhenASceneCannotBeSetUp) {
    Start();
    game_->retries = false;
    const ObjectRef thief = game_->game.world().Create("thief");
    // It is created in the scene that is about to be left, and would go with it.
    thief->KeepAcrossScenes();
    thief->AddComponent<Thief>();
    Work::slotStageInfo()->StartFreePlayMode(DRAGON);
    Work::lobby()->ChangeGameSceneDirect(DRAGON, {});
    ASSERT_TRUE(Until([] { return UIErrorWindow::IsOpen(); }));
    EXPECT_EQ(machine()->machineState(), State::ERROR);
    // Its work is done, and the scene that follows should keep its own things.
    thief->Destroy();
    // As soon as it is within reach: the curtain still lifts.
    ASSERT_TRUE(Until([&] {
        const auto button = game_->game.world().Find("ui_000_045");
        // That the button exists is not enough: there must be a point at which a tap reaches it.
        return button && game_->game.screen().input().FindReach(*button).point;
    }));
    game_->Tap("ui_000_045");
    EXPECT_TRUE(Until([&] { return SceneTransitionManager::IsLobbyScene() && !machine(); }));
}

}  // namespace
}  // namespace Kd521
