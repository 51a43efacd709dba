// Code that starts at once, can give a result, belongs to nobody and is often not awaited.
#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/Wait.h"

namespace engine {

// How a task ended, shared by whoever holds it. It outlives the coroutine's own frame.
struct TaskState {
    ~TaskState();  // an exception that nobody has seen goes to the log

    // What waits for the end is resumed in the order of waiting; the last one by the caller.
    std::coroutine_handle<> Finish();
    void RethrowIfFailed();

    std::vector<std::coroutine_handle<>> waiting;
    std::exception_ptr exception;
    bool done = false;
    bool seen = false;  // somebody has taken the exception over
};

template <class T>
struct TaskResult : TaskState {
    std::optional<T> value;
};
template <>
struct TaskResult<void> : TaskState {};

class TaskPromise : public Flow, public KeepsObject {
public:
    template <class... Arguments>
    explicit TaskPromise(Arguments&... arguments) : KeepsObject(arguments...) {
        Link();
    }
    TaskPromise(const TaskPromise&) = delete;
    TaskPromise& operator=(const TaskPromise&) = delete;

    void WaitFor(Waiter& waiter) final;

    // Ends all tasks without running any more of their code.
    static void DestroyAll();

protected:
    ~TaskPromise();
    std::coroutine_handle<> self_;

private:
    void Link();

    TaskPromise* previous_ = nullptr;
    TaskPromise* next_ = nullptr;
};

template <class T>
class TaskPromiseOf : public TaskPromise {
public:
    using TaskPromise::TaskPromise;
    template <class U>
    void return_value(U&& value) {
        result->value.emplace(std::forward<U>(value));
    }
    std::shared_ptr<TaskResult<T>> result = std::make_shared<TaskResult<T>>();
};
template <>
class TaskPromiseOf<void> : public TaskPromise {
public:
    using TaskPromise::TaskPromise;
    void return_void() {}
    std::shared_ptr<TaskResult<void>> result = std::make_shared<TaskResult<void>>();
};

// Copies mean the same flow. Letting go of a task does not end it.
template <class T = void>
class Task {
public:
    class promise_type : public TaskPromiseOf<T> {
    public:
        template <class... Arguments>
        explicit promise_type(Arguments&... arguments) : TaskPromiseOf<T>(arguments...) {
            this->self_ = std::coroutine_handle<promise_type>::from_promise(*this);
        }
        Task get_return_object() { return Task(this->result); }
        std::suspend_never initial_suspend() noexcept { return {}; }
        void unhandled_exception() noexcept { this->result->exception = std::current_exception(); }

        struct End {
            bool await_ready() const noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> handle) noexcept {
                const auto result = handle.promise().result;
                handle.destroy();
                return result->Finish();
            }
            void await_resume() const noexcept {}
        };
        End final_suspend() noexcept { return {}; }
    };

    Task() = default;

    // True for a task that has ended, and for none at all.
    bool done() const { return !result_ || result_->done; }

    // Whether it ended with an exception or a cancellation.
    bool failed() const { return result_ && result_->done && result_->exception; }

    // Awaiting something already finished costs no frame. Several flows may await one task.
    class Awaiter : public WaitBase<Awaiter> {
    public:
        explicit Awaiter(Task task) : task_(std::move(task)) {}
        bool await_ready() const { return task_.done(); }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> handle) {
            if constexpr (std::is_base_of_v<TaskPromise, Promise>) {
                task_.result_->waiting.push_back(handle);
            } else {
                WaitBase<Awaiter>::await_suspend(handle);
            }
        }
        bool Holds() const { return task_.done(); }
        T await_resume() const { return task_.result(); }

    private:
        Task task_;
    };
    Awaiter operator co_await() const { return Awaiter(*this); }

    // What a finished task gave; throws what ended it. A task that was never started gives a default value.
    T result() const {
        if (result_) result_->RethrowIfFailed();
        if constexpr (!std::is_void_v<T>) return result_ ? *result_->value : T{};
    }

private:
    explicit Task(std::shared_ptr<TaskResult<T>> result) : result_(std::move(result)) {}

    std::shared_ptr<TaskResult<T>> result_;
};

}  // namespace engine
