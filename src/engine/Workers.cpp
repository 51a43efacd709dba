/*
 * Splits a job into numbered parts, which the helper threads and the calling thread take from one
 * counter under a mutex. Share holds a single job at a time, so it must not be called again before
 * it returns.
 */
#include "engine/Workers.h"

#include <sched.h>

#include <algorithm>

namespace engine {

Workers::Workers(std::int32_t helpers) {
    for (std::int32_t i = 0; i < helpers; ++i) {
        helpers_.emplace_back([this](std::stop_token end) {
            std::unique_lock lock(mutex_);
            while (wake_.wait(lock, end, [this] { return begun_ < parts_; })) Help(lock);
        });
    }
}

Workers& Workers::All() {
    static Workers workers([] {
        constexpr std::int32_t MOST = 3;  // more would mostly wait for the memory
        cpu_set_t processors;             // those that the program may use, which can be fewer than there are
        CPU_ZERO(&processors);
        sched_getaffinity(0, sizeof(processors), &processors);
        // Four usable processors give 3 helpers and one gives 0.
        return std::clamp(CPU_COUNT(&processors) - 1, 0, MOST);
    }());
    return workers;
}

void Workers::Share(std::int32_t parts, const std::function<void(std::int32_t)>& work) {
    std::unique_lock lock(mutex_);
    work_ = &work;
    parts_ = parts;
    begun_ = done_ = 0;
    if (parts > 1) wake_.notify_all();
    Help(lock);
    // Helpers may still be at their parts here, and work_ points to the caller's function, which
    // has to outlast them.
    finished_.wait(lock, [this] { return done_ == parts_; });
}

void Workers::Help(std::unique_lock<std::mutex>& lock) {
    while (begun_ < parts_) {
        const std::int32_t part = begun_++;
        lock.unlock();
        (*work_)(part);
        lock.lock();
        if (++done_ == parts_) finished_.notify_one();
    }
}

}  // namespace engine
