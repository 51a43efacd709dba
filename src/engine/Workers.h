// Threads that help with work that falls into parts, such as drawing a large area.
#pragma once

#include <condition_variable>
#include <cstdint>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

class Workers {
public:
    explicit Workers(std::int32_t helpers);

    // The threads for the whole program: none where there is only one processor, as the caller then does
    // everything alone.
    static Workers& All();

    // Does the parts from 0 on, several at a time, and returns when all are done. The caller's thread takes
    // its share, so nothing waits for a helper that has not woken up. The work must not throw.
    void Share(std::int32_t parts, const std::function<void(std::int32_t)>& work);

private:
    void Help(std::unique_lock<std::mutex>& lock);

    std::mutex mutex_;
    std::condition_variable_any wake_;
    std::condition_variable finished_;
    const std::function<void(std::int32_t)>* work_ = nullptr;
    std::int32_t parts_ = 0, begun_ = 0, done_ = 0;
    std::vector<std::jthread> helpers_;  // the last member: they end before the others go
};

}  // namespace engine
