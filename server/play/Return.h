// What a machine gives, spin after spin and in the long run.
#pragma once

#include "server/play/Machine.h"

namespace server {

// Plays one paid spin and the free spins that it leads to. `see` gets each, and whether it was free. Also
// ends on reels whose free spins win more and more of them.
template <class See>
void PlayOut(const Machine& machine, engine::Random& random, See see) {
    const std::string& rate = machine.DrawRate(random);
    Spin paid = machine.Draw("DEFAULT", rate, random);
    if (const BonusGame* const game = machine.WonBonus(paid.bonusSymbols)) {
        paid.bonusPayout = game->Win(game->Draw(random), 100);
    }
    see(paid, false);
    constexpr std::int32_t MOST_FREE = 1000;
    std::int32_t left = machine.FreeSpins(paid.freeSpinSymbols);
    for (std::int32_t played = 0; left > 0 && played < MOST_FREE; --left, ++played) {
        const Spin free = machine.Draw("FREE_SPIN", rate, random);
        see(free, true);
        left += machine.FreeSpins(free.freeSpinSymbols);
    }
}

class ReturnCount {
public:
    void Play(const Machine& machine, engine::Random& random);

    double Percent() const { return static_cast<double>(won_) / static_cast<double>(paid_); }
    double WinsPercent() const { return 100.0 * static_cast<double>(wins_) / static_cast<double>(paid_); }
    double BonusPercent() const { return static_cast<double>(bonusWon_) / static_cast<double>(paid_); }
    double SpinsPerBonus() const { return static_cast<double>(paid_) / static_cast<double>(bonusGames_); }
    double LinesPerSpin() const { return static_cast<double>(lines_) / static_cast<double>(paid_); }
    double SpinsPerBigWin() const { return static_cast<double>(paid_) / static_cast<double>(bigWins_); }
    double FreeSpinsPerRun() const { return static_cast<double>(freeSpins_) / static_cast<double>(runs_); }
    double SpinsPerRun() const { return static_cast<double>(paid_) / static_cast<double>(runs_); }

private:
    std::int64_t paid_ = 0;
    std::int64_t won_ = 0;  // percent of the bet
    std::int64_t wins_ = 0;
    std::int64_t lines_ = 0;     // that have won, in free spins, too
    std::int64_t bigWins_ = 0;   // and larger ones, of single spins
    std::int64_t bonusWon_ = 0;  // the part of `won_` from bonus games
    std::int64_t bonusGames_ = 0;
    std::int64_t runs_ = 0;  // of free spins
    std::int64_t freeSpins_ = 0;
};

}  // namespace server
