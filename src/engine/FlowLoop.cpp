/*
 * Drives two kinds of coroutines from the frame loop. A task that waits puts a Waiter into the
 * list of its phase, and StepTasks resumes it once it is ready. A routine belongs to a component
 * and is kept as a Run, which StepRoutines advances until it finishes, fails or is stopped.
 * Resumed code may start, stop or queue more of either, so the loops fix their count beforehand
 * and go by index. Destroying the loop ends the routines first and then destroys the remaining
 * task frames.
 */
#include "engine/FlowLoop.h"

#include "engine/Component.h"
#include "engine/World.h"

namespace engine {

// --- tasks ---

namespace {
// Head of a doubly linked list through the promises themselves; returned by reference so that Link
// and the destructor can replace it.
TaskPromise*& FirstTask() {
    static TaskPromise* first = nullptr;
    return first;
}

// What a flow throws without anybody awaiting it. A cancellation is a way to end, not a fault.
void ReportUnawaited(std::exception_ptr exception, std::string_view where) {
    try {
        std::rethrow_exception(exception);
    } catch (const Cancelled&) {
    } catch (...) {
        LogException(exception, where);
    }
}
}  // namespace

// `seen` is set by RethrowIfFailed, so an exception that reached no awaiting flow is logged here.
TaskState::~TaskState() {
    if (exception && !seen) ReportUnawaited(exception, "a task that nobody awaited");
}

// Resumes all waiting flows but the last, which it returns for the caller to continue: of three,
// two run here. The list is taken out first, so that resumed flows cannot change it during the
// loop.
std::coroutine_handle<> TaskState::Finish() {
    done = true;
    const auto resumed = std::exchange(waiting, {});
    if (resumed.empty()) return std::noop_coroutine();
    for (std::size_t i = 0; i + 1 < resumed.size(); ++i) resumed[i].resume();
    return resumed.back();
}

void TaskState::RethrowIfFailed() {
    if (!exception) return;
    seen = true;
    std::rethrow_exception(exception);
}

void TaskPromise::Link() {
    next_ = std::exchange(FirstTask(), this);
    if (next_) next_->previous_ = this;
}

// A promise without `previous_` is taken for the head of the list, so Link must have run before.
TaskPromise::~TaskPromise() {
    if (next_) next_->previous_ = previous_;
    (previous_ ? previous_->next_ : FirstTask()) = next_;
}

// Notes the object on the waiter so that StepTasks can make it the creator again when the flow
// goes on.
void TaskPromise::WaitFor(Waiter& waiter) {
    waiter.creator = object_.get();
    World::current().flows().Add(waiter);
}

// Destroying a frame runs its promise's destructor, which unlinks it and moves the head on; the
// head is therefore read anew each time.
void TaskPromise::DestroyAll() {
    while (FirstTask()) FirstTask()->self_.destroy();
}

// --- routines ---

struct Routine::State {
    explicit State(std::coroutine_handle<promise_type> frame) : frame(frame) {}
    State(const State&) = delete;
    State& operator=(const State&) = delete;
    ~State() { frame.destroy(); }

