/*
 * Checks how frame times add up, mostly on ManualClock, which moves by a set step at each
 * BeginFrame, and once on MachineClock with real sleeps.
 */
#include "engine/Clock.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/Log.h"

namespace engine {
namespace {

using namespace std::chrono_literals;

TEST(Clock, DeltasFollowTheTimeScaleFromTheNextFrame) {
    ManualClock clock(0);
    clock.SetFrameSeconds(0.5);
    clock.BeginFrame();
    clock.SetTimeScale(0.25);
    EXPECT_EQ(clock.timeScale(), 0.25);
    EXPECT_EQ(clock.deltaTime(), 0.5);

    // At a scale of 0.25 the step of 0.5 counts as 0.125, so scaled time is 0.5 + 0.125 = 0.625
    // while unscaled time is 1.0. These fractions are exact in binary, which is why EXPECT_EQ will
    // do.
    clock.BeginFrame();
    EXPECT_EQ(clock.deltaTime(), 0.125);
    EXPECT_EQ(clock.unscaledDeltaTime(), 0.5);
    EXPECT_EQ(clock.time(), 0.625);
    EXPECT_EQ(clock.unscaledTime(), 1.0);
    EXPECT_EQ(clock.frameCount(), 2);

    EXPECT_THROW(clock.SetTimeScale(-1), ArgumentError);
    EXPECT_THROW(clock.SetTimeScale(NAN), ArgumentError);
}

TEST(Clock, ThirtyFramesReachASecond) {
    ManualClock clock(0);
    // Runs through 18,000 steps of the default length, so a rounding error that grows would make
    // some 30th frame miss its second.
    for (int seconds = 1; seconds <= 600; ++seconds) {
        for (int i = 0; i < 29; ++i) clock.BeginFrame();
        ASSERT_LT(clock.unscaledTime(), seconds);
        clock.BeginFrame();
        ASSERT_GE(clock.unscaledTime(), seconds);
    }
    EXPECT_NEAR(clock.utcTicks(), 600 * Clock::TICKS_PER_SECOND, Clock::TICKS_PER_SECOND / 100);
}

TEST(Clock, UtcGoesOnFromWhereItIsSet) {
    ManualClock clock(5);
    clock.SetUtcTicks(1000);
    EXPECT_EQ(clock.utcTicks(), 1000);
    clock.SetFrameSeconds(2);
    clock.BeginFrame();
    EXPECT_EQ(clock.utcTicks(), 1000 + 2 * Clock::TICKS_PER_SECOND);
}

TEST(Clock, MachineClockLeavesOutAPause) {
    MachineClock clock;
    std::this_thread::sleep_for(60ms);
    clock.BeginFrame();
    EXPECT_GE(clock.unscaledDeltaTime(), 0.06);
    std::this_thread::sleep_for(60ms);
    // Without this call the second sleep would count into the next delta, which would then be at
    // least 0.06.
    clock.LeaveOutPause();
    clock.BeginFrame();
    EXPECT_LT(clock.unscaledDeltaTime(), 0.05);
    EXPECT_EQ(clock.frameCount(), 2);
    // Some time after this was written, and before the year 3000.
    EXPECT_GT(clock.utcTicks(), 639'000'000'000'000'000);
    EXPECT_LT(clock.utcTicks(), 946'000'000'000'000'000);
}

}  // namespace
}  // namespace engine
