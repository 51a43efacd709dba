// What a machine looks up in the grid of every spin. It may take 20 us.
#include <benchmark/benchmark.h>

#include "core/SceneObjects.h"
#include "data/Work.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "server/MasterData.h"
#include "server/play/Machine.h"
#include "slot/reels/SpinResultHandler.h"

using namespace Kd521;

namespace {

// The same table feeds the manager's dictionary and the machines that draw the spins, so both
// sides work from the same rows.
constexpr const char* TABLE = "slot/machine/slotParam_001";

// Drawing the spins is preparation: they are all made before the timed loop, which then does
// nothing but call CreateResult on them in turn. slotID must name a row of TABLE, since the number
// of results is the divisor that picks the next one.
void LookAtGrid(benchmark::State& state, const std::string& slotID) {
    ManualClock clock(Clock::UNIX_EPOCH_TICKS);
    World world(clock);
    Work::Create();
    server::Bucket bucket(SOURCE_ROOT "/server/data");
    server::MasterData data(bucket);
    SafeCreateSceneObjectAndAddComponent<SlotMachineDataManager>(nullptr, "Machines")
        ->CreateDic(0, *ReadJson(bucket.Find(TABLE)->text));
    Work::slotStageInfo()->StartFreePlayMode(slotID);
    const auto handler = SafeCreateSceneObjectAndAddComponent<SpinResultHandler>(nullptr, "PayLine");
    world.RunStarts();

    // A fixed seed gives the same spins in each run, so that two runs can be compared.
    Random random(1);
    std::vector<SlotSpinResultParam> results;
    for (const server::Fields& record : data.Rows(TABLE)) {
        const server::Machine machine(record);
        // The id is tested in the loop's condition, so a row of another machine adds nothing and a
        // row that matches adds 1000 spins.
        for (int i = 0; machine.id() == slotID && i < 1000; ++i) {
            const server::Spin spin = machine.Draw("DEFAULT", machine.DrawRate(random), random);
            SlotSpinResultParam result;
            result.set_reels({JsonList<std::int32_t>(spin.grid)});
            results.push_back(result);
        }
    }
    std::size_t next = 0;
    for (auto _ : state) {
        handler->CreateResult(FreeSpinState::ID::NORMAL, results[next++ % results.size()], 0);
    }
    Work::Destroy();
}
BENCHMARK_CAPTURE(LookAtGrid, 5x3, "SLOT_FAFNIR_01")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(LookAtGrid, 5x4, "SLOT_ZIZORIV_01")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(LookAtGrid, 34543, "SLOT_ROREVIRIZE_01")->Unit(benchmark::kMicrosecond);

}  // namespace
