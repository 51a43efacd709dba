// What code can wait for. The same waits serve tasks and routines.
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>

#include "engine/Log.h"
#include "engine/Object.h"
#include "engine/Reactive.h"

namespace engine {

// Thrown into a flow whose wait was cancelled. Uncaught it ends the flow without a line in the log.
struct Cancelled : Error {
    Cancelled() : Error("Cancelled", "the wait was cancelled") {}
};

// Cancels every wait that was given it.
class Cancellation {
public:
    void Cancel() { *cancelled_ = true; }
    bool cancelled() const { return *cancelled_; }

private:
    std::shared_ptr<bool> cancelled_ = std::make_shared<bool>(false);
};

// One waiting flow, as the frame loop sees it.
class Waiter {
public:
    enum class Phase : std::uint8_t { Frame, AfterDrawing };

    virtual ~Waiter() = default;
    virtual bool Ready() = 0;

    std::coroutine_handle<> flow;
    Phase phase = Phase::Frame;
    Object* creator = nullptr;  // whose scene gets what the flow creates without a parent
};

// A coroutine's promise that can be held up: tasks join the frame loop's list, routines remember what they
// wait for.
class Flow {
public:
    virtual void WaitFor(Waiter& waiter) = 0;

protected:
    ~Flow() = default;
};

// The common part of all waits: `co_await NextFrame().With(window)` ends with a cancellation when the window
// dies.
template <class Derived>
class WaitBase : public Waiter {
public:
    Derived& With(const Object* life) {
        life_ = const_cast<Object*>(life);
        return self();
    }
    Derived& With(Cancellation cancellation) {
        cancellation_ = std::move(cancellation);
        return self();
    }

    bool await_ready() { return interrupted(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> handle) {
        flow = handle;
        self().Begin();
        handle.promise().WaitFor(*this);
    }
    void await_resume() const {
        if (failure_) std::rethrow_exception(failure_);
        if (interrupted()) throw Cancelled();
    }

    // What a condition throws goes into the flow that waits for it.
    bool Ready() final {
        try {
            return interrupted() || self().Holds();
        } catch (...) {
            failure_ = std::current_exception();
            return true;
        }
    }

    void Begin() {}

protected:
    bool interrupted() const {
        return (life_.wasSet() && !life_) || (cancellation_ && cancellation_->cancelled());
    }

private:
    Derived& self() { return static_cast<Derived&>(*this); }

    Ref<Object> life_;
    std::optional<Cancellation> cancellation_;
    std::exception_ptr failure_;
};

// Both clocks, as far as waits need them.
struct FrameTime {
    std::int64_t frame;
    double game;
    double real;
};
FrameTime CurrentFrameTime();

class NextFrame : public WaitBase<NextFrame> {
public:
    void Begin() { frame_ = CurrentFrameTime().frame; }
    bool Holds() const { return CurrentFrameTime().frame != frame_; }

private:
    std::int64_t frame_ = 0;
};

// Ends in the first frame, never the current one, in which the sum of the deltas since reaches the given
// seconds.
class TimedWait : public WaitBase<TimedWait> {
public:
    TimedWait(double seconds, bool real) : seconds_(seconds), real_(real) {}
    void Begin() { begin_ = CurrentFrameTime(); }
    bool Holds() const {
        const FrameTime now = CurrentFrameTime();
        constexpr double ROUNDING = 1e-9;
        const double passed = real_ ? now.real - begin_.real : now.game - begin_.game;
        return now.frame != begin_.frame && passed >= seconds_ - ROUNDING;
    }

private:
    double seconds_;
    bool real_;
    FrameTime begin_{};
};
inline TimedWait GameSeconds(double seconds) {
    return {seconds, false};
}
inline TimedWait RealSeconds(double seconds) {
    return {seconds, true};
}

// Ends at the earliest in the next round of waiting code, never inside the call.
template <class Condition>
class Until : public WaitBase<Until<Condition>> {
public:
    explicit Until(Condition condition) : condition_(std::move(condition)) {}
    bool Holds() { return static_cast<bool>(condition_()); }

private:
    Condition condition_;
};

// Goes on in the same frame, once it has been drawn.
class AfterDrawing : public WaitBase<AfterDrawing> {
public:
    AfterDrawing() { phase = Phase::AfterDrawing; }
    bool Holds() const { return true; }
};

// The first event of a stream, which is its result.
template <class T>
class FirstOf : public WaitBase<FirstOf<T>> {
public:
    explicit FirstOf(Stream<T> stream) : stream_(std::move(stream)) {}
    ~FirstOf() override { subscription_.End(); }

    void Begin() {
        subscription_ = stream_.First().Subscribe([event = event_](const T& value) { *event = value; });
    }
    bool Holds() const { return event_->has_value(); }
    T await_resume() const {
        WaitBase<FirstOf>::await_resume();
        return **event_;
    }

private:
    Stream<T> stream_;
    Subscription subscription_;
    std::shared_ptr<std::optional<T>> event_ = std::make_shared<std::optional<T>>();
};

// The first argument of a member coroutine is its object, which stays in memory as long as the coroutine
// runs.
class KeepsObject {
public:
    KeepsObject() = default;
    template <class First, class... Rest>
    explicit KeepsObject(First& first, Rest&...) {
        if constexpr (std::is_base_of_v<Object, std::remove_cvref_t<First>>) {
            object_ = const_cast<std::remove_cvref_t<First>*>(&first);
        }
    }

protected:
    ~KeepsObject() = default;
    Ref<Object> object_;
};

}  // namespace engine
