/*
 * Advances game time, real time and UTC together once per frame, with the subclass supplying the
 * length of the frame and the new UTC time.
 */
#include "engine/Clock.h"

#include <cmath>
#include <ratio>
#include <utility>

#include "engine/Log.h"

namespace engine {

void Clock::BeginFrame() {
    unscaledDeltaTime_ = NextFrameSeconds();
    deltaTime_ = unscaledDeltaTime_ * timeScale_;
    unscaledTime_ += unscaledDeltaTime_;
    time_ += deltaTime_;
    utcTicks_ = NextUtcTicks();
    ++frameCount_;
}

void Clock::SetTimeScale(double scale) {
    // Written as a negation so that NaN, which fails every comparison, is refused too. Zero is
    // allowed and stops game time only.
    if (!(scale >= 0) || !std::isfinite(scale)) throw ArgumentError(fmt::format("no time scale: {}", scale));
    timeScale_ = scale;
}

std::int64_t MachineClock::MachineUtcTicks() {
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TICKS_PER_SECOND>>;
    const auto sinceUnixEpoch = std::chrono::system_clock::now().time_since_epoch();
    return UNIX_EPOCH_TICKS + std::chrono::duration_cast<Ticks>(sinceUnixEpoch).count();
}

double MachineClock::NextFrameSeconds() {
    const auto now = std::chrono::steady_clock::now();
    // The exchange stores this moment for the next frame and yields the previous one.
    return std::chrono::duration<double>(now - std::exchange(lastFrame_, now)).count();
}

ManualClock::ManualClock(std::int64_t utcTicks) : Clock(utcTicks) {
    SetFrameSeconds(FRAME_SECONDS);
}

void ManualClock::SetFrameSeconds(double seconds) {
    if (!(seconds >= 0) || !std::isfinite(seconds)) {
        throw ArgumentError(fmt::format("a frame cannot last {} seconds", seconds));
    }
    // Rounded up to a fraction whose sums are exact, so that thirty frames are a full second.
    constexpr double STEPS_PER_SECOND = 1 << 24;
    // For 1/30 s, 559'240.53 steps become 559'241; thirty such frames make 16'777'230 steps, just
    // over the 16'777'216 of a second.
    frameSeconds_ = std::ceil(seconds * STEPS_PER_SECOND) / STEPS_PER_SECOND;
}

std::int64_t ManualClock::NextUtcTicks() {
    // A default frame adds 333'334 ticks.
    return utcTicks_ + std::llround(frameSeconds_ * TICKS_PER_SECOND);
}

}  // namespace engine
