// The state of a flow on two levels: a step, and a sub-step inside it, each with the one before it, a counter
// and a timer. The owner branches on them each frame and moves on by setting a new one.
#pragma once

#include <cstdint>

#include "core/Names.h"

namespace PjSystem {

// Seconds of game time that this frame lasts; 0 without a running game.
float FrameDeltaTime();

template <class T1, class T2 = std::int32_t>
class Step {
public:
    explicit Step(T1 step = {}, T2 subStep = {}) : step_(step), subStep_(subStep) {}

    void Init(T1 step = {}, T2 subStep = {}) { *this = Step(step, subStep); }

    // Resets the sub-step, the counters and the timers, also when the step stays the same.
    void set_step(T1 step) {
        const T1 prev = step_;
        Init(step);
        prev_ = prev;
    }
    T1 step() const { return step_; }
    bool IsStep(T1 step) const { return step_ == step; }
    bool IsPrev(T1 step) const { return prev_ == step; }

    void set_subStep(T2 subStep) {
        subPrev_ = subStep_;
        subStep_ = subStep;
        subCount_ = 0;
        subTime_ = 0;
    }
    T2 subStep() const { return subStep_; }
    bool IsSubStep(T2 subStep) const { return subStep_ == subStep; }
    bool IsSubPrev(T2 subStep) const { return subPrev_ == subStep; }

    // Counters and timers move only by these; each gives the new value.
    std::int32_t count() const { return count_; }
    void set_count(std::int32_t count) { count_ = count; }
    std::int32_t CalcCount(std::int32_t calc) { return count_ += calc; }
    std::int32_t IncCount() { return CalcCount(1); }
    std::int32_t DecCount() { return CalcCount(-1); }

    std::int32_t subCount() const { return subCount_; }
    void set_subCount(std::int32_t count) { subCount_ = count; }
    std::int32_t CalcSubCount(std::int32_t calc) { return subCount_ += calc; }
    std::int32_t IncSubCount() { return CalcSubCount(1); }
    std::int32_t DecSubCount() { return CalcSubCount(-1); }

    float time() const { return time_; }
    void set_time(float time) { time_ = time; }
    float CalcTime(float calc) { return time_ += calc; }
    float IncTime() { return CalcTime(1); }
    float DecTime() { return CalcTime(-1); }
    float CalcTime_DeltaTime() { return CalcTime(FrameDeltaTime()); }

    float subTime() const { return subTime_; }
    void set_subTime(float time) { subTime_ = time; }
    float CalcSubTime(float calc) { return subTime_ += calc; }
    float IncSubTime() { return CalcSubTime(1); }
    float DecSubTime() { return CalcSubTime(-1); }
    float CalcSubTime_DeltaTime() { return CalcSubTime(FrameDeltaTime()); }

private:
    T1 step_;
    T1 prev_{};
    T2 subStep_;
    T2 subPrev_{};
    std::int32_t count_ = 0;
    std::int32_t subCount_ = 0;
    float time_ = 0;
    float subTime_ = 0;
};

}  // namespace PjSystem
