// A slot machine as the server plays it: what it draws for a spin, and what that pays.
//
// Each line pays for the run of symbols at its left end, see core/rules/SymbolRuns.h. The spin pays the sum
// of its lines, in percent of the bet.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/rules/SymbolRuns.h"
#include "engine/Random.h"
#include "server/play/BonusGame.h"

namespace server {

struct Spin {
    std::vector<std::int32_t> grid;  // symbol ids, row by row
    std::int64_t payout = 0;         // percent of the bet
    std::int32_t bonusSymbols = 0;
    std::int32_t freeSpinSymbols = 0;
    std::int32_t bossSymbols = 0;
    std::int32_t wonLines = 0;
    std::int64_t bonusPayout = 0;  // percent of the bet, once its bonus game has been played out
};

class Machine {
public:
    // Reads a record of the machine table; throws an ArgumentError that names what is wrong with it.
    explicit Machine(const Fields& record);

    const std::string& id() const { return id_; }
    const std::string& betList() const { return betList_; }
    bool HasReels(const std::string& reels) const { return reels_.contains(reels); }

    // One of the rate ids under which the machine keeps its weights.
    const std::string& DrawRate(engine::Random& random) const;

    // Draws a spin on the named reels, or on the normal ones if the machine lacks them. Only normal reels win
    // a bonus game, if the machine has one. The reels "COME_BOSS" always bring a boss, others never.
    Spin Draw(const std::string& reels, const std::string& rate, engine::Random& random,
              bool canWinBonus = true) const;

    // Counts and pays a grid.
    Spin Judge(const std::string& reels, std::vector<std::int32_t> grid) const;

    // How many free spins a spin with so many free-spin symbols wins.
    std::int32_t FreeSpins(std::int64_t symbols) const;

    // Whether so many boss symbols in a spin are enough for a boss to come.
    bool BringsBoss(std::int64_t symbols) const { return symbols >= bossThreshold_; }

    // The machine's bonus game if so many bonus symbols win it, else none.
    const BonusGame* WonBonus(std::int64_t symbols) const {
        return bonusGame_ && symbols >= bonusThreshold_ ? &*bonusGame_ : nullptr;
    }

    std::int32_t CountSymbols(const std::vector<std::int32_t>& grid, const std::string& definition) const;

private:
    enum class Counts : std::uint8_t { Nothing, Bonus, FreeSpin, Boss };

    struct Kind {
        std::string name;
        std::vector<std::int32_t> pay;  // by the length of the run
        bool isWild = false;
        Counts counts = Counts::Nothing;
    };
    struct Symbol {
        std::int32_t id = 0;
        std::int32_t kind = 0;
        std::int32_t weightInRun = 1;
        std::int32_t width = 1;
        std::int32_t height = 1;
        bool isAnchored = false;
    };
    // What is drawn in one column: symbols, each with the sum of the weights up to it.
    struct Column {
        std::vector<std::pair<std::int32_t, const Symbol*>> symbols;
        std::int32_t total = 0;
    };
    struct Reels {
        std::int32_t columns = 0;
        std::int32_t rows = 0;
        std::vector<std::vector<std::int32_t>> lines;  // cells, from the left
        std::vector<std::int32_t> hidden;              // cells outside the machine's shape
        std::map<std::string, std::vector<Column>> rates;
    };

    void ReadSymbols(const Fields& symbols);
    Reels ReadReels(const std::string& name, const Fields& record) const;
    const Reels& ReelsOf(const std::string& name) const;
    bool HasSymbol(std::int32_t id) const;
    const Symbol& SymbolOf(std::int32_t id) const;
    void Fill(const Reels& reels, const std::vector<Column>& columns, engine::Random& random,
              std::vector<std::int32_t>& grid) const;
    void Judge(const Reels& reels, Spin& spin) const;
    std::int64_t LinePay(const std::vector<std::int32_t>& line, const std::vector<std::int32_t>& grid) const;

    std::string id_, betList_;
    std::vector<Kind> kinds_;
    rules::SymbolRuns runs_;
    std::map<std::string, std::unique_ptr<Symbol>> symbols_;  // by name
    std::vector<const Symbol*> byID_;
    std::map<std::string, Reels> reels_;
    std::vector<std::pair<std::string, std::int32_t>> rates_;
    std::vector<std::int32_t> freeSpins_;  // by the number of symbols
    std::optional<BonusGame> bonusGame_;
    std::int32_t bonusThreshold_ = 0;
    std::int32_t bossThreshold_ = 0;
    const Symbol* blank_ = nullptr;  // stands in hidden cells
};

}  // namespace server
