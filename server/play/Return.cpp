#include "server/play/Return.h"

#include "core/rules/Spins.h"

namespace server {

void ReturnCount::Play(const Machine& machine, engine::Random& random) {
    std::int64_t free_spins = 0;
    PlayOut(machine, random, [&](const Spin& spin, bool is_free) {
        won_ += spin.payout + spin.bonus_payout;
        bonus_won_ += spin.bonus_payout;
        bonus_games_ += !is_free && machine.WonBonus(spin.bonus_symbols) ? 1 : 0;
        lines_ += spin.won_lines;
        big_wins_ += rules::WinLevel(spin.payout, 100) > 0 ? 1 : 0;
        if (is_free)
            ++free_spins;
        else if (spin.payout > 0)
            ++wins_;
    });
    ++paid_;
    free_spins_ += free_spins;
    runs_ += free_spins > 0 ? 1 : 0;
}

}  // namespace server
