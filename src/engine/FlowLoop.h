// Steps everything that waits: tasks in the order in which they began to wait, then routines.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/Routine.h"
#include "engine/Task.h"

namespace engine {

class FlowLoop {
public:
    FlowLoop();
    ~FlowLoop();

    void Add(Waiter& waiter);

    // Tasks are tested and resumed one at a time: the first to go on may take what the next was waiting for.
    // A task that begins to wait meanwhile has its turn in the next round.
    void StepTasks(Waiter::Phase phase);

    RoutineHandle Start(Component& owner, Routine routine);
    void StopAllOf(Component& owner);
    void StepRoutines(Waiter::Phase phase);

    // Runs before the waiting tasks of each frame, until the subscription ends.
    Subscription AddWatch(std::function<void()> look) { return watches_.Subscribe(std::move(look)); }

private:
    void StepRun(RoutineHandle::Run& run);

    std::vector<Waiter*> waiters_[2];
    std::vector<std::shared_ptr<RoutineHandle::Run>> runs_;
    Signal<> watches_;
};

}  // namespace engine
