// The first hour and the weeks after it: new players go along the whole quest by the server's own rules and
// tables. Prints after how many paid spins they reach stages and levels, for how many spins at the usual bet
// their chips last there, and how many run dry: cannot pay that bet any more.
#include <algorithm>
#include <map>
#include <memory>

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "core/rules/Spins.h"
#include "server/MasterData.h"
#include "server/play/Mission.h"
#include "server/play/Return.h"

namespace {

using namespace server;

constexpr std::int64_t PLAYERS = 200, SPINS = 20'000, STAGES = 301;
struct Task {
    Mission mission;
    std::shared_ptr<const Machine> machine;
    std::vector<std::int64_t> bets;  // without those that cost gems
    std::int64_t usualBet;
};

struct Stage {
    std::vector<Task> tasks;
    std::int64_t chips = 0;
};

std::int64_t ChipsOf(const std::vector<JsonValue>& rewards) {
    std::int64_t chips = 0;
    for (const JsonValue& reward : rewards) {
        if (Fields(reward).Text("id") == "ITEM_FCHIP") chips += Fields(reward).Int("num");
    }
    return chips;
}

class Quest {
public:
    Quest() : bucket_(SOURCE_ROOT "/server/data"), data_(bucket_) {
        for (const Fields& level : data_.Rows("player/PlayerLevelTable")) levels.push_back(level);
        for (int number = 1; number <= STAGES; ++number) Add(fmt::format("S{:05}", number));
        firstChips = data_.Parameter("CHIPS_INIT") + data_.Parameter("WELCOME_BONUS");
    }

    std::vector<Stage> stages;
    std::vector<Fields> levels;
    std::int64_t firstChips = 0;

private:
    void Add(const std::string& id) {
        Stage stage;
        const Fields record = FindStage(data_, id);
        for (const JsonValue& row : record.Items("missions")) {
            Mission mission(data_, id, std::ssize(stage.tasks));
            auto& machine = machines_[mission.slot()];
            if (!machine) machine = std::make_shared<Machine>(FindMachine(data_, mission.slot()));
            std::vector<std::int64_t> bets;
            for (const Bet& bet : BetsOf(data_, mission.betList())) {
                if (!bet.isHigherMax) bets.push_back(bet.price);
            }
            stage.tasks.push_back({mission, machine, bets, Fields(row).Int("defaultBet")});
        }
        stage.chips = ChipsOf(record.Items("rewards"));
        stages.push_back(std::move(stage));
    }

    Bucket bucket_;
    MasterData data_;
    std::map<std::string, std::shared_ptr<const Machine>> machines_;
};

class Player {
public:
    // Raises the bet as soon as the chips last for `spinsInHand` spins, and lowers it when they last for half
    // as many.
    Player(const Quest& quest, std::int32_t seed, std::int64_t spinsInHand)
        : quest_(quest), random_(seed), spinsInHand_(spinsInHand), chips_(quest.firstChips) {}

    void Play() {
        while (spins_ < SPINS && stages.size() < quest_.stages.size()) {
            const Stage& stage = quest_.stages[stages.size()];
            for (const Task& task : stage.tasks) {  // free missions have a bet of their own
                if (!task.mission.isFree()) usualBet_ = task.usualBet;
            }
            if (hands.size() == stages.size()) hands.push_back(chips_ / usualBet_);
            const std::size_t choice =
                static_cast<std::size_t>(random_.Range(0, static_cast<int>(stage.tasks.size())));
            if (!PlayMission(stage.tasks[choice])) continue;
            chips_ += stage.chips;
            stages.push_back(spins_);
        }
    }

    std::vector<std::int64_t> stages, levels;  // after how many spins each was reached
    std::vector<std::int64_t> hands;  // for how many usual spins the chips lasted as each stage began
    bool isDry = false;
    std::int64_t chips() const { return chips_; }

private:
    std::int64_t ChooseBet(const Task& task) {
        if (task.mission.isFree()) return task.bets.back();
        if (chips_ < task.usualBet) isDry = true;
        std::int64_t chosen = task.bets.front(), highest = chips_ / spinsInHand_;
        if (highest >= task.usualBet / 2) highest = std::max(highest, task.usualBet);
        for (const std::int64_t bet : task.bets) {
            if (bet <= chips_ && bet <= highest) chosen = bet;
        }
        return chosen;
    }

