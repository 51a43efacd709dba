// What the frames of a whole game cost, drawn and all, without a graphics card: by the clock, as a player
// feels them, and in the time of all processors, as a battery does. None after the first may take longer than
// the 33 ms that it is shown.
//
// BENCH_SLOW=20 names every frame above 20 ms. Where there is a screen, as with `xvfb-run bench_Frames`, it
// is drawn in a window, which costs more than a picture in memory; FirstPicture needs one.
#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>

#include "app/remote/RemoteContent.h"
#include "engine/Game.h"
#include "engine/art/Display.h"
#include "engine/art/TextureCache.h"
#include "engine/device/Http.h"
#include "game/Driver.h"
#include "game/GameSetup.h"
#include "server/GameServer.h"
#include "tests/engine/TemporaryFolder.h"

namespace {

using namespace engine;
namespace fs = std::filesystem;

const fs::path ROOT = SOURCE_ROOT;
constexpr double LONGEST = 1000.0 / 30;  // milliseconds that a frame is shown

struct Frame {
    double milliseconds, ofProcessors;
    std::int32_t line;  // of the script
};

// ---- The game, in a process of its own, as scripts can start it anew

double Milliseconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6;
}

// Nobody touches it but the script.
class MeasuredDisplay : public Display {
public:
    Vec2 canvas() const override { return screen_->canvas(); }
    void SetCanvas(Vec2 size) override {}
    bool isWatched() const override { return true; }
    bool isFullScreen() const override { return false; }
    void SetFullScreen(bool isFull) override {}
    Renderer& renderer() override { return screen_->renderer(); }
    TextureCache& textures() override { return textures_; }
    void StartTyping(const Rect& field) override {}
    void StopTyping() override {}

    void EndFrame() {
        frames.push_back({.milliseconds = Milliseconds(CLOCK_MONOTONIC) - clock_,
                          .ofProcessors = Milliseconds(CLOCK_PROCESS_CPUTIME_ID) - processors_,
                          .line = 0});
    }

    std::vector<Frame> frames;

protected:
    // Every frame begins here. The wait for the server's answers does not count: a game in a window goes on
    // meanwhile.
    void Pump() override {
        Game::current().devices().http->WaitForAnswers(std::chrono::seconds(2));
        clock_ = Milliseconds(CLOCK_MONOTONIC);
        processors_ = Milliseconds(CLOCK_PROCESS_CPUTIME_ID);
    }

private:
    std::unique_ptr<Display> screen_ = getenv("DISPLAY") ? OpenWindow("Quest Slots") : ScriptedDisplay();
    TextureCache textures_{screen_->renderer(), TextureCache::Settings{.budget = std::size_t{40} << 20}};
    double clock_ = 0, processors_ = 0;
};

class Played {
public:
    Played(const fs::path& data, std::int64_t utcTicks, std::unique_ptr<Display> display)
        : equipment_{.assets = std::vector{ROOT / "assets", ROOT / "tests/assets",
                                           data / "client" / Kd521::RemoteContent::FOLDER},
                     .data = data / "client",
                     .seed = 1,
                     .utcTicks = utcTicks},
          game(MakeHeadlessDevices(equipment_), std::move(display), equipment_.assets, Game::Face::Window),
          server({.settings = PjSystem::ServerSettings::Load(data / "settings.json"),
                  .data = ROOT / "server/data",
                  .assets = ROOT / "server/assets",
                  .storage = data / "players.db",
                  .clock =
                      [this] { return (game.world().clock().utcTicks() - Clock::UNIX_EPOCH_TICKS) / 10'000; },
                  .seed = 1}) {
        PjSystem::ServerSettings settings = PjSystem::ServerSettings::Load(data / "settings.json");
        settings.UseServer(server.address());
        PjSystem::SetUpGame(game.devices(), std::move(settings), data / "client", ROOT / "assets");
        game.OpenScene("Scene/StartUp");
    }

private:
    DeviceOptions equipment_;

public:
    Game game;
    server::GameServer server;
};

// Plays one script after the other and notes the frames of the last one. Arguments: a folder for all data,
// the time, the line to go on from, and the scripts.
int Play(const std::vector<std::string>& arguments) {
    const fs::path data = arguments[0];
    auto* const display = new MeasuredDisplay;
    Played played(data, std::stoll(arguments[1]), std::unique_ptr<Display>(display));
    std::int32_t line = std::stoi(arguments[2]);
    bool isShown = false;
    for (std::size_t script = 3; script < arguments.size(); ++script) {
        const bool isLast = script + 1 == arguments.size();
        const auto note = [&] {
            std::ofstream notes(data / "frames", std::ios::app);
            for (const Frame& frame : display->frames)
                notes << frame.milliseconds << ' ' << frame.ofProcessors << ' ' << frame.line << '\n';
        };
        if (line == 0) {
            const int input = open(arguments[script].c_str(), O_RDONLY);
            dup2(input, STDIN_FILENO);
            close(input);
        }
        display->frames.clear();
        game::Driver driver(played.game, &played.server, [&](std::int32_t reached) {
            if (isLast) note();
            std::vector<std::string> next{"bench_Frames", "--play", data.string(),
                                          std::to_string(played.game.world().clock().utcTicks()),
                                          std::to_string(reached)};
            next.insert(next.end(), arguments.begin() + static_cast<std::ptrdiff_t>(script), arguments.end());
            std::vector<char*> pointers;
            for (std::string& one : next) pointers.push_back(one.data());
            pointers.push_back(nullptr);
            close_range(3, ~0U, CLOSE_RANGE_CLOEXEC);
            execv("/proc/self/exe", pointers.data());
            _exit(127);
        });
        driver.afterFrame = [&] {
            if (!std::exchange(isShown, true)) return;  // the first picture may take its time
            display->EndFrame();
            display->frames.back().line = driver.line();
        };
        const int status = driver.Run(std::exchange(line, 0));
        if (isLast) note();
        if (status != 0) return status;
    }
    return 0;
}

// Ends after its first frame in a window of the screen.
int ShowFirstPicture(const fs::path& data) {
    Played played(data, 0, OpenWindow("Quest Slots"));
    played.game.RunFrame();
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);) {
        if (line.starts_with("VmHWM:")) std::ofstream(data / "memory") << line.substr(6);
    }
    _exit(0);  // its end is not measured
}

