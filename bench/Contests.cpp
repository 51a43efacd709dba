// Players of all levels against the residents, in the ranking of a day and in rounds of the tournament.
// Prints which places they reach, and what their prizes are worth beside what they have bet; and how long an
// event's items take to collect.
#include <algorithm>
#include <cmath>
#include <numeric>

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "core/TypeExtension.h"
#include "core/rules/Spins.h"
#include "server/Days.h"
#include "server/play/Play.h"
#include "server/play/Residents.h"
#include "server/play/Return.h"
#include "tests/engine/TemporaryFolder.h"

namespace {

using namespace server;

// Counted in whole days since the Unix epoch; Day and Round multiply it by DAY to get a time.
constexpr std::int64_t FIRST_DAY = 20'820;  // 2027-01-02
// With the player added, a day has places 1 to 16 and a round places 1 to 5.
constexpr std::size_t DAY_RIVALS = 15, ROUND_RIVALS = 4;

// The members at the end of the class are in order of need: each is built from those above it, so
// they cannot be reordered freely. Destruction runs the other way, which closes the database
// before the folder that holds its file goes.
class Casino {
public:
    // The tables have to be there before accounts are looked up. `levels` is filled in the order
    // of ResidentsOf, and Day relies on that when it pairs levels[i] with residents[i]. Every
    // resident needs an account, as the result of Find is used directly.
    Casino() {
        for (const Topic& topic : AllTopics()) {
            for (const std::string& table : topic.tables) database.Run(table);
        }
        for (const Resident& resident : ResidentsOf(world))
            levels.push_back(accounts.Find(resident.account)->level);
    }

    // `chips` names the column that holds the prize, since the two ranking tables call it
    // differently. A place without a row of its own wins 0.
    std::int64_t Prize(const char* table, const char* chips, std::size_t place) {
        for (const Fields& row : data.Rows(table)) {
            if (row.Int("rank") == static_cast<std::int64_t>(place)) return row.Int(chips);
        }
        return 0;
    }

    // As the server draws them: `count` out of the `2 * count` nearest residents.
    std::vector<const Resident*> Rivals(std::vector<std::pair<double, const Resident*>> byDistance,
                                        std::size_t count) {
        // Only the distance is compared, and equal distances keep the residents' order, so the
        // same seed draws the same rivals.
        std::ranges::stable_sort(byDistance, {}, [](const auto& entry) { return entry.first; });
        // The minimum keeps resize from adding null entries when there are fewer candidates. For
        // 15 rivals, the 30 nearest stay.
        byDistance.resize(std::min(byDistance.size(), 2 * count));
        std::vector<const Resident*> rivals;
        // Draws without putting back, so nobody is a rival twice. With too few candidates the list
        // ends up shorter than `count`.
        while (rivals.size() < count && !byDistance.empty()) {
            const auto drawn =
                byDistance.begin() + random.Range(0, static_cast<std::int32_t>(byDistance.size()));
            // Taken out before the erase, which makes the iterator invalid.
            rivals.push_back(drawn->second);
            byDistance.erase(drawn);
        }
        return rivals;
    }

    // Gives what was won, without subtracting the bets. `spins` counts paid spins only; wins of
    // the free spins that PlayOut reports are added too.
    std::int64_t Play(std::int64_t spins, std::int64_t bet) {
        std::int64_t won = 0;
        for (; spins > 0; --spins) {
            PlayOut(machine, random, [&](const Spin& spin, bool) {
                won += rules::PercentOf(bet, spin.payout + spin.bonusPayout);
            });
        }
        return won;
    }

