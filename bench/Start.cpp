// How long the program takes to its first frame, and how much memory it needs by then: the goals are 150 ms
// and 80 MB. On a new device it has a second of the processor's time until the player stands in the lobby.
#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <string>

#include "tests/engine/TemporaryFolder.h"

namespace {

// The program starts with its local server, and the time until it has ended counts.
void Start(benchmark::State& state, const char* scene, const char* script) {
    const engine::TemporaryFolder data;
    const std::string program = std::filesystem::canonical("/proc/self/exe").parent_path() / "game";
    rusage used{};
    for (auto _ : state) {
        const pid_t game = fork();
        if (game == 0) {
            dup2(open(script, O_RDONLY), STDIN_FILENO);
            execl(program.c_str(), "game", "--headless", "--scene", scene, "--fresh", "--data",
                  data.path().c_str(), nullptr);
            _exit(127);
        }
        int status = 0;
        wait4(game, &status, 0, &used);
        if (status != 0) state.SkipWithError("the game did not start");
    }
    const auto seconds = [](const timeval& time) { return time.tv_sec + time.tv_usec * 1e-6; };
    state.counters["ms on the processor"] = (seconds(used.ru_utime) + seconds(used.ru_stime)) * 1000;
    state.counters["MB"] = static_cast<double>(used.ru_maxrss) / 1024;
}
BENCHMARK_CAPTURE(Start, FirstFrame, "Gallery", SOURCE_ROOT "/bench/first-frame.txt")
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();
BENCHMARK_CAPTURE(Start, Lobby, "Scene/StartUp", SOURCE_ROOT "/bench/into-lobby.txt")
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();

}  // namespace