// ---- Who looks at the clock

class Folder : public TemporaryFolder {
public:
    Folder() { fs::create_directories(path() / "client"); }

    // Gives false when the program ends with an error; what it says goes to the file "log".
    bool Run(std::vector<std::string> arguments) const {
        arguments.insert(arguments.begin(), "bench_Frames");
        const pid_t child = fork();
        if (child == 0) {
            const int log = open((path() / "log").c_str(), O_CREAT | O_APPEND | O_WRONLY, 0600);
            dup2(log, STDOUT_FILENO);
            dup2(log, STDERR_FILENO);
            std::vector<char*> pointers;
            for (std::string& one : arguments) pointers.push_back(one.data());
            pointers.push_back(nullptr);
            execv("/proc/self/exe", pointers.data());
            _exit(127);
        }
        int status = 0;
        waitpid(child, &status, 0);
        return status == 0;
    }

    std::string LastWords() const {
        std::ifstream log(path() / "log");
        std::string last;
        for (std::string line; std::getline(log, line);) {
            if (line.starts_with("failed:")) last = line;
        }
        return last;
    }
};

constexpr const char* START = "639255968000000000";  // 2026-09-21, as for the scenarios

std::vector<Frame> FramesOf(benchmark::State& state, const std::string& name, const std::string& way,
                            const std::string& measured) {
    const Folder folder;
    std::vector<std::string> arguments{"--play", folder.path(), START, "0"};
    for (const std::string& script : {way, measured}) {
        if (script.empty()) continue;
        arguments.push_back(folder / std::to_string(arguments.size()));
        std::ofstream(arguments.back()) << script;
    }
    if (!folder.Run(arguments)) state.SkipWithError(fmt::format("{}: {}", name, folder.LastWords()).c_str());

    std::vector<Frame> frames;
    std::ifstream notes(folder / "frames");
    for (Frame frame{}; notes >> frame.milliseconds >> frame.ofProcessors >> frame.line;)
        frames.push_back(frame);
    const char* const slow = getenv("BENCH_SLOW");
    for (std::size_t i = 0; slow && i < frames.size(); ++i) {
        if (frames[i].milliseconds > atof(slow)) {
            fmt::print(stderr, "{}, line {}, frame {}: {:.1f} ms, {:.1f} on processors\n", name,
                       frames[i].line, i, frames[i].milliseconds, frames[i].ofProcessors);
        }
    }
    return frames;
}

// The benchmark's time is that of the median frame.
void Count(benchmark::State& state, std::vector<Frame> frames) {
    if (frames.empty()) return;
    double ofProcessors = 0;
    for (const Frame& frame : frames) ofProcessors += frame.ofProcessors;
    std::ranges::sort(frames, {}, &Frame::milliseconds);
    state.SetIterationTime(frames[frames.size() / 2].milliseconds / 1000);
    state.counters["worst ms"] = frames.back().milliseconds;
    state.counters["over 33 ms"] = static_cast<double>(
        std::ranges::count_if(frames, [](const Frame& frame) { return frame.milliseconds > LONGEST; }));
    state.counters["% of a core"] = ofProcessors / static_cast<double>(frames.size()) / LONGEST * 100;
}

