// What the frames of a whole game cost, drawn and all, on one core without a graphics processor. After the first one
// none may take longer than the 33 ms that it is shown.
#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>

#include "engine/Game.h"
#include "game/Driver.h"
#include "game/GameSetup.h"
#include "server/GameServer.h"

namespace {

using namespace engine;
namespace fs = std::filesystem;

const fs::path ROOT = SOURCE_ROOT;

double ProcessorMilliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6;
}

// A window in memory, which notes how long each frame takes.
class MeasuredDisplay : public Display {
public:
    struct Frame {
        double milliseconds;
        std::string scene;
    };

    Vec2 canvas() const override { return screen_->canvas(); }
    void SetCanvas(Vec2 size) override {}
    bool isWatched() const override { return true; }
    bool isFullScreen() const override { return false; }
    void SetFullScreen(bool isFull) override {}
    Renderer& renderer() override { return screen_->renderer(); }
    TextureCache& textures() override { return textures_; }
    void StartTyping(const Rect& field) override {}
    void StopTyping() override {}

    std::vector<Frame> frames;

protected:
    void Pump() override {
        const double now = ProcessorMilliseconds();
        if (begun_) frames.push_back({now - *begun_, World::current().activeScene().name()});
        Game::current().devices().http->WaitForAnswers(std::chrono::seconds(2));
        begun_ = ProcessorMilliseconds();
    }

private:
    std::unique_ptr<Display> screen_ = ScriptedDisplay();
    TextureCache textures_{screen_->renderer(), TextureCache::Settings{.budget = std::size_t{40} << 20}};
    std::optional<double> begun_;
};

// The game in a window that nobody sees, with a server of its own.
class Played {
public:
    Played() {
        fs::create_directories(data_ / "client");
        PjSystem::ServerSettings settings = PjSystem::ServerSettings::Load(data_ / "settings.json");
        settings.UseServer(server_->address());
        PjSystem::SetUpGame(game_.devices(), std::move(settings), data_ / "client", ROOT / "assets");
        game_.OpenScene("Scene/StartUp");
    }
    ~Played() {
        server_.reset();
        fs::remove_all(data_);
    }

    // What docs/driver.md describes.
    bool Play(const std::string& commands) {
        const fs::path script = data_ / "script.txt";
        std::ofstream(script) << commands;
        const int input = open(script.c_str(), O_RDONLY);
        dup2(input, STDIN_FILENO);
        close(input);
        return game::Driver(game_, server_.get(), [](std::int32_t) {}).Run() == 0;
    }
    std::vector<MeasuredDisplay::Frame> TakeFrames() { return std::exchange(display_->frames, {}); }

private:
    static fs::path MakeFolder() {
        std::string folder = fs::temp_directory_path() / "bench-XXXXXX";
        return mkdtemp(folder.data());
    }

    static constexpr std::int64_t START = 639'255'968'000'000'000;  // 2026-09-21

    fs::path data_ = MakeFolder();
    DeviceOptions equipment_{.assets = std::vector{ROOT / "assets", data_ / "downloaded"},
                             .data = data_ / "client",
                             .seed = 1,
                             .utcTicks = START};
    MeasuredDisplay* display_ = new MeasuredDisplay;
    Game game_{MakeHeadlessDevices(equipment_), std::unique_ptr<Display>(display_), equipment_.assets,
               Game::Face::Window};
    std::unique_ptr<server::GameServer> server_ = std::make_unique<server::GameServer>(server::GameOptions{
        .settings = PjSystem::ServerSettings::Load(data_ / "settings.json"),
        .data = ROOT / "server/data",
        .assets = ROOT / "server/assets",
        .storage = data_ / "players.db",
        .clock = [this] { return (game_.world().clock().utcTicks() - Clock::UNIX_EPOCH_TICKS) / 10'000; },
        .seed = 1,
    });
};

// Milliseconds of a frame, the usual and the worst one, at each place on a new player's way to a machine. Threads that
// draw large pictures are not counted. SLOW=20 names every frame above 20 ms.
void WayToAMachine(benchmark::State& state) {
    const std::pair<const char*, std::string> places[] = {
        {"start", "frames 1"},
        {"way to the accounts", "until 5 shown guest"},
        {"accounts", "wait 3"},
        {"way to the lobby", "tap guest\nuntil 60 scene CasinoLobby\n"},
        {"greeting", "read " + (ROOT / "tests/parts/welcome.txt").string()},
        {"lobby", "wait 5"},
        {"way to the machine", "machine SLOT_FAFNIR_01\nuntil 30 scene SlotScene\nwait 3"},
        {"machine", "wait 5"},
        {"reels", "tap spin/button\nwait 2"},
        {"way back", "wait 4\ntap home\nuntil 30 scene CasinoLobby\nwait 2"},
    };
    for (auto _ : state) {
        Played game;
        std::string slow;
        for (const auto& [place, commands] : places) {
            if (!game.Play(commands + "\n")) {
                state.SkipWithError(fmt::format("stuck at {}", place).c_str());
                break;
            }
            auto frames = game.TakeFrames();
            for (std::size_t i = 0; i < frames.size(); ++i) {
                if (getenv("SLOW") && frames[i].milliseconds > atof(getenv("SLOW")))
                    fprintf(stderr, "%s %zu/%zu %.1f %s\n", place, i, frames.size(), frames[i].milliseconds,
                            frames[i].scene.c_str());
            }
            if (frames.empty()) continue;
            std::ranges::sort(frames, {}, &MeasuredDisplay::Frame::milliseconds);
            state.counters[fmt::format("{}, usual", place)] = frames[frames.size() / 2].milliseconds;
            state.counters[fmt::format("{}, worst", place)] = frames.back().milliseconds;
        }
    }
}
BENCHMARK(WayToAMachine)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