    // False when the mission has failed, or the player has used up all SPINS.
    bool PlayMission(const Task& task) {
        MissionProgress progress;
        while (!task.mission.IsReached(progress)) {
            if (spins_ >= SPINS || task.mission.SpinsLeft(progress).value_or(1) <= 0) return false;
            const std::int64_t bet = ChooseBet(task);
            const std::int64_t price = task.mission.isFree() ? 0 : bet;
            if (chips_ < price) return spins_ = SPINS, false;
            chips_ -= price;
            ++spins_;
            // Missions that ask for large wins also count the sum of free spins, but not here: they take a
            // little longer.
            PlayOut(*task.machine, random_, [&](const Spin& drawn, bool isFree) {
                PlayedSpin spin{.machine = *task.machine,
                                .reels = "",
                                .result = Fields(Record({{"missionProgress", drawn.wonLines}})),
                                .bet = {.price = bet}};
                spin.grid = drawn.grid;
                spin.win = rules::PercentOf(bet, drawn.payout + drawn.bonusPayout);
                if (drawn.bonusPayout > 0) spin.bonusWin = rules::PercentOf(bet, drawn.bonusPayout);
                spin.isFree = isFree;
                spin.startsFreeSpins = !isFree && task.machine->FreeSpins(drawn.freeSpinSymbols) > 0;
                task.mission.Count(progress, *task.machine, spin);
                chips_ += spin.win;
            });
            Learn(rules::ExpOf(price));
        }
        return true;
    }

    void Learn(std::int64_t exp) {
        exp_ += exp;
        while (levels.size() < quest_.levels.size() && quest_.levels[levels.size()].Int("exp") <= exp_) {
            chips_ += quest_.levels[levels.size()].Int("chipValue");
            levels.push_back(spins_);
        }
    }

    const Quest& quest_;
    engine::Random random_;
    std::int64_t spinsInHand_, chips_, exp_ = 0, spins_ = 0, usualBet_ = 1;
};

// Below which number a tenth, half and nine tenths of all players are.
void Print(const char* what, const std::vector<Player>& players,
           std::vector<std::int64_t> Player::* reached) {
    for (const std::size_t number : {1U,  2U,  3U,  4U,  5U,  6U,   8U,   10U,  15U,  20U, 25U,
                                     30U, 40U, 50U, 60U, 80U, 100U, 150U, 200U, 250U, 300U}) {
        std::vector<std::int64_t> spins;
        for (const Player& player : players) {
            if ((player.*reached).size() >= number) spins.push_back((player.*reached)[number - 1]);
        }
        std::ranges::sort(spins);
        const auto part = [&](std::size_t tenths) {
            const std::size_t place = players.size() * tenths / 10;
            return place < spins.size() ? std::to_string(spins[place]) : "-";
        };
        if (!spins.empty())
            fmt::print("{} {:2}: {:>5} {:>5} {:>5}   {} players\n", what, number, part(1), part(5), part(9),
                       spins.size());
    }
}

void FirstHour(benchmark::State& state) {
    const Quest quest;
    std::vector<Player> players;
    for (auto _ : state) {
        players.emplace_back(quest, static_cast<std::int32_t>(players.size() + 1), state.range(0)).Play();
    }
    Print("stage cleared", players, &Player::stages);
    Print("level", players, &Player::levels);
    Print("usual spins in hand at stage", players, &Player::hands);
    std::vector<std::int64_t> chips;
    for (const Player& player : players) chips.push_back(player.chips());
    std::ranges::sort(chips);
    fmt::print("chips in the end: {} {} {}\n", chips[chips.size() / 10], chips[chips.size() / 2],
               chips[chips.size() * 9 / 10]);
    state.counters["dry"] = static_cast<double>(std::ranges::count(players, true, &Player::isDry));
}
BENCHMARK(FirstHour)
    ->ArgName("spins_in_hand")
    ->Arg(200)
    ->Arg(30)
    ->Arg(1)
    ->Iterations(PLAYERS)
    ->Unit(benchmark::kMillisecond);

}  // namespace
