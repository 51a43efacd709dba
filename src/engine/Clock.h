// The clocks of a run. Each value is taken once when a frame begins, so that all readers see the same.
#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>

namespace engine {

class Clock {
public:
    static constexpr std::int64_t TICKS_PER_SECOND = 10'000'000;
    static constexpr std::int64_t UNIX_EPOCH_TICKS = 621'355'968'000'000'000;
    static constexpr std::int32_t FRAME_RATE = 30;  // what the frame loop aims at
    static constexpr double FRAME_SECONDS = 1.0 / FRAME_RATE;

    virtual ~Clock() = default;

    void BeginFrame();
    void CountDrawnFrame() { ++drawnFrameCount_; }

    // Seconds that this frame lasts: of game time, which follows the time scale, and of real time.
    double deltaTime() const { return deltaTime_; }
    double unscaledDeltaTime() const { return unscaledDeltaTime_; }

    // Seconds since the start, the sums of the above.
    double time() const { return time_; }
    double unscaledTime() const { return unscaledTime_; }

    // A new scale reads back at once; the deltas follow it from the next frame.
    double timeScale() const { return timeScale_; }
    void SetTimeScale(double scale);

    std::int64_t utcTicks() const { return utcTicks_; }  // of 100 ns, since year 1; any thread can ask
    std::int32_t frameCount() const { return frameCount_; }
    std::int32_t drawnFrameCount() const { return drawnFrameCount_; }

    // To be called when the frame loop goes on after it stood still: the next delta leaves that time out.
    virtual void LeaveOutPause() {}

protected:
    explicit Clock(std::int64_t utcTicks) : utcTicks_(utcTicks) {}

    virtual double NextFrameSeconds() = 0;
    virtual std::int64_t NextUtcTicks() = 0;  // asked after NextFrameSeconds

    std::atomic<std::int64_t> utcTicks_;

private:
    double deltaTime_ = 0;
    double unscaledDeltaTime_ = 0;
    double time_ = 0;
    double unscaledTime_ = 0;
    double timeScale_ = 1;
    std::int32_t frameCount_ = 0;
    std::int32_t drawnFrameCount_ = 0;
};

// Follows the clocks of the machine.
class MachineClock : public Clock {
public:
    MachineClock() : Clock(MachineUtcTicks()) {}

    static std::int64_t MachineUtcTicks();

    void LeaveOutPause() override { lastFrame_ = std::chrono::steady_clock::now(); }

protected:
    double NextFrameSeconds() override;
    std::int64_t NextUtcTicks() override { return MachineUtcTicks(); }

private:
    std::chrono::steady_clock::time_point lastFrame_ = std::chrono::steady_clock::now();
};

// Independent of the machine's clocks: each frame lasts as long as was set.
class ManualClock : public Clock {
public:
    explicit ManualClock(std::int64_t utcTicks);

    // How long each frame lasts, from the next one on; FRAME_SECONDS at first.
    void SetFrameSeconds(double seconds);
    // The new time reads back at once and goes on from there.
    void SetUtcTicks(std::int64_t ticks) { utcTicks_ = ticks; }

protected:
    double NextFrameSeconds() override { return frameSeconds_; }
    std::int64_t NextUtcTicks() override;

private:
    double frameSeconds_;
};

}  // namespace engine
