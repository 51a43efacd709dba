// How much a machine gives back in the long run.
#pragma once

#include "server/play/Machine.h"

namespace server {

class ReturnCount {
public:
    // One paid spin and every free spin that it leads to.
    void Play(const Machine& machine, engine::Random& random);

    double Percent() const { return static_cast<double>(won_) / static_cast<double>(paid_); }
    double WinsPercent() const { return 100.0 * static_cast<double>(wins_) / static_cast<double>(paid_); }
    double FreeSpinsPerRun() const { return static_cast<double>(free_spins_) / static_cast<double>(runs_); }
    double SpinsPerRun() const { return static_cast<double>(paid_) / static_cast<double>(runs_); }

private:
    std::int64_t paid_ = 0;
    std::int64_t won_ = 0;  // percent of the bet
    std::int64_t wins_ = 0;
    std::int64_t runs_ = 0;  // of free spins
    std::int64_t free_spins_ = 0;
};

}  // namespace server
