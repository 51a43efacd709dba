// What each machine gives back: ten million paid spins, free spins played out and counted. Between 92 and 97
// percent is wanted. The other numbers tell how long a mission takes that asks for lines, large wins and the
// like.
#include <memory>

#include <benchmark/benchmark.h>

#include "server/MasterData.h"
#include "server/play/Return.h"

namespace {

constexpr std::int64_t SPINS = 10'000'000;

const bool registered = [] {
    server::Bucket bucket(SOURCE_ROOT "/server/data");
    server::MasterData data(bucket);
    for (const server::Fields& record : data.Rows("slot/machine/slotParam_001")) {
        const auto machine = std::make_shared<server::Machine>(record);
        benchmark::RegisterBenchmark(machine->id().c_str(), [machine](benchmark::State& state) {
            engine::Random random(1);
            server::ReturnCount count;
            for (auto _ : state) count.Play(*machine, random);
            state.counters["return_percent"] = count.Percent();
            state.counters["win_percent"] = count.WinsPercent();
            state.counters["lines_per_spin"] = count.LinesPerSpin();
            state.counters["spins_per_big_win"] = count.SpinsPerBigWin();
            state.counters["spins_per_free_run"] = count.SpinsPerRun();
            state.counters["free_spins_per_run"] = count.FreeSpinsPerRun();
            state.counters["bonus_percent"] = count.BonusPercent();
            state.counters["spins_per_bonus"] = count.SpinsPerBonus();
        })->Iterations(SPINS);
    }
    return true;
}();

}  // namespace
