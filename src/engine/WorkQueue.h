// A thread that does one thing after another while the game goes on.
#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <mutex>
#include <thread>

namespace engine {

class WorkQueue {
public:
    // What the work gives, or throws, is for whoever asks the future. The work must need nothing that the
    // game changes.
    template <class Work>
    std::future<std::invoke_result_t<Work>> Do(Work work) {
        std::packaged_task<std::invoke_result_t<Work>()> task(std::move(work));
        auto result = task.get_future();
        {
            const std::lock_guard lock(mutex_);
            waiting_.emplace_back(std::move(task));
            if (!thread_.joinable()) thread_ = std::jthread([this](std::stop_token end) { Run(end); });
        }
        wake_.notify_one();
        return result;
    }

private:
    void Run(std::stop_token end) {
        std::unique_lock lock(mutex_);
        while (wake_.wait(lock, end, [this] { return !waiting_.empty(); })) {
            auto task = std::move(waiting_.front());
            waiting_.pop_front();
            lock.unlock();
            task();
            lock.lock();
        }
    }

    std::mutex mutex_;
    std::condition_variable_any wake_;
    std::deque<std::move_only_function<void()>> waiting_;
    std::jthread thread_;  // the last member: it ends before the others go
};

}  // namespace engine