    engine::TemporaryFolder folder;
    Database database{folder / "players.db"};
    Accounts accounts{database};
    Bucket bucket{SOURCE_ROOT "/server/data"};
    MasterData data{bucket};
    // Rivals, Play and Items all draw from this one generator, so the numbers of a benchmark
    // depend on which others ran before it.
    engine::Random random{1};
    World world{database, accounts, data, random, "", "", {}, "", {}};
    Machine machine = FindMachine(data, "SLOT_FAFNIR_01");
    std::vector<std::int64_t> levels;
    std::map<std::pair<std::int64_t, std::int64_t>, std::int64_t> days;  // what a resident has won on a day
};

// Built on the first call and kept until the program ends, so the days already played for
// residents serve all later runs of Day.
Casino& casino() {
    static Casino instance;
    return instance;
}

// `places` must not be empty and `bets` not zero. Of 1,000 sorted places it prints those at 100,
// 500 and 900; as 1 is the best place, the first number is the lucky end.
void Print(const char* what, std::vector<std::size_t> places, std::int64_t prizes, std::int64_t bets) {
    std::ranges::sort(places);
    const auto count = static_cast<double>(places.size());
    const auto share = [&](std::size_t last) {
        return 100 *
               static_cast<double>(std::ranges::count_if(places, [&](auto place) { return place <= last; })) /
               count;
    };
    fmt::print(
        "{}: places {:>2} {:>2} {:>2}, first {:3.0f} %, third or better {:3.0f} %, prizes {:5.1f} % of the "
        "bets\n",
        what, places[places.size() / 10], places[places.size() / 2], places[places.size() * 9 / 10], share(1),
        share(3), 100 * static_cast<double>(prizes) / static_cast<double>(bets));
}

void Day(benchmark::State& state) {
    const std::int64_t level = state.range(0), bet = state.range(1) * 1'000'000, spins = state.range(2);
    std::vector<std::size_t> places;
    std::int64_t prizes = 0;
    for (auto _ : state) {
        // Goes round 20 days: the first iteration takes day 20,820, the 20th day 20,839, and the
        // 21st starts over. So a resident's day is played at most 20 times, however many
        // iterations there are.
        const std::int64_t day = FIRST_DAY + std::ssize(places) % 20;
        std::vector<std::pair<double, const Resident*>> all;
        const auto& residents = ResidentsOf(casino().world);
        for (std::size_t i = 0; i < residents.size(); ++i) {
            all.emplace_back(std::abs(casino().levels[i] - level), &residents[i]);
        }
        const std::int64_t own = casino().Play(spins, bet);
        // Starts in first place and falls by one for each rival who has won more. If two of the 15
        // did, the place is 3; a tie goes to the player.
        std::size_t place = 1;
        for (const Resident* const rival : casino().Rivals(all, DAY_RIVALS)) {
            // A whole day of a resident is costly to play, so it is done only when the pair of
            // account and day is new; otherwise the stored sum is used.
            const auto [entry, isNew] = casino().days.try_emplace({rival->account, day});
            if (isNew) entry->second = PlayBetween(casino().world, *rival, day * DAY, (day + 1) * DAY).won;
            place += entry->second > own ? 1 : 0;
        }
        places.push_back(place);
        prizes += casino().Prize("ranking/rankingRewardParam", "itemNum", place);
    }
    Print(fmt::format("day, level {:2}, {:4} spins of {:2}M", level, spins, bet / 1'000'000).c_str(), places,
          prizes, bet * spins * std::ssize(places));
}

void Round(benchmark::State& state) {
    const std::int64_t bet = state.range(0) * 1'000'000, spins = state.range(1);
    std::vector<std::size_t> places;
    std::int64_t prizes = 0;
    std::vector<double> scales;
    // One factor for each length of a winning streak, in the order of the rows. Every row needs a
    // "scale", and the table at least one row, as the index below is limited by size() - 1.
    for (const Fields& round : casino().data.Rows("ranking/quickTournamentRoundScaleData")) {
        PjSystem::JsonValue factor;
        Kd521::ConvertToSingle(*round.record().entries()->Find("scale"), factor);
        scales.push_back(factor.single());
    }
    double scale = 1;
    std::size_t wins = 0;
    std::int64_t alone = 0;
    for (auto _ : state) {
        // Steps of 37 minutes spread the rounds over all hours: the 40th starts 1,443 minutes
        // after the first, three minutes into the next day. No start comes twice, so residents'
        // rounds are not stored as their days are.
        const std::int64_t start = FIRST_DAY * DAY + std::ssize(places) * 37 * MINUTE;
        std::vector<std::pair<double, const Resident*>> awake;
        for (const Resident& resident : ResidentsOf(casino().world)) {
            // Asks at the first and the last moment of the five minutes; whoever stops or begins
            // in between is left out.
            if (!IsPlaying(resident, start) || !IsPlaying(resident, start + 5 * MINUTE - 1)) continue;
            // The logarithm measures ratios: for a bet of 5M, residents at 2.5M and at 10M are
            // equally far away, both at 0.69. Plain differences would favour the lower bets.
            awake.emplace_back(
                std::abs(std::log(static_cast<double>(resident.bet) / static_cast<double>(bet))), &resident);
        }
        // Such a round is still played, with fewer rivals and therefore a better place on average.
        alone += awake.size() < ROUND_RIVALS ? 1 : 0;
        const std::int64_t own = casino().Play(spins, bet);
        std::size_t place = 1;
        for (const Resident* const rival : casino().Rivals(awake, ROUND_RIVALS)) {
            place += PlayBetween(casino().world, *rival, start, start + 5 * MINUTE).won > own ? 1 : 0;
        }
        places.push_back(place);
        const std::int64_t prize =
            casino().Prize("ranking/quickTournamentRankRewardData", "rewardChips", place);
        // The prize uses the scale from the rounds before; only afterwards does this round's place
        // change it. Fractions of a chip are dropped.
        prizes += static_cast<std::int64_t>(scale * static_cast<double>(prize));
        // Any of the first three places prolongs the streak, and any other ends it, which leads
        // back to scales[0]. A streak longer than the table stays at the last factor.
        wins = place <= 3 ? wins + 1 : 0;
        scale = scales[std::min(wins, scales.size() - 1)];
    }
    Print(fmt::format("round, {:3} spins of {:2}M, {} with too few rivals", spins, bet / 1'000'000, alone)
              .c_str(),
          places, prizes, bet * spins * std::ssize(places));
}

// Somebody who fights one boss after another on an event's map, without gems and cards, until all prizes are
// won.
void Items(benchmark::State& state) {
    const Machine machine = FindMachine(casino().data, "SLOT_PBATTLE_01");
    const auto bosses = casino().data.Rows("battle/bossData");
    engine::Random& random = casino().random;
    constexpr std::int64_t WORTH = 10, MOST = 12'000;
    // Entry 0 sums up, over all players, the spins until 100 items, entry 1 those until 200, and
    // so on up to 12,000.
    std::vector<std::int64_t> spins;  // for each hundred items
    for (auto _ : state) {
        std::int64_t items = 0, played = 0;
        std::size_t reached = 0;
        while (items < MOST) {
            const Fields& boss =
                bosses[static_cast<std::size_t>(random.Range(0, static_cast<std::int32_t>(bosses.size())))];
            // From 0 to 19, which is why atLevel divides by 19: level 0 gives exactly the least
            // value and level 19 exactly the most. From 100 to 290, level 10 gives 100 + 190 * 10
            // / 19 = 200.
            const std::int32_t level = random.Range(0, 20);
            const auto atLevel = [&](const char* least, const char* most) {
                return boss.Int(least) + (boss.Int(most) - boss.Int(least)) * level / 19;
            };
            std::int64_t hp = atLevel("HPMin", "HPMax");
            // A fight ends when the boss is beaten or its spins are used up. Free spins come on
            // top: they count neither in `left` nor in `played`.
            for (std::int64_t left = boss.Int("spinCountMin"); left > 0 && hp > 0; --left, ++played) {
                PlayOut(machine, random, [&](const Spin& spin, bool isFree) {
                    // Each symbol counts both as items and as damage, twice as much in free spins.
                    const std::int64_t hit =
                        WORTH * (isFree ? 2 : 1) * machine.CountSymbols(spin.grid, "SYMBOL_CITEM_0010");
                    items += hit;
                    hp -= hit;
                });
            }
            if (hp <= 0) items += atLevel("rewardNumMin", "rewardNumMax");
            // Runs once after each fight, for every hundred newly passed: going from 80 to 250
            // items fills entries 0 and 1 with the same number of spins. The limit of MOST keeps
            // the last fight from adding entries beyond 12,000.
            for (; reached < static_cast<std::size_t>(std::min(items, MOST)) / 100; ++reached) {
                if (spins.size() <= reached) spins.push_back(0);
                spins[reached] += played;
            }
        }
    }
    for (const Fields& prize : casino().data.Rows("Item/ExchangePrizeData")) {
        if (prize.Text("eventID") != "EVENT_0017") continue;
        const std::int64_t needed = prize.Int("requiredNum");
        // A prize for 1,200 items reads entry 11. This needs a requiredNum from 100 to 12,000;
        // other numbers than full hundreds are rounded down.
        const double mean = static_cast<double>(spins[static_cast<std::size_t>(needed / 100) - 1]) /
                            static_cast<double>(state.iterations());
        fmt::print("{:>5} items after {:5.0f} spins: {} {}\n", needed, mean, prize.Int("num"),
                   prize.Text("itemID"));
    }
}

// With a fixed number of iterations the library makes no trial runs, each of which would print its
// own results.
BENCHMARK(Items)->Iterations(1'000)->Unit(benchmark::kMillisecond);
// Level, bet in millions, spins; rounds have no level.
BENCHMARK(Day)
    ->Args({5, 2, 150})
    ->Args({5, 2, 500})
    ->Args({5, 2, 1500})
    ->Args({20, 5, 150})
    ->Args({20, 5, 500})
    ->Args({20, 5, 1500})
    ->Args({35, 10, 500})
    ->Args({50, 20, 500})
    ->Iterations(1'000)
    ->Unit(benchmark::kMillisecond);
// Whoever taps makes some 40 spins in a round, automatic play 64.
BENCHMARK(Round)
    ->Args({2, 40})
    ->Args({2, 64})
    ->Args({5, 40})
    ->Args({5, 64})
    ->Args({10, 64})
    ->Args({20, 64})
    ->Iterations(1'000)
    ->Unit(benchmark::kMillisecond);

}  // namespace
