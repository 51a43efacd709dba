// How fast the whole game plays by itself, every frame and the local server included: 2,000 automatic spins
// on one processor. The goals are 25 spins a second, and no more memory after the last spin than after the
// 500th.
#include <benchmark/benchmark.h>
#include <sched.h>
#include <unistd.h>

#include <fstream>

#include "app/scene/SceneTransitionManager.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WorkFlag.h"
#include "data/slot/SlotUtil.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/Game.h"
#include "engine/art/Display.h"
#include "engine/sound/Sound.h"
#include "game/GameMain.h"
#include "game/GameSetup.h"
#include "server/GameServer.h"
#include "slot/scene/SlotHandler.h"
#include "tests/engine/TemporaryFolder.h"

using namespace PjSystem;

namespace {

// SETTLED has to be below SPINS, or the memory figure to compare with is never taken.
constexpr std::int32_t SPINS = 2000, SETTLED = 500;

// The kernel gives statm in pages, the whole size first and the resident part second, so the first
// number is read only to get past it. With pages of 4,096 bytes, 25,600 resident pages make 100
// MB.
double ResidentMegabytes() {
    std::int64_t all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / (1 << 20);
}

// The condition is asked before each frame, so one that holds already costs no frame. It is asked
// once more after the loop, therefore it must bear a further call after it has come true. The
// number of frames is limited so that a game that hangs ends in false.
bool Until(Game& game, const std::function<bool()>& holds) {
    constexpr int FRAMES = 1'000'000;
    for (int i = 0; i < FRAMES && !holds(); ++i) {
        game.devices().http->WaitForAnswers(std::chrono::minutes(1));
        game.RunFrame();
    }
    return holds();
}

// Each step needs the one before: the account is chosen once GameMain exists, and the machine is
// opened only when the lobby stands and no transition runs. False means that one of the waits ran
// out of frames.
bool SitDown(Game& game, const std::string& slotID) {
    if (!Until(game, [] { return static_cast<bool>(GameMain::instance()); })) return false;
    GameMain::OnSelectAccount();
    if (!Until(game,
               [] { return SceneTransitionManager::IsLobbyScene() && !SceneTransitionManager::IsRun(); })) {
        return false;
    }
    Work::config()->isAutoSkipBigWin = true;
    Work::flag()->SetFlag(SlotUtil::GetSlotFirstPlayFlag(slotID), true);  // no guide
    Work::slotStageInfo()->StartFreePlayMode(slotID);
    Work::lobby()->ChangeGameSceneDirect(slotID, {});
    return Until(
        game, [] { return Work::slot()->IsClosedMissionStartEffect() && !SceneTransitionManager::IsRun(); });
}

void AutomaticSpins(benchmark::State& state, const std::string& slotID) {
    cpu_set_t one;
    CPU_ZERO(&one);
    // The mask of this thread is inherited by threads it starts later, so this has to come before
    // the game and the server are made.
    CPU_SET(static_cast<std::size_t>(sched_getcpu()), &one);
    sched_setaffinity(0, sizeof(one), &one);

    // Declared first and so destroyed last, after the game and the server that have their files in
    // it.
    const TemporaryFolder folder;
    const std::filesystem::path data = folder.path(), root = SOURCE_ROOT;
    Game game(MakeHeadlessDevices({.assets = root / "assets", .data = data, .seed = 1}), ScriptedDisplay(),
              root / "assets", Game::Face::Headless);
    ServerSettings settings = ServerSettings::Load(data / "settings.json");
    // The server reads the time from the game's world, so the game must be made before it and
    // outlive it.
    server::GameServer server(
        {.settings = settings,
         .data = root / "server/data",
         .assets = root / "server/assets",
         .storage = data / "players.db",
         .clock = [&game] { return TimeUtil::ToUnixTime(game.world().clock().utcTicks()); },
         .seed = 1});
    settings.UseServer(server.address());
    SetUpGame(game.devices(), settings, data, root / "assets");
    game.OpenScene("Scene/StartUp");
    server.game().OpenMachine(slotID);
    if (!SitDown(game, slotID)) return state.SkipWithError("the machine cannot be entered");

    auto& sounds = dynamic_cast<RecordedSound&>(*game.devices().sound);
    double settled = 0;
    for (auto _ : state) {
        const Ref<SlotHandler> machine = Cast<SlotHandler>(Work::slot()->slotHandler());
        std::int32_t spins = 0;
        auto last = SlotMachineState::ID::IDLE;
        const bool isDone = Until(game, [&] {
            const auto now = machine->machineState();
            if (now == SlotMachineState::ID::IDLE && !machine->IsAutoSpin()) machine->AutoSpin(true);
            // The state may last for several frames, so only the change into SPIN_FINISH counts as
            // a spin. This also keeps the extra call at the end of Until from counting one twice.
            if (now == SlotMachineState::ID::SPIN_FINISH && last != now && ++spins == SETTLED) {
                settled = ResidentMegabytes();
            }
            last = now;
            sounds.TakePlayed();  // or their names would pile up
            return spins >= SPINS;
        });
        if (!isDone) return state.SkipWithError("it does not spin on");
    }
    // The rate is SPINS times the iterations, divided by the real time: 2,000 spins in 80 seconds
    // give 25.
    state.counters["spins"] = benchmark::Counter(SPINS, benchmark::Counter::kIsIterationInvariantRate);
    state.counters["MB"] = ResidentMegabytes();
    state.counters["MB more than after 500"] = ResidentMegabytes() - settled;
    game.Quit();
    game.RunFrame();
    Work::Destroy();
}
// The one machine outside events without a bonus game, which would wait for its player.
BENCHMARK_CAPTURE(AutomaticSpins, Rorevirize01, "SLOT_ROREVIRIZE_01")
    ->Iterations(1)
    ->Unit(benchmark::kSecond)
    ->UseRealTime();

}  // namespace
