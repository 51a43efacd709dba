// A lottery with weights, drawn from the game's own random numbers.
#pragma once

#include <string>
#include <vector>

#include <fmt/format.h>

#include "core/Luck.h"
#include "core/Names.h"
#include "engine/Log.h"

namespace PjSystem {

template <class T>
class LotTarget {
public:
    LotTarget(T target, std::int64_t rate) : target_(std::move(target)), rate_(rate) {}

    const T& target() const { return target_; }
    std::int64_t rate() const { return rate_; }
    void set_rate(std::int64_t rate) { rate_ = rate; }
    std::string ToString() const { return fmt::format("{}:{}", target_, rate_); }

private:
    T target_;
    std::int64_t rate_;
};

template <class T>
class LotUtil {
public:
    void Add(T target) { Add(1, std::move(target)); }

    // A rate of 0 or below adds nothing.
    void Add(std::int64_t rate, T target) {
        if (rate <= 0) return;
        totalRate_ += rate;
        targets_.emplace_back(std::move(target), rate);
    }

    // T's default when there is nothing to draw.
    T Lot() const { return totalRate_ == 0 ? T{} : TargetAt(DrawBelow(totalRate_)); }

    // The target of a drawn number. The numbers from 0 on belong to the targets in the order of adding, to
    // each as many as its rate.
    const T& TargetAt(std::int64_t number) const {
        for (const auto& target : targets_) {
            if (number < target.rate()) return target.target();
            number -= target.rate();
        }
        throw ArgumentError("a number beyond the last ticket");
    }

private:
    std::vector<LotTarget<T>> targets_;
    std::int64_t totalRate_ = 0;
};

}  // namespace PjSystem
