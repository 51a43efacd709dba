// Code that belongs to a component and is stepped once a frame.
#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

#include "engine/Wait.h"

namespace engine {

class Component;

// A flow that has not begun yet, or stands at one of its waits. Copies mean the same flow. Components start
// it with `StartRoutine`; it can also be stepped by hand.
class Routine {
public:
    class promise_type;

    Routine() { memory::Tell(this, KIND); }
    Routine(const Routine& other) : state_(other.state_) { memory::Tell(this, KIND); }
    Routine(Routine&& other) noexcept : state_(std::move(other.state_)) { memory::Tell(this, KIND); }
    Routine& operator=(const Routine&) = default;
    Routine& operator=(Routine&&) noexcept = default;

    // Goes on to the next wait, if the present one is over. False when the flow has ended. What the flow
    // throws comes out here.
    bool Step();

    bool ended() const;
    bool waitsForDrawing() const;

    // Awaiting a routine steps it together with the one that waits.
    class Awaiter;
    Awaiter operator co_await() const;

private:
    struct State;
    explicit Routine(std::shared_ptr<State> state) : state_(std::move(state)) { memory::Tell(this, KIND); }

    static const PartKind KIND;
    std::shared_ptr<State> state_;
};

class Routine::promise_type : public Flow, public KeepsObject {
public:
    template <class... Arguments>
    explicit promise_type(Arguments&... arguments) : KeepsObject(arguments...) {}

    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept { exception = std::current_exception(); }
    void return_void() {}
    void WaitFor(Waiter& waiter) final { waiting = &waiter; }

    Waiter* waiting = nullptr;
    std::exception_ptr exception;
};

class Routine::Awaiter : public WaitBase<Awaiter> {
public:
    explicit Awaiter(Routine routine) : routine_(std::move(routine)) {}
    bool await_ready() { return !routine_.Step(); }
    bool Holds() { return !routine_.Step(); }

private:
    Routine routine_;
};
inline Routine::Awaiter Routine::operator co_await() const {
    return Awaiter(*this);
}

// A started routine. It stays set until its owner clears it, and always tells the truth about running.
class RoutineHandle {
public:
    RoutineHandle() = default;
    RoutineHandle(std::nullptr_t) {}

    explicit operator bool() const { return run_ != nullptr; }
    bool running() const;

    // Harmless when the routine has ended. One that stops itself still runs up to its next wait.
    void Stop();

    friend bool operator==(const RoutineHandle&, const RoutineHandle&) = default;

    class Awaiter;
    Awaiter operator co_await() const;

private:
    friend class FlowLoop;
    struct Run;
    explicit RoutineHandle(std::shared_ptr<Run> run) : run_(std::move(run)) {}
    static void End(Run& run);

    std::shared_ptr<Run> run_;
};

class RoutineHandle::Awaiter : public WaitBase<Awaiter> {
public:
    explicit Awaiter(RoutineHandle handle) : handle_(std::move(handle)) {}
    bool await_ready() const { return !handle_.running(); }
    bool Holds() const { return !handle_.running(); }

private:
    RoutineHandle handle_;
};
inline RoutineHandle::Awaiter RoutineHandle::operator co_await() const {
    return Awaiter(*this);
}

}  // namespace engine