// ---- Places where a player looks on

const std::string LOBBY = R"(clock 2026-01-12T10:00:00Z
wait 2
tap guest
until 60 scene CasinoLobby
server set welcomed 1
restart
until 60 scene CasinoLobby
wait 3
)";
const std::string MACHINE = R"(machine SLOT_FAFNIR_01
until 30 scene SlotScene
wait 4
)";
const std::string ROULETTE = LOBBY + R"(tap roulette/collect_button
until 10 shown BonusRoulette
wait 1
)";

void Once(benchmark::internal::Benchmark* benchmark) {
    benchmark->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);
}

void Place(benchmark::State& state, const std::string& way) {
    for (auto _ : state) Count(state, FramesOf(state, "at rest", way, "wait 5\n"));
}
BENCHMARK_CAPTURE(Place, Lobby, LOBBY)->Apply(Once);
BENCHMARK_CAPTURE(Place, Map, LOBBY + "tap gate/play\nuntil 30 scene QuestLobby\nwait 5\n")->Apply(Once);
BENCHMARK_CAPTURE(Place, Machine, LOBBY + MACHINE)->Apply(Once);
// With a win on the reels. It may take 5 % of a core.
BENCHMARK_CAPTURE(Place, MachineAfterWin,
                  LOBBY + "server spins tests/scenarios/wins.json\n" + MACHINE + R"(tap spin/button
until 10 shown BigWin
wait 1
tap BigWin/fullscreen_button
wait 0.5
tap BigWin/fullscreen_button
until 5 shown payline
wait 5
)")
    ->Apply(Once);
BENCHMARK_CAPTURE(Place, Greeting, R"(wait 2
tap guest
until 20 shown TermsOfService
wait 0.5
tap TermsOfService/ok
until 10 shown PrivacyPolicy
wait 0.5
tap PrivacyPolicy/ok
until 20 shown WelcomeBonus
wait 2
)")
    ->Apply(Once);
BENCHMARK_CAPTURE(Place, EpicWin,
                  LOBBY + "server spins tests/scenarios/wins.json\n" + MACHINE + R"(tap spin/button
until 10 shown BigWin
wait 1
)")
    ->Apply(Once);
BENCHMARK_CAPTURE(Place, Roulette, ROULETTE)->Apply(Once);
BENCHMARK_CAPTURE(Place, GemStoreAboveRoulette, ROULETTE + R"(wait 1
tap s_buttonStop_button
until 30 shown s_buttonAccept
wait 0.5
tap s_buttonAccept/collect
until 10 shown respin_btn
wait 1
tap respin_btn/button
until 10 shown GemStore
wait 2
)")
    ->Apply(Once);

// ---- Everything else

std::string TextOf(const fs::path& file) {
    std::ifstream stream(file);
    return {std::istreambuf_iterator<char>(stream), {}};
}

// Much is shown for the first time in these scripts.
void Scenarios(benchmark::State& state) {
    const char* const names[] = {"battle", "boards",     "bonus",    "cards", "challenge", "daily",  "events",
                                 "films",  "first_hour", "friends",  "gifts", "pieces",    "prizes", "puzzle",
                                 "quest",  "rankings",   "roulette", "slots", "store",     "wins"};
    for (auto _ : state) {
        std::vector<Frame> frames;
        for (const std::string name : names) {
            const auto played = FramesOf(state, name, "", TextOf(ROOT / "tests/scenarios" / (name + ".txt")));
            frames.insert(frames.end(), played.begin(), played.end());
        }
        Count(state, std::move(frames));
    }
}
BENCHMARK(Scenarios)->Apply(Once);

void FirstPicture(benchmark::State& state) {
    if (!getenv("DISPLAY")) return state.SkipWithError("there is no screen");
    double kilobytes = 0;
    for (auto _ : state) {
        const Folder folder;
        if (!folder.Run({"--first-picture", folder.path()})) return state.SkipWithError("no picture came");
        std::ifstream(folder / "memory") >> kilobytes;
    }
    state.counters["MB"] = kilobytes / 1024;
}
BENCHMARK(FirstPicture)->Iterations(9)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

int main(int argc, char** argv) {
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    if (arguments.size() > 4 && arguments[0] == "--play")
        return Play({arguments.begin() + 1, arguments.end()});
    if (arguments.size() == 2 && arguments[0] == "--first-picture") return ShowFirstPicture(arguments[1]);
    benchmark::Initialize(&argc, argv);
    fs::current_path(ROOT);  // scripts name files from there
    benchmark::RunSpecifiedBenchmarks();
}
