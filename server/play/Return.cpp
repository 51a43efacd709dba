/*
 * Adds up paid spins, each with the free spins it leads to, as totals for the averages of
 * ReturnCount.
 */
#include "server/play/Return.h"

#include "core/rules/Spins.h"

namespace server {

void ReturnCount::Play(const Machine& machine, engine::Random& random) {
    std::int64_t freeSpins = 0;
    PlayOut(machine, random, [&](const Spin& spin, bool isFree) {
        won_ += spin.payout + spin.bonusPayout;
        bonusWon_ += spin.bonusPayout;
        bonusGames_ += !isFree && machine.WonBonus(spin.bonusSymbols) ? 1 : 0;
        lines_ += spin.wonLines;
        // Payouts are percent of the bet, so the bet to compare with is 100.
        bigWins_ += rules::WinLevel(spin.payout, 100) > 0 ? 1 : 0;
        if (isFree)
            ++freeSpins;
        else if (spin.payout > 0)
            ++wins_;
    });
    ++paid_;
    freeSpins_ += freeSpins;
    runs_ += freeSpins > 0 ? 1 : 0;
}

}  // namespace server