    std::coroutine_handle<promise_type> frame;
    bool stepping = false;
};

const PartKind Routine::KIND{nullptr, [](void* part) { static_cast<Routine*>(part)->state_ = nullptr; },
                             true};

Routine Routine::promise_type::get_return_object() {
    return Routine(std::make_shared<State>(std::coroutine_handle<promise_type>::from_promise(*this)));
}

bool Routine::ended() const {
    return !state_ || state_->frame.done();
}

bool Routine::waitsForDrawing() const {
    const Waiter* waiting = state_ ? state_->frame.promise().waiting : nullptr;
    return waiting && waiting->phase == Waiter::Phase::AfterDrawing;
}

bool Routine::Step() {
    const auto state = state_;  // the flow may let go of the last reference to itself
    if (!state || state->frame.done()) return false;
    // The flow has reached its own Step again while running; resuming a coroutine that is not
    // suspended is undefined behaviour.
    if (state->stepping) return true;
    auto& promise = state->frame.promise();
    state->stepping = true;
    const bool ready = !promise.waiting || promise.waiting->Ready();
    if (ready) {
        // Cleared before resuming, since the flow may set its next wait during the call.
        promise.waiting = nullptr;
        state->frame.resume();
    }
    state->stepping = false;
    // Taken out of the promise, so that one failure is thrown once; `stepping` is already reset by
    // then.
    if (promise.exception) std::rethrow_exception(std::exchange(promise.exception, nullptr));
    return !state->frame.done();
}

struct RoutineHandle::Run {
    Ref<Component> owner;
    Routine routine;
    std::int64_t steppedIn = 0;
    bool running = true;
};

bool RoutineHandle::running() const {
    return run_ && run_->running;
}

void RoutineHandle::Stop() {
    if (run_) End(*run_);
}

void RoutineHandle::End(Run& run) {
    // Makes a second call do nothing, so the owner's count drops once for each Start.
    if (!std::exchange(run.running, false)) return;
    --run.owner.get()->routines_;
    run.owner = nullptr;  // the owner may keep the handle, and the two would hold each other for ever
    // Moved into a local so that the frame goes last, when the run already counts as ended and
    // code in its destructors sees it that way.
    const Routine routine = std::exchange(run.routine, Routine());
}

// --- the loop ---

FlowLoop::FlowLoop() = default;

FlowLoop::~FlowLoop() {
    for (const auto& run : std::exchange(runs_, {})) RoutineHandle::End(*run);
    for (auto& waiters : waiters_) waiters.clear();
    TaskPromise::DestroyAll();
}

// Keeps just the pointer: the waiter must stay in place until its flow is resumed.
void FlowLoop::Add(Waiter& waiter) {
    waiters_[static_cast<int>(waiter.phase)].push_back(&waiter);
}

void FlowLoop::StepTasks(Waiter::Phase phase) {
    if (phase == Waiter::Phase::Frame) watches_.Emit();

    auto& waiters = waiters_[static_cast<int>(phase)];
    // Waiters added by resumed flows land behind `count` and are left for the next call of this
    // phase.
    const std::size_t count = waiters.size();
    std::size_t kept = 0;
    for (std::size_t i = 0; i < count; ++i) {
        Waiter* waiter = waiters[i];
        if (!waiter->Ready()) {
            // Moves unready waiters to the front in order. With B and D unready among A, B, C, D,
            // `kept` ends at 2, and the erase below removes places 2 and 3 but not what was added
            // behind them.
            waiters[kept++] = waiter;
            continue;
        }
        const World::CreatorScope scope(waiter->creator);
        waiter->flow.resume();
    }
    waiters.erase(waiters.begin() + static_cast<std::ptrdiff_t>(kept),
                  waiters.begin() + static_cast<std::ptrdiff_t>(count));
}

// Runs the routine at once up to its first wait. One that ends within that step yields an empty
// handle.
RoutineHandle FlowLoop::Start(Component& owner, Routine routine) {
    auto run = std::make_shared<RoutineHandle::Run>();
    run->owner = &owner;
    run->routine = std::move(routine);
    ++owner.routines_;
    runs_.push_back(run);
    StepRun(*run);
    return run->running ? RoutineHandle(run) : RoutineHandle();
}

void FlowLoop::StepRun(RoutineHandle::Run& run) {
    // Set before the step, so that StepRoutines does not advance a routine again in the frame in
    // which it was started.
    run.steppedIn = CurrentFrameTime().frame;
    const World::CreatorScope scope(run.owner.get());
    Routine routine = run.routine;  // it may be stopped while it runs
    bool goesOn = false;
    try {
        goesOn = routine.Step();
    } catch (...) {
        // `goesOn` is still false here, so a routine that throws is ended below.
        ReportUnawaited(std::current_exception(), "a routine");
    }
    if (!goesOn) RoutineHandle::End(run);
}

void FlowLoop::StopAllOf(Component& owner) {
    // Ended runs stay in the list, without an owner, so the indices hold until StepRoutines
    // removes them.
    for (std::size_t i = 0; i < runs_.size(); ++i) {
        if (runs_[i]->owner.get() == &owner) RoutineHandle::End(*runs_[i]);
    }
}

void FlowLoop::StepRoutines(Waiter::Phase phase) {
    const bool afterDrawing = phase == Waiter::Phase::AfterDrawing;
    const std::int64_t frame = CurrentFrameTime().frame;
    const std::size_t count = runs_.size();
    for (std::size_t i = 0; i < count; ++i) {
        const auto run = runs_[i];
        if (!run->owner) RoutineHandle::End(*run);
        if (!run->running || run->routine.waitsForDrawing() != afterDrawing) continue;
        // Before drawing, a routine advances at most once a frame, however many phases call this.
        // After drawing that limit is lifted, so one that was stepped earlier in the frame can
        // still go on.
        if (afterDrawing || run->steppedIn != frame) StepRun(*run);
    }
    if (afterDrawing) std::erase_if(runs_, [](const auto& run) { return !run->running; });
}

}  // namespace engine
