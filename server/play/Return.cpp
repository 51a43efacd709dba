#include "server/play/Return.h"

namespace server {

void ReturnCount::Play(const Machine& machine, engine::Random& random) {
    const std::string& rate = machine.DrawRate(random);
    const Spin paid = machine.Draw("DEFAULT", rate, random);
    ++paid_;
    won_ += paid.payout;
    wins_ += paid.payout > 0 ? 1 : 0;

    std::int32_t left = machine.FreeSpins(paid.free_spin_symbols);
    runs_ += left > 0 ? 1 : 0;
    for (; left > 0; --left) {
        const Spin free = machine.Draw("FREE_SPIN", rate, random);
        ++free_spins_;
        won_ += free.payout;
        left += machine.FreeSpins(free.free_spin_symbols);
    }
}

}  // namespace server
