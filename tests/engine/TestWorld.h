// A world without devices, stepped by hand.
#pragma once

#include <gtest/gtest.h>

#include "engine/Fields.h"
#include "engine/World.h"

namespace engine {

class TestWorld : public testing::Test {
protected:
    void Frame(double seconds = 1 / 30.0, double scale = 1) {
        ++time_.frame;
        time_.real += seconds;
        time_.game += seconds * scale;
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

    FrameTime time_{};
    World world_{[this] { return time_; }};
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
