// What waiting code costs in one frame.
#include <benchmark/benchmark.h>

#include "engine/World.h"

namespace {

using namespace engine;

// The times are for all of them together: 1,000 microseconds mean 100 nanoseconds for each.
constexpr int MANY = 10'000;

class Waiting : public Component {
public:
    Routine Run() {
        while (true) co_await NextFrame();
    }
};

Task<void> Wait() {
    while (true) co_await NextFrame();
}
// The condition never holds, so the code after the wait is never reached; what remains is the cost
// of waiting on.
Task<void> WaitForNothing() {
    co_await Until([] { return false; });
}

// The clock comes first because the world is built with it.
struct Loop {
    ManualClock clock{Clock::UNIX_EPOCH_TICKS};
    World world{clock};

    // One frame: the clock moves on first, then tasks are stepped, then routines.
    void Step() {
        clock.BeginFrame();
        world.flows().StepTasks(Waiter::Phase::Frame);
        world.flows().StepRoutines(Waiter::Phase::Frame);
    }
};

void Routines(benchmark::State& state) {
    Loop loop;
    const auto component = loop.world.Create("owner")->AddComponent<Waiting>();
    for (int i = 0; i < MANY; ++i) component->StartRoutine(component->Run());
    for (auto _ : state) loop.Step();
}
BENCHMARK(Routines)->Unit(benchmark::kMicrosecond);

void Tasks(benchmark::State& state) {
    Loop loop;
    // Tasks have no component as owner, and nothing keeps what Wait returns. The loop with its
    // world is built before them.
    for (int i = 0; i < MANY; ++i) Wait();
    for (auto _ : state) loop.Step();
}
BENCHMARK(Tasks)->Unit(benchmark::kMicrosecond);

void TasksThatGoOnWaiting(benchmark::State& state) {
    Loop loop;
    for (int i = 0; i < MANY; ++i) WaitForNothing();
    for (auto _ : state) loop.Step();
}
BENCHMARK(TasksThatGoOnWaiting)->Unit(benchmark::kMicrosecond);

}  // namespace
