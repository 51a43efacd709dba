// The frame as all code of the game relies on it, and what the platform tells.
#include "engine/Game.h"

#include <gtest/gtest.h>

#include <thread>

#include "TestWorld.h"
#include "engine/art/Display.h"
#include "engine/device/ServiceDesk.h"

namespace engine {
namespace {

// Takes the notes of Recorder and of the tests' own callbacks in one list, so that their order can
// be compared. GameTest empties it for each test.
std::vector<std::string> told;

// Notes each call it gets. AfterUpdate queues the layout note anew in every frame, so "layout" as
// the last entry shows that a frame went on past its updates.
class Recorder : public Component {
public:
    void OnCreate() override { told.push_back("create"); }
    void OnStart() override { told.push_back("start"); }
    void FrameUpdate() override { told.push_back("update"); }
    void AnimationUpdate() override { told.push_back("move"); }
    void AfterUpdate() override {
        told.push_back("after");
        Screen::current().LayOutLater([] { told.push_back("layout"); });
    }
    void OnRemove() override { told.push_back("remove"); }
    void OnQuit() override { told.push_back("quit"); }

    Routine Run() {
        co_await NextFrame();
        told.push_back("routine");
        co_await AfterDrawing();
        told.push_back("drawn");
        // Destroy() takes effect later in the frame, so "destroyed" is noted before "remove".
        object().Destroy();
        told.push_back("destroyed");
    }
    Task<void> Ask() {
        Game::current().devices().desk->Later([] { told.push_back("answer"); });
        co_await NextFrame();
        told.push_back("task");
    }
};

// Runs a whole game without a window, from a fixed UTC time, so that results do not hang on the
// machine's date. An event given to Push is handled by the next RunFrame.
class GameTest : public testing::Test {
protected:
    GameTest()
        : game_(MakeHeadlessDevices({.assets = SOURCE_ROOT "/assets", .utcTicks = Clock::UNIX_EPOCH_TICKS}),
                ScriptedDisplay(), SOURCE_ROOT "/assets", Game::Face::Headless) {
        told.clear();
    }
    Clock& clock() { return game_.world().clock(); }
    void Push(PlatformEvent event) { game_.screen().display().Push(std::move(event)); }

