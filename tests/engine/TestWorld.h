// A world without devices, stepped by hand.
#pragma once

#include <gtest/gtest.h>

#include "engine/FieldReader.h"
#include "engine/World.h"

namespace engine {

class TestWorld : public testing::Test {
protected:
    virtual void Frame(double seconds = Clock::FRAME_SECONDS) {
        clock_.SetFrameSeconds(seconds);
        clock_.BeginFrame();
        GoThroughFrame();
    }
    void Frames(int count) {
        while (count-- > 0) Frame();
    }
    // What follows once the clock has begun a frame.
    void GoThroughFrame() {
        world_.RunStarts();
        world_.RunUpdates();
        world_.flows().StepTasks(Waiter::Phase::Frame);
        world_.flows().StepRoutines(Waiter::Phase::Frame);
        world_.RunAnimations();
        world_.RunAfterUpdates();
        world_.flows().StepTasks(Waiter::Phase::AfterDrawing);
        world_.flows().StepRoutines(Waiter::Phase::AfterDrawing);
        world_.FinishFrame();
    }

    ManualClock clock_{Clock::UNIX_EPOCH_TICKS};
    World world_{clock_};
};

// Collects what the log stream tells while it lives.
class LogCatcher {
public:
    LogCatcher() {
        SetLogEcho(false);
        subscription_ = SubscribeLog([this](const LogEntry& entry) { texts.push_back(entry.text); });
    }
    ~LogCatcher() {
        UnsubscribeLog(subscription_);
        SetLogEcho(true);
    }
    std::vector<std::string> texts;

private:
    std::int64_t subscription_;
};

}  // namespace engine
