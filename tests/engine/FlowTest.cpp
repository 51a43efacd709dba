/*
 * Checks when coroutines go on and what ends them: routines, which a component starts and which
 * stop with its object, and tasks, which start by being called and can outlive it. The coroutines
 * of Actor note their steps in `heard`. The tests move time on with Frame() and compare the notes,
 * so both the order and the frame of a step are pinned down.
 */
#include "TestWorld.h"

namespace engine {
namespace {

using Texts = std::vector<std::string>;

class Actor : public Component {
public:
    Texts heard;
    RoutineHandle handle;

    Routine Steps(int count) {
        for (int i = 0; i < count; ++i) {
            heard.push_back(std::to_string(i));
            co_await NextFrame();
        }
        heard.push_back("end");
    }
    Routine Outer() {
        co_await Steps(2);
        heard.push_back("after inner");
    }
    Routine StopsItself() {
        co_await NextFrame();
        // The wait before this lets StartRoutine return, so `handle` is set by now. Stop() does
        // not cut the coroutine off here: it runs on to its next wait and ends there.
        handle.Stop();
        heard.push_back("unwinds");
        co_await NextFrame();
        heard.push_back("never");
    }
    Routine DestroysOwner() {
        co_await NextFrame();
        object().DestroyNow();
        heard.push_back("after death");
        co_await NextFrame();
        heard.push_back("never");
    }
    Routine Waits(double seconds, bool real) {
        if (real)
            co_await RealSeconds(seconds);
        else
            co_await GameSeconds(seconds);
        heard.push_back(real ? "real" : "game");
    }