    Game game_;
};

using Kind = PlatformEvent::Kind;

TEST_F(GameTest, GoesThroughAFrameInItsOrder) {
    const auto recorder = game_.world().Create("recorder")->AddComponent<Recorder>();
    recorder->StartRoutine(recorder->Run());
    recorder->Ask();
    game_.RunFrame();
    // "create" is noted by AddComponent, before the frame runs. Ask was called after Run was
    // started, and yet "task" comes before "routine": within a frame, tasks go on ahead of
    // routines.
    EXPECT_EQ(told, (std::vector<std::string>{"create", "start", "update", "answer", "task", "routine",
                                              "move", "after", "layout", "drawn", "destroyed", "remove"}));
}

TEST_F(GameTest, ShowsNothingBeforeItsStart) {
    game_.devices().desk->Later([this] { game_.world().Create("late")->AddComponent<Recorder>(); });
    game_.RunFrame();
    // Answers are handed out after the updates. A component made there still gets its OnStart in
    // this frame, but its updates have to wait for the next one.
    EXPECT_EQ(told, (std::vector<std::string>{"create", "start"}));
}

TEST_F(GameTest, GoesOnAfterAFault) {
    LogCatcher log;
    game_.backPressed().Subscribe([] { throw StateError("back"); });
    game_.devices().desk->Later([] { throw StateError("answer"); });
    const auto recorder = game_.world().Create("recorder")->AddComponent<Recorder>();
    Push({.kind = Kind::Back});
    game_.RunFrame();
    // What a receiver throws ends up in the log and stops neither the later receivers nor the rest
    // of the frame.
    EXPECT_EQ(log.texts, (std::vector<std::string>{"StateError: back", "StateError: answer"}));
    EXPECT_EQ(told.back(), "layout");
}

// Such as a sprite that cannot be drawn: whoever listens to the log changes the game.
TEST_F(GameTest, HearsInItsOwnThreadWhatOthersLog) {
    LogCatcher log;
    std::jthread([] { LogError("drawn beside the game"); }).join();
    // The thread is joined, so the message has been logged by now, but the catcher hears of it in
    // the next RunFrame.
    EXPECT_TRUE(log.texts.empty());
    game_.RunFrame();
    EXPECT_EQ(log.texts, std::vector<std::string>{"drawn beside the game"});
}

TEST_F(GameTest, StandsStillWhileThePlayerIsAway) {
    std::vector<bool> shown;
    game_.shownChanged().Subscribe([&](bool on) { shown.push_back(on); });
    game_.RunFrame();

    Push({.kind = Kind::Focus});  // another window in front: the game can still be seen
    game_.RunFrame();
    EXPECT_TRUE(shown.empty());

    Push({.kind = Kind::Pause, .on = true});
    game_.RunFrame();
    const std::int32_t left = clock().frameCount();
    game_.world().Create("recorder")->AddComponent<Recorder>();
    for (int i = 0; i < 3; ++i) game_.RunFrame();
    // While the player is away, RunFrame counts no frame, and a new component is created but not
    // started.
    EXPECT_EQ(clock().frameCount(), left);
    EXPECT_EQ(told, std::vector<std::string>{"create"});

    Push({.kind = Kind::Link, .text = "game://gift"});
    Push({.kind = Kind::Pause});
    // The link and the return are both handled in this one call, which then goes on through a full
    // frame, up to the layout.
    game_.RunFrame();
    EXPECT_EQ(shown, (std::vector<bool>{false, true}));
    EXPECT_EQ(game_.link(), "game://gift");
    EXPECT_EQ(told.back(), "layout");
}

TEST_F(GameTest, SaysFarewellOnceAndEnds) {
    game_.world().Create("recorder")->AddComponent<Recorder>();
    game_.leaving().Subscribe([] { told.push_back("leaving"); });
    // Queues a pause and then a quit, so the game has to end from the paused state, both within
    // one RunFrame.
    for (const bool away : {true, false}) Push({.kind = away ? Kind::Pause : Kind::Quit, .on = away});
    game_.RunFrame();
    EXPECT_TRUE(game_.ended());
    // The last frame goes no further than the updates before OnQuit: no "after" or "layout" comes
    // between.
    EXPECT_EQ(std::vector(told.end() - 3, told.end()),
              (std::vector<std::string>{"leaving", "update", "quit"}));
    const std::size_t count = told.size();
    game_.RunFrame();
    EXPECT_EQ(told.size(), count);
}

// Else a call that is sent at the end would be out of time at once.
TEST(Farewell, LeavesOutTheTimeThatThePlayerWasAway) {
    constexpr std::chrono::milliseconds AWAY{200};
    Devices devices = MakeHeadlessDevices({.assets = SOURCE_ROOT "/assets"});
    // A real clock is needed to notice the sleep. `unused` keeps the replaced clock alive until
    // `game` is gone, as locals are destroyed in reverse order, so a device built on that clock
    // can still reach it.
    const auto unused = std::exchange(devices.clock, std::make_unique<MachineClock>());
    Game game(std::move(devices), ScriptedDisplay(), SOURCE_ROOT "/assets", Game::Face::Headless);
    game.screen().display().Push({.kind = Kind::Pause, .on = true});
    game.RunFrame();
    const double left = game.world().clock().unscaledTime();
    std::this_thread::sleep_for(AWAY);
    game.Quit();
    game.RunFrame();
    // At least 0.2 s have really passed, so a smaller difference shows that the time away was left
    // out of the farewell frame.
    EXPECT_LT(game.world().clock().unscaledTime() - left, std::chrono::duration<double>(AWAY).count());
}

}  // namespace
}  // namespace engine