    Task<int> Answer(Cancellation cancellation) {
        // Zero seconds is still a wait, at which Cancelled can come in. It passes through Answer
        // into the catch block of Asks.
        co_await GameSeconds(0).With(cancellation);
        co_return 42;
    }
    Task<> Asks(Cancellation cancellation) {
        try {
            const int answer = co_await Answer(cancellation);
            heard.push_back("got " + std::to_string(answer));
        } catch (const Cancelled&) {
            heard.push_back("cancelled");
        }
    }
    Task<> Outlives() {
        co_await NextFrame();
        heard.push_back(alive() ? "alive" : "dead");
    }
    Task<> BoundToItself() {
        co_await GameSeconds(100).With(this);
        heard.push_back("never");
    }
    Task<> Fails() {
        co_await NextFrame();
        throw StateError("no reel");
    }
};

class FlowTest : public TestWorld {
protected:
    Ref<Actor> actor_ = world_.Create("actor")->AddComponent<Actor>();
};

TEST_F(FlowTest, RoutineStepsOnceAFrame) {
    auto handle = actor_->StartRoutine(actor_->Steps(2));
    EXPECT_EQ(actor_->heard, Texts{"0"});  // the start is the step of this frame
    // Stepping again before the next frame begins must not move the routine on.
    world_.flows().StepRoutines(Waiter::Phase::Frame);
    EXPECT_EQ(actor_->heard, Texts{"0"});
    Frame();
    EXPECT_TRUE(handle.running());
    Frame();
    EXPECT_EQ(actor_->heard, (Texts{"0", "1", "end"}));
    EXPECT_TRUE(handle);
    EXPECT_FALSE(handle.running());
    EXPECT_FALSE(actor_->StartRoutine(actor_->Steps(0)));  // ended inside its own start
}

TEST_F(FlowTest, RoutineEndsWithItsObjectNotWithItsComponent) {
    auto handle = actor_->StartRoutine(actor_->Steps(9));
    // Disabling the component leaves the routine running. Deactivating the object ends it for
    // good, and activating the object again does not revive it, so the notes stay at "0" and "1".
    actor_->SetEnabled(false);
    Frame();
    EXPECT_TRUE(handle.running());
    actor_->object().SetActive(false);
    actor_->object().SetActive(true);
    EXPECT_FALSE(handle.running());
    EXPECT_TRUE(handle);
    Frame();
    EXPECT_EQ(actor_->heard.size(), 2U);
}

TEST_F(FlowTest, KeptRoutineGoesOnWhereItStood) {
    const Routine kept = actor_->Steps(5);
    auto handle = actor_->StartRoutine(kept);
    handle.Stop();
    Frame();
    EXPECT_EQ(actor_->heard, Texts{"0"});
    // A stopped routine keeps its place, so the new start goes on behind "0" and notes "1" at
    // once.
    actor_->StartRoutine(kept);
    EXPECT_EQ(actor_->heard, (Texts{"0", "1"}));
}

TEST_F(FlowTest, RoutineMayStopItselfOrDestroyItsOwner) {
    actor_->handle = actor_->StartRoutine(actor_->StopsItself());
    actor_->StartRoutine(actor_->Outer());
    Frame();
    Frame();
    // "end" and "after inner" fall into one frame: when the inner routine ends, the outer one goes
    // on without a further wait.
    EXPECT_EQ(actor_->heard, (Texts{"0", "unwinds", "1", "end", "after inner"}));
    actor_->heard.clear();
    const Ref<Actor> held = actor_;
    actor_->StartRoutine(actor_->DestroysOwner());
    Frame();
    Frame();
    EXPECT_EQ(held->heard, Texts{"after death"});
}

TEST_F(FlowTest, WhoKeepsARoutineIsForgottenAllTheSame) {
    // Sweeps first, so that leftovers do not count. The actor then holds a handle to a routine
    // that runs in the actor itself, a ring that must not keep it in memory.
    memory::Sweep(true);
    const auto before = memory::BuriedCount();
    actor_->handle = actor_->StartRoutine(actor_->Steps(100));
    actor_->object().Destroy();
    actor_ = nullptr;
    Frame();
    memory::Sweep(true);
    EXPECT_EQ(memory::BuriedCount(), before);
}

TEST_F(FlowTest, WaitsNameTheirClock) {
    actor_->StartRoutine(actor_->Waits(0.5, false));
    actor_->StartRoutine(actor_->Waits(0.5, true));
    actor_->StartRoutine(actor_->Waits(0, true));
    EXPECT_EQ(actor_->heard, Texts{});
    // At scale 0 the game wait stands still while the real one gets its two frames of 0.25. The
    // game wait then needs two more frames at scale 1.
    clock_.SetTimeScale(0);
    Frame(0.25);
    EXPECT_EQ(actor_->heard, Texts{"real"});
    Frame(0.25);
    EXPECT_EQ(actor_->heard, (Texts{"real", "real"}));
    clock_.SetTimeScale(1);
    Frame(0.25);
    Frame(0.25);
    EXPECT_EQ(actor_->heard, (Texts{"real", "real", "game"}));
}

TEST_F(FlowTest, TwoTasksWaitingForOneThing) {
    int coins = 0;
    Texts heard;
    // The state comes in as parameters, since a coroutine keeps those in its frame, but not the
    // captures of its lambda. `name` is taken by value because the caller's string is gone once
    // the call is over.
    const auto take = [](int& coins, Texts& heard, std::string name) -> Task<> {
        co_await Until([&coins] { return coins > 0; });
        --coins;
        heard.push_back(name);
    };
    take(coins, heard, "first");
    take(coins, heard, "second");
    coins = 1;
    EXPECT_EQ(heard, Texts{});
    // The first task takes the coin before the condition of the second is tested, so one coin lets
    // one task through.
    Frame();
    EXPECT_EQ(heard, Texts{"first"});
    coins = 1;
    Frame();
    EXPECT_EQ(heard, (Texts{"first", "second"}));
}

TEST_F(FlowTest, TasksGiveResultsAndCanBeCancelled) {
    const LogCatcher log;
    Cancellation cancellation, never;
    actor_->Asks(never);
    actor_->Asks(cancellation);
    cancellation.Cancel();
    Frame();
    EXPECT_EQ(actor_->heard, (Texts{"got 42", "cancelled"}));

    actor_->heard.clear();
    const Ref<Actor> held = actor_;
    // All three are in a wait when their owner is destroyed. Outlives goes on and finds it dead,
    // BoundToItself ends without a note, and Fails, which nobody awaits, has its exception logged.
    actor_->Outlives();
    actor_->BoundToItself();
    actor_->Fails();
    actor_->object().DestroyNow();
    Frame();
    EXPECT_EQ(held->heard, Texts{"dead"});
    EXPECT_EQ(log.texts, Texts{"StateError: no reel"});
}

TEST_F(FlowTest, AfterDrawingAndFirstEvent) {
    Subject<int> events;
    Texts heard;
    const auto wait = [](Subject<int>& events, Texts& heard) -> Task<> {
        heard.push_back(std::to_string(co_await FirstOf(events.stream())));
        co_await AfterDrawing();
        heard.push_back("drawn");
    };
    wait(events, heard);
    events.Emit(7);
    events.Emit(8);
    // Emit resumes nothing by itself. The task goes on in the next frame with the 7, the 8 is lost
    // on it, and the wait for drawing ends in that same frame.
    EXPECT_EQ(heard, Texts{});
    Frame();
    EXPECT_EQ(heard, (Texts{"7", "drawn"}));
}

}  // namespace
}  // namespace engine
